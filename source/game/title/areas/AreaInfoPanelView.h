#pragma once

#include "engine/world/Component.h"

class Button;
class Image;

// Tells the story of one area, over the map.
class AreaInfoPanelView : public Component
{
public:
    void SetCloseButtonListeners(const Action<>& close);
    void Close();

    void OnDestroyed() override; // the painting leaves the memory

private:
    Ref<Button> _closeButton;
    Ref<Button> _invisibleCloseButton; // all around the panel
    Ref<Image> _painting;
    Action<> _onClose;

    FIELDS(_closeButton, _invisibleCloseButton, _painting)
};
