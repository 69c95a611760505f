#include "AnimateBoard.h"

#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Match3::AnimateBoard)

namespace Match3
{
void AnimateBoard::OnCreated()
{
    Instance = this;
}

void AnimateBoard::InitialShowBoard()
{
    _animator->SetBool(INITIAL_SHOW_BOOL_NAME, true);
}

bool AnimateBoard::HasBoardBeenShown() const
{
    return _animator->GetBool(INITIAL_SHOW_BOOL_NAME);
}

void AnimateBoard::OnAnimateBoardDone()
{
    if (_didCallbacks || Done.IsEmpty())
        return;
    _didCallbacks = true;
    Done();
}

void AnimateBoard::Redo()
{
    _didCallbacks = false;
    _animator->SetTrigger(REDO_SHOW_TRIGGER_NAME);
}
}
