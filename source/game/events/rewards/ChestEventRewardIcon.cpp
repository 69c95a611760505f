/*
 * Gives a chest its description bubble: the first call creates it and ties it to the button, later
 * calls only fill it anew. The base class has switched the button and its image off, and they come
 * on here, once there is something to tell.
 */
#include "ChestEventRewardIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/particles/QuorvUIParticle.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/menu/rewards/FlyToTargetUI.h"

REGISTER_COMPONENT(Common::ChestEventRewardIcon)

namespace Common
{
EventRewardIconDescription*
ChestEventRewardIcon::SetUpDescriptionPanel(const std::vector<EventRewardParameter>& rewards,
                                            const Canvas* parentCanvas,
                                            EventRewardIconDescription::CornerAnchor defaultAnchor)
{
    // The button then stays off, and the caller has to expect null.
    if (!_eventRewardDescriptionPrefab)
        return nullptr;
    if (!_eventRewardDescriptionInstance)
    {
        _eventRewardDescriptionInstance =
            Object::Create(*_eventRewardDescriptionPrefab, _descriptionParent).Get<EventRewardIconDescription>();
        // Tied only once: with a second listener, one tap would open the bubble and close it
        // again.
        if (_showDescriptionButton)
            _showDescriptionButton->OnClick.Add(_eventRewardDescriptionInstance.Get(),
                                                &EventRewardIconDescription::OnToggle);
    }
    if (_showDescriptionButton)
        _showDescriptionButton->IsInteractable = true;
    if (_showDescriptionImage)
        _showDescriptionImage->SetEnabled(true);
    _eventRewardDescriptionInstance->SetUp(rewards, parentCanvas, defaultAnchor);
    // It starts closed, also when an earlier one was still open.
    _eventRewardDescriptionInstance->Hide();
    return _eventRewardDescriptionInstance;
}
}
