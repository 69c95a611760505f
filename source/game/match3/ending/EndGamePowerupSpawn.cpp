/*
 * Flies a spark from the moves counter to a tile and turns the piece there into a powerup. Its
 * position is kept on the board and converted to the interface in each frame, so its speed is in
 * board units. SpawnData must be filled in before the first update, because a spark without a tile
 * stops.
 */
#include "EndGamePowerupSpawn.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/MovesRemainingUI.h"

REGISTER_COMPONENT(Match3::EndGamePowerupSpawn)

namespace Match3
{
namespace
{
constexpr float Arrived = 1e-5f;
}

// A step that reaches the target returns it exactly, which also keeps a distance of 0 out of the
// division. From a distance of 5 with a step of 2, it goes 2 / 5 = 0.4 of the way.
Vector2 EndGamePowerupSpawn::MoveTowards(Vector2 from, Vector2 to, float maxDistance)
{
    const float distance = Distance(from, to);
    return distance <= maxDistance ? to : Lerp(from, to, maxDistance / distance);
}

void EndGamePowerupSpawn::OnCreated()
{
    if (!MovesRemainingUI::Instance)
        return;
    const Vector2 counter = MovesRemainingUI::Instance->GetPosition();
    _position = Camera::GetMain()->ScreenToWorld(Canvas::WorldToScreen(counter));
    _particles->GetObject().SetPosition(counter);
}

void EndGamePowerupSpawn::Update()
{
    if (!_running)
        return;
    if (!SpawnData.Tile)
    {
        _running = false;
        return;
    }
    // Read anew in each frame, so the spark follows a tile that moves.
    const Vector2 target = SpawnData.Tile->GetObject().GetPosition();
    _position = MoveTowards(_position, target, _flySpeed * Clock::GetFrameTime());
    _particles->GetObject().SetPosition(Canvas::ScreenToWorld(Camera::GetMain()->WorldToScreen(_position)));
    if (Distance(_position, target) < Arrived)
        Land();
}

void EndGamePowerupSpawn::Land()
{
    SoundManager::SoundManager::TryPlay(SPAWN_SFX);
    _particles->Stop();
    // From here on the coins are counted through the powerup on the board, not through the spark.
    _running = false;
    Piece* piece = SpawnData.Tile->Piece;
    if (!piece)
        return;
    const Vector2 place = piece->GetObject().GetPosition();
    using Events = PieceCollectionManager;
    // Has to come before SetPieceType, which replaces the type that is shown as collected.
    Events::ShowDingDong(Events::GetEventGoalType_Goal(piece->GetPieceType()), EndGameManager::GemsForEachMove, place);
    Events::ShowDingDong(Events::GetEventGoalType_Powerup(SpawnData.PowerupType), 1, place);
    piece->SetPieceType(SpawnData.PowerupType);
    if (_landingPrefab)
        Object::Create(*_landingPrefab, place);
    GetObject().Destroy();
}
}
