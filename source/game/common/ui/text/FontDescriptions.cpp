/*
 * Looks up named text styles in a settings record and applies them to texts. QuorvText asks the
 * current FontsManager, which passes the key on to the FontDescriptions it loaded in OnCreated; a
 * manager must therefore be created before a text starts, or that text keeps its own look.
 */
#include "FontDescriptions.h"

#include "engine/interface/Text.h"
#include "engine/testing/ContentCheck.h"

REGISTER_COMPONENT(Common::FontsManager)
REGISTER_COMPONENT(Common::QuorvText)

namespace Common
{
AT_START(ContentCheck::AddRecord<FontDescriptions>("settings/FontDescriptions.json"));

FontMaterial FontMaterial::Of(const Text& text)
{
    return {text.Outline, text.OutlineWidth, text.HasShadow};
}

void FontMaterial::ApplyTo(Text& text) const
{
    text.Outline = Outline;
    text.OutlineWidth = OutlineWidth;
    text.HasShadow = HasShadow;
}

const FontDescription* FontDescriptions::GetFont(const std::string& key) const
{
    // An empty key gives none without the error that an unknown one logs.
    if (key.empty())
        return nullptr;
    const auto found = std::ranges::find(Descriptions, key, &FontDescription::id);
    if (found != Descriptions.end())
        return &*found;
    Log::Error("Cannot find font description: {}", key);
    return nullptr;
}

void FontsManager::OnCreated()
{
    Instance = this;
    _fontDescriptions = ScriptableObjectExtensions::LoadResource<FontDescriptions>(_fontDescriptionsName);
    if (!_fontDescriptions)
        Log::Warning("Error loading font descriptions from resources: {}", _fontDescriptionsName);
}

const FontDescription* FontsManager::GetFont(const std::string& key) const
{
    return _fontDescriptions ? _fontDescriptions->GetFont(key) : nullptr;
}

::Text* QuorvText::Text() const
{
    return Get<::Text>();
}

void QuorvText::SetFont(const std::string& fontKey)
{
    const FontDescription* style = FontsManager::Instance ? FontsManager::Instance->GetFont(fontKey) : nullptr;
    ::Text* text = Text();
    if (!style || !text)
        return;
    text->IsBold = style->Font;
    // A style without a material leaves the outline and shadow as they were, even those of an
    // earlier style.
    if (style->HasMaterial)
        style->Material.ApplyTo(*text);
    text->Tint = style->Color;
}
}

bool AssetSource<Common::FontDescription>::Exists(const std::string& id)
{
    // Loads the record by its fixed name, so a key can be checked without a FontsManager.
    const auto* all = Common::ScriptableObjectExtensions::LoadResource<Common::FontDescriptions>("FontDescriptions");
    return all && all->GetFont(id);
}
