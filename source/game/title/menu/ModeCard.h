#pragma once

#include "engine/world/Component.h"

class Image;
class Text;
namespace CoreKit
{
class PuzzleMode;
}

// One puzzle game to choose: its picture, its name, and the level that waits there.
class ModeCard : public Component
{
public:
    Action<const std::string&> OnChosen; // the mode's name

    void Init(const CoreKit::PuzzleMode& mode);
    void Choose() { OnChosen(_mode); }

private:
    std::string _mode;
    Ref<Image> _picture;
    Ref<Text> _name;
    Ref<Text> _level;

    FIELDS(_picture, _name, _level)
    WATCH(_mode)
    OPERATIONS(Choose)
};
