#pragma once

#include "NarrativeComponent.h"

namespace Common::NarrativeKit
{
// A character or prop, before or behind what is said. It shows and hides its picture, but moves as a whole.
class NarrativeGraphic : public NarrativeAnimatedComponent
{
public:
    void SetUp(int stageIndex, const Action<>& onShowAction) override;
    void Begin() override;
    void TriggerNext() override;
    int GetPriorityOrder(bool getBeginOrder) const override;

private:
    Ref<Object> _visualParentObject;
    std::vector<NarrativeAnimatedComponentData> _stageDatas;
    const NarrativeAnimatedComponentData* _currData = nullptr; // none in stages that it sits out

    void Apply(NarrativeComponentState state, const std::string& trigger);

    FIELDS(_visualParentObject, _stageDatas)
};
}
