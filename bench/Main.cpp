#include "engine/core/Assets.h"
#include "engine/core/Log.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments)
{
    const std::filesystem::path build = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
    Assets::SetFolders(build / "content", build / "assets");
    Log::SetQuiet(true);
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
