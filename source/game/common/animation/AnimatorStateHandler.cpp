#include "AnimatorStateHandler.h"

#include "engine/Animator.h"

REGISTER_COMPONENT(Common::AnimatorStateHandler)

namespace Common
{
void AnimatorStateHandler::OnCreated()
{
    Animator* animator = Get<Animator>();
    if (!animator)
        return;
    animator->StateEntered.Add(this, &AnimatorStateHandler::OnStateEntered);
    animator->StateExited.Add(this, &AnimatorStateHandler::OnStateExited);
}

void AnimatorStateHandler::OnStateEntered(int stateIndex)
{
    if (const auto found = _enterCallbacks.find(stateIndex); found != _enterCallbacks.end())
        found->second();
}

void AnimatorStateHandler::OnStateExited(int stateIndex)
{
    if (const auto found = _exitCallbacks.find(stateIndex); found != _exitCallbacks.end())
        found->second();
}
}
