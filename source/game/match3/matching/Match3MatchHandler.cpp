/*
 * Carries out matches by their type: NORMAL breaks the pieces, a burst type forms a powerup from
 * them, and POWERUP_USED sets one off. They are handled in the order of the list, and an earlier
 * one can use up pieces of a later one, so FormPowerup and UsePowerup look at the pieces again.
 * CreatePowerup fires the powerup on a tile, alone or as a combo with a second one.
 */
#include "Match3MatchHandler.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/powerups/PowerupsFactory.h"

REGISTER_COMPONENT(Match3::Match3MatchHandler)

namespace Match3
{
namespace
{
// Of a used powerup, the tile of its partner; else the swapped tile that is part of the match.
Tile* GetSwappedTileInMatch(const Match& match, const std::vector<Ref<Tile>>& swappedTiles)
{
    // This turns the test around. If A and B were swapped and the match holds only A, a used
    // powerup gets B as its partner, while a match that forms a powerup gets A as its place.
    const bool wantsPartner = match.MyMatchType == MatchType::POWERUP_USED;
    for (const Ref<Tile>& tile : swappedTiles)
        if (match.Contains(*tile) != wantsPartner)
            return tile;
    return nullptr;
}
}

void Match3MatchHandler::HandleMatches(const std::vector<SharedMatch>& matches,
                                       const std::vector<Ref<Tile>>& swappedTiles, bool automatch)
{
    PreHandleMatches(matches, swappedTiles, automatch);
    for (const SharedMatch& match : matches)
        HandleMatch(match, swappedTiles, automatch);
}

void Match3MatchHandler::HandleMatch(const SharedMatch& match, const std::vector<Ref<Tile>>& swappedTiles,
                                     bool automatch)
{
    // Null if no swapped tile fits, as in an automatic match. A new powerup then goes to the first
    // tile of the match, and a used one gets no partner.
    Tile* swapped = GetSwappedTileInMatch(*match, swappedTiles);
    if (match->MyMatchType == MatchType::NORMAL)
        BreakPieces(match, automatch);
    else if (match->MyMatchType == MatchType::POWERUP_USED)
        UsePowerup(match, swapped, automatch);
    else if (Match::IsBurstMatchType(match->MyMatchType))
        FormPowerup(match, swapped ? *swapped : *match->Tiles.front(), automatch);
}

void Match3MatchHandler::BreakPieces(const SharedMatch& match, bool automatch)
{
    for (const Ref<Tile>& tile : match->Tiles)
        if (Piece* piece = tile->Piece)
            piece->OnMatched(nullptr, match, automatch);
    // One sound for the whole match, also when FormPowerup ends up here.
    SoundManager::SoundManager::TryPlay(automatch ? SoundDictionary::AUTO_MATCH : SoundDictionary::NORMAL_MATCH_ID);
}

void Match3MatchHandler::FormPowerup(const SharedMatch& match, Tile& powerTile, bool automatch)
{
    // Where another shape has taken some of the pieces already, the others just break.
    if (std::ranges::any_of(match->Tiles,
                            [](const Ref<Tile>& tile) { return tile->Piece && tile->Piece->IsBeingConsumed(); }))
        return BreakPieces(match, automatch);
    // Two passes, so that all pieces have been told of the powerup before the first obstacle hit
    // is checked. The second reads each tile's piece anew, as the first may have changed it.
    for (const Ref<Tile>& tile : match->Tiles)
        if (Piece* piece = tile->Piece)
            piece->OnFormedPowerup(match, &powerTile, automatch, false);
    for (const Ref<Tile>& tile : match->Tiles)
        if (Piece* piece = tile->Piece)
            piece->CheckObstacleHits(tile, true);
}

// Of two powerups the first to be handled takes the other along, which then is none any more.
void Match3MatchHandler::UsePowerup(const SharedMatch& match, const Tile* partnerTile, bool automatch)
{
    // The piece may have gone or lost its type through an earlier match of the same list, and then
    // there is nothing left to use.
    Piece* piece = match->Tiles.front()->Piece;
    if (piece && piece->IsPowerup())
        piece->OnMatched(partnerTile ? partnerTile->Piece.Get() : nullptr, match, automatch);
}

// --- Firing ---------------------------------------------------------------------------------------------------------

void Match3MatchHandler::CreatePowerup(Tile& powerTile, Piece* matchedPiece)
{
    const Piece* powerup = powerTile.Piece;
    if (!powerup || !powerup->IsPowerup() || !PowerupsFactory::Instance)
        return;
    // A partner that is no powerup makes no combo; only its type is passed on to the firing, or
    // NONE without a partner.
    if (!matchedPiece || !matchedPiece->IsPowerup())
        return FireAlone(powerTile, matchedPiece ? matchedPiece->GetPieceType() : PieceType::NONE);
    const ComboType combo = FindComboType({powerup->GetPieceType(), matchedPiece->GetPieceType()});
    CreatePowerupCombo(combo, powerTile, *matchedPiece);
}

void Match3MatchHandler::CreatePowerupCombo(ComboType comboType, Tile& powerTile, Piece& matchedPiece)
{
    // The partner's type and place are read here, before the next step takes its type away.
    FireCombo(comboType, powerTile, matchedPiece.GetPieceType(), Board::Instance->GetBoardPos(matchedPiece),
              PieceType::NONE);
    // From now on the partner is no powerup, so a match of its own later in the list doesn't fire
    // it a second time.
    matchedPiece.SetPieceType(PieceType::NONE);
    // Only for DISCO_COMBO is the partner broken here; with the other combos this method just
    // takes its type.
    if (comboType == ComboType::DISCO_COMBO)
        matchedPiece.OnBroken(false, PieceType::NONE, nullptr, nullptr);
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NotifyComboFormed(matchedPiece.GetObject().GetPosition());
}
}
