#pragma once

#include "PageSwipingScrollRect.h"

#include "game/common/sound/SoundName.h"

#include <vector>

class Animator;
class CanvasGroup;

namespace Common
{
class BasePageController;
class MainMenuPageButton;

// The strip of the main menu's pages. The player turns them by a swipe or by the buttons of the bottom bar; a highlight
// glides along under the buttons. The home page, in the middle, rests at x = 0.
class HorizontalPageSwipingScrollRect : public PageSwipingScrollRect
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

private:
    float _bottomButtonInactiveSize = 197;
    int _bottomButtonsSpacingAmount = 3;
    SoundName _bottomButtonsSFX = "button_click";
    std::vector<Ref<BasePageController>> _pages;
    Ref<BasePageController> _startingPage;
    std::vector<Ref<Animator>> _bottomButtonAnimators;
    std::vector<Ref<Animator>> _bottomButtonBackingAnimators;
    Ref<Rectangle> _bottomButtonsSlider;
    Ref<CanvasGroup> _bottomButtonsGraphicRaycaster;
    std::vector<Ref<MainMenuPageButton>> _bottomButtons;

    Vector2 _currentButtonsSliderPosition;
    Vector2 _targetButtonsSliderPosition;
    bool _swipeEnabled = true;
    bool _canToggleSwipe = true;
    int _startingPageIndex = 2;
    int _leftmostPage = 0;
    int _rightmostPage = 4;
    int _previousPage = 2;
    int _currentPage = 2;

    BasePageController* PageAt(int page) const;
    float SliderStep() const;
    void ShowOnly(int page);
    void DisableAllInput();
    void SetBottomBarInput(bool enabled);
    void TurnTo(int page);
    void StartGlides(); // of the pages and of the highlight
    void ArriveAtPage();
    void TellFocus(int previous, int current);
    void AnimateButtons(int previous, int current);
    void PlaySound() const;

    FIELDS_OF(PageSwipingScrollRect, _bottomButtonInactiveSize, _bottomButtonsSpacingAmount, _bottomButtonsSFX, _pages,
              _startingPage, _bottomButtonAnimators, _bottomButtonBackingAnimators, _bottomButtonsSlider,
              _bottomButtonsGraphicRaycaster, _bottomButtons)
    WATCH(_currentPage, _timeInCurrentSwipe, _swipeEnabled)
    OPERATIONS(GoToPage)
};
}
