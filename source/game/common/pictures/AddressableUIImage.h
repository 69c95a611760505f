#pragma once

#include "engine/Widgets.h"

namespace Common
{
// Shows large pictures, one at a time, and keeps no more than that one in memory. They are read when first drawn.
class AddressableUIImage : public Image
{
public:
    void LoadAddressableSpriteSync(const Asset<Picture>& sprite); // what can't be found leaves the old one
    void ReleaseAssetReference(bool clearSprite);

    void OnDestroyed() override;

private:
    std::string _loadedSpriteReference;

    FIELDS_OF(Image)
    WATCH(_loadedSpriteReference)
};
}
