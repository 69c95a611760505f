/*
 * Shrinks are queued and played one after another by a single routine, so quick hits don't
 * overlap. Each step plays the hit, shortens the ice, runs its action and then sets a trigger:
 * IDLE after a step with an action, MATCH after one without. The owner learns about the end
 * through the animator states it listens to.
 */
#include "IceMachineView.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Clock.h"
#include "game/match3/input/MyExtensions.h"

REGISTER_COMPONENT(Match3::IceMachineView)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<IceMachineView>(IceMachineView::AnimationState::MATCH,
                                                             IceMachineView::AnimationState::DONE));

void IceMachineView::Show(int width, int height, Directions direction)
{
    _direction = direction;
    if (direction == Directions::LEFT || direction == Directions::DOWN)
        _crusherRend->Sprite = _mirroredSprite;
    _exhaustTransform->SetLocalPosition(MyExtensions::ToVector2(direction) * 0.5f);
    SetLength(static_cast<float>(_isHorizontal ? width : height));
    GetObject().SetActive(true);
}

float IceMachineView::GetLength() const
{
    return _isHorizontal ? _iceRend->Size.X : _iceRend->Size.Y;
}

void IceMachineView::SetLength(float cells)
{
    _iceRend->Size = _isHorizontal ? Vector2{cells, 1} : Vector2{1, cells};
    // The strip's centre moves with its length so that its near end stays at the crusher: 4 cells
    // put it 1.5 cells away, 1 cell puts it at 0.
    _iceRend->GetObject().SetLocalPosition(MyExtensions::ToVector2(_direction) * ((cells - 1) / 2));
}

void IceMachineView::Shrink(float amount, std::function<void()> action)
{
    _shrinks.push_back({amount, std::move(action)});
    // A running routine checks the queue again after each step and finds the new entry by itself.
    if (!_running.IsRunning())
        _running = StartRoutine(RunShrinks());
}

Routine IceMachineView::RunShrinks()
{
    while (!_shrinks.empty())
    {
        // The step is taken out of the queue before the wait, during which Shrink may add others.
        const ShrinkStep step = std::move(_shrinks.front());
        _shrinks.pop_front();
        co_await AnimateShrink(step.Amount);
        if (step.Action)
            step.Action();
        _animator->SetTrigger(step.Action ? "IDLE" : "MATCH");
    }
}

Routine IceMachineView::AnimateShrink(float amount)
{
    CreateOnHitParticles(_direction);
    // An IDLE set by the step just before may still be pending and would compete with HIT.
    _animator->ResetTrigger("IDLE"); // it goes on chewing
    _animator->SetTrigger("HIT");
    const float start = GetLength();
    for (float time = 0; time < _shrinkTime; time += Clock::GetFrameTime())
    {
        // From 4 cells, with an amount of 1 and 0.25 seconds, the length is 3.5 after 0.125
        // seconds.
        SetLength(start - amount * time / _shrinkTime);
        co_await NextFrame{};
    }
    // Frames rarely end exactly on the shrink time, so the final length is set outright; the next
    // step starts from it, and errors don't add up.
    SetLength(start - amount);
    co_await NextFrame{};
}

void IceMachineView::CreateOnHitParticles(Directions)
{
    if (_onHitEffectPrefab)
        Object::Create(*_onHitEffectPrefab, _exhaustTransform->GetPosition());
}
}
