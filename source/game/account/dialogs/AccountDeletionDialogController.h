#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Task.h"

class Image;
class InputField;
class Text;

namespace Common
{
// Tells which account goes, and deletes it once the player has typed DELETE; afterwards the game begins as if just
// installed. How far it has come stands in the preferences, for the account may be gone before the game knows.
class AccountDeletionDialogController : public BasePopupDialogController
{
public:
    enum class DeletionStatus
    {
        NONE,
        IN_PROGRESS,
        SUCCESS
    };
    static constexpr const char* DELETE_STATUS_KEY = "AccountDeletionStatus";
    static constexpr const char* DELETE_KEY = "DELETE";

    static DeletionStatus GetStatus();
    static void SetStatus(DeletionStatus status);

    void OnOpen(std::function<void()> onDeleteAction);
    void OnDeleteAccountClick();
    void OnExitClick();
    void OnExitSuccessPage(const std::string& sceneToLaunch);

    void Update() override;
    void OnQuitting() override;

protected:
    virtual void ResetPlayerPrefs(bool isQuittingApp);

private:
    Ref<Object> _accountDeletionPage;
    Ref<Text> _words; // which account goes
    Ref<Button> _deleteAccountButton;
    Ref<InputField> _inputField;
    Ref<Image> _inputFieldIcon;
    Asset<Picture> _canDeleteSprite;
    Asset<Picture> _cannotDeleteSprite;
    Ref<Object> _failText; // the account is still there
    Ref<Object> _deletionInProgressPage;
    Ref<Object> _deletionSuccessPage;
    Ref<Text> _successWords;
    Ref<Text> _doneText;

    std::function<void()> _onDeleteAction;
    bool _isToldWhatGoes = false;

    Task<> TellWhatGoes();
    void ShowPage(Object* page);
    void ShowAccountDeletionPage(bool hasFailed);
    void ShowDeletionInProgressPage() { ShowPage(_deletionInProgressPage); }
    void ShowDeletionSuccessPage() { ShowPage(_deletionSuccessPage); }
    void ShowWhetherWordIsRight();

protected:
    FIELDS_OF(BasePopupDialogController, _accountDeletionPage, _words, _deleteAccountButton, _inputField,
              _inputFieldIcon, _canDeleteSprite, _cannotDeleteSprite, _failText, _deletionInProgressPage,
              _deletionSuccessPage, _successWords, _doneText)
    OPERATIONS_OF(BasePopupDialogController, OnDeleteAccountClick, OnExitClick, OnExitSuccessPage)
};
}
