// For the content check: whoever pays for a product gets something.

#include "ZQTIAPProductSubtypes.h"

#include "engine/core/Assets.h"
#include "engine/testing/ContentCheck.h"
#include "game/common/purchases/ProductGoods.h"
#include "game/events/BaseEventDataScriptableObject.h"
#include "game/events/EventKinds.h"
#include "services/Store.h"

#include <filesystem>
#include <set>

namespace
{
// What events sell, they hand out themselves.
bool IsSoldByEvent(const std::string& iapID)
{
    // The file's name without its extension is the name under which the event is loaded. A file
    // that gives no event is passed over.
    return std::ranges::any_of(Assets::List("settings/events", ".json"),
                               [&](const std::string& file)
                               {
                                   const auto event = Common::EventKinds::Load(std::filesystem::path(file).stem());
                                   return event && event->IapID() == iapID;
                               });
}

// Follows the ways a payout can reach the player: events for the kind Other, then the common
// goods, then this title's loyalty points.
bool IsHandedOut(const StorePayout& payout)
{
    if (payout.Type == StorePayout::Kind::Other)
        return IsSoldByEvent(payout.Subtype);
    // Only a subtype that can't be read as common goods is looked up among the title's own. Goods
    // that can be read but aren't there fail, without that second chance.
    const auto goods = Common::ProductGoods::Read(payout.Subtype);
    return goods ? goods->IsThere() : ZQTIAPProductSubtypes::IsKnown(payout.Subtype);
}

// Goes on after each finding, so one run reports all faults of a product. The places are paths
// into the table: the first payout of the third product is /Products/2/Payouts/0.
void CheckProducts(const StoreCatalogue& store, const ContentCheck::Report& report)
{
    std::set<std::string> ids;
    for (std::size_t product = 0; product < store.Products.size(); ++product)
    {
        const StoreCatalogueEntry& entry = store.Products[product];
        const std::string place = fmt::format("/Products/{}", product);
        // The insertion fails when the id is already in the set, so the report falls on the later
        // of two equal products.
        if (!ids.insert(entry.Id).second)
            report(place + "/Id", fmt::format("there are two products \"{}\"", entry.Id));
        if (entry.Title.empty() || entry.Description.empty())
            report(place, fmt::format("\"{}\" needs a Title and a Description", entry.Id));
        if (entry.Price <= 0)
            report(place, fmt::format("\"{}\" has no Price", entry.Id));
        if (entry.Payouts.empty())
            report(place, fmt::format("who pays for \"{}\" gets nothing", entry.Id));
        for (std::size_t index = 0; index < entry.Payouts.size(); ++index)
        {
            const StorePayout& payout = entry.Payouts[index];
            const std::string where = fmt::format("{}/Payouts/{}", place, index);
            if (!IsHandedOut(payout))
                report(where, fmt::format("nobody hands out \"{}\"", payout.Subtype));
            // The same whole quantity is what the purchase manager credits as points, so less than
            // 1 would pay nothing.
            if (payout.GetWholeQuantity() < 1)
                report(where, fmt::format("its Quantity of \"{}\" is nothing", payout.Subtype));
        }
    }
}

// Runs at program start and ties the check to the store table; nothing here calls CheckProducts
// directly.
AT_START(ContentCheck::AddRecord<StoreCatalogue>("tables/store.json", &CheckProducts));
}
