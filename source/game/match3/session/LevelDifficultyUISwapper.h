/*
 * Holds a table, filled from scene data, that maps a difficulty to the pictures the display should
 * wear. SkinForDifficulty reads it and writes the sprites straight into the images, keeping no
 * record of the old ones, so a change cannot be undone from here.
 */
#pragma once

#include "LevelDifficulty.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"

namespace Match3
{
// Dresses the level's display for harder levels.
class LevelDifficultyUISwapper : public Component
{
public:
    void SkinForDifficulty(LevelDifficulty levelDifficulty);

private:
    struct LevelDifficultySpriteLibraryPair
    {
        Ref<Image> GameImage;
        Asset<Picture> SpriteAsset;
        FIELDS(GameImage, SpriteAsset)
    };
    struct LevelDifficultySpriteLibrary
    {
        Match3::LevelDifficulty LevelDifficulty = Match3::LevelDifficulty::NONE;
        std::vector<LevelDifficultySpriteLibraryPair> ImageSpritePairs;
        // Kept apart from the other pairs because its picture also goes to the in-game settings
        // menu.
        std::optional<LevelDifficultySpriteLibraryPair> SettingsButtonPair;
        FIELDS(LevelDifficulty, ImageSpritePairs, SettingsButtonPair)
    };

    std::vector<LevelDifficultySpriteLibrary> _library;

    FIELDS(_library)
};
}
