/*
 * Keeps the one instance through which the main menu's event places are reached, and answers two
 * lookups: where rewards fly to on a page, and which dialog key belongs to a way of presenting
 * rewards.
 */
#include "EventDialogFactory.h"

#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventDialogFactory)

namespace Common
{
void EventDialogFactory::OnCreated()
{
    // The first one stays. A later one destroys its whole object, not just this component.
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

const std::vector<EventRewardTypeFlyToInfo>& EventDialogFactory::GetRewardFlyToInfos(const std::string& setKey) const
{
    // Without a library the plain list serves all pages. This also guards front() below, which
    // needs at least one set. The result refers to this component's own lists and is good only
    // while they stay unchanged.
    if (_rewardFlyToInfoLibrary.empty())
        return _rewardFlyToInfos;
    // Both names are compared in lower case; the page's is converted once, in the capture.
    const auto set =
        std::ranges::find_if(_rewardFlyToInfoLibrary, [page = Utilities::ToLower(setKey)](const auto& entry)
                             { return Utilities::ToLower(entry.SetKey) == page; });
    return (set == _rewardFlyToInfoLibrary.end() ? _rewardFlyToInfoLibrary.front() : *set).RewardFlyToInfos;
}

const std::vector<EventRewardTypeFlyToInfo>& EventDialogFactory::GetRewardFlyToInfosForCurrentPage() const
{
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    // Without a menu the lookup still runs, with an empty page name.
    return GetRewardFlyToInfos(menu ? menu->GetCurrentPageName() : "");
}

BaseEventIcon* EventDialogFactory::CreateIcon(const std::string&, const std::string&, IconLocation, int)
{
    return nullptr;
}

void EventDialogFactory::RemoveIcon(const BaseEventIcon&) {}
void EventDialogFactory::ScaleIcons(IconLocation, float) {}
void EventDialogFactory::OrderIcons() {}

bool EventDialogFactory::CreateEventDialog(const std::string&, const std::string&, BaseEventIcon*, bool)
{
    return false;
}

bool EventDialogFactory::CreateEventRewardDialog(DoneWithRewards, const std::vector<EventRewardParameter>&,
                                                 const std::string&, bool, const std::string&)
{
    return false;
}

bool EventDialogFactory::CreateInteractableEventRewardDialog(DoneWithRewards, const std::vector<EventRewardParameter>&,
                                                             const std::string&, bool, int, const std::string&)
{
    return false;
}

bool EventDialogFactory::CreateChestEventRewardDialog(DoneWithRewards, const std::vector<EventRewardParameter>&,
                                                      const std::string&, bool, const std::string&, ChestRewardType,
                                                      const std::string&)
{
    return false;
}

std::string EventDialogFactory::GetRewardDialogKey(EventRewardPresentationType presentation)
{
    switch (presentation)
    {
    case EventRewardPresentationType::DIALOG_INTERACTIVE: return "InteractableEventReward";
    case EventRewardPresentationType::DIALOG_CHEST: return "ChestEventReward";
    // Takes in DIALOG_AUTO but also NONE, IMMEDIATE and SLOTTED, so a key coming back doesn't mean
    // that a dialog is wanted.
    default: return "EventReward";
    }
}
}
