/*
 * Starts the base item's flight and puts the picture of the booster's number on its image; number
 * 3 shows library entry 2.
 */
#include "BoostRewardItemUI.h"

#include "engine/interface/Image.h"

REGISTER_COMPONENT(Common::BoostRewardItemUI)

namespace Common
{
void BoostRewardItemUI::Init(Object* destination, int amount, int numKey)
{
    RewardItemUI::Init(destination, amount, numKey);
    ShowPicture(*_image, _boostSpriteLibrary, numKey);
}

void BoostRewardItemUI::TiltImage(float degrees)
{
    _image->GetObject().SetRotation(degrees);
}
}
