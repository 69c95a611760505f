#include "TapShield.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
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
    co_await Seconds{_time};
    GetObject().Destroy();
}
}
