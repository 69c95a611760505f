/*
 * Raise makes a shield from its template, OnCreated puts the spot under the finger, and Vanish
 * destroys the object when the time is up.
 */
#include "TapShield.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "engine/world/Clock.h"
#include "engine/world/Template.h"

REGISTER_COMPONENT(Common::TapShield)

namespace Common
{
void TapShield::Raise()
{
    if (Input::WentUp())
        Object::Create(*Template::Find("ui/tap_shield"));
}

void TapShield::OnCreated()
{
    _spot->SetPosition(Canvas::ScreenToWorld(Input::GetPosition()));
}

Routine TapShield::Vanish()
{
    for (float left = _time; left > 0; left -= Clock::GetFrameTime())
    {
        // Only taps on the spot count; one elsewhere lets the time run out.
        if (Input::WentDown() && _spot->GetRectangle()->Contains(Canvas::ScreenToWorld(Input::GetPosition())))
            left = _time; // who taps on still doesn't mean the board
        co_await NextFrame{};
    }
    GetObject().Destroy();
}
}
