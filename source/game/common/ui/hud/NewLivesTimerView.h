#pragma once

#include "CounterHUDView.h"

#include "engine/core/DateTime.h"
#include "game/common/progression/LivesTimerState.h"

class Image;
class Text;

namespace Common
{
// Shows how many lives there are, and when the next one comes or infinite ones end.
class NewLivesTimerView : public CounterHUDView
{
public:
    // "01:02:03:04" from a day on, "59:05" below an hour. A time that has passed counts as none.
    static std::string Format(TimeSpan left);

    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> _livesTimerTextDays; // one of these four shows
    Ref<Text> _livesTimerTextHours;
    Ref<Text> _livesTimerTextMinutes;
    Ref<Text> _livesFullText;
    bool _showTextForZeroLives = true;
    Ref<Text> _livesText;
    Ref<Image> _fullLivesImage;
    Ref<Image> _partialLivesImage;
    Ref<Image> _noLivesImage;
    Ref<Image> _infiniteLivesImage;
    LivesTimerState _livesState; // as last drawn
    bool _isDrawn = false;

    void UpdateTimer(const LivesTimerState& lives);
    void ShowOnly(Text* label) const;
    void UpdateIcons(const LivesTimerState& lives);

    FIELDS_OF(CounterHUDView, _livesTimerTextDays, _livesTimerTextHours, _livesTimerTextMinutes, _livesFullText,
              _showTextForZeroLives, _livesText, _fullLivesImage, _partialLivesImage, _noLivesImage,
              _infiniteLivesImage)
};
}
