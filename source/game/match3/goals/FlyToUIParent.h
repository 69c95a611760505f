#pragma once

#include "engine/world/Component.h"

class Template;

namespace Match3
{
// Holds all that flies to the goals.
class FlyToUIParent : public Component
{
public:
    static inline Ref<FlyToUIParent> Instance;

    Object& GetRectTransform() const { return GetObject(); } // the parent of flying things
    // Something that flies off from this place on the board. None while nothing shows the board.
    Object* CreateAt(const Template& item, Vector2 place) const;
    Object* GetMagicHatFlyToUIParent() const { return _magicHatFlyToUIParent; }

    void OnCreated() override;

private:
    Ref<Object> _magicHatFlyToUIParent;

    FIELDS(_magicHatFlyToUIParent)
};
}
