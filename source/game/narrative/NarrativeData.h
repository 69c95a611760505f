/*
 * Holds the plain records that stories are built from: the settings with all stories and their
 * default sounds, and the entries that tell dialogues, graphics and backgrounds what to do in a
 * stage. Graphics and backgrounds find their entry by StageIndex, while a dialogue has a single
 * entry and is picked by its place in the runner's list. The lookup at the end tells whether the
 * settings know a story's name.
 */
#pragma once

#include "engine/animation/ParameterName.h"
#include "engine/drawing/Color.h"
#include "engine/drawing/Layers.h"
#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <algorithm>
#include <string>
#include <vector>

// Short stories as content writes them.
namespace Common::NarrativeKit
{
// Pairs a moment with its sound. Where a type is listed twice, NarrativeManager takes the first
// entry.
struct NarrativeSoundData
{
    enum class SoundTypes
    {
        ENTER,
        EXIT,
        DIALOGUE_SHOW,
        DIALOGUE_HIDE
    };
    SoundTypes SoundType = SoundTypes::ENTER;
    SoundName SfxName;

    FIELDS(SoundType, SfxName)
};
NAMES(NarrativeSoundData::SoundTypes, ENTER, EXIT, DIALOGUE_SHOW, DIALOGUE_HIDE)

struct NarrativeData
{
    std::string Name;
    Asset<Template> _narrativeRunnerObject;

    FIELDS(Name, _narrativeRunnerObject)
};

struct NarrativeScriptableObject
{
    SortingLayerName CameraLayer = "Default"; // the sorting layer of all stories
    Asset<Template> SkipButton;               // none, and they can't be skipped
    std::vector<NarrativeSoundData> DefaultSoundData;
    std::vector<NarrativeData> NarrativeDatas;

    FIELDS(CameraLayer, SkipButton, DefaultSoundData, NarrativeDatas)
};

using NarrativeName = Named<NarrativeData>; // in content/settings/Narratives.json

// ANIMATE sets off an animator trigger on dialogues and graphics but a color fade on backgrounds,
// and NONE leaves the part as it is.
enum class NarrativeComponentState
{
    NONE,
    SHOW,
    HIDE,
    ANIMATE
};
NAMES(NarrativeComponentState, NONE, SHOW, HIDE, ANIMATE)

// What a dialogue or graphic does where a stage begins and ends. Lower orders are done before higher ones begin.
struct NarrativeAnimatedComponentData
{
    int StageIndex = 0;
    bool PlaceInForeground = false;
    NarrativeComponentState StageBeginState = NarrativeComponentState::NONE;
    // Orders should follow on one another without a gap: with 0 and 2 in use, the step finds
    // nobody at 1 and ends before 2.
    int StageBeginOrder = 0;
    NarrativeComponentState StageEndState = NarrativeComponentState::NONE;
    int StageEndOrder = 0;
    ParameterName StageBeginAnimationTrigger;
    ParameterName StageEndAnimationTrigger;

    FIELDS(StageIndex, PlaceInForeground, StageBeginState, StageBeginOrder, StageEndState, StageEndOrder,
           StageBeginAnimationTrigger, StageEndAnimationTrigger)
};

struct FadeValues
{
    Color startColor;
    Color endColor;
    // Counted against the frame time. At 0 there is no fade, and the tint stays what it was.
    float Duration = 0;

    FIELDS(startColor, endColor, Duration)
};

struct NarrativeBackgroundData
{
    int StageIndex = 0;
    int Order = 0;
    NarrativeComponentState StageBeginState = NarrativeComponentState::NONE;
    NarrativeComponentState StageEndState = NarrativeComponentState::NONE;
    // Read only when the state at that end of the stage is ANIMATE.
    FadeValues FadeInValues;
    FadeValues FadeOutValues;

    FIELDS(StageIndex, Order, StageBeginState, StageEndState, FadeInValues, FadeOutValues)
};
}
SETTINGS_ASSET(Common::NarrativeKit::NarrativeScriptableObject)

template <>
struct AssetSource<Common::NarrativeKit::NarrativeData>
{
    static bool Exists(const std::string& name)
    {
        const Asset<Common::NarrativeKit::NarrativeScriptableObject> all("Narratives");
        // The name must match exactly here, and without the settings no name exists.
        return all && std::ranges::count(all->NarrativeDatas, name, &Common::NarrativeKit::NarrativeData::Name) > 0;
    }
};
