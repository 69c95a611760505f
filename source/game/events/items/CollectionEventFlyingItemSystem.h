#pragma once

#include "game/events/EventGoals.h"

#include "engine/drawing/Color.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "engine/world/Template.h"

#include <deque>
#include <optional>
#include <vector>

namespace Common
{
class CollectionEventFlyingItem;
class CollectionEventFlyingItemText;
class FlyToTargetUI;

// Where the items of an icon appear, for one of the places that an icon may have.
struct CollectionEventFlyingItemSpawnPointInfo
{
    Common::IconLocation IconLocation = Common::IconLocation::PROGRESSBAR;
    Ref<Object> ParentObject;
    Ref<Object> SpawnPoint;
    Ref<CollectionEventFlyingItemText> AmountText;
    Ref<FlyToTargetUI> X2MultiplierMotor;
    FIELDS(IconLocation, ParentObject, SpawnPoint, AmountText, X2MultiplierMotor)
};

// Brings what the last level collected to the icon of its event: the items pop up, may be doubled, and fly off one after
// another. Of a great many only some are seen, so that nobody has to wait, and at a touch, or when a dialog opens, all
// have arrived.
class CollectionEventFlyingItemSystem : public Component
{
public:
    enum class FlyingItemStates
    {
        NONE,
        INITIAL_SPAWN,
        MULTIPLIER,
        FLY_AND_SPAWN,
        DONE
    };

    void SetUp(IconLocation iconLocation, Object* collectionPoint = nullptr);
    // `numSpawn` is what was collected, `multiplier` 1 or 2. Changes nothing while it runs.
    virtual void Run(const std::string& eventId, int activeLimit, int numSpawn, int multiplier,
                     const std::string& spawnSfx, const Action<>& onCollect, const Action<>& onStartFly = {});
    bool IsRunning() const { return _currentState != FlyingItemStates::NONE; }
    void Update() override;

protected:
    // What it was asked to show.
    struct Order
    {
        std::string EventId;
        Asset<Picture> Sprite;
        int ActiveLimit = 1; // that wait for their flight at once
        int NumSpawn = 0;
        int Multiplier = 1;
        std::string SpawnSfx;
        Action<> OnCollect;
        Action<> OnStartFly;

        int Total() const { return NumSpawn * Multiplier; }
    };
    Order _order;
    CollectionEventFlyingItemSpawnPointInfo _place;
    std::deque<Ref<CollectionEventFlyingItem>> _itemQueue;
    FlyingItemStates _currentState = FlyingItemStates::NONE;

    Asset<Template> _flyingItemPrefab;
    std::vector<CollectionEventFlyingItemSpawnPointInfo> _spawnPoints;
    Ref<Object> _collectPoint;
    Vector2 _xJitter; // from, to
    Vector2 _yJitter;
    float _delayBetweenSpawningItems = 0.1f;
    float _delayBetweenMovingItems = 0.1f;
    Color _multiplierColor;
    int _mostItems = 12;             // seen for one level
    bool _startsInTheMiddle = false; // of the screen, where the player looks

    virtual Routine DoSpawn();
    virtual void OnMultiplied(); // the badge has landed
    virtual void Finish();
    CollectionEventFlyingItem& MakeItem(int number, Vector2 offset, std::optional<Vector2> destScale = {});
    bool SendMultiplier(Object* destination); // false when the place has no badge to double with
    bool HasItems() const;

private:
    void QueueItem(int number);
    void Land();

protected:
    FIELDS(_flyingItemPrefab, _spawnPoints, _collectPoint, _xJitter, _yJitter, _delayBetweenSpawningItems,
           _delayBetweenMovingItems, _multiplierColor, _mostItems, _startsInTheMiddle)
    WATCH(_currentState)
};
NAMES(CollectionEventFlyingItemSystem::FlyingItemStates, NONE, INITIAL_SPAWN, MULTIPLIER, FLY_AND_SPAWN, DONE)
}
