/*
 * Creates the flying rewards of the menu from content looked up by key and kind. Single items go
 * through SpawnReward, which makes one RewardItemUI and sends it off; coins go through
 * SpawnCoinReward, which makes a burst and keeps it in `_coinRewardUIManagers` until its
 * completion takes it out. That list decides whether another burst with the same key may start. A
 * press lands whatever is still under way. The chest lookups at the end just read the content
 * library.
 */
#include "RewardUIManager.h"

#include "CoinRewardUIManager.h"
#include "RewardItemUI.h"
#include "RewardUIEarnedText.h"

#include "engine/core/Log.h"
#include "engine/interface/Input.h"
#include "engine/interface/Texts.h"
#include "engine/world/World.h"

#include <algorithm>
#include <cctype>

REGISTER_COMPONENT(Common::RewardUIManager)

namespace Common
{
namespace
{
bool IsSameKey(const std::string& one, const std::string& other)
{
    // "Daily" and "DAILY" are the same key. The characters are taken as unsigned because tolower
    // is undefined for negative values other than EOF.
    return std::ranges::equal(one, other,
                              [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); });
}
}

void RewardUIManager::OnCreated()
{
    Instance = this;
}

void RewardUIManager::Update()
{
    if (Input::WentDown())
        LandAll();
}

// Single items

RewardItemUI* RewardUIManager::SpawnReward(const std::string& key, RewardType rewardType, int amount, int numKey,
                                           std::optional<Vector2> pos, Object* rewardParent, Action<> onCompleteAction,
                                           bool ignoreSounds)
{
    if (rewardType == RewardType::COIN)
    {
        Log::Warning("Called SpawnReward for rewardType Coin. Please call SpawnCoinReward instead");
        return nullptr;
    }
    const FlyToUIRewardTypeInfo* info = FindInfo(key, rewardType);
    if (!info || !info->Prefab)
    {
        Log::Error("No info for reward of {} found", NameOf(rewardType));
        return nullptr;
    }

    // Also supplies the starting point below when no position is given.
    Object& parent = rewardParent ? *rewardParent : *_activeFlyingRewardsTransform;
    Object& flying = Object::Create(*info->Prefab, &parent);
    RewardItemUI* item = flying.Get<RewardItemUI>();
    if (!item)
        return nullptr;
    // A star takes neither the position nor the completion action passed in; it keeps its place
    // from the template and gets picture number 1. A caller that wants to hear of the landing sets
    // an action on the returned item.
    if (rewardType == RewardType::STAR)
    {
        item->Init(info->Destination, amount, 1);
        return item;
    }

    const Vector2 place = pos.value_or(parent.GetPosition());
    flying.SetPosition(place);
    // Both setters come before Init, because Init plays the first sound and starts the flight.
    item->SetCompleteAction(std::move(onCompleteAction));
    // The wish for silence counts for CURRENCY_2 alone; other kinds are heard regardless.
    item->SetIgnoreSounds(ignoreSounds && rewardType == RewardType::CURRENCY_2);
    item->Init(info->Destination, amount, numKey);
    // Stars, boosts and powerups are handed back to the caller. Other kinds return null even
    // though their item is flying, so null doesn't tell a failure from a success.
    if (rewardType == RewardType::BOOST || rewardType == RewardType::POWERUP)
        return item;
    if (rewardType == RewardType::CURRENCY_2)
        ShowEarnedText(parent, place, amount, true);
    return nullptr;
}

RewardItemUI* RewardUIManager::SpawnReward(const std::string& key, RewardType rewardType, int amount,
                                           Action<> onCompleteAction)
{
    // Number 0 lies outside a picture library's range, so an item keeps the image it has.
    return SpawnReward(key, rewardType, amount, 0, std::nullopt, nullptr, std::move(onCompleteAction), false);
}

RewardItemUI* RewardUIManager::SpawnReward(const std::string& key, RewardType rewardType, int amount,
                                           std::optional<Vector2> pos, Object* rewardParent, Action<> onCompleteAction,
                                           bool ignoreSounds)
{
    return SpawnReward(key, rewardType, amount, 0, pos, rewardParent, std::move(onCompleteAction), ignoreSounds);
}

RewardItemUI* RewardUIManager::SpawnReward(const std::string& key, RewardType rewardType, int amount, int numKey,
                                           std::optional<Vector2> pos, Action<> onCompleteAction)
{
    return SpawnReward(key, rewardType, amount, numKey, pos, nullptr, std::move(onCompleteAction), false);
}

const FlyToUIRewardTypeInfo* RewardUIManager::FindInfo(const std::string& key, RewardType rewardType) const
{
    // The first set with the key decides: if it lacks the kind, later sets with the same key
    // aren't tried. The result points into the manager's own content.
    const auto set =
        std::ranges::find_if(_rewardTypeKeyedInfos, [&](const auto& entry) { return IsSameKey(entry.Key, key); });
    if (set == _rewardTypeKeyedInfos.end())
        return nullptr;
    const auto info = std::ranges::find(set->RewardTypeInfos, rewardType, &FlyToUIRewardTypeInfo::RewardType);
    return info == set->RewardTypeInfos.end() ? nullptr : &*info;
}

RewardUIEarnedText* RewardUIManager::ShowEarnedText(Object& parent, Vector2 position, int amount,
                                                    bool animateImmediately) const
{
    // The text is optional: without a template the reward flies without one, and callers have to
    // cope with null.
    if (!_rewardUIEarnedTextPrefab)
        return nullptr;
    RewardUIEarnedText* text = Object::Create(*_rewardUIEarnedTextPrefab, &parent).Get<RewardUIEarnedText>();
    text->Init(position, "+" + Texts::Number(amount), animateImmediately);
    return text;
}

