/*
 * Turns the strip of pages by button, by call or by drag. GoToPage and EndDrag set the new target
 * with TurnTo, start the timer with StartGlides and leave the movement to Update, which carries
 * strip and highlight along until the time is up and then tidies up the pages. GoToPageImmediate
 * does all of it in one call. _currentPage changes when a turn begins, not when it ends, and
 * _previousPage holds where it came from. OnStarted must run first, since each target is counted
 * from the starting index found there.
 */
#include "HorizontalPageSwipingScrollRect.h"

#include "BasePageController.h"
#include "MainMenuPageButton.h"

#include "engine/animation/Animator.h"
#include "engine/interface/CanvasGroup.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/sound/SoundManager.h"

#include <algorithm>
#include <array>

REGISTER_COMPONENT(Common::HorizontalPageSwipingScrollRect)

namespace Common
{
namespace
{
Animator* AnimatorAt(const std::vector<Ref<Animator>>& animators, int page)
{
    // Null for a page without an animator, so the lists may be shorter than the pages.
    return page >= 0 && page < static_cast<int>(animators.size()) ? animators[static_cast<std::size_t>(page)].Get()
                                                                  : nullptr;
}
}

void HorizontalPageSwipingScrollRect::OnStarted()
{
    // Y keeps this value from here on, as TurnTo changes only X.
    _currentPosition = _targetPosition = Content->GetAnchoredPosition();
    const auto start = std::ranges::find(_pages, _startingPage);
    // A starting page that is not in the list counts as the first.
    _startingPageIndex = start == _pages.end() ? 0 : static_cast<int>(start - _pages.begin());
    _previousPage = _currentPage = _startingPageIndex;
    _leftmostPage = 0;
    _rightmostPage = static_cast<int>(_pages.size()) - 1;
    for (const auto* animators : {&_bottomButtonAnimators, &_bottomButtonBackingAnimators})
        if (Animator* animator = AnimatorAt(*animators, _currentPage))
            animator->Play(BUTTON_SELECTED_IMMEDIATELY_ANIMATION_NAME);
    if (_bottomButtonsSlider)
        _currentButtonsSliderPosition = _targetButtonsSliderPosition = _bottomButtonsSlider->GetAnchoredPosition();
    SetUpMainMenuButtons();
    // Has to come before ShowOnly, which opens the input of one page but does not close that of
    // the others.
    DisableAllInput();
    ShowOnly(_currentPage);
}

void HorizontalPageSwipingScrollRect::SetUpMainMenuButtons()
{
    for (MainMenuPageButton* button : _bottomButtons)
        if (button)
            button->Init(MainMenuPageButton::State::UNLOCKED,
                         [self = Ref<HorizontalPageSwipingScrollRect>(this)](int page) { self->GoToPage(page); }, {});
}

// Turning a page.

void HorizontalPageSwipingScrollRect::GoToPage(int nextPage)
{
    // PageAt also turns away an index outside the strip.
    if (nextPage == _currentPage || !PageAt(nextPage))
        return;
    DisableAllInput();
    TurnTo(nextPage);
    StartGlides();
    TellFocus(_previousPage, _currentPage);
    AnimateButtons(_previousPage, _currentPage);
    PlaySound();
    // The strip passes over the pages in between, so they must be visible too: from 0 to 3 it
    // shows 0, 1, 2 and 3. ShowOnly hides them again on arrival.
    const auto [first, last] = std::minmax(_previousPage, _currentPage);
    for (int page = first; page <= last; ++page)
        PageAt(page)->ShowPage();
}

void HorizontalPageSwipingScrollRect::GoToPageImmediate(int nextPage, bool playSound)
{
    if (nextPage == _currentPage || !PageAt(nextPage))
        return;
    DisableAllInput();
    TurnTo(nextPage);
    TellFocus(_previousPage, _currentPage);
    AnimateButtons(_previousPage, _currentPage);
    // Without a glide, the work of arriving is done here. The page itself is told of the switch,
    // but the reporting OnPageSwitch is not called.
    ArriveAtPage();
    if (playSound)
        PlaySound();
    PageAt(_currentPage)->OnPageSwitch();
    SetBottomBarInput(true);
    ShowOnly(_currentPage);
}

void HorizontalPageSwipingScrollRect::TurnTo(int page)
{
    _previousPage = _currentPage;
    _currentPage = page;
    // Later pages lie to the right, so the strip moves left to reach them. With a width of 1000
    // and starting index 2, page 3 is at -1000 and page 0 at 2000.
    _targetPosition.X = PageWidth() * static_cast<float>(_startingPageIndex - page);
    // The highlight is counted from the leftmost button instead: with steps of 197 + 3 = 200, page
    // 3 is at 600.
    _targetButtonsSliderPosition.X = SliderStep() * static_cast<float>(page);
}

void HorizontalPageSwipingScrollRect::StartGlides()
{
    StartGlide();
    // Read from the screen, because a drag or an unfinished glide may have left the highlight
    // between two buttons.
    if (_bottomButtonsSlider)
        _currentButtonsSliderPosition = _bottomButtonsSlider->GetAnchoredPosition();
}

void HorizontalPageSwipingScrollRect::Update()
{
    // Also true during a drag, since BeginDrag stops the glide; the strip then follows the finger
    // alone.
    if (IsSwipeSettled())
        return;
    // The turn closed all pages, so the first frame of the glide finds this one closed and opens
    // it, together with the bar that a drag had shut. The page answers while it is still gliding
    // in.
    if (!PageAt(_currentPage)->IsInputEnabled())
    {
        PageAt(_currentPage)->EnablePageInput();
        SetBottomBarInput(true);
    }
    const float share = Glide();
    if (_bottomButtonsSlider)
        _bottomButtonsSlider->SetAnchoredPosition(
            Lerp(_currentButtonsSliderPosition, _targetButtonsSliderPosition, share));
    if (!IsSwipeSettled())
        return;
    ArriveAtPage();
    // They are equal when a drag springs back to its own page; then no switch is told.
    if (_previousPage != _currentPage)
    {
        OnPageSwitch(PageNumberToString(_previousPage), PageNumberToString(_currentPage));
        PageAt(_currentPage)->OnPageSwitch();
    }
    ShowOnly(_currentPage);
}

void HorizontalPageSwipingScrollRect::ArriveAtPage()
{
    _currentPosition = _targetPosition;
    _currentButtonsSliderPosition = _targetButtonsSliderPosition;
    Content->SetAnchoredPosition(_targetPosition);
    if (_bottomButtonsSlider)
        _bottomButtonsSlider->SetAnchoredPosition(_targetButtonsSliderPosition);
}

// Dragging.

Control::Claim HorizontalPageSwipingScrollRect::ClaimDrag(Vector2 way) const
{
    // Asked even while swiping is off, because it records the way of the finger for BeginDrag.
    const Claim claim = PageSwipingScrollRect::ClaimDrag(way);
    return _swipeEnabled ? claim : Claim::None;
}

void HorizontalPageSwipingScrollRect::BeginDrag(Vector2 position)
{
    // Decided once for the whole drag; ContinueDrag and EndDrag ignore one that did not start
    // sideways.
    _swipeWasHorizontal = _swipeEnabled && IsDragSideways();
    if (!_swipeWasHorizontal)
        return;
    DisableAllInput();
    SetBottomBarInput(false);
    // A finger going left pulls in the page on the right. At the ends of the strip there is none.
    if (BasePageController* neighbour = PageAt(_currentPage + (_dragWay.X < 0 ? 1 : -1)))
        neighbour->ShowPage();
    ScrollView::BeginDrag(position);
    // Otherwise Update would go on pulling the strip to its target under the finger.
    StopGlide();
}

void HorizontalPageSwipingScrollRect::ContinueDrag(Vector2 position, Vector2 movement)
{
    if (!_swipeWasHorizontal)
        return;
    PageSwipingScrollRect::ContinueDrag(position, movement);
    // A finger that turns back reveals the page on the other side.
    const float offset = Content->GetAnchoredPosition().X - _targetPosition.X;
    if (BasePageController* neighbour = PageAt(_currentPage + (offset < 0 ? 1 : -1)); neighbour && offset != 0)
        neighbour->ShowPage();
    if (_bottomButtonsSlider)
    {
        // With a width of 1000, starting index 2 and the content at -500, this is -0.5, which puts
        // the highlight at 2.5 steps, halfway between buttons 2 and 3.
        const float pagesFromStart = Content->GetAnchoredPosition().X / PageWidth();
        _bottomButtonsSlider->SetAnchoredPosition(
            {SliderStep() * (static_cast<float>(_startingPageIndex) - pagesFromStart),
             _bottomButtonsSlider->GetAnchoredPosition().Y});
    }
}

void HorizontalPageSwipingScrollRect::EndDrag(Vector2 position, Vector2 lastMovement)
{
    if (!std::exchange(_swipeWasHorizontal, false))
        return;
    // The offset and the choice of page must come before TurnTo and StartGlides, which move the
    // target and clear the flick.
    const float offset = Content->GetAnchoredPosition().X - _targetPosition.X;
    int next = _currentPage;
    if (_currentPage < _rightmostPage && IsSwipedToNext())
        ++next;
    else if (_currentPage > _leftmostPage && IsSwipedToPrevious())
        --next;

    const bool hasNeighbour = offset < 0 ? _currentPage < _rightmostPage : offset > 0 && _currentPage > _leftmostPage;
    TurnTo(next);
    StartGlides();
    // A drag that springs back still takes focus from the page and returns it, provided there was
    // a page on the side it uncovered.
    if (next != _previousPage || hasNeighbour)
        TellFocus(_previousPage, _currentPage);
    if (next != _previousPage)
        AnimateButtons(_previousPage, _currentPage);
    ScrollView::EndDrag(position, lastMovement);
}

void HorizontalPageSwipingScrollRect::EnableSwipe()
{
    if (_canToggleSwipe)
        _swipeEnabled = true;
}

void HorizontalPageSwipingScrollRect::DisableSwipe()
{
    if (!_canToggleSwipe)
        return;
    // With the flick cleared, only the distance dragged decides whether the page turns.
    _frameBeforeReleaseDeltaX = 0;
    Release(false);
    _swipeEnabled = false;
}

// What surrounds a page.

void HorizontalPageSwipingScrollRect::ShowOnly(int page)
{
    // Hides the chosen page as well, then shows it again within the same call.
    for (BasePageController* other : _pages)
        other->HidePage();
    PageAt(page)->ShowPage();
    PageAt(page)->EnablePageInput();
}

void HorizontalPageSwipingScrollRect::DisableAllInput()
{
    for (BasePageController* page : _pages)
        page->DisablePageInput();
}

void HorizontalPageSwipingScrollRect::SetBottomBarInput(bool enabled)
{
    if (_bottomButtonsGraphicRaycaster)
        _bottomButtonsGraphicRaycaster->IsInteractable = enabled;
}

void HorizontalPageSwipingScrollRect::TellFocus(int previous, int current)
{
    PageAt(previous)->OnPageLoseFocus();
    PageAt(current)->OnPageFocus();
}

void HorizontalPageSwipingScrollRect::AnimateButtons(int previous, int current)
{
    for (const auto* animators : {&_bottomButtonAnimators, &_bottomButtonBackingAnimators})
    {
        if (Animator* animator = AnimatorAt(*animators, previous))
            animator->SetTrigger(BUTTON_DESELECTED_ANIMATION_NAME);
        if (Animator* animator = AnimatorAt(*animators, current))
            animator->SetTrigger(BUTTON_SELECTED_ANIMATION_NAME);
    }
}

void HorizontalPageSwipingScrollRect::PlaySound() const
{
    SoundManager::SoundManager::TryPlay(_bottomButtonsSFX);
}

BasePageController* HorizontalPageSwipingScrollRect::PageAt(int page) const
{
    return page >= 0 && page < static_cast<int>(_pages.size()) ? _pages[static_cast<std::size_t>(page)].Get() : nullptr;
}

float HorizontalPageSwipingScrollRect::SliderStep() const
{
    return _bottomButtonInactiveSize + static_cast<float>(_bottomButtonsSpacingAmount);
}

std::string HorizontalPageSwipingScrollRect::GetCurrentPageName() const
{
    return PageAt(_currentPage)->GetPageName();
}

std::string HorizontalPageSwipingScrollRect::PageNumberToString(int page) const
{
    // In the order of the strip, so 1 gives "Leaderboard"; an index outside the list gives "Home".
    // A strip with other pages needs its own override.
    constexpr std::array names{"Shop", "Leaderboard", "Home", "Teams", "Settings"};
    return page >= 0 && page < static_cast<int>(names.size()) ? names[static_cast<std::size_t>(page)] : "Home";
}

void HorizontalPageSwipingScrollRect::OnPageSwitch(const std::string&, const std::string& currentPage)
{
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendMenuButtonClicked(AnalyticParams::MAIN_GAME_SOURCE, currentPage, "");
}
}
