#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"
#include "game/common/ui/motion/Curve.h"

class InputField;
class Rectangle;

namespace Common
{
// The panel with which a developer moves between levels, and wins or loses them, while a mode runs.
class InGameDebugController : public Component
{
public:
    void OnStarted() override;
    virtual void SlideOutUI();
    void SlideInUI();
    void AnimateDebugPanel(); // in or out
    void OpenLevelSelect();   // or closes it

    void GoToPreviousLevel();
    void GoToNextLevel();
    void LoadLevel(); // the one typed in
    void ReloadLevel();
    void WinLevel();
    void LoseLevel();

protected:
    void Slide(const Ref<Rectangle>& panel, Vector2 from, Vector2 to);

    FIELDS(_uiInOutCurve, _slideTime, _debugPanel, _levelSelectPanel, _levelSelectInput)
    OPERATIONS(AnimateDebugPanel, OpenLevelSelect, GoToPreviousLevel, GoToNextLevel, LoadLevel, ReloadLevel, WinLevel,
               LoseLevel)

private:
    CurveName _uiInOutCurve; // see Easing.h; "" is a straight line
    float _slideTime = 0.5f;
    Ref<Rectangle> _debugPanel;
    Ref<Rectangle> _levelSelectPanel;
    Ref<InputField> _levelSelectInput;

    bool _panelOpen = false;
    bool _levelSelectPanelOpen = false;
    Vector2 _debugPanelStartPosition;
    Vector2 _debugPanelTargetPosition;
    Vector2 _levelSelectPanelStartPosition;
    Vector2 _levelSelectPanelTargetPosition;
    std::string _activeGameMode;
    int _numLevelsCompleted = 0;

    Routine SlideUICoroutine(Ref<Rectangle> panel, Vector2 from, Vector2 to);
    void PlayLevelAfter(int levelsCompleted); // if there is such a level

    WATCH(_panelOpen, _levelSelectPanelOpen, _numLevelsCompleted)
};
}
