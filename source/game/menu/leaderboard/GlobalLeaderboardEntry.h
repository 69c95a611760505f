#pragma once

#include "LeaderboardEntry.h"
#include "LeaderboardRank.h"

class Image;

namespace Common
{
class ProfileAvatar;

// A row with a badge for the first three places, in which the player finds himself at a glance.
class GlobalLeaderboardEntry : public LeaderboardEntry
{
public:
    static constexpr int MAX_VALUE_TO_SHOW = 99999;

    bool IsUser = false;

    // The player's own row stands on the given picture, or else on the one for USER.
    void SetEntry(const LeaderboardInfo& info, const std::string& avatarType, const Asset<Picture>& avatarSprite,
                  bool isUser, const Asset<Picture>& userBackingPanelSprite);
    int RankNum() const { return _rankNum; }

private:
    Ref<ProfileAvatar> _avatar;
    Ref<Image> _backingImage;
    Ref<Image> _rankNumberImage;
    Ref<Image> _scoreBackingImage;
    std::vector<LeaderboardRankSpritePair> _backingLibrary;
    std::vector<LeaderboardRankSpritePair> _rankNumberLibrary;
    std::vector<LeaderboardRankSpritePair> _scoreBackingLibrary;

    LeaderboardRank _leaderboardRank = LeaderboardRank::NONE;
    int _rankNum = 0;

    void SetRankView(int rankNum, const std::string& rankString, bool isUser,
                     const Asset<Picture>& userPanelBackingSprite);

    FIELDS_OF(LeaderboardEntry, _avatar, _backingImage, _rankNumberImage, _scoreBackingImage, _backingLibrary,
              _rankNumberLibrary, _scoreBackingLibrary)
    WATCH(_leaderboardRank, _rankNum, IsUser)
};
}
