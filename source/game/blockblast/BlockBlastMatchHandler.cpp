/*
 * Carries out the matches of a tap and shows beforehand what a tap would bring. HandleMatch blasts
 * a normal group, fuses a larger one, or hands powerups to HandlePowerupMatch. There a lone
 * powerup spawns at once, while several fuse first and a routine fires their combo when the tapped
 * piece is ready. Separately, LateUpdate engraves each group's pieces according to the match they
 * would make, with _engraved recording which tiles are done.
 */
#include "BlockBlastMatchHandler.h"

#include "EngravedPieceVariant.h"
#include "GameModeBlockBlast.h"
#include "MatchCalculator.h"
#include "SoundDictionary.h"

#include "engine/core/Random.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"

#include <algorithm>

REGISTER_COMPONENT(BlockBlast::BlockBlastMatchHandler)

namespace BlockBlast
{
using Match3::ComboType;
using Match3::Match;
using Match3::Piece;
using Match3::PieceType;
using Match3::SharedMatch;
using Match3::Tile;

void BlockBlastMatchHandler::HandleMatches(const std::vector<SharedMatch>& matches,
                                           const std::vector<Ref<Tile>>& swappedTiles, bool automatch)
{
    PreHandleMatches(matches, swappedTiles, automatch);
    for (const SharedMatch& match : matches)
        HandleMatch(match);
}

void BlockBlastMatchHandler::HandleMatch(const SharedMatch& match)
{
    // A piece that is locked to its tile makes the group larger, and stays.
    std::erase_if(match->Tiles, [](const Ref<Tile>& tile) { return tile->ObstacleBlocksMatching(); });
    // Nothing is left if every piece was locked, and the code below reads the front tile.
    if (match->Tiles.empty())
        return;
    // Types that fit none of these branches, HELICOPTER among them, pass through without effect.
    if (match->MyMatchType == MatchType::NORMAL)
        Blast(match);
    else if (match->MyMatchType == MatchType::POWERUP_USED)
        HandlePowerupMatch(match);
    else if (Match::IsBurstMatchType(match->MyMatchType) && match->MyMatchType != MatchType::HELICOPTER)
        Fuse(match, false);
}

void BlockBlastMatchHandler::Blast(const SharedMatch& match)
{
    for (const Ref<Tile>& tile : match->Tiles)
        tile->Piece->OnMatched(nullptr, match, false);
    SoundManager::SoundManager::TryPlay(Random::Looks().Integer(0, 1) == 0 ? SoundDictionary::BLOCK_MATCH_1
                                                                           : SoundDictionary::BLOCK_MATCH_2);
}

void BlockBlastMatchHandler::Fuse(const SharedMatch& match, bool automatch)
{
    // The front tile is the one the group fuses towards. Obstacles are hit in a second pass, after
    // every piece has been told that it forms a powerup.
    for (const Ref<Tile>& tile : match->Tiles)
        tile->Piece->OnFormedPowerup(match, match->Tiles.front(), automatch, false);
    for (const Ref<Tile>& tile : match->Tiles)
        tile->Piece->CheckObstacleHits(tile, true);
}

// --- Powerups -------------------------------------------------------------------------------------------------------

void BlockBlastMatchHandler::CreatePowerup(Tile& powerTile, Piece* /*matchedPiece*/)
{
    // The piece already on the tile supplies the colour; an empty tile fires nothing.
    if (powerTile.Piece)
        FireAlone(powerTile, powerTile.Piece->GetColorType());
}

void BlockBlastMatchHandler::HandlePowerupMatch(const SharedMatch& match)
{
    const Ref<Piece> tapped = match->Tiles.front()->Piece;
    if (match->Tiles.size() == 1)
        return tapped->SpawnPowerup();
    // Read before Fuse, while the pieces still have their types and places.
    const ComboInfo combo = GetComboInfo(*match);
    match->MyMatchType = MatchType::NONE; // the tapped one stays what it is
    Fuse(match, true);
    StartRoutine(FormPowerupCombo(tapped, combo));
}

// Needs at least two tiles, since the second is read as the partner; the caller has already dealt
// with a single one.
ComboInfo BlockBlastMatchHandler::GetComboInfo(const Match& match) const
{
    std::vector<const Piece*> powerups;
    for (const Ref<Tile>& tile : match.Tiles)
        powerups.push_back(tile->Piece);
    // Highest type value first, and equals keep their order in the group. Values 5, 7, 7 become 7,
    // 7, 5: the earlier 7 is the strongest and the later one its partner.
    std::ranges::stable_sort(powerups, std::greater(), &Piece::GetPieceType);
    const Piece& strongest = *powerups[0];
    const Piece& partner = *powerups[1];
    return {FindComboType({strongest.GetPieceType(), partner.GetPieceType()}), strongest.GetPieceType(),
            partner.GetPieceType(), partner.Tile->BoardPos, strongest.GetColorType()};
}

// Both parameters are taken by value because the routine goes on after the caller's locals are
// gone.
Routine BlockBlastMatchHandler::FormPowerupCombo(Ref<Piece> tapped, ComboInfo combo)
{
    // An empty reference also ends the wait, so the routine can't hang on a piece that no longer
    // exists; the test below then skips the combo.
    const Until hasFused{[tapped] { return !tapped || tapped->IsValidPowerupTarget(); }};
    co_await hasFused;
    if (tapped && combo._comboType != ComboType::NONE)
        CreateComboPowerup(*tapped, combo);
}

void BlockBlastMatchHandler::CreateComboPowerup(Piece& tapped, const ComboInfo& combo)
{
    // The finger may have been on a weaker powerup, so the tapped piece takes the strongest type
    // before the combo fires from its tile.
    tapped.SetPieceType(combo.Strongest);
    FireCombo(combo._comboType, *tapped.Tile, combo.Partner, combo.PartnerPos, combo.DiscoColor);
    if (Match3::PieceCollectionManager::Instance)
        Match3::PieceCollectionManager::Instance->NotifyComboFormed(tapped.GetObject().GetPosition());
}

// --- Engravings -----------------------------------------------------------------------------------------------------

void BlockBlastMatchHandler::LateUpdate()
{
    if (GameModeBlockBlast::Instance && GameModeBlockBlast::Instance->IsLoaded)
        UpdateEngravings();
}

// Groups change while pieces fall: the engravings wait until all lie still.
void BlockBlastMatchHandler::UpdateEngravings()
{
    _engraved.Clear();
    for (const Ref<Tile>& tile : Match3::Board::Instance->GetAllTiles())
    {
        // Has skips tiles already reached through an earlier member: a group of five is searched
        // once, not five times.
        if (!tile->Piece || !tile->Piece->IsColorPiece() || _engraved.Has(*tile))
            continue;
        // Ends the whole pass, not just this tile; groups not yet reached keep the engraving they
        // had.
        if (!tile->Piece->IsInteractable())
            return;
        const Match& group = MatchCalculator::Instance->Search(*tile);
        for (const Ref<Tile>& member : group.Tiles)
        {
            _engraved.Add(*member);
            // The cast gives null for a variant that can't show an engraving. Its tile is still
            // marked as done.
            if (auto* variant = dynamic_cast<EngravedPieceVariant*>(member->Piece->GetCurrentPieceVariant()))
                variant->ShowBurstEngraving(group.MyMatchType);
        }
    }
}
}
