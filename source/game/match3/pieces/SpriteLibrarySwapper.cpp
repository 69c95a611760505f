/*
 * Looks up a picture by key in the object's own list and puts it on the SpriteRenderer beside it.
 */
#include "SpriteLibrarySwapper.h"

#include "PieceType.h"
#include "engine/core/Random.h"
#include "engine/drawing/SpriteRenderer.h"

namespace Match3
{
template <class T>
void SpriteLibrarySwapper<T>::SetLibrary(T key)
{
    // Of two entries with the same key the first wins.
    const auto pair = std::ranges::find(_libraryAssets, key, &KeySpriteLibraryAssetPair::Key);
    if (SpriteRenderer* renderer = Get<SpriteRenderer>(); pair != _libraryAssets.end() && renderer)
        renderer->Sprite = pair->LibraryAsset;
}

template <class T>
T SpriteLibrarySwapper<T>::GetRandomKey() const
{
    return _libraryAssets.empty() ? T{} : Random::Looks().Pick(_libraryAssets).Key;
}

// The bodies are in this source file, so each key type in use needs its line here to link.
template class SpriteLibrarySwapper<int>;
template class SpriteLibrarySwapper<PieceType>;
}
