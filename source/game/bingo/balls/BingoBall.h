#pragma once

#include "BingoBallView.h"
#include "StreakTimer.h"

#include "game/common/states/StateMachine.h"

namespace Bingo
{
// One drawn ball: it spins, comes to rest on a number, and makes room for the next ones.
class BingoBall : public Component
{
public:
    int Number = 0;
    bool IsJokerBall = false; // matches any number, once
    bool Matched = false;

    bool IsAtRest() const; // false before it has begun to spin
    void InterruptSpin();  // comes to rest at once, with the number that it shows
    Bingo::BingoBallView& GetBingoBallView() const { return *_bingoBallView; }
    Bingo::StreakTimer& GetStreakTimer() const { return *_streakTimer; }

private:
    Ref<Bingo::BingoBallView> _bingoBallView;
    Ref<Bingo::StreakTimer> _streakTimer;
    Ref<Common::StateMachine> _stateMachine;

    FIELDS(_bingoBallView, _streakTimer, _stateMachine)
    WATCH(Number, IsJokerBall, Matched)
};
}
