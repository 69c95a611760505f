#pragma once

#include "PieceTypePairs.h"

namespace Match3
{
// Dresses the picture on its object in the colour of a piece.
class PieceTypeSpriteLibrarySwapper : public Component
{
public:
    void SetLibrary(PieceType key); // a colour without a picture changes nothing
    PieceType GetRandomKey() const;

private:
    std::vector<PieceTypeSpritePair> _libraryAssets;

    FIELDS(_libraryAssets)
};
}
