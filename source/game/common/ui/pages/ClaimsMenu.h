#pragma once

#include "engine/world/World.h"

#include <algorithm>

namespace Common
{
// For components that have the main menu to themselves for a while: an open dialog, a journey, a gift on its way to its
// counter. Nobody registers, and nobody gives anything back: the menu asks every working one, in each frame.
class ClaimsMenu
{
public:
    virtual ~ClaimsMenu() = default;

    virtual bool HasInput() const { return false; } // the pages answer to no finger
    virtual bool HasStage() const { return false; } // no popup opens
    static bool IsInputTaken() { return std::ranges::any_of(World::Working<ClaimsMenu>(), &ClaimsMenu::HasInput); }
    static bool IsStageTaken() { return std::ranges::any_of(World::Working<ClaimsMenu>(), &ClaimsMenu::HasStage); }
};
}
