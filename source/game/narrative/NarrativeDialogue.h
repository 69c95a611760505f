#pragma once

#include "NarrativeComponent.h"

#include "game/common/sound/SoundName.h"

namespace Common::NarrativeKit
{
// What is said in one stage, with a sound as it comes and goes.
class NarrativeDialogue : public NarrativeAnimatedComponent
{
public:
    void SetUp(int stageIndex, const Action<>& onShowAction) override;
    void Begin() override;
    void TriggerNext() override;
    int GetPriorityOrder(bool getBeginOrder) const override;

private:
    NarrativeAnimatedComponentData _currData;
    SoundName _showSfxOverrideName; // instead of the sounds of all stories
    SoundName _hideSfxOverrideName;
    std::string _showSfx;
    std::string _hideSfx;

    void Apply(NarrativeComponentState state, const std::string& trigger, const std::string& animationSound);

    FIELDS(_currData, _showSfxOverrideName, _hideSfxOverrideName)
};
}
