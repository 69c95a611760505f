#pragma once

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"

namespace Common
{
// Shows large pictures, one at a time, and keeps no more than that one in memory.
class AddressableUIImage : public Image
{
public:
    // What can't be found leaves the old one.
    void LoadAddressableSpriteAsync(const Asset<Picture>& sprite); // read when it is first drawn
    void LoadAddressableSpriteSync(const Asset<Picture>& sprite);  // read now
    void ReleaseAssetReference(bool clearSprite);

    void OnDestroyed() override;

private:
    std::string _loadedSpriteReference;

    FIELDS_OF(Image)
    WATCH(_loadedSpriteReference)
};
}
