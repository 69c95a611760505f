/*
 * Starts, ends or restarts a chosen story by key, and does nothing while there is no manager.
 */
#include "TestRunNarrative.h"

#include "NarrativeManager.h"
#include "NarrativeRunner.h"

#include "engine/interface/Input.h"

REGISTER_COMPONENT(Common::NarrativeKit::TestRunNarrative)

namespace Common::NarrativeKit
{
void TestRunNarrative::Update()
{
    NarrativeManager* stories = NarrativeManager::Instance;
    if (!stories)
        return;
    if (Input::WasKeyPressed(_debugRunKey))
    {
        // Load does not look for a running story itself, so this keeps one from starting over
        // another.
        if (stories->IsRunning())
            return;
        stories->Load(_narrativeToRun);
    }
    if (Input::WasKeyPressed(_debugForceEndKey))
        return stories->ForceEndNarrative();
    if (Input::WasKeyPressed(_debugForceRestartKey))
    {
        stories->ForceEndNarrative();
        stories->Load(_narrativeToRun);
    }
}
}
