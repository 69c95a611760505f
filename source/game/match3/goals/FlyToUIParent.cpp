#include "FlyToUIParent.h"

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

bool FlyToUIParent::HasChildren() const
{
    return static_cast<int>(GetObject().GetChildren().size()) > _numPermanentChildren || HasMagicHatGems();
}

int FlyToUIParent::GetNumMagicHatGems() const
{
    return _magicHatFlyToUIParent ? static_cast<int>(_magicHatFlyToUIParent->GetChildren().size()) : 0;
}
}
