#pragma once

#include "MatchHandler.h"

namespace Match3
{
// Three of a colour break, larger shapes pull together into a powerup, and a powerup that was moved fires.
class Match3MatchHandler : public MatchHandler
{
public:
    void HandleMatches(const std::vector<SharedMatch>& matches, const std::vector<Ref<Tile>>& swappedTiles,
                       bool automatch) override;
    void CreatePowerup(Tile& powerTile, Piece* matchedPiece) override;

private:
    void HandleMatch(const SharedMatch& match, const std::vector<Ref<Tile>>& swappedTiles, bool automatch);
    void BreakPieces(const SharedMatch& match, bool automatch);
    void FormPowerup(const SharedMatch& match, Tile& powerTile, bool automatch);
    void UsePowerup(const SharedMatch& match, const Tile* partnerTile, bool automatch);
    void CreatePowerupCombo(ComboType comboType, Tile& powerTile, Piece& matchedPiece);
};
}
