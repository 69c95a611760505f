#include "ButtonKey.h"

#include "engine/interface/Button.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "engine/interface/Pointer.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(Common::ButtonKey)

namespace Common
{
void ButtonKey::Update()
{
    if (!Input::WasKeyPressed(_key) || _lastFrame == Clock::GetFrame())
        return;
    Button* button = Get<Button>();
    if (!button || !button->MayBeUsed() || !Picking::IsShown(GetObject()) || Picking::FindCover(GetObject()))
        return;
    _lastFrame = Clock::GetFrame();
    Pointer::PressKey(*button);
}
}
