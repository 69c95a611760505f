/*
 * Switches the renderer off on creation and one frame later gives it the picture and switches it
 * on. Without a picture it logs an error and the renderer stays off.
 */
#include "AddressableSprite.h"

#include "engine/core/Log.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::AddressableSprite)

namespace Match3
{
void AddressableSprite::OnCreated()
{
    _spriteRenderer = Get<SpriteRenderer>();
    _spriteRenderer->SetEnabled(false);
    StartRoutine(Load());
}

Routine AddressableSprite::Load()
{
    co_await NextFrame{};
    if (!_sprite)
    {
        Log::Error("Failed to load AddressableSprite for: {}", GetObject().Name);
        co_return;
    }
    _spriteRenderer->Sprite = _sprite;
    _spriteRenderer->SetEnabled(true);
}
}
