#pragma once

#include "game/backend/CloudServiceHandler.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

#include "engine/drawing/Color.h"

class InputField;
class Text;

namespace Common
{
// Asks for the name that other players see, and says what is wrong with it while it is typed.
class ChangeNameDialogController : public BasePopupDialogController
{
public:
    enum class ChangeNameDialogContext
    {
        SET_NAME,
        CHANGE_NAME
    };
    enum class TextValidationStatus
    {
        NONE,
        VALID,
        INVALID_DEFAULT,
        INVALID_CHARACTER,
        TOO_SHORT,
        USERNAME_TAKEN,
        USERNAME_SAME,
        CONNECTION_NOT_FOUND
    };
    using StatusCode = CloudServiceHandler::StatusCode;
    using ChangeNameAction = std::function<Task<StatusCode>(std::string)>;

    virtual void OnOpen(ChangeNameDialogContext dialogContext, ChangeNameAction changeNameAction,
                        const std::string& currentUsername, bool hideOnExit);
    virtual void OnSuccess() {}
    virtual void Validate();
    void SetStatus(TextValidationStatus statusType);
    void OnLetterRefused(); // by the field
    void OnReturnKey();
    Task<> Confirm();
    void OnExitClick();

private:
    Ref<InputField> _inputField;
    Ref<Text> _inputText;
    Ref<Text> _changeNameText;
    Ref<Text> _createNameText;
    Ref<Text> _currentUsernameText;
    Ref<Text> _enterNameText;
    Ref<Text> _statusText;
    Ref<Button> _confirmButton;
    Ref<Button> _changeNameButton;
    int minCharacters = 1;
    Color _defaultTextColor;
    Color _invalidTextColor;

    ChangeNameAction _changeNameAction;
    std::string _currentUsername;
    bool _hideOnExit = false;
    bool _hasRefusedLetter = false; // and the player may not have noticed yet
    int _opening = 0;               // which one it is: an answer to an earlier one comes too late
    TextValidationStatus _currStatus = TextValidationStatus::NONE;

    std::string GetName() const; // as typed, without blanks behind it
    TextValidationStatus Check(const std::string& name) const;
    void SetSubmitButtons(bool interactable);

    FIELDS_OF(BasePopupDialogController, _inputField, _inputText, _changeNameText, _createNameText,
              _currentUsernameText, _enterNameText, _statusText, _confirmButton, _changeNameButton, minCharacters,
              _defaultTextColor, _invalidTextColor)
    OPERATIONS_OF(BasePopupDialogController, Validate, OnLetterRefused, OnReturnKey, Confirm, OnExitClick)
    WATCH(_currStatus)
};
NAMES(ChangeNameDialogController::TextValidationStatus, NONE, VALID, INVALID_DEFAULT, INVALID_CHARACTER, TOO_SHORT,
      USERNAME_TAKEN, USERNAME_SAME, CONNECTION_NOT_FOUND)
}
