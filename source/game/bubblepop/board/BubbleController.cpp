/*
 * Keeps the bubbles and rockets of a level, makes them from prefabs, updates them each frame and
 * answers questions about the board. Static calls go through the one current controller, which
 * Initialize sets and OnDestroyed clears; without it they return empty or neutral values. Bubbles
 * from CreateBubble and SpawnSpecial join BubbleList, which UpdateBubbles walks before it rebuilds
 * the valid colours and drops finished rockets. The cell queries compare local positions of idle
 * bubbles, so a bubble that isn't idle occupies no cell.
 */
#include "BubbleController.h"

#include "BubbleObject.h"
#include "HatchlingObject.h"
#include "LevelController.h"
#include "PowerupRocket.h"
#include "engine/core/Random.h"

REGISTER_COMPONENT(BubblePop::BubbleController)

namespace BubblePop
{
namespace
{
constexpr float NothingBelow = 100000; // the height of the lowest bubble when there is none
// Positions are floats, so cells are compared with this much slack on each axis.
constexpr float SameCell = 0.01f;
constexpr float ClosestReach = 2.55f; // how far a shot without a neighbour looks for one

BubbleController* Current()
{
    return BubbleController::CurrentBubbleControllerObj;
}

// Those that rest on the board, with their local positions.
template <class Function>
void ForEachResting(const Function& function)
{
    // Bubbles that aren't idle are passed over, so they neither fill a cell nor count as a
    // neighbour.
    if (const BubbleController* const controller = Current())
        for (const Ref<BubbleObject>& bubble : controller->BubbleList)
            if (bubble->IsIdle())
                function(*bubble, bubble->GetObject().GetLocalPosition());
}
}

void BubbleController::Initialize()
{
    // The first controller to come here keeps the place until it is destroyed. A later call, even
    // from the same one, changes nothing and leaves the lists as they are.
    if (Current())
        return;
    CurrentBubbleControllerObj = this;
    BubbleList.clear();
    ValidColours.clear();
    _activeRockets.clear();
}

void BubbleController::OnDestroyed()
{
    // A controller that never became current must not clear the pointer of the one that did.
    if (Current() == this)
        CurrentBubbleControllerObj = nullptr;
}

bool BubbleController::IsKnown(int bubbleID)
{
    return IsSpecialBubble(bubbleID) || !NameOf(static_cast<ColorBubbleType>(bubbleID)).empty();
}

bool BubbleController::IsSpecialBubble(int bubbleID)
{
    return !NameOf(static_cast<SpecialBubble>(bubbleID)).empty();
}

// --- Making bubbles -------------------------------------------------------------------------------------------------

Ref<BubbleObject> BubbleController::CreateBubble(Vector2 position, int bubbleColourID)
{
    BubbleController* const controller = Current();
    if (!controller || !controller->BasicBubblePrefab)
        return {};
    Object& object = Object::Create(*controller->BasicBubblePrefab, position, controller->BubbleLevelRoot);
    const Ref<BubbleObject> bubble = object.Get<BubbleObject>();
    bubble->SetMaterial(GetColourMaterial(bubbleColourID));
    const char* const kind = IsPowerupBubble(bubbleColourID)  ? "Special"
                             : IsMasterBubble(bubbleColourID) ? "Master"
                             : IsLinkerBubble(bubbleColourID) ? "Linker"
                                                              : "Basic";
    // The number is the size of the list before the bubble joins it, so the first is 0. After
    // removals a number can come again.
    object.Name = fmt::format("BubbleObj-{}-{}", kind, controller->BubbleList.size());
    bubble->SetColourID(bubbleColourID);
    controller->BubbleList.push_back(bubble);
    return bubble;
}

Ref<BubbleObject> BubbleController::ShootNewBubble(Vector2 position, int bubbleColourID,
                                                   const std::vector<Vector2>& cornerPieces, float shootSpeed)
{
    const Ref<BubbleObject> bubble = CreateBubble(position, bubbleColourID);
    if (bubble)
        bubble->Shoot(cornerPieces, shootSpeed);
    return bubble;
}

Ref<BubbleObject> BubbleController::SpawnAt(int gridX, int gridY, int bubbleColourID)
{
    const Ref<BubbleObject> bubble = CreateBubble({}, bubbleColourID);
    if (!bubble)
        return {};
    // Grid cells are local to the level root, so the place is set after creation as a local
    // position, and the bubble registers its siblings only once it stands there.
    bubble->GetObject().SetLocalPosition(LevelController::RawGridToGameGrid(gridX, gridY));
    bubble->RegisterSiblings();
    bubble->StartSpawnedIdleInBoardState();
    return bubble;
}

Ref<BubbleObject> BubbleController::SpawnSpecial(const Asset<Template>& prefab, int id, const char* name, int gridX,
                                                 int gridY)
{
    if (!prefab)
        return {};
    Object& object = Object::Create(*prefab, BubbleLevelRoot);
    const Ref<BubbleObject> bubble = object.Get<BubbleObject>();
    // GetColourMaterial isn't asked here, since the id of a wood or iron bubble would bring the
    // picture of the colour it shares.
    bubble->UpdateMaterial();
    BubbleList.push_back(bubble);
    bubble->SetColourID(id);
    object.Name = fmt::format("BubbleObj-{}-{}", name, BubbleList.size());
    object.SetLocalPosition(LevelController::RawGridToGameGrid(gridX, gridY));
    bubble->RegisterSiblings();
    bubble->StartSpawnedIdleInBoardState();
    return bubble;
}

// Blockers share their ids with two colours; their hit points tell them apart.
Ref<BubbleObject> BubbleController::SpawnWoodBubbleAt(int gridX, int gridY)
{
    constexpr int wood = static_cast<int>(ColorBubbleType::Orange);
    return Current() ? Current()->SpawnSpecial(Current()->WoodBubblePrefab, wood, "Wood", gridX, gridY) : nullptr;
}

Ref<BubbleObject> BubbleController::SpawnIronBubbleAt(int gridX, int gridY)
{
    constexpr int iron = static_cast<int>(ColorBubbleType::Cyan);
    return Current() ? Current()->SpawnSpecial(Current()->IronBubblePrefab, iron, "Metal", gridX, gridY) : nullptr;
}

Ref<BubbleObject> BubbleController::SpawnSpikeBubbleAt(int gridX, int gridY)
{
    return Current() ? Current()->SpawnSpecial(Current()->SpikeBubblePrefab, SPIKED, "Spike", gridX, gridY) : nullptr;
}

Ref<BubbleObject> BubbleController::SpawnLightningBubbleAt(int gridX, int gridY)
{
    return Current() ? Current()->SpawnSpecial(Current()->LightningBubblePrefab, LIGHTNING, "Lightning", gridX, gridY)
                     : nullptr;
}

// What is placed here doesn't join BubbleList, so neither the frame update nor the bubble counts
// see it.
Object& BubbleController::PlaceOnGrid(const Template& prefab, const std::string& name, int gridX, int gridY) const
{
    Object& object = Object::Create(prefab, BubbleLevelRoot);
    object.SetLocalPosition(LevelController::RawGridToGameGrid(gridX, gridY));
    object.Name = fmt::format("DroppingObject-{}-{}", name, object.GetSiblingIndex());
    return object;
}

Ref<DroppableObject> BubbleController::SpawnDroppableAt(int gridX, int gridY, DroppingObjectType droppingType)
{
    const BubbleController* const controller = Current();
    if (!controller || (droppingType != DroppingObjectType::Pie && droppingType != DroppingObjectType::Doughnut))
        return {};
    const Asset<Template>& prefab =
        droppingType == DroppingObjectType::Pie ? controller->DroppingPrefab_Pie : controller->DroppingPrefab_Doughnut;
    return prefab ? controller->PlaceOnGrid(*prefab, NameOf(droppingType), gridX, gridY).Get<DroppableObject>()
                  : nullptr;
}

Ref<HatchlingObject> BubbleController::SpawnHatchlingAt(int gridX, int gridY)
{
    const BubbleController* const controller = Current();
    if (!controller || !controller->HatchlingPrefab)
        return {};
    Object& object = controller->PlaceOnGrid(*controller->HatchlingPrefab, "Hatchling", gridX, gridY);
    const Ref<HatchlingObject> hatchling = object.Get<HatchlingObject>();
    // Six linkers ring the centre. Around (4, 2), rows 3 and 1 are odd and leave out x = 5, so
    // they take 3 and 4, while row 2 leaves out the centre and takes 3 and 5.
    for (int x = gridX - 1; x <= gridX + 1; ++x)
        for (int y = gridY + 1; y >= gridY - 1; --y)
        {
            // In the rows beside its own it has two neighbours, to the right in rows that aren't shifted themselves.
            const int excluded = y == gridY ? gridX : y & 1 ? gridX + 1 : gridX - 1;
            if (x != excluded)
                hatchling->AddBubble(SpawnAt(x, y, LINKER));
        }
    hatchling->AddBubble(SpawnAt(gridX, gridY, MASTER));
    return hatchling;
}

// --- Rockets --------------------------------------------------------------------------------------------------------

void BubbleController::Launch(const Template& prefab, Vector2 position)
{
    const Ref<PowerupRocket> rocket = Object::Create(prefab, BubbleLevelRoot).Get<PowerupRocket>();
    if (!rocket)
        return;
    rocket->Setup(position);
    // Kept in the list so that IsStable holds the board unstable while the rocket lives.
    _activeRockets.push_back(rocket);
}

void BubbleController::CreatePowerupRocket(Vector2 position, bool horizontal)
{
    BubbleController* const controller = Current();
    if (!controller)
        return;
    const Asset<Template>& prefab =
        horizontal ? controller->HorizontalPowerupRocketPrefab : controller->VerticalPowerupRocketPrefab;
    if (prefab)
        controller->Launch(*prefab, position);
}

void BubbleController::CreateObjectFromPop(Vector2 position, int bubbleColourId,
                                           const Asset<Template>& onPopSpawnedPrefab)
{
    if (Current() && bubbleColourId == LIGHTNING && onPopSpawnedPrefab)
        Current()->Launch(*onPopSpawnedPrefab, position);
}

void BubbleController::UpdateActivePowerupRockets()
{
    std::erase_if(_activeRockets, [](const Ref<PowerupRocket>& rocket) { return !rocket; });
}

// --- Each frame -----------------------------------------------------------------------------------------------------

void BubbleController::UpdateBubbles(float deltaTime)
{
    // A landing bubble may make others, so the list can grow meanwhile; it shrinks only at the end of a frame.
    for (std::size_t index = 0; index < BubbleList.size(); ++index)
        if (const Ref<BubbleObject> bubble = BubbleList[index]; bubble && !bubble->GetObject().IsDestroyed())
            bubble->UpdateBubble(deltaTime);
    // Both calls come after the loop, so they see the bubbles and rockets that this frame's
    // updates made.
    UpdateValidColourList();
    UpdateActivePowerupRockets();
}

void BubbleController::UpdateValidColourList()
{
    ValidColours.clear();
    for (const Ref<BubbleObject>& bubble : BubbleList)
    {
        const int id = bubble->GetColourID();
        // Each colour enters once, however many bubbles carry it. Bubbles that are IsDestructable,
        // special ids and None add nothing, so GetRandomColour doesn't offer a colour on their
        // account.
        if (!bubble->IsDestructable() && id != static_cast<int>(ColorBubbleType::None) &&
            std::ranges::find(ValidColours, id) == ValidColours.end() && !IsSpecialBubble(id))
            ValidColours.push_back(id);
    }
    // Filled by the first pass that finds a colour and left alone afterwards: it is
    // GetRandomColour's reserve for a board without colours.
    if (_starterValidColours.empty())
        _starterValidColours = ValidColours;
}

void BubbleController::RefreshSiblings()
{
    for (const Ref<BubbleObject>& bubble : BubbleList)
        bubble->RegisterSiblings();
}

bool BubbleController::IsStable() const
{
    // With no bubbles and no rockets this is true, since all_of holds for an empty list. The
    // rockets are tested one by one, so an empty Ref still in the list doesn't count.
    return std::ranges::none_of(_activeRockets, [](const Ref<PowerupRocket>& rocket) { return bool(rocket); }) &&
           std::ranges::all_of(BubbleList, [](const Ref<BubbleObject>& bubble) { return bubble->IsStable(); });
}

// --- Questions ------------------------------------------------------------------------------------------------------

Object* BubbleController::GetLevelRoot()
{
    return Current() ? Current()->BubbleLevelRoot.Get() : nullptr;
}

int BubbleController::GetBubbleCount()
{
    return Current() ? static_cast<int>(Current()->BubbleList.size()) : 0;
}

int BubbleController::GetAliveBubbleCount()
{
    // Falling is the sole test, so a bubble that is popping in its place still counts until it is
    // removed.
    return Current() ? static_cast<int>(std::ranges::count_if(Current()->BubbleList, [](const Ref<BubbleObject>& bubble)
                                                              { return !bubble->IsFalling(); }))
                     : 0;
}

// The arguments are local positions, as RawGridToGameGrid returns them, not cell numbers.
bool BubbleController::IsBubbleAt(float gridX, float gridY)
{
    bool isThere = false;
    ForEachResting([&](const BubbleObject&, Vector2 place)
                   { isThere |= std::abs(place.X - gridX) < SameCell && std::abs(place.Y - gridY) < SameCell; });
    return isThere;
}

// A bubble in the cell itself, at distance 0, would count too, so FindFreeCellNear tests
// IsBubbleAt first.
bool BubbleController::HasNeighbour(Vector2 cell)
{
    bool isThere = false;
    ForEachResting([&](const BubbleObject&, Vector2 place)
                   { isThere |= Distance(place, cell) < LevelController::NeighbourReach; });
    return isThere;
}

std::optional<Vector2> BubbleController::FindFreeCellNear(Vector2 position)
{
    std::optional<Vector2> best;
    const int row = static_cast<int>(position.Y / LevelController::GRID_SPACING_Y);
    // From row 1 this looks at rows 0 to 4. A position more than three rows before row 0 leaves
    // nothing to search and gives an empty result.
    for (int y = std::max(0, row - 3); y <= row + 3; ++y)
        for (int x = 0; x < LevelController::GetRowLength(y); ++x)
        {
            const Vector2 cell = LevelController::RawGridToGameGrid(x, y);
            const float distance = Distance(cell, position);
            // Until a cell is found the limit is ClosestReach, afterwards the best distance so
            // far, so ties keep the earlier cell. The cheap distance test comes first and spares
            // cells too far away the two walks through the list. Row 0 needs no neighbour.
            if (distance < (best ? Distance(*best, position) : ClosestReach) && !IsBubbleAt(cell.X, cell.Y) &&
                (y == 0 || HasNeighbour(cell)))
                best = cell;
        }
    return best;
}

float BubbleController::GetLowestBubblyWorldY()
{
    // No controller gives 0, but a controller without resting bubbles gives NothingBelow. Heights
    // are world positions here, unlike those of the cell queries.
    if (!Current())
        return 0;
    float lowest = NothingBelow;
    ForEachResting([&lowest](const BubbleObject& bubble, Vector2)
                   { lowest = std::min(lowest, bubble.GetObject().GetPosition().Y); });
    return lowest;
}

const std::vector<int>& BubbleController::GetValidColours()
{
    // Gives the reference something to point to that outlives the call. The controller's own list
    // is rebuilt in each UpdateBubbles, so callers should copy what they want to keep.
    static const std::vector<int> none;
    return Current() ? Current()->ValidColours : none;
}

int BubbleController::GetRandomColour()
{
    const BubbleController* const controller = Current();
    if (!controller)
        return -1;
    // Because the list holds each colour once, ten bubbles of one colour weigh no more here than
    // one bubble of another.
    if (!controller->ValidColours.empty())
        return Random::Play().Pick(controller->ValidColours);
    // Without a colour on the board the player still needs bubbles, for as long as something is left to do.
    const LevelController* const level = LevelController::CurrentLevelControllerObj;
    // The -1 stands for no colour; GetColourMaterial answers it with an empty picture.
    if (!level || level->AreGoalsComplete())
        return -1;
    if (controller->_starterValidColours.empty())
        return Random::Play().Integer(0, static_cast<int>(ColorBubbleType::Purple));
    return Random::Play().Pick(controller->_starterValidColours);
}

Asset<Picture> BubbleController::GetColourMaterial(int index)
{
    const BubbleController* const controller = Current();
    if (!controller || index < 0 || IsHelperBubble(index))
        return {};
    const auto entry = [](const std::vector<Asset<Picture>>& list, int place)
    { return place < static_cast<int>(list.size()) ? list[place] : Asset<Picture>(); };
    if (!IsPowerupBubble(index))
        return entry(controller->BubbleColours, index);
    // The exclusive or takes the POWERUP bits out again and leaves the index into
    // SpecialBubbleColours: POWERUP | 2 becomes 2. An index past the end falls back to entry 0,
    // and an empty list still gives no picture.
    const int special = index ^ POWERUP;
    const bool isKnown = special < static_cast<int>(controller->SpecialBubbleColours.size());
    return entry(controller->SpecialBubbleColours, isKnown ? special : 0);
}

void BubbleController::RemoveBubble(BubbleObject* bubble)
{
    // Erasing moves the later bubbles down one place, so a call from within the loop of
    // UpdateBubbles could make it skip one.
    if (Current())
        std::erase(Current()->BubbleList, Ref<BubbleObject>(bubble));
}

void BubbleController::ClearCeilingTestFlags()
{
    if (Current())
        for (const Ref<BubbleObject>& bubble : Current()->BubbleList)
            bubble->ClearCeilingTestFlag();
}

bool BubbleController::IsPopCascadeHappening()
{
    return Current() && std::ranges::any_of(Current()->BubbleList,
                                            [](const Ref<BubbleObject>& bubble) { return bubble->IsPopping(); });
}
}
