/*
 * Copies a text to the clipboard, and swaps the outline and shadow of a button's texts when the
 * button's usability changes.
 */
#include "TextButtons.h"

#include "engine/device/Clipboard.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"

REGISTER_COMPONENT(Common::CopyTextButton)
REGISTER_COMPONENT(Common::GrayscaleButtonTextOnDisable)

namespace Common
{
void CopyTextButton::OnPress_CopyTextToClipboard()
{
    if (_textToCopy && !_textToCopy->Content.empty())
        Clipboard::Set(_textToCopy->Content);
}

void GrayscaleButtonTextOnDisable::OnCreated()
{
    _mainButton = Get<Button>();
    // Update dereferences each text and pairs it with its saved material by index, so empty
    // entries go first.
    std::erase_if(_buttonTexts, [](const Ref<Text>& text) { return !text; });
}

void GrayscaleButtonTextOnDisable::Update()
{
    // Materials are saved only while the texts are grey, so the list doubles as the state; nothing
    // happens while it agrees with the button.
    const bool isGray = !_cachedFontMaterials.empty();
    if (!_mainButton || _mainButton->IsInteractable != isGray)
        return;
    if (isGray)
    {
        for (std::size_t i = 0; i < _buttonTexts.size(); ++i)
            _cachedFontMaterials[i].ApplyTo(*_buttonTexts[i]);
        _cachedFontMaterials.clear();
        return;
    }
    for (Text* text : _buttonTexts)
    {
        _cachedFontMaterials.push_back(FontMaterial::Of(*text));
        _grayFontMaterial.ApplyTo(*text);
    }
}
}
