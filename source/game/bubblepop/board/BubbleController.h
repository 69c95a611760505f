#pragma once

#include "BubbleTypes.h"
#include "engine/core/Vector.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"

namespace BubblePop
{
class BubbleObject;
class DroppableObject;
class HatchlingObject;
class PowerupRocket;

// Makes all bubbles of a level and keeps the list of those that live. Its class-wide operations make and find nothing
// while there is no level.
//
// A cell (x, y) is a column and a row; row 0 hangs from the ceiling. Positions of cells are in LevelController.
class BubbleController : public Component
{
public:
    enum SpecialBubble : int
    {
        BURST = 160,
        LIGHTNING = 161,
        DESTRUCTABLE = 176,
        MASTER = 192, // the middle of a hatchling
        LINKER = 193, // the ring around it
        POWERUP = 208,
        HORZ_CLEAR = 209,
        VERT_CLEAR = 210,
        COLOR_CLEAR = 211,
        SPIKED = 224,
        RAINBOW = 255
    };

    static inline Ref<BubbleController> CurrentBubbleControllerObj;

    Asset<Template> BasicBubblePrefab;
    Asset<Template> WoodBubblePrefab;
    Asset<Template> SpikeBubblePrefab;
    Asset<Template> IronBubblePrefab;
    Asset<Template> LightningBubblePrefab;
    Asset<Template> DroppingPrefab_Pie;
    Asset<Template> DroppingPrefab_Doughnut;
    Asset<Template> HorizontalPowerupRocketPrefab;
    Asset<Template> VerticalPowerupRocketPrefab;
    Asset<Template> HatchlingPrefab;
    std::vector<Asset<Picture>> BubbleColours;        // by colour
    Ref<Object> BubbleLevelRoot;                      // the grid's root, parent of all that lies on it
    std::vector<Ref<BubbleObject>> BubbleList;        // in order of creation
    std::vector<int> ValidColours;                    // those on the board
    std::vector<Asset<Picture>> SpecialBubbleColours; // by id XOR 208; the first stands for all that have none

    static bool IsKnown(int bubbleID); // a colour, or one of the special ones
    static bool IsSpecialBubble(int bubbleID);
    static bool IsPowerupBubble(int bubbleID) { return bubbleID >= POWERUP; }
    static bool IsBurstBubble(int bubbleID) { return bubbleID >= BURST && bubbleID < DESTRUCTABLE; }
    static bool IsMasterBubble(int bubbleID) { return bubbleID == MASTER; }
    static bool IsLinkerBubble(int bubbleID) { return bubbleID == LINKER; }
    static bool IsHelperBubble(int bubbleID) { return IsMasterBubble(bubbleID) || IsLinkerBubble(bubbleID); }
    static bool IsSpikedBubble(int bubbleID) { return (bubbleID & 240) == SPIKED; }

    static Ref<BubbleObject> CreateBubble(Vector2 position, int bubbleColourID);
    // Along the corners of an aim line, in the world.
    static Ref<BubbleObject> ShootNewBubble(Vector2 position, int bubbleColourID,
                                            const std::vector<Vector2>& cornerPieces, float shootSpeed);
    static Ref<BubbleObject> SpawnAt(int gridX, int gridY, int bubbleColourID);
    static Ref<BubbleObject> SpawnWoodBubbleAt(int gridX, int gridY);
    static Ref<BubbleObject> SpawnIronBubbleAt(int gridX, int gridY);
    static Ref<BubbleObject> SpawnSpikeBubbleAt(int gridX, int gridY);
    static Ref<BubbleObject> SpawnLightningBubbleAt(int gridX, int gridY);
    static Ref<DroppableObject> SpawnDroppableAt(int gridX, int gridY, DroppingObjectType droppingType);
    static Ref<HatchlingObject> SpawnHatchlingAt(int gridX, int gridY);
    static void CreatePowerupRocket(Vector2 position, bool horizontal);
    static void CreateObjectFromPop(Vector2 position, int bubbleColourId, const Asset<Template>& onPopSpawnedPrefab);

    static Object* GetLevelRoot();
    static int GetBubbleCount();
    static int GetAliveBubbleCount();                 // all that don't fall
    static bool IsBubbleAt(float gridX, float gridY); // a resting one, by local position
    static float GetLowestBubblyWorldY();             // 100000 when no bubble rests
    static const std::vector<int>& GetValidColours();
    static int GetRandomColour(); // -1: the launcher needs no more
    static Asset<Picture> GetColourMaterial(int index);
    static void RemoveBubble(BubbleObject* bubble);
    static void ClearCeilingTestFlags();
    static bool IsPopCascadeHappening();

    // Whether a resting bubble touches the cell at this local position, and the free cell nearest to a position that has
    // such a neighbour or hangs on the ceiling.
    static bool HasNeighbour(Vector2 cell);
    static std::optional<Vector2> FindFreeCellNear(Vector2 position);

    void Initialize();
    void UpdateBubbles(float deltaTime);
    void UpdateValidColourList();
    void UpdateActivePowerupRockets();
    void RefreshSiblings();
    bool IsStable() const;

    void OnDestroyed() override;

private:
    std::vector<Ref<PowerupRocket>> _activeRockets;
    std::vector<int> _starterValidColours; // those that the level began with

    Ref<BubbleObject> SpawnSpecial(const Asset<Template>& prefab, int id, const char* name, int gridX, int gridY);
    Object& PlaceOnGrid(const Template& prefab, const std::string& name, int gridX, int gridY) const;
    void Launch(const Template& prefab, Vector2 position);

    FIELDS(BasicBubblePrefab, WoodBubblePrefab, SpikeBubblePrefab, IronBubblePrefab, LightningBubblePrefab,
           DroppingPrefab_Pie, DroppingPrefab_Doughnut, HorizontalPowerupRocketPrefab, VerticalPowerupRocketPrefab,
           HatchlingPrefab, BubbleColours, BubbleLevelRoot, SpecialBubbleColours)
    WATCH(ValidColours, _starterValidColours)
};
NAMES(BubbleController::SpecialBubble, BURST, LIGHTNING, DESTRUCTABLE, MASTER, LINKER, POWERUP, HORZ_CLEAR, VERT_CLEAR,
      COLOR_CLEAR, SPIKED, RAINBOW)
}
