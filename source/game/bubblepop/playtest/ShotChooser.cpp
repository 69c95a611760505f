/*
 * Picks a shot by trying directions one degree apart and judging the cell where each would land.
 * FindWays predicts the path for each degree, and an Outlook, a picture of the board made once per
 * choice, values the cell for the loaded bubble and, where a swap is possible, for the waiting
 * one. Choose then adds up the values of three neighbouring degrees, keeps the best sum and turns
 * its target by a small random angle. It needs a running game with launcher, level and board, for
 * it checks for none of them.
 */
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
#include <array>
#include <cmath>
#include <unordered_map>
#include <unordered_set>

namespace BubblePop
{
namespace
{
// To either side, so 165 directions are tried.
constexpr int MOST_DEGREES = 82;    // from straight up
constexpr float FARTHEST_POINT = 6; // from the launcher: a thumb's way
constexpr float HALF_WIDTH = 5.8f;
constexpr std::size_t LEAST_GROUP = 3;
constexpr std::size_t MOST_CORNERS = 3; // nobody sees beyond one bounce
constexpr float TREMBLE = 1.5f;         // degrees by which a hand misses
constexpr float NEIGHBOUR_DISTANCE = 1.2f;

// Measured in popped bubbles.
constexpr float FALLEN = 1.5f;   // what hung on the popped ones pays more
constexpr float PREPARED = 0.3f; // one that joins its colour, for a later shot
constexpr float BROKEN = 0.5f;   // a crate or the like beside it
constexpr float HOLDS_TREAT = 3;
constexpr float HOLDS_NEST = 0.5f;
constexpr float FREES_FIREFLY = 6;
constexpr float HATCHES = 20;

using Bubbles = std::unordered_set<const BubbleObject*>;

// What a bubble of this colour would do in a cell, seen from the goals of the level.
class Outlook
{
public:
    // Only idle bubbles are taken, and treats only while their goal runs; otherwise they add
    // nothing in ValueOf. The pointers are plain ones, so an Outlook must not outlive the choice
    // it is made for.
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

    // Two connected bubbles of the colour make a group of three with the shot one. If one plain
    // bubble hung on them, the cell is worth 1 + 1 + 1.5 = 3.5. A single match pops nothing and is
    // worth 0.3.
    float Judge(Vector2 cell, int colour) const
    {
        std::vector<const BubbleObject*> around;
        for (const BubbleObject* bubble : _bubbles)
            if (Distance(bubble->GetObject().GetLocalPosition(), cell) < NEIGHBOUR_DISTANCE)
                around.push_back(bubble);

        float value = 0;
        // Paid whatever the colour, even when too few match to pop.
        for (const BubbleObject* bubble : around)
            value += bubble->IsDestructable() ? BROKEN : 0;
        const Bubbles group = FindGroup(around, colour);
        // The one added is the bubble being shot, which isn't on the board yet.
        if (group.size() + 1 < LEAST_GROUP)
            return value + PREPARED * static_cast<float>(group.size());
        for (const BubbleObject* bubble : group)
            value += 1 + ValueOf(*bubble) + (_wantsFireflies && bubble->CurrentCeilingObj ? FREES_FIREFLY : 0);
        const Bubbles held = FindHeld(group);
        // What is neither popped nor still held is what falls.
        for (const BubbleObject* bubble : _bubbles)
            if (!group.contains(bubble) && !held.contains(bubble))
                value += FALLEN + ValueOf(*bubble);
        return value;
    }

private:
    std::vector<const BubbleObject*> _bubbles;
    std::vector<Vector2> _treats;
    bool _wantsFireflies = false;

    // Flood fill from the neighbours of the cell; the list is taken by value because it serves as
    // the stack. A failed insert means the bubble was seen before, which ends the walk on circles
    // of siblings. Breakable ones never join, even if their colour number matches.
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

