/*
 * Plays the flight of rewards that the player already owns; nothing here changes what he has.
 * Rewards gather in _rewardParameters until DistributeRewards takes the whole queue and starts one
 * routine. Coins go first as a single burst, then icons pop up one after another and leave in
 * reverse order, and the routine waits until everything has landed. OnFinish then starts another
 * round if more was queued meanwhile, or else runs OnCompleteAction.
 */
#include "IAPPurchaseRewardAnimationManager.h"

#include "game/common/sound/SoundManager.h"
#include "game/common/utilities/Sum.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/common/ui/pages/MainMenuInputController.h"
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

// Something is so while this lives: whatever ends a routine, an error or its object, ends it too.
class While
{
public:
    explicit While(bool& isSo) : _isSo(isSo) { _isSo = true; }
    ~While() { _isSo = false; }
    While(const While&) = delete;
    While& operator=(const While&) = delete;

private:
    bool& _isSo;
};

bool IsCoins(const EventRewardParameter& reward)
{
    return reward.EventReward == EventRewardType::Coins;
}
}

void IAPPurchaseRewardAnimationManager::DistributeRewards()
{
    if (_isAnimatingReward || _rewardParameters.empty())
        return;
    if (MainMenuInputController::Instance)
        MainMenuInputController::Instance->GoToHomePageImmediate(); // where the counters are
    // The exchange empties the queue, so what is added from here on belongs to the next round.
    StartRoutine(ShowRewards(std::exchange(_rewardParameters, {})));
}

Routine IAPPurchaseRewardAnimationManager::ShowRewards(std::vector<EventRewardParameter> rewards)
{
    // The flight is a routine of its own so that its flag is down again before OnFinish, whose
    // call to DistributeRewards would otherwise return at once.
    co_await Fly(std::move(rewards));
    OnFinish();
}

Routine IAPPurchaseRewardAnimationManager::Fly(std::vector<EventRewardParameter> rewards)
{
    const While flying(_isAnimatingReward);
    if (SendCoins(rewards))
        co_await Seconds{_delayAfterCoins};
    for (const EventRewardParameter& reward : rewards)
    {
        // The number of icons is also the index of the next free place. With five places and seven
        // rewards other than coins, the last two are not shown.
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
    // An icon counts as flying for as long as its Ref still holds an object.
    const Until arrived{[this] { return !HasFlyingRewards(); }};
    co_await arrived;
}

// All in one burst, with one sum to read.
bool IAPPurchaseRewardAnimationManager::SendCoins(const std::vector<EventRewardParameter>& rewards)
{
    MainMenuMetaController* menu = MainMenuMetaController::Instance;
    int coins = 0;
    for (const EventRewardParameter& reward : rewards)
        if (IsCoins(reward))
            coins = Sum(coins, reward.RewardQuantity);
    if (!menu || coins <= 0)
        return false;
    // Set before the call, so that coins landing within it still leave the flag down.
    _areCoinsFlying = true;
    Action<> landed;
    landed.Add(this, &IAPPurchaseRewardAnimationManager::OnCoinsLanded);
    menu->FlyCoins(coins, {}, landed);
    return true;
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
    return _areCoinsFlying ||
           std::ranges::any_of(_rewardIcons, [](const auto& icon) { return static_cast<bool>(icon); });
}

void IAPPurchaseRewardAnimationManager::OnFinish()
{
    // Emptied before any new round, which then starts at the first place again.
    _rewardIcons.clear();
    if (MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->OnIAPUpdateUI();
    if (!_rewardParameters.empty())
        return DistributeRewards();
    // Taken out before it runs, so an action that sets a new OnCompleteAction doesn't lose it.
    std::exchange(OnCompleteAction, {})();
}
}
