/*
 * Replaces pictures in the level's display with those listed for a MEDIUM or DIFFICULT level;
 * other grades leave the display as it is.
 */
#include "LevelDifficultyUISwapper.h"

#include "game/levelframe/InGameSettingsMenuController.h"

REGISTER_COMPONENT(Match3::LevelDifficultyUISwapper)

namespace Match3
{
void LevelDifficultyUISwapper::SkinForDifficulty(LevelDifficulty levelDifficulty)
{
    if (levelDifficulty != LevelDifficulty::MEDIUM && levelDifficulty != LevelDifficulty::DIFFICULT)
        return;
    const auto dress = [](const LevelDifficultySpriteLibraryPair& pair)
    {
        // A pair with either half unset is skipped, so an incomplete entry keeps the old picture.
        if (pair.GameImage && pair.SpriteAsset)
            pair.GameImage->Sprite = pair.SpriteAsset;
    };
    // The search does not stop at a match: several entries for one grade are applied in order, and
    // the later one wins on a shared image.
    for (const LevelDifficultySpriteLibrary& entry : _library)
    {
        if (entry.LevelDifficulty != levelDifficulty)
            continue;
        std::ranges::for_each(entry.ImageSpritePairs, dress);
        if (!entry.SettingsButtonPair)
            continue;
        dress(*entry.SettingsButtonPair);
        const Asset<Picture>& backing = entry.SettingsButtonPair->SpriteAsset;
        using Menu = Common::InGameSettingsMenuController;
        // The settings menu draws its own button backing, so it is given the same picture.
        if (Menu::Instance && backing)
            Menu::Instance->SkinButtonBacking(Menu::SettingsButtonType::SETTINGS, backing);
    }
}
}
