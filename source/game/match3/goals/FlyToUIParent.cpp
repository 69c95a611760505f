#include "FlyToUIParent.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Template.h"

REGISTER_COMPONENT(Match3::FlyToUIParent)

namespace Match3
{
void FlyToUIParent::OnCreated()
{
    Instance = this;
}

void FlyToUIParent::OnStarted()
{
    _numPermanentChildren = static_cast<int>(GetObject().GetChildren().size());
}

Object* FlyToUIParent::CreateAt(const Template& item, Vector2 place) const
{
    const Camera* camera = Camera::GetMain();
    return camera ? &Object::Create(item, Canvas::ScreenToWorld(camera->WorldToScreen(place)), &GetRectTransform())
                  : nullptr;
}

bool FlyToUIParent::HasChildren() const
{
    return static_cast<int>(GetObject().GetChildren().size()) > _numPermanentChildren || HasMagicHatGems();
}

int FlyToUIParent::GetNumMagicHatGems() const
{
    return _magicHatFlyToUIParent ? static_cast<int>(_magicHatFlyToUIParent->GetChildren().size()) : 0;
}
}
