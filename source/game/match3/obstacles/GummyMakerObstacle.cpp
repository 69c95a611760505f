/*
 * Hits add up until the maker breaks; it then leaves its tiles, but its object lives on so that
 * Update can throw the containers. Each attempt picks a random option, looks for the best landing
 * tiles, claims the whole area and throws. The maker removes itself after the last throw, so a
 * full board only delays it.
 */
#include "GummyMakerObstacle.h"

#include "Landing.h"

#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/pieces/FlyingGemToTile.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::GummyMakerObstacle)

namespace Match3
{
void GummyMakerObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = HITS_TO_BREAK;
}

void GummyMakerObstacle::Hit(int hitCount)
{
    // The clamp keeps the animator's number in range: 3 hits plus a hit of 2 give 4, not 5.
    _hits = std::clamp(_hits + hitCount, 0, HITS_TO_BREAK);
    HitsRemaining = std::max(HitsRemaining - 1, 0); // what helicopters count on
    if (_animator)
        _animator->SetInteger(ANIMATOR_PARAM, _hits);
    if (_hits < HITS_TO_BREAK)
        return SoundManager::SoundManager::TryPlayOverlap(SoundDictionary::GUMMY_MAKER_HIT);
    SoundManager::SoundManager::TryPlayOverlap(SoundDictionary::GUMMY_MAKER_MATCH);
    Break();
}

void GummyMakerObstacle::Break()
{
    ShowEffect(_onMatchParticlesPrefab);
    LeaveTiles();
    // From here on Update tries once a frame, so at most one container leaves per frame.
    _currentState = ObstacleState::SPAWNING;
}

// --- Containers -----------------------------------------------------------------------------------------------------

void GummyMakerObstacle::Update()
{
    if (_currentState == ObstacleState::SPAWNING && !_spawnOptions.empty())
        AttemptToSpawn();
}

void GummyMakerObstacle::AttemptToSpawn()
{
    const SpawnOption& option = Random::Play().Pick(_spawnOptions);
    std::vector<Ref<Tile>> tiles = GetLandingTiles(option.PieceShape);
    // Without room nothing is counted; the next frame picks an option afresh, perhaps one with
    // another shape.
    if (tiles.empty())
        return;
    Tile& destination = *Random::Play().Pick(tiles);
    // Every covered tile is claimed before the throw, not just the destination. GetTile can be
    // dereferenced here because GetState turned down areas with a missing tile.
    for (const BoardPos offset : option.PieceShape)
        Landing::Claim(*Board::Instance->GetTile(destination.BoardPos + offset), *this);
    FlyingGemToTile::Throw(option.FlyingGemPrefab, GetObject().GetPosition(), destination);
    if (++_spawned == SPAWN_COUNT)
        RemoveFromBoard();
}

// Those where it falls on the most pieces.
std::vector<Ref<Tile>> GummyMakerObstacle::GetLandingTiles(const std::vector<BoardPos>& shape)
{
    std::vector<Ref<Tile>> tiles;
    // The states stand in order of preference, and a later one is tried only while the list is
    // empty. A single tile with ALL_PIECES thus rules out all PARTIAL_PIECES ones. NONE is not in
    // the list, so the result is empty when nothing fits.
    for (const TileState state : {TileState::ALL_PIECES, TileState::PARTIAL_PIECES, TileState::NO_PIECES})
        if (tiles.empty())
            std::ranges::copy_if(Board::Instance->GetAllTiles(), std::back_inserter(tiles),
                                 [&](const Ref<Tile>& tile) { return GetState(*tile, shape) == state; });
    return tiles;
}

GummyMakerObstacle::TileState GummyMakerObstacle::GetState(const Tile& tile, const std::vector<BoardPos>& shape)
{
    std::size_t pieces = 0;
    for (const BoardPos offset : shape)
    {
        const Tile* covered = Board::Instance->GetTile(tile.BoardPos + offset);
        // One missing or unavailable tile rules out the whole area.
        if (!covered || !Landing::IsAvailable(*covered))
            return TileState::NONE;
        pieces += static_cast<bool>(covered->Piece);
    }
    // For a shape of four cells, 4 pieces give ALL_PIECES, 1 to 3 PARTIAL_PIECES and 0 NO_PIECES.
    if (pieces == shape.size())
        return TileState::ALL_PIECES;
    return pieces > 0 ? TileState::PARTIAL_PIECES : TileState::NO_PIECES;
}
}
