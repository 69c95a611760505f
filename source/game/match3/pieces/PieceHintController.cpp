/*
 * Passes a piece's hint highlight and shimmy to its animator, and takes each request back by
 * itself: the shimmy once its state is entered, the highlight when its state is left.
 */
#include "PieceHintController.h"

#include "engine/animation/Animator.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Match3::PieceHintController)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<PieceHintController>(PieceHintController::HIGHLIGHT,
                                                                  PieceHintController::SHIMMY));

void PieceHintController::OnCreated()
{
    // Without an animator nothing is subscribed, and both setters do nothing.
    if (!_animator)
        return;
    _animator->StateEntered.Add(this, &PieceHintController::OnStateEntered);
    _animator->StateExited.Add(this, &PieceHintController::OnStateExited);
}

void PieceHintController::ToggleHintHighlight(bool turnOn)
{
    if (_animator)
        _animator->SetBool("HIGHLIGHT", turnOn);
}

void PieceHintController::HintShimmy(Directions direction)
{
    if (_animator)
        _animator->SetInteger("SHIMMY", static_cast<int>(direction));
}

void PieceHintController::OnStateEntered(int state)
{
    // Cleared on entry, so the request does not outlast the shimmy that it started.
    if (state == SHIMMY)
        HintShimmy(Directions::NONE);
}

void PieceHintController::OnStateExited(int state)
{
    if (state == HIGHLIGHT)
        ToggleHintHighlight(false);
}
}
