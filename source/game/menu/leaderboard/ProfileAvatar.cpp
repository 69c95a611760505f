/*
 * Shows a picture in a frame and tells a callback when it gets chosen. Init and OnClick both
 * select through ToggleSelect, which keeps flag, frame and graphic in step.
 */
#include "ProfileAvatar.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::ProfileAvatar)

namespace Common
{
void ProfileAvatar::Init(const std::string& avatarType, const Asset<Picture>& avatarSprite, bool selected,
                         ClickAction onClickAction, bool disableButton)
{
    UpdateSprite(avatarSprite);
    AvatarType = avatarType;
    _onClickAction = std::move(onClickAction);
    if (_button)
        _button->IsInteractable = !disableButton;
    ToggleSelect(selected);
}

void ProfileAvatar::ToggleSelect(bool isSelected)
{
    _selected = isSelected;
    if (_frameImage)
        _frameImage->Sprite = isSelected ? _selectedFrameSprite : _defaultFrameSprite;
    Show(_selectedGraphic, isSelected);
}

void ProfileAvatar::OnClick()
{
    // A click on the chosen picture doesn't reach the callback again.
    if (_selected)
        return;
    // Selected before the callback runs, so the callback's own ToggleSelect has the last word.
    ToggleSelect(true);
    if (_onClickAction)
        _onClickAction(*this);
}

void ProfileAvatar::UpdateSprite(const Asset<Picture>& avatarSprite)
{
    // Init still takes the new AvatarType when a nameless sprite is passed over here.
    if (avatarSprite.GetName().empty())
        return;
    AvatarSprite = avatarSprite;
    if (_avatarImage)
        _avatarImage->Sprite = avatarSprite;
}
}
