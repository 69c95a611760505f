/*
 * Follows a shot leg by leg and turns the place where it stops into a free cell of the grid.
 * Predict asks Meet for the first obstacle of each leg, mirrors the direction at a wall, and hands
 * the corners to FindCell once it meets anything else. Corners are in world space, while FindCell
 * works and answers in the space of the level's root.
 */
#include "ShotPath.h"

#include "BubbleController.h"
#include "BubbleObject.h"
#include "LevelController.h"

namespace BubblePop
{
namespace
{
constexpr float Farthest = 100;
constexpr float Spacing = 0.1f; // of the positions of a leg

std::uint32_t Obstacles()
{
    static const std::uint32_t mask = Layers::Mask("Default") | Layers::Mask("Piece");
    return mask;
}
}

bool ShotPath::IsWall(const Hit& hit)
{
    return hit.What->GetObject().Name.find("Wall-") != std::string::npos;
}

std::optional<Hit> ShotPath::Meet(Vector2 from, Vector2 direction, float distance, float radius, const Object* shot)
{
    static std::vector<Hit> hits;
    Physics::Sweep(from, from + direction * distance, radius, Obstacles(), hits);
    for (const Hit& hit : hits)
    {
        // After a bounce the shot still touches the wall. From 4.6 with a direction X of -0.7, a
        // wall at 5 gives 0.4 * -0.7, which is below zero, so it is passed over.
        const bool isBehind = IsWall(hit) && (hit.What->GetShape().Center.X - from.X) * direction.X <= 0;
        if (!hit.What->IsTrigger && !isBehind && &hit.What->GetObject() != shot)
            return hit;
    }
    return std::nullopt;
}

ShotPath ShotPath::Predict(Vector2 from, Vector2 direction, float radius, int mostLegs)
{
    ShotPath path;
    path.Corners.push_back(from);
    direction = direction.Normalized();
    for (int leg = 0; leg < mostLegs; ++leg)
    {
        const std::optional<Hit> hit = Meet(from, direction, Farthest, radius);
        if (!hit)
            break;
        const Vector2 end = from + direction * hit->Distance;
        path.Corners.push_back(end);
        if (!IsWall(*hit))
        {
            path.Cell = FindCell(path.Corners);
            path.Lands = true;
            break;
        }
        from = end;
        // Only X turns, as for upright walls. When the legs run out, Lands stays false.
        direction.X = -direction.X;
    }
    return path;
}

Vector2 ShotPath::FindCell(const std::vector<Vector2>& way)
{
    const Object* const root = BubbleController::GetLevelRoot();
    if (!root || way.empty())
        return {};
    // Where it meets something may still be nearest to a taken cell: then it is the last free one on its way.
    std::vector<Vector2> positions{root->ToLocal(way.front())};
    for (std::size_t corner = 1; corner < way.size(); ++corner)
    {
        const Vector2 from = root->ToLocal(way[corner - 1]);
        const Vector2 to = root->ToLocal(way[corner]);
        // Counted from the end, so that a flight cut into frames gives the same positions.
        const float length = Distance(from, to);
        // A leg of 0.35 gives points 0.3, 0.2 and 0.1 before its end. A leg of no length gives no
        // steps, so nothing is divided by zero.
        for (int step = static_cast<int>(length / Spacing); step > 0; --step)
            positions.push_back(to + (from - to) * (static_cast<float>(step) * Spacing / length));
        positions.push_back(to);
    }
    // Kept beforehand, because the next call shortens the list.
    const Vector2 end = positions.back();
    const Vector2 cell = LevelController::SetToGridPositionFromPositionList(positions);
    // Any other cell would hang on nothing, so a free one near the end of the flight is sought; if
    // there is none, the first choice stands.
    if (cell.Y <= 0 || BubbleController::HasNeighbour(cell))
        return cell;
    return BubbleController::FindFreeCellNear(end).value_or(cell);
}
}
