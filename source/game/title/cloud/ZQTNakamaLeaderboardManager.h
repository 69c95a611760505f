#pragma once

#include "game/backend/NakamaLeaderboardManager.h"

// This title's one global board shows the level that the player has reached.
class ZQTNakamaLeaderboardManager : public QuorvNakama::NakamaLeaderboardManager
{
public:
    Task<> UpdateAllGlobalBoards() override;
};
