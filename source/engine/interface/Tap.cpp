/*
 * Judges a press by the taps before it. Begin copies what still matters from the shared last tap
 * into a new one, which then answers the questions, and End stores it as the last tap for the next
 * Begin. NoteSwipe and NoteWindow add swipes and lost focus to the shared state.
 */
#include "Tap.h"

#include "engine/drawing/Screen.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"

namespace
{
constexpr double TimeToSee = 0.9;   // who taps on is faster
constexpr double Blink = 0.25;      // nobody has seen it
constexpr double DoubleClick = 0.3; // at most, from letting go to the next press
constexpr float SamePlace = 0.05f;  // of the width of an upright screen

Tap last;
double lastAway = -1e9; // in another window
AT_START(Phases::AddReset(
    []
    {
        last = {};
        lastAway = -1e9;
    }));
}

Tap Tap::Begin(Vector2 place)
{
    Tap tap;
    tap._place = place;
    tap._time = Clock::GetRealTime();
    tap._lastDeed = last._lastDeed;
    // End has set the last tap's time to its release, so this is the pause between letting go and
    // pressing.
    tap._followsAnother = tap._time - last._time < TimeToSee && IsOnePlace(place, last._place);
    if (tap._followsAnother)
    {
        tap._lastAnswer = last._lastAnswer;
        tap._lastMove = last._lastMove;
    }
    tap._isBlind = tap._time < std::max(tap._lastMove + DoubleClick, lastAway + Blink);
    return tap;
}

void Tap::End(bool isAnswered) const
{
    last = *this;
    last._time = Clock::GetRealTime();
    if (isAnswered)
        last._lastAnswer = last._lastDeed = last._time;
    // A blind tap does not prolong the wait: after a release at 1.0 and a blind press at 1.1, a
    // press at 1.35 is no longer blind.
    if (!_isBlind)
        last._lastMove = last._time;
}

void Tap::NoteSwipe()
{
    last._lastDeed = Clock::GetRealTime();
}

bool Tap::IsDoubleClick() const
{
    return _followsAnother && _time - _lastAnswer < Blink;
}

bool Tap::WasJustAnswered()
{
    return Clock::GetRealTime() < last._lastDeed + TimeToSee;
}

bool Tap::MayCost(Cost cost, double readySince) const
{
    return cost == Cost::Nothing || (_time >= lastAway + Blink && HasSeen(cost, readySince));
}

bool Tap::MeansBoard() const
{
    return HasSeen(Cost::Little, LongAgo);
}

bool Tap::HasSeen(Cost cost, double readySince) const
{
    if (_followsAnother && cost == Cost::Much)
        return false;
    const bool isKnown = !_followsAnother && (cost == Cost::Little || Expects(readySince));
    // Counted from whichever came later, readiness or the last answer here. What was ready at 5.0
    // counts as seen by a press at 5.25 if known, else at 5.9.
    return _time - std::max(readySince, _lastAnswer) >= (isKnown ? Blink : TimeToSee);
}

bool Tap::Expects(double readySince) const
{
    return !_followsAnother && readySince < _lastDeed + TimeToSee;
}

bool Tap::MayMove() const
{
    return !_isBlind || Clock::GetRealTime() >= _time + Blink;
}

void Tap::NoteWindow(bool hasFocus)
{
    // Repeated each frame without focus, so the blink starts when the window comes back.
    if (!hasFocus)
        lastAway = Clock::GetRealTime();
}

// Dialogs are as wide as the screen, or as its height leaves them.
bool Tap::IsOnePlace(Vector2 one, Vector2 other)
{
    constexpr float Upright = 9.0f / 16;
    const Vector2 screen = Screen::GetSize();
    return Distance(one, other) < SamePlace * std::min(screen.X, screen.Y * Upright);
}
