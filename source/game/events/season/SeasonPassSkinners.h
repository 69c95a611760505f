#pragma once

#include "SeasonPassEventScriptableObject.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

class Image;

namespace Common
{
// Dresses what it stands on for the season, each time it appears.
class SeasonPassSkinner : public Component
{
public:
    void OnEnabled() override;

protected:
    virtual void ApplySkin(const SeasonPassEventScriptableObject& season) = 0;

    FIELDS()
};

struct SpriteImagePair
{
    Asset<Picture> Sprite;
    Ref<Image> GameImage;
    FIELDS(Sprite, GameImage)
};

struct SeasonPassDialogSkinningData
{
    SeasonPassThemeOption ThemeOption = SeasonPassThemeOption::BLUE;
    std::vector<SpriteImagePair> SpriteAndImagePairs;
    FIELDS(ThemeOption, SpriteAndImagePairs)
};

// In the colours of the season.
class SeasonPassDialogThemeSkinner : public SeasonPassSkinner
{
private:
    std::vector<SeasonPassDialogSkinningData> _skinningOptions;

    void ApplySkin(const SeasonPassEventScriptableObject& season) override;

    FIELDS(_skinningOptions)
};

// With the picture that this season has above its steps.
class SeasonPassEventDialogHeaderBackgroundSkinner : public SeasonPassSkinner
{
private:
    Ref<Image> _headerBackgroundImage;

    void ApplySkin(const SeasonPassEventScriptableObject& season) override;

    FIELDS(_headerBackgroundImage)
};

struct SeasonPassHeaderBackgroundData
{
    std::string SeasonPassEventID;
    Asset<Picture> SeasonPassHeaderBackgroundSprite;
    FIELDS(SeasonPassEventID, SeasonPassHeaderBackgroundSprite)
};

// Pictures of single seasons, content/settings/SeasonPassPictures.json.
class SeasonPassSkinnableSpritesDictionary
{
public:
    Asset<Picture> GetHeaderBackgroundSprite(const std::string& seasonPassEventID) const; // or the usual one

private:
    Asset<Picture> _defaultSeasonPassHeaderBackgroundSprite;
    std::vector<SeasonPassHeaderBackgroundData> _seasonPassHeaderBackgroundDictionary;

    FIELDS(_defaultSeasonPassHeaderBackgroundSprite, _seasonPassHeaderBackgroundDictionary)
};
}
SETTINGS_ASSET(Common::SeasonPassSkinnableSpritesDictionary)
