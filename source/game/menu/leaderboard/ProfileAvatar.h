#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class Button;
class Image;

namespace Common
{
// A player's picture in its frame. Where it can be chosen, the others are deselected by whoever is told.
class ProfileAvatar : public Component
{
public:
    using ClickAction = std::function<void(ProfileAvatar&)>;

    Asset<Picture> AvatarSprite;
    std::string AvatarType; // which picture it is

    // Without a sprite the present one stays.
    void Init(const std::string& avatarType, const Asset<Picture>& avatarSprite, bool selected,
              ClickAction onClickAction, bool disableButton);
    void ToggleSelect(bool isSelected);
    void OnClick();
    void UpdateSprite(const Asset<Picture>& avatarSprite);

private:
    Ref<Image> _frameImage;
    Ref<Image> _avatarImage;
    Ref<Button> _button;
    Asset<Picture> _defaultFrameSprite;
    Asset<Picture> _selectedFrameSprite;
    Ref<Object> _selectedGraphic;

    ClickAction _onClickAction;
    bool _selected = false;

    FIELDS(_frameImage, _avatarImage, _button, _defaultFrameSprite, _selectedFrameSprite, _selectedGraphic)
    OPERATIONS(OnClick)
    WATCH(_selected)
};
}
