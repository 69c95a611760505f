#pragma once

#include "Assets.h"
#include "Component.h"

struct AnimatorData;

// Runs the states of content/animators/NAME.json: each has a length, moves its object and children, may call a named
// operation at a marked time, and leads on at its end or when a parameter says so. A state may carry a number; entering
// and leaving it is then reported. Game play waits for these reports, so they come without a window too.
class Animator : public Component
{
public:
    Asset<AnimatorData> States;
    float Speed = 1;
    bool UsesRealTime = false;

    Action<int> StateEntered; // with the state's number, on each entry
    Action<int> StateExited;

    // A trigger stays set until a transition uses it up. One name may be used as both a trigger and a flag.
    void SetTrigger(std::string_view name);
    void ResetTrigger(std::string_view name);
    void SetBool(std::string_view name, bool value);
    bool GetBool(std::string_view name) const;
    void SetInteger(std::string_view name, int value);
    int GetInteger(std::string_view name) const;
    void Play(std::string_view state); // from its beginning
    const std::string& GetState() const;
    bool HasNumber(int number) const;  // does any state carry it?
    void Restart();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Step(float seconds); // the runtime's

private:
    std::map<std::string, int, std::less<>> _parameters;
    int _state = -1;
    float _time = 0;
    FIELDS(States, Speed, UsesRealTime)
};

template <>
struct AssetSource<AnimatorData>
{
    static const AnimatorData* Find(const std::string& name);
    static bool Exists(const std::string& name) { return Assets::Exists("animators/" + name + ".json"); }
};
