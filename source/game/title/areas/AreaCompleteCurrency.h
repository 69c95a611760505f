/*
 * Declares the chest's currency item, together with the pairs that give each reward type its icon.
 */
#pragma once

#include "AreaCompleteItem.h"

#include "engine/drawing/Picture.h"

class Animator;
class Image;
class Text;

struct RewardTypeSpritePair
{
    Common::RewardType RewardType = Common::RewardType::NONE;
    Asset<Picture> Sprite;
    FIELDS(RewardType, Sprite)
};

// Coins from the chest, counting up.
class AreaCompleteCurrency : public AreaCompleteItem
{
public:
    static inline const std::string CURRENCY_SCALE_TRIGGER = "Scale";

    void Init(Common::RewardType rewardType);
    void DoAnimate();
    // Meant for one call a frame; the number does not pass the target.
    void IncrementCurrencyCount(int target);

private:
    Ref<Text> _currencyCountText;
    Ref<Animator> _currencyScaleAnimator;
    Ref<Image> _image;
    // The first pair for a type is the one used.
    std::vector<RewardTypeSpritePair> _currencySpritePairs;
    // The number on display, not a balance.
    int _currencyCount = 0;

    FIELDS_OF(AreaCompleteItem, _currencyCountText, _currencyScaleAnimator, _image, _currencySpritePairs)
    WATCH(_currencyCount)
};
