/*
 * Fills a reward notice with its picture, its amount and the callback to run when it goes.
 */
#include "EventDingDong_UI.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/events/rewards/InfiniteOrFixedEventRewardIcon.h"

REGISTER_COMPONENT(Common::EventDingDong_UI)

namespace Common
{
void EventDingDong_UI::SetUpDingDong(const EventRewardParameter& reward, Action<> onDingDongDestroyed)
{
    const auto* entry = EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter(reward);
    // The picture is read from the icon's prefab itself, so no icon is created for it; without an
    // entry or a prefab, the notice keeps the picture it has.
    const auto* icon =
        entry && entry->RewardIconPrefab ? entry->RewardIconPrefab->GetRoot().Get<BaseEventRewardIcon>() : nullptr;
    if (icon)
        _iconSprite->Sprite = icon->RewardSprite();
    const bool isTimed = reward.RewardTypeIsInfinite();
    Show(_infiniteRewardParent, isTimed);
    // An untimed ExtraMaxLives hides both parents, though its amount is still written.
    Show(_fixedRewardParent, !isTimed && reward.EventReward != EventRewardType::ExtraMaxLives);
    if (isTimed)
        Write(_infiniteRewardText, "+" + InfiniteOrFixedEventRewardIcon::FormatMinutes(reward.RewardQuantity));
    else
        Write(_fixedRewardText, "+" + Texts::Number(reward.RewardQuantity));
    _onDestroyed = std::move(onDingDongDestroyed);
}
}
