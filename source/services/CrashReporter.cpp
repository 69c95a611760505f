#include "CrashReporter.h"

namespace
{
StandIn standIn("crashes");
}

Task<Verdict> CrashReporter::Start()
{
    return standIn.Ask();
}

void CrashReporter::Record(const std::string& what)
{
    constexpr size_t Longest = 65536;
    std::string all = standIn.Load() + what + "\n";
    if (all.size() > Longest)
        all.erase(0, all.find('\n', all.size() - Longest) + 1);
    standIn.Save(all);
}

std::string CrashReporter::GetRecorded()
{
    return standIn.Load();
}
