/*
 * Takes a helicopter from launch to impact. Init reserves the neighbouring tiles, picks a target
 * through HelicopterTargetManager and starts the routines that glide to the spawn point, strike
 * the neighbours and plot the first course. Update waits until those are done, then follows the
 * curve in _path and may change its target on the way. Once _isTargetLocked is set, it flies
 * straight to _finalTarget and strikes there or fires the ferried powerup. PlaySoundAndDestroy
 * ends the flight and gives the reservation back.
 */
#include "Helicopter.h"

#include "BurstsDataManager.h"
#include "HelicopterFerriedBurst.h"
#include "PowerupsFactory.h"

#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Clock.h"
#include "engine/drawing/SortingGroup.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/BezierPath.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/effects/MatchEffectsFactory.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::Helicopter)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<Helicopter>(Helicopter::FINISH_ANIMATION_STATE));

namespace
{
constexpr BoardPos AdjacencyDirections[] = {Down, Left, Right, Up};
// This is the square of 0.00001 units, so lengths can be compared without a root.
constexpr float SamePlace = 1e-10f; // squared distance
}

void Helicopter::Init()
{
    _targetingSystem = Get<HelicopterTargetManager>();
    _path = Get<BezierPath>();
    _animator = Get<Animator>();
    Get<Common::AnimatorStateHandler>()->AddListener(FINISH_ANIMATION_STATE, this, &Helicopter::ShowExplosionParticles);
    PlaceOnTile();
    _spawnMove = StartRoutine(MoveToSpawnPoint(GetObject().GetLocalPosition()));

    _spreadJelly = StandsOnJelly();
    _targetingSystem->Init(*this, _spreadJelly);
    if (_spreadJelly)
        SpreadJellyTo(Board::Instance->GetTile(BoardPos), JellySpawnOrigin::HELICOPTER);
    Match(BoardPos, &_destroyEvent, nullptr, true);
    StartRoutine(MatchOnDelay()); // reserves the neighbours before the first target is chosen
    _moveSpeed = _startSpeed;
    if (MatchEffectsFactory::Instance)
        MatchEffectsFactory::Instance->CreateHelicopterExplosionEffect(GetObject().GetPosition());

    // Set before SetupPowerupFerry, which replaces it; the sound is started only after that.
    _soundEffectKey = SoundDictionary::HELICOPTER_FLYING_ID;
    if (Piece::IsPowerup(PowerupToFerry))
        SetupPowerupFerry();
    PlaySingleInstanceSfx(SoundDictionary::HELICOPTER_START);
    PlaySingleInstanceSfx(_soundEffectKey, true);
    _target = _targetingSystem->GetTarget(_previousTarget);
}

void Helicopter::SetupPowerupFerry()
{
    _soundEffectKey = SoundDictionary::HELICOPTER_COMBO_FLYING;
    if (_helicopterFerriedBurstPrefab)
    {
        // The follower hangs under the same parent as the helicopter, not under the helicopter, so
        // OnDestroyed has to destroy it separately.
        Object& follower = Object::Create(*_helicopterFerriedBurstPrefab, GetObject().GetParent());
        _helicopterFerriedBurst = follower.Get<HelicopterFerriedBurst>();
        _helicopterFerriedBurst->Setup(PowerupToFerry, GetObject());
        return;
    }
    if (_ferriedPowerupVisualObject)
        _ferriedPowerupVisualObject->SetActive(true);
    PowerupVisual::Show(_ferriedPowerupInfo, PowerupToFerry);
    _animator->SetBool(POWERUP_FERRY_BOOL, true);
}

void Helicopter::OnDestroyed()
{
    Powerup::OnDestroyed();
    if (_helicopterFerriedBurst)
        _helicopterFerriedBurst->GetObject().Destroy();
    if (!_soundEffectKey.empty())
        StopSfx(_soundEffectKey);
    StopRoutines();
}

void Helicopter::SetSortingGroupLayers(int helicopterIsAbove)
{
    _helicopterSortingGroup->Order = helicopterIsAbove ? _botLayerValue : _topLayerValue;
    _ferriedPowerupSortingGroup->Order = helicopterIsAbove ? _topLayerValue : _botLayerValue;
}

// --- Lifting off ----------------------------------------------------------------------------------------------------

Routine Helicopter::MoveToSpawnPoint(Vector2 startPos)
{
    // The end of the glide is known from the start, so InitialCalculation can plot from _spawnPos
    // while the helicopter is still on its way there.
    _spawnPos = GetObject().GetPosition();
    if (SpawnOffsetIndex >= _splitSpawnOffsets.size())
        co_return;
    const Vector2 offset = _splitSpawnOffsets[SpawnOffsetIndex];
    _spawnPos += offset;

    // The neighbours are struck after MATCH_DELAY_DURATION and any turn follows, so glide and turn
    // end at about the same time.
    const float duration = _turnDuration + MATCH_DELAY_DURATION;
    for (float timeLeft = duration; timeLeft > 0;)
    {
        timeLeft -= Clock::GetFrameTime();
        GetObject().SetLocalPosition(Lerp(startPos, startPos + offset, 1 - timeLeft / duration));
        co_await NextFrame{};
    }
}

