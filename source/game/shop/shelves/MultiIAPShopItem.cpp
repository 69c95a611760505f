/*
 * A page of several items answers yes to a question as soon as one of its items does, and copies
 * another page item by item.
 */
#include "MultiIAPShopItem.h"

#include <algorithm>

REGISTER_COMPONENT(Common::MultiIAPShopItem)

namespace Common
{
bool MultiIAPShopItem::AreAnyProductsOneTimePurchase() const
{
    return std::ranges::any_of(_shopItems, [](const auto& item) { return item && item->GetOneTimePurchase(); });
}

bool MultiIAPShopItem::AreAnyProductsActive() const
{
    return std::ranges::any_of(_shopItems, [](const auto& item) { return item && item->IsProductActive(); });
}

void MultiIAPShopItem::CopyInternalsFrom(const IAPShopItemBase& other)
{
    // Given anything but another such page, this one stays as it was.
    const auto* page = dynamic_cast<const MultiIAPShopItem*>(&other);
    if (!page)
        return;
    // With 3 items here and 2 there, the third keeps what it had.
    const std::size_t count = std::min(_shopItems.size(), page->_shopItems.size());
    for (std::size_t index = 0; index < count; ++index)
        _shopItems[index]->CopyInternalsFrom(*page->_shopItems[index]);
}
}
