/*
 * Hands out the boosts chosen for a level, one at a time with a pause after each, and then reports
 * through OnCompleteSpawn. BubblePopGame must call Init before StartBoosts, because the boosts act
 * on its launcher and level. The longer row and the longer line are set at once, but extra shots
 * wait until a visual reaches its final state, so they may arrive after the report.
 */
#include "BubblePopBoosterManager.h"

#include "BubblePopGame.h"

#include "game/bubblepop/board/BubblePopGameSettings.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/launcher/ShooterObject.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/progression/ProgressionHandler.h"

REGISTER_COMPONENT(BubblePop::BubblePopBoosterManager)

namespace BubblePop
{
void BubblePopBoosterManager::OnCreated()
{
    // A second manager removes itself before it touches either pointer. The base class gets its
    // Instance too, since the game starts the boosts through that one.
    if (Instance)
        return GetObject().Destroy();
    Instance = this;
    Common::BoostManager::Instance = this;
}

void BubblePopBoosterManager::StartBoosts(const std::vector<std::string>& allBoosts)
{
    if (allBoosts.empty())
        return OnCompleteSpawn();
    _allBoosts = allBoosts;
    StartRoutine(ActivateBoosts());
}

Routine BubblePopBoosterManager::ActivateBoosts()
{
    // Loops over a copy, because the routine sleeps between boosts and StartBoosts could replace
    // the list meanwhile.
    for (const std::string& boost : std::vector(_allBoosts))
    {
        ActivateBoost(boost);
        co_await Seconds{_delayBetweenSpawns};
    }
    OnCompleteSpawn();
}

void BubblePopBoosterManager::ActivateBoost(const std::string& boostName)
{
    // An unknown name is skipped, though its pause still passes.
    const auto known = _boostDict.find(boostName);
    if (known == _boostDict.end())
        return;
    switch (known->second)
    {
    case BoosterType::TRIPLE_SWAP:
        _bubblePopGame->CurrentShooterObj->SetNumQueuedBubbles(
            BubblePopGame::GetGameSettings()->BoosterBubbleSwapCount);
        break;
    case BoosterType::FULL_LINE: _bubblePopGame->CurrentShooterObj->EnableDisplayFullLine(); break;
    case BoosterType::MORE_MOVES:
        if (_extraMovesToGive++ > 0)
            break; // the visual is under way, and brings them all
        _extraMovesVisual->Get<Common::AnimatorStateHandler>()->AddListener(
            EXTRA_MOVES_DONE_STATE, this, &BubblePopBoosterManager::GiveMoveMovesBooster);
        _extraMovesVisual->SetActive(true);
        break;
    case BoosterType::NONE: break;
    }
}

void BubblePopBoosterManager::GiveMoveMovesBooster()
{
    // Pays for all boosts counted so far, two of them giving twice BoosterMovesToAdd. Back at
    // zero, the next one starts the visual again.
    _bubblePopGame->LevelControllerObj->AddShotsRemaining(std::exchange(_extraMovesToGive, 0) *
                                                          BubblePopGame::GetGameSettings()->BoosterMovesToAdd);
    _extraMovesVisual->SetActive(false);
}

void BubblePopBoosterManager::UseBoost(int boostNum, int numToUse)
{
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->UseBoost(boostNum, numToUse);
}
}
