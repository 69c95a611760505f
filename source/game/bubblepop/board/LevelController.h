#pragma once

#include "BubblePlayfieldObjectBase.h"
#include "LevelConfigFile.h"
#include "LevelGoal.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"
#include "game/levelkit/goals/LevelGoals.h"

#include <map>
#include <memory>

namespace BubblePop
{
class FireflyObject;

// A goal as the HUD shows it.
struct LevelGoalSpritePair
{
    Ref<BubblePop::LevelGoal> LevelGoal;
    Asset<Picture> Sprite;
};

// The state of the level being played: shots, score, goals, what fell, and the ceiling, which keeps the lowest bubbles
// at the same distance from the launcher. Its class-wide operations are harmless while there is no level.
class LevelController : public Component
{
public:
    static constexpr int GRID_SIZE_X_0 = 11; // cells of an even row
    static constexpr int GRID_SIZE_X_1 = 10; // odd rows lie half a cell to the side
    static constexpr float GRID_SPACING_X = 1.1f;
    static constexpr float GRID_SPACING_Y = 0.95f;
    static constexpr float BALL_DEFAULT_RADIUS = 0.25f;
    static constexpr float BALL_Z_POS = 1.325f;
    static constexpr float BUBBLE_CLOSEST_DISTANCE_TO_SHOOTER = 6.5f;
    static constexpr float NeighbourReach = 1.25f; // between middles; neighbours lie 1.1 apart, the next ones 1.9
    static constexpr int SCORE_SHOOT_POP = 25;
    static constexpr int SCORE_JUDGEMENT_BURST = 10;

    static inline Ref<LevelController> CurrentLevelControllerObj;

    Ref<Object> CeilingRoot; // the grid hangs from it
    Asset<Template> FireflyPrefab;
    int TotalBubblesInLevel = 0;
    bool UsesLevelTime = false;
    float TimeRemainingInSeconds = 0;
    int BubbleShotsRemaining = 0;
    std::vector<Ref<BubblePlayfieldObjectBase>> PlayfieldObjectsList; // those that are no bubbles
    int CurrentScore = 0;
    std::vector<std::unique_ptr<LevelGoal>> CurrentGoalList; // the first is the one that is shown
    std::map<DroppingObjectType, int> DroppableObjectCollectionDictionary;
    float StartDelay = 1; // before the ceiling moves

    // The level's palette is shuffled in place.
    static void LoadLevel(LevelConfigFile& levelConfig, int levelIndex);
    static std::unique_ptr<LevelGoal> MakeGoal(const LevelGoalsData& data); // none for an unknown kind
    static int GetTotalBubbleCount();
    static int GetGoalCurrentCount();
    static int GetDroppedObjectCount();
    static int GetDroppedObjectCount(DroppingObjectType objectType);
    static void AddDroppedObjectToCount(DroppingObjectType objectType, int amount);
    static float GetCeilingLowestPoint();
    static bool IsStable(); // do all treats and fireflies rest?
    static void AddToScore(int scoreToAdd);
    static int GetCurrentScore();
    static int GetShotsRemaining();
    static void OnShot();
    static Ref<FireflyObject> SpawnFireflyAt(Vector2 position); // on the grid, while a goal asks for fireflies
    static void RegisterPlayfieldObject(BubblePlayfieldObjectBase* object);
    static void KillPlayfieldObject(BubblePlayfieldObjectBase* object);
    template <class T>
    static int GetPlayfieldObjectCount()
    {
        return CountPlayfieldObjects<T>(false);
    }
    template <class T>
    static int GetPlayfieldObjectCountForGoal()
    {
        return CountPlayfieldObjects<T>(true);
    }

    // The grid. Positions are local to its root.
    static int GetRowLength(int gridY) { return gridY & 1 ? GRID_SIZE_X_1 : GRID_SIZE_X_0; }
    static Vector2 RawGridToGameGrid(int gridX, int gridY);
    static Vector2 SetToGridPosition(Vector2 position); // the middle of the nearest cell
    // The last position of a flight that lies in a free cell, taken to its middle; what comes after it is taken out.
    static Vector2 SetToGridPositionFromPositionList(std::vector<Vector2>& positions);

    bool AreGoalsComplete() const;
    int GetGoalCount() const { return static_cast<int>(CurrentGoalList.size()); }
    int GetGoalCompleteCount() const;
    LevelGoal* GetTopLevelGoal() const;
    int GetTopGoalRequirement() const;
    int GetTopGoalCurrentCount() const;
    // For the end of the level: those goals that have a picture.
    std::vector<GoalDescription> GetGoalStatuses(const std::vector<LevelGoalSpritePair>& levelGoalSpritePairs) const;
    template <class T>
    bool IsGoalRunning() const
    {
        return std::ranges::any_of(CurrentGoalList,
                                   [](const auto& goal) { return dynamic_cast<const T*>(goal.get()) != nullptr; });
    }
    bool DidPlayerFailed() const { return BubbleShotsRemaining == 0; }
    void AddShotsRemaining(int moves) { BubbleShotsRemaining += moves; }
    void _OnShot() { --BubbleShotsRemaining; }
    int _GetShotsRemaining() const { return BubbleShotsRemaining; }
    bool IsTimedLevel() const { return UsesLevelTime; }
    float GetTimeRemainingInSeconds() const { return TimeRemainingInSeconds; }
    int GetInitialBubble(); // the level's own the first time, then 9: any
    void ClampCeilingToTop();
    void SetStartOfTopUI(float shareOfScreen) { _screenPercentStartForTopUI = shareOfScreen; }
    float _GetCeilingLowestPoint() const;

    void OnCreated() override;
    void LateUpdate() override;
    void OnDestroyed() override;

private:
    float _screenPercentStartForTopUI = 0.9f;
    bool _completedFirstCeilingAdjustment = false;
    bool _isFirstShot = true;
    int _startBubble = 0;
    int _levelIndex = 0;

    static void Place(const BubbleSpawn& spawn, const std::vector<int>& colours);
    void FollowBubbles();
    void ReleaseTreats();

    template <class T>
    static int CountPlayfieldObjects(bool onlyForGoal)
    {
        if (!CurrentLevelControllerObj)
            return 0;
        return static_cast<int>(std::ranges::count_if(
            CurrentLevelControllerObj->PlayfieldObjectsList, [onlyForGoal](const Ref<BubblePlayfieldObjectBase>& object)
            { return dynamic_cast<T*>(object.Get()) && (!onlyForGoal || object->CanBeCounted()); }));
    }

    FIELDS(CeilingRoot, FireflyPrefab, _screenPercentStartForTopUI)
    WATCH(TotalBubblesInLevel, BubbleShotsRemaining, CurrentScore, DroppableObjectCollectionDictionary, StartDelay,
          _levelIndex)
};
}
