#pragma once

#include "engine/world/Component.h"
#include "game/narrative/NarrativeData.h"

#include <string>

namespace Common::NarrativeKit
{
// Put into a scene by hand, tells one story at the press of a key.
class TestRunNarrative : public Component
{
public:
    void Update() override;

private:
    std::string _debugRunKey = "Space";
    std::string _debugForceEndKey = "Escape";
    std::string _debugForceRestartKey = "Backspace";
    NarrativeName _narrativeToRun;

    FIELDS(_debugRunKey, _debugForceEndKey, _debugForceRestartKey, _narrativeToRun)
};
}
