#pragma once

#include "game/common/rewards/CommonRewards.h"
#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <typeindex>

namespace Common
{
// Shows a reward on its way to its counter; it runs on a copy of its template and ends with that.
class RewardAnimation : public Component
{
public:
    virtual std::type_index GetRewardType() const = 0; // the class that it is for
    // `key` names the set of destinations.
    virtual void Run(const Reward& reward, const std::string& key, Object* parent) = 0;

protected:
    Action<> MakeCompletion(); // ends it, and the menu shows where the reward has landed

private:
    void OnComplete();
};

class CoinRewardAnimation : public RewardAnimation
{
public:
    std::type_index GetRewardType() const override { return typeid(CoinsReward); }
    void Run(const Reward& reward, const std::string& key, Object* parent) override;

private:
    void OnCoinCollect(int amount);
};

class LivesRewardAnimation : public RewardAnimation
{
public:
    std::type_index GetRewardType() const override { return typeid(LivesReward); }
    void Run(const Reward&, const std::string&, Object*) override {}
};

class InfiniteLivesRewardAnimation : public RewardAnimation
{
public:
    std::type_index GetRewardType() const override { return typeid(InfiniteLivesReward); }
    void Run(const Reward& reward, const std::string& key, Object* parent) override;
};

struct AllRewardAnimations
{
    std::vector<Asset<Template>> Animations;
    FIELDS(Animations)

    const Template* GetAnimation(const Reward& reward) const; // the first for exactly its class
};
}
SETTINGS_ASSET(Common::AllRewardAnimations)

namespace Common
{
class RewardAnimationsManager : public Component
{
public:
    static inline Ref<RewardAnimationsManager> Instance;
    Asset<Common::AllRewardAnimations> AllRewardAnimations;

    void OnCreated() override;
    FIELDS(AllRewardAnimations)
};
}
