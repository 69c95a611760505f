#pragma once

#include "engine/world/Component.h"

class Image;
class Text;
namespace Match3
{
class LevelGoal;
class Match3GameSettings;
}

// One goal of the next level: its picture, and how many.
class LevelSelectGoal : public Component
{
public:
    void Init(const Match3::LevelGoal& goal, const Match3::Match3GameSettings& gameModeSettings);

private:
    Ref<Image> _image;
    Ref<Text> _text;

    FIELDS(_image, _text)
};
