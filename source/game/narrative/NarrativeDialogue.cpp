/*
 * Shows, hides or animates the dialogue of a stage and plays the sound that goes with it. The
 * runner calls SetUp first, which settles both sounds and the action to run on showing, then Begin
 * as the stage opens and TriggerNext as it closes. These two hand their state, trigger and sound
 * to Apply.
 */
#include "NarrativeDialogue.h"

#include "NarrativeManager.h"
#include "NarrativeRunner.h"

#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Common::NarrativeKit::NarrativeDialogue)

namespace Common::NarrativeKit
{
void NarrativeDialogue::SetUp(int, const Action<>& onShowAction)
{
    using Sounds = NarrativeSoundData::SoundTypes;
    // A dialogue's own sound wins, and only an empty one falls back to the default. Without a
    // manager it stays empty, and Apply plays nothing.
    const auto choose = [](const std::string& own, Sounds type)
    { return own.empty() && NarrativeManager::Instance ? NarrativeManager::Instance->GetSoundName(type) : own; };
    _showSfx = choose(_showSfxOverrideName, Sounds::DIALOGUE_SHOW);
    _hideSfx = choose(_hideSfxOverrideName, Sounds::DIALOGUE_HIDE);
    _onShowAction = onShowAction;
}

void NarrativeDialogue::Begin()
{
    Apply(_currData.StageBeginState, _currData.StageBeginAnimationTrigger, _showSfx);
}

void NarrativeDialogue::TriggerNext()
{
    Apply(_currData.StageEndState, _currData.StageEndAnimationTrigger, _hideSfx);
}

void NarrativeDialogue::Apply(NarrativeComponentState state, const std::string& trigger,
                              const std::string& animationSound)
{
    std::string sound;
    switch (state)
    {
    case NarrativeComponentState::NONE: return;
    case NarrativeComponentState::SHOW:
        Show();
        sound = _showSfx;
        break;
    case NarrativeComponentState::HIDE:
        Hide();
        sound = _hideSfx;
        break;
    case NarrativeComponentState::ANIMATE:
        Animate(trigger);
        // SHOW and HIDE have fixed sounds, but an animation may go either way, so the caller
        // decides: Begin passes the show sound, TriggerNext the hide sound.
        sound = animationSound;
        break;
    }
    if (!sound.empty())
        SoundManager::SoundManager::TryPlayRestart(sound);
}

int NarrativeDialogue::GetPriorityOrder(bool getBeginOrder) const
{
    return getBeginOrder ? _currData.StageBeginOrder : _currData.StageEndOrder;
}
}
