/*
 * Points the shared rocket flight along a column: one half flies up, one down, and the run is
 * measured against the board's height.
 */
#include "VerticalRocket.h"

#include "game/match3/board/Board.h"

REGISTER_COMPONENT(Match3::VerticalRocket)

namespace Match3
{
std::array<RocketPair::Half, 2> VerticalRocket::GetHalves() const
{
    return {{{_rocketUp, Directions::UP}, {_rocketDown, Directions::DOWN}}};
}

int VerticalRocket::GetBoardLength() const
{
    return Board::Instance->Height;
}

std::vector<Ref<Tile>> VerticalRocket::GetLine() const
{
    return Board::Instance->GetColumnOfTiles(BoardPos.X);
}
}
