/*
 * Builds event icons and dialogs from templates that are looked up by key, and lays out the icons
 * in two side columns below the stacked progress bars. Every dialog follows the same path: it is
 * made hidden, given its data and callbacks, and opened last. A key that leads to nothing is
 * logged and answered with null or false, except for the instructions dialog, which just doesn't
 * open. The icon lists serve the order of the columns, while the measuring goes by the children
 * that really stand in them.
 */
#include "EventDialogFactory.h"

#include "EventManager.h"

#include "engine/core/Log.h"
#include "engine/interface/Rectangle.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/common/utilities/Utilities.h"
#include "game/events/dialogs/BaseEventDialog.h"
#include "game/events/dialogs/IEventRewardDialog.h"
#include "game/events/dialogs/InteractableEventRewardDialog.h"
#include "game/events/dialogs/LeaderboardInstructionsDialog.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventDialogFactory)

namespace Common
{
namespace
{
// A new dialog, still hidden.
template <class Dialog>
Dialog* Make(const std::string& key)
{
    // A missing manager, an unknown key and a template without the wanted component all end in the
    // same log line and a null.
    const auto* dialogs = EventManager::Instance ? EventManager::Instance->EventDialogDictionary() : nullptr;
    const Template* prefab = dialogs ? dialogs->GetDialog(key) : nullptr;
    Dialog* dialog = prefab ? Object::Create(*prefab).Get<Dialog>() : nullptr;
    if (!dialog)
        Log::Error("No event dialog is called {}", key);
    return dialog;
}
}

void EventDialogFactory::OnCreated()
{
    // The first one stays; a later one removes its own object and leaves Instance alone.
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

// Icons.

Object* EventDialogFactory::GetIconParent(IconLocation location) const
{
    switch (location)
    {
    case IconLocation::LEFT: return _leftSideEventIconParent;
    case IconLocation::RIGHT: return _rightSideEventIconParent;
    default: return _progressBarParent;
    }
}

BaseEventIcon* EventDialogFactory::CreateIcon(const std::string& iconKey, const std::string& eventID,
                                              IconLocation location, int preferredIconSlot)
{
    const auto* icons = EventManager::Instance ? EventManager::Instance->EventIconDictionary() : nullptr;
    const Template* prefab = icons ? icons->GetIcon(iconKey) : nullptr;
    auto* icon = prefab ? Object::Create(*prefab, GetIconParent(location)).Get<BaseEventIcon>() : nullptr;
    if (!icon)
    {
        Log::Error("No event icon is called {}", iconKey);
        return nullptr;
    }
    // Gives the icon its preferred slot, which OrderIcons later sorts by. Creating an icon doesn't
    // sort the column.
    icon->SetUpIcon(eventID, preferredIconSlot);
    // Progress bars get no list of their own, since StackProgressBars goes through the children of
    // their parent.
    if (location == IconLocation::LEFT)
        _leftSideIcons.emplace_back(icon);
    else if (location == IconLocation::RIGHT)
        _rightSideIcons.emplace_back(icon);
    // A height of 0 has the bars measured afresh. For a side icon it is ignored and the columns
    // are only fitted again.
    ScaleIcons(location, 0);
    return icon;
}

void EventDialogFactory::RemoveIcon(const BaseEventIcon& icon)
{
    // Only takes the icon out of the order; the object itself isn't destroyed here.
    for (auto* icons : {&_leftSideIcons, &_rightSideIcons})
        std::erase_if(*icons, [&icon](const auto& one) { return one == &icon; });
}

// Fits both columns under the progress bars. The bars are measured again only for PROGRESSBAR;
// otherwise the height from the last time is used.
void EventDialogFactory::ScaleIcons(IconLocation location, float progressBarHeight)
{
    if (location == IconLocation::PROGRESSBAR)
    {
        // Called even when a height is given, because it also puts the bars in their places. A
        // given height only replaces the total: 120 with a spacing of 20 makes 140.
        const float stacked = StackProgressBars();
        _progressBarTotalHeight =
            progressBarHeight > 0 ? progressBarHeight + static_cast<float>(_iconSpacing) : stacked;
    }

    // The fuller column decides for both, so that icons on the left and right keep the same size.
    const float needed =
        std::max(GetNeededHeight(*_leftSideEventIconParent), GetNeededHeight(*_rightSideEventIconParent));
    const float available = _parentEventLayoutGroupRect->GetSize().Y - _progressBarTotalHeight;
    // With a layout 1000 high and 140 taken by bars, 860 are left; a column that needs 1075 gives
    // a scale of 0.8. Columns that fit stay at 1 and are never enlarged.
    const float scale = needed > available ? available / needed : 1;
    for (Object* column : {_leftSideEventIconParent.Get(), _rightSideEventIconParent.Get()})
    {
        Rectangle& rectangle = *column->GetRectangle();
        // Moves the column down by the height of the bars and leaves its sideways position alone.
        rectangle.SetAnchoredPosition({rectangle.GetAnchoredPosition().X, -_progressBarTotalHeight});
        column->SetLocalScale(scale);
    }
}

// One below the other; a bar that is in front of everything for a while comes back to its place.
float EventDialogFactory::StackProgressBars() const
{
    // Positions count from the parent's middle. In a parent 400 high, top is 200; two bars of 100
    // with a spacing of 10 come to 150 and 40. The answer is 220, as the gap below the last bar is
    // included to keep the columns off it.
    const float top = _progressBarParent->GetRectangle()->GetSize().Y / 2;
    float height = 0;
    for (const Object* bar : _progressBarParent->GetChildren())
    {
        // A destroyed bar can still be among the children and must not leave a hole.
        if (bar->IsDestroyed())
            continue;
        Rectangle& place = *bar->GetRectangle();
        place.SetAnchoredPosition({place.GetAnchoredPosition().X, top - height - place.GetSize().Y / 2});
        height += place.GetSize().Y + static_cast<float>(_iconSpacing);
    }
    return height;
}

// Other buttons stand there too.
float EventDialogFactory::GetNeededHeight(const Object& column) const
{
    // Counts the children and not the icon lists, as the other buttons take up room too. Hidden
    // ones take none.
    const auto count = std::ranges::count_if(column.GetChildren(), [](const Object* child)
                                             { return child->IsActiveSelf() && !child->IsDestroyed(); });
    // There is one gap fewer than there are icons: three of 100 with a spacing of 10 need 110 * 3
    // - 10 = 320.
    return static_cast<float>((_iconHeight + _iconSpacing) * count - _iconSpacing);
}

void EventDialogFactory::OrderIcons()
{
    for (auto* icons : {&_leftSideIcons, &_rightSideIcons})
    {
        // Icons that no longer exist have to go first, because the sorting below looks into each
        // one.
        std::erase_if(*icons, [](const auto& icon) { return !icon; });
        // Stable, so icons with the same slot stay in the order in which they were created.
        std::ranges::stable_sort(*icons, {}, [](const auto& icon) { return icon->PreferredIconSlot(); });
        // Runs backwards because each icon is put in front of all the others. Slots 1, 2, 3 are
        // placed as 3, 2, 1 and end up as 1, 2, 3, ahead of any other buttons in the column.
        for (auto icon = icons->rbegin(); icon != icons->rend(); ++icon)
            (*icon)->GetObject().SetSiblingIndex(0);
    }
}

// Dialogs.

BaseEventDialog* EventDialogFactory::CreateEventDialog(const std::string& eventDialogKey, const std::string& eventID,
                                                       BaseEventIcon* originIcon, bool wasAutoStarted)
{
    auto* dialog = Make<BaseEventDialog>(eventDialogKey);
    if (!dialog)
        return nullptr;
    // The dialog learns its event and how it was started before it opens, so opening can already
    // use both.
    dialog->SetUpDialog(eventID, originIcon);
    dialog->SetWasAutoStarted(wasAutoStarted);
    dialog->OpenDialog();
    return dialog;
}

BaseEventDialog* EventDialogFactory::SwapToDialog(const std::string& dialogKey, const std::string& eventID,
                                                  Action<> onClose, BaseEventIcon* originIcon,
                                                  BaseEventDialog* pairedDialog)
{
    auto* dialog = Make<BaseEventDialog>(dialogKey);
    if (!dialog)
        return nullptr;
    dialog->SetUpDialog(eventID, originIcon);
    // Set before opening, so that even a dialog that closes straight away reports it. If no dialog
    // could be made, onClose isn't called and the caller has only the null to go by.
    dialog->OnHideDialog = std::move(onClose);
    dialog->SetPairedDialog(pairedDialog);
    dialog->OpenDialog();
    return dialog;
}

void EventDialogFactory::OpenEventLeaderboardInstructionDialog(const std::string& eventID,
                                                               const std::string& instructionsDialogKey,
                                                               const std::string& score, const std::string& rank,
                                                               Action<> onCloseCallback)
{
    auto* dialog = Make<LeaderboardInstructionsDialog>(instructionsDialogKey);
    if (!dialog)
        return;
    // There is no icon that this dialog comes from.
    dialog->SetUpDialog(eventID, nullptr);
    dialog->OnHideDialog = std::move(onCloseCallback);
    // Score and rank have to be in place before the dialog is opened.
    dialog->Initialize(score, rank);
    dialog->OpenDialog();
}

// Reward dialogs.

std::string EventDialogFactory::GetRewardDialogKey(EventRewardPresentationType presentation)
{
    switch (presentation)
    {
    case EventRewardPresentationType::DIALOG_INTERACTIVE: return "InteractableEventReward";
    case EventRewardPresentationType::DIALOG_CHEST: return "ChestEventReward";
    // Also the key for DIALOG_AUTO, which CreateEventRewardDialog asks for.
    default: return "EventReward";
    }
}

bool EventDialogFactory::CreateEventRewardDialog(DoneWithRewards onDone,
                                                 const std::vector<EventRewardParameter>& rewardsToGive,
                                                 const std::string& titleText, bool animateMenuBar,
                                                 const std::string& sourceKey)
{
    return CreateRewardDialogOf(GetRewardDialogKey(EventRewardPresentationType::DIALOG_AUTO), std::move(onDone),
                                rewardsToGive, titleText, animateMenuBar, sourceKey);
}

// On false, onDone has not been called and never will be, so the caller has to go on by itself.
// The same holds for the interactive and the chest dialog.
bool EventDialogFactory::CreateRewardDialogOf(const std::string& rewardDialogKey, DoneWithRewards onDone,
                                              const std::vector<EventRewardParameter>& rewardsToGive,
                                              const std::string& titleText, bool animateMenuBar,
                                              const std::string& sourceKey)
{
    auto* dialog = Make<IEventRewardDialog>(rewardDialogKey);
    if (!dialog)
        return false;
    // The targets are those of the page that is shown at this moment, not of one opened later.
    dialog->SetUpDialog(std::move(onDone), rewardsToGive, titleText, GetRewardFlyToInfosForCurrentPage(),
                        animateMenuBar, sourceKey);
    dialog->OpenDialog();
    return true;
}

bool EventDialogFactory::CreateInteractableEventRewardDialog(DoneWithRewards onDone,
                                                             const std::vector<EventRewardParameter>& rewardsToGive,
                                                             const std::string& titleText, bool animateMenuBar,
                                                             int stepIndex, const std::string& sourceKey)
{
    auto* dialog =
        Make<InteractableEventRewardDialog>(GetRewardDialogKey(EventRewardPresentationType::DIALOG_INTERACTIVE));
    if (!dialog)
        return false;
    // The step is set before the general set-up, so that it is known when the rewards are handed
    // over.
    dialog->SetStepIndex(stepIndex);
    dialog->SetUpDialog(std::move(onDone), rewardsToGive, titleText, GetRewardFlyToInfosForCurrentPage(),
                        animateMenuBar, sourceKey);
    dialog->OpenDialog();
    return true;
}

bool EventDialogFactory::CreateChestEventRewardDialog(DoneWithRewards onDone,
                                                      const std::vector<EventRewardParameter>& rewardsToGive,
                                                      const std::string& titleText, bool animateMenuBar,
                                                      const std::string& chestSetKey, ChestRewardType chestType,
                                                      const std::string& sourceKey)
{
    auto* dialog = Make<IEventRewardDialog>(GetRewardDialogKey(EventRewardPresentationType::DIALOG_CHEST));
    if (!dialog)
        return false;
    // Has a set-up of its own, as the look of the chest depends on the set key and the chest type
    // besides the rewards.
    dialog->SetUpChestDialog(std::move(onDone), rewardsToGive, titleText, GetRewardFlyToInfosForCurrentPage(),
                             animateMenuBar, chestSetKey, chestType, sourceKey);
    dialog->OpenDialog();
    return true;
}

// Where rewards fly to.

const std::vector<EventRewardTypeFlyToInfo>& EventDialogFactory::GetRewardFlyToInfos(const std::string& setKey) const
{
    // Without a library there is one list for all pages, and the key doesn't matter.
    if (_rewardFlyToInfoLibrary.empty())
        return _rewardFlyToInfos;
    const auto set =
        std::ranges::find_if(_rewardFlyToInfoLibrary, [page = Utilities::ToLower(setKey)](const auto& entry)
                             { return Utilities::ToLower(entry.SetKey) == page; });
    // A page without a set of its own uses the first one, so order in the library matters. The
    // result refers into this component and isn't a copy.
    return (set == _rewardFlyToInfoLibrary.end() ? _rewardFlyToInfoLibrary.front() : *set).RewardFlyToInfos;
}

const std::vector<EventRewardTypeFlyToInfo>& EventDialogFactory::GetRewardFlyToInfosForCurrentPage() const
{
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    // Without a menu the name is empty, which leads to the first set unless one has an empty key.
    return GetRewardFlyToInfos(menu ? menu->GetCurrentPageName() : "");
}
}
