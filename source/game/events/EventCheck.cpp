// What the content check wants to know of an event beside its own fields: whatever it names is there.

#include "BaseEventDataScriptableObject.h"
#include "EventNames.h"

#include "engine/interface/Texts.h"
#include "engine/testing/ContentCheck.h"
#include "game/common/ui/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/common/ui/popups/PopupOrderingData.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"
#include "game/events/kinds/IAPEventStepData.h"
#include "game/events/leaderboard/LeaderboardModeData.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/events/season/SeasonPassSkinners.h"
#include "game/match3/goals/Match3EventGoalTypes.h"
#include "services/ProductName.h"

#include <algorithm>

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

struct SoldStep
{
    std::string ProductID = IAPEventStepData::FREEPRODUCTID;
    FIELDS(ProductID)
};

// The fields of all kinds that name something. Events from afar may name what only a later game has, so this isn't asked
// when the game runs.
struct EventReferences
{
    EventGoalName _eventGoal;
    EventText _eventTitleText;
    std::string _startingDialogKey;
    std::string _eventDialogKey;
    std::string _purchaseReminderDialogKey;
    std::string _seasonCollectionConversionDialogKey;
    std::vector<SoldStep> _eventSteps;
    FIELDS(_eventSteps, _eventGoal, _eventTitleText, _startingDialogKey, _eventDialogKey, _purchaseReminderDialogKey,
           _seasonCollectionConversionDialogKey)

    void Check(const Report& report) const
    {
        if (!Texts::Has(_eventTitleText.Table, _eventTitleText.Entry))
            report("/_eventTitleText", "there is no such text");
        NeedDialog("/_purchaseReminderDialogKey", _purchaseReminderDialogKey, report);
        NeedDialog("/_seasonCollectionConversionDialogKey", _seasonCollectionConversionDialogKey, report);

        for (std::size_t step = 0; step < _eventSteps.size(); ++step)
            if (const std::string& product = _eventSteps[step].ProductID;
                product != IAPEventStepData::FREEPRODUCTID && !AssetSource<StoreProduct>::Exists(product))
                report(fmt::format("/_eventSteps/{}/ProductID", step),
                       fmt::format("the store has no product \"{}\"", product));

        PopupOrderingData order;
        Json::Read(Assets::ReadText("settings/PopupOrdering.json").value_or(""), order);
        const std::string& opening = _startingDialogKey.empty() ? _eventDialogKey : _startingDialogKey;
        if (std::ranges::find(order.PopupKeysInOrder, opening) == order.PopupKeysInOrder.end())
            report(_startingDialogKey.empty() ? "/_eventDialogKey" : "/_startingDialogKey",
                   fmt::format("it never opens: \"{}\" has no place in PopupOrdering", opening));
    }
};

void CheckReferences(const std::string&, std::string_view text, Json::Problems& problems)
{
    EventReferences references;
    Json::Problems found;
    Json::Read(text, references, &found);
    std::erase_if(found, [](const Json::Problem& problem) { return problem.IsUnknownField; });
    references.Check(
        [&](const std::string& place, std::string mistake) {
            found.push_back({Json::LineOf(text, place), std::move(mistake)});
        });
    problems.insert(problems.end(), found.begin(), found.end());
}

void CheckRace(const LeaderboardModeCollectionEventData& race, const Report& report)
{
    NeedDialog("/StartingDialogKey", race.StartingDialogKey, report);
    NeedDialog("/EventDialogKey", race.EventDialogKey, report);
    NeedDialog("/RewardClaimDialogKey", race.RewardClaimDialogKey, report);
    NeedDialog("/InstructionDialogKey", race.InstructionDialogKey, report);
    const Asset<EventIconDictionaryScriptableObject> icons("EventIcons");
    if (!(icons && icons->HasIcon(race.EventIconKey)))
        report("/EventIconKey", fmt::format("there is no icon \"{}\" among the EventIcons", race.EventIconKey));
}

AT_START(ContentCheck::Add("settings/events/*.json", &CheckReferences) &&
         ContentCheck::AddRecord<LeaderboardModeCollectionEventData>("settings/DefaultLeaderboardModeData.json",
                                                                     &CheckRace) &&
         ContentCheck::AddRecord<EventIconDictionaryScriptableObject>("settings/EventIcons.json") &&
         ContentCheck::AddRecord<EventGoalIconDictionaryScriptableObject>("settings/EventGoalIcons.json") &&
         ContentCheck::AddRecord<EventRewardIconDictionaryScriptableObject>("settings/EventRewardIcons.json") &&
         ContentCheck::AddRecord<SeasonPassSkinnableSpritesDictionary>("settings/SeasonPassPictures.json"));
}
}
