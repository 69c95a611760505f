/*
 * Holds a piece while something else works on it; no step in here ends the state. On entry it can
 * count the coming replacement for events, and under a disco ball the piece takes a powerup's type
 * at once. Meanwhile it may finish its fall, after which the disco view appears. The fields must
 * be set before entry, and IsDisco and NewPieceType must stay the same until exit, which uses them
 * to undo the flag and the view.
 */
#include "HoldPieceState.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"

REGISTER_COMPONENT(Match3::HoldPieceState)

namespace Match3
{
void HoldPieceState::OnEnter()
{
    // Comes before TakeNewType, since it counts the piece under its old type.
    if (NotifyReplacedByPowerupForEvents && PieceCollectionManager::Instance)
        CountForEvents();
    if (!IsDisco)
        return;
    Piece->Animator->SetBool(Match3::Piece::AnimatorParams::DISCO, true);
    if (Match3::Piece::IsPowerup(NewPieceType))
        TakeNewType();
}

void HoldPieceState::CountForEvents() const
{
    const Match3EventGoalTypes piece = PieceCollectionManager::GetEventGoalType_Goal(Piece->GetPieceType());
    const Match3EventGoalTypes powerup = PieceCollectionManager::GetEventGoalType_Powerup(NewPieceType);
    PieceCollectionManager::Instance->NotifyPieceReplacedByPowerupEvent(piece, 1, powerup, 1);
    for (const Match3EventGoalTypes counted : {piece, powerup})
        PieceCollectionManager::ShowDingDong(counted, 1, Piece->GetObject().GetPosition());
}

void HoldPieceState::TakeNewType()
{
    // Told before the type changes, because the old type is what gets reported.
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NotifyPieceReplacedByPowerup(Piece->GetPieceType(), Piece->Tile);
    Piece->SetPieceType(NewPieceType);
}

void HoldPieceState::OnStateUpdate()
{
    // The exchange stands last, so the flag is set only when the fall is over and the ball is a
    // disco. The view is then switched on once, not each frame.
    if (FinishFall && Piece->Tile && Piece->PieceMover->Fall(true) && IsDisco && !std::exchange(_hasSetVisuals, true))
        ShowDiscoView(true);
}

void HoldPieceState::ShowDiscoView(bool isShown)
{
    // The type with value 1 uses slot 0, and so on. A slot may be empty.
    const std::size_t view = static_cast<std::size_t>(NewPieceType) - 1; // none wraps around
    if (view < _discoViews.size() && _discoViews[view])
        _discoViews[view]->SetActive(isShown);
}

void HoldPieceState::OnExit()
{
    if (!IsDisco)
        return;
    Piece->Animator->SetBool(Match3::Piece::AnimatorParams::DISCO, false);
    // Clears the flag for the next hold, and hides the view only if it was shown.
    if (std::exchange(_hasSetVisuals, false))
        ShowDiscoView(false);
}
}
