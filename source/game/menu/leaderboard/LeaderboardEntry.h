#pragma once

#include "engine/world/Component.h"

class Text;

namespace Common
{
struct LeaderboardInfo;

// A player's row on a leaderboard.
class LeaderboardEntry : public Component
{
public:
    void SetEntry(const LeaderboardInfo& info); // and shows it
    void Hide();

protected:
    Ref<Text> _rank;
    Ref<Text> _username;
    Ref<Text> _score;

    FIELDS(_rank, _username, _score)
};
}
