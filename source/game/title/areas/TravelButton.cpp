/*
 * Shows the progress through the current area as a count, a slider and one of four states. Each
 * frame Update compares the count shown with TravelManager's progress: if it lags, the star
 * animation starts, and the end of that animation stores the new count and refreshes the button;
 * if it is ahead, it is corrected at once. A click leads to the out-of-stars dialog, the area's
 * reward or the journey, depending on the count and on whether the reward was given.
 */
#include "TravelButton.h"

#include "TravelManager.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Text.h"
#include "engine/interface/Slider.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <algorithm>

REGISTER_COMPONENT(TravelButton)

void TravelButton::OnCreated()
{
    Instance = this;
    Get<Button>()->OnClick.Add(this, &TravelButton::OnButtonClick);
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimatorState::DONE), this,
                                                     &TravelButton::OnStarAnimationComplete);
}

void TravelButton::OnStarted()
{
    if (TravelManager::Instance)
        UpdateButtonState();
}

// At most one star behind the real progress: with 3 stored and a progress of 7 this gives 6, so a
// single animation catches up on several stars. A stored count above the progress is returned as
// it is until Update corrects it. Needs TravelManager::Instance.
int TravelButton::GetStarCount() const
{
    return std::max({0, Common::ProgressionHandler::GetInt(LAST_COUNT_SHOWN_KEY, 0),
                     TravelManager::Instance->GetLevelCountProgress() - 1});
}

bool TravelButton::CanTravel() const
{
    // Goes by the count shown, so the last star has to land before the way is open. In the final
    // area the level count is -1 and this holds at once; FindState and OnButtonClick therefore
    // deal with that area first.
    return TravelManager::Instance && GetStarCount() >= TravelManager::Instance->GetLevelCount();
}

void TravelButton::UpdateButtonState()
{
    const ButtonState state = FindState();
    Show(state);
    if (state == ButtonState::ComingSoon)
        return;
    const int stars = GetStarCount();
    const int needed = TravelManager::Instance->GetLevelCount();
    _progressText->SetContent(Texts::Fill("{0} / {1}", {{"0", std::to_string(stars)}, {"1", std::to_string(needed)}}));
    // 12 of 20 stars set the slider to 0.6, and more than 20 leave it at 1. An area that takes no
    // levels has a full slider instead of a division by zero.
    _slider->Set(needed > 0 ? std::min(1.0f, static_cast<float>(stars) / static_cast<float>(needed)) : 1);
}

TravelButton::ButtonState TravelButton::FindState() const
{
    if (TravelManager::Instance->GetLevelCount() < 0)
        return ButtonState::ComingSoon;
    if (!CanTravel())
        return ButtonState::Default;
    return ZQTProgressionHandler::ZQTInstance->GetCurrentAreaRewardGiven() ? ButtonState::Travel
                                                                           : ButtonState::AreaComplete;
}

// Travel is both under way and complete, so the numbers and the slider stay beside the indicator
// and the glow. Each state has exactly one of the travel, coming soon, area complete and onward
// texts.
void TravelButton::Show(ButtonState state)
{
    const bool isUnderWay = state == ButtonState::Default || state == ButtonState::Travel;
    const bool isComplete = state == ButtonState::AreaComplete || state == ButtonState::Travel;
    _travelText->GetObject().SetActive(state == ButtonState::Default);
    _progressText->GetObject().SetActive(isUnderWay);
    _slider->GetObject().SetActive(isUnderWay);
    _comingSoonText->GetObject().SetActive(state == ButtonState::ComingSoon);
    _areaCompleteText->GetObject().SetActive(state == ButtonState::AreaComplete);
    _onwardText->GetObject().SetActive(state == ButtonState::Travel);
    _travelIndicator->SetActive(isComplete);
    _areaCompleteGlow->GetObject().SetActive(isComplete);
}

void TravelButton::OnButtonClick()
{
    TravelManager* travel = TravelManager::Instance;
    if (!travel || travel->IsFinalArea())
        return;
    // Has to come before CanTravel, which reads the stored count.
    if (GetStarCount() < travel->GetLevelCountProgress())
        OnStarAnimationComplete(); // a star that still flies counts for an eager finger
    if (!CanTravel())
    {
        if (_outOfStarsDialog)
            _outOfStarsDialog->OpenDialog();
    }
    else if (ZQTProgressionHandler::ZQTInstance->GetCurrentAreaRewardGiven())
        travel->Travel();
    else
        ZQTInstantiatedPopupDialogController::Instance->InstantiateAreaCompleteRewardDialog();
}

void TravelButton::Update()
{
    if (!TravelManager::Instance)
        return;
    const int progress = TravelManager::Instance->GetLevelCountProgress();
    const int shown = GetStarCount();
    if (shown < progress)
        ShowStarAnimation();
    else if (shown > progress) // a new area, or another player's record
    {
        // After a journey the store may still hold 20 while the new area's progress is 0. Storing
        // the 0 brings the two together, so this branch is not taken again in the next frame.
        StoreCountShown();
        UpdateButtonState();
    }
}

void TravelButton::ShowStarAnimation()
{
    _animator->SetBool(NameOf(AnimatorState::SHOW_STAR), true);
}

// Reached from the animator's DONE state or directly from a click. Clearing the flag lets the next
// star set it again.
void TravelButton::OnStarAnimationComplete()
{
    _animator->SetBool(NameOf(AnimatorState::SHOW_STAR), false);
    StoreCountShown();
    UpdateButtonState();
}

void TravelButton::StoreCountShown()
{
    // Stores the whole progress, not one star more than before, so stars skipped by GetStarCount
    // are not animated later.
    Common::ProgressionHandler::SetInt(LAST_COUNT_SHOWN_KEY, TravelManager::Instance->GetLevelCountProgress());
}
