/*
 * Starts, skips and ends stories, and keeps the one now running in ActiveNarrative. Load finds a
 * story by name, creates its runner, hands it the listeners and then sets it up. A story that
 * finishes or is skipped tells its exit listeners, among them the manager's own, which clears
 * ActiveNarrative, while a forced end destroys the runner without telling them.
 */
#include "NarrativeManager.h"

#include "NarrativeRunner.h"

#include "engine/core/Log.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

REGISTER_COMPONENT(Common::NarrativeKit::NarrativeManager)

namespace Common::NarrativeKit
{
void NarrativeManager::OnCreated()
{
    if (Instance)
    {
        Log::Warning("{}Instance already exists. Destroying extra instance.", LOG_CODE);
        return GetObject().Destroy();
    }
    Instance = this;
    GetObject().MakePersistent();
    if (!_narrativeMeta)
        Log::Error("{}Narrative meta is missing", LOG_CODE);
}

void NarrativeManager::OnDestroyed()
{
    // An extra manager is destroyed in OnCreated, and its end must not clear the Instance that
    // belongs to the first.
    if (Instance == this)
        Instance = nullptr;
}

bool NarrativeManager::Load(const std::string& name, const Action<>& enterEvent, const Action<>& exitEvent)
{
    if (!_narrativeMeta)
    {
        Log::Error("{}Narrative meta is missing", LOG_CODE);
        return false;
    }
    const std::vector<NarrativeData>& stories = _narrativeMeta->NarrativeDatas;
    if (stories.empty())
    {
        Log::Error("{}No narrative datas set", LOG_CODE);
        return false;
    }
    // Both names are lowered, so "Intro" finds "INTRO". If two stories share a name, the first is
    // taken.
    const auto story = std::ranges::find(stories, Utilities::ToLower(name),
                                         [](const NarrativeData& data) { return Utilities::ToLower(data.Name); });
    if (story == stories.end() || !story->_narrativeRunnerObject)
        return false;

    Object& object = Object::Create(*story->_narrativeRunnerObject);
    object.Name = "NarrativeRunner_" + object.Name;
    // The result is used unchecked, so a story's template must carry a NarrativeRunner on its top
    // object.
    auto& runner = *object.Get<NarrativeRunner>();
    if (enterEvent)
        runner.AddEnterListener(enterEvent);
    if (exitEvent)
        runner.AddExitListener(exitEvent);
    Action<> onExit;
    onExit.Add(this, &NarrativeManager::OnExit);
    runner.AddExitListener(onExit);
    // Init comes after the listeners, because it lets the enter state go ahead and call them.
    runner.Init();
    ActiveNarrative = &runner;
    return true;
}

void NarrativeManager::Skip()
{
    if (ActiveNarrative)
        ActiveNarrative->OnExitComplete();
}

void NarrativeManager::ForceEndNarrative()
{
    // ActiveNarrative is emptied before the runner is destroyed, so IsRunning is false from here
    // on.
    if (const Ref<NarrativeRunner> runner = std::exchange(ActiveNarrative, nullptr))
        runner->GetObject().Destroy();
}

std::string NarrativeManager::GetSoundName(NarrativeSoundData::SoundTypes soundType) const
{
    if (_narrativeMeta)
        for (const NarrativeSoundData& sound : _narrativeMeta->DefaultSoundData)
            if (sound.SoundType == soundType)
                return sound.SfxName;
    return "";
}
}
