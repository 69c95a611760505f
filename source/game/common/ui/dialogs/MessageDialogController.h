#pragma once

#include "BasePopupDialogController.h"

#include <optional>
#include <string>

class Text;

namespace Common
{
// A message with up to two answers; its close button is the second one.
class MessageDialogController : public BasePopupDialogController
{
public:
    // Fills it; OpenDialog then shows it. What is left out looks as the content has it.
    void Initialize(const std::string& message, const std::optional<std::string>& headerLabel,
                    const std::optional<std::string>& confirmLabel, Action<> confirmAction,
                    const std::optional<std::string>& closeLabel);

private:
    Ref<Object> _header;
    Ref<Text> _headerLabel;
    Ref<Text> _message;
    Ref<Text> _confirmLabel;
    Ref<Text> _closeLabel;
    Ref<Button> _confirmButton;
    bool _showHeaderByDefault = false;
    bool _showConfirmByDefault = false;
    bool _showCancelByDefault = false;

    FIELDS_OF(BasePopupDialogController, _header, _headerLabel, _message, _confirmLabel, _closeLabel, _confirmButton,
              _showHeaderByDefault, _showConfirmByDefault, _showCancelByDefault)
};
}
