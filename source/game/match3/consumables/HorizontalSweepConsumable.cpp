/*
 * Starts the sweep near one side of the view, at the height of the target's row, and lets the
 * REMOVE event end it.
 */
#include "HorizontalSweepConsumable.h"

#include "engine/drawing/Camera.h"
#include "game/match3/board/Board.h"
#include "game/match3/powerups/Rocket.h"

REGISTER_COMPONENT(Match3::HorizontalSweepConsumable)

namespace Match3
{
void HorizontalSweepConsumable::Use(Tile* target)
{
    SweepConsumable::Use(target);
    ListenForEnd(REMOVE); // nothing is left to take away
}

Vector2 HorizontalSweepConsumable::GetStart(const Tile& target) const
{
    const Box view = Camera::GetMain()->GetView();
    // With a view from -5 to 5 and a padding of 0.1, X is -4 from the left and 4 from the right.
    const float share = _spawnFromRight ? 1 - _startScreenPadding : _startScreenPadding;
    return {view.Min.X + view.Size.X * share,
            Board::Instance->GetTile(0, target.BoardPos.Y)->GetObject().GetPosition().Y};
}
}
