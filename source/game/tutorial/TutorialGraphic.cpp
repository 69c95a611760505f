/*
 * Shows, hides or animates a picture at the stage limits that its config lists. After SetUp, the
 * calls for stage start and stage end lead to Apply, which picks the toggles for that stage and
 * trigger. The last toggle applied stays active, and ShowStage is judged by it. SetUp has to come
 * first, since the other steps read the config it stores.
 */
#include "TutorialGraphic.h"

#include "TutorialManager.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialGraphic)

namespace Common::TutorialKit
{
using ToggleState = TutorialGraphicToggleData::ToggleState;
using StageTriggers = TutorialGraphicToggleData::StageTriggers;
using Behavior = TutorialGraphicToggleData::AnimationBehaviorType;

void TutorialGraphic::SetUp(const TutorialGraphicScriptableObject* config,
                            const TutorialDynamicConfig::Graphics& configurableGraphics)
{
    static const TutorialGraphicScriptableObject plain;
    // Only the pointer is kept, so the config must outlive the graphic; without one, default
    // values stand in and later code needs no null check.
    _configData = config ? config : &plain;
    Rectangle& rectangle = *GetObject().GetRectangle();
    rectangle.SetPivot(_configData->StartPivot);
    rectangle.SetAnchoredPosition(_configData->StartPosition);
    rectangle.SetSize(_configData->StartSize);
    for (const ConfigurableTutorialGraphic& graphic : _configurableGraphics)
        if (const auto found = configurableGraphics.find(graphic.GraphicKey);
            found != configurableGraphics.end() && graphic.TargetImage)
            graphic.TargetImage->Sprite = found->second;
}

void TutorialGraphic::OnTutorialBegin()
{
    GetObject().SetActive(!_configData->HideOnStart);
}

void TutorialGraphic::OnNextStageStart()
{
    _currStageIndex = TutorialManager::Instance->GetCurrStageIndex();
    Apply(StageTriggers::ON_START);
}

void TutorialGraphic::OnCurrStageEnd()
{
    // Uses the index stored at the stage's start, whatever the manager's index is by now.
    Apply(StageTriggers::ON_END);
}

void TutorialGraphic::Apply(StageTriggers trigger)
{
    for (const TutorialGraphicToggleData& toggle : _configData->ToggleData)
    {
        if (toggle.StageIndex != _currStageIndex || toggle.StageTrigger != trigger)
            continue;
        // Set before the switch, because Animate reads it. Matching toggles run in list order, so
        // the last one stays active.
        _activeToggleData = &toggle;
        switch (toggle.ToggleStatus)
        {
        case ToggleState::SHOW: Show(); break;
        case ToggleState::HIDE: Hide(); break;
        case ToggleState::ANIMATE: Animate(); break;
        }
    }
}

void TutorialGraphic::Animate()
{
    if (!_animator || !_animatorStateHandler || _activeToggleData->AnimateTriggerName.empty())
        return;
    const int state = _activeToggleData->AnimatorStateIndex;
    // Listening begins before the trigger is set, so the start of the state is not missed.
    if (_activeToggleData->AnimationBehavior == Behavior::ADVANCE_ON_START)
        _animatorStateHandler->AddListener(state, this, &TutorialGraphic::AdvanceTutorial);
    else if (_activeToggleData->AnimationBehavior == Behavior::ADVANCE_ON_EXIT)
        _animatorStateHandler->AddListenerExit(state, this, &TutorialGraphic::AdvanceTutorial);
    Show();
    _animator->SetTrigger(_activeToggleData->AnimateTriggerName);
}

void TutorialGraphic::AdvanceTutorial()
{
    if (TutorialManager::Instance)
        TutorialManager::Instance->DoManualAdvance();
}

void TutorialGraphic::ShowStage()
{
    // Ignored unless the latest toggle has the behavior SHOW_STAGE.
    const bool waits = _activeToggleData && _activeToggleData->AnimationBehavior == Behavior::SHOW_STAGE;
    if (waits && TutorialManager::Instance)
        TutorialManager::Instance->ShowStage(true);
}
}
