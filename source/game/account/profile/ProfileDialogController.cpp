/*
 * Fills the profile dialog from the cloud service and the progression handler, then lets the
 * derived class add its statistics and picture. Opening and updating both check first that the two
 * sources exist, since UpdateProfile uses them without further tests.
 */
#include "ProfileDialogController.h"

#include "engine/core/Log.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/menu/leaderboard/ProfileAvatar.h"

namespace Common
{
bool ProfileDialogController::CanAskForPlayer()
{
    const bool hasAccount = static_cast<bool>(CloudServiceHandler::Instance);
    if (hasAccount && ProgressionHandler::Exists())
        return true;
    // The log says what is missing, so a handler that exists prints "False".
    const auto isMissing = [](bool exists) { return exists ? "False" : "True"; };
    Log::Error("Missing either CloudServiceHandler [{}] or ProgressionHandler [{}].", isMissing(hasAccount),
               isMissing(ProgressionHandler::Exists()));
    return false;
}

void ProfileDialogController::OpenDialog()
{
    if (!CanAskForPlayer())
        return;
    BasePopupDialogController::OpenDialog();
    UpdateProfile();
}

void ProfileDialogController::UpdateProfile()
{
    if (!CanAskForPlayer())
        return;
    Write(_usernameText, CloudServiceHandler::Instance->GetUsername());
    Write(_dateJoinedText, GetJoinDate(CloudServiceHandler::Instance->GetUserJoinDate()));
    // Counts from one: with no level completed, the player is on level 1.
    Write(_currLevelValueText, ProgressionHandler::Instance()->GetLevelsCompleted(match3Key) + 1);
    SetUpStats();
    SetUpAvatar();
}

std::string ProfileDialogController::GetJoinDate(const std::string& formattedDate)
{
    // "2025-03-14T..." is cut to "2025-03-14"; without a T, find gives npos and the whole text
    // stays. A date without a dash is returned as it is.
    std::string date = formattedDate.substr(0, formattedDate.find('T'));
    const size_t afterYear = date.find('-');
    if (afterYear == std::string::npos)
        return date;
    const std::string rest = date.substr(afterYear + 1);
    return rest.substr(0, rest.find('-')) + "/" + date.substr(0, afterYear);
}
}
