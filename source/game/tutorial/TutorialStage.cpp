/*
 * Builds, shows and removes what one stage of a tutorial consists of. Load makes the elements
 * through the manager's factory and hides them. Show places those whose WaitForGraphicAnimation
 * equals its argument, so a stage with both kinds needs a call for each value. Update hides
 * everything once no highlight has a target left, and CleanUp destroys the elements together with
 * the stage. A highlight that cannot be placed, or an exception while showing, ends the whole
 * tutorial through ExitFromFailure.
 */
#include "TutorialStage.h"

#include "TutorialArrow.h"
#include "TutorialComponentFactory.h"
#include "TutorialDarkBackground.h"
#include "TutorialGesture.h"
#include "TutorialHighlight.h"
#include "TutorialManager.h"
#include "TutorialPopup.h"

#include <algorithm>

REGISTER_COMPONENT(Common::TutorialKit::TutorialStage)

namespace Common::TutorialKit
{
namespace
{
// An element at another one is named after what both belong to.
std::string NameAfter(const std::string& target, const char* kind)
{
    // From "Door_Highlight" and "_Popup" comes "Door_Highlight_Popup", and then "Door_Popup".
    return TutorialStage::RemoveSubstring(TutorialStage::RemoveSubstring(target + kind, "_Highlight"), "_Arrow");
}
}

std::string TutorialStage::RemoveSubstring(std::string startString, std::string_view substring)
{
    // Only the first occurrence goes, and a string without any comes back as it was.
    if (const std::size_t found = startString.find(substring); found != std::string::npos)
        startString.erase(found, substring.size());
    return startString;
}

// Empty references are passed over, so Hide and CleanUp, which both go through here, can cope with
// an element that is missing.
template <class Visitor>
void TutorialStage::ForEachElement(Visitor visit) const
{
    const auto visitAll = [&](const auto& elements)
    {
        for (const auto& element : elements)
            if (element)
                visit(*element);
    };
    visitAll(_highlights);
    visitAll(_arrows);
    visitAll(_popups);
    visitAll(_gestures);
}

void TutorialStage::Load(int stageIndex, const TutorialStageData& data, TutorialDarkBackground* darkenedBackground)
{
    _stageIndex = stageIndex;
    _darkenedBackground = darkenedBackground;
    if (_darkenedBackground)
        _darkenedBackground->Init(data.UseDarkenBackground, data.DarkenedBackgroundAlpha);
    // Highlights come first because the later kinds may look for them by the names they get here.
    // The chain stops at the first kind that fails, and Hide is then left out.
    if (CreateHighlights(data) && CreateArrows(data) && CreatePopups(data) && CreateGestures(data))
        Hide();
}

// Each stops where one could not be made, which has ended the tutorial.
bool TutorialStage::CreateHighlights(const TutorialStageData& data)
{
    for (const TutorialHighlightData& info : data.HighlightInfos)
    {
        // The element is added only further down, so the size is the index it will have: 0 for the
        // first.
        const int index = static_cast<int>(_highlights.size());
        TutorialHighlight* highlight = TutorialManager::Instance->Factory()->CreateHighlight(_stageIndex, index, info);
        if (!highlight)
            return false;
        // The stage can only add the wait: an element that asks for it keeps it even where the
        // stage does not.
        highlight->WaitForGraphicAnimation |= data.WaitForGraphicAnimations;
        highlight->GetObject().Name = highlight->TargetName + "_Highlight";
        _highlights.emplace_back(highlight);
    }
    return true;
}

bool TutorialStage::CreateArrows(const TutorialStageData& data)
{
    // Used without a check, so Load needs a living manager.
    const TutorialManager& manager = *TutorialManager::Instance;
    for (const TutorialArrowData& info : data.ArrowInfos)
    {
        const int index = static_cast<int>(_arrows.size());
        TutorialArrow* arrow = manager.Factory()->CreateArrow(_stageIndex, index, info, manager.Config.ArrowImage,
                                                              manager.Config.ArrowSize);
        if (!arrow)
            return false;
        arrow->WaitForGraphicAnimation |= data.WaitForGraphicAnimations;
        // NameAfter would not do here, since it would also cut the "_Arrow" just added:
        // "Door_Highlight_Arrow" has to become "Door_Arrow", not "Door".
        arrow->GetObject().Name = RemoveSubstring(arrow->TargetName + "_Arrow", "_Highlight");
        _arrows.emplace_back(arrow);
    }
    return true;
}

bool TutorialStage::CreatePopups(const TutorialStageData& data)
{
    const TutorialManager& manager = *TutorialManager::Instance;
    for (const TutorialPopupData& info : data.PopupInfos)
    {
        const int index = static_cast<int>(_popups.size());
        // An override replaces the whole panel configuration; its fields are not mixed with the
        // default ones.
        const PopupPanelConfig& panel =
            info.OverrideDefaultConfig ? info.OverrideConfig : manager.Config.PopupPanelConfig;
        TutorialPopup* popup = manager.Factory()->CreatePopup(_stageIndex, index, info, panel);
        if (!popup)
            return false;
        popup->WaitForGraphicAnimation |= data.WaitForGraphicAnimations;
        const std::string name = NameAfter(popup->TargetName, "_Popup");
        // The popup's own object becomes "Door_Popup_Parent", while SetName gives "Door_Popup" to
        // its active children.
        popup->GetObject().Name = name + "_Parent";
        popup->SetName(name);
        _popups.emplace_back(popup);
    }
    return true;
}

bool TutorialStage::CreateGestures(const TutorialStageData& data)
{
    const TutorialManager& manager = *TutorialManager::Instance;
    for (const TutorialGestureData& info : data.GestureInfos)
    {
        const int index = static_cast<int>(_gestures.size());
        TutorialGesture* gesture =
            manager.Factory()->CreateGesture(_stageIndex, index, info, manager.Config.GestureImage);
        if (!gesture)
            return false;
        gesture->WaitForGraphicAnimation |= data.WaitForGraphicAnimations;
        gesture->GetObject().Name = NameAfter(gesture->TargetName, "_Gesture");
        _gestures.emplace_back(gesture);
    }
    return true;
}

void TutorialStage::Hide()
{
    ForEachElement([](TutorialUIElement& element) { element.Hide(); });
}

void TutorialStage::Show(bool showPostGraphicAnimations)
{
    try
    {
        // The tutorial has already been ended when this fails, so the rest of the stage is not
        // shown.
        if (!ShowHighlights(showPostGraphicAnimations))
            return;
        // Unlike with highlights, the status is not looked at: an arrow, popup or gesture without
        // a target does not end the tutorial.
        const auto show = [&](const auto& elements)
        {
            for (const auto& element : elements)
                if (element->WaitForGraphicAnimation == showPostGraphicAnimations)
                    element->SetToTarget();
        };
        show(_arrows);
        show(_popups);
        show(_gestures);
        // A second pass, so that the gestures of this call have all been placed before the first
        // one plays.
        for (const Ref<TutorialGesture>& gesture : _gestures)
            if (gesture->WaitForGraphicAnimation == showPostGraphicAnimations)
                gesture->Play();
    }
    catch (const std::exception& error)
    {
        TutorialManager& manager = *TutorialManager::Instance;
        manager.ExitFromFailure(fmt::format("<color=#FD6CFD>[Tutorial Stage] </color>Could not set up Tutorial Stage. "
                                            "Quitting {} tutorial. Error Message: {}",
                                            manager.GetCurrTutorialName().value_or(""), error.what()));
    }
}

bool TutorialStage::ShowHighlights(bool showPostGraphicAnimations)
{
    for (const Ref<TutorialHighlight>& highlight : _highlights)
    {
        if (highlight->WaitForGraphicAnimation != showPostGraphicAnimations)
            continue;
        if (!ShowHighlight(*highlight))
            return false;
        // Children follow their parent, whatever their own WaitForGraphicAnimation says.
        for (const Ref<TutorialHighlight>& child : highlight->ChildHighlights)
            if (!ShowHighlight(*child))
                return false;
    }
    return true;
}

bool TutorialStage::ShowHighlight(TutorialHighlight& highlight)
{
    // Only these two statuses end the tutorial; any other lets the stage go on.
    const auto status = highlight.SetToTarget();
    if (status == TutorialUIElement::Status::OUT_OF_VIEW)
        TutorialManager::Instance->ExitFromFailure(fmt::format("Highlight {} is out of view", highlight.TargetName));
    else if (status == TutorialUIElement::Status::NO_TARGET)
        TutorialManager::Instance->ExitFromFailure(
            fmt::format("Highlight {}'s target does not exist", highlight.TargetName));
    else
        return true;
    return false;
}

// What was lit is gone: the player has used it, and watches what it does.
void TutorialStage::Update()
{
    // A stage without highlights is never hidden here, and elsewhere a single highlight that still
    // has its target keeps everything up.
    if (_highlights.empty() || std::ranges::any_of(_highlights, [](const Ref<TutorialHighlight>& highlight)
                                                   { return highlight->HasTarget(); }))
        return;
    Hide();
    // The background stays active at an alpha of 0. While the targets are gone, this and Hide run
    // again at each Update, so both have to bear repetition.
    if (IsUsingDarkenedBackground())
        _darkenedBackground->Init(true, 0); // the finger still has to wait
}

void TutorialStage::CleanUp()
{
    // The background was handed to Load from outside, so it is switched off and not destroyed with
    // the stage.
    if (_darkenedBackground)
        _darkenedBackground->ToggleActive(false);
    ForEachElement([](TutorialUIElement& element) { element.GetObject().Destroy(); });
    GetObject().Destroy();
}

bool TutorialStage::IsUsingDarkenedBackground() const
{
    // Asks for the present state, which may differ from what the stage's data wanted.
    return _darkenedBackground && _darkenedBackground->GetActiveState();
}
}
