// What the content check wants to know of an event beside its own fields: whatever it names is there.

#include "BaseEventDataScriptableObject.h"
#include "EventNames.h"

#include "engine/interface/Texts.h"
#include "engine/testing/ContentCheck.h"
#include "game/menu/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/menu/popups/PopupOrderingData.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"
#include "game/events/kinds/IAPEventStepData.h"
#include "game/events/leaderboard/LeaderboardModeData.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/events/season/SeasonPassSkinners.h"
#include "game/match3/goals/Match3EventGoalTypes.h"
#include "services/Store.h"

#include <algorithm>
#include <filesystem>

bool AssetSource<Common::EventGoal>::Exists(const std::string& name)
{
    return ValueOf<Common::DefaultEventGoalTypes>(name) || ValueOf<Match3::Match3EventGoalTypes>(name);
}

bool AssetSource<Common::EventDialog>::Exists(const std::string& name)
{
    const Asset<Common::PopupDialogDictionaryScriptableObject> dialogs("EventDialogs");
    return dialogs && dialogs->HasDialog(name);
}

namespace Common
{
namespace
{
using Report = ContentCheck::Report;

void NeedDialog(const std::string& place, const std::string& name, const Report& report)
{
    if (!name.empty() && !AssetSource<EventDialog>::Exists(name))
        report(place, fmt::format("there is no dialog \"{}\" among the EventDialogs", name));
}

void NeedIcon(const std::string& place, const std::string& name, const Report& report)
{
    const Asset<EventIconDictionaryScriptableObject> icons("EventIcons");
    if (!(icons && icons->HasIcon(name)))
        report(place, fmt::format("there is no icon \"{}\" among the EventIcons", name));
}

struct SoldStep
{
    std::string ProductID;
    FIELDS(ProductID)
};

// The fields of all kinds that name something. Events from afar may name what only a later game has, so this isn't asked
// when the game runs.
struct EventReferences
{
    EventGoalName _eventGoal;
    EventText _eventTitleText;
    std::string _eventID;
    std::string _iapID;
    bool _isDormant = false;
    std::string _eventIconKey;
    std::string _startingDialogKey;
    std::string _eventDialogKey;
    std::string _premiumPassUnlockDialogKey;
    std::string _rewardClaimDialogKey;
    std::string _purchaseReminderDialogKey;
    std::string _seasonCollectionConversionDialogKey;
    std::vector<SoldStep> _eventSteps;
    FIELDS(_eventGoal, _eventTitleText, _eventID, _iapID, _isDormant, _eventIconKey, _startingDialogKey,
           _eventDialogKey, _premiumPassUnlockDialogKey, _rewardClaimDialogKey, _purchaseReminderDialogKey,
           _seasonCollectionConversionDialogKey, _eventSteps)

    void Check(const Report& report) const
    {
        if (!Texts::Has(_eventTitleText.Table, _eventTitleText.Entry))
            report("/_eventTitleText", "there is no such text");
        NeedIcon("/_eventIconKey", _eventIconKey, report);
        NeedDialog("/_startingDialogKey", _startingDialogKey, report);
        NeedDialog("/_eventDialogKey", _eventDialogKey, report);
        NeedDialog("/_premiumPassUnlockDialogKey", _premiumPassUnlockDialogKey, report);
        NeedDialog("/_rewardClaimDialogKey", _rewardClaimDialogKey, report);
        NeedDialog("/_purchaseReminderDialogKey", _purchaseReminderDialogKey, report);
        NeedDialog("/_seasonCollectionConversionDialogKey", _seasonCollectionConversionDialogKey, report);

        PopupOrderingData order;
        Json::Read(Assets::ReadText("settings/PopupOrdering.json").value_or(""), order);
        const std::string& opening = _startingDialogKey.empty() ? _eventDialogKey : _startingDialogKey;
        if (std::ranges::find(order.PopupKeysInOrder, opening) == order.PopupKeysInOrder.end())
            report(_startingDialogKey.empty() ? "/_eventDialogKey" : "/_startingDialogKey",
                   fmt::format("it never opens: \"{}\" has no place in PopupOrdering", opening));
        CheckProducts(report);
    }

    // The store tells the event of a product that names it.
    void CheckProducts(const Report& report) const
    {
        const std::vector<StoreCatalogueEntry> products = StoreCatalogue::Load().Products;
        for (std::size_t step = 0; step < _eventSteps.size(); ++step)
        {
            const std::string& id = _eventSteps[step].ProductID;
            if (id.empty() || id == IAPEventStepData::FREEPRODUCTID)
                continue;
            const std::string place = fmt::format("/_eventSteps/{}/ProductID", step);
            const std::string& buyer = _iapID.empty() ? _eventID : _iapID;
            const auto product = std::ranges::find(products, id, &StoreCatalogueEntry::Id);
            if (product == products.end())
                report(place, fmt::format("there is no product \"{}\" in tables/store.json", id));
            else if (!product->IsOfEvent(buyer))
                report(place, fmt::format("the product \"{}\" has no payout for \"{}\"", id, buyer));
        }
    }
};

// The list in templates/boot/events.json.
struct EventList
{
    struct Manager
    {
        std::vector<std::string> _localEventFiles;
        FIELDS(_localEventFiles)
    };
    struct Parts
    {
        Manager EventManager;
        FIELDS(EventManager)
    };
    Parts Components;
    FIELDS(Components)

    static bool Has(const std::string& event)
    {
        EventList list;
        Json::Read(Assets::ReadText("templates/boot/events.json").value_or(""), list);
        return std::ranges::count(list.Components.EventManager._localEventFiles, event) > 0;
    }
};

void CheckReferences(const std::string& file, std::string_view text, Json::Problems& problems)
{
    EventReferences references;
    Json::Problems found;
    Json::Read(text, references, &found);
    std::erase_if(found, [](const Json::Problem& problem) { return problem.IsUnknownField; });
    references.Check(
        [&](const std::string& place, std::string mistake) {
            found.push_back({Json::LineOf(text, place), std::move(mistake)});
        });
    if (!references._isDormant && !EventList::Has(std::filesystem::path(file).stem()))
        found.push_back({1, "it never runs: templates/boot/events.json doesn't name it"});
    problems.insert(problems.end(), found.begin(), found.end());
}

void CheckRace(const LeaderboardModeCollectionEventData& race, const Report& report)
{
    NeedDialog("/StartingDialogKey", race.StartingDialogKey, report);
    NeedDialog("/EventDialogKey", race.EventDialogKey, report);
    NeedDialog("/RewardClaimDialogKey", race.RewardClaimDialogKey, report);
    NeedDialog("/InstructionDialogKey", race.InstructionDialogKey, report);
    NeedIcon("/EventIconKey", race.EventIconKey, report);
}

AT_START(ContentCheck::Add("settings/events/*.json", &CheckReferences) &&
         ContentCheck::AddRecord<LeaderboardModeCollectionEventData>("settings/DefaultLeaderboardModeData.json",
                                                                     &CheckRace) &&
         ContentCheck::AddRecord<EventIconDictionaryScriptableObject>("settings/EventIcons.json") &&
         ContentCheck::AddRecord<EventRewardIconDictionaryScriptableObject>("settings/EventRewardIcons.json") &&
         ContentCheck::AddRecord<SeasonPassSkinnableSpritesDictionary>("settings/SeasonPassPictures.json"));
}
}
