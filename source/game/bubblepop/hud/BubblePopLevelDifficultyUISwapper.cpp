/*
 * Replaces the pictures of the level's panels and settings button with those that the library
 * lists for the difficulty.
 */
#include "BubblePopLevelDifficultyUISwapper.h"

#include "engine/interface/Image.h"
#include "game/levelframe/InGameSettingsMenuController.h"

REGISTER_COMPONENT(BubblePop::BubblePopLevelDifficultyUISwapper)

namespace BubblePop
{
void BubblePopLevelDifficultyUISwapper::SkinForDifficulty(LevelDifficulty levelDifficulty)
{
    // Other difficulties leave the display as it is; nothing is put back.
    if (levelDifficulty != LevelDifficulty::MEDIUM && levelDifficulty != LevelDifficulty::HARD)
        return;
    const auto dress = [](Image* image, const Asset<Picture>& sprite)
    {
        if (image && sprite)
            image->Sprite = sprite;
    };
    for (const LevelDifficultySpriteLibrary& entry : _library)
    {
        // The search goes on after a match, so of two entries for one difficulty the later wins
        // wherever it has a picture.
        if (entry.LevelDifficulty != levelDifficulty)
            continue;
        dress(_topPanelImage, entry.TopPanelImage);
        dress(_bottomPanelImage, entry.BottomPanelImage);
        dress(_settingsButtonImage, entry.SettingsButtonImage);
        for (const Ref<Image>& section : _gamePanelSectionImages)
            dress(section, entry.GamePanelSectionImage);
        using Menu = Common::InGameSettingsMenuController;
        // This button belongs to the settings menu, which may not exist yet.
        if (Menu::Instance && entry.SettingsButtonImage)
            Menu::Instance->SkinButtonBacking(Menu::SettingsButtonType::SETTINGS, entry.SettingsButtonImage);
    }
}
}
