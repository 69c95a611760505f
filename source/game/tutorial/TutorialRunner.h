/*
 * Holds the canvases of a tutorial and the parent objects for its parts, and hands them out
 * through plain getters. The references come in through FIELDS, not from code in the class, which
 * itself only sorts and switches the canvases.
 */
#pragma once

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"

#include <array>

namespace Common::TutorialKit
{
// Only declared here, so code that uses what DarkenedBackground returns has to include the header
// of this type itself.
class TutorialDarkBackground;

// The canvases of one running tutorial: the darkness with its windows, what is shown before it, and what can be tapped
// whatever else happens.
class TutorialRunner : public Component
{
public:
    // Takes up three orders in a row, from sortOrder to sortOrder + 2; what should lie above them
    // on the same layer needs a higher one.
    void Init(int sortOrder, const std::string& sortingLayerName);
    void ToggleRaycasters(bool enabled); // whether the tutorial keeps touches from the interface behind it
    // The canvas for absolute clickables is not asked for, since the runner does without it.
    bool HasCanvases() const { return _mainCanvas && _gameElementHighlightCanvas; }

    Canvas* MainCanvas() const { return _mainCanvas; }
    Object* StagesParent() const { return _stagesParent; }
    Object* DefaultCutoutsParent() const { return _defaultCutoutsParent; }
    Object* GameObjectCutoutsParent() const { return _gameObjectCutoutsParent; }
    Object* ArrowsParent() const { return _arrowsParent; }
    Object* PopupsParent() const { return _popupsParent; }
    Object* GesturesParent() const { return _gesturesParent; }
    Object* BackgroundGraphicsParent() const { return _backgroundGraphicsParent; }
    Object* ForegroundGraphicsParent() const { return _foregroundGraphicsParent; }
    const Ref<TutorialDarkBackground>& DarkenedBackground() const { return _darkenedBackground; }
    Object* CopiedOverlaysParent() const { return _copiedOverlaysParent; }
    Object* SkipButtonParent() const { return _skipButtonParent; }

    // Sets the state anew each time, so a canvas that other code has disabled is enabled again
    // here once the level frame is closed.
    void LateUpdate() override;

private:
    Ref<Canvas> _mainCanvas;
    Ref<CanvasGroup> _mainCanvasRaycaster;
    Ref<Canvas> _gameElementHighlightCanvas;
    Ref<CanvasGroup> _gameElementHighlightCanvasRaycaster;
    Ref<Canvas> _absoluteClickablesCanvas;
    Ref<Object> _stagesParent;
    Ref<Object> _defaultCutoutsParent;
    Ref<Object> _gameObjectCutoutsParent;
    Ref<Object> _arrowsParent;
    Ref<Object> _popupsParent;
    Ref<Object> _gesturesParent;
    Ref<Object> _backgroundGraphicsParent;
    Ref<Object> _foregroundGraphicsParent;
    Ref<TutorialDarkBackground> _darkenedBackground;
    Ref<Object> _copiedOverlaysParent;
    Ref<Object> _skipButtonParent;

    // Init hands out its orders along this array, so changing its sequence changes which canvas
    // covers which.
    std::array<Canvas*, 3> GetCanvases() const; // the farthest first; any may be missing

    // A new reference has to be listed here as well, or it stays empty.
    FIELDS(_mainCanvas, _mainCanvasRaycaster, _gameElementHighlightCanvas, _gameElementHighlightCanvasRaycaster,
           _absoluteClickablesCanvas, _stagesParent, _defaultCutoutsParent, _gameObjectCutoutsParent, _arrowsParent,
           _popupsParent, _gesturesParent, _backgroundGraphicsParent, _foregroundGraphicsParent, _darkenedBackground,
           _copiedOverlaysParent, _skipButtonParent)
};
}
