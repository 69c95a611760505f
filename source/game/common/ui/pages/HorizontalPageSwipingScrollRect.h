#pragma once

#include "engine/interface/ScrollView.h"

#include <string>
#include <vector>

class Animator;
class CanvasGroup;

namespace Common
{
class BasePageController;
class MainMenuPageButton;

// The strip of the main menu's pages. The player turns them by a swipe or by the buttons of the bottom bar; a highlight
// glides along under the buttons. The home page, in the middle, rests at x = 0.
class HorizontalPageSwipingScrollRect : public ScrollView
{
public:
    static inline const std::string BUTTON_SELECTED_ANIMATION_NAME = "Selected";
    static inline const std::string BUTTON_SELECTED_IMMEDIATELY_ANIMATION_NAME = "SelectedImmediately";
    static inline const std::string BUTTON_DESELECTED_ANIMATION_NAME = "Deselected";

    void GoToPage(int nextPage);
    void GoToPageImmediate(int nextPage, bool playSound);

    // While the toggle is disabled, the other two change nothing.
    void EnableSwipe();
    void DisableSwipe(); // during a drag: the strip glides to the nearest page
    void EnableSwipeToggle() { _canToggleSwipe = true; }
    void DisableSwipeToggle() { _canToggleSwipe = false; }

    bool IsOnStartingPage() const { return _currentPage == _startingPageIndex; }
    bool IsSwipeSettled() const { return _timeInCurrentSwipe >= _swipeTime; }
    const std::vector<Ref<BasePageController>>& Pages() const { return _pages; }
    std::string GetCurrentPageName() const;

    virtual std::string PageNumberToString(int page) const;
    virtual void OnPageSwitch(const std::string& previousPage, const std::string& currentPage);
    virtual void SetUpMainMenuButtons();

    Claim ClaimDrag(Vector2 way) const override;
    void BeginDrag(Vector2 position) override;
    void ContinueDrag(Vector2 position, Vector2 movement) override;
    void EndDrag(Vector2 position, Vector2 lastMovement) override;
    void OnStarted() override;
    void Update() override;
    void LateUpdate() override {}

private:
    static constexpr float NoSwipe = 2147483648.0f;

    float _dragDeltaThreshold = 10; // screen pixels in the last step of a drag that make it a flick
    float _swipeTime = 0.25f;
    std::string _swipeCurve = "linear";
    float _bottomButtonInactiveSize = 197;
    int _bottomButtonsSpacingAmount = 3;
    std::string _bottomButtonsSFX = "button_click";
    std::vector<Ref<BasePageController>> _pages;
    Ref<BasePageController> _startingPage;
    std::vector<Ref<Animator>> _bottomButtonAnimators;
    std::vector<Ref<Animator>> _bottomButtonBackingAnimators;
    Ref<Rectangle> _bottomButtonsSlider;
    Ref<CanvasGroup> _bottomButtonsGraphicRaycaster;
    std::vector<Ref<MainMenuPageButton>> _bottomButtons;

    Vector2 _currentPosition;
    Vector2 _targetPosition;
    Vector2 _currentButtonsSliderPosition;
    Vector2 _targetButtonsSliderPosition;
    float _timeInCurrentSwipe = NoSwipe;
    float _frameBeforeReleaseDeltaX = 0;
    bool _swipeEnabled = true;
    bool _canToggleSwipe = true;
    int _startingPageIndex = 2;
    int _leftmostPage = 0;
    int _rightmostPage = 4;
    int _previousPage = 2;
    int _currentPage = 2;
    bool _swipeWasHorizontal = false;
    mutable Vector2 _dragWay; // in which the finger set out

    BasePageController* PageAt(int page) const;
    float PageWidth() const;
    float SliderStep() const;
    void ShowOnly(int page);
    void DisableAllInput();
    void SetBottomBarInput(bool enabled);
    void TurnTo(int page);
    void StartGlide();
    void ArriveAtPage();
    void TellFocus(int previous, int current);
    void AnimateButtons(int previous, int current);
    void PlaySound() const;

    FIELDS_OF(ScrollView, _dragDeltaThreshold, _swipeTime, _swipeCurve, _bottomButtonInactiveSize,
              _bottomButtonsSpacingAmount, _bottomButtonsSFX, _pages, _startingPage, _bottomButtonAnimators,
              _bottomButtonBackingAnimators, _bottomButtonsSlider, _bottomButtonsGraphicRaycaster, _bottomButtons)
    WATCH(_currentPage, _timeInCurrentSwipe, _swipeEnabled)
    OPERATIONS(GoToPage)
};
}
