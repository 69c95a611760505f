/*
 * Presents a won level with its title, a celebration and, in match-3 play, the streak panel.
 * OpenDialog begins with the default celebration; a later ShowStreakMax replaces it with the view
 * for the largest bonus. There a badge flies to the hidden multiplier, which appears when the
 * badge lands. Both buttons lead to the same handler, which reports to the callback and closes the
 * dialog.
 */
#include "LevelCompleteDialog.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "EndGameBottomPanel.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/levelframe/LevelFrame.h"
#include "game/menu/rewards/FlyToTargetUI.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"

REGISTER_COMPONENT(Match3::LevelCompleteDialog)

namespace Match3
{
void LevelCompleteDialog::OnCreated()
{
    Instance = this;
    for (Button* button : {_xButton.Get(), _continueButton.Get()})
        if (button)
            button->OnClick.Add(this, &LevelCompleteDialog::OnClick);
    if (_scaleOnAwake && _scaleableParent)
        _scaleableParent->SetLocalScale(0);
    BasePopupDialogController::OnCreated();
}

void LevelCompleteDialog::OpenDialog(const std::string& gameMode)
{
    SoundManager::SoundManager::TryPlay(_sfx);
    BasePopupDialogController::OpenDialog();
    // The title and the streak come from the progression handler; without one the dialog opens
    // with its parts as they were set up.
    if (!Common::ProgressionHandler::Exists())
        return;
    ShowLevel(gameMode);
    Common::Show(_streakMax, false);
    Common::Show(_defaultCelebration, true);
    if (_endGameBottomPanelPrefab && Common::ProgressionHandler::Instance()->IsPlayingMatch3())
        ShowWinStreak();
}

void LevelCompleteDialog::ShowLevel(const std::string& gameMode)
{
    const int level = Common::ProgressionHandler::Instance()->GetLevelsCompleted(gameMode);
    _levelText->SetContent(Common::LevelFrame::GetTitle(_levelPrefix, level, _randomModeName));
}

void LevelCompleteDialog::ShowWinStreak()
{
    auto* panel = Object::Create(*_endGameBottomPanelPrefab, &GetObject()).Get<EndGameBottomPanel>();
    panel->ShowWinStreak(true, false, nullptr);
    panel->ShowPanel();
    // The alternate streak display needs the dialog at another height; its horizontal place is
    // kept.
    if (Match3WinStreakABTest::UseAlternateSystem() && _dialogTransform)
        _dialogTransform->SetAnchoredPosition(
            {_dialogTransform->GetAnchoredPosition().X, _yOffsetWithAlternateWinStreakUI});
}

void LevelCompleteDialog::OnClick()
{
    // The callback runs while the dialog is still open, and closing comes after it.
    _callback();
    CloseDialog();
}

void LevelCompleteDialog::ShowStreakMax(Object* flyingUIOrigin, float delaySeconds)
{
    if (!_streakMax)
        return;
    _streakMax->SetActive(true);
    if (_streakMaxMultiplierFlyingUI && _streakMaxMultiplier)
    {
        // Hidden until the badge lands, so the multiplier isn't seen twice. If there is no badge
        // or no multiplier, the view appears without a flight.
        _streakMaxMultiplier->GetObject().SetActive(false);
        StartRoutine(FlyMultiplier(flyingUIOrigin, delaySeconds));
    }
    Common::Show(_defaultCelebration, false);
}

Routine LevelCompleteDialog::FlyMultiplier(Ref<Object> origin, float delaySeconds)
{
    co_await Seconds{delaySeconds};
    Object& badge = Object::Create(*_streakMaxMultiplierFlyingUI, &GetObject());
    // The origin may be gone after the delay; the badge then starts from where it was created.
    if (origin)
    {
        badge.SetPosition(origin->GetPosition());
        badge.SetRotation(origin->GetRotation());
    }
    Action<> landed;
    landed.Add(this, &LevelCompleteDialog::OnMultiplierLanded);
    auto& flight = *badge.Get<Common::FlyToTargetUI>();
    // Set before the flight starts, since the landing is what brings the hidden multiplier back.
    flight.SetCompleteCallback(landed);
    flight.InitAndControlRotationAndScale(&_streakMaxMultiplier->GetObject(), {1.5f, 1.5f});
    flight.StartAnimation();
}

void LevelCompleteDialog::OnMultiplierLanded()
{
    _streakMaxMultiplier->GetObject().SetActive(true);
    if (_streakMaxAnimator)
        _streakMaxAnimator->SetTrigger(_streakMaxContentsTrigger);
}
}
