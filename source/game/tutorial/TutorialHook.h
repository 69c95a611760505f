/*
 * Holds the list of tutorials that a dialog may start, and the ways to ask for one: by level, by
 * name, or by the level of the first entry. Requests that pass the checks end in one private step
 * that registers the listeners and loads the tutorial.
 */
#pragma once

#include "TutorialDynamicConfig.h"
#include "TutorialName.h"

#include "engine/world/Component.h"

#include <optional>

namespace Common::TutorialKit
{
struct TutorialLevelNameInfo
{
    TutorialName Name;
    int RunLevel = 0;

    FIELDS(Name, RunLevel)
};

// Lets a dialog start the tutorials that it lists, those of start type HOOK.
class TutorialHook : public Component
{
public:
    // Does nothing without a manager, or if the name it offers for the level is not listed with
    // that level.
    void StartTutorial(int level, const Action<>& beginEvent, const Action<>& endEvent,
                       const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks,
                       const std::optional<TutorialDynamicConfig>& dynamicConfig = std::nullopt) const;
    void StartTutorial(const std::string& name, const Action<>& beginEvent, const Action<>& endEvent,
                       const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks,
                       const std::optional<TutorialDynamicConfig>& dynamicConfig = std::nullopt) const;
    void StartFirstTutorial(const Action<>& beginEvent, const Action<>& endEvent, const Action<>& onFlagCompleteEvent,
                            bool useManagerForMouseOverChecks) const;
    // False without a manager or with an empty list.
    bool IsFirstTutorialRunnable() const;

private:
    std::vector<TutorialLevelNameInfo> _tutorialInfos;

    static void Start(const std::string& name, const Action<>& beginEvent, const Action<>& endEvent,
                      const Action<>& onFlagCompleteEvent, bool useManagerForMouseOverChecks,
                      const std::optional<TutorialDynamicConfig>& dynamicConfig);

    FIELDS(_tutorialInfos)
};
}
