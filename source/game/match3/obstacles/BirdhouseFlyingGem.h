#pragma once

#include "game/match3/pieces/FlyingGemToTile.h"

namespace Match3
{
// A bird that becomes a duck where it lands.
class BirdhouseFlyingGem : public FlyingGemToTile
{
protected:
    void OnReachedDestination() override;

private:
    FIELDS_OF(FlyingGemToTile)
};
}
