/*
 * Keeps the star count on the HUD, a number of its own that may differ from the
 * ProgressionHandler's until it is set again.
 */
#include "StarsHUDView.h"

#include "engine/interface/Texts.h"
#include "engine/interface/Text.h"
#include "game/common/progression/ProgressionHandler.h"

REGISTER_COMPONENT(Common::StarsHUDView)

namespace Common
{
void StarsHUDView::SetStarsText(int numStars, bool animate)
{
    _numStars = numStars;
    _starsText->SetContent(Texts::Number(numStars));
    if (!animate)
        return;
    Pulse();
    Sparkle();
}

void StarsHUDView::SetStarsText()
{
    if (ProgressionHandler::Exists())
        SetStarsText(ProgressionHandler::Instance()->GetNumStars(), false);
}

bool StarsHUDView::SpendStar(int cost)
{
    ProgressionHandler& player = *ProgressionHandler::Instance();
    if (player.GetNumStars() < cost)
        return false;
    player.SpendStars(cost, "");
    // Counts down from the number on show, not from the handler's, so stars that haven't been
    // shown yet stay out of it.
    SetStarsText(_numStars - cost, false);
    return true;
}

void StarsHUDView::SlideIn()
{
    if (_animator && !_slideInTriggerName.empty())
        _animator->SetTrigger(_slideInTriggerName);
}
}
