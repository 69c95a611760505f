/*
 * The first component to see its key pressed does the work for all: it goes through the working
 * ones with the same key and presses the button that became ready last. The shared _lastFrame
 * stops the others in that frame, or one press could go on to a second button.
 */
#include "ButtonKey.h"

#include "engine/interface/Button.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "engine/interface/Pointer.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"

REGISTER_COMPONENT(Common::ButtonKey)

namespace Common
{
void ButtonKey::Update()
{
    if (!Input::WasKeyPressed(_key) || _lastFrame == Clock::GetFrame())
        return;
    _lastFrame = Clock::GetFrame();
    Button* latest = nullptr;
    for (const ButtonKey* key : World::Working<ButtonKey>())
        if (Button* button = key->Get<Button>(); key->_key == _key && key->MayPress())
            latest = latest && latest->ReadySince() > button->ReadySince() ? latest : button;
    if (latest)
        Pointer::PressKey(*latest);
}

bool ButtonKey::MayPress() const
{
    const Button* button = Get<Button>();
    return button && button->MayBeUsed() && Picking::IsShown(GetObject()) && !Picking::FindCover(GetObject());
}
}
