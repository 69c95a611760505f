/*
 * Plays a hammer animation over the target tile and strikes when it reaches REMOVING_HAMMER. Use
 * needs a tile, registers both listeners and pays; OnHammerShown deals the hit, and the DONE event
 * removes the object.
 */
#include "HammerConsumable.h"

#include "ConsumablesScreen.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/obstacles/JellyManager.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::HammerConsumable)

namespace Match3
{
namespace
{
enum AnimationStates
{
    REMOVING_HAMMER = 2,
    DONE
};
AT_START(Common::AnimatorStateHandler::Await<HammerConsumable>(REMOVING_HAMMER, DONE));
}

void HammerConsumable::Use(Tile* target)
{
    _target = target;
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->Hide();
    SoundManager::SoundManager::TryPlay("hammer_show");
    Listen(REMOVING_HAMMER, this, &HammerConsumable::OnHammerShown);
    ListenForEnd(DONE);
    GetObject().SetPosition(target->GetObject().GetPosition());
    Pay();
    AdvanceTutorial();
}

void HammerConsumable::OnHammerShown()
{
    SoundManager::SoundManager::TryPlay("hammer_remove", false, 0.5f);
    if (JellyManager::Instance)
        JellyManager::Instance->SpawnJelly(_target, Id(), JellySpawnOrigin::NONE, true);
    // Read at the strike and not in Use, as the tile may hold another piece by then.
    Piece* piece = _target->Piece;
    const bool isBreakable = piece && piece->IsAtRest() && !piece->IsIndestructibleObstaclePiece();
    // A resting piece that no obstacle blocks is broken itself. Otherwise the hit goes to the
    // tile's obstacles, also when the tile has no piece.
    if (isBreakable && !_target->ObstacleBlocksMatching())
        piece->OnBroken(false, PieceType::BOMB, nullptr, this);
    else
        _target->MatchObstacles(this, 1);
}

void HammerConsumable::Shake()
{
    SoundManager::SoundManager::TryPlay("hammer_hit");
    Board::Instance->BoardView->Shake();
}
}
