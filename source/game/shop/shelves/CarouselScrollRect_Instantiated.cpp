/*
 * Fills the carousel from a queue of templates, then leaves the turning to the base class. Nothing
 * is built until the owner calls Initialize, since OnStarted does nothing here.
 */
#include "CarouselScrollRect_Instantiated.h"

#include "MultiIAPShopItem.h"

#include "engine/interface/Image.h"
#include "engine/interface/LayoutGroup.h"
#include "game/common/ui/Parts.h"

#include <algorithm>

REGISTER_COMPONENT(Common::CarouselScrollRect_Instantiated)

namespace Common
{
void CarouselScrollRect_Instantiated::Initialize(const Action<>& setPagePurchaseCallbacks)
{
    if (std::exchange(_initialized, true))
        return;
    // The limit counts pages made, not places looked at: a template that is skipped leaves room
    // for a later one.
    for (std::size_t place = 0; place < _pageQueue.size() && static_cast<int>(_pages.size()) < _maxCarouselPages;
         ++place)
    {
        // Reads the offer on the template itself, so one that is skipped is never created.
        const auto& offer = *_pageQueue[place]->GetRoot().Get<IAPShopItemBase>();
        if (offer.IsProductActive() && !WasBought(offer))
            AddPage(*_pageQueue[place], place);
    }
    // Must come before ResetCarousel, which may copy the pages together with their callbacks.
    setPagePurchaseCallbacks();
    ResetCarousel();
}

bool CarouselScrollRect_Instantiated::WasBought(const IAPShopItemBase& offer) const
{
    const auto* several = dynamic_cast<const MultiIAPShopItem*>(&offer);
    if (!several)
        return WasOneTimeItemPurchased(offer);
    // A page with several offers is left out only when all of them were bought; AddPage hides the
    // single ones that were.
    return std::ranges::all_of(several->ShopItems(),
                               [this](const auto& item) { return WasOneTimeItemPurchased(*item); });
}

void CarouselScrollRect_Instantiated::AddPage(const Template& offer, std::size_t place)
{
    auto* page = Object::Create(offer, &_pagesLayoutGroup->GetObject()).Get<IAPShopItemBase>();
    if (const auto* several = dynamic_cast<const MultiIAPShopItem*>(page))
        for (IAPShopItem* item : several->ShopItems())
            Show(item, !WasOneTimeItemPurchased(*item));
    page->SetIAPAnalytics(_analyticsItemType, _analyticsItemName, "", _analyticsSubsource);
    _pages.emplace_back(page);

    Object& dot = Object::Create(*_pageIndicatorPrefab, &_pageIndicatorsLayoutGroup->GetObject());
    dot.Name += std::to_string(place);
    _pageIndicators.emplace_back(dot.Get<Image>());
}
}
