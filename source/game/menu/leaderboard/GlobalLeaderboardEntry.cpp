/*
 * Fills a leaderboard row that also has an avatar, a badge and backing pictures. SetEntry writes
 * the texts and passes the numeric rank to SetRankView, which turns it into a LeaderboardRank and
 * looks the pictures up in the three libraries. The object is activated last, once its contents
 * are set.
 */
#include "GlobalLeaderboardEntry.h"

#include "ProfileAvatar.h"

#include "engine/drawing/TextLayout.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/cloud/ILeaderboardService.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::GlobalLeaderboardEntry)

namespace Common
{
namespace
{
void SetSprite(Image* image, const Asset<Picture>& sprite)
{
    // A picture without a name means that none was found or given; the image then keeps the one it
    // has.
    if (image && !sprite.GetName().empty())
        image->Sprite = sprite;
}

std::string ToLabel(int number, const std::string& written)
{
    constexpr int Most = GlobalLeaderboardEntry::MAX_VALUE_TO_SHOW;
    // 99999 is still shown as written, 100000 becomes "99999+".
    return number > Most ? fmt::format("{}+", Most) : written;
}
}

void GlobalLeaderboardEntry::SetEntry(const LeaderboardInfo& info, const std::string& avatarType,
                                      const Asset<Picture>& avatarSprite, bool isUser,
                                      const Asset<Picture>& userBackingPanelSprite)
{
    IsUser = isUser;
    _rankNum = info.GetRankAsNumber();
    Write(_username, TextLayout::ToPlain(info.Username));
    // Rank 0 stands for a player without a place, so his score is masked whatever its value.
    Write(_score, _rankNum == 0 ? "????" : ToLabel(info.GetScoreAsNumber(), info.Score));
    SetRankView(_rankNum, info.Rank, isUser, userBackingPanelSprite);
    if (_avatar)
        _avatar->Init(avatarType, avatarSprite, false, {}, true);
    GetObject().SetActive(true);
}

void GlobalLeaderboardEntry::SetRankView(int rankNum, const std::string& rankString, bool isUser,
                                         const Asset<Picture>& userPanelBackingSprite)
{
    // Badge and score backing are looked up by the real place, before USER replaces it below. A
    // player in second place thus keeps the badge for second while his row gets its own backing.
    _leaderboardRank = GetLeaderboardRank(rankNum);
    const Asset<Picture> badge = LeaderboardRankSpritePair::Find(_rankNumberLibrary, _leaderboardRank);
    const bool hasBadge = _rankNumberImage && !badge.GetName().empty();
    SetSprite(_rankNumberImage, badge);
    // Badge and written rank exclude each other: without a badge picture, or without an image to
    // hold it, the number is shown.
    Show(_rankNumberImage, hasBadge);
    Show(_rank, !hasBadge);
    Write(_rank, rankNum <= 0 ? "?" : ToLabel(rankNum, rankString));
    SetSprite(_scoreBackingImage, LeaderboardRankSpritePair::Find(_scoreBackingLibrary, _leaderboardRank));

    if (isUser)
        _leaderboardRank = LeaderboardRank::USER;
    const bool isGiven = isUser && !userPanelBackingSprite.GetName().empty();
    SetSprite(_backingImage,
              isGiven ? userPanelBackingSprite : LeaderboardRankSpritePair::Find(_backingLibrary, _leaderboardRank));
}
}
