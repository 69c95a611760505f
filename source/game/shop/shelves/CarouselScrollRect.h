#pragma once

#include "game/common/ui/pages/PageSwipingScrollRect.h"

#include <vector>

class Image;
class LayoutGroup;

namespace Common
{
class IAPShopItemBase;
struct PromoCarouselConfig;

// Offers side by side, in a ring: they turn by themselves and by finger, and a dot shows which is in view. Pages that are
// not on sale are left out; with a single one nothing turns, with none the whole carousel is hidden.
class CarouselScrollRect : public PageSwipingScrollRect
{
public:
    std::string StartingProductID; // the page that it opens on, else the middle one

    // To a player who has few enough lives for the rules; others don't see it. It rests while something is being bought.
    void Offer(const PromoCarouselConfig& rules, const Action<>& onPurchased = {});
    void PauseAutoScroll();
    void ResumeAutoScroll();
    void ResetCarousel(); // begins anew, without what is no longer on sale
    void SetOneTimePurchaseSource(std::vector<std::string> productIDs) { _oneTimePurchases = std::move(productIDs); }
    bool WasOneTimeItemPurchased(const IAPShopItemBase& item) const;
    const std::vector<Ref<IAPShopItemBase>>& Pages() const { return _pages; }

    void BeginDrag(Vector2 position) override;
    void ContinueDrag(Vector2 position, Vector2 movement) override;
    void EndDrag(Vector2 position, Vector2 lastMovement) override;
    void OnStarted() override;
    void Update() override;

protected:
    std::vector<Ref<IAPShopItemBase>> _pages;
    std::vector<Ref<Image>> _pageIndicators; // a dot for each page
    Ref<LayoutGroup> _pagesLayoutGroup;
    Ref<LayoutGroup> _pageIndicatorsLayoutGroup;

private:
    float _timeToAutoScroll = 5;
    bool _createDuplicatesForTwoPageLayout = false; // two pages alone make no ring
    bool _carouselIsOneTimePurchase = false;        // each of its offers may be taken once
    std::string _defaultViewPromoSource = "mainGame";
    bool _useSeasonPassViewPromoSource = false; // reports name the season instead, while there is one

    std::vector<Ref<IAPShopItemBase>> _duplicates;
    std::vector<std::string> _oneTimePurchases;
    std::vector<std::string> _viewedProducts;
    bool _didInitialSetup = false;
    bool _doAutoSwipe = false;
    float _autoScrollTimer = 0;
    int _startingPage = 0; // has the first dot
    int _currentPage = 0;
    int _currentLeftmostPage = 0;

    int Count() const { return static_cast<int>(_pages.size()); }
    int Wrap(int page) const { return (page + Count()) % Count(); }
    void RemoveInactivePages();
    void DuplicatePages();
    void RecalculateLayout();
    void ShowDots();
    void TurnBy(int pages);
    void MoveFarthestPage(int way);
    void SendViewPromoAnalytic();
    std::string GetViewPromoSource() const;

protected:
    FIELDS_OF(PageSwipingScrollRect, _timeToAutoScroll, _pages, _pageIndicators, _pagesLayoutGroup,
              _pageIndicatorsLayoutGroup, _createDuplicatesForTwoPageLayout, _carouselIsOneTimePurchase,
              _defaultViewPromoSource, _useSeasonPassViewPromoSource)
    WATCH(_currentPage, _doAutoSwipe, _autoScrollTimer, _timeInCurrentSwipe)
};
}
