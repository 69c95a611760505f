#pragma once

#include "engine/animation/ParameterName.h"
#include "engine/drawing/Layers.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"
#include "game/common/ui/text/FontDescriptions.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/tutorial/TutorialTargetName.h"

#include <string>
#include <vector>

// Tutorials as content writes them, in content/settings/*TutorialDescriptions.json: each is a list of stages, and each
// stage shows a few things and waits for one event. Sizes and distances are those of a screen 1080 wide.
namespace Common::TutorialKit
{
// Of a target; Free is the place of no target, or the target itself.
enum class Side
{
    Above,
    Right,
    Below,
    Left,
    Free
};
NAMES(Side, Above, Right, Below, Left, Free)

enum class TriggerType
{
    NONE,
    SCREEN_CLICK,    // a touch anywhere
    BUTTON,          // one of the named buttons or toggles
    GAME_ACTION,     // what game code reports by number
    HIGHLIGHT_CLICK, // a tap into a highlight
    MANUAL,          // game code moves on
    IMMEDIATE        // after its wait
};
NAMES(TriggerType, NONE, SCREEN_CLICK, BUTTON, GAME_ACTION, HIGHLIGHT_CLICK, MANUAL, IMMEDIATE)

enum class TutorialStartType
{
    IMMEDIATE, // as soon as its scene is ready
    HOOK       // when a dialog asks for it
};
NAMES(TutorialStartType, IMMEDIATE, HOOK)

struct TriggerNextStageAction
{
    Common::TutorialKit::TriggerType TriggerType = TriggerType::NONE;
    TutorialTargetName TargetTriggerName; // BUTTON: objects, separated by commas
    int GameActionNumber = 0;
    float WaitDuration = 0;         // from the event to the next stage
    bool UseManualAdvance = false;  // after the event, game code still has to agree
    bool CleanAfterAdvance = false; // the stage stays on the screen until the next one
    bool ConstrainClickToHighlightBounds = false;

    FIELDS(TriggerType, TargetTriggerName, GameActionNumber, WaitDuration, UseManualAdvance, CleanAfterAdvance,
           ConstrainClickToHighlightBounds)
};

// A window in the darkness, through which the player sees and touches the game. On the board the name of a tile tells its
// cell: "Tile_3_4".
struct TutorialHighlightData
{
    TutorialTargetName TargetName;
    float Padding = 0;
    bool BlockInput = false;
    bool IncludeAllChildren = false;
    std::string TargetCameraName; // who sees the target, if not the game's camera
    float Opacity = 1;
    bool CheckIfInView = false;
    bool WaitForGraphicAnimation = false;

    FIELDS(TargetName, Padding, BlockInput, IncludeAllChildren, TargetCameraName, Opacity, CheckIfInView,
           WaitForGraphicAnimation)
};

struct TutorialArrowData
{
    TutorialTargetName TargetName;
    Side TargetSide = Side::Above;
    float Spacing = 0;
    std::string TargetCameraName;
    bool WaitForGraphicAnimation = false;

    FIELDS(TargetName, TargetSide, Spacing, TargetCameraName, WaitForGraphicAnimation)
};

struct Inset
{
    int Left = 0;
    int Right = 0;
    int Top = 0;
    int Bottom = 0;

    FIELDS(Left, Right, Top, Bottom)
};

struct PopupPanelConfig
{
    Asset<Picture> PanelImage;
    Inset InnerPadding; // beside the picture's own borders
    Named<FontDescription> FontKey;
    Vector2 Size{800, 175};
    float FixedFontSize = -1; // below 0 the text fits itself

    FIELDS(PanelImage, InnerPadding, FontKey, Size, FixedFontSize)
};

struct CharacterizationComponent
{
    Asset<Picture> Image;
    Vector2 AnchorMin{0.5f, 0.5f};
    Vector2 AnchorMax{0.5f, 0.5f};
    Vector2 Pivot{0.5f, 0.5f};
    Vector2 LocalPosition{-450, 0};
    Vector2 Size{300, 300};
    Vector2 LocalScale{1, 1};
    std::string TextData;

