/*
 * Writes one player's rank, name and score into a row and switches the row on; Hide switches it
 * off with its texts left in place, so that it can be filled again.
 */
#include "LeaderboardEntry.h"

#include "engine/drawing/TextLayout.h"
#include "engine/interface/Text.h"
#include "game/common/cloud/ILeaderboardService.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::LeaderboardEntry)

namespace Common
{
void LeaderboardEntry::SetEntry(const LeaderboardInfo& info)
{
    Write(_rank, info.Rank);
    Write(_username, TextLayout::ToPlain(info.Username));
    Write(_score, info.Score);
    GetObject().SetActive(true);
}

void LeaderboardEntry::Hide()
{
    GetObject().SetActive(false);
}
}
