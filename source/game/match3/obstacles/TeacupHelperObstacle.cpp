/*
 * Hands a hit on this tile to the parent shelf, which breaks this tile's cup and keeps the count
 * for all.
 */
#include "TeacupHelperObstacle.h"

#include "TeacupBreakablePiece.h"
#include "TeacupShelfBorder.h"
#include "TeacupShelfObstacle.h"

REGISTER_COMPONENT(Match3::TeacupHelperObstacle)

namespace Match3
{
bool TeacupHelperObstacle::CanBeHit() const
{
    return _breakablePiece->IsWhole();
}

void TeacupHelperObstacle::OnHit(int)
{
    if (auto* shelf = dynamic_cast<TeacupShelfObstacle*>(ParentObstacle.Get()))
        shelf->BreakCup(*_breakablePiece);
}
}