    FIELDS(Image, AnchorMin, AnchorMax, Pivot, LocalPosition, Size, LocalScale, TextData)
};

// Who speaks: a picture, a name and the tail of a speech bubble, each of which may be left out.
struct CharacterizationData
{
    enum class CharacterizationType
    {
        None,
        Bubble,
        Nameplate,
        BubbleAndNameplate,
        Tail,
        BubbleAndTail,
        NameplateAndTail,
        All
    };
    CharacterizationType Components = CharacterizationType::None;
    CharacterizationComponent BubbleComponent;
    CharacterizationComponent NameplateComponent{.LocalPosition = {-250, 100}, .Size = {200, 75}};
    CharacterizationComponent TailComponent{.AnchorMin = {0.5f, 0},
                                            .AnchorMax = {0.5f, 0},
                                            .Pivot = {0.5f, 1},
                                            .LocalPosition = {-250, 100},
                                            .Size = {200, 75}};

    bool Has(CharacterizationType part) const { return static_cast<int>(Components) & static_cast<int>(part); }
    FIELDS(Components, BubbleComponent, NameplateComponent, TailComponent)
};
NAMES(CharacterizationData::CharacterizationType, None, Bubble, Nameplate, BubbleAndNameplate, Tail, BubbleAndTail,
      NameplateAndTail, All)

struct TutorialPopupFreeStandData
{
    Vector2 AnchorMin{0.5f, 0.5f};
    Vector2 AnchorMax{0.5f, 0.5f};
    Vector2 Pivot{0.5f, 0.5f};
    Vector2 Position;

    FIELDS(AnchorMin, AnchorMax, Pivot, Position)
};

struct TutorialPopupData
{
    TutorialTargetName TargetName;
    Side TargetSide = Side::Above;
    std::string Text;
    float Spacing = 0;
    float SpacingLateral = 0; // across the way from the target to the popup
    std::string TargetCameraName;
    bool OverrideDefaultConfig = false;
    PopupPanelConfig OverrideConfig;
    bool UsePrefab = false;
    Asset<Template> PopupPrefab; // in place of the panel
    bool SetPrefabText = false;
    Common::TutorialKit::CharacterizationData CharacterizationData;
    TutorialPopupFreeStandData FreeStandData;
    bool WaitForGraphicAnimation = false;

    FIELDS(TargetName, TargetSide, Text, Spacing, SpacingLateral, TargetCameraName, OverrideDefaultConfig,
           OverrideConfig, UsePrefab, PopupPrefab, SetPrefabText, CharacterizationData, FreeStandData,
           WaitForGraphicAnimation)
};

enum class AnimationType
{
    NONE,
    LINEAR_MOVEMENT, // from the target to the destination
    OSCILLATE,       // towards the target and back
    CUSTOM           // the template moves by itself
};
NAMES(AnimationType, NONE, LINEAR_MOVEMENT, OSCILLATE, CUSTOM)

enum class AnimationSetting
{
    LOOP,
    PING_PONG,
    ONCE_ONLY
};
NAMES(AnimationSetting, LOOP, PING_PONG, ONCE_ONLY)

struct TutorialGestureData
{
    TutorialTargetName TargetName;
    TutorialTargetName DestinationName;
    Common::TutorialKit::AnimationType AnimationType = AnimationType::NONE;
    Common::TutorialKit::AnimationSetting AnimationSetting = AnimationSetting::LOOP;
    float Duration = 0;
    float HideTime = 0; // between two movements
    Vector2 SizeDelta{100, 100};
    Common::TutorialKit::Side Side = Side::Above;
    Vector2 Offset;
    std::string TargetCameraName;
    Asset<Template> CustomGesturePrefab;
    Asset<Picture> CustomSprite;
    bool WaitForGraphicAnimation = false;

    FIELDS(TargetName, DestinationName, AnimationType, AnimationSetting, Duration, HideTime, SizeDelta, Side, Offset,
           TargetCameraName, CustomGesturePrefab, CustomSprite, WaitForGraphicAnimation)
};

struct TutorialStageData
{
    bool UseDarkenBackground = false;
    float DarkenedBackgroundAlpha = 0.6f;
    bool FlagTutorialCompletedOnExit = false; // whoever has come this far has learned it
    bool ReturnNormalInputControl = false;    // the whole interface stays usable
    bool DisableSkipButton = false;
    bool WaitForGraphicAnimations = false;
    Common::TutorialKit::TriggerNextStageAction TriggerNextStageAction;
    std::vector<TutorialHighlightData> HighlightInfos;
    std::vector<TutorialArrowData> ArrowInfos;
    std::vector<TutorialPopupData> PopupInfos;
    std::vector<TutorialGestureData> GestureInfos;

