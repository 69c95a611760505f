#pragma once

#include "LevelGoals.h"

#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"

// One goal in the bar: its picture with what is still missing or a check mark, or the way to a score.
class LevelGoalUI : public Component
{
public:
    void Show(const LevelGoal& goal, const GoalImages& goalImages);
    void UpdateView();
    void Flourish(); // something has arrived

    Vector2 GetImagePos() const; // where coins fly to
    Vector2 GetScale() const;    // width and height
    const std::string& GetGoal() const { return _goal.Goal; }
    bool IsComplete() const { return _goal.IsComplete(); }
    const Asset<Picture>& GetSprite() const { return _image->Sprite; }

    void Update() override;

private:
    Ref<Image> _image;
    Ref<Text> _numberText;
    Ref<Image> _checkmark;
    Ref<Object> _normalGoalParent;
    Ref<Object> _scoreGoalParent;
    Ref<Text> _scoreText;
    Ref<Text> _goalText;
    Ref<Slider> _slider;
    LevelGoal _goal;
    std::optional<int> _shown;

    void ShowCount(int count);
    void ShowScore(int score);

    FIELDS(_image, _numberText, _checkmark, _normalGoalParent, _scoreGoalParent, _scoreText, _goalText, _slider)
};