// The coins of a level follow its star, so they come last.
void RewardUIManager::LandAll()
{
    if (!Instance)
        return;
    // Covers items anywhere in the world, whatever their parent. Those already destroyed are
    // skipped, or their completion would run twice.
    for (RewardItemUI* item : World::All<RewardItemUI>())
        if (!item->GetObject().IsDestroyed())
            item->Land();
    for (CoinRewardUIManager* burst : World::All<CoinRewardUIManager>())
        burst->Land();
}

// Coins

bool RewardUIManager::SpawnCoinReward(const std::string& key, int amount, Action<int> onCoinCollectAction,
                                      Action<> onCompleteAction, std::optional<Vector2> pos, Object* rewardParent,
                                      bool showText, Object* destination)
{
    // These checks come before anything is created, so false means that no burst exists and
    // neither action will be called.
    if (!CanAddCoinManager(key))
    {
        Log::Warning("Can only have one coin manager with key {}", key);
        return false;
    }
    const CoinRewardManagerWithKey* info = FindCoinManager(key);
    if (!info || !info->ManagerPrefab)
    {
        Log::Error("No coin manager found for key {}", key);
        return false;
    }
    if (!info->CoinRewardUIInfo.Prefab)
    {
        Log::Error("No info for reward of coin with key {} found", key);
        return false;
    }

    Object& parent = rewardParent ? *rewardParent : *_defaultCoinParent;
    // Created without animating; the burst starts it in Begin, together with its coins.
    RewardUIEarnedText* text =
        showText ? ShowEarnedText(parent, pos.value_or(parent.GetPosition()), amount, false) : nullptr;
    CoinRewardUIManager* burst = Object::Create(*info->ManagerPrefab, &parent).Get<CoinRewardUIManager>();
    // A destination from the caller takes precedence over the one in content.
    burst->Init(destination ? destination : info->CoinRewardUIInfo.Destination.Get(), info->CoinRewardUIInfo.Prefab,
                amount, pos, text);
    burst->SetOnCoinCollectAction(std::move(onCoinCollectAction));
    Action<> ended;
    // The key is captured as a copy since the burst outlives this call. The caller's action runs
    // before the burst is taken off the list, so for a key that allows one burst, spawning another
    // from within that action is still refused.
    ended.Add(this,
              [this, key, burst, onComplete = std::move(onCompleteAction)]
              {
                  onComplete();
                  RemoveCoinManager(key, burst);
              });
    burst->SetOnCompleteAction(std::move(ended));
    // Begin comes after the actions are set, as they would miss events otherwise. Adding to the
    // list afterwards is in time, because a burst ends from Update or Land, not from Begin.
    burst->Begin();
    AddCoinManager(key, burst);
    // With three children the text moves to index 2, the last one.
    if (text)
        text->GetObject().SetSiblingIndex(static_cast<int>(parent.GetChildren().size()) - 1); // in front of the coins
    return true;
}

const CoinRewardManagerWithKey* RewardUIManager::FindCoinManager(const std::string& key) const
{
    const auto found =
        std::ranges::find_if(_coinRewardKeyedManagers, [&](const auto& entry) { return IsSameKey(entry.Key, key); });
    return found == _coinRewardKeyedManagers.end() ? nullptr : &*found;
}

bool RewardUIManager::CanAddCoinManager(const std::string& key) const
{
    // The first burst speaks for its key. Calling front() relies on lists never being left empty,
    // which RemoveCoinManager sees to; a first entry whose burst is gone doesn't block a new one.
    const auto running = _coinRewardUIManagers.find(key);
    return running == _coinRewardUIManagers.end() || !running->second.front() ||
           !running->second.front()->OnlyOneWithThisKey();
}

void RewardUIManager::AddCoinManager(const std::string& key, CoinRewardUIManager* manager)
{
    _coinRewardUIManagers[key].emplace_back(manager);
}

void RewardUIManager::RemoveCoinManager(const std::string& key, CoinRewardUIManager* manager)
{
    const auto running = _coinRewardUIManagers.find(key);
    if (running == _coinRewardUIManagers.end())
        return;
    // Also sweeps out entries whose burst has vanished without reporting its end.
    std::erase_if(running->second, [manager](const auto& burst) { return !burst || burst == manager; });
    // Dropping an empty list keeps front() valid in CanAddCoinManager.
    if (running->second.empty())
        _coinRewardUIManagers.erase(running);
}

bool RewardUIManager::HasActiveRewards() const
{
    return !_activeFlyingRewardsTransform->GetChildren().empty() && !_coinRewardUIManagers.empty();
}

// Chests

const std::vector<GachaBoxComponents>* RewardUIManager::GetGachaBoxComponents(const std::string& setKey) const
{
    // Null stands for a missing library as well as for an unknown set.
    if (!_gachaBoxComponentLibrary)
        return nullptr;
    for (const GachaBoxComponentSet& set : _gachaBoxComponentLibrary->GachaBoxComponentSets)
        if (IsSameKey(set.SetKey, setKey))
            return &set.GachaBoxData;
    return nullptr;
}

Asset<Picture> RewardUIManager::GetGachaBoxVisual(const std::string& setKey, ChestRewardType chestType,
                                                  GachaBoxVisualPieceType visualType) const
{
    // An unknown set, a tier missing from it and a part missing from the tier give the same empty
    // asset, so callers need a single check.
    const std::vector<GachaBoxComponents>* chests = GetGachaBoxComponents(setKey);
    if (!chests)
        return {};
    const auto chest = std::ranges::find(*chests, chestType, &GachaBoxComponents::Type);
    return chest == chests->end() ? Asset<Picture>() : chest->GetPieceVisual(visualType);
}
}