    FIELDS(UseDarkenBackground, DarkenedBackgroundAlpha, FlagTutorialCompletedOnExit, ReturnNormalInputControl,
           DisableSkipButton, WaitForGraphicAnimations, TriggerNextStageAction, HighlightInfos, ArrowInfos, PopupInfos,
           GestureInfos)
};

// What a graphic does where a stage begins or ends.
struct TutorialGraphicToggleData
{
    enum class ToggleState
    {
        SHOW,
        HIDE,
        ANIMATE
    };
    enum class StageTriggers
    {
        ON_START,
        ON_END
    };
    enum class AnimationBehaviorType
    {
        NONE,
        ADVANCE_ON_EXIT,
        ADVANCE_ON_START,
        SHOW_STAGE
    };
    ToggleState ToggleStatus = ToggleState::SHOW;
    StageTriggers StageTrigger = StageTriggers::ON_START;
    int StageIndex = 0;
    ParameterName AnimateTriggerName;
    int AnimatorStateIndex = 0;
    AnimationBehaviorType AnimationBehavior = AnimationBehaviorType::NONE;

    FIELDS(ToggleStatus, StageTrigger, StageIndex, AnimateTriggerName, AnimatorStateIndex, AnimationBehavior)
};
NAMES(TutorialGraphicToggleData::ToggleState, SHOW, HIDE, ANIMATE)
NAMES(TutorialGraphicToggleData::StageTriggers, ON_START, ON_END)
NAMES(TutorialGraphicToggleData::AnimationBehaviorType, NONE, ADVANCE_ON_EXIT, ADVANCE_ON_START, SHOW_STAGE)

struct TutorialGraphicScriptableObject
{
    bool HideOnStart = true;
    Vector2 StartPivot;
    Vector2 StartPosition;
    Vector2 StartSize;
    std::vector<TutorialGraphicToggleData> ToggleData;

    FIELDS(HideOnStart, StartPivot, StartPosition, StartSize, ToggleData)
};
}
SETTINGS_ASSET(Common::TutorialKit::TutorialGraphicScriptableObject)

namespace Common::TutorialKit
{
struct TutorialGraphicData
{
    Asset<Template> TutorialGraphicPrefab;
    Asset<TutorialGraphicScriptableObject> Config;
    bool IsInForeground = false;

    FIELDS(TutorialGraphicPrefab, Config, IsInForeground)
};

struct TutorialData
{
    std::string Name;
    int RunLevel = 0;         // in the menu: how many levels are completed
    TutorialTargetName About; // what in a level it explains, at the first level that has it; RunLevel is the earliest
    std::string CustomGameModeName; // for reports from outside a mode; empty for none
    bool Repeateable = true;        // never counts as learned
    Common::TutorialKit::TutorialStartType TutorialStartType = TutorialStartType::IMMEDIATE;
    std::string SpecificCameraName;
    std::vector<TutorialStageData> StageInfos;
    std::vector<TutorialGraphicData> GraphicInfos; // stay for the whole tutorial

    FIELDS(Name, RunLevel, About, CustomGameModeName, Repeateable, TutorialStartType, SpecificCameraName, StageInfos,
           GraphicInfos)
};

struct TutorialConfigData
{
    std::string CameraName = "main";
    int CanvasSortOrder = 40;
    SortingLayerName TargetSortingLayer = "Default";
    Vector2 PopupConstraintsX{0, 1}; // shares of the screen that popups stay within
    Vector2 PopupConstraintsY{0, 1};
    Asset<Picture> ArrowImage; // points to the right
    Vector2 ArrowSize{180, 144};
    Common::TutorialKit::PopupPanelConfig PopupPanelConfig;
    Asset<Picture> GestureImage; // points up
    float TimeToRead = 0; // before a touch anywhere ends a stage: the finger may have been on its way to the game

    FIELDS(CameraName, CanvasSortOrder, TargetSortingLayer, PopupConstraintsX, PopupConstraintsY, ArrowImage, ArrowSize,
           PopupPanelConfig, GestureImage, TimeToRead)
};

struct TutorialScriptableObject
{
    Common::TutorialKit::TutorialConfigData TutorialConfigData;
    std::vector<TutorialData> Tutorials;

    FIELDS(TutorialConfigData, Tutorials)
};
}
