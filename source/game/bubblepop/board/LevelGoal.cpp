/*
 * Answers what each goal asks by counting at the moment of the call, through the static counters
 * of LevelController and BubbleController. The goals store only what is wanted, not how far the
 * player has come, so there is no tally to keep in step with the board.
 */
#include "LevelGoal.h"

#include "BubbleController.h"
#include "FireflyObject.h"
#include "LevelController.h"
#include "game/common/utilities/Utilities.h"

namespace BubblePop
{
float LevelGoal::GetPercentComplete() const
{
    const int requirement = GetRequirement();
    // A goal that requires nothing counts as done, which also avoids a division by zero. The casts
    // matter: 3 of 12 gives 0.25, where whole numbers would give 0.
    return requirement == 0 ? 1 : static_cast<float>(GetCurrentCount()) / static_cast<float>(requirement);
}

bool ClearLevelOfBubblesGoal::IsComplete() const
{
    return BubbleController::GetAliveBubbleCount() < 1;
}

int ClearLevelOfBubblesGoal::GetRequirement() const
{
    return LevelController::GetTotalBubbleCount();
}

int ClearLevelOfBubblesGoal::GetCurrentCount() const
{
    // Capped at the level's total: with a total of 40 and 43 alive it gives 40.
    return std::min(GetRequirement(), BubbleController::GetAliveBubbleCount());
}

std::string DropObjectsGoal::ToString() const
{
    return AnyType ? fmt::format("Drop any {} objects", Amount) : fmt::format("Drop {} {}", Amount, NameOf(Type));
}

int DropObjectsGoal::GetCurrentCount() const
{
    return AnyType ? LevelController::GetDroppedObjectCount() : LevelController::GetDroppedObjectCount(Type);
}

std::string FireflyGoal::ToString() const
{
    return fmt::format("Pop bubbles on top to gather {} fireflies", Amount);
}

int FireflyGoal::GetCurrentCount() const
{
    // Leaves out fireflies whose CanBeCounted is false, and gives 0 while there is no level.
    return LevelController::GetPlayfieldObjectCountForGoal<FireflyObject>();
}

std::string CollectCollectablesGoal::ToString() const
{
    return fmt::format("Collect {} collectables", Amount);
}

std::string CollectBubblesGoal::ToString() const
{
    return fmt::format("Collect {} {} bubbles", Amount, Utilities::ToLower(NameOf(Type)));
}

std::string CollectRandomBubblesGoal::ToString() const
{
    return fmt::format("Collect {} {} bubbles", Amount, Utilities::ToLower(NameOf(Type)));
}
}
