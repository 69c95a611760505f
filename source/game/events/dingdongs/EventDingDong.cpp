/*
 * Lets a floating notice destroy itself when its animation state ends, and fills in picture and
 * amount for the one over the board.
 */
#include "EventDingDong.h"

#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Common::EventDingDong)

namespace Common
{
namespace
{
constexpr int Float = static_cast<int>(BaseDingDong::AnimatorStates::FloatDingDong);
AT_START(AnimatorStateHandler::Await<BaseDingDong>(Float));
}

void BaseDingDong::OnStarted()
{
    if (AnimatorStateHandler* states = Get<AnimatorStateHandler>())
        states->AddListenerExit(Float, this, &BaseDingDong::DestroyThis);
}

void BaseDingDong::DestroyThis()
{
    // Listeners run after the object is told to go, so they must not count on it still being
    // there.
    GetObject().Destroy();
    _onDestroyed();
}

void EventDingDong::SetUpDingDong(const Asset<Picture>& goalIconSprite, int amount)
{
    _iconSprite->Sprite = goalIconSprite;
    _amountText->SetContent("+" + Texts::Number(amount));
}
}
