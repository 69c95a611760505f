#pragma once

#include "engine/interface/TextName.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Slider;
class Text;

namespace Common
{
enum class RewardType;
}

// How far the jam session is. Its button leads on to the next random level, or hands out the reward of a complete one.
class JamSessionDialogController : public Common::BasePopupDialogController
{
public:
    void OpenDialog() override;
    void CloseDialog() override;
    void OnPlayButtonPress();

    void OnCreated() override;
    void Update() override;

private:
    Ref<Slider> _eventProgressSlider;
    float _progressBarUpdateTime = 1; // seconds that the bar fills for
    Ref<Text> _numLevelsRemainingText;
    Ref<Text> _playButtonText;
    // Entries of the table "menu".
    TextName<"menu"> _numLevelsRemainingString;
    TextName<"menu"> _eventCompleteString;
    TextName<"menu"> _playString;
    TextName<"menu"> _rewardString;

    float _currentProgressBarUpdateTime = 1;
    float _startingFraction = 0;
    float _targetFraction = 0; // what the bar still grows by
    bool _eventComplete = false;

    void ShowProgress();
    void GrantReward();
    Routine ShowReward();
    void Fly(Common::RewardType rewardType, int number) const;

    FIELDS_OF(Common::BasePopupDialogController, _eventProgressSlider, _progressBarUpdateTime, _numLevelsRemainingText,
              _playButtonText, _numLevelsRemainingString, _eventCompleteString, _playString, _rewardString)
    WATCH(_eventComplete)
    OPERATIONS_OF(Common::BasePopupDialogController, OnPlayButtonPress)
};
