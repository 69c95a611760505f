#include "Adverts.h"

namespace
{
StandIn standIn("ads");
}

Task<Verdict> Adverts::Start(std::string)
{
    return standIn.Ask();
}

Task<Verdict> Adverts::Load(std::string)
{
    const Verdict verdict = co_await standIn.Ask();
    const bool hasAdvert = standIn.GetAnswer("advert") == "on";
    co_return hasAdvert ? verdict : Verdict{Verdict::Kind::Failed};
}

Task<Verdict> Adverts::Show(std::string unit)
{
    return Load(std::move(unit));
}
