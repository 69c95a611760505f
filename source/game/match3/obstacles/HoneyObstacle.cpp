/*
 * Honey goes with a single hit, from OnTileMatched through OnHit to OnMatch. Its resting state is
 * NONE, in which it can be hit and blocks matching. SpawnIn leaves that state until the animator
 * handler calls OnFinished, and a piece that is being matched at that moment is let go before the
 * honey starts to block.
 */
#include "HoneyObstacle.h"

#include "engine/animation/Animator.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::HoneyObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<HoneyObstacle>(HoneyObstacle::AnimationState::FINISHED));

namespace
{
constexpr const char* FlowFlag = "SPAWN";
}

void HoneyObstacle::OnCreated()
{
    if (auto* states = Get<Common::AnimatorStateHandler>())
        states->AddListener(static_cast<int>(AnimationState::FINISHED), this, &HoneyObstacle::OnFinished);
}

void HoneyObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    _goalType = GoalType::HONEY;
    _matchSfx = SoundDictionary::HONEY_MATCH;
}

void HoneyObstacle::OnPlaced(const ObstacleInfo& info)
{
    // The smoke is optional and comes with the type HONEY only.
    const Asset<Template>& smoke = GameModeBase::Instance->GameSettings->SmokeParticlesPrefab;
    if (info.ObstacleType == ObstacleType::HONEY && smoke)
        Board::Instance->BoardView->AddUniqueObjectToBoard(*smoke, "SmokeParticles");
}

void HoneyObstacle::OnTileMatched(Referable* source, int numHits)
{
    // The damage state is checked first, so honey that is already going doesn't ask about the
    // source at all.
    if (DamageState != DamageStates::MATCH && DefaultCheckForAllowHit(source))
        OnHit(numHits);
}

// The number of hits doesn't matter: one clears it as well as five. While it pours, hits are
// dropped.
void HoneyObstacle::OnHit(int)
{
    if (_animationState == AnimationState::NONE)
        OnMatch();
}

void HoneyObstacle::OnMatch()
{
    GoalsManager::Instance->Increment(_goalType, GetColorType(), 1);
    PlayRestartSfx(_matchSfx);
    ShowEffect(_onMatchedEffectPrefab);
    RemoveFromBoard();
}

// --- Poured during play ---------------------------------------------------------------------------------------------

void HoneyObstacle::SpawnIn()
{
    // Without an animator the state stays NONE, so the honey blocks and can be hit right away.
    if (!_animator)
        return;
    _animationState = AnimationState::SPAWN;
    _animator->SetBool(FlowFlag, true);
}

void HoneyObstacle::OnFinished()
{
    _animator->SetBool(FlowFlag, false);
    _animationState = AnimationState::NONE;
    // NONE alone would make BlocksMatching true. Setting this flag in the same call keeps it false
    // for a piece in the middle of its match.
    _blockingMatchingPiece = IsPieceBeingMatched();
    if (_blockingMatchingPiece)
        StartRoutine(WaitForMatchingPiece());
}

bool HoneyObstacle::IsPieceBeingMatched() const
{
    const Tile* tile = GetTile();
    // No tile or no piece counts as not being matched, which also ends the wait below once the
    // piece is gone.
    return tile && tile->Piece && tile->Piece->IsBeingMatched();
}

Routine HoneyObstacle::WaitForMatchingPiece()
{
    // Tile and piece are looked up anew each frame, so no reference to a removed piece is kept.
    while (IsPieceBeingMatched())
        co_await NextFrame{};
    _blockingMatchingPiece = false;
}
}
