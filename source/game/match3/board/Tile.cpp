/*
 * Keeps a cell's obstacles in the order they were placed and answers from that list what blocks
 * falling, blocks matching or covers the piece. Hits go to the one obstacle that GetObstacleOnTop
 * picks, except in MatchAllObstacles, which goes through the whole list. Whether the cell is at
 * rest depends on its flag, piece and obstacles, and last on FallCalculator. Hint calls are passed
 * to the hint controller and dropped while the mode has hints off.
 */
#include "Tile.h"

#include "FallCalculator.h"
#include "TileBorder.h"
#include "TileHintController.h"
#include "engine/core/Log.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/BoardGameMode.h"

REGISTER_COMPONENT(Match3::Tile)

namespace Match3
{
namespace
{
// Empty references are skipped, so the condition is handed a real obstacle. If several fulfil it,
// the one placed first wins.
template <class Condition>
Obstacle* FirstOf(const std::vector<Ref<Obstacle>>& obstacles, const Condition& holds)
{
    for (const Ref<Obstacle>& entry : obstacles)
        if (Obstacle* obstacle = entry; obstacle && holds(*obstacle))
            return obstacle;
    return nullptr;
}
}

void Tile::OnStarted()
{
    if (TileHintController* hints = GetHintController())
        hints->Init(*this);
}

// --- Obstacles ------------------------------------------------------------------------------------------------------

Obstacle* Tile::GetObstacle(ObstacleType type) const
{
    return FirstOf(_obstacles, [type](const Obstacle& obstacle) { return obstacle.GetObstacleType() == type; });
}

void Tile::AddObstacle(Obstacle& obstacle)
{
    _obstacles.emplace_back(&obstacle);
}

void Tile::RemoveObstacle(Obstacle& obstacle)
{
    // Erasing keeps the others in order, which the choice of the top obstacle relies on.
    const auto place = std::ranges::find_if(_obstacles, [&](const auto& own) { return own == &obstacle; });
    if (place == _obstacles.end())
        Log::Error("Attempting to remove obstacle that is not on tile");
    else
        _obstacles.erase(place);
}

void Tile::RemoveObstacle(ObstacleType type)
{
    if (Obstacle* obstacle = GetObstacle(type))
        RemoveObstacle(*obstacle);
}

bool Tile::ObstacleBlocksFalling() const
{
    return GetTopFallBlockingObstacle() != nullptr;
}

bool Tile::ObstacleBlocksMatching() const
{
    return GetTopMatchBlockingObstacle() != nullptr;
}

bool Tile::IsPieceCovered() const
{
    return FirstOf(_obstacles, [](const Obstacle& obstacle) { return obstacle.CoversPiece(); });
}

bool Tile::IsPieceLocked() const
{
    return FirstOf(_obstacles, [](const Obstacle& obstacle) { return obstacle.LocksPiece(); });
}

Obstacle* Tile::GetObstacleOnTop() const
{
    // The order of these steps decides who takes the hit. With jelly placed first and grass
    // second, and neither blocking, the grass is returned, while the last line alone would give
    // the jelly.
    if (Obstacle* locking = GetTopMatchBlockingObstacle())
        return locking;
    if (Obstacle* filling = GetTopFallBlockingObstacle())
        return filling;
    if (Obstacle* grass = FirstOf(_obstacles, [](const Obstacle& obstacle) { return obstacle.IsGrass(); }))
        return grass; // it may have grown on jelly, which nothing hits
    return FirstOf(_obstacles, [](const Obstacle&) { return true; });
}

Obstacle* Tile::GetTopFallBlockingObstacle() const
{
    return FirstOf(_obstacles, [](const Obstacle& obstacle) { return obstacle.BlocksFalling(); });
}

Obstacle* Tile::GetTopMatchBlockingObstacle() const
{
    return FirstOf(_obstacles, [](const Obstacle& obstacle) { return obstacle.BlocksMatching(); });
}

void Tile::MatchObstacles(Referable* source, int numHits)
{
    if (Obstacle* top = GetObstacleOnTop())
        top->OnTileMatched(source, numHits);
}

void Tile::MatchObstaclesAdjacent(const SharedMatch& match, int numHits)
{
    if (Obstacle* top = GetObstacleOnTop())
        top->OnAdjacentTileMatched(match, numHits);
}

void Tile::MatchAllObstacles(Referable* source, int numHits)
{
    // One obstacle's end may take others along.
    const std::vector<Ref<Obstacle>> all = _obstacles;
    // Goes from the last placed to the first. Of three, the third is hit first; if that removes
    // the first from the tile, the copy still lists it, and the search in _obstacles keeps it from
    // being hit.
    for (auto obstacle = all.rbegin(); obstacle != all.rend(); ++obstacle)
        if (*obstacle && std::ranges::find(_obstacles, *obstacle) != _obstacles.end())
            (*obstacle)->OnTileMatched(source, numHits);
}

// --- Rest -----------------------------------------------------------------------------------------------------------

bool Tile::IsAtRest() const
{
    if (IsMissingTile || (Piece && Piece->IsAtRest()) || ObstacleBlocksFalling())
        return true;
    // Reached when no obstacle blocks falling and the cell is empty or its piece is not at rest.
    // The cell still counts as at rest if the calculator finds no piece to fall.
    return !FallCalculator::Instance->HasFallablePiece(BoardPos, false, false, true);
}

// --- Looks ----------------------------------------------------------------------------------------------------------

void Tile::HideImage()
{
    if (SpriteRenderer* renderer = _image ? _image->Get<SpriteRenderer>() : nullptr)
        renderer->SetEnabled(false);
}

void Tile::SetMissingTile(bool empty)
{
    IsMissingTile = empty;
    if (empty && _image)
        _image->SetActive(false);
}

void Tile::StretchImage()
{
    if (!_image)
        return;
    // Scaling a centred image grows it both ways, so it also moves up by half the amount: with
    // 0.2, a height scale of 1 becomes 1.2 and the position rises by 0.1, which holds the lower
    // edge of a one unit high image in place. Each call adds to the last.
    _image->SetLocalScale(_image->GetLocalScale() + Vector2{0, _stretchAmount});
    _image->SetLocalPosition(_image->GetLocalPosition() + Vector2{0, _stretchAmount * 0.5f});
}

void Tile::SetBorder()
{
    if (_tileBorder)
        _tileBorder->SetBorder(*this);
}

void Tile::ToggleMask(bool isOn)
{
    if (_spriteMask)
        _spriteMask->SetActive(isOn);
}

// --- Hints ----------------------------------------------------------------------------------------------------------

TileHintController* Tile::GetHintController() const
{
    const BoardGameMode* mode = BoardGameMode::Instance;
    // Null here turns the hint methods below, and the Init in OnStarted, into no-ops.
    return mode && mode->HintSystemEnabled ? _hintController.Get() : nullptr;
}

void Tile::BuildHintBorders(const std::vector<Ref<Tile>>& tiles)
{
    if (TileHintController* hints = GetHintController())
        hints->BuildHintBorders(tiles);
}

void Tile::TogglePieceHighlight(bool turnOn)
{
    if (TileHintController* hints = GetHintController())
        hints->TogglePieceHighlight(turnOn);
}

void Tile::ShimmyPiece(Directions direction)
{
    if (TileHintController* hints = GetHintController())
        hints->ShimmyPiece(direction);
}

void Tile::TurnOffHintEffects()
{
    if (TileHintController* hints = GetHintController())
        hints->TurnOffHintEffects();
}
}