Routine Helicopter::MatchOnDelay()
{
    // The first pass reserves the neighbours, the second frees and strikes them. In between, a
    // choice of target can take them into account.
    HitAdjacentTiles(true);
    for (float delay = MATCH_DELAY_DURATION; delay > 0;)
    {
        delay -= Clock::GetFrameTime();
        co_await NextFrame{};
    }
    DestroyExplodedPieces();
    HitAdjacentTiles(false);
    InitialCalculation();
}

void Helicopter::HitAdjacentTiles(bool setAsTargets)
{
    if (!HitAdjacent)
        return;
    // Empty on the first pass. On the second it gives back exactly what was reserved, even where a
    // tile is skipped below.
    for (const Ref<Tile>& tile : std::exchange(_reservedNeighbours, {}))
        BurstsDataManager::Instance->RemoveHelicopterTarget(tile, PieceType::NONE);
    for (const Match3::BoardPos way : AdjacencyDirections)
    {
        Tile* tile = Board::Instance->GetTile(BoardPos + way);
        if (!tile)
            continue;
        if (_spreadJelly)
            SpreadJellyTo(tile, MyExtensions::ToDirections(way));
        if (tile->Piece && tile->Piece->IsBeingMatched())
            continue;
        if (!setAsTargets)
        {
            Match(tile->BoardPos, nullptr, nullptr, true);
            continue;
        }
        BurstsDataManager::Instance->AddHelicopterTarget(tile, PieceType::NONE);
        _reservedNeighbours.emplace_back(tile);
    }
}

void Helicopter::InitialCalculation()
{
    _previousTarget = _target;
    PlotCourse(_spawnPos, true);
    if (PowerupsFactory::Instance->ShouldRotateHelicopter())
    {
        // The first step of the curve gives the direction to turn to. If there is no such point,
        // another target is asked for, at most _timesToRetryInitialCalculation times, which also
        // bounds the recursion.
        if (const auto next = _path->GetPosition(1 / static_cast<float>(_numSteps)))
        {
            const Vector2 way = *next - GetObject().GetPosition();
            StartRoutine(DoTurn(GetObject().GetUp(), way.Normalized()));
            return;
        }
        if (_timesToRetryInitialCalculation > 0)
        {
            --_timesToRetryInitialCalculation;
            _target = _targetingSystem->GetTarget(_previousTarget);
            return InitialCalculation();
        }
    }
    // Without this Update would wait forever; DoTurn does the same at its end.
    _isDoingIntialTurn = false;
}

Routine Helicopter::DoTurn(Vector2 startRot, Vector2 targetRot)
{
    for (float timeLeft = _turnDuration; timeLeft > 0;)
    {
        timeLeft -= Clock::GetFrameTime();
        GetObject().SetUp(Lerp(startRot, targetRot, 1 - timeLeft / _turnDuration));
        co_await NextFrame{};
    }
    _isDoingIntialTurn = false;
}

// --- Flying ---------------------------------------------------------------------------------------------------------

void Helicopter::Update()
{
    if (_isDoingIntialTurn || _spawnMove.IsRunning())
        return;
    // A lock holds for good: from then on the target isn't reassessed, even if a better one turns
    // up.
    _isTargetLocked =
        _isTargetLocked || (_target && _path->IsTOrMorePercentThroughCurve(_lockinPercent, _currentWaypointIndex));
    // A new target restarts the curve at waypoint 0, so the next check waits for _reassessPercent
    // again. With an unchanged target the choice is repeated each frame until the lock.
    if (!_isTargetLocked && _path->IsTOrMorePercentThroughCurve(_reassessPercent, _currentWaypointIndex))
        ReassessTarget();

    if (!_target)
        PlaySoundAndDestroy(true);
    else if (_isTargetLocked)
        FinishTraveral();
    else
        TraversePath();
}

void Helicopter::ReassessTarget()
{
    _previousTarget = _target;
    // The old reservation is still in place while the choice is made and is dropped only when the
    // target changes. With no new target PlotCourse does nothing, and Update ends the flight in
    // the same frame.
    _target = _targetingSystem->GetTarget(_previousTarget);
    if (_target == _previousTarget)
        return;
    if (_previousTarget)
    {
        _targetingSystem->Release(*_previousTarget);
        if (_previousTarget->Tile)
            _targetingSystem->AdjustTileBurstTargets(_previousTarget->Tile->BoardPos, false);
    }
    PlotCourse(GetObject().GetPosition(), false);
}

