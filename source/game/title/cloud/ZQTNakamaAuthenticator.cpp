/*
 * Adds to the common sign-in what this title needs: the tokens of Apple and Facebook, and what
 * must follow when the account is deleted or becomes another one. In both cases the player's data
 * is set right first, then he is told, and then the game or its events begin again on the new
 * data.
 */
#include "ZQTNakamaAuthenticator.h"

#include "ZQTNakamaDataManager.h"

#include "game/common/cloud/CloudServiceHandler.h"
#include "game/account/AppleHandler.h"
#include "game/account/FacebookHandler.h"
#include "game/menu/SaveNotice.h"
#include "game/events/manager/EventManager.h"
#include "game/title/account/ZQTAccountDeletionDialogController.h"

REGISTER_COMPONENT(ZQTNakamaAuthenticator)

std::string ZQTNakamaAuthenticator::GetThirdPartyAuthToken(AuthTypes type) const
{
    if (type == AuthTypes::APPLE)
        return AppleHandler::GetToken();
    // Any type but these two has no token here, which an empty text says.
    return type == AuthTypes::FACEBOOK ? FacebookHandler::GetCurrentAccessToken() : "";
}

void ZQTNakamaAuthenticator::OnDeleteAccount()
{
    FacebookHandler::Logout();
    if (AppleHandler::Instance)
        AppleHandler::Instance->Forget();
}

void ZQTNakamaAuthenticator::ForgetDeletedPlayer()
{
    ZQTAccountDeletionDialogController::StartAfresh();
    if (Common::SaveNotice::Instance)
        Common::SaveNotice::Instance->TellOfCopy(Common::SaveNotice::Kind::Deleted);
    // Leads back to the title by way of RestartGame, unless the title is already there.
    Get<ZQTNakamaDataManager>()->OnDataPulled();
}

Task<> ZQTNakamaAuthenticator::Reload(std::string formerUserId)
{
    const std::string userId = Common::CloudServiceHandler::Instance->GetUserId();
    // An empty former id counts as a change. For the same account neither the notice nor the new
    // start of the events follows.
    const bool hasChanged = formerUserId.empty() || formerUserId != userId;
    co_await NakamaAuthenticator::Reload(formerUserId);
    if (hasChanged && Common::SaveNotice::Instance) // unless the load has told more
        Common::SaveNotice::Instance->TellOfCopy(Common::SaveNotice::Kind::OtherAccount);
    // Its progress in events has just arrived, and stays; its levels decide which events it may see.
    if (hasChanged && Common::EventManager::Instance)
        Common::EventManager::Instance->Initialize(true);
}
