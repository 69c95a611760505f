#pragma once

#include "engine/world/Component.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

enum class TutorialStartType
{
    IMMEDIATE, // as soon as its scene is ready
    HOOK       // when something asks for it
};

// What a stage points at. On the board the name of a tile tells its cell: "Tile_3_4".
struct TutorialHighlightData
{
    std::string TargetName;
    bool BlockInput = false;
};

// Leads the player through a tutorial. Scenes without one have no instance; this one alone has no tutorials.
class TutorialManager : public Component
{
public:
    static inline Ref<TutorialManager> Instance;

    bool IsTutorialRunning = false;
    Ref<Object> CopiedOverlaysParent; // for parts of the interface that shall be seen above the darkened screen

    virtual void Initialize(const std::string& /*descriptions*/) {}
    // "" when no tutorial belongs to that level.
    virtual std::string GetRunnableTutorialNameByLevel(int /*level*/, TutorialStartType /*startType*/) const
    {
        return "";
    }
    // Begins it; false when there is no such tutorial.
    virtual bool Load(const std::string& /*name*/, bool /*useManagerForMouseOverChecks*/) { return false; }
    virtual void DoManualAdvance() {}

    // All of them hear of one tutorial only.
    virtual void TutorialBeginAddListener(const Action<>& /*listener*/) {}
    virtual void TutorialEndAddListener(const Action<>& /*listener*/) {}
    virtual void TutorialStageStartAddListener(int /*stageIndex*/, const Action<>& /*listener*/) {}
    virtual void AddTutorialFailedListener(const Action<>& /*listener*/) {}

    // The player has done what the stage waits for; it ends once the condition holds.
    virtual void TriggerNextStage(int /*gameActionNumber*/, std::function<bool()> /*advanceCondition*/) {}
    virtual int GetGameActionTriggerValue() const { return -1; }          // what it waits for; -1 for nothing
    virtual std::string GetButtonActionTriggerName() const { return ""; } // or the button
    virtual int GetCurrStageIndex() const { return 0; }
    virtual std::optional<std::vector<TutorialHighlightData>> GetCurrStageHighlightDatas() const { return {}; }
    virtual bool MouseOverHighlight() { return true; } // whether a touch may reach the game
};
