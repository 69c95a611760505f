#include "EventDialogFactory.h"

#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventDialogFactory)

namespace Common
{
void EventDialogFactory::OnCreated()
{
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

const std::vector<EventRewardTypeFlyToInfo>& EventDialogFactory::GetRewardFlyToInfos(const std::string& setKey) const
{
    if (_rewardFlyToInfoLibrary.empty())
        return _rewardFlyToInfos;
    const auto set =
        std::ranges::find_if(_rewardFlyToInfoLibrary, [page = Utilities::ToLower(setKey)](const auto& entry)
                             { return Utilities::ToLower(entry.SetKey) == page; });
    return (set == _rewardFlyToInfoLibrary.end() ? _rewardFlyToInfoLibrary.front() : *set).RewardFlyToInfos;
}

const std::vector<EventRewardTypeFlyToInfo>& EventDialogFactory::GetRewardFlyToInfosForCurrentPage() const
{
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    return GetRewardFlyToInfos(menu ? menu->GetCurrentPageName() : "");
}
}
