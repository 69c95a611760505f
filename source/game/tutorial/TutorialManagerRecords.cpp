// What the player has learned, and what is reported of it.

#include "TutorialManager.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/ProgressionHandler.h"

#include <fmt/ranges.h>
#include <algorithm>
#include <ranges>

namespace Common::TutorialKit
{
namespace
{
// Empty pieces stay.
std::vector<std::string> Split(std::string_view list)
{
    // "A,,B" gives "A", an empty name and "B"; an empty list gives no names.
    std::vector<std::string> names;
    for (const auto part : std::views::split(list, TutorialManager::SAVE_STRING_DELIMITER))
        names.emplace_back(part.begin(), part.end());
    return names;
}
}

// Takes the first tutorial that fits both level and start type. If that one is completed the
// answer is "", even if a later entry fits as well. Repeateable is not asked here:
// RememberAsLearned leaves such tutorials out of the list, so they stay runnable.
std::string TutorialManager::GetRunnableTutorialNameByLevel(int level, TutorialStartType startType,
                                                            const std::string& descriptionsPath) const
{
    const TutorialScriptableObject* descriptions = GetDescriptionsFromPath(descriptionsPath);
    if (!descriptions)
        return "";
    const auto found =
        std::ranges::find_if(descriptions->Tutorials, [&](const TutorialData& tutorial)
                             { return tutorial.RunLevel == level && tutorial.TutorialStartType == startType; });
    if (found == descriptions->Tutorials.end())
    {
        // An empty path stands for the descriptions of the scene, so the warning names those
        // instead.
        Log::Warning("{}Tutorial for Level {} was not found in {} with start type of {}. Tutorial is not runnable",
                     LOG_CODE, level, descriptionsPath.empty() ? _descriptionsName : descriptionsPath,
                     NameOf(startType));
        return "";
    }
    if (!IsTutorialCompleted(found->Name, descriptions))
        return found->Name;
    Log::Warning("{}Tutorial {} is already completed. Is not runnable", LOG_CODE, found->Name);
    return "";
}

bool TutorialManager::HasRunnableTutorialWithName(const std::string& tutorialName, TutorialStartType startType,
                                                  const std::string& descriptionsPath, bool ignoreWarning) const
{
    const TutorialScriptableObject* descriptions = GetDescriptionsFromPath(descriptionsPath);
    // With an empty _tutorialDataDict the answer is false, even when descriptionsPath leads to
    // descriptions of its own.
    if (_tutorialDataDict.empty() || !descriptions)
        return false;
    const bool exists =
        std::ranges::any_of(descriptions->Tutorials, [&](const TutorialData& tutorial)
                            { return tutorial.Name == tutorialName && tutorial.TutorialStartType == startType; });
    if (!exists)
        Log::Info("No tutorial found with name {} and type {}", tutorialName, NameOf(startType));
    // Settles two cases at once: an unknown name returns false, a known one not yet completed
    // returns true. What is left is completed, and ignoreWarning silences only the message for
    // that case.
    if (!exists || !IsTutorialCompleted(tutorialName, descriptions))
        return exists;
    if (!ignoreWarning)
        Log::Warning("{}Tutorial {} is already completed. Is not runnable", LOG_CODE, tutorialName);
    return false;
}

bool TutorialManager::IsLearned(const std::string& tutorialName) const
{
    const TutorialData* tutorial = FindTutorial(tutorialName);
    // A repeatable tutorial never counts as learned, even if its name stands in the saved list.
    return tutorial && !tutorial->Repeateable && IsTutorialCompleted(tutorialName, _tutorialDescriptions);
}

bool TutorialManager::IsTutorialCompleted(const std::string& tutorialName,
                                          const TutorialScriptableObject* descriptions) const
{
    // The descriptions are only tested for null; the name is not looked up in them. There is one
    // saved list for all descriptions, so two tutorials of the same name share one record. An
    // empty name is refused here because Split can leave empty pieces in the set.
    return descriptions && !tutorialName.empty() && GetCompletedTutorialsHashSet().contains(tutorialName);
}

std::string TutorialManager::GetAllTutorialsCompleted() const
{
    return Preferences::GetText(ALL_TUTORIALS_COMPLETED);
}

void TutorialManager::SetAllTutorialsCompleted(const std::string& value)
{
    // Replaces the whole list, so whoever adds a name has to pass the known ones along, as
    // AddCompletedTutorial does.
    Preferences::SetText(ALL_TUTORIALS_COMPLETED, value);
}

std::set<std::string> TutorialManager::GetCompletedTutorialsHashSet() const
{
    const std::string list = GetAllTutorialsCompleted();
    if (list.empty())
        return {};
    const std::vector<std::string> names = Split(list);
    // The set drops order and duplicates. It serves for lookups; DebugResetSpecificTutorials works
    // on the split list instead, to write the rest back in its old order.
    return {names.begin(), names.end()};
}

void TutorialManager::AddCompletedTutorial(const std::string& tutorialName)
{
    if (IsTutorialCompleted(tutorialName, _tutorialDescriptions))
        return;
    const std::string known = GetAllTutorialsCompleted();
    // "Level1" followed by "Level2" is saved as "Level1,Level2", and the first name gets no
    // delimiter before it. A tutorial's name must not contain the delimiter itself, or Split would
    // take it for two names.
    SetAllTutorialsCompleted(known.empty() ? tutorialName : known + SAVE_STRING_DELIMITER + tutorialName);
}

void TutorialManager::RememberAsLearned(const TutorialData& tutorial)
{
    // A repeatable tutorial leaves no record, which is what lets it be told again.
    if (tutorial.Repeateable)
        return;
    Log::Info("{}Completed Tutorial {}", LOG_CODE, tutorial.Name);
    AddCompletedTutorial(tutorial.Name);
}

// Takes names out of the saved list: "A,B,C" without "B" becomes "A,C". Names that are not in the
// list are passed over, and when none remain the list becomes empty, which is read as nothing
// completed.
void TutorialManager::DebugResetSpecificTutorials(const std::string& tutorialsToReset)
{
    const std::string known = GetAllTutorialsCompleted();
    if (known.empty())
        return;
    std::vector<std::string> names = Split(known);
    std::string unwanted = tutorialsToReset;
    // Lets the request be written as "Level1, Level2". The letter is taken as unsigned because
    // isspace is undefined for negative values other than EOF.
    std::erase_if(unwanted, [](unsigned char letter) { return std::isspace(letter); });
    for (const std::string& name : Split(unwanted))
        if (const auto found = std::ranges::find(names, name); found != names.end())
            names.erase(found);
    SetAllTutorialsCompleted(fmt::format("{}", fmt::join(names, std::string(1, SAVE_STRING_DELIMITER))));
    Log::Info("{}Reset {}. Now Completed Tutorials: {}", LOG_CODE, unwanted, GetAllTutorialsCompleted());
}

// --- Reports ---------------------------------------------------------------------------------------------------------

namespace
{
// The game and level under which an analytics event is filed.
struct ReportContext
{
    std::string Game;
    int Level;
};

// None outside a mode, unless the tutorial brings a name for it.
std::optional<ReportContext> FindContext(const TutorialManager& manager, const TutorialData& tutorial)
{
    const auto game = manager.GetGameType();
    // A context is also the promise that AnalyticsManager::Instance exists: SendStageEvent and
    // SendCompleteEvent use it without a further test.
    if (!game || !AnalyticsManager::Instance)
        return std::nullopt;
    // With no mode there is no progress to count from, so the level comes from the tutorial's own
    // data.
    if (!CoreKit::GameModeRuntimeManager::PeekMode())
        return ReportContext{*game, tutorial.RunLevel};
    // The level being played is the one after those completed: 4 completed levels report level 5.
    // Without a ProgressionHandler it is level 1.
    const int completed = ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLevelsCompleted(*game) : 0;
    return ReportContext{*game, completed + 1};
}
}

// Tells the listeners added by AddAnalyticsListener, and needs neither a game type nor an
// AnalyticsManager. The index comes from the manager and not from the stage passed in, so the two
// have to match when this is called; AdvanceStage raises the index first.
void TutorialManager::SendNotice(const TutorialData& tutorial, const TutorialStageData* stage, TutorialState state)
{
    // Without a stage a default trigger fills the text, so listeners get the same layout in either
    // case.
    const Common::TutorialKit::TriggerNextStageAction trigger =
        stage ? stage->TriggerNextStageAction : Common::TutorialKit::TriggerNextStageAction{};
    _analyticsDelegate(tutorial.Name,
                       fmt::format("Trigger to advance from stage number {} is {}\nTrigger button name is: {}\n"
                                   "Trigger game action number is: {}",
                                   _stageIndex, NameOf(trigger.TriggerType), trigger.TargetTriggerName,
                                   trigger.GameActionNumber),
                       _stageIndex, state);
}

// Reports the stage under the current _stageIndex. AdvanceStage therefore sends the end before it
// raises the index and the start after: leaving stage 2 sends complete for 2, then start for 3.
void TutorialManager::SendStageEvent(bool isStart) const
{
    const auto context = FindContext(*this, *_currTutorial);
    if (!context)
        return;
    AnalyticsManager& analytics = *AnalyticsManager::Instance;
    if (isStart)
        analytics.SendTutorialStageStart(context->Game, context->Level, _currTutorial->Name, _stageIndex);
    else
        analytics.SendTutorialStageComplete(context->Game, context->Level, _currTutorial->Name, _stageIndex);
}

void TutorialManager::SendCompleteEvent() const
{
    const auto context = FindContext(*this, *_currTutorial);
    if (!context)
        return;
    AnalyticsManager::Instance->SendTutorialComplete(context->Game, context->Level, _currTutorial->Name);
    // This tutorial sends a second event on top of the usual one, and likewise only when there is
    // a context.
    if (_currTutorial->Name == FTUE_TUTORIAL_NAME)
        AnalyticsManager::Instance->SendFTUEComplete();
}
}
