/*
 * Shows the whole gain of a level as a single item above a darkened menu. Setup has to come before
 * Run, because DoSpawn needs the target icon and the position noted there. DoSpawn lifts the icon
 * above the background, shows the item, waits for the doubling if a badge was sent, and then lets
 * the item fly. It shares `_currentState` with OnMultiplied, which ends that wait. Finish puts the
 * icon back under its own parent before the base class ends the run.
 */
#include "FullScreenCollectionEventFlyingItemSystem.h"

#include "CollectionEventFlyingItem.h"
#include "CollectionEventFlyingItemText.h"

#include "engine/interface/Texts.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/motion/FadingBackground.h"
#include "game/menu/rewards/FlyToTargetUI.h"

REGISTER_COMPONENT(Common::FullScreenCollectionEventFlyingItemSystem)

namespace Common
{
void FullScreenCollectionEventFlyingItemSystem::Setup(Object* targetIcon, Object* targetIconOriginalParent,
                                                      Object* collectionPoint)
{
    _targetIcon = targetIcon;
    _targetIconOriginalParent = targetIconOriginalParent;
    // Two positions are kept: this one holds the icon in place while it hangs under the
    // background, the local one returns it to its place under its old parent.
    _targetIconPos = targetIcon->GetPosition();
    _targetIconPlace = targetIcon->GetLocalPosition();
    SetUp(IconLocation::PROGRESSBAR, collectionPoint);
}

void FullScreenCollectionEventFlyingItemSystem::Run(const std::string& eventId, int activeLimit, int numSpawn,
                                                    int multiplier, const std::string& spawnSfx,
                                                    const Action<>& onCollect, const Action<>&)
{
    // The caller's last action is left unnamed and not passed on, so the base gets its empty
    // default; the start of the flight is handled by OnStartFly.
    CollectionEventFlyingItemSystem::Run(eventId, activeLimit, numSpawn, multiplier, spawnSfx, onCollect);
}

Routine FullScreenCollectionEventFlyingItemSystem::DoSpawn()
{
    _targetIcon->SetParent(_backgroundTransform); // above the darkness
    // Set after the change of parent, so that the icon stands where Setup found it, wherever the
    // background's own origin is.
    _targetIcon->SetPosition(_targetIconPos);
    _fadingBackground->FadeIn();

    _item = &MakeItem(0, {}, _onCollectedScale);
    // The plain amount comes first: with 10 collected and a multiplier of 2 it reads 10 here, and
    // 20 once OnMultiplied has run.
    _item->AmountText()->SetText(Texts::Number(_order.NumSpawn));
    _item->Flourish(false);
    co_await Seconds{_delayBetweenSpawningItems};

    // At a multiplier of 1 no badge is sent at all; without a badge to send, the wait is skipped
    // and the item flies at once.
    if (_order.Multiplier > 1 && SendMultiplier(&_item->AmountText()->GetObject()))
    {
        _currentState = FlyingItemStates::MULTIPLIER;
        // Any change of state ends this wait, and OnMultiplied makes one as its last step, after
        // the new amount is on show.
        const Until doubled{[this] { return _currentState != FlyingItemStates::MULTIPLIER; }};
        co_await doubled;
        co_await Seconds{_delayBetweenMovingItems};
    }
    _currentState = FlyingItemStates::FLY_AND_SPAWN;
    // Attached before the item runs, so that the start of its flight can't be missed.
    Action<> setOff;
    setOff.Add(this, &FullScreenCollectionEventFlyingItemSystem::OnStartFly);
    _item->AddListenerToMotor(setOff);
    _item->Run();
    const Until landed{[this] { return !HasItems(); }};
    co_await landed;
    Finish();
}

void FullScreenCollectionEventFlyingItemSystem::OnMultiplied()
{
    Show(_place.X2MultiplierMotor, false);
    _item->AmountText()->SetText(Texts::Number(_order.Total()));
    _item->AmountText()->SetFontColor(_multiplierColor);
    _item->AnimatePop();
    if (!_onMultiplierSfx.empty())
        SoundManager::SoundManager::TryPlay(_onMultiplierSfx);
    _currentState = FlyingItemStates::FLY_AND_SPAWN;
}

void FullScreenCollectionEventFlyingItemSystem::OnStartFly()
{
    _fadingBackground->FadeOut();
    _item->AmountText()->AnimateExit();
}

void FullScreenCollectionEventFlyingItemSystem::Finish()
{
    // Skipped when either object is unset; the base class finishes the run in both cases.
    if (_targetIcon && _targetIconOriginalParent)
    {
        // The parent goes first, because the local position is measured from it.
        _targetIcon->SetParent(_targetIconOriginalParent);
        _targetIcon->SetLocalPosition(_targetIconPlace);
    }
    CollectionEventFlyingItemSystem::Finish();
}
}
