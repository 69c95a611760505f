/*
 * Presents one step of a treasure and plays its taking, up to the end of the panel itself. Free
 * steps, steps for an advert and paid ones differ in their click, but no click starts the
 * animation. AnimateProductPurchase runs from the setup on, waits until the organizer has the step
 * as completed, tells the dialog and sends the rewards out. After the scale-out, the listeners on
 * SHRINK_ANIMATOR_STATE report to the dialog and destroy the panel.
 */
#include "IAPTreasureEventItemPanel.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ads/PravixAdsBase.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/events/dingdongs/DingDongContainer_UI.h"
#include "game/events/dingdongs/EventDingDongFactory.h"
#include "game/events/kinds/IAPTreasureEventOrganizer.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

#include <algorithm>

REGISTER_COMPONENT(Common::IAPTreasureEventItemPanel)

namespace Common
{
namespace
{
constexpr float TimeBetweenPrizes = 0.2f;
constexpr float TimeBetweenPlaces = 0.1f;
const std::string TreasureAdvert = AnalyticParams::FREEIUM_REWARD_AD_SOURCE;

AT_START(AnimatorStateHandler::Await<IAPTreasureEventItemPanel>(IAPTreasureEventItemPanel::SHRINK_ANIMATOR_STATE));

void PlayMaybe(const std::string& id)
{
    if (!id.empty())
        SoundManager::SoundManager::TryPlay(id);
}

bool IsStoreShowing()
{
    return IAPDialogsController::Instance && IAPDialogsController::Instance->IsShowingIAPDialog();
}
}

IAPTreasureEventOrganizer* IAPTreasureEventItemPanel::GetTreasure() const
{
    return dynamic_cast<IAPTreasureEventOrganizer*>(
        EventManager::Instance ? EventManager::Instance->GetEventOrganizer(_eventID) : nullptr);
}

// What it shows

void IAPTreasureEventItemPanel::SetUpEventItemPanel(const std::string& eventID, int step, int activeIndex,
                                                    const Action<>& onStepSuccess, const Action<>& onStepComplete)
{
    // Set before GetTreasure is called, which looks the event up by this id.
    _eventID = eventID;
    const IAPTreasureEventDataScriptableObject& treasure = GetTreasure()->IAPTreasureEventData();
    const IAPEventStepData& data = treasure.IAPTreasureEventSteps().at(static_cast<std::size_t>(step));
    SetUpOffer(eventID, data, treasure.AnalyticsSubsource());
    _step = step;
    _onStepSuccess = onStepSuccess;
    _displayVideoAd = data.IsVideoAd;
    if (_videoAdImage)
    {
        Show(_videoAdImage, _displayVideoAd);
        Show(_priceText, !_displayVideoAd);
    }
    ShowRewards(data);

    Action<> taken;
    // A paid step passes no callback for its purchase, since AnimateProductPurchase notices it
    // through the organizer.
    if (data.IsFreeReward())
    {
        taken.Add(this, &IAPTreasureEventItemPanel::ClaimReward);
        OfferForFree(Texts::Get("events", _freeText), taken);
    }
    else
        OfferForMoney({});
    // Only the panel in front can be clicked; the dialog enables the others when their turn comes.
    AllowButtonInteractivity(activeIndex == 0);

    if (!_itemPanelAnimator)
        _itemPanelAnimator = Get<Animator>();
    if (!_animatorHandler)
        _animatorHandler = Get<AnimatorStateHandler>();
    _activeIndex = activeIndex;
    // Needs the animator and _activeIndex, so it follows both.
    UpdateActiveState();
    _animatorHandler->AddListener(SHRINK_ANIMATOR_STATE, this, [onStepComplete] { onStepComplete(); });
    _animatorHandler->AddListenerExit(SHRINK_ANIMATOR_STATE, this, &IAPTreasureEventItemPanel::DestroyPanel);
    StartRoutine(AnimateProductPurchase());
}

// All that is in the chest shares its icon, which comes first.
void IAPTreasureEventItemPanel::ShowRewards(const IAPEventStepData& step)
{
    const auto isInChest = [&step](const EventRewardParameter& reward)
    { return reward.IsInChest && step.ChestType() != ChestRewardType::None; };
    _stepRewards = step.StepRewards();
    // Keeps the order within both groups and returns the part that failed the test, so its begin
    // is the first plain reward. Coins, chest item A, lives and chest item B become A, B, coins,
    // lives.
    const auto plain = std::ranges::stable_partition(_stepRewards, isInChest).begin();
    const std::vector<EventRewardParameter> inChest(_stepRewards.begin(), plain);

    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    std::size_t used = 0;
    // Shows the next container, with one space for each reward its icon stands for: a chest of two
    // and two plain rewards open 2, 1 and 1. AnimateProductPurchase later looks for its spots in
    // these containers.
    const auto open = [&](int spaces)
    {
        _dingDongContainers[used]->GetObject().SetActive(true);
        _dingDongContainers[used++]->SetActiveSpaces(spaces);
    };
    for (const auto& container : _dingDongContainers)
        container->GetObject().SetActive(false);
    if (!inChest.empty() && !_dingDongContainers.empty())
    {
        icons.ShowChest(step.ChestType(), inChest, AddPlace());
        open(static_cast<int>(inChest.size()));
    }
    // Rewards beyond the last container get no icon but stay in _stepRewards.
    for (auto reward = plain; reward != _stepRewards.end() && used < _dingDongContainers.size(); ++reward)
    {
        icons.ShowIcon(*reward, true, AddPlace());
        open(1);
    }
    ShrinkToFit(*_rewardParent);
}

Object& IAPTreasureEventItemPanel::AddPlace() const
{
    Object& place = Object::Create("Reward", _rewardParent);
    // A square as high as the row.
    const float size = _rewardParent->GetRectangle()->GetSize().Y;
    place.Add<Rectangle>().SetSizeDelta({size, size});
    return place;
}

void IAPTreasureEventItemPanel::UpdateActiveState()
{
    // The index names the look for the next call and is counted down each time. A panel made at 2
    // shows two steps away, then one step away, then active; after that it is -1 and further calls
    // do nothing.
    if (_activeIndex < 0)
        return;
    const std::string* const looks[] = {&ACTIVE_TRIGGER, &ONE_STEP_AWAY_TRIGGER, &TWO_STEPS_AWAY_TRIGGER,
                                        &HIDE_PANEL_TRIGGER};
    _itemPanelAnimator->SetTrigger(*looks[std::min(_activeIndex, 3)]);
    --_activeIndex;
}

void IAPTreasureEventItemPanel::ScaleInPanel()
{
    _itemPanelAnimator->SetTrigger(SCALE_IN_PANEL_TRIGGER);
}

// Taking it

void IAPTreasureEventItemPanel::ClaimReward()
{
    // Off before anything else, so that a second click cannot claim again while an advert is on.
    DisablePurchaseButton();
    if (!_displayVideoAd || !PravixAdsBase::AdsAreEnabled())
        return StartRewardClaim_Free();
    const AnalyticsManager* analytics = AnalyticsManager::Instance;
    const bool isShowing = PravixAdsBase::ShowRewardedAd(
        [self = Ref<IAPTreasureEventItemPanel>(this)](const std::string& adId, bool success)
        {
            if (self)
                self->AdViewCallback(adId, success);
        },
        TreasureAdvert, "", analytics ? analytics->GetAnalyticSceneName() : "",
        analytics ? analytics->GetAnalyticNameFromType(TreasureAdvert) : "");
    if (!isShowing)
        EnablePurchaseButton();
}

void IAPTreasureEventItemPanel::AdViewCallback(const std::string&, bool success)
{
    if (success)
        StartRewardClaim_Free();
    else
        EnablePurchaseButton();
}

void IAPTreasureEventItemPanel::StartRewardClaim_Free()
{
    // Starts no animation: the completed step is what ends the wait in AnimateProductPurchase.
    if (IAPTreasureEventOrganizer* treasure = GetTreasure())
        treasure->UpdateEventProgress_Manual();
}

bool IAPTreasureEventItemPanel::IsTaken() const
{
    const IAPTreasureEventOrganizer* treasure = GetTreasure();
    // Without the event the answer is false, and the waiting routine goes on waiting.
    return treasure && treasure->IsStepCompleted(_step);
}

// The event hands it out once the store's pages have closed. It may have been paid for long ago, in another dialog.
Routine IAPTreasureEventItemPanel::AnimateProductPurchase()
{
    const Until taken{[this] { return !IsStoreShowing() && IsTaken(); }};
    co_await taken;
    // What he has ordered, if the studio has changed the step since.
    if (const auto paid = GetTreasure()->GetPaidRewards(_step); !paid.empty())
        _stepRewards = paid;
    // The paid rewards may come in another order, and the chest has the first container, so its
    // contents go to the front again.
    std::ranges::stable_partition(_stepRewards, &EventRewardParameter::IsInChest);
    _itemPanelAnimator->SetTrigger(CLAIM_PRIZES_TRIGGER);
    // Called before the prizes come out, so the dialog can prepare the next step in the meantime.
    _onStepSuccess();
    std::size_t container = 0;
    for (std::size_t index = 0; index < _stepRewards.size(); ++index)
    {
        // Passes over containers without a free spot and does not go back, in the same order in
        // which ShowRewards opened them. The check below then covers the case that none is left.
        while (container < _dingDongContainers.size() && !_dingDongContainers[container]->IsSpotAvailable())
        {
            ++container;
            co_await Seconds{TimeBetweenPlaces};
        }
        if (!EventDingDongFactory::Instance || container == _dingDongContainers.size())
            break; // the rest has no place to show
        const bool isLast = index + 1 == _stepRewards.size();
        Action<> shown;
        // The last reward takes ScaleOutPanel along as its callback, and the routine returns right
        // after it. The call behind the loop is for the other cases: no rewards, no factory or no
        // spot left. Either way this routine asks for the scale-out once.
        if (isLast)
            shown.Add(this, &IAPTreasureEventItemPanel::ScaleOutPanel);
        EventDingDongFactory::Instance->CreateRewardDingDong(
            _stepRewards[index], *_dingDongContainers[container]->GetAvailableSpace(), shown);
        PlayMaybe(_dingDongSFX);
        if (isLast)
            co_return;
        co_await Seconds{TimeBetweenPrizes};
    }
    ScaleOutPanel();
}

void IAPTreasureEventItemPanel::ScaleOutPanel()
{
    // Destroying the panel is left to the exit listener from the setup, so that the animation can
    // play to its end.
    _itemPanelAnimator->SetTrigger(SCALE_OUT_PANEL_TRIGGER);
    PlayMaybe(_panelCloseSFX);
}
}
