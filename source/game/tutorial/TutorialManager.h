#pragma once

#include "engine/Component.h"

#include <functional>
#include <string>

enum class TutorialStartType
{
    IMMEDIATE, // as soon as its scene is ready
    HOOK       // when something asks for it
};

// Leads the player through a tutorial. Scenes without one have no instance.
class TutorialManager : public Component
{
public:
    static inline Ref<TutorialManager> Instance;

    bool IsTutorialRunning = false;
    void Initialize(const std::string& /*descriptions*/) {}
    // "" when no tutorial belongs to that level.
    std::string GetRunnableTutorialNameByLevel(int /*level*/, TutorialStartType /*startType*/) const { return ""; }
    bool Load(const std::string& /*name*/, bool /*useManagerForMouseOverChecks*/) { return false; } // and begin it
    void TutorialEndAddListener(const Action<>& /*listener*/) {}

    // The player has done what the stage waits for; it ends once the condition holds.
    void TriggerNextStage(int /*gameActionNumber*/, std::function<bool()> /*advanceCondition*/) {}
};
