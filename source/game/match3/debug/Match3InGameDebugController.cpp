/*
 * Switches between two ways of reading swipes and tunes the distance that one of them uses. Which
 * way is in use is told from the type of the swipe manager's current mode, not from a flag kept
 * here. The outcome appears as debug text where there is a place for it.
 */
#include "Match3InGameDebugController.h"

#include "engine/interface/InputField.h"
#include "engine/interface/ScrollView.h"
#include "game/common/debug/DeveloperAids.h"
#include "game/match3/input/GameDistanceMatch3Swiping.h"
#include "game/match3/input/SwipeManager.h"
#include "game/match3/input/TileSwitchMatch3Swiping.h"

REGISTER_COMPONENT(Match3::Match3InGameDebugController)

namespace Match3
{
namespace
{
constexpr float SWIPE_DISTANCE_INCREMENT = 0.01f;

void ShowText(const std::string& text)
{
    if (Common::DebugText::Instance)
        Common::DebugText::Instance->Show(text);
}
}

void Match3InGameDebugController::ChangeSwipeMode()
{
    SwipeManager& swipes = *SwipeManager::Instance;
    // A mode of another type, or none, counts as not by tile and leads to the tile mode.
    const bool isByTile = dynamic_cast<TileSwitchMatch3Swiping*>(swipes.GetSwipeMode());
    if (isByTile)
        swipes.SetSwipeMode<GameDistanceMatch3Swiping>();
    else
        swipes.SetSwipeMode<TileSwitchMatch3Swiping>();
    // The flag was read before the switch, so it tells the mode just left.
    ShowText(isByTile ? "Setting swipe mode to new DISTANCE" : "Setting swipe mode to old TILE");
}

void Match3InGameDebugController::IncreaseSwipeDistance()
{
    ChangeSwipeDistance(SWIPE_DISTANCE_INCREMENT, "Increasing swipe distance to: ");
}

void Match3InGameDebugController::DecreaseSwipeDistance()
{
    ChangeSwipeDistance(-SWIPE_DISTANCE_INCREMENT, "Decreasing swipe distance to: ");
}

void Match3InGameDebugController::ChangeSwipeDistance(float change, const std::string& message)
{
    // The distance is static and taken by reference, so a change also holds for later distance
    // modes and can be made while swiping by tile.
    float& distance = GameDistanceMatch3Swiping::DISTANCE_FOR_SWIPE;
    distance += change;
    const bool isInUse = dynamic_cast<GameDistanceMatch3Swiping*>(SwipeManager::Instance->GetSwipeMode());
    ShowText(fmt::format("{}{:.2f}{}", message, distance, isInUse ? "" : "\n\nCHANGE SWIPE MODE TO SEE EFFECTS"));
}
}
