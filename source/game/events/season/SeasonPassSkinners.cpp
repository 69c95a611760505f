/*
 * Dresses dialogs and panels in the look of the season. Whenever a skinner is enabled, the base
 * class asks the EventManager for seasons and passes the first to ApplySkin, which each subclass
 * fills in for its own images. Themes are looked up in the skinner's options, while header
 * backgrounds and tutorial characters come from a shared dictionary resource with defaults.
 */
#include "SeasonPassSkinners.h"

#include "SeasonPassEventOrganizer.h"

#include "engine/interface/Image.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::SeasonPassDialogThemeSkinner)
REGISTER_COMPONENT(Common::SeasonPassEventDialogHeaderBackgroundSkinner)
REGISTER_COMPONENT(Common::SeasonPassPromoPanelThemeSkinner)

namespace Common
{
void SeasonPassSkinner::OnEnabled()
{
    if (!EventManager::Instance)
        return;
    const auto seasons = EventManager::Instance->GetSeasonPassOrganizers(true, true);
    // Without a manager or a season, ApplySkin isn't called and the images keep what they have.
    if (!seasons.empty())
        ApplySkin(*seasons.front());
}

void SeasonPassDialogThemeSkinner::ApplySkin(const SeasonPassEventOrganizer& season)
{
    const auto option = std::ranges::find(_skinningOptions, season.SeasonPassEventData().SeasonPassTheme(),
                                          &SeasonPassDialogSkinningData::ThemeOption);
    // A theme without an option changes nothing. If a theme is listed twice, only the first entry
    // counts.
    if (option != _skinningOptions.end())
        for (const SpriteImagePair& pair : option->SpriteAndImagePairs)
            pair.GameImage->Sprite = pair.Sprite;
}

void SeasonPassPromoPanelThemeSkinner::ApplySkin(const SeasonPassEventOrganizer& season)
{
    const auto option = std::ranges::find(_skinningOptions, season.SeasonPassEventData().SeasonPassTheme(),
                                          &SeasonPassPromoPanelSkinningData::ThemeOption);
    if (option != _skinningOptions.end())
        option->GameImage->Sprite = option->SpriteAsset;
}

void SeasonPassEventDialogHeaderBackgroundSkinner::ApplySkin(const SeasonPassEventOrganizer& season)
{
    // Unlike the themes, this replaces the image even for an unlisted season, as the dictionary
    // then answers with its default.
    if (const auto* pictures = SeasonPassSkinnableSpritesDictionary::Get())
        _headerBackgroundImage->Sprite = pictures->GetHeaderBackgroundSprite(season.SeasonPassEventData().EventID());
}

const SeasonPassSkinnableSpritesDictionary* SeasonPassSkinnableSpritesDictionary::Get()
{
    return ScriptableObjectExtensions::LoadResource<SeasonPassSkinnableSpritesDictionary>("SeasonPassPictures");
}

const TutorialCharacterData* SeasonPassSkinnableSpritesDictionary::FindCharacter(const std::string& name) const
{
    const auto found = std::ranges::find_if(
        _tutorialCharacterDictionary, [&](const TutorialCharacterData& one)
        { return !name.empty() && one.TutorialCharacterName == name && one.TutorialCharacterSprite; });
    // Points into the dictionary's own list, so it is valid only as long as that list doesn't
    // change.
    return found == _tutorialCharacterDictionary.end() ? nullptr : &*found;
}

bool SeasonPassSkinnableSpritesDictionary::HasTutorialCharacterSprite(const std::string& tutorialCharacterName) const
{
    // False also when the character is listed without a sprite, which lets callers choose a
    // fallback of their own over the default here.
    return FindCharacter(tutorialCharacterName);
}

Asset<Picture>
SeasonPassSkinnableSpritesDictionary::GetTutorialCharacterSprite(const std::string& tutorialCharacterName) const
{
    const TutorialCharacterData* character = FindCharacter(tutorialCharacterName);
    return character ? character->TutorialCharacterSprite : _defaultTutorialCharacterSprite;
}

Asset<Picture>
SeasonPassSkinnableSpritesDictionary::GetHeaderBackgroundSprite(const std::string& seasonPassEventID) const
{
    const auto entry = std::ranges::find(_seasonPassHeaderBackgroundDictionary, seasonPassEventID,
                                         &SeasonPassHeaderBackgroundData::SeasonPassEventID);
    // The test for the end has to come first, as there is no entry to read otherwise. Only the
    // first entry of the season is looked at, and if it has no sprite the default is used.
    const bool isOwn = entry != _seasonPassHeaderBackgroundDictionary.end() && entry->SeasonPassHeaderBackgroundSprite;
    return isOwn ? entry->SeasonPassHeaderBackgroundSprite : _defaultSeasonPassHeaderBackgroundSprite;
}
}
