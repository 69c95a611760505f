/*
 * Carries out the steps of one story on its backgrounds, dialogues and graphics. NarrativeManager
 * adds the listeners and calls Init, after which the states call OnEnter, then setup, begin,
 * trigger and end for each stage, and at last OnExit and OnExitComplete. _currentIndex names the
 * stage for all of them and moves on only in OnStageEnd. Between orders the states ask CanAdvance
 * whether fades and animations are over.
 */
#include "NarrativeRunner.h"

#include "NarrativeBackground.h"
#include "NarrativeDialogue.h"
#include "NarrativeDialogueViewConfig.h"
#include "NarrativeGraphic.h"
#include "NarrativeManager.h"

#include "engine/interface/Canvas.h"
#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::NarrativeKit::NarrativeRunner)

namespace Common::NarrativeKit
{
namespace
{
// Silent when there is no manager or no default sound of this type.
void PlayOnce(NarrativeSoundData::SoundTypes type)
{
    const std::string sound = NarrativeManager::Instance ? NarrativeManager::Instance->GetSoundName(type) : "";
    if (!sound.empty())
        SoundManager::SoundManager::TryPlaySingle(sound);
}
}

void NarrativeRunner::Init()
{
    // Needs a manager with its settings present, which Load has checked before it calls this.
    const NarrativeScriptableObject& meta = *NarrativeManager::Instance->NarrativeMeta();
    _canvas->SortingLayer = meta.CameraLayer;
    if (meta.SkipButton)
        Object::Create(*meta.SkipButton, _skipButtonParent);
    if (_flowTextFromTop && _dialogueViewConfig)
        _dialogueViewConfig->SetUpFlowFromTop();
    // Each dialogue stays out of sight until its own stage brings it in.
    for (const Ref<NarrativeDialogue>& dialogue : _narrativeDialogues)
        dialogue->Hide();
    // Set last, since EnterNarrativeState waits for it before it starts the story.
    _isSetup = true;
}

void NarrativeRunner::OnEnter()
{
    for (const Action<>& listener : _enterEvent)
        listener();
    PlayOnce(NarrativeSoundData::SoundTypes::ENTER);
}

bool NarrativeRunner::OnStageSetup(int priorityOrder)
{
    bool hasAny = false;
    for (const Ref<NarrativeBackground>& background : _narrativeBackgrounds)
        if (background->GetOrder() == priorityOrder)
        {
            background->SetUp(_currentIndex, {});
            hasAny = true;
        }
    // Dialogue and graphics are set up once per stage, in order 0, whether or not a background has
    // that order. The answer speaks for backgrounds alone.
    if (priorityOrder == 0)
        SetUpComponents();
    return hasAny;
}

void NarrativeRunner::SetUpComponents()
{
    _currAnimatedComponents.clear();
    // The index is not checked here, so a story needs at least one dialogue. All graphics join in,
    // even those without an entry for this stage.
    _currAnimatedComponents.emplace_back(_narrativeDialogues[static_cast<std::size_t>(_currentIndex)]);
    _currAnimatedComponents.insert(_currAnimatedComponents.end(), _narrativeGraphics.begin(), _narrativeGraphics.end());
    Action<> onShow;
    if (_flowTextFromTop && _dialogueViewConfig)
        onShow.Add(_dialogueViewConfig.Get(), &NarrativeDialogueViewConfig::SnapToBottom);
    for (const Ref<NarrativeAnimatedComponent>& component : _currAnimatedComponents)
        component->SetUp(_currentIndex, onShow);
}

bool NarrativeRunner::OnStageBegin(int priorityOrder)
{
    // Taken once, in the first order, so later orders do not shift the time against which a tap is
    // judged.
    if (priorityOrder == 0)
        _shownSince = Clock::GetRealTime();
    bool hasAny = false;
    for (const Ref<NarrativeAnimatedComponent>& component : _currAnimatedComponents)
        if (component->GetPriorityOrder(true) == priorityOrder)
        {
            component->Begin();
            hasAny = true;
        }
    return hasAny;
}

bool NarrativeRunner::OnTriggerNext(int priorityOrder)
{
    bool hasAny = false;
    for (const Ref<NarrativeAnimatedComponent>& component : _currAnimatedComponents)
        if (component->GetPriorityOrder(false) == priorityOrder)
        {
            component->TriggerNext();
            hasAny = true;
        }
    return hasAny;
}

void NarrativeRunner::OnStageEnd()
{
    // Counted up first, so IsLastStage asks about the stage to come. With three dialogues, going
    // from 0 to 1 and from 1 to 2 ends the backgrounds' stage, while going from 2 to 3 hides the
    // dialogues and graphics and leaves the backgrounds to OnExit.
    ++_currentIndex;
    if (!IsLastStage())
    {
        for (const Ref<NarrativeBackground>& background : _narrativeBackgrounds)
            background->End();
        return;
    }
    for (const Ref<NarrativeDialogue>& dialogue : _narrativeDialogues)
        dialogue->Hide();
    for (const Ref<NarrativeGraphic>& graphic : _narrativeGraphics)
        graphic->Hide();
}

bool NarrativeRunner::OnExit(int priorityOrder)
{
    bool hasAny = false;
    for (const Ref<NarrativeBackground>& background : _narrativeBackgrounds)
        if (background->GetOrder() == priorityOrder)
        {
            background->OnExit();
            hasAny = true;
        }
    return hasAny;
}

void NarrativeRunner::OnExitComplete()
{
    // The list is emptied before anyone is called, so if a listener leads back here, nobody is
    // told twice.
    for (const Action<>& listener : std::exchange(_exitEvent, {}))
        listener();
    PlayOnce(NarrativeSoundData::SoundTypes::EXIT);
    GetObject().Destroy();
}

bool NarrativeRunner::CanAdvance() const
{
    // Parts that are switched off do not hold up the story: IsAnimating asks for an active object,
    // and a background drops its fading flag when disabled.
    return std::ranges::none_of(_narrativeBackgrounds, [](const auto& background) { return background->IsFading(); }) &&
           std::ranges::none_of(_currAnimatedComponents,
                                [](const auto& component) { return component->IsAnimating(); });
}

void NarrativeRunner::SetGraphicParent(Object& graphic, bool pushToForeground)
{
    graphic.SetParent(pushToForeground ? _foregroundGraphicParent : _backgroundGraphicParent);
}
}
