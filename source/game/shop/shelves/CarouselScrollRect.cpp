/*
 * Keeps a row of offer pages turning as a ring, by timer and by finger. ResetCarousel is the one
 * place that builds it: it drops pages that are gone, lays out the rest, then sets dots, timer and
 * view reports. Update comes back to it as soon as a page goes, and otherwise glides or counts
 * towards the next turn. Timer and drag both end in TurnBy, which moves the target position, while
 * MoveFarthestPage carries one page round to the other end. _currentPage and _currentLeftmostPage
 * are indices into _pages, whose order stays the same while the pages move on screen.
 */
#include "CarouselScrollRect.h"

#include "IAPShopItemBase.h"

#include "engine/interface/Image.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/world/Clock.h"
#include "game/common/config/PromoConfigs.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/events/manager/EventManager.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::CarouselScrollRect)

namespace Common
{
namespace
{
constexpr float DimDot = 0.5f;

// An offer that may be taken once hides itself when it was.
bool IsGone(const Ref<IAPShopItemBase>& page)
{
    // A page whose reference is empty counts too, so the checks after the first may use it.
    return !page || !page->IsProductActive() || !page->GetObject().IsActiveSelf();
}
}

void CarouselScrollRect::OnStarted()
{
    // Offer may have built it already; a second build would clear _viewedProducts and report the
    // opening page again.
    if (!_didInitialSetup)
        ResetCarousel();
}

void CarouselScrollRect::Offer(const PromoCarouselConfig& rules, const Action<>& onPurchased)
{
    // The threshold itself is included: with lives_threshold 2, a player with 2 lives sees the
    // offers and one with 3 doesn't. Without a ProgressionHandler they stay hidden.
    const bool isWanted =
        ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetNumLives() <= rules.lives_threshold;
    Show(this, isWanted);
    if (!isWanted)
        return;
    Action<> pause;
    pause.Add(this, &CarouselScrollRect::PauseAutoScroll);
    Action<> resume;
    resume.Add(this, &CarouselScrollRect::ResumeAutoScroll);
    // The owner's action is kept and resuming is added to it.
    Action<> purchased = onPurchased;
    purchased.Add(this, &CarouselScrollRect::ResumeAutoScroll);
    for (IAPShopItemBase* page : _pages)
    {
        page->SetPurchaseAttemptCallback(pause);
        page->SetPurchaseSuccessCallback(purchased);
        page->SetPurchaseFailedCallback(resume);
        page->SetPurchaseDeferredCallback(resume);
    }
    // Comes after the callbacks are set, because the copies made for a two-page layout take theirs
    // from the pages. It may hide the carousel again if no page is left.
    ResetCarousel();
}

void CarouselScrollRect::ResetCarousel()
{
    _didInitialSetup = true;
    RemoveInactivePages();
    Show(this, !_pages.empty());
    if (_pages.empty())
        return;
    if (_carouselIsOneTimePurchase)
        for (IAPShopItemBase* page : _pages)
            page->SetOneTimePurchase(true);
    // Counted before the pages are doubled, so that the copies get no dots of their own: two
    // offers make four pages but still two dots.
    const int dots = Count();
    if (Count() == 2 && _createDuplicatesForTwoPageLayout)
        DuplicatePages();
    // Two pages without copies don't turn: one neighbour can't lie on both sides at once.
    IsHorizontal = Count() > 2;
    Show(_pageIndicatorsLayoutGroup, IsHorizontal);
    for (int dot = 0; dot < static_cast<int>(_pageIndicators.size()); ++dot)
        Show(_pageIndicators[dot], dot < dots);

    RecalculateLayout();
    ShowDots();
    ResumeAutoScroll();
    _viewedProducts.clear();
    SendViewPromoAnalytic();
}

void CarouselScrollRect::RemoveInactivePages()
{
    // Copies go first, so that what remains is the real pages and a rebuild can't double them
    // again.
    for (IAPShopItemBase* duplicate : _duplicates)
        duplicate->GetObject().Destroy();
    std::erase_if(_pages, [this](const auto& page) { return std::ranges::count(_duplicates, page) > 0; });
    _duplicates.clear();
    std::erase_if(_pages,
                  [this](const Ref<IAPShopItemBase>& page)
                  {
                      // An offer that hid itself after its purchase is destroyed here as well, so
                      // showing it again later won't bring it back.
                      const bool isGone = IsGone(page) || WasOneTimeItemPurchased(*page);
                      if (page && isGone)
                          page->GetObject().Destroy();
                      return isGone;
                  });
}

void CarouselScrollRect::DuplicatePages()
{
    // Pages A, B become A, B, A, B, with the copies under the same parent so that the layout group
    // places them too.
    for (IAPShopItemBase* page : std::vector(_pages))
    {
        auto* copy = Object::Clone(page->GetObject(), page->GetObject().GetParent()).Get<IAPShopItemBase>();
        copy->CopyInternalsFrom(*page);
        _duplicates.emplace_back(copy);
    }
    _pages.insert(_pages.end(), _duplicates.begin(), _duplicates.end());
}

// The page that it opens on fills the view; the others lie to both sides, so that it stays in sight while it turns.
void CarouselScrollRect::RecalculateLayout()
{
    const auto wanted = std::ranges::find(_pages, StartingProductID, &IAPShopItemBase::ProductID);
    // Without a wanted page it takes the middle one, the left of the two when the count is even:
    // index 1 of 3, and also 1 of 4.
    _currentPage = wanted == _pages.end() ? (Count() - 1) / 2 : static_cast<int>(wanted - _pages.begin());
    _startingPage = _currentPage;
    _currentLeftmostPage = 0;
    const auto before = static_cast<float>(_currentPage);
    // Makes the content as many views wide as there are pages, shifted so that the current one
    // fills the view. With 5 pages and the third current, the anchors run from -2 to 3.
    Content->SetAnchors({-before, 0}, {static_cast<float>(Count()) - before, 1});
    Content->SetAnchoredPosition({});
    Content->SetSizeDelta({});
    // MoveFarthestPage switched it off during earlier turns; the pages must stand in index order
    // again, since _currentLeftmostPage was just set to 0.
    _pagesLayoutGroup->SetEnabled(true);
    _pagesLayoutGroup->Invalidate();
    StopGlide();
    _currentPosition = _targetPosition = {};
    const int middle = (Count() - 1) / 2;
    // One page changes sides for each step between the opening page and the middle. With 5 pages
    // opening on 0, page 4 and then page 3 go to the left, which gives the order 3, 4, 0, 1, 2.
    for (int page = _currentPage; page != middle; page += page < middle ? 1 : -1)
        MoveFarthestPage(page < middle ? -1 : 1);
}

void CarouselScrollRect::ShowDots()
{
    const auto dots =
        std::ranges::count_if(_pageIndicators, [](const auto& dot) { return dot->GetObject().IsActiveSelf(); });
    // The remainder maps a copy to the dot of its original: with four pages, two dots and start 1,
    // page 3 is two steps on and lights dot 0 again. The test for dots above 0 also guards the
    // division.
    for (std::size_t dot = 0; dot < _pageIndicators.size(); ++dot)
        _pageIndicators[dot]->Tint.A =
            dots > 0 && Wrap(_currentPage - _startingPage) % dots == static_cast<int>(dot) ? 1 : DimDot;
}

bool CarouselScrollRect::WasOneTimeItemPurchased(const IAPShopItemBase& item) const
{
    // An offer that can be bought repeatedly never counts as purchased, even if its product is in
    // one of the two records below.
    if (!item.GetOneTimePurchase() && !_carouselIsOneTimePurchase)
        return false;
    return std::ranges::count(_oneTimePurchases, item.ProductID) > 0 ||
           (ProgressionHandler::Exists() &&
            ProgressionHandler::Instance()->GetOneTimePurchasesHashSet().contains(item.ProductID));
}

// Turning.

void CarouselScrollRect::PauseAutoScroll()
{
    _doAutoSwipe = false;
    if (IsSwipeSettled())
        return;
    StopGlide();
    // Jumps to the end of the turn under way, so that the page being bought doesn't rest halfway.
    Content->SetAnchoredPosition(_targetPosition);
}

void CarouselScrollRect::ResumeAutoScroll()
{
    // Finishes a turn in progress first; the full waiting time then starts from a page at rest.
    PauseAutoScroll();
    _doAutoSwipe = true;
    _autoScrollTimer = 0;
}

void CarouselScrollRect::Update()
{
    // Must come before anything that uses the pages, as references may be empty by now. The
    // rebuild starts again from the opening page.
    if (std::ranges::any_of(_pages, IsGone))
        return ResetCarousel();
    if (!IsSwipeSettled())
    {
        Glide();
        // The wait counts from when the page has come to rest, not from the start of its turn.
        _autoScrollTimer = 0;
    }
    _autoScrollTimer += Clock::GetFrameTime();
    if (_doAutoSwipe && IsHorizontal && _autoScrollTimer >= _timeToAutoScroll)
        TurnBy(1);
}

// Takes -1, 0 or 1, as MoveFarthestPage moves a single page. With 0 the target stays and the
// content glides back to it, as after a drag that was too short.
void CarouselScrollRect::TurnBy(int pages)
{
    StartGlide();
    _autoScrollTimer = 0;
    if (pages == 0)
        return;
    _targetPosition.X -= PageWidth() * static_cast<float>(pages);
    _currentPage = Wrap(_currentPage + pages);
    MoveFarthestPage(pages);
    ShowDots();
    SendViewPromoAnalytic();
}

// The page that is left farthest behind comes round to the other end, so that there is always a next one.
void CarouselScrollRect::MoveFarthestPage(int way)
{
    // Going forward the leftmost page moves, going back the rightmost, which is the one before it
    // in the ring. With 5 pages and leftmost 0, a step forward shifts page 0 by five widths to the
    // right and makes 1 the leftmost.
    const int farthest = way > 0 ? _currentLeftmostPage : Wrap(_currentLeftmostPage - 1);
    Rectangle& page = *_pages[farthest]->Rect();
    const Vector2 place = page.GetAnchoredPosition();
    _pagesLayoutGroup->SetEnabled(false); // it would put them back in order
    page.SetAnchoredPosition(place + Vector2{PageWidth() * static_cast<float>(way * Count()), 0});
    _currentLeftmostPage = Wrap(_currentLeftmostPage + way);
}

void CarouselScrollRect::BeginDrag(Vector2 position)
{
    // Remembered for the whole drag: ContinueDrag and EndDrag ignore one that didn't begin
    // sideways.
    _swipeWasHorizontal = IsHorizontal && IsDragSideways();
    if (!_swipeWasHorizontal)
        return;
    PageSwipingScrollRect::BeginDrag(position);
    StopGlide();
    _doAutoSwipe = false;
}

// At most to the neighbour: there may be nothing behind it.
void CarouselScrollRect::ContinueDrag(Vector2, Vector2 movement)
{
    if (!_swipeWasHorizontal)
        return;
    NoteFlick(movement);
    const float x = Content->GetAnchoredPosition().X + movement.X;
    // With pages 300 wide and the target at -300, the content stays between -600 and 0.
    Content->SetAnchoredPosition(
        {std::clamp(x, _targetPosition.X - PageWidth(), _targetPosition.X + PageWidth()), _targetPosition.Y});
}

void CarouselScrollRect::EndDrag(Vector2 position, Vector2 lastMovement)
{
    if (!std::exchange(_swipeWasHorizontal, false))
        return;
    TurnBy(IsSwipedToNext() ? 1 : IsSwipedToPrevious() ? -1 : 0);
    _doAutoSwipe = true;
    PageSwipingScrollRect::EndDrag(position, lastMovement);
}

std::string CarouselScrollRect::GetViewPromoSource() const
{
    // Takes the first season found; with none running, the default source is used.
    if (_useSeasonPassViewPromoSource && EventManager::Instance)
        if (const auto seasons = EventManager::Instance->GetSeasonPassOrganizers(false, false); !seasons.empty())
            return seasons.front()->BaseEventData().AnalyticsID();
    return _defaultViewPromoSource;
}

void CarouselScrollRect::SendViewPromoAnalytic()
{
    const IAPShopItemBase& page = *_pages[_currentPage];
    // Each product is reported once per build, however often the ring comes round. A copy has its
    // original's ProductID and so isn't reported separately.
    if (std::ranges::count(_viewedProducts, page.ProductID) > 0)
        return;
    page.SendViewPromoAnalytic(GetViewPromoSource());
    _viewedProducts.push_back(page.ProductID);
}
}
