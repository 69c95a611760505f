#pragma once

#include "game/match3/board/TileBorder.h"

namespace Match3
{
class Obstacle;

// The frame around a teacup shelf of any shape.
class TeacupShelfBorder : public TileBorder
{
public:
    void SetBorder(const Obstacle& shelf, const Tile& tile);

protected:
    bool IsInside(BoardPos pos) const override;

private:
    Ref<const Obstacle> _master;

    FIELDS_OF(TileBorder)
};
}
