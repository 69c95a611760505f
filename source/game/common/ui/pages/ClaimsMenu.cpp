#include "ClaimsMenu.h"

#include "engine/world/Component.h"

#include <algorithm>

namespace Common
{
namespace
{
// Every one that exists. Searching the whole menu for them in each frame would cost more than all else that it does. The
// list outlives the game's last moment, in which templates still take theirs off it.
std::vector<ClaimsMenu*>& Claimants()
{
    static auto& claimants = *new std::vector<ClaimsMenu*>;
    return claimants;
}
}

ClaimsMenu::ClaimsMenu()
{
    Claimants().push_back(this);
}

ClaimsMenu::~ClaimsMenu()
{
    std::erase(Claimants(), this);
}

bool ClaimsMenu::IsInputTaken()
{
    return IsTaken(&ClaimsMenu::HasInput);
}

bool ClaimsMenu::IsStageTaken()
{
    return IsTaken(&ClaimsMenu::HasStage);
}

bool ClaimsMenu::IsTaken(bool (ClaimsMenu::*claims)() const)
{
    return std::ranges::any_of(Claimants(),
                               [&](ClaimsMenu* one)
                               {
                                   if (!one->_self)
                                       one->_self = dynamic_cast<const Component*>(one);
                                   return one->_self->IsWorking() && (one->*claims)();
                               });
}
}
