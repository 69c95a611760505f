#pragma once

#include "game/common/progression/ProfileStatType.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"

class Text;

namespace Common
{
class ProfileAvatar;

struct ProfileStat
{
    ProfileStatType StatType = ProfileStatType::NONE;
    std::string Name;
    Asset<Picture> Icon;
    FIELDS(StatType, Name, Icon)
};

// Who the player is: name, first month, level. A title adds what it counts, and its pictures.
class ProfileDialogController : public BasePopupDialogController
{
public:
    static inline const std::string match3Key = "Match3";
    static constexpr int PROFILE_STAT_LINE_LIMIT = 3; // a row holds no more

    void OpenDialog() override;
    void UpdateProfile();
    static std::string GetJoinDate(const std::string& formattedDate); // "2025-03-14T..." is "03/2025"

    virtual void OnEditClick() {}

    // False, with a line in the log, when the player's account or progress can't be asked.
    static bool CanAskForPlayer();

protected:
    Ref<ProfileAvatar> _avatar;
    Asset<Template> _profileStatPrefab;
    std::vector<Ref<Object>> _profileStatLines;
    std::vector<ProfileStat> _profileStatParameters;

    virtual void SetUpStats() = 0;
    virtual void SetUpAvatar() = 0;

private:
    Ref<Text> _usernameText;
    Ref<Text> _dateJoinedText;
    Ref<Text> _currLevelValueText;

protected:
    FIELDS_OF(BasePopupDialogController, _avatar, _usernameText, _dateJoinedText, _currLevelValueText,
              _profileStatPrefab, _profileStatLines, _profileStatParameters)
    OPERATIONS_OF(BasePopupDialogController, OnEditClick)
};
}
