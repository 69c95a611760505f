#pragma once

#include <functional>

// How the parts of the runtime take their place in a frame without the world knowing them. Each runs once a frame, in
// this order, around the components' own hooks.
enum class Phase
{
    Services,  // answers from outside, before scene changes
    Input,     // polling, then clicks
    Physics,   // steps of 1/60 s with each component's PhysicsStep, then contacts
    Animators, // after updates and routines
    Layout,    // after late updates
    Drawing,   // after destroyed objects are gone
    Storage    // the frame's changes to the preferences are written
};

class Phases
{
public:
    // Once for each part, in its source file: AT_START(Phases::Add(Phase::Storage, &Store));
    static bool Add(Phase phase, std::function<void()> step);
    static void Run(Phase phase);
    // Called by World::Clear: the part forgets what belonged to the old world.
    static bool AddReset(std::function<void()> reset);
    static void Reset();
};
