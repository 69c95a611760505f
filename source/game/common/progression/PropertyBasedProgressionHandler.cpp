/*
 * Supplies the player ID and the random level as lazily created, stored properties. Each getter
 * goes through GetOrSetLazy, which calls a virtual producer only when neither cache nor
 * preferences hold a value, so a derived class can change how the first value is made. Changes
 * only mark the object, and ApplyChanges then asks the preferences to save.
 */
#include "PropertyBasedProgressionHandler.h"

#include "game/common/utilities/Utilities.h"
#include "services/Device.h"

namespace Common
{
std::string PropertyBasedProgressionHandler::GetPlayerID()
{
    return GetOrSetLazy<std::string>(
        _playerID, [this] { return GeneratePlayerID(); }, "PlayerID");
}

int PropertyBasedProgressionHandler::GetRandomLevelProperty()
{
    return GetOrSetLazy<int>(
        _randomLevel, [this] { return RollRandomLevel(); }, "RandomLevel");
}

void PropertyBasedProgressionHandler::SetRandomLevelProperty(int value)
{
    Set(_randomLevel, value, "RandomLevel");
}

void PropertyBasedProgressionHandler::SetRandomLevel(const std::string&)
{
    SetRandomLevelProperty(RollRandomLevel());
}

// Reading may draw the first one.
int PropertyBasedProgressionHandler::GetRandomLevel() const
{
    // The cast is needed because a first read fills the cache and writes a preference; the object
    // itself must not be declared const.
    return const_cast<PropertyBasedProgressionHandler*>(this)->GetRandomLevelProperty();
}

std::string PropertyBasedProgressionHandler::GeneratePlayerID() const
{
    return CreateMD5Hash(Device::GetId());
}

int PropertyBasedProgressionHandler::RollRandomLevel() const
{
    return DrawRandomLevel("");
}

std::string PropertyBasedProgressionHandler::CreateMD5Hash(const std::string& input)
{
    return Utilities::ToUpper(Utilities::CalculateMD5Hash(input));
}

void PropertyBasedProgressionHandler::ApplyChanges()
{
    // Reads and clears the mark in one step, so a second call without new changes doesn't save
    // again.
    if (std::exchange(_localChangesPresent, false))
        Preferences::Save();
}
}
