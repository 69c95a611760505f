#include "Tap.h"

#include "engine/drawing/Screen.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"

namespace
{
constexpr double TimeToSee = 0.9;  // who taps on is faster
constexpr double Blink = 0.25;     // nobody has seen it
constexpr float SamePlace = 0.05f; // of the screen's width

Tap last;
AT_START(Phases::AddReset([] { last = {}; }));
}

Tap Tap::Begin(Vector2 place)
{
    Tap tap;
    tap._place = place;
    tap._time = Clock::GetRealTime();
    // A finger that moves has aimed anew, and the more surely the longer it took.
    const double pause = (tap._time - last._time) / TimeToSee;
    const double way = Distance(place, last._place) / (SamePlace * Screen::GetSize().X);
    tap._followsAnother = pause + way < 1;
    if (tap._followsAnother)
        tap._lastAnswer = last._lastAnswer;
    return tap;
}

void Tap::End(bool isAnswered) const
{
    last = *this;
    last._time = Clock::GetRealTime();
    if (isAnswered)
        last._lastAnswer = last._time;
}

bool Tap::MayCost(Cost cost, double inSightSince) const
{
    const double seen = _time - std::max(inSightSince, _lastAnswer);
    if (cost == Cost::Nothing)
        return true;
    return _followsAnother ? cost == Cost::Little && seen >= TimeToSee : seen >= Blink;
}
