#pragma once

#include "engine/world/Component.h"

namespace Common
{
class LeaderboardEntry;

// Keeps the player's own place in sight: while his row in the list is out of view, another one shows below the list, which
// then ends above it. Stands on the list.
class PinnedRow : public Component
{
public:
    LeaderboardEntry* GetPinned() const { return _pinned; }
    void Follow(const LeaderboardEntry* row); // the player's one in the list; none while he isn't there

    void LateUpdate() override;

private:
    Ref<LeaderboardEntry> _pinned;
    float _room = 0; // that it takes from the list

    Ref<const LeaderboardEntry> _row;
    bool _hasPlace = false; // until the player's place is known, there is nothing to show
    bool _isPinned = false;

    bool IsInView() const;
    void Pin(bool isPinned);

    FIELDS(_pinned, _room)
    WATCH(_isPinned)
};
}
