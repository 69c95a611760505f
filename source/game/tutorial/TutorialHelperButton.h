#pragma once

#include "engine/world/Component.h"

class Button;

namespace Common::TutorialKit
{
// A button that a tutorial brings along, such as the one to skip it.
class TutorialHelperButton : public Component
{
public:
    void Init(const Action<>& onClickAction);
    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }

private:
    Ref<Button> _button; // on the same object, unless content names another one
    Action<> _onClick;

    void Click() { _onClick(); }

    FIELDS(_button)
};
}
