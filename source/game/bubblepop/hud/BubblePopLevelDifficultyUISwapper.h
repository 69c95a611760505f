/*
 * Pairs a difficulty with a set of pictures, and holds the images that are to wear them. The
 * library is a plain list that is searched by difficulty, so the order of its entries is free as
 * long as each difficulty appears once.
 */
#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/bubblepop/board/BubbleTypes.h"

class Image;

namespace BubblePop
{
// How harder levels look; what an entry leaves out stays.
struct LevelDifficultySpriteLibrary
{
    // The type is written with its namespace because the field has the same name.
    BubblePop::LevelDifficulty LevelDifficulty = BubblePop::LevelDifficulty::EASY;
    Asset<Picture> TopPanelImage;
    Asset<Picture> BottomPanelImage;
    Asset<Picture> GamePanelSectionImage;
    Asset<Picture> SettingsButtonImage;
    FIELDS(LevelDifficulty, TopPanelImage, BottomPanelImage, GamePanelSectionImage, SettingsButtonImage)
};

// Dresses the level's display for medium and hard levels.
class BubblePopLevelDifficultyUISwapper : public Component
{
public:
    void SkinForDifficulty(LevelDifficulty levelDifficulty);

private:
    Ref<Image> _topPanelImage;
    Ref<Image> _bottomPanelImage;
    // All of these get the same picture.
    std::vector<Ref<Image>> _gamePanelSectionImages;
    Ref<Image> _settingsButtonImage;
    std::vector<LevelDifficultySpriteLibrary> _library;

    FIELDS(_topPanelImage, _bottomPanelImage, _gamePanelSectionImages, _settingsButtonImage, _library)
};
}
