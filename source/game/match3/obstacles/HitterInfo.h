#pragma once

#include "engine/core/Ref.h"
#include "game/match3/board/BoardPos.h"

namespace Match3
{
// What all rockets of one rocket-and-bomb combination share.
class HitterInfo : public Referable
{
public:
    explicit HitterInfo(BoardPos origin) : Origin(origin) {}

    BoardPos Origin; // the cell on which the combination fires
    bool HitObstacleBlocksMatching = false;
};

// What a source of hits may tell the obstacles it reaches. Sources that are none hit each obstacle once.
class Hitter
{
public:
    virtual ~Hitter() = default;
    virtual bool HitsAgain() const { return false; }                         // helicopters: each time they arrive
    virtual HitterInfo* GetRocketBombCombination() const { return nullptr; } // rockets of a combination
};
}
