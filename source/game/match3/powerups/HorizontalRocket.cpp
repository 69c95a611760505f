/*
 * Points the shared rocket flight along a row: one half flies left, one right, and the run is
 * measured against the board's width.
 */
#include "HorizontalRocket.h"

#include "game/match3/board/Board.h"

REGISTER_COMPONENT(Match3::HorizontalRocket)

namespace Match3
{
std::array<RocketPair::Half, 2> HorizontalRocket::GetHalves() const
{
    return {{{_rocketLeft, Directions::LEFT}, {_rocketRight, Directions::RIGHT}}};
}

int HorizontalRocket::GetBoardLength() const
{
    return Board::Instance->Width;
}

std::vector<Ref<Tile>> HorizontalRocket::GetLine() const
{
    return Board::Instance->GetRowOfTiles(BoardPos.Y);
}
}
