#pragma once

#include "RewardItemUI.h"

namespace Common
{
// A powerup, shown by its number from 1.
class PowerupRewardItemUI : public RewardItemUI
{
public:
    void Init(Object* destination, int amount, int numKey) override;

private:
    std::vector<Asset<Picture>> _powerupSpriteLibrary;
    Ref<Image> _image;

    FIELDS_OF(RewardItemUI, _powerupSpriteLibrary, _image)
};
}
