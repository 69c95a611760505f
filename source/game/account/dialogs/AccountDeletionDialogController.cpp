/*
 * Leads the player through three pages: typing the confirming word, waiting, and success. Which
 * page belongs on screen follows from a status kept as a number in the preferences, so it outlives
 * the dialog. A click on delete stores IN_PROGRESS and calls the action that OnOpen received; from
 * then on Update polls the status, and SUCCESS or NONE moves the dialog on. TellWhatGoes finds the
 * words for the asking page, and the delete button stays off until it has its answer.
 */
#include "AccountDeletionDialogController.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/TextLayout.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/ui/Parts.h"

namespace Common
{
AccountDeletionDialogController::DeletionStatus AccountDeletionDialogController::GetStatus()
{
    // Stored as the enumerator's number: SUCCESS is 2, so reordering the enum would change what an
    // already stored status means.
    return static_cast<DeletionStatus>(Preferences::GetInteger(DELETE_STATUS_KEY));
}

void AccountDeletionDialogController::SetStatus(DeletionStatus status)
{
    Preferences::SetInteger(DELETE_STATUS_KEY, static_cast<int>(status));
}

void AccountDeletionDialogController::OnOpen(std::function<void()> onDeleteAction)
{
    _onDeleteAction = std::move(onDeleteAction);
    _inputField->Set("");
    const CloudServiceHandler* cloud = CloudServiceHandler::Instance;
    // A stored IN_PROGRESS is believed only while the service also says DELETING; without that, it
    // leads to the asking page with the fail text.
    const bool isDeleting = cloud && cloud->AuthenticationService->GetAuthStatus() == AuthStatus::DELETING;
    if (GetStatus() == DeletionStatus::SUCCESS)
        ShowDeletionSuccessPage();
    else if (GetStatus() == DeletionStatus::IN_PROGRESS && isDeleting)
        ShowDeletionInProgressPage();
    else // the game may have been closed before it knew how the deletion went
    {
        // The argument is worked out before the call sets the status to NONE, so the failure shows
        // on this opening and not on the next.
        ShowAccountDeletionPage(GetStatus() == DeletionStatus::IN_PROGRESS);
        TellWhatGoes();
    }
    OpenDialog();
}

// Nobody can ask for it before he has read that.
Task<> AccountDeletionDialogController::TellWhatGoes()
{
    // The dialog may be destroyed during the wait, so members are touched afterwards only if self
    // still points to it.
    const Ref<AccountDeletionDialogController> self = this;
    _isToldWhatGoes = false;
    Write(_words, Texts::Get("account", "Wait"));
    const CloudServiceHandler* const cloud = CloudServiceHandler::Instance;
    const std::string username = cloud ? cloud->GetUsername() : "";
    const std::string name = username.empty() ? Texts::Get("account", "Player") : TextLayout::ToPlain(username);
    DeletionEffect effect;
    std::string trouble;
    try
    {
        // Without a service, effect keeps its initial values and trouble stays empty, so the word
        // can still be confirmed.
        if (cloud)
            effect = co_await cloud->AuthenticationService->FindDeletionEffect();
    }
    catch (const SignInNeeded&)
    {
        trouble = "DeleteSignIn";
    }
    catch (const std::exception&)
    {
        trouble = "DeleteFail";
    }
    if (!self)
        co_return;
    _isToldWhatGoes = trouble.empty();
    // Begins the text keys: true leads to DeleteBody and DeleteSuccess, false to DeleteDeviceBody
    // and DeleteDeviceSuccess.
    const std::string entry = effect.TakesPlayersAccount ? "Delete" : "DeleteDevice";
    Write(_words, Texts::Get("account", _isToldWhatGoes ? entry + "Body" : trouble, {{"Name", name}}));
    Write(_successWords, Texts::Get("account", entry + "Success", {{"Name", name}}));
    Write(_doneText, Texts::Get("account", effect.BeginsAnew ? "DeleteDone" : "DeleteGoOn"));
}

// The pages

void AccountDeletionDialogController::ShowPage(Object* page)
{
    for (Object* one : {_accountDeletionPage.Get(), _deletionInProgressPage.Get(), _deletionSuccessPage.Get()})
        Show(one, one == page);
    Show(_closeButton, page == _accountDeletionPage);
}

void AccountDeletionDialogController::ShowAccountDeletionPage(bool hasFailed)
{
    SetStatus(DeletionStatus::NONE);
    ShowPage(_accountDeletionPage);
    Show(_failText, hasFailed);
    ShowWhetherWordIsRight();
    _inputField->Focus();
}

void AccountDeletionDialogController::ShowWhetherWordIsRight()
{
    // The match is exact: "delete" or a trailing space keeps the button off.
    const bool isRight = _isToldWhatGoes && _inputField->Content == DELETE_KEY;
    SetUsable(_deleteAccountButton, isRight);
    _inputFieldIcon->Sprite = isRight ? _canDeleteSprite : _cannotDeleteSprite;
}

void AccountDeletionDialogController::Update()
{
    if (!IsDialogShowing())
        return;
    if (_accountDeletionPage->IsActive())
        ShowWhetherWordIsRight();
    else if (_deletionInProgressPage->IsActive() && GetStatus() == DeletionStatus::SUCCESS)
        ShowDeletionSuccessPage();
    else if (_deletionInProgressPage->IsActive() && GetStatus() == DeletionStatus::NONE)
        ShowAccountDeletionPage(true);
}

void AccountDeletionDialogController::OnExitClick()
{
    _inputField->LeaveFocus();
    CloseDialog();
}

// The deletion

void AccountDeletionDialogController::OnDeleteAccountClick()
{
    _inputField->LeaveFocus();
    ShowDeletionInProgressPage();
    // Must be set before the next Update, which takes NONE on the waiting page for a failure and
    // would go back to asking.
    SetStatus(DeletionStatus::IN_PROGRESS);
    if (const CloudServiceHandler* cloud = CloudServiceHandler::Instance)
    {
        cloud->AuthenticationService->SetAuthStatus(AuthStatus::DELETING);
        cloud->CloudIOService->CancelSaveTasks();
    }
    if (_onDeleteAction)
        _onDeleteAction();
}

void AccountDeletionDialogController::OnExitSuccessPage(const std::string& sceneToLaunch)
{
    Log::Warning("[AccountDeletionDialogController] Reloading game as if it was a fresh install");
    ResetPlayerPrefs(false);
    if (CloudServiceHandler::Instance)
        CloudServiceHandler::Instance->Reset();
    if (LoadingManager::Instance)
        LoadingManager::Instance->LoadScene(sceneToLaunch);
}

void AccountDeletionDialogController::OnQuitting()
{
    // Quitting from the success page skips OnExitSuccessPage, so the preferences are wiped here
    // instead.
    if (_deletionSuccessPage->IsActive() && GetStatus() == DeletionStatus::SUCCESS)
        ResetPlayerPrefs(true);
}

void AccountDeletionDialogController::ResetPlayerPrefs(bool)
{
    Preferences::DeleteAll();
}
}
