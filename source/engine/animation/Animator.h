#pragma once

#include "AnimatedPart.h"
#include "engine/world/Component.h"

// Runs the states of content/animators/NAME.json: each has a length, moves its object and children, may call a named
// operation at a marked time, and leads on at its end or when a parameter says so. A state may carry a number; entering
// and leaving it is then reported. Game play waits for these reports, so they come without a window too. Parameters and
// Play take effect in the animators' part of the frame. Deactivating the object starts all over; disabling only pauses.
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
    bool HasNumber(int number) const; // does any state carry it?
    void Restart();

    void OnEnabled() override;
    void OnDisabled() override;
    void Step(float seconds); // the runtime's

private:
    struct Parameter
    {
        std::string Name;
        int Value = 0;
        bool IsTrigger = false;
    };
    std::vector<Parameter> _parameters;
    const AnimatorData* _data = nullptr;
    std::vector<AnimatedPart> _parts;
    int _state = -1;  // none before the first step
    int _wanted = -1; // by Play
    float _time = 0;
    std::size_t _nextCall = 0;
    int _restarts = 0;
    bool _rests = false; // until a parameter changes
    std::size_t _place = 0;

    bool Bind();
    void Set(std::string_view name, int value, bool isTrigger);
    const Parameter* Find(std::string_view name) const;
    bool Holds(const AnimatorData::Condition& condition) const;
    bool UsesTrigger(const AnimatorData::Way& way) const;
    const AnimatorData::Way* FindWay() const;
    void UseUpTriggers(const AnimatorData::Way& way);
    bool LeadOn();
    void Enter(int state);
    void Report(const Action<int>& listeners);
    float Advance(float seconds);
    void MakeCalls();
    void Call(const AnimatorData::Call& call);
    void Pose(int state);
    bool WasInterrupted(int restarts) const;
    static void StepAll();
    static void PoseNewcomers();
    static const bool _isStepped;

    FIELDS(States, Speed, UsesRealTime)
    OPERATIONS(SetTrigger, Play, Restart)
};

template <>
struct AssetSource<AnimatorData>
{
    static const AnimatorData* Find(const std::string& name);
    static bool Exists(const std::string& name) { return Assets::Exists("animators/" + name + ".json"); }
};