Component* Helicopter::GetTargetComponent() const
{
    if (_target->Piece)
        return _target->Piece;
    if (_target->Obstacle)
        return _target->Obstacle;
    return _target->Tile;
}

void Helicopter::PlotCourse(Vector2 start, bool isInitialAssessment)
{
    if (!_target)
        return;
    _currentWaypointIndex = 0;
    const Component* destination = GetTargetComponent();
    if (!destination)
        return;
    _destPos = destination->GetObject().GetPosition();
    const Vector2 way = _destPos - start;

    // It swings out to the far side first, where the board leaves room for that.
    const int width = Board::Instance->Width;
    // With a width of 9, a target more than 4.5 units to the side, or a BoardPos in an outer
    // column, makes the curve lean towards the target instead.
    const bool isTight =
        std::abs(way.X) > static_cast<float>(width) * 0.5f || BoardPos.X == 0 || BoardPos.X == width - 1;
    const float side = isTight ? 1.0f : -1.0f;

    // For way = (2, 6) and side -1 the control point lies at start + (-1.5, 4).
    if (!PowerupsFactory::Instance->ShouldRotateHelicopter())
        _path->CreateBezier2(_numSteps, start, start + way * Vector2{side * 0.75f, 0.6666667f}, _destPos);
    else if (isInitialAssessment)
        PlotBulgingCourse(start, way, side);
    else
    {
        _turnSpeed = _turnSpeedFast;
        // With start as its own control point the curve is a straight line.
        _path->CreateBezier2(_numSteps, start, start, _destPos);
    }
}

void Helicopter::PlotBulgingCourse(Vector2 start, Vector2 way, float side)
{
    const float x = Random::Play().Real(_curveXRange.X, _curveXRange.Y);
    const float y = Random::Play().Real(_curveYRange.X, _curveYRange.Y);
    // With side -1, way = (3, 6) and draws of 1 and 2, bulge is (-1, -2), away from the target on
    // both axes. This way is steep, so second adds (2, -2) and lies at start + (1, -4): the curve
    // crosses over sideways before it climbs. On a flat way the vertical part flips instead.
    const Vector2 bulge{side * (way.X < 0 ? -x : x), way.Y < 0 ? y : -y};
    const Vector2 first = start + bulge;
    const bool isSteep = std::abs(way.X) < std::abs(way.Y);
    const Vector2 second = first + bulge * (isSteep ? Vector2{-2, 1} : Vector2{1, -2});
    _path->CreateBezier3(_numSteps, start, first, second, _destPos);
}

void Helicopter::FollowTarget()
{
    const Piece* piece = _target->IsMovingTarget ? _target->Piece.Get() : nullptr;
    if (!piece)
        return;
    // A falling piece is met at the tile it belongs to, not where it is in mid-air. Only the end
    // of the curve is moved, so the waypoint index stays and the flight goes on from there.
    if (piece->IsFalling() && piece->Tile)
        _destPos = piece->Tile->GetObject().GetPosition();
    else if (const Vector2 position = piece->GetObject().GetPosition();
             piece->IsInteractable() && (position - _destPos).LengthSquared() >= SamePlace)
        _destPos = position;
    else
        return;
    _path->SetEndPoint(_destPos);
}

void Helicopter::TraversePath()
{
    FollowTarget();
    const auto getShare = [&]
    { return std::clamp(static_cast<float>(_currentWaypointIndex) / static_cast<float>(_numSteps), 0.0f, 1.0f); };
    const Vector2 position = GetObject().GetPosition();
    Vector2 waypoint = _path->GetPosition(getShare()).value_or(_destPos);
    if ((waypoint - position).LengthSquared() < SamePlace)
    {
        ++_currentWaypointIndex;
        waypoint = _path->GetPosition(getShare()).value_or(_destPos);
    }
    // At the last waypoint, when the index equals _numSteps, the curve is done and FinishTraveral
    // takes the final leg.
    if (getShare() >= 1)
    {
        _isTargetLocked = true;
        return;
    }
    const Vector2 next = MoveTowards(position, waypoint, CalcMoveDist());
    GetObject().SetPosition(next);
    if (PowerupsFactory::Instance->ShouldRotateHelicopter())
        StartRotation(next - position);
}

float Helicopter::CalcMoveDist()
{
    const float seconds = Clock::GetFrameTime();
    // _finalTarget is set only in FinishTraveral, so braking starts only after the lock. Each call
    // changes _moveSpeed, so a frame must not make more than one.
    const bool isNear = _finalTarget && Distance(GetObject().GetPosition(), _finalTarget->GetObject().GetPosition()) <=
                                            _slowSpeedDistance;
    _moveSpeed = isNear ? std::max(_minSpeed, _moveSpeed - _deceleration * seconds)
                        : std::min(_maxSpeed, _moveSpeed + _acceleration * seconds);
    return _moveSpeed * seconds;
}

