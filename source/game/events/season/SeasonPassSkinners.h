/*
 * Declares components that put a season's pictures on interface images, and the asset that holds
 * pictures of single seasons and characters. The base component reacts to being enabled and leaves
 * the choice of picture to one pure virtual hook, which is given the season's organizer. Two
 * skinners carry lists of options keyed by theme, the third a single image. The asset keeps each
 * kind of picture as a list keyed by name, with a default beside it.
 */
#pragma once

#include "SeasonPassEventScriptableObject.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

class Image;

namespace Common
{
class SeasonPassEventOrganizer;

// Dresses what it stands on for the season, each time it appears.
class SeasonPassSkinner : public Component
{
public:
    void OnEnabled() override;

protected:
    // The season comes as a const reference, so a skinner reads it through this and has no null
    // case to handle.
    virtual void ApplySkin(const SeasonPassEventOrganizer& season) = 0;

    FIELDS()
};

// One theme can list several of these pairs and so change several images together.
struct SpriteImagePair
{
    Asset<Picture> Sprite;
    Ref<Image> GameImage;
    FIELDS(Sprite, GameImage)
};

struct SeasonPassDialogSkinningData
{
    // An entry whose data gives no theme stays BLUE.
    SeasonPassThemeOption ThemeOption = SeasonPassThemeOption::BLUE;
    std::vector<SpriteImagePair> SpriteAndImagePairs;
    FIELDS(ThemeOption, SpriteAndImagePairs)
};

// In the colours of the season.
class SeasonPassDialogThemeSkinner : public SeasonPassSkinner
{
private:
    // A plain list: nothing here stops two entries from naming the same theme, so keep the themes
    // distinct when adding one.
    std::vector<SeasonPassDialogSkinningData> _skinningOptions;

    void ApplySkin(const SeasonPassEventOrganizer& season) override;

    FIELDS(_skinningOptions)
};

// With the picture that this season has above its steps.
class SeasonPassEventDialogHeaderBackgroundSkinner : public SeasonPassSkinner
{
private:
    Ref<Image> _headerBackgroundImage;

    void ApplySkin(const SeasonPassEventOrganizer& season) override;

    FIELDS(_headerBackgroundImage)
};

// Flatter than the dialog's data: one entry has room for a single picture and a single image.
struct SeasonPassPromoPanelSkinningData
{
    SeasonPassThemeOption ThemeOption = SeasonPassThemeOption::BLUE;
    Asset<Picture> SpriteAsset;
    Ref<Image> GameImage;
    FIELDS(ThemeOption, SpriteAsset, GameImage)
};

// The same for an offer of the pass.
class SeasonPassPromoPanelThemeSkinner : public SeasonPassSkinner
{
private:
    std::vector<SeasonPassPromoPanelSkinningData> _skinningOptions;

    void ApplySkin(const SeasonPassEventOrganizer& season) override;

    FIELDS(_skinningOptions)
};

struct SeasonPassHeaderBackgroundData
{
    std::string SeasonPassEventID;
    Asset<Picture> SeasonPassHeaderBackgroundSprite;
    FIELDS(SeasonPassEventID, SeasonPassHeaderBackgroundSprite)
};

struct TutorialCharacterData
{
    std::string TutorialCharacterName;
    Asset<Picture> TutorialCharacterSprite;
    FIELDS(TutorialCharacterName, TutorialCharacterSprite)
};

// Pictures of single seasons, content/settings/SeasonPassPictures.json.
class SeasonPassSkinnableSpritesDictionary
{
public:
    // Or the usual one.
    Asset<Picture> GetHeaderBackgroundSprite(const std::string& seasonPassEventID) const;
    Asset<Picture> GetTutorialCharacterSprite(const std::string& tutorialCharacterName) const;
    bool HasTutorialCharacterSprite(const std::string& tutorialCharacterName) const;

    static const SeasonPassSkinnableSpritesDictionary* Get();

private:
    Asset<Picture> _defaultTutorialCharacterSprite;
    std::vector<TutorialCharacterData> _tutorialCharacterDictionary;
    Asset<Picture> _defaultSeasonPassHeaderBackgroundSprite;
    std::vector<SeasonPassHeaderBackgroundData> _seasonPassHeaderBackgroundDictionary;

    // The pointer owns nothing, and null can stand for a name that has no entry.
    const TutorialCharacterData* FindCharacter(const std::string& name) const;

    FIELDS(_defaultTutorialCharacterSprite, _tutorialCharacterDictionary, _defaultSeasonPassHeaderBackgroundSprite,
           _seasonPassHeaderBackgroundDictionary)
};
}
SETTINGS_ASSET(Common::SeasonPassSkinnableSpritesDictionary)
