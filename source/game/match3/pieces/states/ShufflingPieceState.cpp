/*
 * Glides from where the piece is to its tile in _moveTime seconds, however far that is, and then
 * rests. The piece must have its new tile before entry, since the goal is read only then.
 */
#include "ShufflingPieceState.h"

#include "engine/world/Clock.h"
#include "game/common/states/StateMachine.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/matching/ReshuffleNotice.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"
#include "game/match3/pieces/states/RestingPieceState.h"

REGISTER_COMPONENT(Match3::ShufflingPieceState)

namespace Match3
{
void ShufflingPieceState::OnEnter()
{
    _startPos = Piece->GetObject().GetLocalPosition();
    _destPos = Board::Instance->BoardView->GetTileRestPos(Piece->Tile->BoardPos);
    _timeRemaining = _moveTime;
}

void ShufflingPieceState::OnStateUpdate()
{
    // The timer stands still while the notice is read, so none of the glide is lost.
    if (ReshuffleNotice::IsBeingRead())
        return;
    _timeRemaining -= Clock::GetFrameTime();
    // Not a landing: the variant is not told.
    if (Piece->PieceMover->LerpTowards(_startPos, _destPos, _timeRemaining, _moveTime))
        Piece->GetStateMachine().SetState(Piece->States.Resting);
}
}
