/*
 * Spawns the balls and keeps them in the order of drawing, so that they can be found by number or
 * by place from the newest, which is 0. Every spawn moves the older balls one place on, and the
 * ball states react to that.
 */
#include "BingoBallsContainer.h"

#include "engine/drawing/Drawing.h"
#include "game/bingo/specials/StreakManager.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::BingoBallsContainer)

namespace Bingo
{
BingoBall& BingoBallsContainer::Spawn()
{
    StreakManager& streak = *StreakManager::Instance;
    // The streak is cleared before the check below, so that the ball after a joker can count
    // against BallsRemaining again. A ball spawned while the streak is complete costs nothing.
    if (const BingoBall* newest = GetTopBall(); newest && newest->IsJokerBall)
        streak.ClearStreak();
    BingoBall& ball = *Object::Create(*_ballPrefab, &GetObject()).Get<BingoBall>();
    _previousBalls.emplace_back(&ball);
    if (!streak.IsStreakComplete())
        --BallsRemaining;
    return ball;
}

int BingoBallsContainer::GetIndexFromEnd(const BingoBall& ball) const
{
    const auto place = std::ranges::find(_previousBalls, &ball, &Ref<BingoBall>::Get);
    // Of 5 balls, the last one gives 5 - 4 - 1 = 0. A ball that isn't in the list gives -1.
    return static_cast<int>(_previousBalls.end() - place) - 1;
}

BingoBall* BingoBallsContainer::GetBallAtIndexFromEnd(int indexFromEnd) const
{
    const int index = static_cast<int>(_previousBalls.size()) - 1 - indexFromEnd;
    return index >= 0 && index < std::ssize(_previousBalls) ? _previousBalls[index].Get() : nullptr;
}

BingoBall* BingoBallsContainer::GetMatchingBall(int ballNumber) const
{
    for (int index = 0; index < VISIBLE_BALLS; ++index)
        if (BingoBall* ball = GetBallAtIndexFromEnd(index); ball && ball->Number == ballNumber)
            return ball;
    // No visible ball has the number. Among unused jokers the oldest goes first, as it is the next
    // to move out of reach.
    for (int index = VISIBLE_BALLS - 1; index >= 0; --index)
        if (BingoBall* ball = GetBallAtIndexFromEnd(index); ball && ball->IsJokerBall && !ball->Matched)
            return ball;
    return nullptr;
}

BingoBall* BingoBallsContainer::GetPreviousBall(int ballNumber) const
{
    // Searches hidden balls too, but skips a spinning one, whose number may still change.
    const auto found = std::ranges::find_if(_previousBalls, [ballNumber](const Ref<BingoBall>& ball)
                                            { return ball->IsAtRest() && ball->Number == ballNumber; });
    return found == _previousBalls.end() ? nullptr : found->Get();
}

void BingoBallsContainer::BeginDrawing(Drawing& drawing) const
{
    if (_isHidden)
        drawing.Hide();
}
}
