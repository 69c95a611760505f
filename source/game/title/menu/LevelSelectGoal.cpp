/*
 * Fills one goal entry: the goal's sprite goes into the image, its amount into the text.
 */
#include "LevelSelectGoal.h"

#include "engine/interface/Text.h"
#include "engine/interface/Image.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(LevelSelectGoal)

void LevelSelectGoal::Init(const CoreKit::LevelOutline::Goal& goal)
{
    _image->Sprite = goal.Sprite;
    Common::Write(_text, goal.Amount);
}
