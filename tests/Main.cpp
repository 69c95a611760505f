/*
 * Points the asset folders at the build, two levels above the executable, then does the one task
 * that FreshProcess started it for or, without one, runs the tests.
 */
#include "FreshProcess.h"
#include "engine/core/AssetFolders.h"
#include "engine/core/Log.h"

#include <gtest/gtest.h>

#include <filesystem>

int main(int count, char** arguments)
{
    const std::filesystem::path build = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
    AssetFolders::Set(build / "content", build / "assets");
    Log::SetQuiet(true);
    // Comes after Set, since Run keeps the built folder named there.
    if (const std::optional<int> status = FreshProcess::Run(count, arguments))
        return *status;
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
