/*
 * Shows the level's goal as a picture with a count beside it. StartMode wakes the object, finds
 * the picture by a key built from the goal and then writes the count; UpdateMode later rewrites
 * the count alone. SetTexture also keeps the goal, so that it can be handed out together with its
 * picture.
 */
#include "LevelGoalsUI.h"

#include "engine/core/Log.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/bubblepop/session/BubblePopGame.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

REGISTER_COMPONENT(BubblePop::LevelGoalsUI)

namespace BubblePop
{
void LevelGoalsUI::StartMode(const BubblePopGame& game, const std::vector<GoalTexturePair>& goalTextures)
{
    GetObject().SetActive(true);
    SetTexture(game.GetGoalType(), goalTextures);
    UpdateMode(game);
}

std::string LevelGoalsUI::GetKey(const LevelGoal& levelGoal)
{
    const auto* drops = dynamic_cast<const DropObjectsGoal*>(&levelGoal);
    // A goal that takes any type borrows the key of Pie, so both share one picture.
    const std::string what = !drops ? "" : "_" + NameOf(drops->AnyType ? DroppingObjectType::Pie : drops->Type);
    return Utilities::ToUpper(levelGoal.GetName() + what);
}

void LevelGoalsUI::SetTexture(LevelGoal* levelGoal, const std::vector<GoalTexturePair>& goalTextures)
{
    _levelGoal = levelGoal;
    // A level without a goal hides the display; StartMode still writes the count into the hidden
    // text.
    if (!levelGoal)
        return Hide();
    const std::string key = GetKey(*levelGoal);
    const auto pair = std::ranges::find(goalTextures, key, &GoalTexturePair::Name);
    // A missing picture is only logged: the sprite set before stays, and the count still appears.
    if (pair == goalTextures.end())
        return Log::Warning("No texture found for goal {}", key);
    _image->Sprite = pair->Texture;
}

void LevelGoalsUI::UpdateMode(const BubblePopGame& game)
{
    UpdateText(game.GetCurrentGoalCount(), game.GetTotalGoalCount());
}

void LevelGoalsUI::UpdateText(int currentCount, int totalCount)
{
    // Going past the goal is not shown: 12 of 10 reads 10/10.
    std::string text = fmt::format("{}/{}", std::min(currentCount, totalCount), totalCount);
    if (text != _text->Content)
        _text->SetContent(std::move(text));
}

void LevelGoalsUI::Hide()
{
    _text->GetObject().SetActive(false);
    _image->GetObject().SetActive(false);
}

Asset<Picture> LevelGoalsUI::GetGoalAsSprite() const
{
    return _image->Sprite;
}

LevelGoalSpritePair LevelGoalsUI::GetLevelGoalSpritePair() const
{
    return {_levelGoal, GetGoalAsSprite()};
}
}
