/*
 * When enabled, gives the piece's colour to the sprite library swapper, if there is one.
 */
#include "DiscoPieceVariant.h"

#include "Piece.h"
#include "PieceTypeSpriteLibrarySwapper.h"

REGISTER_COMPONENT(Match3::DiscoPieceVariant)

namespace Match3
{
void DiscoPieceVariant::OnEnabled()
{
    if (auto* swapper = Get<PieceTypeSpriteLibrarySwapper>())
        swapper->SetLibrary(Piece->GetColorType());
}
}
