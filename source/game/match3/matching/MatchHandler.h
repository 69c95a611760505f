#pragma once

#include "ComboPattern.h"
#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/board/Match.h"

namespace Match3
{
class Piece;

// Turns matches into broken pieces, powerups and combinations.
class MatchHandler : public Component
{
public:
    static inline Ref<MatchHandler> Instance;

    // Before matches are handled, also when there are none.
    Action<const std::vector<SharedMatch>&, const std::vector<Ref<Tile>>&, bool> PreHandleMatches;

    virtual void HandleMatches(const std::vector<SharedMatch>& matches, const std::vector<Ref<Tile>>& swappedTiles,
                               bool automatch) = 0;
    // Fires the powerup on a tile, together with the piece that it changed places with.
    virtual void CreatePowerup(Tile& powerTile, Piece* matchedPiece) = 0;

    void OnCreated() override { Instance = this; }

protected:
    std::vector<ComboPattern> _comboPatterns;

    ComboType FindComboType(const PowerupPair& usedPair) const;
    // A disco ball without a colour to hunt takes the one that the board has most of.
    static void FireAlone(const Tile& powerTile, PieceType discoColor);
    // The powerup on the tile together with a partner, which came from that cell.
    static void FireCombo(ComboType comboType, Tile& powerTile, PieceType partner, BoardPos partnerPos,
                          PieceType discoColor);

    FIELDS(_comboPatterns)
};
}
