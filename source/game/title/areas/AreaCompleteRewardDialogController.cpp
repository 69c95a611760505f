/*
 * Runs the chest of a completed area as a state machine shared with an animator: Enter moves it
 * from code, and the listeners added in OnCreated answer when the animator arrives somewhere. The
 * first tap pays and opens the chest, the currencies count up while it stands open, and the second
 * tap hides it and sends the rewards flying. Update waits for the flights to end before the dialog
 * may finish.
 */
#include "AreaCompleteRewardDialogController.h"

#include "AreaCompleteBoosterOrPowerup.h"
#include "AreaCompleteCurrency.h"
#include "TravelButton.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Button.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/menu/rewards/RewardItemUI.h"
#include "game/menu/rewards/RewardUIManager.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <algorithm>

REGISTER_COMPONENT(AreaCompleteRewardDialogController)

using Common::RewardType;

void AreaCompleteRewardDialogController::OnCreated()
{
    using Self = AreaCompleteRewardDialogController;
    auto& states = *_areaCompleteRewardAnimator->Get<Common::AnimatorStateHandler>();
    states.AddListener(static_cast<int>(AnimationState::RewardDone), this, &Self::OnRewardDone);
    states.AddListener(static_cast<int>(AnimationState::OpenChestIdle), this, &Self::EnterOpenChestIdle);
    states.AddListener(static_cast<int>(AnimationState::GiveReward), this, &Self::GiveRewards);
    BasePopupDialogController::OnCreated();
}

void AreaCompleteRewardDialogController::Enter(AnimationState state)
{
    // Set at once and not when the animator arrives, so that a second tap already fails the checks
    // in OpenChest and HideChest.
    _animationState = state;
    // The trigger is the name of the enum value, so renaming a value cuts its link to the
    // animator.
    _areaCompleteRewardAnimator->SetTrigger(NameOf(state));
}

void AreaCompleteRewardDialogController::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    Enter(AnimationState::ShowChest);
}

// Opening

void AreaCompleteRewardDialogController::OpenChest()
{
    if (_animationState != AnimationState::ShowChest)
        return; // it pays once
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    const int area = player.GetCurrentArea();
    // Null only without a table or with an empty one; an area with no entry of its own gets the
    // first entry's chest.
    const AreaCompleteInfo* info = _areaCompleteInfos ? _areaCompleteInfos->FindFor(area) : nullptr;
    // The mark and all that is in the chest are stored together, whatever happens next.
    player.SetCurrentAreaRewardGiven(true);
    if (!info)
    {
        Enter(AnimationState::RewardDone);
        return;
    }
    // Payment and save come before the animation, so they don't depend on anyone watching it to
    // the end.
    Grant(*info, area);
    Common::ProgressionHandler::SavePlayerToCloud();
    // The items must exist before the animator reaches OpenChestIdle, which animates the
    // currencies among them.
    FillSlots(info->Rewards);
    Enter(AnimationState::OpenChest);
}

void AreaCompleteRewardDialogController::Grant(const AreaCompleteInfo& info, int area)
{
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    _coinReward = info.CoinReward;
    player.AddCoins("area" + std::to_string(area) + "_complete", _coinReward);
    // Each entry grants one, so a booster listed twice is paid twice. Coin entries are passed
    // over, as the coins were added above.
    for (const RewardInfo& reward : info.Rewards)
        if (reward.RewardType == RewardType::BOOST)
            player.UpdateBoost(reward.NumKey, 1);
    for (const RewardInfo& reward : info.Rewards)
        if (reward.RewardType == RewardType::POWERUP)
            player.UpdatePowerup(reward.NumKey, 1);
}

// Deals the rewards out in the order of the children. With 3 rewards and 5 slots the last 2 are
// hidden; rewards beyond the last slot are paid but not shown.
void AreaCompleteRewardDialogController::FillSlots(const std::vector<RewardInfo>& rewards)
{
    auto reward = rewards.begin();
    for (Object* slot : _rewardsParent->GetChildren())
    {
        Object* parent = slot->FindChild("RewardVisualParent");
        if (!parent)
            continue;
        slot->SetActive(reward != rewards.end());
        if (reward != rewards.end())
            FillSlot(*slot, *parent, *reward++);
    }
}

