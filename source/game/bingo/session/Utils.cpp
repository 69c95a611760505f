/*
 * Finds the tile at a screen position and the letter for a number. The position is turned into
 * world space, physics is asked for hits on the tile layer, and the first hit is followed up
 * through its parents to a Tile.
 */
#include "Utils.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "engine/world/Physics.h"
#include "game/bingo/board/BoardNumberGenerator.h"

REGISTER_COMPONENT(Bingo::Utils)

namespace Bingo
{
std::string Utils::GetLetter(int number)
{
    // Column index 0 gives B and 4 gives O; the index must stay within these five.
    return std::string(1, BINGO[BoardNumberGenerator::GetColumnIndex(number)]);
}

Tile* Utils::GetTileAt(Vector2 screenPosition) const
{
    const std::vector<Hit> hits = Physics::At(Camera::GetMain()->ScreenToWorld(screenPosition), GetTileMask());
    return hits.empty() ? nullptr : hits.front().What->GetInParents<Tile>();
}

// A press that began on a button means no square.
Tile* Utils::GetTileUnderMouse() const
{
    return Input::IsOnControl() ? nullptr : GetTileAt(Input::GetPosition());
}

std::uint32_t Utils::GetTileMask() const
{
    return Layers::Mask(_tileLayerMask);
}
}
