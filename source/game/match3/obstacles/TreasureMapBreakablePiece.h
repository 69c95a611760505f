#pragma once

#include "BreakablePiece.h"

class Animator;

namespace Match3
{
class Tile;

// The sand over one cell of a treasure map, with the print of a bottle. It blows away.
class TreasureMapBreakablePiece : public BreakablePiece
{
public:
    enum class AnimationStates
    {
        RUN,
        DONE
    };
    Ref<Match3::Tile> Tile;

    using BreakablePiece::Init;
    void Init(Match3::Tile& tile);
    void Break() override;

private:
    Ref<Animator> _animator;

    FIELDS_OF(BreakablePiece, _animator)
};
NAMES(TreasureMapBreakablePiece::AnimationStates, RUN, DONE)
}
