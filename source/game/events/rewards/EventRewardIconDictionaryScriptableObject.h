#pragma once

#include "BaseEventRewardIcon.h"

#include "engine/interface/TextName.h"
#include "game/menu/rewards/GachaBoxData.h"

namespace Common
{
class ChestEventRewardIcon;

// How one kind of reward looks and is called; the names stand in the texts "rewards".
struct EventRewardIconParameter
{
    EventRewardType RewardType = EventRewardType::Coins;
    std::string CustomReward;
    Asset<Template> RewardIconPrefab;
    TextName<"rewards"> RewardName;
    FIELDS(RewardType, CustomReward, RewardIconPrefab, RewardName)

    std::string GetRewardName() const;
};

struct ChestEventRewardIconParameter
{
    ChestRewardType ChestType = ChestRewardType::None;
    Asset<Template> ChestIconPrefab;
    std::string ChestName;
    FIELDS(ChestType, ChestIconPrefab, ChestName)
};

// The icon of every reward, wherever one is shown.
class EventRewardIconDictionaryScriptableObject
{
public:
    // The game's own, content/settings/EventRewardIcons.json.
    static const EventRewardIconDictionaryScriptableObject& Get();

    const EventRewardIconParameter* GetRewardIconParameter(const EventRewardParameter& reward) const; // or none
    const ChestEventRewardIconParameter* GetChestIconParameter(ChestRewardType type) const;
    // With its reward; none for a kind that has no icon.
    BaseEventRewardIcon* CreateIcon(const EventRewardParameter& reward, bool showText, Object* parent) const;
    // Shown at once, as large as the place.
    BaseEventRewardIcon* ShowIcon(const EventRewardParameter& reward, bool showText, Object& place) const;
    ChestEventRewardIcon* ShowChest(ChestRewardType type, Object& place) const;
    // One that tells on a tap what is inside.
    void ShowChest(ChestRewardType type, const std::vector<EventRewardParameter>& rewards, Object& place) const;

private:
    std::vector<EventRewardIconParameter> _rewardIconDictionary;
    std::vector<ChestEventRewardIconParameter> _chestRewardIconDictionary;

    FIELDS(_rewardIconDictionary, _chestRewardIconDictionary)
};
}
SETTINGS_ASSET(Common::EventRewardIconDictionaryScriptableObject)
