/*
 * Takes a graphic through the stages: SetUp looks up the stage's entry and puts the object before
 * or behind the dialogue, then Begin and TriggerNext apply that entry's states. In a stage without
 * an entry the graphic keeps its place and look.
 */
#include "NarrativeGraphic.h"

#include "NarrativeManager.h"
#include "NarrativeRunner.h"

#include <algorithm>

REGISTER_COMPONENT(Common::NarrativeKit::NarrativeGraphic)

namespace Common::NarrativeKit
{
void NarrativeGraphic::SetUp(int stageIndex, const Action<>&)
{
    const auto data = std::ranges::find(_stageDatas, stageIndex, &NarrativeAnimatedComponentData::StageIndex);
    _currData = data == _stageDatas.end() ? nullptr : &*data;
    if (!_currData)
        return;
    if (auto* runner = GetInParents<NarrativeRunner>())
        runner->SetGraphicParent(GetObject(), _currData->PlaceInForeground);
}

void NarrativeGraphic::Begin()
{
    if (_currData)
        Apply(_currData->StageBeginState, _currData->StageBeginAnimationTrigger);
}

void NarrativeGraphic::TriggerNext()
{
    if (_currData)
        Apply(_currData->StageEndState, _currData->StageEndAnimationTrigger);
}

void NarrativeGraphic::Apply(NarrativeComponentState state, const std::string& trigger)
{
    // Animate also activates the graphic's own object, which SHOW and HIDE leave alone.
    if (state == NarrativeComponentState::ANIMATE)
        Animate(trigger);
    else if (state != NarrativeComponentState::NONE && _visualParentObject)
        _visualParentObject->SetActive(state == NarrativeComponentState::SHOW);
}

int NarrativeGraphic::GetPriorityOrder(bool getBeginOrder) const
{
    // A graphic without an entry counts in order 0, where Begin and TriggerNext do nothing.
    if (!_currData)
        return 0;
    return getBeginOrder ? _currData->StageBeginOrder : _currData->StageEndOrder;
}
}
