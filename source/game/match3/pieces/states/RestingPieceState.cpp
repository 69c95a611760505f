/*
 * Keeps a piece on its tile until a next tile has been on offer for TIME_TO_FALL seconds without a
 * break, then moves it there and lets it fall.
 */
#include "RestingPieceState.h"

#include "engine/world/Clock.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceSpawnerManager.h"

REGISTER_COMPONENT(Match3::RestingPieceState)

namespace Match3
{
void RestingPieceState::OnEnter()
{
    _timeUntilFall = TIME_TO_FALL;
}

void RestingPieceState::OnStateUpdate()
{
    if (Piece->IsPowerup())
        Piece->EvaluateGlowForAdjacentPowerups();

    Tile* next = Piece->Tile ? FallCalculator::Instance->GetNextTile(*Piece) : nullptr;
    if (!next)
    {
        // One blocked frame restarts the wait: after 0.4 free seconds and a block, the full 0.5 is
        // due again.
        _timeUntilFall = TIME_TO_FALL;
        return;
    }
    _timeUntilFall -= Clock::GetFrameTime();
    if (_timeUntilFall > 0)
        return;
    Piece->MoveToTile(*next, false);
    PieceSpawnerManager::Instance->RemoveFromPending(*Piece);
    Piece->OnFalling(true);
}
}
