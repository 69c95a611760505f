#include "Match3MatchHandler.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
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
    SoundManager::SoundManager::TryPlay(automatch ? SoundDictionary::AUTO_MATCH : SoundDictionary::NORMAL_MATCH_ID);
}

void Match3MatchHandler::FormPowerup(const SharedMatch& match, Tile& powerTile, bool automatch)
{
    // Where another shape has taken some of the pieces already, the others just break.
    if (std::ranges::any_of(match->Tiles,
                            [](const Ref<Tile>& tile) { return tile->Piece && tile->Piece->IsBeingConsumed(); }))
        return BreakPieces(match, automatch);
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
    if (!matchedPiece || !matchedPiece->IsPowerup())
        return CreateBasicPowerup(powerTile, matchedPiece);
    const ComboType combo = FindComboType({powerup->GetPieceType(), matchedPiece->GetPieceType()});
    CreatePowerupCombo(combo, powerTile, *matchedPiece);
}

void Match3MatchHandler::CreateBasicPowerup(const Tile& powerTile, const Piece* matchedPiece)
{
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    const BoardPos pos = powerTile.BoardPos;
    switch (powerTile.Piece->GetPieceType())
    {
    case PieceType::ROCKET_VERTICAL: return factory.CreateVerticalRocket(pos, nullptr, false);
    case PieceType::ROCKET_HORIZONTAL: return factory.CreateHorizontalRocket(pos, nullptr, false);
    case PieceType::BOMB: return factory.CreateBomb(pos, false, false);
    case PieceType::HELICOPTER: return factory.CreateHelicopter(pos, PieceType::NONE, true, 0);
    case PieceType::DISCO:
        return factory.CreateDisco(pos, matchedPiece ? matchedPiece->GetPieceType() : PieceType::NONE, PieceType::NONE,
                                   nullptr);
    default: return;
    }
}

ComboType Match3MatchHandler::FindComboType(const PowerupPair& usedPair) const
{
    const auto found = std::ranges::find(_comboPatterns, usedPair, &ComboPattern::_powerupPair);
    return found == _comboPatterns.end() ? ComboType::NONE : found->_comboType;
}

void Match3MatchHandler::CreatePowerupCombo(ComboType comboType, Tile& powerTile, Piece& matchedPiece)
{
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    const BoardPos pos = powerTile.BoardPos;
    const PieceType partner = matchedPiece.GetPieceType();
    const auto otherThan = [&](PieceType type) { return partner == type ? powerTile.Piece->GetPieceType() : partner; };

    switch (comboType)
    {
    case ComboType::DOUBLE_ROCKET:
        factory.CreateVerticalRocket(pos, nullptr, false);
        factory.CreateHorizontalRocket(pos, nullptr, false);
        break;
    case ComboType::DOUBLE_BOMB: factory.CreateBomb(pos, true, false); break;
    case ComboType::DOUBLE_HELICOPTER:
        for (unsigned place = 1; place <= 3; ++place)
            factory.CreateHelicopter(pos, PieceType::NONE, place == 1, place);
        break;
    case ComboType::ROCKET_BOMB: factory.CreateRocketBomb(powerTile, matchedPiece); break;
    case ComboType::HELICOPTER_FERRY: factory.CreateHelicopter(pos, otherThan(PieceType::HELICOPTER), true, 0); break;
    case ComboType::DISCO_COMBO: factory.CreateDisco(pos, PieceType::NONE, otherThan(PieceType::DISCO), nullptr); break;
    case ComboType::DOUBLE_DISCO: factory.CreateDiscoBomb(pos); break;
    case ComboType::NONE: break;
    }
    matchedPiece.SetPieceType(PieceType::NONE);
    if (comboType == ComboType::DISCO_COMBO)
        matchedPiece.OnBroken(false, PieceType::NONE, nullptr, nullptr);
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NotifyComboFormed(matchedPiece.GetObject().GetPosition());
}
}
