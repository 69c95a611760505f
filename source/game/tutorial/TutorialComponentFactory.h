/*
 * Declares the component through which a tutorial's description becomes objects on the screen,
 * with a separate method for each kind of thing shown. The stage and element index tell which
 * entry is being made, the same numbers under which TutorialDynamicConfig keeps the words for a
 * target's name. Pictures, sizes and panel settings come in as arguments, while the templates are
 * fields of the factory itself.
 */
#pragma once

#include "TutorialDynamicConfig.h"
#include "TutorialUIElement.h"

namespace Common::TutorialKit
{
class TutorialArrow;
class TutorialGesture;
class TutorialGraphic;
class TutorialHelperButton;
class TutorialHighlight;
class TutorialPopup;
class TutorialRunner;
class TutorialStage;

// Makes what a tutorial shows, from its description and the words of whoever started it. An element whose words don't fit
// ends the tutorial, and none is returned.
class TutorialComponentFactory : public Component
{
public:
    void Init(TutorialRunner* runner);

    TutorialStage* CreateStage(int stageIndex, const TutorialStageData& data);
    TutorialHighlight* CreateHighlight(int stageIndex, int elementIndex, const TutorialHighlightData& data);
    TutorialArrow* CreateArrow(int stageIndex, int elementIndex, const TutorialArrowData& data,
                               const Asset<Picture>& arrowSprite, Vector2 arrowSize);
    TutorialPopup* CreatePopup(int stageIndex, int elementIndex, const TutorialPopupData& data,
                               const PopupPanelConfig& panelConfig);
    TutorialGesture* CreateGesture(int stageIndex, int elementIndex, const TutorialGestureData& data,
                                   const Asset<Picture>& gestureSprite);
    // Needs no stage or element index, as graphics belong to the whole tutorial. Names in
    // configurableGraphics are compared without regard to case.
    TutorialGraphic* CreateGraphic(const TutorialGraphicData& data,
                                   const TutorialDynamicConfig::Graphics& configurableGraphics);
    TutorialHelperButton* CreateSkipButton(const Template& prototype, const Action<>& onClick);

private:
    Asset<Template> _stagePrefab;
    Asset<Template> _highlightPrefab;
    Asset<Template> _arrowPrefab;
    Asset<Template> _popupPrefab;
    Asset<Template> _gesturePrefab;
    // Left out of FIELDS, unlike the templates above; Init is where a runner is handed over.
    Ref<TutorialRunner> _tutorialRunner;

    void CreateChildHighlights(const std::vector<Object*>& children, Object& highlightParent,
                               TutorialHighlight& rootHighlight, const TutorialHighlightData& data);

    FIELDS(_stagePrefab, _highlightPrefab, _arrowPrefab, _popupPrefab, _gesturePrefab)
};
}
