/*
 * Plays the way out of a burst card and creates its burst. Each state takes the card off the board
 * on entering, so the piles are right before anything moves. The horizontal and vertical kinds
 * then fly off the screen, create the burst on arrival and destroy the card; the radial kind
 * creates its burst at once.
 */
#include "CreateBurstStates.h"

#include "engine/world/Clock.h"
#include "game/levelkit/Utils.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/BoardView.h"

REGISTER_COMPONENT(Solitaire::CreateHorizontalBurstCardState)
REGISTER_COMPONENT(Solitaire::CreateVerticalBurstCardState)
REGISTER_COMPONENT(Solitaire::CreateRadialBurstCardState)

namespace Solitaire
{
namespace
{
constexpr float RightOfBoard = 10;

bool MoveOff(Object& card, Vector2 dest, float speed)
{
    card.SetPosition(Utils::MoveTowards(card.GetPosition(), dest, speed * Clock::GetFrameTime()));
    return Utils::HasArrived(card.GetPosition(), dest);
}
}

void CreateHorizontalBurstCardState::OnEnter()
{
    LeaveBoard();
    _cardPos = GetObjectOfCard().GetPosition();
    // Half the screen and a margin, upwards: a height of 10 and a margin of 3 give 8.
    _dest = {_cardPos.X, _offBoardDist + BoardView::Instance->GetScreenDimensions().Y / 2};
}

void CreateHorizontalBurstCardState::OnStateUpdate()
{
    Spin(_rotationSpeed);
    if (!MoveOff(GetObjectOfCard(), _dest, _moveSpeed))
        return;
    // The card is above the screen by now, so the row it came from has to be remembered from
    // OnEnter.
    Object::Create(*_prefab, {RightOfBoard, _cardPos.Y});
    GetObjectOfCard().Destroy();
}

void CreateVerticalBurstCardState::OnEnter()
{
    LeaveBoard();
    _dest = {GetObjectOfCard().GetPosition().X, -(_offBoardDist + BoardView::Instance->GetScreenDimensions().Y / 2)};
}

void CreateVerticalBurstCardState::OnStateUpdate()
{
    if (!MoveOff(GetObjectOfCard(), _dest, _fallSpeed))
        return;
    // This burst begins where the card left, below the screen.
    Object::Create(*_prefab, _dest);
    GetObjectOfCard().Destroy();
}

void CreateRadialBurstCardState::OnEnter()
{
    LeaveBoard();
    _card->FaceUp = false;
    _card->GetView().SetVisible(false);
    Object::Create(*_radialBurstPrefab, GetObjectOfCard().GetPosition());
}
}
