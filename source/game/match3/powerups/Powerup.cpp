/*
 * Strikes single cells for the powerups and keeps the exploded pieces waiting until they may go.
 * Match and MatchIgnoreObstacles pass a destroy event on to the piece; where that is
 * _destroyEvent, DestroyExplodedPieces later fires it for all of them together.
 */
#include "Powerup.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/tutorial/TutorialManager.h"

namespace Match3
{
namespace
{
constexpr int PowerupEndedGameAction = 4;
}

void Powerup::Match(Match3::BoardPos boardPos, Action<>* destroyEvent, Referable* source, bool allowMultihitPieces)
{
    Tile* tile = Board::Instance->GetTile(boardPos);
    if (!tile)
        return;
    Referable* hitter = source ? source : this;
    // Settled before the obstacle is struck: even a hit that breaks the obstacle doesn't reach the
    // piece that it locked in.
    const Ref<Piece> piece = tile->ObstacleBlocksMatching() ? nullptr : tile->Piece.Get();

    if (Obstacle* top = tile->GetObstacleOnTop(); top && (!piece || !piece->IsObstaclePiece()))
        top->OnTileMatched(hitter, 1);
    if (!piece)
        return;
    // With allowMultihitPieces the piece isn't recorded either, so a later call without it can
    // still strike that piece once.
    const bool isNew = allowMultihitPieces || PiecesHit.insert(piece).second;
    if (isNew)
        piece->OnExplodedByPowerup(BoardPos, hitter, destroyEvent, 1, false);
}

void Powerup::MatchIgnoreObstacles(Piece* piece, Referable* source, Action<>* destroyEvent, int numHits,
                                   bool doColorMatchSfx)
{
    if (piece && piece->Tile)
        piece->OnExplodedByPowerup(BoardPos, source, destroyEvent, numHits, doColorMatchSfx);
}

void Powerup::OnDestroyed()
{
    DestroyExplodedPieces();
    if (TutorialManager::Instance)
        TutorialManager::Instance->TriggerNextStage(PowerupEndedGameAction,
                                                    [] { return Board::Instance && Board::Instance->IsBoardAtRest(); });
}

void Powerup::DestroyExplodedPieces()
{
    // Emptied after firing, so that the call from OnDestroyed doesn't release the same pieces
    // again.
    _destroyEvent();
    _destroyEvent.Clear();
}

void Powerup::PlaceOnTile()
{
    GetObject().SetLocalPosition(Board::Instance->BoardView->GetTileRestPos(BoardPos));
}

std::vector<Ref<Tile>> Powerup::GetTilesOfBreakingObstacle(const Tile& tile)
{
    const Obstacle* top = tile.GetObstacleOnTop();
    // An obstacle over four tiles with one hit left answers all four; with two hits left it
    // answers none.
    const bool breaks = top && top->CanBeHit() && top->Tiles.size() >= 2 && top->HitsRemaining <= 1;
    return breaks ? top->Tiles : std::vector<Ref<Tile>>{};
}

bool Powerup::StandsOnJelly() const
{
    return JellyManager::Instance && JellyManager::Instance->HasTileWithJelly(Board::Instance->GetTile(BoardPos), true);
}

void Powerup::PlaySfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlay(id, loop);
}

void Powerup::PlaySingleInstanceSfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlayRestart(id, loop);
}

void Powerup::StopSfx(const std::string& id)
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop(id);
}
}
