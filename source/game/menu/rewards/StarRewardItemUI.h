#pragma once

#include "RewardItemUI.h"

namespace Common
{
// Stars of the last level: the menu waits for them to land.
class StarRewardItemUI : public RewardItemUI
{
public:
    void Complete() override;

private:
    bool _flourishOnArrival = true;

    FIELDS_OF(RewardItemUI, _flourishOnArrival)
};
}
