/*
 * Finds the button on its own object if content set none, and passes clicks to the stored action.
 */
#include "TutorialHelperButton.h"

#include "engine/interface/Button.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialHelperButton)

namespace Common::TutorialKit
{
void TutorialHelperButton::Init(const Action<>& onClickAction)
{
    if (!_button)
        _button = Get<Button>();
    _onClick = onClickAction;
    _button->OnClick.Add(this, &TutorialHelperButton::Click);
}
}
