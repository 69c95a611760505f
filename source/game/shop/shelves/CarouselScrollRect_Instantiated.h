#pragma once

#include "CarouselScrollRect.h"

#include "engine/world/Template.h"

namespace Common
{
// A carousel that makes its pages from a list of templates, the first ones that the player may still buy.
class CarouselScrollRect_Instantiated : public CarouselScrollRect
{
public:
    // Once. The owner then tells the pages whom to call, before they are shown.
    void Initialize(const Action<>& setPagePurchaseCallbacks);

    void OnStarted() override {}

private:
    std::vector<Asset<Template>> _pageQueue;
    Asset<Template> _pageIndicatorPrefab;
    int _maxCarouselPages = 3;
    std::string _analyticsItemType;
    std::string _analyticsItemName;
    std::string _analyticsSubsource;
    bool _initialized = false;

    bool WasBought(const IAPShopItemBase& offer) const;
    void AddPage(const Template& offer, std::size_t place);

    FIELDS_OF(CarouselScrollRect, _pageQueue, _pageIndicatorPrefab, _maxCarouselPages, _analyticsItemType,
              _analyticsItemName, _analyticsSubsource)
};
}
