/*
 * Plays the swap-back sound once, then moves the piece home at a steady speed and lets
 * Piece::OnReachedRest take over on arrival.
 */
#include "ErrorMatchState.h"

#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"

REGISTER_COMPONENT(Match3::ErrorMatchState)

namespace Match3
{
void ErrorMatchState::OnEnter()
{
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::SWAP_BACK_ID);
}

void ErrorMatchState::OnStateUpdate()
{
    // The step grows with the frame time: at speed 5, a frame of 0.02 seconds moves the piece 0.1
    // units.
    const Vector2 home = Board::Instance->BoardView->GetTileRestPos(Piece->Tile->BoardPos);
    if (Piece->PieceMover->MoveTowards(Piece->GetObject().GetLocalPosition(), home, _swapSpeed * Clock::GetFrameTime()))
        Piece->OnReachedRest();
}
}