    // Walks from the bubbles that have a ceiling object through their siblings, with the popped
    // ones as gaps. Whatever it can't reach has lost its hold.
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
        // The kinds don't add up: the first that fits decides, so a master bubble is worth 20 and
        // no more.
        if (BubbleController::IsMasterBubble(bubble.BubbleColourID))
            return HATCHES;
        if (std::ranges::any_of(bubble.BubbleSiblings, [](const Ref<BubbleObject>& sibling)
                                { return sibling && BubbleController::IsLinkerBubble(sibling->BubbleColourID); }))
            return HOLDS_NEST;
        const Vector2 place = bubble.GetObject().GetLocalPosition();
        // Each treat within reach counts, so two of them give 6.
        return HOLDS_TREAT *
               static_cast<float>(std::ranges::count_if(
                   _treats, [=](Vector2 treat)
                   { return place.Y > treat.Y - 0.3f && std::abs(place.X - treat.X) < NEIGHBOUR_DISTANCE; }));
    }
};

// One of the degrees to shoot at.
struct Way
{
    std::optional<Vector2> Pointer; // where the finger goes
    std::optional<Vector2> Cell;
    std::array<float, 2> Values{}; // of the loaded bubble, and of the one to swap it with
};

// The finger goes 6 away at most, less where that would lead too far sideways: at 82 degrees the
// limit is 5.8 / 0.99, about 5.86. The 0.001 keeps straight up from dividing by zero. Empty when
// the point isn't above the lowest aim.
std::optional<Vector2> FindPointer(const ShooterObject& shooter, Vector2 direction)
{
    const float sideways = std::max(std::abs(direction.X), 0.001f);
    const Vector2 point = shooter.GetMuzzle() + direction * std::min(FARTHEST_POINT, HALF_WIDTH / sideways);
    return point.Y > shooter.GetLowestAim() ? std::optional(point) : std::nullopt;
}

// Returns one entry per degree, also for those that lead nowhere, because Choose finds neighbours
// by their index. A useless entry keeps its zeros and so lowers the sums beside it.
std::vector<Way> FindWays(const ShooterObject& shooter, const std::vector<int>& colours)
{
    const Outlook outlook;
    std::vector<Way> ways;
    for (int degrees = -MOST_DEGREES; degrees <= MOST_DEGREES; ++degrees)
    {
        const Vector2 direction = Rotated({0, 1}, static_cast<float>(degrees));
        const ShotPath path = ShotPath::Predict(shooter.GetMuzzle(), direction);
        Way way;
        if (path.Lands && path.Corners.size() <= MOST_CORNERS)
        {
            way.Pointer = FindPointer(shooter, direction);
            way.Cell = path.Cell;
            // Neighbouring degrees often end in the same cell, and the value depends only on cell
            // and colour, so it needn't be worked out again.
            if (!ways.empty() && ways.back().Cell == way.Cell)
                way.Values = ways.back().Values;
            else
                std::ranges::transform(colours, way.Values.begin(),
                                       [&](int colour) { return outlook.Judge(path.Cell, colour); });
        }
        ways.push_back(way);
    }
    return ways;
}
}

std::optional<Shot> ShotChooser::Choose(CoreKit::Skill skill)
{
    const auto modes = World::All<BubblePopGame>();
    const ShooterObject& shooter = *modes.front()->CurrentShooterObj;
    const bool isNewcomer = skill == CoreKit::Skill::NEWCOMER;
    std::vector<int> colours = shooter.GetColours();
    // A newcomer never thinks of swapping. Others look at two bubbles at most, which is all that
    // Way::Values has room for, even if the row is longer.
    colours.resize(std::min<std::size_t>(colours.size(), isNewcomer || !shooter.CanSwap() ? 1 : 2));

    const std::vector<Way> ways = FindWays(shooter, colours);
    std::optional<Shot> best;
    // The outermost degrees lack a neighbour on one side, so they only lend their values: shots go
    // from -81 to 81.
    for (std::size_t at = 1; at + 1 < ways.size(); ++at)
    {
        if (!ways[at].Pointer || (isNewcomer && Random::Looks().Chance(0.5f)))
            continue;
        for (std::size_t index = 0; index < colours.size(); ++index)
        {
            // The hand may miss by a degree, so a place that is hard to hit counts for less.
            const float value = ways[at - 1].Values[index] + ways[at].Values[index] + ways[at + 1].Values[index];
            // Only a higher sum replaces the best, so on a tie the loaded bubble wins over a swap.
            // A sum of 0 is accepted as the first, so a shot is found even when nothing can be
            // gained.
            if (!best || value > best->Value)
                best = Shot{*ways[at].Pointer, index > 0, value};
        }
    }
    if (best)
    {
        const Vector2 muzzle = shooter.GetMuzzle();
        // Turned about the muzzle, so the distance stays the same. Value still describes the shot
        // as it was meant.
        best->Target = muzzle + Rotated(best->Target - muzzle, Random::Looks().Real(-TREMBLE, TREMBLE));
    }
    return best;
}
}
