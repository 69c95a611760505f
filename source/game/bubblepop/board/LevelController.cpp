/*
 * Runs a level: fills the grid and the goals from a config, keeps the score, the tally of drops
 * and the list of playfield objects, and moves the ceiling after the bubbles. This state belongs
 * to one instance, which the static methods reach through CurrentLevelControllerObj; they do
 * without it when there is none. Objects enter and leave the list by registering and being killed.
 * LateUpdate waits out StartDelay, then moves the ceiling and, once, lets the treats go. The grid
 * methods turn cells into positions and positions into the nearest cells.
 */
#include "LevelController.h"

#include "BubbleController.h"
#include "DroppableObject.h"
#include "FireflyObject.h"
#include "MyExtensions.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Clock.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(BubblePop::LevelController)

namespace BubblePop
{
namespace
{
constexpr int LevelWithAFrozenCeiling = 10; // while its tutorial runs
constexpr float FollowSpeed = 20;
constexpr float NoCeiling = -100;
constexpr float Settled = 0.0005f; // a ceiling this close to its place rests: rounding would shake it, and the treats

bool Is(const std::string& name, const char* keyword)
{
    return Utilities::ToLower(name) == keyword;
}
}

void LevelController::OnCreated()
{
    // The first controller keeps the level; a later one removes itself.
    if (CurrentLevelControllerObj)
        return GetObject().Destroy();
    CurrentLevelControllerObj = this;
}

void LevelController::OnDestroyed()
{
    // A surplus controller is destroyed too, and must not take the pointer from the one in charge.
    if (CurrentLevelControllerObj == this)
        CurrentLevelControllerObj = nullptr;
    CurrentGoalList.clear();
}

// --- The level ------------------------------------------------------------------------------------------------------

void LevelController::LoadLevel(LevelConfigFile& levelConfig, int levelIndex)
{
    const Ref<LevelController> level = CurrentLevelControllerObj;
    if (level)
    {
        level->UsesLevelTime = levelConfig.IsTimed;
        level->TimeRemainingInSeconds = static_cast<float>(levelConfig.TimeInSeconds);
        // Has to be zero before the placing, as Place adds one for each bubble.
        level->TotalBubblesInLevel = 0;
        level->BubbleShotsRemaining = levelConfig.BubbleShotsAllowed;
        level->_startBubble = levelConfig.StartBubble;
        level->_levelIndex = levelIndex;
    }
    // Shuffled once, before the placing, so random bubbles of the same type share a colour within
    // a game. If {0, 2, 5} becomes {5, 0, 2}, each random bubble of type 0 gets the id 5. The
    // caller's config keeps the new order.
    MyExtensions::Shuffle(levelConfig.ValidColours);
    for (const BubbleSpawn& spawn : levelConfig.Bubbles)
        Place(spawn, levelConfig.ValidColours);
    // Without a controller the grid is still filled, but there are no goals or counts.
    if (!level)
        return;
    level->CurrentGoalList.clear();
    // An unknown goal comes back as null and is left out, since the methods below follow each
    // pointer in the list unchecked.
    for (const LevelGoalsData& data : levelConfig.LevelGoals)
        if (std::unique_ptr<LevelGoal> goal = MakeGoal(data))
            level->CurrentGoalList.push_back(std::move(goal));
    // Drops from an earlier level must not count towards the new goals.
    level->DroppableObjectCollectionDictionary.clear();
}

void LevelController::Place(const BubbleSpawn& spawn, const std::vector<int>& colours)
{
    const int x = spawn.PositionX;
    const int y = spawn.PositionY;
    const int type = spawn.BubbleType;
    const bool isRandom = Is(spawn.ObjectType, "random_bubble");
    if (isRandom || Is(spawn.ObjectType, "bubble"))
    {
        // Throws if the type lies outside the palette, so the config must have passed
        // LevelConfigFile::Repair.
        const int id = isRandom ? colours.at(type) : type;
        if (!BubbleController::IsKnown(id))
            return;
        BubbleController::SpawnAt(x, y, id);
        // Treats, blockers and burst bubbles don't enter this total.
        if (CurrentLevelControllerObj)
            ++CurrentLevelControllerObj->TotalBubblesInLevel;
    }
    else if (Is(spawn.ObjectType, "droppable_object"))
    {
        if (static_cast<DroppingObjectType>(type) == DroppingObjectType::Hatchling)
            BubbleController::SpawnHatchlingAt(x, y);
        else
            BubbleController::SpawnDroppableAt(x, y, static_cast<DroppingObjectType>(type));
    }
    else if (Is(spawn.ObjectType, "blocker_object"))
    {
        if (static_cast<BlockerBubbleType>(type) == BlockerBubbleType::SpikeBubble)
            BubbleController::SpawnSpikeBubbleAt(x, y);
        else if (static_cast<BlockerBubbleType>(type) == BlockerBubbleType::IronBubble)
            BubbleController::SpawnIronBubbleAt(x, y);
        else if (static_cast<BlockerBubbleType>(type) == BlockerBubbleType::WoodBubble)
            BubbleController::SpawnWoodBubbleAt(x, y);
    }
    else if (Is(spawn.ObjectType, "burst_object") &&
             static_cast<BurstBubbleType>(type) == BurstBubbleType::LightningBubble)
        BubbleController::SpawnLightningBubbleAt(x, y);
}

// Gives null for a kind it doesn't know. LevelConfigFile also calls it just to learn that and
// throws the goal away, so it must not change anything else.
std::unique_ptr<LevelGoal> LevelController::MakeGoal(const LevelGoalsData& data)
{
    if (Is(data.GoalType, "clearlevelofbubblesgoal"))
    {
        auto goal = std::make_unique<ClearLevelOfBubblesGoal>();
        goal->Amount = data.Requirement;
        return goal;
    }
    if (Is(data.GoalType, "dropobjectsgoal"))
    {
        auto goal = std::make_unique<DropObjectsGoal>();
        goal->Amount = data.Requirement;
        goal->AnyType = Is(data.Param, "any");
        if (!goal->AnyType)
            goal->Type = MyExtensions::ToEnum(data.Param, DroppingObjectType::Pie);
        return goal;
    }
    if (Is(data.GoalType, "fireflygoal"))
    {
        auto goal = std::make_unique<FireflyGoal>();
        goal->Amount = data.Requirement;
        return goal;
    }
    return nullptr;
}

int LevelController::GetInitialBubble()
{
    // Reads the flag and clears it in one step: the first call gets the level's own bubble, and
    // calls after it get None while the flag stays down.
    return std::exchange(_isFirstShot, false) ? _startBubble : static_cast<int>(ColorBubbleType::None);
}

int LevelController::GetTotalBubbleCount()
{
    return CurrentLevelControllerObj ? CurrentLevelControllerObj->TotalBubblesInLevel : 0;
}

void LevelController::AddToScore(int scoreToAdd)
{
    if (CurrentLevelControllerObj)
        CurrentLevelControllerObj->CurrentScore += scoreToAdd;
}

int LevelController::GetCurrentScore()
{
    return CurrentLevelControllerObj ? CurrentLevelControllerObj->CurrentScore : 0;
}

int LevelController::GetShotsRemaining()
{
    // With -1 a missing level can be told from one that has 0 shots left.
    return CurrentLevelControllerObj ? CurrentLevelControllerObj->_GetShotsRemaining() : -1;
}

void LevelController::OnShot()
{
    if (CurrentLevelControllerObj)
        CurrentLevelControllerObj->_OnShot();
}

// --- Goals ----------------------------------------------------------------------------------------------------------

bool LevelController::AreGoalsComplete() const
{
    // True without goals, as 0 equals 0.
    return GetGoalCompleteCount() == GetGoalCount();
}

int LevelController::GetGoalCompleteCount() const
{
    return static_cast<int>(
        std::ranges::count_if(CurrentGoalList, [](const auto& goal) { return goal->IsComplete(); }));
}

std::vector<GoalDescription>
LevelController::GetGoalStatuses(const std::vector<LevelGoalSpritePair>& levelGoalSpritePairs) const
{
    std::vector<GoalDescription> statuses;
    for (const auto& goal : CurrentGoalList)
    {
        // Matched by the goal's address, not by its kind, so the pairs must refer to the goals in
        // this very list. A goal without a pair is left out, and the result may be shorter than
        // the list.
        const auto pair = std::ranges::find_if(levelGoalSpritePairs, [&](const LevelGoalSpritePair& candidate)
                                               { return candidate.LevelGoal == goal.get(); });
        if (pair != levelGoalSpritePairs.end())
            statuses.push_back({pair->Sprite, goal->IsComplete()});
    }
    return statuses;
}

LevelGoal* LevelController::GetTopLevelGoal() const
{
    // The first known goal in the level's config is the top one. The list still owns it, so the
    // pointer must not be kept beyond the next LoadLevel.
    return CurrentGoalList.empty() ? nullptr : CurrentGoalList.front().get();
}

int LevelController::GetTopGoalRequirement() const
{
    const LevelGoal* const goal = GetTopLevelGoal();
    return goal ? goal->GetRequirement() : 0;
}

int LevelController::GetTopGoalCurrentCount() const
{
    const LevelGoal* const goal = GetTopLevelGoal();
    return goal ? goal->GetCurrentCount() : 0;
}

int LevelController::GetGoalCurrentCount()
{
    return CurrentLevelControllerObj ? CurrentLevelControllerObj->GetTopGoalCurrentCount() : 0;
}

int LevelController::GetDroppedObjectCount()
{
    int count = 0;
    // Adds up the kinds: two pies and one hatchling make 3.
    if (CurrentLevelControllerObj)
        for (const auto& [type, dropped] : CurrentLevelControllerObj->DroppableObjectCollectionDictionary)
            count += dropped;
    return count;
}

int LevelController::GetDroppedObjectCount(DroppingObjectType objectType)
{
    if (!CurrentLevelControllerObj)
        return 0;
    const auto& tally = CurrentLevelControllerObj->DroppableObjectCollectionDictionary;
    const auto found = tally.find(objectType);
    // A kind that never dropped has no entry, which means none.
    return found == tally.end() ? 0 : found->second;
}

void LevelController::AddDroppedObjectToCount(DroppingObjectType objectType, int amount)
{
    if (CurrentLevelControllerObj)
        CurrentLevelControllerObj->DroppableObjectCollectionDictionary[objectType] += amount;
}

// --- Objects on the playfield ---------------------------------------------------------------------------------------

void LevelController::RegisterPlayfieldObject(BubblePlayfieldObjectBase* object)
{
    // Nothing here looks for duplicates, and KillPlayfieldObject takes out one entry at a time, so
    // an object should register once.
    if (CurrentLevelControllerObj && object)
        CurrentLevelControllerObj->PlayfieldObjectsList.push_back(object);
}

void LevelController::KillPlayfieldObject(BubblePlayfieldObjectBase* object)
{
    if (!CurrentLevelControllerObj || !object)
        return;
    auto& objects = CurrentLevelControllerObj->PlayfieldObjectsList;
    if (const auto found = std::ranges::find(objects, Ref<BubblePlayfieldObjectBase>(object)); found != objects.end())
        objects.erase(found);
}

bool LevelController::IsStable()
{
    // A single restless object makes this false. An empty list, or an entry whose object is gone,
    // doesn't stand in the way of rest.
    return !CurrentLevelControllerObj || std::ranges::all_of(CurrentLevelControllerObj->PlayfieldObjectsList,
                                                             [](const Ref<BubblePlayfieldObjectBase>& object)
                                                             { return !object || object->IsStable(); });
}

Ref<FireflyObject> LevelController::SpawnFireflyAt(Vector2 position)
{
    const Ref<LevelController> level = CurrentLevelControllerObj;
    // Callers have to expect an empty Ref: a firefly comes only while a firefly goal is running.
    if (!level || !level->IsGoalRunning<FireflyGoal>() || !level->FireflyPrefab)
        return {};
    Object& object = Object::Create(*level->FireflyPrefab, BubbleController::GetLevelRoot());
    // The position is a local one, not a place in the world.
    object.SetLocalPosition(position);
    return object.Get<FireflyObject>();
}

// --- The ceiling ----------------------------------------------------------------------------------------------------

void LevelController::LateUpdate()
{
    // The frame that uses up the delay still returns, so the ceiling first moves in the one after
    // it.
    if (StartDelay > 0)
    {
        StartDelay -= Clock::GetFrameTime();
        return;
    }
    using Common::TutorialKit::TutorialManager;
    // This also holds back the treats, as their release comes further down.
    if (_levelIndex == LevelWithAFrozenCeiling && TutorialManager::Instance &&
        TutorialManager::Instance->IsTutorialRunning)
        return;
    // Comes before the release, so that the treats are let go only after the ceiling has had its
    // first move.
    FollowBubbles();
    ReleaseTreats();
}

void LevelController::FollowBubbles()
{
    if (!CeilingRoot)
        return;
    const Vector2 place = CeilingRoot->GetPosition();
    const float lowest = BubbleController::GetLowestBubblyWorldY();
    // The constant acts as a world height for the lowest bubble. With the ceiling at 5, that
    // bubble at -3 and the constant at -1, the target is 5 - 1 + 3 = 7: both rise by 2. The
    // maximum keeps the ceiling from being drawn below its lowest point when few rows are left.
    const float target = std::max(place.Y + BUBBLE_CLOSEST_DISTANCE_TO_SHOOTER - lowest, _GetCeilingLowestPoint());
    // A frame of 0.01 s covers 20 * 0.01 = 0.2 of the way, so from 5 towards 7 it reaches 5.4.
    if (std::abs(target - place.Y) > Settled)
        CeilingRoot->SetPosition({place.X, Lerp(place.Y, target, FollowSpeed * Clock::GetFrameTime())});
}

void LevelController::ReleaseTreats()
{
    // While nothing has registered, the flag stays unset, so the one release isn't spent on an
    // empty list.
    if (_completedFirstCeilingAdjustment || PlayfieldObjectsList.empty())
        return;
    _completedFirstCeilingAdjustment = true;
    // Goes over a copy, so that an object may join or leave the list during the calls without
    // upsetting the loop.
    for (const Ref<BubblePlayfieldObjectBase>& object : std::vector(PlayfieldObjectsList))
        if (auto* const treat = dynamic_cast<DroppableObject*>(object.Get()))
            treat->OnCeilingStabilized();
}

void LevelController::ClampCeilingToTop()
{
    // Jumps there at once, without the glide of FollowBubbles and whatever the bubbles' height.
    if (CeilingRoot)
        CeilingRoot->SetPosition({CeilingRoot->GetPosition().X, _GetCeilingLowestPoint()});
}

float LevelController::GetCeilingLowestPoint()
{
    return CurrentLevelControllerObj ? CurrentLevelControllerObj->_GetCeilingLowestPoint() : NoCeiling;
}

float LevelController::_GetCeilingLowestPoint() const
{
    const Camera* const camera = Camera::GetMain();
    // At -100, the maximum in FollowBubbles will hardly pick this value, and the bubbles alone
    // decide.
    if (!camera)
        return NoCeiling;
    const float height = Screen::GetSize().Y;
    const Box safe = Screen::GetSafeArea();
    const float topInset = height - safe.Max().Y;
    // If the share were 0.9 on a screen 2000 high, with a safe area from 0 to 1900, this gives
    // 1800 - 100 = 1700. With an inset at the bottom as well, only half of the top one is taken
    // off: 1750.
    const float screenY = _screenPercentStartForTopUI * height - (safe.Min.Y > 0 ? topInset / 2 : topInset);
    return camera->ScreenToWorld({0, screenY}).Y;
}

// --- The grid -------------------------------------------------------------------------------------------------------

Vector2 LevelController::RawGridToGameGrid(int gridX, int gridY)
{
    // Odd rows are shifted by half a cell: with a spacing of 1, column 2 lies at 2 in row 4 and at
    // 2.5 in row 3. SetToGridPosition takes the same shift off again, so the two must change
    // together.
    return {GRID_SPACING_X * static_cast<float>(gridX) + GRID_SPACING_X / 2 * static_cast<float>(gridY & 1),
            GRID_SPACING_Y * static_cast<float>(gridY)};
}

Vector2 LevelController::SetToGridPosition(Vector2 position)
{
    // With a radius of 0.5 and a row spacing of 0.8, a y of 1.0 gives 1.5 / 0.8 = 1.875 and so row
    // 1. What lies before the first row goes into row 0.
    const int row = std::max(0, static_cast<int>(std::floor((position.Y + BALL_DEFAULT_RADIUS) / GRID_SPACING_Y)));
    const float column = position.X / GRID_SPACING_X - (row & 1 ? 0.5f : 0.0f);
    const int nearest = static_cast<int>(std::nearbyint(column)); // halfway to the even one
    // A position beyond the side of the grid ends in the outermost cell of its row. Whether that
    // cell is taken isn't asked here.
    return RawGridToGameGrid(std::clamp(nearest, 0, GetRowLength(row) - 1), row);
}

// Walks back from the latest position to the first whose cell is free. It uses up the caller's
// list: positions with a taken cell are popped off, and the one chosen stays at the end. If all
// are taken, the result is the latest position's cell, although a bubble is in it.
Vector2 LevelController::SetToGridPositionFromPositionList(std::vector<Vector2>& positions)
{
    // Remembered before the loop, which may empty the list.
    const Vector2 latest = positions.empty() ? Vector2() : positions.back();
    for (; !positions.empty(); positions.pop_back())
        if (const Vector2 cell = SetToGridPosition(positions.back()); !BubbleController::IsBubbleAt(cell.X, cell.Y))
            return cell;
    return SetToGridPosition(latest);
}
}
