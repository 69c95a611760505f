#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class SpriteRenderer;

namespace Match3
{
// A picture that its object does without until it is loaded.
class AddressableSprite : public Component
{
public:
    void OnCreated() override;

private:
    Asset<Picture> _sprite;
    Ref<SpriteRenderer> _spriteRenderer;

    Routine Load();

    FIELDS(_sprite)
};
}
