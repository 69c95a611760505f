#include "SeasonPassSkinners.h"

#include "SeasonPassEventOrganizer.h"

#include "engine/interface/Image.h"
#include "game/events/EventManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::SeasonPassDialogThemeSkinner)
REGISTER_COMPONENT(Common::SeasonPassEventDialogHeaderBackgroundSkinner)

namespace Common
{
void SeasonPassSkinner::OnEnabled()
{
    if (!EventManager::Instance)
        return;
    const auto seasons = EventManager::Instance->GetSeasonPassOrganizers(true, true);
    if (!seasons.empty())
        ApplySkin(seasons.front()->SeasonPassEventData());
}

void SeasonPassDialogThemeSkinner::ApplySkin(const SeasonPassEventScriptableObject& season)
{
    const auto option =
        std::ranges::find(_skinningOptions, season.SeasonPassTheme(), &SeasonPassDialogSkinningData::ThemeOption);
    if (option != _skinningOptions.end())
        for (const SpriteImagePair& pair : option->SpriteAndImagePairs)
            pair.GameImage->Sprite = pair.Sprite;
}

void SeasonPassEventDialogHeaderBackgroundSkinner::ApplySkin(const SeasonPassEventScriptableObject& season)
{
    const auto* pictures =
        ScriptableObjectExtensions::LoadResource<SeasonPassSkinnableSpritesDictionary>("SeasonPassPictures");
    if (pictures)
        _headerBackgroundImage->Sprite = pictures->GetHeaderBackgroundSprite(season.EventID());
}

Asset<Picture>
SeasonPassSkinnableSpritesDictionary::GetHeaderBackgroundSprite(const std::string& seasonPassEventID) const
{
    const auto entry = std::ranges::find(_seasonPassHeaderBackgroundDictionary, seasonPassEventID,
                                         &SeasonPassHeaderBackgroundData::SeasonPassEventID);
    const bool isOwn = entry != _seasonPassHeaderBackgroundDictionary.end() && entry->SeasonPassHeaderBackgroundSprite;
    return isOwn ? entry->SeasonPassHeaderBackgroundSprite : _defaultSeasonPassHeaderBackgroundSprite;
}
}
