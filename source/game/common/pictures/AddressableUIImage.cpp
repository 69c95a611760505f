/*
 * Swaps the picture shown and keeps the shared count of holders in step with it. The name in
 * _loadedSpriteReference stands for the one reference this image holds; empty means none.
 */
#include "AddressableUIImage.h"

#include "AddressableReferenceManager.h"

#include "engine/core/Log.h"
#include "engine/drawing/Texture.h"

REGISTER_COMPONENT(Common::AddressableUIImage)

namespace Common
{
void AddressableUIImage::LoadAddressableSpriteAsync(const Asset<Picture>& sprite)
{
    if (!sprite)
        return Log::Error("[AddressableUIImage] Addressable Sprite load failed: {}", sprite.GetName());
    // The same picture again must not be counted twice, since it is released only once.
    if (_loadedSpriteReference == sprite.GetName())
        return;
    ReleaseAssetReference(false);
    Sprite = sprite;
    _loadedSpriteReference = sprite.GetName();
    if (AddressableReferenceManager::Instance)
        AddressableReferenceManager::Instance->IncrementReference(_loadedSpriteReference);
}

void AddressableUIImage::LoadAddressableSpriteSync(const Asset<Picture>& sprite)
{
    // Asked before the call below, which changes the stored name.
    const bool isNew = sprite && _loadedSpriteReference != sprite.GetName();
    LoadAddressableSpriteAsync(sprite);
    if (isNew)
        sprite->GetTexture().GetPixels();
}

void AddressableUIImage::ReleaseAssetReference(bool clearSprite)
{
    if (clearSprite)
        Sprite = {};
    // Emptied at once, so a second release counts nothing down.
    const std::string released = std::exchange(_loadedSpriteReference, "");
    if (!released.empty() && AddressableReferenceManager::Instance)
        AddressableReferenceManager::Instance->DecrementReference(released);
}

void AddressableUIImage::OnDestroyed()
{
    ReleaseAssetReference(true);
}
}
