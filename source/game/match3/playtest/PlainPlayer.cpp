/*
 * Plays match-3 by touch, turning MoveChooser's move into a tap, or a drag between two cells'
 * places on the screen. MakeMove uses the camera and the board unchecked, so IsPlayersTurn must
 * hold first.
 */
#include "PlainPlayer.h"

#include "engine/drawing/Camera.h"
#include "engine/testing/Playtest.h"
#include "game/match3/board/Board.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
bool PlainPlayer::IsPlayersTurn()
{
    // The board and the calculator are used without a null test, so the loaded game mode is
    // checked before them.
    return GameModeMatch3::Instance && GameModeMatch3::Instance->IsLoaded && HandlePlayerClicks::Instance &&
           HandlePlayerClicks::Instance->IsAtRest() && Board::Instance->IsBoardAtRest(true) &&
           NoMovesRemainingCalculator::Instance->HasMovesRemaining();
}

bool PlainPlayer::MakeMove(Skill skill)
{
    const auto move = MoveChooser::Choose(skill);
    if (!move)
        return false;
    const auto pixel = [](BoardPos cell)
    { return Camera::GetMain()->WorldToScreen(Board::Instance->GetTile(cell)->GetObject().GetPosition()); };
    if (move->From == move->To)
        Playtest::Tap(pixel(move->From));
    else
        Playtest::Drag(pixel(move->From), pixel(move->To), 0);
    return true;
}
}
