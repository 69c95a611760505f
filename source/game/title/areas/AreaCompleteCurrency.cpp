/*
 * Shows a currency from the chest with its icon and a climbing number. Init chooses the icon and
 * starts the number at 0; each call of IncrementCurrencyCount then moves it one step.
 */
#include "AreaCompleteCurrency.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Text.h"
#include "engine/interface/Image.h"

#include <algorithm>

REGISTER_COMPONENT(AreaCompleteCurrency)

namespace
{
constexpr int CountStep = 5; // a frame
}

void AreaCompleteCurrency::Init(Common::RewardType rewardType)
{
    RewardType = rewardType;
    const auto pair = std::ranges::find(_currencySpritePairs, rewardType, &RewardTypeSpritePair::RewardType);
    // A type without a pair keeps the picture the image already has.
    if (pair != _currencySpritePairs.end())
        _image->Sprite = pair->Sprite;
    GetObject().Name = rewardType == Common::RewardType::COIN ? "CoinsReward" : "CashReward";
    _currencyCount = 0;
    _currencyCountText->SetContent("0");
}

void AreaCompleteCurrency::DoAnimate()
{
    if (_currencyScaleAnimator)
        _currencyScaleAnimator->SetTrigger(CURRENCY_SCALE_TRIGGER);
}

void AreaCompleteCurrency::IncrementCurrencyCount(int target)
{
    // With a target of 12 the calls show 5, 10 and 12, and then stay there.
    _currencyCount = std::min(_currencyCount + CountStep, target);
    _currencyCountText->SetContent(std::to_string(_currencyCount));
}
