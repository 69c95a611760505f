/*
 * Runs the benchmarks chosen on the command line, with the content and assets folders found from
 * the executable's own place, not the working directory.
 */
#include "engine/core/AssetFolders.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments)
{
    const std::filesystem::path build = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
    AssetFolders::Set(build / "content", build / "assets");
    Log::SetQuiet(true);
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