void Helicopter::StartRotation(Vector2 difference)
{
    StopRoutine(_lookCoroutine);
    _lookCoroutine = StartRoutine(LookAt(difference.Normalized()));
}

Routine Helicopter::LookAt(Vector2 direction)
{
    for (float time = _turnDuration; time >= 0; time -= Clock::GetFrameTime() * _turnSpeed)
    {
        const Vector2 up = GetObject().GetUp();
        // The remainder takes the short way round: from 350 to 10 degrees gives 20, not -340. Each
        // frame turns by a share of what is left, at time 0.5 by half of it, and the last line
        // closes the gap.
        const float angle = std::remainder(AngleFromUp(direction) - AngleFromUp(up), 360.0f);
        GetObject().SetUp(Rotated(up, angle * std::min(time, 1.0f)));
        co_await NextFrame{};
    }
    GetObject().SetUp(direction);
}

// --- Arriving -------------------------------------------------------------------------------------------------------

void Helicopter::FinishTraveral()
{
    // Chosen on the first locked frame. With jelly, a burst target is flown to by its tile, and
    // GetStruckTile then accepts that bare tile.
    if (!_finalTarget)
        _finalTarget = _spreadJelly && _target->IsBurstTarget ? _target->Tile.Get() : GetTargetComponent();
    if (!_finalTarget)
        return PlaySoundAndDestroy(true);

    const Vector2 position = GetObject().GetPosition();
    const Vector2 destination = _finalTarget->GetObject().GetPosition();
    if (Distance(position, destination) <= HIT_DISTANCE)
    {
        // It stays here, frame after frame, until _doneShrinking allows the strike.
        _animator->SetBool(SHRINK, true);
        if (_doneShrinking)
            OnHitTarget();
        return;
    }
    const Vector2 next = MoveTowards(position, destination, CalcMoveDist());
    GetObject().SetPosition(next);
    if (PowerupsFactory::Instance->ShouldRotateHelicopter())
        GetObject().SetUp((next - position).Normalized());
}

void Helicopter::OnHitTarget()
{
    if (Piece::IsPowerup(PowerupToFerry))
    {
        if (_spreadJelly)
            SpreadJellyTo(_target->Tile, JellySpawnOrigin::NONE);
        if (_target->Tile)
            FireFerriedPowerup(_target->Tile->BoardPos);
    }
    else if (Tile* tile = GetStruckTile())
    {
        // An obstacle takes the hit but gets no jelly.
        const bool isObstacle = dynamic_cast<Obstacle*>(_finalTarget.Get());
        if (_spreadJelly && !isObstacle)
            SpreadJellyTo(tile, JellySpawnOrigin::HELICOPTER);
        Match(tile->BoardPos, nullptr, nullptr, true);
    }
    PlaySoundAndDestroy(false);
}

Tile* Helicopter::GetStruckTile() const
{
    Component* final = _finalTarget;
    // Asked at impact, so a piece that has moved since is struck where it is now.
    if (const auto* piece = dynamic_cast<Piece*>(final))
        return piece->Tile;
    if (const auto* obstacle = dynamic_cast<Obstacle*>(final))
        return obstacle->Tiles.empty() ? nullptr : obstacle->GetTile();
    return _spreadJelly ? dynamic_cast<Tile*>(final) : nullptr; // a bare tile is worth no strike
}

void Helicopter::FireFerriedPowerup(Match3::BoardPos pos)
{
    // Keeps PlaySoundAndDestroy from adjusting the burst targets around the tile once more.
    _hasFiredPowerup = true;
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    if (PowerupToFerry == PieceType::ROCKET_VERTICAL)
        factory.CreateVerticalRocket(pos, nullptr, true);
    else if (PowerupToFerry == PieceType::ROCKET_HORIZONTAL)
        factory.CreateHorizontalRocket(pos, nullptr, true);
    else if (PowerupToFerry == PieceType::BOMB)
        factory.CreateBomb(pos, false, true);
}

void Helicopter::PlaySoundAndDestroy(bool playSingleInstance)
{
    if (MatchEffectsFactory::Instance)
        MatchEffectsFactory::Instance->CreateHelicopterCrashEffect(GetObject().GetPosition());
    if (playSingleInstance)
        PlaySingleInstanceSfx(SoundDictionary::HELICOPTER_CRASH_ID);
    else
        PlaySfx(SoundDictionary::HELICOPTER_CRASH_ID);
    // The reservation must be given back before the object goes, or others would go on counting
    // this helicopter.
    if (_target)
        _targetingSystem->Release(*_target);
    if (_target && _target->Tile && !_hasFiredPowerup)
        _targetingSystem->AdjustTileBurstTargets(_target->Tile->BoardPos, false);
    GetObject().Destroy();
}
}
