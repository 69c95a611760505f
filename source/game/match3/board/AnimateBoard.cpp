#include "AnimateBoard.h"

#include "engine/animation/Animator.h"

#include <utility>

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
    _isDone = true;
}

// A lesson measures where things are: after a long frame some are still on their way until all animators have had it.
void AnimateBoard::LateUpdate()
{
    if (!std::exchange(_isDone, false) || _didCallbacks || Done.IsEmpty())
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
