/*
 * Turns a request for a fired powerup into an object under the board view. Each kind comes from a
 * prefab in the game settings; its fields are filled in first and Init is called last, so that
 * Init finds them set. The disco ball goes under a parent of its own, the others under the one for
 * non-disco powerups. The game mode, its settings and the board with its view must exist before a
 * powerup is made.
 */
#include "PowerupsFactory.h"

#include "DiscoBall.h"
#include "DiscoBomb.h"
#include "Helicopter.h"
#include "HorizontalRocket.h"
#include "RocketBomb.h"
#include "VerticalRocket.h"

#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::PowerupsFactory)

namespace Match3
{
namespace
{
const Match3GameSettings& Settings()
{
    return *GameModeBase::Instance->GameSettings;
}

// The prefab must carry a T, because the result of Get is used without a check.
template <class T>
T& Create(const Asset<Template>& prefab)
{
    Object& object = Object::Create(*prefab);
    Board::Instance->BoardView->AddChildToFiringNonDiscoPowerups(object);
    return *object.Get<T>();
}

// The position has to be there before Init: a rocket, for one, reads it at once to find its strike
// cell and its resting place.
template <class T>
T& Create(const Asset<Template>& prefab, BoardPos boardPos)
{
    T& powerup = Create<T>(prefab);
    powerup.BoardPos = boardPos;
    return powerup;
}
}

void PowerupsFactory::OnCreated()
{
    Instance = this;
}

// Without an origin the rocket first strikes boardPos; with one, it first strikes the cell stored
// in the origin.
void PowerupsFactory::CreateHorizontalRocket(BoardPos boardPos, std::shared_ptr<HitterInfo> origin,
                                             bool helicopterFerried)
{
    Create<HorizontalRocket>(Settings().HorizontalRocketPrefab, boardPos).Init(std::move(origin), helicopterFerried);
}

void PowerupsFactory::CreateVerticalRocket(BoardPos boardPos, std::shared_ptr<HitterInfo> origin,
                                           bool helicopterFerried)
{
    Create<VerticalRocket>(Settings().VerticalRocketPrefab, boardPos).Init(std::move(origin), helicopterFerried);
}

// A big bomb comes from the same prefab as a small one; the flag and the radius make the
// difference.
void PowerupsFactory::CreateBomb(BoardPos boardPos, bool isBigBomb, bool helicopterFerried)
{
    Bomb& bomb = Create<Bomb>(Settings().BombPrefab, boardPos);
    bomb.IsBigBomb = isBigBomb;
    bomb.HelicopterFerried = helicopterFerried;
    bomb.Init(isBigBomb ? Settings().BigBombRadius : Settings().BombRadius);
}

// The set of tiles is shared, not copied: whoever holds the same pointer sees what the others add
// to it.
void PowerupsFactory::CreateBomb(BoardPos boardPos, std::shared_ptr<TileSet> hitTiles, Referable* source)
{
    Bomb& bomb = Create<Bomb>(Settings().BombPrefab, boardPos);
    bomb.HitTiles = std::move(hitTiles);
    bomb.Source = source;
    bomb.Init(Settings().BombRadius);
}

void PowerupsFactory::CreateHelicopter(BoardPos boardPos, PieceType powerupToFerry, bool hitAdjacent,
                                       unsigned spawnOffsetIndex)
{
    Helicopter& helicopter = Create<Helicopter>(Settings().HelicopterPrefab, boardPos);
    helicopter.PowerupToFerry = powerupToFerry;
    helicopter.HitAdjacent = hitAdjacent;
    helicopter.SpawnOffsetIndex = spawnOffsetIndex;
    helicopter.Init();
}

void PowerupsFactory::CreateDisco(BoardPos boardPos, PieceType targetColor, PieceType powerup, const SharedMatch& match)
{
    Object& object = Object::Create(*Settings().DiscoBallPrefab);
    Board::Instance->BoardView->AddChildToFiringDiscoPowerups(object);
    DiscoBall& disco = *object.Get<DiscoBall>();
    disco.BoardPos = boardPos;
    disco.TargetColor = targetColor;
    disco.PowerupToBecome = powerup;
    if (match)
        disco.MatchedTiles = match->Tiles;
    disco.Init();
}

// It goes under the parent for non-disco powerups, unlike the disco ball.
void PowerupsFactory::CreateDiscoBomb(BoardPos boardPos)
{
    Create<DiscoBomb>(Settings().DiscoBombPrefab, boardPos).Init(0);
}

void PowerupsFactory::CreateRocketBomb(Tile& powerTile, const Piece& matchedPiece)
{
    CreateRocketBomb(powerTile, matchedPiece.GetPieceType(), Board::Instance->GetBoardPos(matchedPiece));
}

// No cell is set here, since RocketBomb takes its own from powerTile during Init.
void PowerupsFactory::CreateRocketBomb(Tile& powerTile, PieceType partner, BoardPos partnerPos)
{
    Create<RocketBomb>(Settings().RocketBombPrefab).Init(powerTile, partner, partnerPos);
}

bool PowerupsFactory::ShouldRotateHelicopter() const
{
    return Settings().RotateHelicopter;
}
}
