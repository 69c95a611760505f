#pragma once

#include "engine/core/Named.h"
#include "engine/drawing/Color.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <optional>

class Text;

namespace Common
{
// What is around the letters of a text.
struct FontMaterial
{
    Color Outline{0, 0, 0, 1};
    float OutlineWidth = 0;
    bool HasShadow = false;
    FIELDS(Outline, OutlineWidth, HasShadow)

    static FontMaterial Of(const Text& text);
    void ApplyTo(Text& text) const;
};

struct FontDescription
{
    std::string id;
    bool Font = true; // the bold one of the game's typeface
    bool HasMaterial = false;
    FontMaterial Material; // if it has one
    ::Color Color;
    FIELDS(id, Font, HasMaterial, Material, Color)
};

// The styles that texts name: content/settings/FontDescriptions.json.
class FontDescriptions
{
public:
    const FontDescription* GetFont(const std::string& key) const; // none for "" or an unknown one

private:
    std::vector<FontDescription> Descriptions;
    FIELDS(Descriptions)
};

class FontsManager : public Component
{
public:
    static inline Ref<FontsManager> Instance; // the latest one

    const FontDescription* GetFont(const std::string& key) const;

    void OnCreated() override;

private:
    std::string _fontDescriptionsName = "FontDescriptions";
    const FontDescriptions* _fontDescriptions = nullptr;

    FIELDS(_fontDescriptionsName)
};

// Gives the text on its object one of these styles.
class QuorvText : public Component
{
public:
    void SetFont(const std::string& fontKey); // an unknown one changes nothing
    ::Text* Text() const;

    void OnStarted() override { SetFont(_fontKey); }

private:
    Named<FontDescription> _fontKey;
    FIELDS(_fontKey)
};
}

template <>
struct AssetSource<Common::FontDescription>
{
    static bool Exists(const std::string& id);
};
