/*
 * Decides which matches pop a balloon piece and supplies the object that plays the pop. That
 * object is created under the piece, placed where the variant sits and given the piece's colour.
 */
#include "BalloonPieceVariant.h"

#include "Balloon.h"
#include "Piece.h"
#include "PieceTypeSpriteLibrarySwapper.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::BalloonPieceVariant)

namespace Match3
{
void BalloonPieceVariant::OnEnabled()
{
    if (auto* swapper = Get<PieceTypeSpriteLibrarySwapper>())
        swapper->SetLibrary(Piece->GetColorType());
}

bool BalloonPieceVariant::IsValidMatch(Match3::PieceType matchedColor) const
{
    const Match3::PieceType own = Piece->GetColorType();
    // A red balloon accepts red or a powerup; one with NONE accepts any colour.
    return own == Match3::PieceType::NONE || own == matchedColor || Match3::Piece::IsPowerup(matchedColor);
}

VariantExplodeAnimationSystem* BalloonPieceVariant::GetVariantExplodeAnimationSystem()
{
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->BalloonPrefab;
    // Without a prefab the caller gets null and no pop object.
    if (!prefab)
        return nullptr;
    Object& object = Object::Create(*prefab, &Piece->GetObject());
    object.SetLocalPosition(GetObject().GetLocalPosition());
    Balloon* balloon = object.Get<Balloon>();
    balloon->SetUp(Piece->GetColorType());
    return balloon;
}
}
