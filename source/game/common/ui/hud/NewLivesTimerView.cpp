/*
 * Asks the manager for the state of the lives on each update and draws it in two parts. The timer
 * text is written every time, as it runs on; the icons are drawn only when the state differs from
 * the last one drawn. Without a manager the view stays as it is.
 */
#include "NewLivesTimerView.h"

#include "engine/interface/Text.h"
#include "engine/interface/Image.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/ui/Parts.h"

#include <algorithm>
#include <fmt/format.h>

REGISTER_COMPONENT(Common::NewLivesTimerView)

namespace Common
{
void NewLivesTimerView::OnCreated()
{
    CounterHUDView::OnCreated();
    Update();
}

void NewLivesTimerView::Update()
{
    if (!NewLivesTimerManager::Instance)
        return;
    const LivesTimerState lives = NewLivesTimerManager::Instance->LivesState();
    UpdateTimer(lives);
    UpdateIcons(lives);
}

void NewLivesTimerView::UpdateTimer(const LivesTimerState& lives)
{
    const NewLivesTimerManager& manager = *NewLivesTimerManager::Instance;
    if (!lives.LivesRegenRunning() && !lives.InfiniteLivesRunning)
    {
        ShowOnly(_livesFullText);
        return;
    }
    // If both timers run, the one for regaining a life wins.
    const TimeSpan left =
        lives.LivesRegenRunning() ? manager.GetLivesRegenTimeRemaining() : manager.GetInfiniteLivesTimeRemaining();
    // Picks by the same units as Format, so the label fits the number of fields; change both
    // together.
    Text* label = left.Days() > 0    ? _livesTimerTextDays.Get()
                  : left.Hours() > 0 ? _livesTimerTextHours.Get()
                                     : _livesTimerTextMinutes.Get();
    ShowOnly(label);
    label->SetContent(Format(left));
}

std::string NewLivesTimerView::Format(TimeSpan left)
{
    // A negative time is raised to zero and shows as 00:00.
    left = std::max(left, TimeSpan{});
    if (left.Days() > 0)
        return fmt::format("{:02}:{:02}:{:02}:{:02}", left.Days(), left.Hours(), left.Minutes(), left.Seconds());
    if (left.Hours() > 0)
        return fmt::format("{:02}:{:02}:{:02}", left.Hours(), left.Minutes(), left.Seconds());
    return fmt::format("{:02}:{:02}", left.Minutes(), left.Seconds());
}

void NewLivesTimerView::ShowOnly(Text* label) const
{
    for (Text* other :
         {_livesTimerTextDays.Get(), _livesTimerTextHours.Get(), _livesTimerTextMinutes.Get(), _livesFullText.Get()})
        if (other != label)
            Show(other, false);
    Show(label, true);
}

void NewLivesTimerView::UpdateIcons(const LivesTimerState& lives)
{
    // The exchange makes the first call draw even if the state equals the default one.
    if (std::exchange(_isDrawn, true) && lives == _livesState)
        return;
    _livesState = lives;
    Show(_livesText, !lives.InfiniteLivesRunning && (_showTextForZeroLives || lives.NumLives > 0));
    Write(_livesText, lives.NumLives);
    if (lives.Flourish)
    {
        Pulse();
        Sparkle();
    }
    // With 5 as the most, 5 is full, 1 to 4 partial and 0 none; the infinite image is chosen apart
    // from these and can show beside them.
    Show(_fullLivesImage, lives.NumLives >= lives.MaxLives);
    Show(_partialLivesImage, lives.NumLives > 0 && lives.NumLives < lives.MaxLives);
    Show(_noLivesImage, lives.NumLives <= 0);
    Show(_infiniteLivesImage, lives.InfiniteLivesRunning);
}
}
