/*
 * Shows the prize in one of two frames, by whether it is an idle skin, hides the other and puts
 * the icon in without its backing; with no reward, or none that has an icon, both frames stay as
 * they were.
 */
#include "TopPrizeUIController.h"

#include "EventRewardIconDictionaryScriptableObject.h"

#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::TopPrizeUIController)

namespace Common
{
void TopPrizeUIController::Init(const EventRewardParameter* reward)
{
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    if (!reward || !icons.GetRewardIconParameter(*reward))
        return;
    const bool isSkin = reward->EventReward == EventRewardType::IdleSkin;
    Show(_skinPrizeRewardParent, isSkin);
    Show(_nonSkinPrizeRewardParent, !isSkin);
    Object& parent = isSkin ? *_skinPrizeRewardIconParent : *_nonSkinPrizeRewardIconParent;
    if (BaseEventRewardIcon* icon = icons.ShowIcon(*reward, false, parent))
        icon->HideIconBacking(true);
}
}
