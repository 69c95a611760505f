#pragma once

#include "engine/Component.h"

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
        return _enterCallbacks[stateIndex].Add(owner, callback);
    }
    template <class Owner, class Callback>
    auto AddListenerExit(int stateIndex, Owner* owner, Callback callback)
    {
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

    void OnStateEntered(int stateIndex);
    void OnStateExited(int stateIndex);

    void OnCreated() override;

private:
    std::map<int, Action<>> _enterCallbacks;
    std::map<int, Action<>> _exitCallbacks;
};
}
