#pragma once

#include "Powerup.h"

#include "game/match3/board/Match.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class HitterInfo;

// Makes everything that powerups turn into when they fire. It decides nothing: who calls says what and where. The board
// is busy while one of them lives.
class PowerupsFactory : public Component
{
public:
    static inline Ref<PowerupsFactory> Instance;

    // `origin` is shared by the rockets of one rocket-and-bomb combination. `helicopterFerried` ones were carried here.
    void CreateHorizontalRocket(BoardPos boardPos, std::shared_ptr<HitterInfo> origin, bool helicopterFerried);
    void CreateVerticalRocket(BoardPos boardPos, std::shared_ptr<HitterInfo> origin, bool helicopterFerried);
    void CreateBomb(BoardPos boardPos, bool isBigBomb, bool helicopterFerried);
    void CreateBomb(BoardPos boardPos, std::shared_ptr<TileSet> hitTiles, Referable* source);
    void CreateHelicopter(BoardPos boardPos, PieceType powerupToFerry, bool hitAdjacent, unsigned spawnOffsetIndex);
    // The ball also hunts what stands on the tiles of the match, where there is one.
    void CreateDisco(BoardPos boardPos, PieceType targetColor, PieceType powerup, const SharedMatch& match);
    void CreateDiscoBomb(BoardPos boardPos);
    void CreateRocketBomb(Tile& powerTile, const Piece& matchedPiece);
    void CreateRocketBomb(Tile& powerTile, PieceType partner, BoardPos partnerPos); // whose piece may be gone

    bool ShouldRotateHelicopter() const; // do they turn to where they fly?

    void OnCreated() override;
};
}
