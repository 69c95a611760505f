/*
 * Shows the progress of a jam session and pays out its reward. Opening the dialog reads the
 * player's counters, sets the texts and prepares the bar, which Update then fills from the
 * progress last shown to the present one. The button goes by the completeness found at that time:
 * it either leads on to play or grants the items, resets the session, closes the dialog and lets
 * the items fly in one by one.
 */
#include "JamSessionDialogController.h"

#include "ZQTEventUIController.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Button.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/menu/rewards/RewardUIManager.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <algorithm>

REGISTER_COMPONENT(JamSessionDialogController)

using Common::RewardType;

namespace
{
constexpr double RewardDelay = 0.1;  // seconds between two items
constexpr float RewardHeight = 0.1f; // above the middle, as a share of the screen

std::string GetText(const std::string& entry, const Texts::Arguments& arguments = {})
{
    return Texts::Get("menu", entry, arguments);
}
}

void JamSessionDialogController::OnCreated()
{
    // A full timer means that the bar is at rest, so Update leaves it alone until ShowProgress
    // sets the timer to 0.
    _currentProgressBarUpdateTime = _progressBarUpdateTime;
    BasePopupDialogController::OnCreated();
}

void JamSessionDialogController::OpenDialog()
{
    ShowProgress();
    BasePopupDialogController::OpenDialog();
}

void JamSessionDialogController::ShowProgress()
{
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    const int previous = player.GetJamSessionPreviousLevelsCompleted();
    const int completed = player.GetJamSessionLevelsCompleted();
    // At least 1, since both fractions divide by it.
    const int target = std::max(1, player.GetJamSessionLength());
    _startingFraction = static_cast<float>(previous) / static_cast<float>(target);
    // This is the growth and not the end point. With 2 levels shown before, 5 completed and a
    // target of 10, the bar starts at 0.2 and grows by 0.3; halfway through the time it stands at
    // 0.35.
    _targetFraction = static_cast<float>(completed - previous) / static_cast<float>(target);
    _eventProgressSlider->Set(_startingFraction);
    if (previous != completed)
    {
        _currentProgressBarUpdateTime = 0;
        // Stored as soon as the filling starts, so opening the dialog again does not replay the
        // same growth.
        player.SetJamSessionPreviousLevelsCompleted(completed);
    }

    _eventComplete = player.IsJamSessionComplete();
    _playButtonText->SetContent(GetText(_eventComplete ? _rewardString : _playString));
    _numLevelsRemainingText->SetContent(
        _eventComplete ? GetText(_eventCompleteString)
                       : GetText(_numLevelsRemainingString, {{"NumLevels", std::to_string(target - completed)}}));
}

void JamSessionDialogController::Update()
{
    if (_currentProgressBarUpdateTime >= _progressBarUpdateTime)
        return;
    _currentProgressBarUpdateTime += Clock::GetFrameTime();
    // The last frame may overshoot the time; the cap makes the bar end exactly at its target.
    const float share = std::min(1.0f, _currentProgressBarUpdateTime / _progressBarUpdateTime);
    _eventProgressSlider->Set(_startingFraction + _targetFraction * share);
}

void JamSessionDialogController::CloseDialog()
{
    // Ends a filling that is still under way, so Update does not go on moving the bar of a closed
    // dialog.
    _currentProgressBarUpdateTime = _progressBarUpdateTime;
    BasePopupDialogController::CloseDialog();
}

void JamSessionDialogController::OnPlayButtonPress()
{
    // A press that arrives when the dialog is not showing must not grant the reward again.
    if (!IsDialogShowing())
        return;
    if (!_eventComplete)
    {
        HideDialog();
        OnOpenDialog();
        return;
    }
    // The items are granted before they are shown, so the player owns them even if the flight is
    // cut short. The counters are reset by then too, and the event UI refreshes from the new
    // session.
    GrantReward();
    if (ZQTEventUIController::Instance)
        ZQTEventUIController::Instance->UpdateJamSessionUI();
    CloseDialog();
    StartRoutine(ShowReward());
}

void JamSessionDialogController::GrantReward()
{
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    // Both counters go back together; an old previous count over a new completed one would make
    // the bar shrink.
    player.SetJamSessionPreviousLevelsCompleted(0);
    player.SetJamSessionLevelsCompleted(0);
    for (int booster = 1; booster <= StatDescriptions::NUM_TYPES_OF_BOOSTS; ++booster)
        player.UpdateBoost(booster, 1);
    for (int powerup = 1; powerup <= StatDescriptions::NUM_TYPES_OF_POWERUPS; ++powerup)
        player.UpdatePowerup(powerup, 1);
}

// The hidden dialog lives on, and with it this.
Routine JamSessionDialogController::ShowReward()
{
    // Runs through the same numbers as GrantReward but changes no counts, so a change to what is
    // granted has to be made in both.
    for (int booster = 1; booster <= StatDescriptions::NUM_TYPES_OF_BOOSTS; ++booster)
    {
        Fly(RewardType::BOOST, booster);
        co_await Seconds{RewardDelay};
    }
    for (int powerup = 1; powerup <= StatDescriptions::NUM_TYPES_OF_POWERUPS; ++powerup)
    {
        Fly(RewardType::POWERUP, powerup);
        co_await Seconds{RewardDelay};
    }
}

void JamSessionDialogController::Fly(RewardType rewardType, int number) const
{
    if (!Common::RewardUIManager::Instance)
        return;
    // Stays empty without a main menu; the item then flies with no flourish at its landing.
    Action<> landed;
    if (Common::MainMenuMetaController* menu = Common::MainMenuMetaController::Instance)
        landed.Add(menu, &Common::MainMenuMetaController::FlourishLevelButton);
    Common::RewardUIManager::Instance->SpawnReward(Common::StatDescriptions::DEFAULT_REWARDS_KEY, rewardType, 1, number,
                                                   Vector2{0, Screen::GetSize().Y * RewardHeight}, std::move(landed));
}
