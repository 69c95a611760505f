#include "ShotChooser.h"

#include "engine/core/Random.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/board/ShotPath.h"
#include "game/bubblepop/launcher/ShooterObject.h"
#include "game/bubblepop/session/BubblePopGame.h"
#include "engine/world/World.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <unordered_set>

namespace BubblePop
{
namespace
{
constexpr int MOST_DEGREES = 82;    // from straight up
constexpr float FARTHEST_POINT = 6; // from the launcher: a thumb's way
constexpr float HALF_WIDTH = 5.8f;
constexpr std::size_t LEAST_GROUP = 3;
constexpr std::size_t MOST_CORNERS = 3; // nobody sees beyond one bounce
constexpr float TREMBLE = 1.5f;         // degrees by which a hand misses
constexpr float NEIGHBOUR_DISTANCE = 1.2f;

using Bubbles = std::unordered_set<const BubbleObject*>;

// What a bubble of this colour would do in a cell, seen from the goals of the level.
class Outlook
{
public:
    Outlook()
    {
        const LevelController& level = *LevelController::CurrentLevelControllerObj;
        _wantsFireflies = level.IsGoalRunning<FireflyGoal>();
        for (const Ref<BubbleObject>& bubble : BubbleController::CurrentBubbleControllerObj->BubbleList)
            if (bubble && bubble->IsIdle())
                _bubbles.push_back(bubble);
        if (level.IsGoalRunning<DropObjectsGoal>())
            for (const Ref<BubblePlayfieldObjectBase>& object : level.PlayfieldObjectsList)
                if (object)
                    _treats.push_back(object->GetObject().GetLocalPosition());
    }

    float Judge(Vector2 cell, int colour) const
    {
        std::vector<const BubbleObject*> around;
        for (const BubbleObject* bubble : _bubbles)
            if (Distance(bubble->GetObject().GetLocalPosition(), cell) < NEIGHBOUR_DISTANCE)
                around.push_back(bubble);

        float value = 0;
        for (const BubbleObject* bubble : around)
            value += bubble->IsDestructable() ? 1 : 0;
        const Bubbles group = FindGroup(around, colour);
        if (group.size() + 1 < LEAST_GROUP)
            return value - 2 + static_cast<float>(group.size()) - cell.Y * 0.05f;
        for (const BubbleObject* bubble : group)
            value += 1 + ValueOf(*bubble) + (_wantsFireflies && bubble->CurrentCeilingObj ? 6 : 0);
        const Bubbles held = FindHeld(group);
        for (const BubbleObject* bubble : _bubbles)
            if (!group.contains(bubble) && !held.contains(bubble))
                value += 1.5f + ValueOf(*bubble);
        return value;
    }

private:
    std::vector<const BubbleObject*> _bubbles;
    std::vector<Vector2> _treats;
    bool _wantsFireflies = false;

    static Bubbles FindGroup(std::vector<const BubbleObject*> open, int colour)
    {
        Bubbles group;
        while (!open.empty())
        {
            const BubbleObject* bubble = open.back();
            open.pop_back();
            if (!bubble || bubble->BubbleColourID != colour || bubble->IsDestructable() || !group.insert(bubble).second)
                continue;
            open.insert(open.end(), bubble->BubbleSiblings.begin(), bubble->BubbleSiblings.end());
        }
        return group;
    }

    Bubbles FindHeld(const Bubbles& popped) const
    {
        std::vector<const BubbleObject*> open;
        std::ranges::copy_if(_bubbles, std::back_inserter(open),
                             [](const BubbleObject* bubble) { return static_cast<bool>(bubble->CurrentCeilingObj); });
        Bubbles held;
        while (!open.empty())
        {
            const BubbleObject* bubble = open.back();
            open.pop_back();
            if (bubble && !popped.contains(bubble) && held.insert(bubble).second)
                open.insert(open.end(), bubble->BubbleSiblings.begin(), bubble->BubbleSiblings.end());
        }
        return held;
    }

    // A treat is held by what lies below it.
    float ValueOf(const BubbleObject& bubble) const
    {
        if (BubbleController::IsMasterBubble(bubble.BubbleColourID))
            return 20;
        if (std::ranges::any_of(bubble.BubbleSiblings, [](const Ref<BubbleObject>& sibling)
                                { return sibling && BubbleController::IsLinkerBubble(sibling->BubbleColourID); }))
            return 3; // it helps to hold a nest
        const Vector2 place = bubble.GetObject().GetLocalPosition();
        return 2 * static_cast<float>(std::ranges::count_if(
                       _treats, [=](Vector2 treat)
                       { return place.Y > treat.Y - 0.3f && std::abs(place.X - treat.X) < NEIGHBOUR_DISTANCE; }));
    }
};

std::optional<Vector2> FindPointer(const ShooterObject& shooter, Vector2 direction)
{
    const float sideways = std::max(std::abs(direction.X), 0.001f);
    const Vector2 point = shooter.GetMuzzle() + direction * std::min(FARTHEST_POINT, HALF_WIDTH / sideways);
    return point.Y > shooter.GetLowestAim() ? std::optional(point) : std::nullopt;
}
}

std::optional<Shot> ShotChooser::Choose(CoreKit::Skill skill)
{
    const auto modes = World::All<BubblePopGame>();
    const ShooterObject& shooter = *modes.front()->CurrentShooterObj;
    const Outlook outlook;
    const bool isNewcomer = skill == CoreKit::Skill::NEWCOMER;
    std::optional<Shot> best;
    std::vector<std::pair<Vector2, Vector2>> tried; // cells, and where to point for them
    for (int degrees = -MOST_DEGREES; degrees <= MOST_DEGREES; ++degrees)
    {
        if (isNewcomer && Random::Looks().Chance(0.5f))
            continue;
        const Vector2 direction = Rotated({0, 1}, static_cast<float>(degrees));
        const auto pointer = FindPointer(shooter, direction);
        if (!pointer)
            continue;
        const ShotPath path = ShotPath::Predict(shooter.GetMuzzle(), direction);
        if (path.Lands && path.Corners.size() <= MOST_CORNERS &&
            std::ranges::find(tried, path.Cell, &std::pair<Vector2, Vector2>::first) == tried.end())
            tried.emplace_back(path.Cell, *pointer);
    }
    const std::vector<int> colours = shooter.GetColours();
    const std::size_t choices = isNewcomer || !shooter.CanSwap() ? 1 : std::min<std::size_t>(colours.size(), 2);
    for (const auto& [cell, pointer] : tried)
        for (std::size_t index = 0; index < choices; ++index)
        {
            const float value = outlook.Judge(cell, colours[index]);
            if (!best || value > best->Value)
                best = Shot{pointer, index > 0, value};
        }
    if (best)
    {
        const Vector2 muzzle = shooter.GetMuzzle();
        best->Target = muzzle + Rotated(best->Target - muzzle, Random::Looks().Real(-TREMBLE, TREMBLE));
    }
    return best;
}
}
