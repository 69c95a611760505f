#include "PieceTypeSpriteLibrarySwapper.h"

#include "engine/Random.h"
#include "engine/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::PieceTypeSpriteLibrarySwapper)

namespace Match3
{
void PieceTypeSpriteLibrarySwapper::SetLibrary(PieceType key)
{
    const PieceTypeSpritePair* pair = PieceTypeSpritePair::GetPairFromList(key, _libraryAssets);
    if (SpriteRenderer* renderer = Get<SpriteRenderer>(); pair && renderer)
        renderer->Sprite = pair->_sprite;
}

PieceType PieceTypeSpriteLibrarySwapper::GetRandomKey() const
{
    return _libraryAssets.empty() ? PieceType::NONE : Random::Looks().Pick(_libraryAssets)._pieceType;
}
}
