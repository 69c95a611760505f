#include "CrashReporter.h"

namespace
{
StandIn standIn("crashes");
}

Task<Verdict> CrashReporter::Start()
{
    return standIn.Ask();
}
