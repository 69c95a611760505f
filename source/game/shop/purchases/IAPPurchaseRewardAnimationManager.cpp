#include "IAPPurchaseRewardAnimationManager.h"

#include "game/common/sound/SoundManager.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/events/rewards/RewardFlight.h"

#include <algorithm>

REGISTER_COMPONENT(Common::IAPPurchaseRewardAnimationManager)

namespace Common
{
namespace
{
constexpr float IconSize = 192;

bool IsCoins(const EventRewardParameter& reward)
{
    return reward.EventReward == EventRewardType::Coins;
}
}

void IAPPurchaseRewardAnimationManager::DistributeRewards()
{
    if (_isAnimatingReward || _rewardParameters.empty())
        return;
    _isAnimatingReward = true;
    if (MainMenuInputController* menu = MainMenuInputController::Instance)
    {
        menu->DisableMainMenuInput();
        menu->GoToHomePageImmediate(); // where the counters are
    }
    StartRoutine(ShowRewards(std::exchange(_rewardParameters, {})));
}

Routine IAPPurchaseRewardAnimationManager::ShowRewards(std::vector<EventRewardParameter> rewards)
{
    if (SendCoins(rewards))
        co_await Seconds{_delayAfterCoins};
    for (const EventRewardParameter& reward : rewards)
    {
        if (IsCoins(reward) || _rewardIcons.size() >= _rewardSpawnPoints.size())
            continue;
        ShowIcon(reward);
        co_await Seconds{_iconSpawnDelay};
    }
    if (!_rewardIcons.empty())
        co_await Seconds{_delayAfterSpawns};
    std::vector<EventRewardTypeFlyToInfo> destinations;
    if (const EventDialogFactory* places = EventDialogFactory::Instance)
        destinations = places->GetRewardFlyToInfosForCurrentPage();
    for (auto icon = _rewardIcons.rbegin(); icon != _rewardIcons.rend(); ++icon)
    {
        if (*icon)
            RewardFlight::Send(**icon, destinations);
        co_await Seconds{_iconCollectDelay};
    }
    const Until arrived{[this] { return !HasFlyingRewards(); }};
    co_await arrived;
    OnFinish();
}

bool IAPPurchaseRewardAnimationManager::SendCoins(const std::vector<EventRewardParameter>& rewards)
{
    MainMenuMetaController* menu = MainMenuMetaController::Instance;
    if (!menu)
        return false;
    for (const EventRewardParameter& reward : rewards)
    {
        if (!IsCoins(reward))
            continue;
        ++_coinBursts;
        Action<> landed;
        landed.Add(this, &IAPPurchaseRewardAnimationManager::OnCoinsLanded);
        menu->FlyCoins(reward.RewardQuantity, {}, landed);
    }
    return std::ranges::any_of(rewards, IsCoins);
}

void IAPPurchaseRewardAnimationManager::ShowIcon(const EventRewardParameter& reward)
{
    Object& place = *_rewardSpawnPoints[_rewardIcons.size()];
    BaseEventRewardIcon* icon = EventRewardIconDictionaryScriptableObject::Get().CreateIcon(reward, true, &GetObject());
    if (!icon)
        return;
    icon->GetObject().SetPosition(place.GetPosition());
    icon->SetIconScale(IconSize, IconSize);
    icon->ShowIcon(true, BaseEventRewardIcon::IdleSparkleType::NONE);
    SoundManager::SoundManager::TryPlay(_popUpSfx);
    _rewardIcons.emplace_back(icon);
}

bool IAPPurchaseRewardAnimationManager::HasFlyingRewards() const
{
    return _coinBursts > 0 ||
           std::ranges::any_of(_rewardIcons, [](const auto& icon) { return static_cast<bool>(icon); });
}

void IAPPurchaseRewardAnimationManager::OnFinish()
{
    _isAnimatingReward = false;
    _rewardIcons.clear();
    if (MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->OnIAPUpdateUI();
    if (!_rewardParameters.empty())
        return DistributeRewards();
    if (MainMenuInputController::Instance && (!PopupManager::Instance || !PopupManager::Instance->IsPopupOpen()))
        MainMenuInputController::Instance->EnableMainMenuInput();
    std::exchange(OnCompleteAction, {})();
}
}
