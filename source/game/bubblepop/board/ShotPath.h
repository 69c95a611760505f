#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Physics.h"

#include <optional>
#include <vector>

namespace BubblePop
{
class BubbleObject;

// The way of a shot: straight on, mirrored by the side walls, until it meets a bubble or the ceiling. The aim line and
// the flight ask the same questions here, so that a bubble lands where the line said.
struct ShotPath
{
    // Smaller than a bubble: a shot slips through narrow gaps, and comes close enough to find its cell.
    static constexpr float Radius = 0.33f;

    std::vector<Vector2> Corners; // in the world: the start, each bounce, and where it meets something
    bool Lands = false;           // not when it bounces too often, or flies out of the playfield
    Vector2 Cell;                 // where it comes to rest, local to the grid

    static ShotPath Predict(Vector2 from, Vector2 direction, float radius = Radius, int mostLegs = 20);

    // The first thing in the way of a shot; the wall that it just left is none.
    static std::optional<Hit> Meet(Vector2 from, Vector2 direction, float distance, float radius,
                                   const Object* shot = nullptr);
    static bool IsWall(const Hit& hit);

    // The free cell at which a flight along these points ends, local to the grid: one that hangs on the ceiling or on a
    // bubble, wherever there is any.
    static Vector2 FindCell(const std::vector<Vector2>& way);
};
}
