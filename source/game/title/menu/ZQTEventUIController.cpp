/*
 * Shows the jam session's icon on the menu and queues its introduction when a session has begun.
 * The queued popup first celebrates the end of the content; when that dialog is hidden,
 * IntroduceJamSession marks the session as started and opens its dialog. That mark makes
 * CanStartJamSession false, which ends the round.
 */
#include "ZQTEventUIController.h"

#include "InGameEventIcon.h"
#include "ZQTInstantiatedPopupDialogController.h"

#include "game/menu/popups/PopupManager.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(ZQTEventUIController)

void ZQTEventUIController::OnCreated()
{
    if (Instance)
    {
        GetObject().Destroy();
        return;
    }
    Instance = this;
    UpdateJamSessionUI();
}

void ZQTEventUIController::OnStarted()
{
    if (!CanStartJamSession() || !Common::PopupManager::Instance)
        return;
    // The condition goes in as a function, so it can be asked again later, when the session may
    // have been introduced already or this object may be gone.
    Common::PopupManager::Instance->AddPopupToQueue(
        "JamSession", [self = Ref<ZQTEventUIController>(this)] { return self && self->CanStartJamSession(); },
        [self = Ref<ZQTEventUIController>(this)] { self->StartJamSession(); }, false, false, true);
}

bool ZQTEventUIController::CanStartJamSession() const
{
    ZQTProgressionHandler* player = ZQTProgressionHandler::ZQTInstance;
    // True just between the beginning of a session and its introduction: the mode is random, but
    // the started mark is not set yet.
    return player && !player->GetStartedRandomMode(StatDescriptions::GAME_MODE) &&
           player->IsInRandomMode(StatDescriptions::GAME_MODE);
}

void ZQTEventUIController::StartJamSession()
{
    Action<> introduce;
    introduce.Add(this, &ZQTEventUIController::IntroduceJamSession);
    ZQTInstantiatedPopupDialogController::Instance->CelebrateEndOfContent(introduce);
}

// Whoever left the game during the celebration is told again.
void ZQTEventUIController::IntroduceJamSession()
{
    ZQTProgressionHandler::ZQTInstance->SetStartedRandomMode(StatDescriptions::GAME_MODE, true);
    ZQTInstantiatedPopupDialogController::Instance->InstantiateJamSessionDialog();
}

void ZQTEventUIController::UpdateJamSessionUI()
{
    ZQTProgressionHandler* player = ZQTProgressionHandler::ZQTInstance;
    if (!player)
        return;
    const bool isComplete = player->IsJamSessionComplete();
    // A completed session keeps its icon even after the random mode is over.
    _jamSessionEventIcon->GetObject().SetActive(isComplete || player->IsInRandomMode(StatDescriptions::GAME_MODE));
    _jamSessionEventIcon->SetEventCompletionStatus(isComplete);
}
