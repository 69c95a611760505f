/*
 * Destroys its object when the animator leaves the one state it watches; exits from other states
 * are ignored.
 */
#include "DestroyOnExit.h"

#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Match3::DestroyOnExit)

namespace Match3
{
void DestroyOnExit::OnStarted()
{
    Get<Animator>()->StateExited.Add(this, &DestroyOnExit::OnStateExited);
}

void DestroyOnExit::OnStateExited(int state)
{
    if (state == State)
        GetObject().Destroy();
}
}
