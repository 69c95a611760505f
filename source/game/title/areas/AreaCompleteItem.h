#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"
#include "game/menu/rewards/RewardType.h"

// Something that came out of an area's chest, in its slot.
class AreaCompleteItem : public Component
{
public:
    Common::RewardType RewardType = Common::RewardType::NONE;

    void SetMaster(Object& slot) { _master = &slot; }
    Vector2 GetPosition() const { return _master->GetPosition(); }
    void Hide() { _master->SetActive(false); }

private:
    Ref<Object> _master;

protected:
    FIELDS(RewardType)
};
