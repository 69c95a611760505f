/*
 * Sends the head through the column of the chosen tile, entering from below or above the screen.
 * Use hides the bar on the side where the head comes in, and the DONE state brings that same bar
 * back before the consumable completes. The REMOVE state turns the head's collider off.
 */
#include "VerticalSweepConsumable.h"

#include "engine/drawing/Camera.h"
#include "engine/world/Physics.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/powerups/Rocket.h"

REGISTER_COMPONENT(Match3::VerticalSweepConsumable)

namespace Match3
{
void VerticalSweepConsumable::Use(Tile* target)
{
    SweepConsumable::Use(target);
    Listen(REMOVE, this, &VerticalSweepConsumable::OnSweepComplete);
    Listen(DONE, this, &VerticalSweepConsumable::OnAnimationComplete);
    BoardView& view = *Board::Instance->BoardView;
    _spawnFromTop ? view.HideTopUI() : view.HideBottomUI();
}

Vector2 VerticalSweepConsumable::GetStart(const Tile& target) const
{
    const Box view = Camera::GetMain()->GetView();
    // With the default padding of -0.25 the share is 1.25 from the top and -0.25 from the bottom:
    // a quarter of the view's height outside it.
    const float share = _spawnFromTop ? 1 - _startScreenPadding : _startScreenPadding;
    return {Board::Instance->GetTile(target.BoardPos.X, 0)->GetObject().GetPosition().X,
            view.Min.Y + view.Size.Y * share};
}

void VerticalSweepConsumable::OnSweepComplete()
{
    GetSweeperCollider()->SetEnabled(false);
}

void VerticalSweepConsumable::OnAnimationComplete()
{
    BoardView& view = *Board::Instance->BoardView;
    _spawnFromTop ? view.ShowTopUI() : view.ShowBottomUI();
    Complete();
}
}
