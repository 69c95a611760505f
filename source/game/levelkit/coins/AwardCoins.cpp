/*
 * Counts leftover moves down on a timer and sends off a coin for each. MovesRemaining must be set
 * before Run, which starts the countdown or, with no moves, is done at once.
 */
#include "AwardCoins.h"

#include "FlyingCoin.h"

#include "engine/world/Clock.h"
#include "game/levelkit/goals/LevelGoalsUI.h"
#include "game/levelkit/goals/MovesRemainingUI.h"

REGISTER_COMPONENT(AwardCoins)

void AwardCoins::OnCreated()
{
    Instance = this;
}

void AwardCoins::Run(const GoalImages& goalImages, CoreKit::GameModeInterface* gameMode)
{
    _gameMode = gameMode;
    // The first coin also waits one interval: 3 moves at 0.5 seconds start at about 0.5, 1 and
    // 1.5.
    _timeUntilAward = _timeBetweenAwarding;
    _currentState = MovesRemaining > 0 ? State::RUNNING : State::DONE;
    if (MovesRemaining > 0 && LevelGoalsUI::Instance)
        LevelGoalsUI::Instance->ShowReward(goalImages);
}

void AwardCoins::Update()
{
    if (_currentState != State::RUNNING)
        return;
    _timeUntilAward -= Clock::GetFrameTime();
    if (_timeUntilAward <= 0)
        ShowCoin();
}

void AwardCoins::ClearMoves() const
{
    // Leaves MovesRemaining itself alone, so it has to run before that is set to zero.
    for (int move = 0; _gameMode && move < MovesRemaining; ++move)
        _gameMode->AddMovesRemaining(-1);
}

void AwardCoins::ShowCoin()
{
    _timeUntilAward = _timeBetweenAwarding;
    --MovesRemaining;
    if (_gameMode)
        _gameMode->AddMovesRemaining(-1);

    const Vector2 start = MovesRemainingUI::Instance ? MovesRemainingUI::Instance->GetPosition() : Vector2{};
    auto* coin = Object::Create(*_coinPrefab, start, _coinParent).Get<FlyingCoin>();
    // FlyingCoin reads the award in OnStarted, so it must be set before then.
    coin->CoinAward = _coinAward;
    coin->GetFlight().SetDipAmount(_coinDipAmount);
    if (MovesRemaining <= 0)
        _currentState = State::DONE;
}
