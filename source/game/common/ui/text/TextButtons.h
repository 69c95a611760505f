#pragma once

#include "FontDescriptions.h"

class Button;

namespace Common
{
// Takes a text along to other programs.
class CopyTextButton : public Component
{
public:
    void OnPress_CopyTextToClipboard();

private:
    Ref<Text> _textToCopy;

    FIELDS(_textToCopy)
    OPERATIONS(OnPress_CopyTextToClipboard)
};

// While the button can't be used, its words are grey.
class GrayscaleButtonTextOnDisable : public Component
{
public:
    void OnCreated() override;
    void Update() override;

private:
    Ref<Button> _mainButton;
    std::vector<Ref<Text>> _buttonTexts;
    FontMaterial _grayFontMaterial{{0.36f, 0.36f, 0.4f, 1}, 5};
    std::vector<FontMaterial> _cachedFontMaterials; // of each text, while it is grey

    FIELDS(_buttonTexts, _grayFontMaterial)
};
}
