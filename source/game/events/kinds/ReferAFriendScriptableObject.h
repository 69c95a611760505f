#pragma once

#include "CollectionEventDataScriptableObject.h"

namespace Common
{
// Thanks for a friend who was told of the game: it pays a day after that. Content and events from afar write the fields of
// a collection event, but nothing is collected.
class ReferAFriendScriptableObject : public CollectionEventDataScriptableObject
{
public:
    ReferAFriendScriptableObject() { _gameMode = EventGameModeTypes::Meta; }

    std::string GetEventDataTypeFromChild() const override { return "ReferAFriendScriptableObject"; }
    // Also without goals.
    std::string GetFault() const override { return BaseEventDataScriptableObject::GetFault(); }
    bool RemoteConfigIsValid(EventRules& rules) const override;
};
}
