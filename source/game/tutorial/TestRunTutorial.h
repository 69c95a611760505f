#pragma once

#include "TutorialData.h"
#include "TutorialName.h"

#include "engine/world/Component.h"

SETTINGS_ASSET(Common::TutorialKit::TutorialScriptableObject)

namespace Common::TutorialKit
{
// Notes in a scene which tutorial is being worked on.
class TestRunTutorial : public Component
{
private:
    Asset<TutorialScriptableObject> _tutorialDescriptions;
    TutorialName _tutorialToTestName;

    FIELDS(_tutorialDescriptions, _tutorialToTestName)
};
}
