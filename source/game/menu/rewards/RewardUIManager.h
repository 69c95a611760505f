#pragma once

#include "GachaBoxData.h"
#include "RewardType.h"

#include "engine/world/Component.h"

#include <map>
#include <optional>

namespace Common
{
class CoinRewardUIManager;
class RewardItemUI;
class RewardUIEarnedText;

// What flies for a kind of reward, and where to.
struct FlyToUIRewardTypeInfo
{
    Common::RewardType RewardType = Common::RewardType::NONE;
    Asset<Template> Prefab;
    Ref<Object> Destination;
    FIELDS(RewardType, Prefab, Destination)
};

struct RewardTypeInfoWithKey
{
    std::string Key;
    std::vector<FlyToUIRewardTypeInfo> RewardTypeInfos;
    FIELDS(Key, RewardTypeInfos)
};

struct CoinRewardManagerWithKey
{
    std::string Key;
    Asset<Template> ManagerPrefab;
    FlyToUIRewardTypeInfo CoinRewardUIInfo;
    FIELDS(Key, ManagerPrefab, CoinRewardUIInfo)
};

// Lets rewards fly to their counters. A key, whatever its case, names a set of destinations; the main menu's is
// "default". Positions are places in the canvas's world.
class RewardUIManager : public Component
{
public:
    static inline Ref<RewardUIManager> Instance;

    // The item that flies, if one does; none too for kinds that nobody has to wait for. Stars report to the main menu
    // by themselves.
    RewardItemUI* SpawnReward(const std::string& key, RewardType rewardType, int amount, int numKey,
                              std::optional<Vector2> pos, Object* rewardParent, Action<> onCompleteAction,
                              bool ignoreSounds);
    RewardItemUI* SpawnReward(const std::string& key, RewardType rewardType, int amount,
                              Action<> onCompleteAction = {});
    RewardItemUI* SpawnReward(const std::string& key, RewardType rewardType, int amount, std::optional<Vector2> pos,
                              Object* rewardParent, Action<> onCompleteAction, bool ignoreSounds);
    RewardItemUI* SpawnReward(const std::string& key, RewardType rewardType, int amount, int numKey,
                              std::optional<Vector2> pos, Action<> onCompleteAction);

    // False when no coins will fly; then neither action runs.
    bool SpawnCoinReward(const std::string& key, int amount, Action<int> onCoinCollectAction, Action<> onCompleteAction,
                         std::optional<Vector2> pos, Object* rewardParent, bool showText,
                         Object* destination = nullptr);
    bool CanAddCoinManager(const std::string& key) const;
    void AddCoinManager(const std::string& key, CoinRewardUIManager* manager);
    void RemoveCoinManager(const std::string& key, CoinRewardUIManager* manager);
    bool HasActiveRewards() const; // both items and coins
    // At a touch, or when something opens that they would cover: whatever flies is there at once, and nobody waits.
    static void LandAll();

    const std::vector<GachaBoxComponents>* GetGachaBoxComponents(const std::string& setKey) const;
    Asset<Picture> GetGachaBoxVisual(const std::string& setKey, ChestRewardType chestType,
                                     GachaBoxVisualPieceType visualType) const;

    void OnCreated() override;
    void Update() override;

private:
    std::vector<RewardTypeInfoWithKey> _rewardTypeKeyedInfos;
    std::vector<CoinRewardManagerWithKey> _coinRewardKeyedManagers;
    Asset<Template> _rewardUIEarnedTextPrefab;
    Ref<Object> _activeFlyingRewardsTransform;
    Ref<Object> _defaultCoinParent;
    Asset<GachaBoxComponentLibraryScriptableObject> _gachaBoxComponentLibrary;
    std::map<std::string, std::vector<Ref<CoinRewardUIManager>>> _coinRewardUIManagers;

    const FlyToUIRewardTypeInfo* FindInfo(const std::string& key, RewardType rewardType) const;
    const CoinRewardManagerWithKey* FindCoinManager(const std::string& key) const;
    RewardUIEarnedText* ShowEarnedText(Object& parent, Vector2 position, int amount, bool animateImmediately) const;

    FIELDS(_rewardTypeKeyedInfos, _coinRewardKeyedManagers, _rewardUIEarnedTextPrefab, _activeFlyingRewardsTransform,
           _defaultCoinParent, _gachaBoxComponentLibrary)
};
}
