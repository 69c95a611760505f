/*
 * Passes the animator's entering and leaving of states on to callbacks kept by state number.
 * OnCreated subscribes, and the two handlers look the number up. FindMissing serves both the
 * content check and Expect, which reports during play.
 */
#include "AnimatorStateHandler.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"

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

// Gives a message about the first number that no state has, or "" when there is none. Without an
// animator or its States there is nothing to compare, which gives "" too.
std::string AnimatorStateHandler::FindMissing(const Component& component, const std::vector<int>& states)
{
    const Animator* animator = component.Get<Animator>();
    if (animator && animator->States)
        for (const int state : states)
            if (!animator->HasNumber(state))
                return fmt::format("play waits for the number {}, which no state of the animator \"{}\" carries", state,
                                   animator->States.GetName());
    return "";
}

// Only logs: AddListener files the callback all the same.
void AnimatorStateHandler::Expect(int stateIndex) const
{
    if (const std::string mistake = FindMissing(*this, {stateIndex}); !mistake.empty())
        Log::Error("{}: {}", GetObject().GetPath(), mistake);
}

void AnimatorStateHandler::OnStateEntered(int stateIndex)
{
    // `find` rather than `[]`, which would add an empty entry for each state that nobody waits
    // for.
    if (const auto found = _enterCallbacks.find(stateIndex); found != _enterCallbacks.end())
        found->second();
}

void AnimatorStateHandler::OnStateExited(int stateIndex)
{
    if (const auto found = _exitCallbacks.find(stateIndex); found != _exitCallbacks.end())
        found->second();
}
}
