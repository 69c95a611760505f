#pragma once

#include "HelicopterTargetManager.h"
#include "Powerup.h"
#include "RocketBomb.h"

#include "engine/world/Template.h"
#include "game/match3/obstacles/HitterInfo.h"

class SortingGroup;

namespace Match3
{
class BezierPath;
class HelicopterFerriedBurst;

// Strikes where it stands, lifts off, and flies to where it is most useful; it looks again on the way. It may carry
// another powerup and fire that one instead.
class Helicopter : public Powerup, public Hitter
{
public:
    static constexpr int FINISH_ANIMATION_STATE = 0;

    PieceType PowerupToFerry = PieceType::NONE;
    bool HitAdjacent = false;      // the four neighbours too, as it lifts off
    unsigned SpawnOffsetIndex = 0; // helicopters that start together fan out

    void Init();
    void SetSortingGroupLayers(int helicopterIsAbove); // for its animations

    bool HitsAgain() const override { return true; }
    void Update() override;
    void OnDestroyed() override;

private:
    static constexpr const char* SHRINK = "Shrink";
    static constexpr const char* POWERUP_FERRY_BOOL = "PowerupFerry";
    static constexpr float MATCH_DELAY_DURATION = 0.06666667f;
    static constexpr float HIT_DISTANCE = 0.15f;

    Ref<HelicopterTargetManager> _targetingSystem;
    Ref<BezierPath> _path;
    Ref<Animator> _animator;
    std::vector<Vector2> _splitSpawnOffsets;
    Asset<Template> _helicopterFerriedBurstPrefab;
    Ref<HelicopterFerriedBurst> _helicopterFerriedBurst;
    Ref<Object> _ferriedPowerupVisualObject;
    std::vector<PowerupVisual> _ferriedPowerupInfo;
    Ref<SortingGroup> _helicopterSortingGroup;
    Ref<SortingGroup> _ferriedPowerupSortingGroup;
    int _topLayerValue = 1;
    int _botLayerValue = 0;

    // Units per second, and what they gain or lose in one.
    float _moveSpeed = 0;
    float _acceleration = 1;
    float _startSpeed = 1;
    float _maxSpeed = 12;
    float _minSpeed = 5; // when it brakes
    float _deceleration = 1;

    int _numSteps = 30; // of a course
    float _slowSpeedDistance = 0.5f;
    float _reassessPercent = 0.85f; // from here on it looks whether its target is still good
    float _lockinPercent = 0.95f;   // and here it stops looking
    float _turnDuration = 0.15f;
    float _turnSpeed = 1;
    float _turnSpeedFast = 10;
    Vector2 _curveXRange{1.5f, 2.5f}; // lowest and highest
    Vector2 _curveYRange{1.5f, 2.5f};

    HelicopterTargetManager::Target _target;
    HelicopterTargetManager::Target _previousTarget;
    Vector2 _spawnPos;
    Vector2 _destPos;
    int _currentWaypointIndex = 0;
    bool _isTargetLocked = false;
    bool _isDoingIntialTurn = true; // it doesn't fly yet
    bool _doneShrinking = false;
    std::string _soundEffectKey;
    RoutineHandle _spawnMove;
    RoutineHandle _lookCoroutine;
    Ref<Component> _finalTarget;
    int _timesToRetryInitialCalculation = 4;
    bool _spreadJelly = false;
    bool _hasFiredPowerup = false; // which then frees the tiles that were reserved for it
    std::vector<Ref<Tile>> _reservedNeighbours;

    // Lifting off.
    Routine MoveToSpawnPoint(Vector2 startPos);
    Routine MatchOnDelay();
    void HitAdjacentTiles(bool setAsTargets);
    void SetupPowerupFerry();
    void InitialCalculation();
    Routine DoTurn(Vector2 startRot, Vector2 targetRot);

    // Flying.
    void PlotCourse(Vector2 start, bool isInitialAssessment);
    void PlotBulgingCourse(Vector2 start, Vector2 way, float side);
    void ReassessTarget();
    void FollowTarget();
    void TraversePath();
    float CalcMoveDist();
    void StartRotation(Vector2 difference);
    Routine LookAt(Vector2 direction);
    Component* GetTargetComponent() const; // piece, else obstacle, else tile

    // Arriving.
    void FinishTraveral();
    void OnHitTarget();
    void FireFerriedPowerup(Match3::BoardPos pos);
    Tile* GetStruckTile() const;
    void PlaySoundAndDestroy(bool playSingleInstance);
    void ShowExplosionParticles() { _doneShrinking = true; }

    FIELDS(_splitSpawnOffsets, _helicopterFerriedBurstPrefab, _ferriedPowerupVisualObject, _ferriedPowerupInfo,
           _helicopterSortingGroup, _ferriedPowerupSortingGroup, _topLayerValue, _botLayerValue, _acceleration,
           _startSpeed, _maxSpeed, _minSpeed, _deceleration, _numSteps, _slowSpeedDistance, _reassessPercent,
           _lockinPercent, _turnDuration, _turnSpeed, _turnSpeedFast, _curveXRange, _curveYRange)
    WATCH(PowerupToFerry, _currentWaypointIndex, _isTargetLocked)
    OPERATIONS(SetSortingGroupLayers)
};
}
