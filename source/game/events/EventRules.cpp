/*
 * Checks what event content says and collects the mistakes. The other Need methods pass a
 * condition and a place to Need, which records a failure and goes on, so that several mistakes can
 * be gathered; GetFirst turns the earliest into a line of text. The lookups go to the icon, goal
 * and reward dictionaries, the texts and the store catalogue.
 */
#include "EventRules.h"

#include "BaseEventDataScriptableObject.h"

#include "engine/interface/Texts.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/menu/popups/PopupDialogDictionaryScriptableObject.h"
#include "services/Store.h"

#include <algorithm>

namespace Common
{
const Template* EventRules::FindIcon(const std::string& key)
{
    const Asset<EventIconDictionaryScriptableObject> icons("EventIcons");
    return icons ? icons->GetIcon(key) : nullptr;
}

const Template* EventRules::FindDialog(const std::string& key)
{
    const Asset<PopupDialogDictionaryScriptableObject> dialogs("EventDialogs");
    return dialogs ? dialogs->GetDialog(key) : nullptr;
}

std::string EventRules::GetFirst() const
{
    if (AllHold())
        return "";
    const Mistake& first = _mistakes.front();
    // Places have to begin with a slash, as substr(1) drops the first character whatever it is:
    // /rewards/2 reads as rewards/2 before the colon.
    return first.Place.empty() ? first.Text : first.Place.substr(1) + ": " + first.Text;
}

void EventRules::Need(bool holds, const std::string& place, const std::string& mistake)
{
    if (!holds)
        _mistakes.push_back({place, mistake});
}

void EventRules::NeedText(const std::string& place, const std::string& table, const std::string& entry)
{
    Need(Texts::Has(table, entry), place, fmt::format("there is no text \"{}\" in the table \"{}\"", entry, table));
}

// Whatever can be paid has an icon. Far more than any event gives is a slip of the pen.
void EventRules::NeedRewards(const std::string& place, const std::vector<EventRewardParameter>& rewards)
{
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    constexpr int MostOfOne = 100000;
    // From 1 to 100000; both 0 and 100001 are mistakes.
    const auto isSensible = [](int quantity) { return quantity > 0 && quantity <= MostOfOne; };
    // An empty list passes. The index counts from 0, so the third reward is reported at place/2.
    for (std::size_t index = 0; index < rewards.size(); ++index)
        Need(rewards[index].CanBePaid() && isSensible(rewards[index].RewardQuantity) &&
                 icons.GetRewardIconParameter(rewards[index]),
             fmt::format("{}/{}", place, index), "this reward can't be paid");
}

void EventRules::NeedGoal(const std::string& place, const EventGoalSubTypePair& goal)
{
    const Asset<EventGoalIconDictionaryScriptableObject> icons("EventGoalIcons");
    // A dictionary that isn't there gives the same mistake as an unknown goal.
    Need(icons && icons->GetGoalIconParameter(goal.EventGoal, goal.SubType), place,
         fmt::format("EventGoalIcons has no goal \"{}\"", goal.EventGoal));
}

// The store tells the event of a product that names it.
void EventRules::NeedProduct(const std::string& place, const std::string& productID, const std::string& buyer)
{
    const std::vector<StoreCatalogueEntry> products = StoreCatalogue::Load().Products;
    const auto product = std::ranges::find(products, productID, &StoreCatalogueEntry::Id);
    // The return is needed, because the end iterator has no payouts to look at below.
    if (product == products.end())
        return Need(false, place, fmt::format("there is no product \"{}\" in tables/store.json", productID));
    // One payout of the kind Other whose subtype equals the buyer is enough; the product's other
    // payouts don't matter.
    Need(std::ranges::any_of(product->Payouts, [&](const StorePayout& payout)
                             { return payout.Type == StorePayout::Kind::Other && payout.Subtype == buyer; }),
         place, fmt::format("the product \"{}\" has no payout for \"{}\"", productID, buyer));
}

void EventRules::NeedOwnNames(const BaseEventDataScriptableObject& event,
                              const std::vector<std::shared_ptr<const BaseEventDataScriptableObject>>& all)
{
    const std::string race = event.LeaderboardModeEventId();
    for (const auto& other : all)
    {
        // An event isn't held against itself, and it is the ID that tells, not the pointer.
        if (other->EventID() == event.EventID())
            continue;
        // An empty race is no clash. Dormant events are compared here too, unlike for the
        // purchases below.
        Need(race.empty() || race != other->LeaderboardModeEventId(), "/_leaderboardModeEventId",
             "it has the race of " + other->EventID());
        // One that sleeps has left its purchases to whoever follows it.
        Need(event.IsDormant() || other->IsDormant() || event.IapID() != other->IapID(), "/_iapID",
             "its purchases would go to " + other->EventID());
    }
}
}
