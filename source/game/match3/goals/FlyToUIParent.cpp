/*
 * Creates flying items at a board position, converted through the screen into canvas space.
 */
#include "FlyToUIParent.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Template.h"

REGISTER_COMPONENT(Match3::FlyToUIParent)

namespace Match3
{
void FlyToUIParent::OnCreated()
{
    // The latest one created takes over as Instance.
    Instance = this;
}

Object* FlyToUIParent::CreateAt(const Template& item, Vector2 place) const
{
    const Camera* camera = Camera::GetMain();
    // Null without a main camera, so callers must check.
    return camera ? &Object::Create(item, Canvas::ScreenToWorld(camera->WorldToScreen(place)), &GetRectTransform())
                  : nullptr;
}
}
