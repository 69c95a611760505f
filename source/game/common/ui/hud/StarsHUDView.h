#pragma once

#include "CounterHUDView.h"

#include "engine/animation/ParameterName.h"

class Text;

namespace Common
{
// Shows the player's stars, as CoinsHUDView does the coins.
class StarsHUDView : public CounterHUDView
{
public:
    void SetStarsText(int numStars, bool animate);
    void SetStarsText();
    int GetNumStarsShown() const { return _numStars; }
    bool SpendStar(int cost);
    void SlideIn(); // when a star is about to land

private:
    Ref<Text> _starsText;
    ParameterName _slideInTriggerName;
    int _numStars = 0;

    FIELDS_OF(CounterHUDView, _starsText, _slideInTriggerName)
    WATCH(_numStars)
};
}
