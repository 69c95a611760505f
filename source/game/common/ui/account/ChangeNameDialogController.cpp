/*
 * Runs one round of asking for a name. OnOpen sets the dialog up and keeps the action; Validate
 * then checks the trimmed field content and turns the submit buttons on only for a valid name;
 * Confirm sends that name to the action and turns the answer into a status line or a closed
 * dialog. The count in _opening ties each answer to the round that asked for it, because the
 * dialog can be opened again while an action is still pending.
 */
#include "ChangeNameDialogController.h"

#include "ProfanityValidator.h"

#include "engine/core/Log.h"
#include "engine/drawing/TextLayout.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Common::ChangeNameDialogController)

namespace Common
{
void ChangeNameDialogController::OnOpen(ChangeNameDialogContext dialogContext, ChangeNameAction changeNameAction,
                                        const std::string& currentUsername, bool hideOnExit)
{
    const bool isChange = dialogContext == ChangeNameDialogContext::CHANGE_NAME;
    Show(_changeNameText, isChange);
    Show(_currentUsernameText, isChange);
    Show(_createNameText, !isChange);
    Show(_enterNameText, !isChange);
    Show(_changeNameButton, isChange);
    Show(_confirmButton, !isChange);

    if (TutorialManager::IsTutorialWithNameRunning("ProfileTutorial")) // it leads through this dialog
    {
        DisableCloseButtons();
        Action<> onFailed;
        // If the tutorial fails, the close buttons come back; without this they would stay off
        // until the next opening.
        onFailed.Add(this, &BasePopupDialogController::EnableCloseButtons);
        TutorialManager::Instance->AddTutorialFailedListener(onFailed);
    }
    else
        EnableCloseButtons();

    ++_opening;
    _changeNameAction = std::move(changeNameAction);
    _currentUsername = currentUsername;
    _hideOnExit = hideOnExit;
    Write(_currentUsernameText, TextLayout::ToPlain(currentUsername));
    _hasRefusedLetter = false;
    _inputField->Set("");
    SetStatus(TextValidationStatus::NONE);
    SetSubmitButtons(false);
    OpenDialog();
    _inputField->Focus();
}

void ChangeNameDialogController::SetSubmitButtons(bool interactable)
{
    SetUsable(_confirmButton, interactable);
    SetUsable(_changeNameButton, interactable);
}

void ChangeNameDialogController::SetStatus(TextValidationStatus statusType)
{
    _currStatus = statusType;
    const std::string entry = "Name_" + NameOf(statusType);
    // A status is a problem exactly when the texts have an entry for it, so adding or removing an
    // entry changes the tint as well as the message.
    const bool isProblem = Texts::Has("account", entry);
    Write(_statusText, isProblem ? Texts::Get("account", entry) : "");
    // A refused letter says nothing against the name that stands in the field, which keeps its
    // normal colour.
    const bool isTextWrong = isProblem && statusType != TextValidationStatus::INVALID_CHARACTER;
    if (_inputText)
        _inputText->Tint = isTextWrong ? _invalidTextColor : _defaultTextColor;
}

// What is typed

std::string ChangeNameDialogController::GetName() const
{
    const std::string& typed = _inputField->Content;
    // For "Ann  " the last non-blank is at 2, so three characters stay; with blanks alone the
    // search gives npos, and npos + 1 wraps to 0, which leaves an empty name.
    return typed.substr(0, typed.find_last_not_of(" \t\r\n") + 1);
}

ChangeNameDialogController::TextValidationStatus ChangeNameDialogController::Check(const std::string& name) const
{
    if (std::ssize(name) < minCharacters)
        return TextValidationStatus::TOO_SHORT;
    if (name == _currentUsername)
        return TextValidationStatus::USERNAME_SAME;
    if (ProfanityValidator::Instance && ProfanityValidator::Instance->HasProfanity(name))
        return TextValidationStatus::INVALID_DEFAULT;
    return TextValidationStatus::VALID;
}

// After each letter, and when the player has finished: only then is the blank at the end not the one before another word.
void ChangeNameDialogController::Validate()
{
    const std::string name = GetName();
    if (!_inputField->HasFocus())
        _inputField->Set(name);
    SetSubmitButtons(false);
    if (name.empty())
        return;
    const TextValidationStatus status = Check(name);
    // The refusal outlives one validation, then the real result takes over; the buttons follow the
    // real result at once.
    SetStatus(std::exchange(_hasRefusedLetter, false) ? TextValidationStatus::INVALID_CHARACTER : status);
    SetSubmitButtons(status == TextValidationStatus::VALID);
}

void ChangeNameDialogController::OnLetterRefused()
{
    _hasRefusedLetter = true;
    SetStatus(TextValidationStatus::INVALID_CHARACTER);
}

// Does what the button would; a name that isn't right yet can be typed on.
void ChangeNameDialogController::OnReturnKey()
{
    const auto mayBeUsed = [](const Button* button) { return button && button->MayBeUsed(); };
    if (mayBeUsed(_changeNameButton) || mayBeUsed(_confirmButton))
        Confirm();
    else
        _inputField->Focus();
}

// The answer

Task<> ChangeNameDialogController::Confirm()
{
    const Ref<ChangeNameDialogController> dialog(this);
    const int opening = _opening;
    // Off before the wait, so that a second click can't send the name again.
    SetSubmitButtons(false);
    StatusCode status = StatusCode::NONE;
    if (_changeNameAction)
        try
        {
            const Task<StatusCode> change = _changeNameAction(GetName());
            status = co_await change;
        }
        catch (const std::exception& error)
        {
            Log::Warning("The name could not be changed: {}", error.what());
            status = StatusCode::OTHER;
        }
    // The order counts: _opening may be read only if the dialog still exists.
    if (!dialog || opening != _opening)
        co_return;
    // A taken name keeps the buttons off until Validate accepts another; a failed connection turns
    // them on again, as the same name may work next time.
    if (status == StatusCode::FAIL)
    {
        SetStatus(TextValidationStatus::USERNAME_TAKEN);
        _inputField->Focus();
    }
    else if (status == StatusCode::OTHER)
    {
        SetSubmitButtons(true);
        SetStatus(TextValidationStatus::CONNECTION_NOT_FOUND);
    }
    else
    {
        // NONE also gets here, as when there is no action: the dialog closes without OnSuccess.
        if (status == StatusCode::SUCCESS)
            OnSuccess();
        OnExitClick();
    }
}

void ChangeNameDialogController::OnExitClick()
{
    _inputField->LeaveFocus();
    if (_hideOnExit)
        HideDialog();
    else
        CloseDialog();
}
}
