#pragma once

#include "engine/world/Template.h"

namespace Match3
{
class Board;
class Tile;
struct LevelConfigFile;

// Lays the cells of a level.
class TileFactory : public Component
{
public:
    static inline Ref<TileFactory> Instance;

    // Columns from the left, each from the bottom up.
    std::vector<std::vector<Ref<Tile>>> CreateTiles(const Board& board, const LevelConfigFile& config);
    void StretchTiles();

    void OnCreated() override;

private:
    Asset<Template> _tilePrefab; // where the mode's settings name none
    Ref<Object> _tilesParent;
    bool _stretchTopTiles = false;

    FIELDS(_tilePrefab, _tilesParent, _stretchTopTiles)
};
}
