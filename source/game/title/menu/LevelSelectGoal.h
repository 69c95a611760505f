#pragma once

#include "engine/world/Component.h"
#include "game/common/modes/PuzzleMode.h"

class Image;
class Text;
// One goal of the next level: its picture, and how many.
class LevelSelectGoal : public Component
{
public:
    void Init(const CoreKit::LevelOutline::Goal& goal);

private:
    Ref<Image> _image;
    Ref<Text> _text;

    FIELDS(_image, _text)
};
