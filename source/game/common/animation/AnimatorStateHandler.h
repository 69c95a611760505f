#pragma once

#include "engine/testing/ContentCheck.h"
#include "engine/world/Component.h"

#include <map>

namespace Common
{
// Lets code wait for an animation: calls whoever asked each time the animator on the same object enters or leaves a
// state with a certain number.
//
//     handler->AddListener(FANFARE_DONE, this, &Banner::Close);
class AnimatorStateHandler : public Component
{
public:
    // A callback is an operation of the owner, or a lambda, which gives a token to remove it by.
    template <class Owner, class Callback>
    auto AddListener(int stateIndex, Owner* owner, Callback callback)
    {
        Expect(stateIndex);
        return _enterCallbacks[stateIndex].Add(owner, callback);
    }
    template <class Owner, class Callback>
    auto AddListenerExit(int stateIndex, Owner* owner, Callback callback)
    {
        Expect(stateIndex);
        return _exitCallbacks[stateIndex].Add(owner, callback);
    }

    template <class... Callback>
    void RemoveListener(int stateIndex, Callback... callback)
    {
        if (const auto found = _enterCallbacks.find(stateIndex); found != _enterCallbacks.end())
            found->second.Remove(callback...);
    }
    template <class... Callback>
    void RemoveListenerExit(int stateIndex, Callback... callback)
    {
        if (const auto found = _exitCallbacks.find(stateIndex); found != _exitCallbacks.end())
            found->second.Remove(callback...);
    }

    // Names the states that a class waits for, so that the content check looks for them in each of its animators.
    template <class T, class... States>
    static bool Await(States... states)
    {
        return ContentCheck::AddComponent<T>([=](const T& component)
                                             { return FindMissing(component, {static_cast<int>(states)...}); });
    }

    void OnStateEntered(int stateIndex);
    void OnStateExited(int stateIndex);

    void OnCreated() override;

private:
    std::map<int, Action<>> _enterCallbacks;
    std::map<int, Action<>> _exitCallbacks;

    // Play would wait for ever for a number that no state carries.
    static std::string FindMissing(const Component& component, const std::vector<int>& states);
    void Expect(int stateIndex) const;
};
}
