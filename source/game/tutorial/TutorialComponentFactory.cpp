/*
 * Builds the visible parts of a tutorial from their descriptions. Init must come first, because
 * the create methods take their parent objects from the runner. For elements with a target, Format
 * first fills the dynamic words into the names and texts; then the prefab is instantiated, its
 * fields are copied from the data, and the element's Init is called. A failed format ends the
 * tutorial through TutorialManager and the create method returns null, so callers must expect
 * that.
 */
#include "TutorialComponentFactory.h"

#include "TutorialArrow.h"
#include "TutorialDarkBackground.h"
#include "TutorialGesture.h"
#include "TutorialGraphic.h"
#include "TutorialHelperButton.h"
#include "TutorialHighlight.h"
#include "TutorialManager.h"
#include "TutorialPopup.h"
#include "TutorialRunner.h"
#include "TutorialStage.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialComponentFactory)

namespace Common::TutorialKit
{
namespace
{
using Words = TutorialDynamicConfig::Words;

// None, and the end of the tutorial, when the words don't fit.
std::optional<std::string> Format(const std::string& text, const Words* words, const char* kind, const char* part = "")
{
    try
    {
        return TutorialDynamicConfig::Format(text, words);
    }
    catch (const std::exception& error)
    {
        // Kind and part only shape the message: "popup" with " for text" reads "Could not create
        // popup because string formatting failed with dynamic config values for text", followed by
        // the error. The manager must exist here, as it isn't checked.
        TutorialManager::Instance->ExitFromFailure(
            fmt::format("Could not create {} because string formatting failed with dynamic config values{}. Error "
                        "message: {}",
                        kind, part, error.what()));
        return std::nullopt;
    }
}

const Words* FindWords(int stageIndex, int elementIndex, TutorialUIElementType type)
{
    // The words are found by stage, element index and kind together, so the index has to be the
    // one within its own kind of element.
    return TutorialManager::Instance->DynamicConfig().GetCurrentReplaceableUIElementTargetWords(stageIndex,
                                                                                                elementIndex, type);
}

// What all descriptions of elements share.
template <class Element, class Data>
Element& Create(const Template& prototype, Object* parent, const Data& data, std::string targetName)
{
    // The result of Get is dereferenced unchecked: the prefab must carry the Element component.
    Element& element = *Object::Create(prototype, parent).template Get<Element>();
    element.TargetName = std::move(targetName);
    element.WaitForGraphicAnimation = data.WaitForGraphicAnimation;
    // An empty camera name leaves the element's own default in place.
    if (!data.TargetCameraName.empty())
        element.TargetCameraName = data.TargetCameraName;
    return element;
}

// Shared by the highlight of the target itself and those of its children, so that all get the same
// padding, opacity and input blocking. It doesn't initialise the highlight; the two callers do
// that in different ways.
TutorialHighlight& Cut(const Template& prototype, Object* parent, const TutorialHighlightData& data,
                       std::string targetName)
{
    auto& highlight = Create<TutorialHighlight>(prototype, parent, data, std::move(targetName));
    highlight.Padding = data.Padding;
    highlight.BlockInput = data.BlockInput;
    highlight.IncludeAllChildren = data.IncludeAllChildren;
    highlight.CheckIfInView = data.CheckIfInView;
    highlight.SetOpacity(data.Opacity);
    return highlight;
}
}

void TutorialComponentFactory::Init(TutorialRunner* runner)
{
    // Kept as given and dereferenced without a check by the methods below.
    _tutorialRunner = runner;
}

TutorialStage* TutorialComponentFactory::CreateStage(int stageIndex, const TutorialStageData& data)
{
    auto* stage = Object::Create(*_stagePrefab, _tutorialRunner->StagesParent()).Get<TutorialStage>();
    // The stage gets the runner's one dark background, not a new one of its own.
    stage->Load(stageIndex, data, _tutorialRunner->DarkenedBackground());
    return stage;
}

// --- Highlights ------------------------------------------------------------------------------------------------------

TutorialHighlight* TutorialComponentFactory::CreateHighlight(int stageIndex, int elementIndex,
                                                             const TutorialHighlightData& data)
{
    const auto target =
        Format(data.TargetName, FindWords(stageIndex, elementIndex, TutorialUIElementType::HIGHLIGHT), "highlight");
    // Format has already ended the tutorial by now, and no object has been created that would need
    // removing.
    if (!target)
        return nullptr;
    auto& highlight = Cut(*_highlightPrefab, _tutorialRunner->DefaultCutoutsParent(), data, *target);
    highlight.Init();
    highlight.SetParent(_tutorialRunner->DefaultCutoutsParent(), _tutorialRunner->GameObjectCutoutsParent());
    if (data.IncludeAllChildren)
    {
        // The children are asked for only after Init and SetParent, when the highlight has been
        // set up.
        std::vector<Object*> children;
        highlight.GetChildrenObjects(children);
        CreateChildHighlights(children, highlight.GetObject(), highlight, data);
    }
    return &highlight;
}

// Walks the target's descendants depth first and ends at objects without children. Each new
// highlight is placed under that of its parent, yet all are added to the one root highlight, which
// thus knows the whole tree as a flat list.
void TutorialComponentFactory::CreateChildHighlights(const std::vector<Object*>& children, Object& highlightParent,
                                                     TutorialHighlight& rootHighlight,
                                                     const TutorialHighlightData& data)
{
    for (Object* child : children)
    {
        // The prefix is always the name in the data, not that of the parent highlight. For a
        // target "Board", a child "Row" and its child "Cell", the names are "Board_Row" and
        // "Board_Cell". Two descendants of the same name get equal names.
        auto& highlight = Cut(*_highlightPrefab, &highlightParent, data, data.TargetName + "_" + child->Name);
        // The child object is at hand, so it is passed in directly instead of going through Init
        // as the root does.
        highlight.InitialSetUp(*child);
        rootHighlight.AddChildHighlight(highlight);
        highlight.GetObject().Name = highlight.TargetName + "_Highlight";

        // A fresh list for each child, so that the recursion gets the next level only and not the
        // siblings gathered before.
        std::vector<Object*> grandchildren;
        highlight.GetChildrenObjects(grandchildren);
        CreateChildHighlights(grandchildren, highlight.GetObject(), rootHighlight, data);
    }
}

// --- Arrows, popups, gestures ----------------------------------------------------------------------------------------

TutorialArrow* TutorialComponentFactory::CreateArrow(int stageIndex, int elementIndex, const TutorialArrowData& data,
                                                     const Asset<Picture>& arrowSprite, Vector2 arrowSize)
{
    const auto target =
        Format(data.TargetName, FindWords(stageIndex, elementIndex, TutorialUIElementType::ARROW), "arrow");
    if (!target)
        return nullptr;
    auto& arrow = Create<TutorialArrow>(*_arrowPrefab, _tutorialRunner->ArrowsParent(), data, *target);
    arrow.TargetSide = data.TargetSide;
    arrow.Spacing = data.Spacing;
    // Sprite and size have to be set before Init, because the arrow's InitInternal reads them. The
    // size is also what SetToTarget measures its distance with.
    arrow.ArrowSprite = arrowSprite;
    arrow.ArrowSize = arrowSize;
    arrow.Init();
    return &arrow;
}

TutorialPopup* TutorialComponentFactory::CreatePopup(int stageIndex, int elementIndex, const TutorialPopupData& data,
                                                     const PopupPanelConfig& panelConfig)
{
    // Name and text are formatted separately, with different words, and the part in the message
    // tells which one failed. Both are done before the popup is created, so a failure leaves no
    // half-made popup behind.
    const auto target = Format(data.TargetName, FindWords(stageIndex, elementIndex, TutorialUIElementType::POPUP),
                               "popup", " for target name");
    if (!target)
        return nullptr;
    const auto text =
        Format(data.Text, TutorialManager::Instance->DynamicConfig().GetCurrentReplaceablePopupText(stageIndex),
               "popup", " for text");
    if (!text)
        return nullptr;
    auto& popup = Create<TutorialPopup>(*_popupPrefab, _tutorialRunner->PopupsParent(), data, *target);
    // The look comes from the panel configuration, the placement below from the popup's own data.
    popup.SetTextures(panelConfig.PanelImage, panelConfig.InnerPadding, panelConfig.FontKey, panelConfig.FixedFontSize);
    popup.TargetSide = data.TargetSide;
    popup.Spacing = data.Spacing;
    popup.SpacingLateral = data.SpacingLateral;
    popup.Size = panelConfig.Size;
    popup.UsePrefab = data.UsePrefab;
    popup.PopupPrefab = data.PopupPrefab;
    popup.SetPrefabText = data.SetPrefabText;
    popup.CharacterData = data.CharacterizationData;
    popup.FreeStandData = data.FreeStandData;
    popup.Init();
    // Uses the formatted text, not data.Text, which may still hold placeholders. It is set once
    // the popup has been initialised.
    popup.SetText(*text);
    return &popup;
}

TutorialGesture* TutorialComponentFactory::CreateGesture(int stageIndex, int elementIndex,
                                                         const TutorialGestureData& data,
                                                         const Asset<Picture>& gestureSprite)
{
    const Words* words = FindWords(stageIndex, elementIndex, TutorialUIElementType::GESTURE);
    const auto target = Format(data.TargetName, words, "gesture");
    // The destination is formatted only if the target worked, so a failure is reported once. The
    // single check below covers both: without a target there is no destination either.
    const auto destination = target ? Format(data.DestinationName, words, "gesture") : std::nullopt;
    if (!destination)
        return nullptr;
    // A gesture may bring its own prefab, which must carry TutorialGesture as well. The sprite is
    // chosen in the same way further down: the custom one first, then the one passed in.
    const Template& prototype = data.CustomGesturePrefab ? *data.CustomGesturePrefab : *_gesturePrefab;
    auto& gesture = Create<TutorialGesture>(prototype, _tutorialRunner->GesturesParent(), data, *target);
    gesture.DestinationName = *destination;
    gesture.AnimationType = data.AnimationType;
    gesture.AnimationSetting = data.AnimationSetting;
    gesture.Duration = data.Duration;
    gesture.HideTime = data.HideTime;
    gesture.SizeDelta = data.SizeDelta;
    gesture.Side = data.Side;
    gesture.Offset = data.Offset;
    gesture.GestureSprite = data.CustomSprite ? data.CustomSprite : gestureSprite;
    gesture.Init();
    return &gesture;
}

// --- For the whole tutorial ------------------------------------------------------------------------------------------

TutorialGraphic* TutorialComponentFactory::CreateGraphic(const TutorialGraphicData& data,
                                                         const TutorialDynamicConfig::Graphics& configurableGraphics)
{
    // A description without a prefab is no error: it gives null and the tutorial goes on.
    if (!data.TutorialGraphicPrefab)
        return nullptr;
    Object* parent =
        data.IsInForeground ? _tutorialRunner->ForegroundGraphicsParent() : _tutorialRunner->BackgroundGraphicsParent();
    auto* graphic = Object::Create(*data.TutorialGraphicPrefab, parent).Get<TutorialGraphic>();
    // Here a prefab without the TutorialGraphic component is tolerated. Its object is still
    // created under the chosen parent, but it isn't set up and the caller gets null.
    if (graphic)
        graphic->SetUp(data.Config.Get(), configurableGraphics);
    return graphic;
}

TutorialHelperButton* TutorialComponentFactory::CreateSkipButton(const Template& prototype, const Action<>& onClick)
{
    auto* button = Object::Create(prototype, _tutorialRunner->SkipButtonParent()).Get<TutorialHelperButton>();
    // Unlike for a graphic, the component is required: a prototype without TutorialHelperButton
    // would be a null dereference here.
    button->Init(onClick);
    return button;
}
}
