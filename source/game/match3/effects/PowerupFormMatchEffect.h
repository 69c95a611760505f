#pragma once

#include "MatchEffect.h"

class SortingGroup;

namespace Match3
{
// The flash in which a powerup appears.
class PowerupFormMatchEffect : public MatchEffect
{
public:
    void Init(int sortingLayer);

private:
    Ref<SortingGroup> sortingGroup;

    FIELDS(sortingGroup)
};
}
