/*
 * Shows a duck, little or big, and breaks its piece once it rests on the bottom row. For a big
 * duck one part is the master: it alone is drawn, tests for the bottom and gets an explode
 * animation, while the linked parts copy its matched flag every frame. When that animation
 * explodes, the master breaks the pieces tethered to it.
 */
#include "DuckPieceVariant.h"

#include "DuckExplodeAnimationSystem.h"
#include "Piece.h"
#include "PieceTypeSpriteLibrarySwapper.h"
#include "engine/world/Template.h"
#include "game/match3/board/Board.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::DuckPieceVariant)

namespace Match3
{
void DuckPieceVariant::SetSize(Match3::PieceType pieceType)
{
    if (pieceType != Match3::PieceType::BIGDUCK)
        return;
    _width = _bigDuckWidth;
    _height = _bigDuckHeight;
}

void DuckPieceVariant::InitLittleDuck()
{
    Show(true, false);
}

void DuckPieceVariant::InitBigDuck(Match3::Piece& masterPiece)
{
    _masterPiece = &masterPiece;
    _isSupremeBigDuckPrime = Piece == &masterPiece;
    // Each part is given the same master; the one whose own piece it is becomes the master, the
    // rest are linked.
    _isLinkedDuck = !_isSupremeBigDuckPrime;
    IsSwipable = false; // nobody drags a quarter out of a duck
    Show(false, _isSupremeBigDuckPrime);
}

void DuckPieceVariant::Show(bool little, bool big)
{
    if (_littleDuckTransform)
        _littleDuckTransform->SetActive(little);
    if (_bigDuckTransform)
        _bigDuckTransform->SetActive(big);
    // Null when neither is shown, as for a linked part. SetLibrary then has nothing to colour.
    _currentDuckTransform = little ? _littleDuckTransform : big ? _bigDuckTransform : nullptr;
    SetLibrary();
}

void DuckPieceVariant::SetLibrary()
{
    auto* swapper = _currentDuckTransform ? _currentDuckTransform->Get<PieceTypeSpriteLibrarySwapper>() : nullptr;
    if (!swapper)
        return;
    // The random pick is stored on the piece, so the explode animation gets the same colour later.
    if (Piece->GetColorType() == Match3::PieceType::NONE)
        Piece->SetColorType(swapper->GetRandomKey());
    swapper->SetLibrary(Piece->GetColorType());
}

// --- At the bottom --------------------------------------------------------------------------------------------------

void DuckPieceVariant::Update()
{
    if (_isLinkedDuck)
    {
        // Makes IsValidMatch answer for a linked part as it does for the master. If the master is
        // gone or is no longer a duck, the last value stays.
        if (const auto* master =
                _masterPiece ? dynamic_cast<DuckPieceVariant*>(_masterPiece->GetCurrentPieceVariant()) : nullptr)
            _matched = master->_matched;
        return;
    }
    if (_matched || !Piece->Tile || !Piece->IsAtRest() || Piece->IsLocked() ||
        !Board::Instance->IsAtBottom(Piece->Tile->BoardPos))
        return;
    // IsValidMatch returns this flag, so it is raised before the piece is broken. If the piece is
    // not consumed the flag drops again, and the next frame makes another attempt.
    _matched = true;
    Piece->OnBroken(false, Match3::PieceType::NONE, nullptr, nullptr);
    _matched = Piece->IsBeingConsumed(); // honey may still hold it
}

VariantExplodeAnimationSystem* DuckPieceVariant::GetVariantExplodeAnimationSystem()
{
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->DuckExplodeAnimationSystemPrefab;
    if (_isLinkedDuck || !prefab || !_currentDuckTransform)
        return nullptr;
    const Vector2 place = _currentDuckTransform->GetPosition();
    auto* system = Object::Create(*prefab, place, &Piece->GetObject()).Get<DuckExplodeAnimationSystem>();
    system->SetUp(place, Piece->GetPieceType(), Piece->GetColorType());
    // The explosion comes later, when the duck may be gone; hence the Ref and the test.
    system->AddListenerToExplode(
        [duck = Ref<DuckPieceVariant>(this)]
        {
            if (duck)
                duck->BreakTethered();
        });
    return system;
}

void DuckPieceVariant::BreakTethered()
{
    // A copy, so the loop holds even if breaking a part changes the tethers.
    const std::vector<Ref<Match3::Piece>> parts = Piece->GetTetheredPieces();
    for (const Ref<Match3::Piece>& part : parts)
        if (part && part != Piece)
            part->OnBroken(false, Match3::PieceType::NONE, nullptr, nullptr);
}
}
