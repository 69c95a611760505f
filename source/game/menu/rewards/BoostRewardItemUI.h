/*
 * A reward item whose picture comes from a library filled in by content.
 */
#pragma once

#include "RewardItemUI.h"

namespace Common
{
// A booster, shown by its number from 1.
class BoostRewardItemUI : public RewardItemUI
{
public:
    void Init(Object* destination, int amount, int numKey) override;
    // Sets the angle outright, so repeated calls don't add up.
    void TiltImage(float degrees);

private:
    std::vector<Asset<Picture>> _boostSpriteLibrary;
    Ref<Image> _image;

    FIELDS_OF(RewardItemUI, _boostSpriteLibrary, _image)
};
}
