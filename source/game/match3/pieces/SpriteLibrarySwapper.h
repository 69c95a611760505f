#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

namespace Match3
{
// Dresses the picture on its object: a look for each colour, or for each stage. Its animations go on.
template <class T>
class SpriteLibrarySwapper : public Component
{
public:
    void SetLibrary(T key); // one without a look changes nothing
    T GetRandomKey() const; // of those that have one

private:
    struct KeySpriteLibraryAssetPair
    {
        T Key{};
        Asset<Picture> LibraryAsset;
        FIELDS(Key, LibraryAsset)
    };
    std::vector<KeySpriteLibraryAssetPair> _libraryAssets;

    FIELDS(_libraryAssets)
};
}
