/*
 * The machine counts hits at once but frees its cells later, when the view has played each shrink
 * and calls HitMachine. The last hit queues a shrink without an action, after which the view's
 * MATCH and DONE states lead to OnMatchAnimation and then OnMatch. SetObstacleType must have
 * chosen the view, connected these listeners and sorted the helpers before the first hit.
 */
#include "IceMachineObstacle.h"

#include "HelperObstacle.h"
#include "IceMachineView.h"

#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::IceMachineObstacle)

namespace Match3
{
void IceMachineObstacle::SetKindValues()
{
    _hitSfxName = SoundDictionary::ICE_MACHINE_HIT;
    _matchSfxName = SoundDictionary::ICE_MACHINE_MATCH;
    _debugPrintName = "IceMachineObstacle";
    _goalType = GoalType::ICEMACHINE;
}

void IceMachineObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    // A shape that doesn't fit is reported and taken off the board before any view or helper is
    // set up.
    if (GetWidth() == GetHeight() || LiesAcrossDirection())
    {
        ReportShape(_debugPrintName);
        GetTile()->RemoveObstacle(*this);
        GetObject().Destroy();
        return;
    }
    _horizontalView->Hide();
    _verticalView->Hide();
    if (Direction == Directions::NONE)
        return Log::Error("[{}] {} has no Direction set.", _debugPrintName, GetObject().Name);

    const bool isVertical = Direction == Directions::UP || Direction == Directions::DOWN;
    // A strip 4 cells long takes 3 hits: the first two free a cell each, the third starts the
    // match.
    HitsRemaining = (isVertical ? GetHeight() : GetWidth()) - 1;
    _currentView = isVertical ? _verticalView : _horizontalView;
    _currentView->AddOnMatchListener(this, &IceMachineObstacle::OnMatchAnimation);
    _currentView->AddFinishListener(this, &IceMachineObstacle::OnMatch);
    _currentView->Show(GetWidth(), GetHeight(), Direction);

    CreateHelpers(*_helperParent);
    const BoardPos crusher = GetTile()->BoardPos;
    // Nearest first, so HitMachine can take the farthest from the back. Cells 1, 2 and 3 away have
    // the keys 1, 4 and 9; squares give the same order as distances.
    std::ranges::sort(_helperObstacles, {},
                      [crusher](const Ref<HelperObstacle>& helper)
                      {
                          const BoardPos away = helper->GetTile()->BoardPos - crusher;
                          return away.X * away.X + away.Y * away.Y;
                      });
}

void IceMachineObstacle::OnHit(int)
{
    // Further hits must not queue a second final shrink.
    if (HitsRemaining <= 0) // it is choking on the last one
        return;
    --HitsRemaining;
    PlayRestartSfx(_hitSfxName);
    if (HitsRemaining > 0)
    {
        DamageState = DamageStates::HIT;
        // The cell is freed in the callback, so it stays taken until the ice has visibly left it.
        if (_currentView)
            _currentView->Shrink(1, [this] { HitMachine(); });
        return;
    }
    DamageState = DamageStates::MATCH;
    if (!_currentView)
        return OnMatch();
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(GetObject());
    _currentView->Shrink(1, nullptr);
}

void IceMachineObstacle::HitMachine()
{
    // Shrinks queue up, so this may run after the last hit has already set MATCH, which must stay.
    if (HitsRemaining > 0)
        DamageState = DamageStates::NONE;
    if (_helperObstacles.empty())
        return;
    HelperObstacle* farthest = _helperObstacles.back();
    _helperObstacles.pop_back();
    // This needs the helper's tile, so it comes before DoDestroy, which clears it.
    std::erase_if(Tiles, [&](const Ref<Tile>& tile) { return tile == farthest->GetTile(); });
    farthest->DoDestroy();
}

void IceMachineObstacle::OnMatchAnimation()
{
    // Helpers ask their parent, so this closes the remaining cells too.
    _canBeHit = false;
    PlayRestartSfx(_matchSfxName);
    ShowEffect(_onMatchedEffectPrefab);
}

void IceMachineObstacle::OnMatch()
{
    GoalsManager::Instance->Increment(_goalType, GetColorType(), 1);
    RemoveFromBoard();
}
}
