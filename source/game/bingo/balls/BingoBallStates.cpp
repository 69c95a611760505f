/*
 * The life of a ball in states: it spins through random numbers, rests while its streak timer
 * runs, slides aside when a newer ball is spawned, and is hidden once it is no longer among the
 * visible ones. The number is settled on leaving the spin, where it is consumed and called out, or
 * the ball becomes a joker. The later changes follow from the ball's place in BingoBallsContainer.
 */
#include "BingoBallStates.h"

#include "BallNumberGenerator.h"
#include "BingoBallSFX.h"
#include "BingoBallsContainer.h"
#include "engine/world/Clock.h"
#include "game/bingo/specials/StreakManager.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Bingo::SpinningBallState)
REGISTER_COMPONENT(Bingo::AtRestBallState)
REGISTER_COMPONENT(Bingo::AlreadyUsedBallState)
REGISTER_COMPONENT(Bingo::HiddenBallState)

namespace Bingo
{
void SpinningBallState::OnEnter()
{
    SoundManager::SoundManager::TryPlayRestart(_spinSFX);
    Show(BallNumberGenerator::Instance->GenerateRandomNumber());
    _timeUntilNumberChange = _timeBetweenNumberChanges;
}

void SpinningBallState::OnStateUpdate()
{
    _timeUntilNumberChange -= Clock::GetFrameTime();
    if (_timeUntilNumberChange > 0)
        return;
    _timeUntilNumberChange = _timeBetweenNumberChanges;
    const BallNumberGenerator& pool = *BallNumberGenerator::Instance;
    // The number shown on entering isn't counted. With 12 changes, the one made at count 11 is the
    // last and the only one to use the weights; at 0.25 seconds each, the spin takes about 3
    // seconds.
    const bool isLast = _numberChanges == _totalNumberChanges - 1;
    Show(isLast ? pool.GenerateRandomNumberAdjusted() : pool.GenerateRandomNumber());
    if (++_numberChanges == _totalNumberChanges)
        _stateMachine->SetState<AtRestBallState>();
}

void SpinningBallState::Show(int number)
{
    if (number > 0) // else the last one stays: a special has taken the rest
        _ball->Number = number;
    _ball->GetBingoBallView().UpdateView();
}

void SpinningBallState::OnExit()
{
    if (StreakManager::Instance->IsStreakComplete())
    {
        // A joker takes no number out of the pool and isn't called out.
        _ball->IsJokerBall = true;
        return _ball->GetBingoBallView().UpdateView();
    }
    BallNumberGenerator::Instance->ConsumeNumber(_ball->Number);
    BingoBallSFX::Instance->PlaySFX(_ball->Number);
}

// The number on show stays, without a last weighted pick.
void SpinningBallState::Interrupt()
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop(_spinSFX);
    _stateMachine->SetState<AtRestBallState>();
}

void AtRestBallState::OnEnter()
{
    _ball->GetStreakTimer().StartTimer();
}

void AtRestBallState::OnStateUpdate()
{
    // Index 0 is the newest ball, so this one rests until another is spawned.
    if (BingoBallsContainer::Instance->GetIndexFromEnd(*_ball) != 0)
        _stateMachine->SetState<AlreadyUsedBallState>();
}

void AtRestBallState::OnExit()
{
    _ball->GetStreakTimer().Hide();
}

void AlreadyUsedBallState::OnEnter()
{
    // This adds to the order rather than setting it, so it belongs here and not in the update.
    _ball->GetBingoBallView().AdjustOrderInLayer(5);
}

void AlreadyUsedBallState::OnStateUpdate()
{
    const int index = BingoBallsContainer::Instance->GetIndexFromEnd(*_ball);
    if (index >= BingoBallsContainer::VISIBLE_BALLS)
        return _stateMachine->SetState<HiddenBallState>();
    const float step = _moveSpeed * Clock::GetFrameTime();
    Object& ball = _ball->GetObject();
    // Index 1 stands at _offset itself, and each older ball one _offsetPerBall further: with the
    // defaults, x is -1 for index 1 and -2 for index 2.
    const Vector2 place = _offset + _offsetPerBall * static_cast<float>(index - 1);
    ball.SetLocalPosition(MoveTowards(ball.GetLocalPosition(), place, step));
    ball.SetLocalScale(MoveTowards(ball.GetLocalScale(), _destScale, step));
}

void HiddenBallState::OnEnter()
{
    _ball->GetBingoBallView().Hide();
}
}
