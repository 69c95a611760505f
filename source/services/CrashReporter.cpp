#include "CrashReporter.h"

namespace
{
StandIn crashService("crashes");
}

Task<Verdict> CrashReporter::Start()
{
    return crashService.Ask();
}

void CrashReporter::Record(const std::string& what)
{
    constexpr size_t Longest = 65536;
    std::string all = crashService.Load() + what + "\n";
    // Cuts behind a line's end, so no half report stays in front. With 65546 bytes the search
    // starts at 10; a line end at 24 removes 25 bytes.
    if (all.size() > Longest)
        all.erase(0, all.find('\n', all.size() - Longest) + 1);
    crashService.Save(all);
}

std::string CrashReporter::GetRecorded()
{
    return crashService.Load();
}
