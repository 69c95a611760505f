#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

class CanvasGroup;
class Slider;
class Text;

namespace Common
{
// Levels won in a row, as a bar that fills up to the largest bonus. Its info button explains the bonus, in place of the
// dialog around the bar.
class WinStreakBar : public Component
{
public:
    // Nothing changes while the bonus is locked.
    void InitFromMainMenu(bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup,
                          bool updateProgressImmediate);
    void InitFromGame(bool didWin, bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup,
                      bool updateProgressImmediate);
    void UpdateProgressBar(); // lets it run from the streak before to the one now

    void OnOpenDescription();
    void OnCloseDescription();

    void Update() override;

protected:
    int _currStreak = 0;
    int _previousStreak = 0; // before the level just played

    virtual int GetMaximum() const = 0;
    virtual void ShowStreak(bool isFromGame) = 0; // when it is set up
    virtual void ShowReachedStreak() = 0;         // when the bar has run
    virtual void InitDescription(Object& description) = 0;
    virtual void ShowBehindDescription(bool shown);

private:
    Ref<Slider> _progressSlider;
    Ref<Text> _progressText;
    float _progressBarUpdateTime = 0.5f;
    Ref<Object> _descriptionButton;
    Asset<Template> _descriptionDialogPrefab;

    float _currentProgressBarUpdateTime = 1; // at the end: nothing runs
    float _startingFraction = 0;
    float _targetFraction = 0;
    Ref<Object> _descriptionDialog;
    Ref<CanvasGroup> _priorDialogCanvasGroup;

    void Init(bool isFromGame, bool didWin, bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup,
              bool updateProgressImmediate);
    void WriteProgress(int streak);

protected:
    float GetUpdateTime() const { return _progressBarUpdateTime; }
    static void ShowGroup(CanvasGroup* group, bool shown);

    FIELDS(_progressSlider, _progressText, _progressBarUpdateTime, _descriptionButton, _descriptionDialogPrefab)
    WATCH(_currStreak, _previousStreak)
    OPERATIONS(OnOpenDescription, OnCloseDescription)
};
}
