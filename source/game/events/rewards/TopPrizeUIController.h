#pragma once

#include "engine/world/Component.h"
#include "game/common/rewards/EventRewardParameter.h"

namespace Common
{
// Shows the greatest prize, in the frame for skins or in the one for everything else.
class TopPrizeUIController : public Component
{
public:
    void Init(const EventRewardParameter* reward);

private:
    Ref<Object> _skinPrizeRewardParent;
    Ref<Object> _skinPrizeRewardIconParent;
    Ref<Object> _nonSkinPrizeRewardParent;
    Ref<Object> _nonSkinPrizeRewardIconParent;

    FIELDS(_skinPrizeRewardParent, _skinPrizeRewardIconParent, _nonSkinPrizeRewardParent, _nonSkinPrizeRewardIconParent)
};
}
