/*
 * Sends a batch of items from a spawn place to the collection point of an event icon. SetUp picks
 * the place and the target, then Run stores the order and starts DoSpawn, which shows the amount,
 * spawns a first group, applies the multiplier and lets the items fly. Update can cut this short
 * through Land. Both ways end in Finish, and _currentState links the routine with the callback of
 * the multiplier badge.
 */
#include "CollectionEventFlyingItemSystem.h"

#include "CollectionEventFlyingItem.h"
#include "CollectionEventFlyingItemText.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/interface/Input.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/menu/popups/PopupManager.h"
#include "game/menu/rewards/FlyToTargetUI.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/GoalIcons.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>
#include <fmt/format.h>

REGISTER_COMPONENT(Common::CollectionEventFlyingItemSystem)

namespace Common
{
namespace
{
// Seconds for which the multiplied amount stands before it leaves.
constexpr float TimeToRead = 0.3f;
}

void CollectionEventFlyingItemSystem::SetUp(IconLocation iconLocation, Object* collectionPoint)
{
    for (const CollectionEventFlyingItemSpawnPointInfo& place : _spawnPoints)
    {
        Show(place.ParentObject, false);
        // If no place matches, _place stays as it was; if several do, the last one counts.
        if (place.IconLocation == iconLocation)
            _place = place;
    }
    if (collectionPoint)
        _collectPoint = collectionPoint;
}

void CollectionEventFlyingItemSystem::Run(const std::string& eventId, int activeLimit, int numSpawn, int multiplier,
                                          const std::string& spawnSfx, const Action<>& onCollect,
                                          const Action<>& onStartFly)
{
    if (IsRunning())
        return;
    const BaseEventOrganizer* organizer =
        EventManager::Instance ? EventManager::Instance->GetEventOrganizer(eventId) : nullptr;
    const EventGoalIconParameter* goal = organizer ? FindGoalIcon(*organizer) : nullptr;
    // Without an icon nothing starts, and neither onStartFly nor onCollect is called.
    if (!goal)
    {
        Log::Error("No Goal Icon Found for event {}", eventId);
        return;
    }
    // The limit is at least 1: with 0 the queue would start empty and the flying loop would end
    // before its first item.
    _order = {eventId, goal->GoalIcon, std::max(activeLimit, 1), numSpawn, multiplier, spawnSfx, onCollect, onStartFly};
    _itemQueue.clear();
    _currentState = FlyingItemStates::INITIAL_SPAWN;
    Show(_place.ParentObject, true);
    if (_startsInTheMiddle)
        _place.ParentObject->SetPosition({});
    StartRoutine(DoSpawn());
}

void CollectionEventFlyingItemSystem::Update()
{
    // A press or an open popup lands everything at once, so the player need not wait.
    const bool isCovered = PopupManager::Instance && PopupManager::Instance->IsPopupOpen();
    if (IsRunning() && (Input::WentDown() || isCovered))
        Land();
}

void CollectionEventFlyingItemSystem::Land()
{
    // The routine stops first, or it would go on making items during the landing; those not yet
    // made stay unmade.
    StopRoutines();
    // The loop walks over a copy of the children, so that a landing item may leave the list
    // without upsetting it.
    for (Object* object : std::vector(_place.SpawnPoint->GetChildren()))
        if (CollectionEventFlyingItem* item = object->Get<CollectionEventFlyingItem>(); item && !object->IsDestroyed())
            item->Land();
    Finish();
}

Routine CollectionEventFlyingItemSystem::DoSpawn()
{
    // A single item gets no number here; OnMultiplied fades the text in if a multiplier makes it
    // more.
    if (_order.NumSpawn > 1)
    {
        _place.AmountText->SetText("+" + Texts::Number(_order.NumSpawn));
        _place.AmountText->AnimateFadeIn();
    }
    // For NumSpawn 10, ActiveLimit 4, Total() 20 and _mostItems 15, the total is 15: 4 items spawn
    // now and 11 follow in the flying loop.
    const int total = std::min(_order.Total(), _mostItems);
    int spawned = 0;
    for (; spawned < std::min({_order.NumSpawn, _order.ActiveLimit, total}); ++spawned)
    {
        QueueItem(spawned);
        co_await Seconds{_delayBetweenSpawningItems};
    }
    // Without a badge SendMultiplier returns false and the wait is skipped, since nothing would
    // ever end it.
    if (_order.Multiplier > 1 && SendMultiplier(&_place.AmountText->GetObject()))
    {
        _currentState = FlyingItemStates::MULTIPLIER;
        const Until doubled{[this] { return _currentState != FlyingItemStates::MULTIPLIER; }};
        co_await doubled;
        co_await Seconds{TimeToRead};
    }
    _place.AmountText->AnimateExit();
    co_await Seconds{_delayBetweenMovingItems};

    // Without a multiplier the state is still INITIAL_SPAWN at this point.
    _currentState = FlyingItemStates::FLY_AND_SPAWN;
    _order.OnStartFly();
    while (!_itemQueue.empty())
    {
        _itemQueue.front()->Run();
        _itemQueue.pop_front();
        co_await Seconds{_delayBetweenMovingItems};
        // The refill comes before the loop tests the queue again, so even a limit of 1 goes on to
        // the total. The limit bounds the items that wait, not those in the air.
        if (spawned < total)
            QueueItem(spawned++);
    }
    // Hiding the place earlier would hide items still under way. Any other living child of the
    // spawn point would hold this up.
    const Until landed{[this] { return !HasItems(); }};
    co_await landed;
    Finish();
}

void CollectionEventFlyingItemSystem::QueueItem(int number)
{
    // X and Y of each jitter are the two ends of a range, not a position. Item 0 starts exactly at
    // the spawn point, the others around it.
    const Vector2 scatter{Random::Looks().Real(_xJitter.X, _xJitter.Y), Random::Looks().Real(_yJitter.X, _yJitter.Y)};
    _itemQueue.emplace_back(&MakeItem(number, number > 0 ? scatter : Vector2{}));
}

CollectionEventFlyingItem& CollectionEventFlyingItemSystem::MakeItem(int number, Vector2 offset,
                                                                     std::optional<Vector2> destScale)
{
    // The prefab must carry a CollectionEventFlyingItem, as the result of Get is used without a
    // test. The offset is local to the spawn point and is turned into a world position for Init.
    Object& object = Object::Create(*_flyingItemPrefab, _place.SpawnPoint);
    object.Name = fmt::format("{}_FlyingReward{}", _order.EventId, number);
    auto& item = *object.Get<CollectionEventFlyingItem>();
    item.Init(_order.Sprite, _collectPoint, _place.SpawnPoint->ToWorld(offset), _order.SpawnSfx, _order.OnCollect,
              destScale);
    return item;
}

bool CollectionEventFlyingItemSystem::SendMultiplier(Object* destination)
{
    FlyToTargetUI* badge = _place.X2MultiplierMotor;
    if (!badge)
        return false;
    badge->GetObject().SetActive(true);
    badge->Init(destination, false);
    // The callback is set before the start, so the landing cannot be missed; OnMultiplied then
    // releases the waiting DoSpawn.
    Action<> landed;
    landed.Add(this, &CollectionEventFlyingItemSystem::OnMultiplied);
    badge->SetCompleteCallback(landed);
    badge->StartAnimation();
    return true;
}

void CollectionEventFlyingItemSystem::OnMultiplied()
{
    Show(_place.X2MultiplierMotor, false);
    CollectionEventFlyingItemText& amount = *_place.AmountText;
    amount.SetText("+" + Texts::Number(_order.Total()));
    amount.SetFontColor(_multiplierColor);
    if (_order.NumSpawn == 1)
        amount.AnimateFadeIn();
    amount.AnimatePop();
    amount.Flourish();
    // This change of state is what DoSpawn waits for, so it comes after the text is complete.
    _currentState = FlyingItemStates::FLY_AND_SPAWN;
}

bool CollectionEventFlyingItemSystem::HasItems() const
{
    // Destroyed objects can still be among the children, so an empty list is not the test.
    return std::ranges::any_of(_place.SpawnPoint->GetChildren(),
                               [](const Object* item) { return !item->IsDestroyed(); });
}

// DoSpawn comes here when the last item has gone, Land when the flight is cut short.
void CollectionEventFlyingItemSystem::Finish()
{
    Show(_place.ParentObject, false);
    _currentState = FlyingItemStates::NONE;
}
}
