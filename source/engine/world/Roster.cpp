#include "Roster.h"

namespace
{
std::vector<Roster*> rosters; // that somebody has asked for
}

Roster::Roster()
{
    rosters.push_back(this);
}

// What a class is never changes, so that each is looked at once.
const std::vector<Roster*>& Roster::For(const Component& component)
{
    const ComponentType& type = component.GetType();
    for (; type.RostersKnown < rosters.size(); ++type.RostersKnown)
        if (Roster* const roster = rosters[type.RostersKnown]; roster->IsFor(component))
            type.Rosters.push_back(roster);
    return type.Rosters;
}

void Roster::Join(Component& component)
{
    for (Roster* const roster : For(component))
        roster->Add(component);
}

void Roster::Leave(const Component& component)
{
    for (Roster* const roster : For(component))
        roster->Remove(component);
}
