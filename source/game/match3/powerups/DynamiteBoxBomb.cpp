/*
 * Spreads an explosion from the four tiles of a box over the board, in two streams that take
 * turns. Init hits the box itself and seeds both: the cells straight beside it in _checkNowQueue,
 * the diagonal ones in _checkNextQueue. HitAlgorithm hits the current queue and fills
 * _checkFutureQueue, which is due two frames later, so lines and quarters stay on alternate
 * frames. Once the lines find no new cell, a single wave goes on, one step a frame.
 */
#include "DynamiteBoxBomb.h"

#include "engine/core/Log.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::DynamiteBoxBomb)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<DynamiteBoxBomb>(DynamiteBoxBomb::FINISHED_EXPLODE_ANIMATOR_STATE));

namespace
{
constexpr std::size_t BoxTiles = 4;
constexpr int SmallBoard = 7; // larger ones take the wave a little longer
}

void DynamiteBoxBomb::Init(Vector2 centre, const std::vector<Ref<Tile>>& startTiles)
{
    if (startTiles.size() != BoxTiles)
    {
        Log::Error("Cannot initialize DynamiteBoxBomb because it was not given exactly 4 starting tiles");
        GetObject().Destroy();
        return;
    }
    Get<Common::AnimatorStateHandler>()->AddListener(FINISHED_EXPLODE_ANIMATOR_STATE, this,
                                                     &DynamiteBoxBomb::OnFinishedExploding);
    const Board& board = *Board::Instance;
    // On 9 by 9 this gives 9 + 9 + (9 - 7) = 20; with no side above 7 it is just width plus
    // height.
    _radiusUsed = board.Width + board.Height + std::max(0, std::max(board.Width, board.Height) - SmallBoard);
    // The order of startTiles is fixed: left column first, each column from the bottom.
    _bottomLeft = startTiles[0];
    _topLeft = startTiles[1];
    _bottomRight = startTiles[2];
    _topRight = startTiles[3];
    BoardPos = _bottomLeft->BoardPos; // no powerup lies there that it could take for itself
    HitTiles = std::make_shared<TileSet>();

    for (const Ref<Tile>& tile : startTiles)
    {
        Match(tile->BoardPos, nullptr, nullptr, false);
        // One jelly tile under the box is enough to make the whole blast spread jelly.
        SpreadJelly = SpreadJelly || (JellyManager::Instance && JellyManager::Instance->HasTileWithJelly(tile, true));
        _visitedTiles.insert(tile);
    }
    // These are the cells at distance 1; _lineOffset starts at 2 to carry on from here.
    QueueLines(1, _checkNowQueue);
    const std::pair<Tile*, Match3::BoardPos> diagonals[] = {
        {_bottomLeft, {-1, -1}}, {_topLeft, {-1, 1}}, {_bottomRight, {1, -1}}, {_topRight, {1, 1}}};
    for (const auto& [corner, offset] : diagonals)
        if (Tile* tile = board.GetTile(corner->BoardPos + offset))
        {
            _visitedTiles.insert(tile);
            _checkNextQueue.emplace_back(tile);
        }

    HoldBoard();
    GetObject().SetPosition(centre);
    _exploding = true;
    ScaleHalo(_haloMaxScaleSize);
    PlaySingleInstanceSfx(SoundDictionary::DYNAMITE_BOX_EXPLOSION);
}

// --- The wave -------------------------------------------------------------------------------------------------------

void DynamiteBoxBomb::HitAlgorithm()
{
    for (const Ref<Tile>& tile : std::exchange(_checkNowQueue, {}))
    {
        HitTile(*tile);
        if (!AdvanceLines())
            ReachNeighbours(*tile, _noMoreLinesWaves ? _checkNextQueue : _checkFutureQueue);
    }
    // AdvanceLines ran for each tile of this frame at the same distance, so the offset grows here,
    // once.
    if (_waveIsLinear)
        ++_lineOffset;
    _checkNowQueue = std::exchange(_checkNextQueue, {});
    if (!_noMoreLinesWaves)
        _checkNextQueue = std::exchange(_checkFutureQueue, {});
}

void DynamiteBoxBomb::HitTile(Tile& tile)
{
    if (HitTiles->contains(&tile))
        return;
    if (SpreadJelly)
        SpreadJellyTo(&tile, JellySpawnOrigin::BOMB);
    Match(tile.BoardPos, nullptr, nullptr, false);
}

// On every other frame, while there are cells left for them. Then the tile that was hit does not spread.
bool DynamiteBoxBomb::AdvanceLines()
{
    _waveIsLinear = _offset % 2 != 0 && !_noMoreLinesWaves;
    if (!_waveIsLinear)
        return false;
    QueueLines(_lineOffset, _checkFutureQueue);
    // The future queue is empty when a frame of the lines begins. If it still is, none of the
    // eight rays has found a new cell.
    _noMoreLinesWaves = _checkFutureQueue.empty();
    _waveIsLinear = !_noMoreLinesWaves;
    return _waveIsLinear;
}

void DynamiteBoxBomb::QueueLines(int distance, Queue& queue)
{
    const auto reach = [&](const Ref<Tile>& corner, Match3::BoardPos offset)
    { Reach(Board::Instance->GetTile(corner->BoardPos + offset), queue); };
    // With a bottom-left corner at (3, 3), distance 2 gives (1, 3) and (3, 1).
    reach(_bottomLeft, {-distance, 0});
    reach(_bottomLeft, {0, -distance});
    reach(_topLeft, {-distance, 0});
    reach(_topLeft, {0, distance});
    reach(_bottomRight, {distance, 0});
    reach(_bottomRight, {0, -distance});
    reach(_topRight, {distance, 0});
    reach(_topRight, {0, distance});
}
}
