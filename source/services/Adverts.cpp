#include "Adverts.h"

namespace
{
StandIn advertsService("ads");
}

Task<Verdict> Adverts::Start(std::string)
{
    return advertsService.Ask();
}

Task<Verdict> Adverts::Load(std::string)
{
    const Verdict verdict = co_await advertsService.Ask();
    // Without the answer "on", even a good verdict becomes Failed; with it, the verdict passes
    // through unchanged.
    const bool hasAdvert = advertsService.GetAnswer("advert") == "on";
    co_return hasAdvert ? verdict : Verdict{Verdict::Kind::Failed};
}

Task<Verdict> Adverts::Show(std::string unit)
{
    return Load(std::move(unit));
}
