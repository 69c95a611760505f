#pragma once

#include "QueuedBubbleInfo.h"

#include "engine/core/Vector.h"
#include "engine/world/Template.h"

class Animator;
class SpriteRenderer;
class Text;

namespace BubblePop
{
class ShooterDest;
class ShooterRay;
class ShootPathRenderer;

// The launcher: the player aims by pointing and shoots by letting go. A tap on the bubbles that wait swaps them.
class ShooterObject : public Component
{
public:
    enum class InputState
    {
        NONE,
        LAUNCH, // aims, and shoots on release
        SWAP,
        LESSON // the touch was meant for the tutorial
    };
    // What tutorials wait for.
    enum GameAction
    {
        SHOOT_BUBBLE,
        BUBBLE_SWAP
    };
    static constexpr const char* SWAP_SFX_KEY = "bubble_swap";
    static constexpr const char* SHOOTER_GLOW_START_TRIGGER = "START";
    static constexpr int RANDOM_BUBBLE = 9;
    static constexpr int MOST_RAYS = 20; // a line that still bounces then leads nowhere

    float ShootSpeed = 40;
    float MaxLineLength = 10; // of the aim line that is shown
    int BubbleCount = 0;      // shots, as shown

    // When play starts.
    void StartShooter(float castRadius);
    void EnableDisplayFullLine();
    void SetNumQueuedBubbles(int num) { _numQueuedBubbles = num; }

    // Each frame of play.
    void UpdateShooter(float deltaTime, bool gameOver);
    void LoadNextBubble(int movesRemaining, int startBubbleValue);
    bool HasBubbleLoaded() const;
    bool IsInIdleState() const { return _inputState == InputState::NONE; }
    void ResetInputState();

    // The aim line from one point onwards, through all its bounces.
    void VisualizeRay(Vector2 startPos, Vector2 direction);
    void LaunchBubble();

    // Powerup bubbles take the place of the loaded one. False when there is none to replace.
    bool LoadPowerupBubble(int specialBubble);
    void UnloadPowerupBubble(int specialBubble);
    int GetLoadedPowerup() const; // its number; 0 is none
    void UnloadPowerup();
    void HandleFirePowerup();
    static int GetPowerupNumber(int specialBubble); // as the inventory counts them

    QueuedBubbleInfo* LoadedBubble() const { return _activeBubbles.empty() ? nullptr : _activeBubbles.front().Get(); }
    Vector2 GetMuzzle() const;
    float GetLowestAim() const { return TouchMinHeightPosition->GetPosition().Y; }
    bool CanSwap() const { return SwapTarget->IsActive(); }
    Vector2 GetSwapPoint() const { return SwapTarget->GetPosition(); }
    std::vector<int> GetColours() const;   // of the bubbles in the row, the loaded one first
    ShooterDest* GetLandingMarker() const; // none while nothing is aimed at

    void OnCreated() override;

private:
    Ref<Object> ShooterRoot; // turns towards the aim
    Ref<Object> TouchMinHeightPosition;
    Ref<Object> TouchMinPlayPoint;
    Ref<Object> SwapTarget;
    Ref<Object> NoPlayZone;
    Ref<SpriteRenderer> _shooterGlow;
    Ref<Animator> _shooterGlowAnimator;
    Asset<Template> RayPrefab;
    Asset<Template> RayDestPrefab;
    Ref<Object> RayStartPosition;
    float _castRadius = 0;
    Ref<ShootPathRenderer> CurrentShootPath;
    Ref<QueuedBubbleInfo> NextBubbleInfo;
    std::vector<Ref<QueuedBubbleInfo>> QueuedBubbleInfos;
    Ref<Text> TextMesh;
    float _swapDelayTime = 0.1f;

    std::vector<Ref<QueuedBubbleInfo>> _activeBubbles; // the loaded one first
    int _numQueuedBubbles = 1;
    Ref<Object> BubbleLevelRoot;
    Ref<ShooterRay> RayRootObj;
    Ref<ShooterDest> RayDestObj;
    bool _displayFullLine = false;
    bool _isSwapping = false;
    bool _isEmptied = false; // the game is over
    InputState _inputState = InputState::NONE;

    // Input.
    void FollowPointer();
    void LetGo();
    bool IsTouched(const Object* zone, Vector2 pointer) const;
    void StartSwap();
    void Aim(Vector2 pointer);
    void EmptyLauncher();

    // The aim line.
    ShooterRay& AddRay(ShooterRay* previous, Vector2 start, Vector2 tip);
    void PlaceMarker(ShooterRay& lastRay, Vector2 cell);
    void ShowPath();
    void HideMarker();
    void RemoveRays();
    void RemoveAimLine();

    // The row.
    void PruneDeadBubbles();
    void LoadLast(QueuedBubbleInfo& place);
    static void MoveUp(const QueuedBubbleInfo& from, QueuedBubbleInfo& to);
    Routine SwapBubbles();
    void UpdateBubbleCount();

    FIELDS(ShootSpeed, ShooterRoot, TouchMinHeightPosition, TouchMinPlayPoint, SwapTarget, NoPlayZone, _shooterGlow,
           _shooterGlowAnimator, RayPrefab, RayDestPrefab, RayStartPosition, MaxLineLength, CurrentShootPath,
           NextBubbleInfo, QueuedBubbleInfos, TextMesh, _swapDelayTime, _numQueuedBubbles)
    WATCH(_inputState, BubbleCount, _displayFullLine, _numQueuedBubbles, _isSwapping)
};
NAMES(ShooterObject::InputState, NONE, LAUNCH, SWAP)
}
