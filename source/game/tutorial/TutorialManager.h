#pragma once

#include "engine/Component.h"

#include <functional>

// Leads the player through a tutorial. Scenes without one have no instance.
class TutorialManager : public Component
{
public:
    static inline Ref<TutorialManager> Instance;

    bool IsTutorialRunning = false;

    // The player has done what the stage waits for; it ends once the condition holds.
    void TriggerNextStage(int /*gameActionNumber*/, std::function<bool()> /*advanceCondition*/) {}
};
