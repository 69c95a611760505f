/*
 * Dresses one flying item and hands its movement to the FlyToTargetUI on the same object. Init
 * must come before Run, as it gives the motor its destination and the callback for its arrival.
 * The picture, text, flourish and animator are optional, and each is tested before use.
 */
#include "CollectionEventFlyingItem.h"

#include "CollectionEventFlyingItemText.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/menu/rewards/FlyToTargetUI.h"

REGISTER_COMPONENT(Common::CollectionEventFlyingItem)

namespace Common
{
void CollectionEventFlyingItem::OnCreated()
{
    // The other methods use the motor without a test, so the object must carry one.
    _motor = Get<FlyToTargetUI>();
}

void CollectionEventFlyingItem::Init(const Asset<Picture>& sprite, Object* dest, Vector2 spawnPosition,
                                     const std::string& spawnSfx, const Action<>& onCollect,
                                     std::optional<Vector2> destScale)
{
    // Without a sprite the image keeps the picture it has.
    if (_image && sprite)
        _image->Sprite = sprite;
    if (!spawnSfx.empty())
        SoundManager::SoundManager::TryPlay(spawnSfx);
    GetObject().SetPosition(spawnPosition);
    GetObject().SetSiblingIndex(0); // behind those that came before
    // Only a given scale makes the motor control rotation and scale as well.
    if (destScale)
        _motor->InitAndControlRotationAndScale(dest, *destScale);
    else
        _motor->Init(dest, false);
    _motor->SetCompleteCallback(onCollect);
    if (_flourishController)
    {
        // The particles around the waiting item are hidden as it prepares to move.
        Action<> calmDown;
        calmDown.Add(_flourishController.Get(), &UIFlourish::HideAllParticles);
        _motor->AddListenerToPrepToMove(calmDown);
    }
}

void CollectionEventFlyingItem::Run()
{
    _motor->StartAnimation();
}

void CollectionEventFlyingItem::Land()
{
    _motor->Land();
}

void CollectionEventFlyingItem::AddListenerToMotor(const Action<>& callback)
{
    _motor->AddListenerToPrepToMove(callback);
}

void CollectionEventFlyingItem::AnimatePop()
{
    if (Animator* animator = Get<Animator>())
        animator->SetTrigger(POP_TRIGGER);
    // Without a text only the animator reacts; with one, the number pops and flourishes too.
    if (!_amountText)
        return;
    _amountText->AnimatePop();
    _amountText->Flourish();
}

void CollectionEventFlyingItem::Flourish(bool flourishText)
{
    // The item's own flourish plays in either case; the flag decides only about the text.
    if (_flourishController)
        _flourishController->Play(false, false);
    if (flourishText && _amountText)
        _amountText->Flourish();
}
}
