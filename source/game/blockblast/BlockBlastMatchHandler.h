#pragma once

#include "TileMarks.h"

#include "game/match3/matching/MatchHandler.h"

namespace BlockBlast
{
// The two strongest powerups of a group, and what they do together. Their pieces are gone before it begins.
struct ComboInfo
{
    Match3::ComboType _comboType = Match3::ComboType::NONE;
    Match3::PieceType Strongest = Match3::PieceType::NONE;
    Match3::PieceType Partner = Match3::PieceType::NONE;
    Match3::BoardPos PartnerPos;
    Match3::PieceType DiscoColor = Match3::PieceType::NONE; // that of a disco ball among them
};

// A small group breaks, a large one fuses into a powerup under the finger. A powerup fires; with others beside it, all of
// them fuse into one combination.
class BlockBlastMatchHandler : public Match3::MatchHandler
{
public:
    void HandleMatches(const std::vector<Match3::SharedMatch>& matches,
                       const std::vector<Ref<Match3::Tile>>& swappedTiles, bool automatch) override;
    void CreatePowerup(Match3::Tile& powerTile, Match3::Piece* matchedPiece) override;
    ComboInfo GetComboInfo(const Match3::Match& match) const;

    void LateUpdate() override;

private:
    TileMarks _engraved;

    void HandleMatch(const Match3::SharedMatch& match);
    static void Blast(const Match3::SharedMatch& match);
    static void Fuse(const Match3::SharedMatch& match, bool automatch);
    void HandlePowerupMatch(const Match3::SharedMatch& match);
    Routine FormPowerupCombo(Ref<Match3::Piece> tapped, ComboInfo combo);
    static void CreateComboPowerup(Match3::Piece& tapped, const ComboInfo& combo);
    void UpdateEngravings();
};
}
