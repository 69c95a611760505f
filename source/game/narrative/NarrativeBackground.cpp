/*
 * Picks the entry for the current stage, or the one for the exit, and carries out its state by
 * showing, hiding or fading the image. The runner calls SetUp as a stage comes and End as it makes
 * way for the next. A running fade raises a flag that keeps the story from going on.
 */
#include "NarrativeBackground.h"

#include "engine/interface/Image.h"
#include "engine/world/Clock.h"

#include <algorithm>

REGISTER_COMPONENT(Common::NarrativeKit::NarrativeBackground)

namespace Common::NarrativeKit
{
void NarrativeBackground::OnStarted()
{
    _currData = _backgroundDatas.empty() ? &_onExitBackgroundData : &_backgroundDatas.front();
}

void NarrativeBackground::SetUp(int stageIndex, const Action<>&)
{
    const auto data = std::ranges::find(_backgroundDatas, stageIndex, &NarrativeBackgroundData::StageIndex);
    _currData = data == _backgroundDatas.end() ? nullptr : &*data;
    if (_currData)
        Apply(_currData->StageBeginState, _currData->FadeInValues);
}

void NarrativeBackground::End()
{
    if (_currData)
        Apply(_currData->StageEndState, _currData->FadeOutValues);
}

void NarrativeBackground::OnExit()
{
    _currData = &_onExitBackgroundData;
    End();
}

void NarrativeBackground::Apply(NarrativeComponentState state, const FadeValues& values)
{
    switch (state)
    {
    case NarrativeComponentState::NONE: break;
    case NarrativeComponentState::SHOW: Show(); break;
    case NarrativeComponentState::HIDE: Hide(); break;
    case NarrativeComponentState::ANIMATE: Fade(values); break;
    }
}

void NarrativeBackground::Fade(const FadeValues& values)
{
    // A fade is dropped, not queued, while another runs, and a zero duration is turned away
    // because DoFade divides by it.
    if (!IsActive() || _isFading || values.Duration <= 0)
        return;
    if (!_image)
        _image = Get<Image>();
    _isFading = true;
    StartRoutine(DoFade(values));
}

Routine NarrativeBackground::DoFade(FadeValues values)
{
    for (float elapsed = 0; elapsed <= values.Duration; elapsed += Clock::GetFrameTime())
    {
        _image->Tint = Lerp(values.startColor, values.endColor, elapsed / values.Duration);
        co_await NextFrame{};
    }
    // Frames seldom land on the duration exactly, so the end color is set outright: with 1 second
    // and steps of 0.4 the loop stops after 0.8.
    _image->Tint = values.endColor;
    _isFading = false;
}
}