void AreaCompleteRewardDialogController::FillSlot(Object& slot, Object& parent, const RewardInfo& reward)
{
    if (reward.RewardType == RewardType::COIN || reward.RewardType == RewardType::CURRENCY_2)
    {
        auto* currency = Object::Create(*_currencyPrefab, &parent).Get<AreaCompleteCurrency>();
        currency->Init(reward.RewardType);
        _areaCompleteCurrencies.emplace_back(currency);
        _areaCompleteItems.emplace_back(currency);
    }
    else
    {
        auto* item = Object::Create(*_boosterOrPowerupPrefab, &parent).Get<AreaCompleteBoosterOrPowerup>();
        item->Init(reward.RewardType, reward.NumKey);
        _areaCompleteItems.emplace_back(item);
    }
    // GetPosition and Hide both go through the slot, so it has to be known before the rewards are
    // sent.
    _areaCompleteItems.back()->SetMaster(slot);
}

void AreaCompleteRewardDialogController::EnterOpenChestIdle()
{
    // Set directly, since the animator is already here and Enter would fire the trigger once more.
    _animationState = AnimationState::OpenChestIdle;
    for (AreaCompleteCurrency* currency : _areaCompleteCurrencies)
        currency->DoAnimate();
}

void AreaCompleteRewardDialogController::Update()
{
    // One step a frame: 200 coins take 40 frames. Hiding the chest earlier leaves the number where
    // it is.
    if (_animationState == AnimationState::OpenChestIdle)
        for (AreaCompleteCurrency* currency : _areaCompleteCurrencies)
            currency->IncrementCurrencyCount(currency->RewardType == RewardType::COIN ? _coinReward : _idleCashReward);
    // A reward has arrived when its Ref is empty. The routine must have ended too, because it adds
    // rewards one by one and the list may be empty while more are to come.
    if (_animationState == AnimationState::GiveReward && !_giving.IsRunning() && !_areCoinsFlying &&
        std::ranges::none_of(_rewards, [](const auto& reward) { return static_cast<bool>(reward); }))
        Enter(AnimationState::RewardDone);
}

void AreaCompleteRewardDialogController::PlaySound(const std::string& id)
{
    SoundManager::SoundManager::TryPlay(id);
}

// Giving

void AreaCompleteRewardDialogController::HideChest()
{
    if (_animationState == AnimationState::OpenChestIdle)
        Enter(AnimationState::HideChest);
}

void AreaCompleteRewardDialogController::GiveRewards()
{
    // Nothing can fly without the manager, and the rewards are already paid, so the flights are
    // skipped.
    if (!Common::RewardUIManager::Instance)
    {
        Enter(AnimationState::RewardDone);
        return;
    }
    if (TravelButton::Instance)
        TravelButton::Instance->UpdateButtonState(); // it is seen again, and the chest has been opened
    _animationState = AnimationState::GiveReward;
    _giving = StartRoutine(SendRewards());
}

Routine AreaCompleteRewardDialogController::SendRewards()
{
    _rewards.clear();
    // Coins go in a pass of their own without pauses; the other items follow one a frame.
    for (AreaCompleteItem* item : _areaCompleteItems)
        if (item->RewardType == RewardType::COIN)
            SendCoins(*item);
    for (AreaCompleteItem* item : _areaCompleteItems)
    {
        if (item->RewardType == RewardType::COIN)
            continue;
        // An item of another currency fails this cast and is hidden without a flight.
        if (const auto* other = dynamic_cast<AreaCompleteBoosterOrPowerup*>(item))
            _rewards.emplace_back(other->GetRewardUI());
        item->Hide();
        co_await NextFrame{};
    }
}

void AreaCompleteRewardDialogController::SendCoins(AreaCompleteItem& item)
{
    // Without a menu the flag stays down, or Update would wait for a landing that never comes.
    if (Common::MainMenuMetaController* menu = Common::MainMenuMetaController::Instance)
    {
        _areCoinsFlying = true; // what waits in the menu would cover them
        Action<> landed;
        landed.Add(this, &AreaCompleteRewardDialogController::OnCoinsLanded);
        menu->FlyCoins(_coinReward, item.GetPosition(), landed);
    }
    item.Hide();
}

void AreaCompleteRewardDialogController::OnCoinsLanded()
{
    _areCoinsFlying = false;
}

void AreaCompleteRewardDialogController::OnRewardDone()
{
    // Needed here as well, for the paths that end without passing through GiveRewards' own update.
    if (TravelButton::Instance)
        TravelButton::Instance->UpdateButtonState();
    DestroyDialog();
}
