/*
 * Fills the labels and decides which parts show: the header and each button need their argument or
 * their default flag. It doesn't open the dialog.
 */
#include "MessageDialogController.h"

#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(Common::MessageDialogController)

namespace Common
{
namespace
{
// Content left out leaves the label as it is, including what an earlier call wrote.
void Show(const Ref<Text>& label, const std::optional<std::string>& content)
{
    if (label && content)
        label->SetContent(*content);
}
}

void MessageDialogController::Initialize(const std::string& message, const std::optional<std::string>& headerLabel,
                                         const std::optional<std::string>& confirmLabel, Action<> confirmAction,
                                         const std::optional<std::string>& closeLabel)
{
    Show(_message, message);
    Show(_headerLabel, headerLabel);
    Show(_confirmLabel, confirmLabel);
    Show(_closeLabel, closeLabel);
    if (_header)
        _header->SetActive(headerLabel || _showHeaderByDefault);
    if (_confirmButton)
    {
        _confirmButton->GetObject().SetActive(confirmAction || _showConfirmByDefault);
        if (confirmAction)
            _confirmButton->OnClick.Add(this, [action = std::move(confirmAction)] { action(); });
    }
    // No action is bound here, since the close button belongs to the base class; the label alone
    // brings it out.
    if (_closeButton)
        _closeButton->GetObject().SetActive(closeLabel || _showCancelByDefault);
}
}
