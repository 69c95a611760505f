#pragma once

#include "PieceType.h"
#include "SpriteLibrarySwapper.h"

namespace Match3
{
// A look for each colour of piece.
class PieceTypeSpriteLibrarySwapper : public SpriteLibrarySwapper<PieceType>
{
    FIELDS_OF(SpriteLibrarySwapper<PieceType>)
};
}
