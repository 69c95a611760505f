#pragma once

#include "game/match3/input/HandlePlayerClicks.h"

namespace BlockBlast
{
// A tap takes the group of the piece under it. While powerups form or fire the board answers nothing.
class BlockBlastHandlePlayerClicks : public Match3::HandlePlayerClicks
{
public:
    void CheckMatch(Match3::Tile& tile);

private:
    void BeginTouch(Match3::Tile& tile) override;
    bool IsBoardBusy() const override;
};
}
