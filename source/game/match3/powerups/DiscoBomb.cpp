/*
 * Hits the board ring by ring, outwards from the bomb's own tile. Init seeds the queue with that
 * tile and OnExploding holds the board. Each HitAlgorithm call then handles one ring and collects
 * the next.
 */
#include "DiscoBomb.h"

#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::DiscoBomb)

namespace Match3
{
void DiscoBomb::Init(int /*radius*/)
{
    Prepare();
    const Board& board = *Board::Instance;
    // Along rows and columns no tile is further than Width + Height - 2 steps: 16 on 9 by 9,
    // within 18.
    _radiusUsed = board.Width + board.Height;
    if (Tile* center = board.GetTile(BoardPos))
    {
        _checkNowQueue.emplace_back(center);
        _visitedTiles.insert(center);
    }
    ScaleHalo(HALO_SCALE);
}

void DiscoBomb::PlaySound()
{
    PlaySingleInstanceSfx(SoundDictionary::DISCO_BOMB_ID);
}

void DiscoBomb::OnExploding()
{
    _exploding = true;
    if (_viewObject)
        _viewObject->SetActive(false);
    HoldBoard();
    // HitAlgorithm skips the centre, so its jelly spreads here.
    if (SpreadJelly)
        SpreadJellyTo(Board::Instance->GetTile(BoardPos), JellySpawnOrigin::BOMB);
}

void DiscoBomb::HitAlgorithm()
{
    for (const Ref<Tile>& tile : _checkNowQueue)
    {
        if (tile->BoardPos != BoardPos && !HitTiles->contains(tile))
        {
            if (SpreadJelly)
                SpreadJellyTo(tile, JellySpawnOrigin::BOMB);
            Match(tile->BoardPos, nullptr, nullptr, false);
        }
        ReachNeighbours(*tile, _checkLaterQueue);
    }
    _checkNowQueue = std::exchange(_checkLaterQueue, {});
}
}
