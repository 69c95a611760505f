/*
 * Checks a request against the content's list and the manager's answer, then hands listeners and
 * config to the manager and loads the tutorial. Both StartTutorial versions end in Start, which
 * counts on its callers for an existing manager. A request that fails a check is dropped silently,
 * and its listeners are not registered.
 */
#include "TutorialHook.h"

#include "TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::TutorialKit::TutorialHook)

namespace Common::TutorialKit
{
void TutorialHook::StartTutorial(int level, const Action<>& beginEvent, const Action<>& endEvent,
                                 const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks,
                                 const std::optional<TutorialDynamicConfig>& dynamicConfig) const
{
    if (!TutorialManager::Instance)
        return;
    // The manager picks the name, and the list has to hold it with this very level: with A and B
    // both listed for level 3, either may start, but one listed only for level 4 does not.
    const std::string name = TutorialManager::Instance->GetRunnableTutorialNameByLevel(level, TutorialStartType::HOOK);
    const bool isListed = std::ranges::any_of(_tutorialInfos, [&](const TutorialLevelNameInfo& info)
                                              { return info.RunLevel == level && info.Name == name; });
    if (!name.empty() && isListed)
        Start(name, beginEvent, endEvent, onFlagCompleteEvent, useManagerForMouseOverChecks, dynamicConfig);
}

void TutorialHook::StartTutorial(const std::string& name, const Action<>& beginEvent, const Action<>& endEvent,
                                 const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks,
                                 const std::optional<TutorialDynamicConfig>& dynamicConfig) const
{
    if (name.empty() || !TutorialManager::Instance ||
        !TutorialManager::Instance->HasRunnableTutorialWithName(name, TutorialStartType::HOOK))
        return;
    // By name, the level in the list does not matter.
    if (std::ranges::any_of(_tutorialInfos, [&](const TutorialLevelNameInfo& info) { return info.Name == name; }))
        Start(name, beginEvent, endEvent, onFlagCompleteEvent, useManagerForMouseOverChecks, dynamicConfig);
}

void TutorialHook::Start(const std::string& name, const Action<>& beginEvent, const Action<>& endEvent,
                         const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks,
                         const std::optional<TutorialDynamicConfig>& dynamicConfig)
{
    TutorialManager& manager = *TutorialManager::Instance;
    if (manager.IsTutorialRunning)
        return; // its listeners would hear of the wrong one
    // Listeners and config must be in place before Load, which builds the graphics and calls the
    // begin listeners before it returns. Empty actions are left out, since the manager calls its
    // listeners without a test.
    if (beginEvent)
        manager.TutorialBeginAddListener(beginEvent);
    if (endEvent)
        manager.TutorialEndAddListener(endEvent);
    if (onFlagCompleteEvent)
        manager.OnFlaggedCompleteAddListener(onFlagCompleteEvent);
    if (dynamicConfig)
        manager.SetDynamicConfig(*dynamicConfig);
    manager.Load(name, useManagerForMouseOverChecks);
}

void TutorialHook::StartFirstTutorial(const Action<>& beginEvent, const Action<>& endEvent,
                                      const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks) const
{
    // Only the level of the first entry is used, so the manager may start another tutorial listed
    // for that level.
    if (!_tutorialInfos.empty())
        StartTutorial(_tutorialInfos.front().RunLevel, beginEvent, endEvent, onFlagCompleteEvent,
                      useManagerForMouseOverChecks);
}

bool TutorialHook::IsFirstTutorialRunnable() const
{
    return TutorialManager::Instance && !_tutorialInfos.empty() &&
           !TutorialManager::Instance
                ->GetRunnableTutorialNameByLevel(_tutorialInfos.front().RunLevel, TutorialStartType::HOOK)
                .empty();
}
}
