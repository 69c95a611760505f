/*
 * Covers each tile of the map with sand and clears one cell for each bottle that lands. Two
 * counters keep flights and landings apart: CanCollect lowers TotalRemaining when a bottle is
 * claimed, FinishCollect lowers HitsRemaining when it arrives. The last arrival triggers the RUN
 * animation, and its DONE state calls OnMatch, which sends off the item and removes the map.
 */
#include "TreasureMapObstacle.h"

#include "TreasureMapBreakablePiece.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/animation/SpriteAutotiler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/FlyToUIParent.h"
#include "game/match3/input/MyExtensions.h"

REGISTER_COMPONENT(Match3::TreasureMapObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<TreasureMapObstacle>(TreasureMapObstacle::AnimationState::DONE));

void TreasureMapObstacle::OnCreated()
{
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimationState::DONE), this,
                                                     &TreasureMapObstacle::OnMatch);
}

void TreasureMapObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    if (!CheckSize())
        return;
    // A map of 2 by 3 tiles starts both counters at 6.
    HitsRemaining = TotalRemaining = static_cast<int>(Tiles.size());
    CreateHelpers(GetObject(), ObstacleType::TREASUREMAPHELPER);
    for (const Ref<Tile>& tile : Tiles)
        Cover(*tile);
    // Bottles take the pieces by index, so shuffling the finished list makes the cells clear in
    // random order.
    MyExtensions::Shuffle(_breakablePieces);
    _mapRenderer->Size = {static_cast<float>(GetWidth()), static_cast<float>(GetHeight())};
    // Undone with true in OnMatch, when the map goes.
    AdjustBehindLayerObstacles(false);
}

void TreasureMapObstacle::Cover(Tile& tile)
{
    Object& sand = Object::Create(*_breakablePiecePrefab, _coverParent);
    sand.SetPosition(tile.GetObject().GetPosition());
    sand.GetInChildren<Common::SpriteAutotiler>()->BuildTileQuad8Directions(GetAdjacencyMatrix(tile));
    auto* piece = sand.Get<TreasureMapBreakablePiece>();
    piece->Init(tile);
    _breakablePieces.emplace_back(piece);
}

bool TreasureMapObstacle::CanCollect(PieceType pieceType, bool doCollect)
{
    if (TotalRemaining <= 0 || pieceType != PieceType::TREASUREBOTTLE)
        return false;
    // Subtracts 1 when doCollect is true and 0 when it is false, so a mere query claims nothing.
    TotalRemaining -= doCollect;
    return true;
}

void TreasureMapObstacle::SpawnFlyingPiece(PieceType pieceType, Tile& originTile)
{
    if (_currBreakableIndex >= _breakablePieces.size())
        return;
    // The index moves on at launch, not on landing, so two bottles in the air never aim at the
    // same cell.
    TreasureMapBreakablePiece* sand = _breakablePieces[_currBreakableIndex++]; // lives as long as the map
    SendFlyingPiece(pieceType, originTile, sand->Tile->GetObject().GetPosition(),
                    [this, sand]
                    {
                        sand->Break();
                        FinishCollect();
                    });
}

void TreasureMapObstacle::FinishCollect()
{
    // Only the last landing goes on: with six cells, the first five stop here.
    if (--HitsRemaining > 0)
        return;
    _animator->SetTrigger(NameOf(AnimationState::RUN));
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(GetObject());
}

void TreasureMapObstacle::OnMatch()
{
    AdjustBehindLayerObstacles(true);
    PlaySingleInstanceSfx(SoundDictionary::TREASURE_MAP_MATCH);
    if (FlyToUIParent::Instance && _spawnItemPrefab)
        FlyToUIParent::Instance->CreateAt(*_spawnItemPrefab, GetObject().GetPosition());
    // Needs Tiles, so it comes before the map leaves the board.
    if (_onMatchedEffectPrefab)
        for (const Ref<Tile>& tile : Tiles)
            Object::Create(*_onMatchedEffectPrefab, tile->GetObject().GetPosition());
    RemoveFromBoard();
}
}
