/*
 * Looks up the prefab for a reward or a chest in two loaded lists and creates icons from it. A
 * lookup without a match gives null, and the creating methods pass that on, so a kind without an
 * entry or prefab creates nothing. Rewards go from GetRewardIconParameter through CreateIcon to
 * ShowIcon, which also fits the icon to its place; chests take a similar path of their own.
 */
#include "EventRewardIconDictionaryScriptableObject.h"

#include "ChestEventRewardIcon.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"

#include <algorithm>

namespace Common
{
std::string EventRewardIconParameter::GetRewardName() const
{
    return Texts::Get("rewards", RewardName);
}

const EventRewardIconDictionaryScriptableObject& EventRewardIconDictionaryScriptableObject::Get()
{
    // An empty dictionary stands in when the resource does not load, so a reference can still be
    // returned and each lookup on it finds nothing.
    static const EventRewardIconDictionaryScriptableObject none;
    const auto* icons =
        ScriptableObjectExtensions::LoadResource<EventRewardIconDictionaryScriptableObject>("EventRewardIcons");
    return icons ? *icons : none;
}

const EventRewardIconParameter*
EventRewardIconDictionaryScriptableObject::GetRewardIconParameter(const EventRewardParameter& reward) const
{
    // The type alone decides, except for Custom, where the strings must match too: a Custom reward
    // "InfinitePowerup1" passes over a Custom entry with any other string. Of several matches the
    // first wins.
    const auto found = std::ranges::find_if(_rewardIconDictionary,
                                            [&](const EventRewardIconParameter& entry)
                                            {
                                                return entry.RewardType == reward.EventReward &&
                                                       (reward.EventReward != EventRewardType::Custom ||
                                                        entry.CustomReward == reward.CustomReward);
                                            });
    // Points into the list itself, so it holds only as long as the dictionary and its list stay
    // unchanged.
    return found == _rewardIconDictionary.end() ? nullptr : &*found;
}

const ChestEventRewardIconParameter*
EventRewardIconDictionaryScriptableObject::GetChestIconParameter(ChestRewardType type) const
{
    const auto found = std::ranges::find(_chestRewardIconDictionary, type, &ChestEventRewardIconParameter::ChestType);
    return found == _chestRewardIconDictionary.end() ? nullptr : &*found;
}

BaseEventRewardIcon* EventRewardIconDictionaryScriptableObject::CreateIcon(const EventRewardParameter& reward,
                                                                           bool showText, Object* parent) const
{
    const EventRewardIconParameter* entry = GetRewardIconParameter(reward);
    if (!entry || !entry->RewardIconPrefab)
        return nullptr;
    // The prefab must carry a BaseEventRewardIcon, because the component is used right away.
    auto* icon = Object::Create(*entry->RewardIconPrefab, parent).Get<BaseEventRewardIcon>();
    icon->SetIcon(reward, showText);
    return icon;
}

BaseEventRewardIcon* EventRewardIconDictionaryScriptableObject::ShowIcon(const EventRewardParameter& reward,
                                                                         bool showText, Object& place) const
{
    BaseEventRewardIcon* icon = CreateIcon(reward, showText, &place);
    if (!icon)
        return nullptr;
    // The size is read once, so a place that is resized later does not resize its icon from here.
    const Vector2 size = place.GetRectangle()->GetSize();
    icon->SetIconScale(size.X, size.Y);
    icon->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::NONE);
    return icon;
}

ChestEventRewardIcon* EventRewardIconDictionaryScriptableObject::ShowChest(ChestRewardType type, Object& place) const
{
    const ChestEventRewardIconParameter* entry = GetChestIconParameter(type);
    if (!entry || !entry->ChestIconPrefab)
        return nullptr;
    auto* icon = Object::Create(*entry->ChestIconPrefab, &place).Get<ChestEventRewardIcon>();
    const Vector2 size = place.GetRectangle()->GetSize();
    icon->SetIconScale(size.X, size.Y);
    icon->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::NONE);
    return icon;
}

void EventRewardIconDictionaryScriptableObject::ShowChest(ChestRewardType type,
                                                          const std::vector<EventRewardParameter>& rewards,
                                                          Object& place) const
{
    // Without a chest icon there is nothing to attach the panel to, and the rewards are ignored.
    if (ChestEventRewardIcon* icon = ShowChest(type, place))
        icon->SetUpDescriptionPanel(rewards, nullptr, EventRewardIconDescription::CornerAnchor::BOT_LEFT);
}
}
