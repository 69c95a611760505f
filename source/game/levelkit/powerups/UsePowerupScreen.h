#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/utilities/CameraDepths.h"

// Tells how to use the powerup that the player holds. One that needs a target lets the board show above it, one
// without a target is confirmed by a button.
class UsePowerupScreen : public Component
{
public:
    static inline Ref<UsePowerupScreen> Instance;

    void Show(int numKey, const std::string& buttonText); // "": it needs a target
    void Hide();
    void OnButtonClicked();

    void OnCreated() override;

private:
    Ref<Object> _screenParent;
    Ref<Text> _titleText;
    Ref<Text> _descriptionText;
    Ref<Image> _image;
    Ref<Object> _button;
    Ref<Text> _buttonText;
    std::vector<Ref<Camera>> _camerasToPushBack;
    int _cameraDepthBelowBoard = -1;
    Common::CameraDepths _depths;

    FIELDS(_screenParent, _titleText, _descriptionText, _image, _button, _buttonText, _camerasToPushBack,
           _cameraDepthBelowBoard)
    OPERATIONS(OnButtonClicked)
};
