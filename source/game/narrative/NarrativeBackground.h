/*
 * Keeps a list of stage entries and one more for the exit, and points at the one in force, from
 * which states, fades and order are read.
 */
#pragma once

#include "NarrativeComponent.h"

class Image;

namespace Common::NarrativeKit
{
// A picture behind a story that may fade from stage to stage.
class NarrativeBackground : public NarrativeComponent
{
public:
    void SetUp(int stageIndex, const Action<>& onShowAction) override;
    void Begin() override {}
    void TriggerNext() override {}
    void End() override;
    void OnExit();

    bool IsFading() const { return _isFading; }
    int GetOrder() const { return _currData ? _currData->Order : 0; }

    void OnStarted() override;
    void OnDisabled() override { _isFading = false; } // its routine ends with it

private:
    Ref<Image> _image;
    std::vector<NarrativeBackgroundData> _backgroundDatas;
    NarrativeBackgroundData _onExitBackgroundData;
    // Points into _backgroundDatas or at _onExitBackgroundData, so the list must not grow or
    // shrink while this is set.
    const NarrativeBackgroundData* _currData = nullptr;
    bool _isFading = false;

    void Apply(NarrativeComponentState state, const FadeValues& values);
    void Fade(const FadeValues& values);
    // Takes a copy, since the coroutine runs on over later frames and must not depend on the
    // caller's reference.
    Routine DoFade(FadeValues values);

    FIELDS(_image, _backgroundDatas, _onExitBackgroundData)
};
}
