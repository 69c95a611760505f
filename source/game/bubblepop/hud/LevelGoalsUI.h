#pragma once

#include "game/bubblepop/board/LevelController.h"

class Image;
class Text;

namespace BubblePop
{
class BubblePopGame;

// The picture of a goal, by its key: "FIREFLYGOAL", or with what is to drop, "DROPOBJECTSGOAL_PIE".
struct GoalTexturePair
{
    std::string Name;
    Asset<Picture> Texture;
    FIELDS(Name, Texture)
};

// What the level asks for, and how far the player has come.
class LevelGoalsUI : public Component
{
public:
    void StartMode(const BubblePopGame& game, const std::vector<GoalTexturePair>& goalTextures);
    void UpdateMode(const BubblePopGame& game);
    void UpdateText(int currentCount, int totalCount);
    void Hide();
    Asset<Picture> GetGoalAsSprite() const;
    LevelGoalSpritePair GetLevelGoalSpritePair() const;

    static std::string GetKey(const LevelGoal& levelGoal);

private:
    Ref<Text> _text;
    Ref<Image> _image;
    Ref<LevelGoal> _levelGoal;

    void SetTexture(LevelGoal* levelGoal, const std::vector<GoalTexturePair>& goalTextures);

    FIELDS(_text, _image)
};
}
