/*
 * Runs the launcher: it turns the pointer into aiming, swapping or shooting, and keeps the row of
 * bubbles filled. In UpdateShooter a press goes through FollowPointer to Aim or StartSwap, and a
 * release goes to LetGo, which may launch. _inputState remembers what the press has become, so
 * that a swap does not turn into a shot. Aiming builds a chain of rays from the predicted path,
 * and LaunchBubble sends the bubble along that same chain. StartShooter completes the row before
 * play, and LoadNextBubble moves it up.
 */
#include "ShooterObject.h"

#include "PowerupToggleController.h"
#include "ShooterDest.h"
#include "ShooterRay.h"
#include "ShootPathRenderer.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "engine/interface/Text.h"
#include "engine/world/Physics.h"
#include "engine/world/World.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/board/ShotPath.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/modes/InputFrameworkUtils.h"
#include "game/common/sound/SoundManager.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(BubblePop::ShooterObject)

namespace BubblePop
{
namespace
{
bool IsTutorialRunning()
{
    return TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning;
}

// Without a tutorial, everything may be done.
bool DoesTutorialAwait(ShooterObject::GameAction action)
{
    return !IsTutorialRunning() || TutorialManager::Instance->GetGameActionTriggerValue() == action;
}
}

// When play starts.

void ShooterObject::OnCreated()
{
    // The order matters: index 0 is the place that shoots, and StartShooter appends those that
    // wait behind it.
    _activeBubbles = {NextBubbleInfo};
    NextBubbleInfo->HideBubble();
    for (const Ref<QueuedBubbleInfo>& waiting : QueuedBubbleInfos)
        waiting->HideBubble();
}

// Meant to be called once, after OnCreated, since it appends to the row.
void ShooterObject::StartShooter(float castRadius)
{
    BubbleLevelRoot = World::Find("BubbleRoot");
    _castRadius = castRadius;
    if (_shooterGlow)
        _shooterGlow->SetEnabled(_displayFullLine);
    for (int index = 0; index < static_cast<int>(QueuedBubbleInfos.size()); ++index)
    {
        QueuedBubbleInfo& waiting = *QueuedBubbleInfos[index];
        const bool isUsed = index < _numQueuedBubbles;
        waiting.GetObject().SetActive(isUsed);
        if (!isUsed)
            continue;
        // The first waiting place arrives without a burst. This has to be set before a bubble is
        // loaded, because QueuedBubbleInfo spends its one chance on the first.
        waiting.SetPopInParticles = index >= 1;
        _activeBubbles.push_back(&waiting);
    }
    SwapTarget->SetActive(_activeBubbles.size() > 1);
    UpdateBubbleCount();
}

void ShooterObject::EnableDisplayFullLine()
{
    _displayFullLine = true;
    if (_shooterGlowAnimator)
        _shooterGlowAnimator->SetTrigger(SHOOTER_GLOW_START_TRIGGER);
}

// Input.

void ShooterObject::UpdateShooter(float, bool gameOver)
{
    if (gameOver)
        return EmptyLauncher();
    _isEmptied = false;
    // Comes before the input, so that a swap in this same step cannot bring up a waiting colour
    // that has just died out.
    PruneDeadBubbles();
    if (Input::IsDown())
        FollowPointer();
    else
        LetGo();
}

void ShooterObject::EmptyLauncher()
{
    // Repeated calls do nothing until a step with the game still running clears the mark.
    if (std::exchange(_isEmptied, true))
        return;
    ResetInputState();
    if (PowerupToggleController::Instance)
        PowerupToggleController::Instance->SetAllToggles(false, true); // what was not shot is not used up
    for (const Ref<QueuedBubbleInfo>& bubble : _activeBubbles)
        bubble->HideBubble();
    SwapTarget->SetActive(false);
    UpdateBubbleCount();
}

void ShooterObject::ResetInputState()
{
    _inputState = InputState::NONE;
    RemoveAimLine();
}

bool ShooterObject::IsTouched(const Object* zone, Vector2 pointer) const
{
    // A missing or inactive zone is never touched. All hits under the pointer are looked at, so a
    // zone behind something else is still found.
    return zone && zone->IsActive() &&
           std::ranges::any_of(Physics::At(pointer),
                               [=](const Hit& hit) { return hit.What && &hit.What->GetObject() == zone; });
}

// A tap there never aims, also when it comes too early.
void ShooterObject::StartSwap()
{
    if (!HasBubbleLoaded() || !DoesTutorialAwait(BUBBLE_SWAP) || !Pointer::GetTap().MayMove())
        return;
    _inputState = InputState::SWAP;
    // LetGo keeps the swap state for as long as this is set, so lifting the finger does not end
    // the swap early.
    _isSwapping = true;
    StartRoutine(SwapBubbles());
    // The condition holds a Ref, and a launcher that is gone counts as done.
    if (IsTutorialRunning())
        TutorialManager::Instance->TriggerNextStage(BUBBLE_SWAP, [self = Ref<ShooterObject>(this)]
                                                    { return !self || self->IsInIdleState(); });
}

void ShooterObject::FollowPointer()
{
    // The lesson awaits neither a shot nor a swap. The LESSON state lasts until the finger lifts,
    // so this press cannot become a shot when the lesson moves on.
    if (!DoesTutorialAwait(SHOOT_BUBBLE) && !DoesTutorialAwait(BUBBLE_SWAP))
    {
        ResetInputState();
        _inputState = InputState::LESSON;
    }
    if (Input::IsOnControl() || _inputState == InputState::SWAP || _inputState == InputState::LESSON ||
        (IsTutorialRunning() && !TutorialManager::Instance->MouseOverHighlight()))
        return;
    if (LoadedBubble() && LoadedBubble()->HasPowerupBubble() && !Pointer::GetTap().MayCost(Cost::Much))
        return; // by the taps that bought it
    const Vector2 pointer = InputFrameworkUtils::MousePosition2D(*Camera::GetMain());
    // Sliding here cancels the aim: the state falls back to NONE, and lifting the finger shoots
    // nothing.
    if (IsTouched(NoPlayZone, pointer))
        return ResetInputState();
    // The bars and the swap zone count only until an aim has begun; after that the pointer may
    // pass over them.
    if (_inputState == InputState::NONE)
    {
        if (pointer.Y < TouchMinPlayPoint->GetPosition().Y || pointer.Y > LevelController::GetCeilingLowestPoint())
            return; // on one of the bars
        if (IsTouched(SwapTarget, pointer))
            return StartSwap();
    }
    // A lesson that awaits only a swap gets this far, but must not aim.
    if (DoesTutorialAwait(SHOOT_BUBBLE))
        Aim(pointer);
}

void ShooterObject::Aim(Vector2 pointer)
{
    _inputState = InputState::LAUNCH;
    // A pointer that is too low aims as if at the least height: with that at 2, a pointer at 1
    // counts as 2.
    pointer.Y = std::max(pointer.Y, TouchMinHeightPosition->GetPosition().Y);
    ShooterRoot->SetUp(pointer - ShooterRoot->GetPosition());
    // An empty launcher still turns with the pointer, but draws no line.
    if (!LoadedBubble() || !LoadedBubble()->HasBubble())
        return RemoveAimLine();
    // The old chain has to go first, because AddRay overwrites RayRootObj, through which it is
    // destroyed.
    RemoveRays();
    VisualizeRay(GetMuzzle(), pointer - GetMuzzle());
    ShowPath();
}

// Runs on each step without a press, not just on release, so the shot count also stays current
// while idle.
void ShooterObject::LetGo()
{
    if ((_inputState == InputState::SWAP && !_isSwapping) || _inputState == InputState::LESSON)
        _inputState = InputState::NONE;
    if (_inputState == InputState::LAUNCH)
    {
        if (Input::WentUp() && Pointer::GetTap().MayMove())
            LaunchBubble();
        _inputState = InputState::NONE; // a finger that was taken away shoots nothing
    }
    UpdateBubbleCount();
    // Only now may the rays go: LaunchBubble reads its path from them.
    RemoveAimLine();
}

// The aim line.

Vector2 ShooterObject::GetMuzzle() const
{
    return RayStartPosition->GetPosition();
}

void ShooterObject::VisualizeRay(Vector2 startPos, Vector2 direction)
{
    const ShotPath path = ShotPath::Predict(startPos, direction.Normalized(), _castRadius, MOST_RAYS);
    ShooterRay* lastRay = nullptr;
    // Each two neighbouring corners make one ray: three corners give two rays that meet at the
    // second corner.
    for (std::size_t corner = 1; corner < path.Corners.size(); ++corner)
        lastRay = &AddRay(lastRay, path.Corners[corner - 1], path.Corners[corner]);
    // Hiding the marker also keeps LaunchBubble from shooting, since that asks for an active one.
    if (lastRay && path.Lands)
        PlaceMarker(*lastRay, path.Cell);
    else
        HideMarker();
}

ShooterRay& ShooterObject::AddRay(ShooterRay* previous, Vector2 start, Vector2 tip)
{
    // Each ray hangs below the one before it, so destroying the first removes the whole chain.
    Object* parent = previous ? &previous->GetObject() : &GetObject();
    ShooterRay& ray = *Object::Create(*RayPrefab, start, parent).Get<ShooterRay>();
    ray.TipPosition = tip;
    (previous ? previous->NextRay : RayRootObj) = &ray;
    ray.HideElbow(!previous);
    return ray;
}

void ShooterObject::PlaceMarker(ShooterRay& lastRay, Vector2 cell)
{
    // Made when a line first lands, then kept and only switched on and off.
    if (!RayDestObj)
        RayDestObj = Object::Create(*RayDestPrefab, BubbleLevelRoot).Get<ShooterDest>();
    lastRay.EndPointObj = &RayDestObj->GetObject();
    RayDestObj->GetObject().SetActive(true);
    // The colour goes before the cell, because MoveToCell starts the search that uses it.
    RayDestObj->PrepareForHighlightScry(LoadedBubble()->ActiveBubbleColour);
    RayDestObj->MoveToCell(cell);
}

// Only so much of it is seen, unless a booster shows it all.
void ShooterObject::ShowPath()
{
    std::vector<Vector2> points;
    float length = 0;
    for (ShooterRay* ray = RayRootObj; ray; ray = ray->NextRay)
    {
        points.push_back(ray->GetStart());
        points.push_back(ray->TipPosition);
        // Here length reaches only to where this ray starts. With a limit of 5 and rays of 3, 4
        // and 2, the starts lie at 0, 3 and 7, so only the third loses its elbow.
        if (!_displayFullLine && length >= MaxLineLength)
            ray->HideElbow(true);
        length += Distance(ray->GetStart(), ray->TipPosition);
    }
    CurrentShootPath->UpdateLineMesh(points, _displayFullLine ? -1 : MaxLineLength);
}

void ShooterObject::RemoveAimLine()
{
    CurrentShootPath->ShowLine(false);
    HideMarker();
    RemoveRays();
}

void ShooterObject::HideMarker()
{
    // Switching it off also clears the highlights, through ShooterDest::OnDisabled.
    if (RayDestObj)
        RayDestObj->GetObject().SetActive(false);
}

void ShooterObject::RemoveRays()
{
    if (RayRootObj)
        RayRootObj->GetObject().Destroy(); // and all that follow
    RayRootObj = nullptr;
}

ShooterDest* ShooterObject::GetLandingMarker() const
{
    // The marker outlives each aim, so its existence proves nothing: there must be rays, and it
    // must be active.
    return RayRootObj && RayDestObj && RayDestObj->GetObject().IsActive() ? RayDestObj.Get() : nullptr;
}

void ShooterObject::LaunchBubble()
{
    if (!GetLandingMarker())
        return; // the line leads nowhere
    // The start of the first ray and then every tip: two rays give three corners.
    std::vector<Vector2> corners{RayRootObj->GetStart()};
    for (const ShooterRay* ray = RayRootObj; ray; ray = ray->NextRay)
        corners.push_back(ray->TipPosition);

    QueuedBubbleInfo& loaded = *LoadedBubble();
    BubbleController::ShootNewBubble(corners.front(), loaded.ActiveBubbleColour, corners, ShootSpeed);
    // A powerup bubble is paid for from the player's powerups and does not count through OnShot.
    if (loaded.HasPowerupBubble())
        HandleFirePowerup();
    else
        LevelController::OnShot();
    // Hidden only after the calls above, which still read its colour.
    loaded.HideBubble();
    if (_activeBubbles.size() > 1) // the next one is seen there while the board comes to rest
        _activeBubbles[1]->WaitAt(loaded.GetObject().GetPosition());
    SoundManager::SoundManager::TryPlay("bubble_launch");
    if (IsTutorialRunning())
        TutorialManager::Instance->TriggerNextStage(SHOOT_BUBBLE, [self = Ref<ShooterObject>(this)]
                                                    { return !self || self->HasBubbleLoaded() || self->_isEmptied; });
}

// The row of bubbles.

bool ShooterObject::HasBubbleLoaded() const
{
    return !LoadedBubble() || LoadedBubble()->HasBubble();
}

std::vector<int> ShooterObject::GetColours() const
{
    std::vector<int> colours;
    // Empty places are skipped, so an index here need not match a place in the row.
    for (const Ref<QueuedBubbleInfo>& place : _activeBubbles)
        if (place->HasBubble())
            colours.push_back(place->ActiveBubbleColour);
    return colours;
}

void ShooterObject::UpdateBubbleCount()
{
    const int shots = LevelController::GetShotsRemaining();
    if (std::exchange(BubbleCount, shots) != shots && TextMesh)
        TextMesh->SetContent(std::to_string(shots));
}

void ShooterObject::LoadNextBubble(int movesRemaining, int startBubbleValue)
{
    const int count = static_cast<int>(_activeBubbles.size());
    SwapTarget->SetActive(count > 1 && movesRemaining > 1);
    // Goes from front to back, so each place copies the one behind it before that one is refilled
    // or hidden. With three places and two moves left, the first two move up and the third is
    // hidden.
    for (int index = 0; index < count; ++index)
    {
        QueuedBubbleInfo& place = *_activeBubbles[index];
        const bool isStart = index == 0 && startBubbleValue != RANDOM_BUBBLE;
        if (index >= movesRemaining)
            place.HideBubble();
        else if (isStart)
            place.SetActiveBubble(startBubbleValue);
        else if (index == count - 1)
            LoadLast(place);
        else
            MoveUp(*_activeBubbles[index + 1], place);
    }
}

void ShooterObject::LoadLast(QueuedBubbleInfo& place)
{
    place.LoadRandomBubble();
    // Arriving from its own place at its own size brings the picture home at once, after WaitAt
    // had sent it to the launcher.
    place.ArriveFrom(place.GetObject().GetPosition(), place.GetObject().GetLocalScale().X);
    // A lesson about swapping needs two colours.
    constexpr int tries = 20;
    // Gives up after 20 tries, since the random colour may keep coming out the same.
    for (int count = 0; count < tries && IsTutorialRunning() && place.ActiveBubbleColour == GetColours().front();
         ++count)
        place.LoadRandomBubble();
}

void ShooterObject::MoveUp(const QueuedBubbleInfo& from, QueuedBubbleInfo& to)
{
    to.SetBubble(from);
    // Uses the seen place and size, so a picture that is already rolling goes on without a jump.
    to.ArriveFrom(from.GetSeenPlace(), from.GetSeenSize());
}

void ShooterObject::PruneDeadBubbles()
{
    const std::vector<int>& colours = BubbleController::GetValidColours();
    // With an empty list no colour would be found, and each step would prune all that wait.
    if (colours.empty())
        return;
    // Starts at 1: the loaded bubble stays, even when its colour has died out.
    for (std::size_t index = 1; index < _activeBubbles.size(); ++index)
        if (_activeBubbles[index]->HasBubble() &&
            std::ranges::find(colours, _activeBubbles[index]->ActiveBubbleColour) == colours.end())
            _activeBubbles[index]->PruneBubble();
}

Routine ShooterObject::SwapBubbles()
{
    SoundManager::SoundManager::TryPlay(SWAP_SFX_KEY);
    QueuedBubbleInfo& loaded = *LoadedBubble();
    // Must come before the colours are read: switching the powerup off puts the stored colour back
    // into the launcher.
    if (loaded.HasPowerupBubble() && PowerupToggleController::Instance)
        PowerupToggleController::Instance->ToggleOff(loaded.ActiveBubbleColour, false);
    const int active = loaded.ActiveBubbleColour;
    const int stored = loaded.StoredBubbleColour;
    std::size_t last = 0; // the last shots leave places empty
    // Colours 1, 2, 3 become 2, 3, 1. With the third place empty, 1, 2 become 2, 1.
    while (last + 1 < _activeBubbles.size() && _activeBubbles[last + 1]->HasBubble())
        MoveUp(*_activeBubbles[last + 1], *_activeBubbles[last]), ++last;
    _activeBubbles[last]->SetBubble(active, stored);
    _activeBubbles[last]->ArriveFrom(loaded.GetObject().GetPosition(), loaded.GetObject().GetLocalScale().X);
    // The colours have already changed; this only holds back the next input while the pictures
    // roll.
    co_await Seconds{_swapDelayTime};
    _isSwapping = false;
}

// Powerup bubbles.

bool ShooterObject::LoadPowerupBubble(int specialBubble)
{
    QueuedBubbleInfo* loaded = LoadedBubble();
    // On false the switch turns itself off again.
    if (!loaded || !loaded->HasBubble())
        return false;
    // Switching the former powerup off first brings back the plain colour, which SetActiveBubble
    // then stores anew.
    if (loaded->HasPowerupBubble())
        PowerupToggleController::Instance->ToggleOff(loaded->ActiveBubbleColour, false);
    loaded->SetActiveBubble(specialBubble);
    return true;
}

void ShooterObject::UnloadPowerupBubble(int specialBubble)
{
    const auto place = std::ranges::find_if(_activeBubbles, [=](const Ref<QueuedBubbleInfo>& candidate)
                                            { return candidate->ActiveBubbleColour == specialBubble; });
    // Nothing happens when that bubble has already left the row.
    if (place != _activeBubbles.end())
        (*place)->SetActiveToStored();
}

int ShooterObject::GetLoadedPowerup() const
{
    const QueuedBubbleInfo* loaded = LoadedBubble();
    // 0 stands for no powerup.
    return loaded && loaded->HasPowerupBubble() ? GetPowerupNumber(loaded->ActiveBubbleColour) : 0;
}

void ShooterObject::UnloadPowerup()
{
    // Goes through the switch, so that its look and the launcher change together.
    if (GetLoadedPowerup() != 0 && PowerupToggleController::Instance)
        PowerupToggleController::Instance->ToggleOff(LoadedBubble()->ActiveBubbleColour, false);
}

int ShooterObject::GetPowerupNumber(int specialBubble)
{
    // The XOR takes POWERUP out of the value again: POWERUP ^ 1 gives 1, and so number 2.
    return specialBubble == BubbleController::RAINBOW ? 1 : (specialBubble ^ BubbleController::POWERUP) + 1;
}

void ShooterObject::HandleFirePowerup()
{
    const int specialBubble = LoadedBubble()->ActiveBubbleColour;
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->ConsumePowerup(GetPowerupNumber(specialBubble), 1);
    // Only the look changes, because a bubble that was shot is not to be unloaded.
    if (PowerupToggleController::Instance)
        PowerupToggleController::Instance->ToggleOff(specialBubble, true);
}
}
