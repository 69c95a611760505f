/*
 * Draws the pieces of a match together on DestTile and turns the one standing there into a
 * powerup. Each piece runs its own copy of the state: a run-up outwards if _doExpand is set, then
 * a slide to the destination. Only the master, whose tile is DestTile, acts at the end: it removes
 * the others, changes its type, and falls or rests. DestTile and Match must be set before entry,
 * and Match is let go on exit.
 */
#include "FormingPowerupPieceState.h"

#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/effects/MatchEffectsFactory.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"
#include "game/match3/pieces/PowerupFormAnimationController.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Match3::FormingPowerupPieceState)

namespace Match3
{
namespace
{
constexpr int PowerupFormed = 3; // what tutorials wait for

struct Formation
{
    MatchType Match;
    PieceType Powerup;
    const char* Sound;
};
// Links each match type to the powerup it makes and its sound. A match type without a row forms
// nothing.
constexpr Formation Formations[] = {
    {MatchType::ROCKET_VERTICAL, PieceType::ROCKET_VERTICAL, SoundDictionary::ROCKET_BURST_FORMED},
    {MatchType::ROCKET_HORIZONTAL, PieceType::ROCKET_HORIZONTAL, SoundDictionary::ROCKET_BURST_FORMED},
    {MatchType::HELICOPTER, PieceType::HELICOPTER, SoundDictionary::HELICOPTER_BURST_FORMED},
    {MatchType::BOMB, PieceType::BOMB, SoundDictionary::BOMB_BURST_FORMED},
    {MatchType::DISCO, PieceType::DISCO, SoundDictionary::DISCO_BURST_FORMED}};
}

void FormingPowerupPieceState::OnEnter()
{
    const BoardView& view = *Board::Instance->BoardView;
    _timeRemaining = _moveTime;
    _expandTimeRemaining = _expandTime;
    // Without a run-up the first phase counts as done from the start.
    _doneExpanding = !_doExpand;
    _startPos = view.GetTileRestPos(Piece->Tile->BoardPos);
    _destPos = view.GetTileRestPos(DestTile->BoardPos);
    // Stretches the distance from the destination: with a padding of 0.1, a piece at x = 2 bound
    // for x = 0 first goes out to 2.2. The master starts at its destination, so it stays where it
    // is.
    _expandPos = _destPos + (_startPos - _destPos) * Vector2{1 + _expandPaddingX, 1 + _expandPaddingY};

    IsMasterPiece = Piece->Tile == DestTile;
    _matchedPieces.clear();
    // Collected on entry, while the pieces still stand on the tiles of the match; the master's own
    // tile is left out.
    if (IsMasterPiece)
        for (const Ref<Tile>& tile : Match->Tiles)
            if (tile != DestTile && tile->Piece)
                _matchedPieces.push_back(tile->Piece);

    Piece->NotifyMatched(DestTile);
    Board::Instance->BoardView->AddChildToFormingPowerups(Piece->GetObject());
}

void FormingPowerupPieceState::OnStateUpdate()
{
    if (!_doneExpanding)
        Expand();
    // Checked again because Expand may have just finished; the slide then starts in the same
    // frame.
    if (!_doneExpanding)
        return;
    _timeRemaining -= Clock::GetFrameTime();
    // The master has no way to go, so for it the slide is a wait of _moveTime, after which the
    // powerup forms.
    if (Piece->PieceMover->LerpTowards(_startPos, _destPos, _timeRemaining, _moveTime) && IsMasterPiece)
        FormPowerup();
}

void FormingPowerupPieceState::Expand()
{
    _expandTimeRemaining -= Clock::GetFrameTime();
    if (!Piece->PieceMover->LerpTowards(_startPos, _expandPos, _expandTimeRemaining, _expandTime))
        return;
    // The slide starts where the run-up really ended.
    _startPos = Piece->GetObject().GetLocalPosition();
    _doneExpanding = true;
}

void FormingPowerupPieceState::FormPowerup()
{
    // The others leave the board first, so that the search for a free tile further down no longer
    // finds them there.
    RemoveMatchedPieces();
    Board::Instance->BoardView->AddChildToPiecesParent(Piece->GetObject());
    Piece->ClearNotifyMatchedFlag(); // the powerup counts when it is used
    BecomePowerup();

    // Either call takes the piece out of this state, and OnExit clears Match. BecomePowerup needs
    // Match and so has to come before.
    if (FallCalculator::Instance->GetNextTile(*Piece))
        Piece->OnFalling(true);
    else
        Piece->OnReachedRest();
    if (TutorialManager::Instance)
        TutorialManager::Instance->TriggerNextStage(PowerupFormed,
                                                    [] { return Board::Instance && Board::Instance->IsBoardAtRest(); });
}

void FormingPowerupPieceState::RemoveMatchedPieces()
{
    // A piece may have been destroyed since entry, which leaves its reference empty.
    for (const Ref<Match3::Piece>& piece : _matchedPieces)
        if (piece)
        {
            piece->LeaveTiles();
            piece->SetTile(nullptr, false);
            piece->GetObject().Destroy();
        }
    _matchedPieces.clear();
}

void FormingPowerupPieceState::BecomePowerup()
{
    const auto formation = std::ranges::find(Formations, Match->MyMatchType, &Formation::Match);
    // With no matching row the piece keeps its type, and there is no sound or animation.
    if (formation == std::end(Formations))
        return;
    // A disco ball keeps the colour that it was made of.
    const PieceType color = formation->Powerup == PieceType::DISCO ? Piece->GetPieceType() : Piece->GetColorType();
    // The colour is worked out beforehand, because this call replaces the type that it may come
    // from.
    Piece->SetPieceInfo(formation->Powerup, color, 0, {});
    SoundManager::SoundManager::TryPlay(formation->Sound);
    if (Piece->PowerupFormAnimationController)
        Piece->PowerupFormAnimationController->AnimatePowerupForm();
}

void FormingPowerupPieceState::OnExit()
{
    // The type is read only now: after FormPowerup it is the powerup's, no longer that of the
    // matched piece.
    if (IsMasterPiece && PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NotifyPowerupFormed(Piece->GetPieceType(), Piece->GetObject().GetPosition());
    _doneExpanding = false;
    Match = nullptr;
    Piece->DeactivatePowerupGlow();
    if (MatchEffectsFactory::Instance)
        MatchEffectsFactory::Instance->CreatePowerupFormedEffect(Piece->GetObject());
}
}
