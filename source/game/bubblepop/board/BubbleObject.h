#pragma once

#include "BubblePlayfieldObjectBase.h"
#include "engine/core/Vector.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"

class Body;
class CircleCollider;
class SpriteRenderer;

namespace BubblePop
{
// One bubble, on the board, in flight, popping or falling. BubbleController steps it.
class BubbleObject : public BubblePlayfieldObjectBase
{
public:
    using ExecutionStateFunc = void (BubbleObject::*)();

    static constexpr const char* SHOOTING_LAYER_NAME = "Tile";
    static constexpr const char* DEFAULT_BUBBLE_LAYER_NAME = "Piece";
    static constexpr float PopInterval = 0.125f; // seconds between those that pop together

    bool BubbleDataIsDirty = false; // a neighbour is gone: does it still hang on the ceiling?
    int BubbleColourID = 0;
    Asset<Template> PopParticlePref;
    Ref<Object> VisualRoot;
    Ref<SpriteRenderer> ThisRenderer;
    Ref<SpriteRenderer> HighlightRenderer;
    Ref<SpriteRenderer> BloomRenderer;             // lights up while the bubble swells
    std::vector<Asset<Picture>> DestructCrackMats; // by hits taken
    bool DamageBubble = false;                     // a hit waits for the next step
    int HitPoints = 0;                             // 0 for bubbles that pop by matches
    int CurrentHitCount = 0;
    bool OnlyAllowDirectHits = false; // popping neighbours don't harm it, only shots that land beside it
    Asset<Template> OnPopSpawnedPrefab;
    ExecutionStateFunc CurrentExecutionState = nullptr;
    bool IsInCeilingTest = false;
    float CurrentPopDelay = 0;
    int CurrentMatchIndex = 0; // place among those that pop together
    float POP_BUILDUP_TIME = 0.1f;
    float SCALE_UP_PERCENT = 0.3f;
    Vector2 ShootingDirection;
    float ShootingSpeed = 0;
    std::vector<Vector2> ShootingPositionHistory; // where it was shot and where it bounced, the latest last
    std::vector<Vector2> ShootingCornerPoints;    // still ahead, the next one last
    std::vector<Ref<BubbleObject>> BubbleSiblings;
    Ref<Object> CurrentCeilingObj; // the piece of ceiling right above it
    bool Unregisterable = false;   // no neighbour for others: in flight, or only a marker

    void UpdateBubble(float deltaTime);

    void StartIdleInBoardState();
    void StartSpawnedIdleInBoardState() { StartIdleInBoardState(); }
    void StartShootingState(const std::vector<Vector2>& cornerPieces, float speed);
    void Shoot(const std::vector<Vector2>& cornerPieces, float speed) { StartShootingState(cornerPieces, speed); }
    void StartFallingState(bool notifySiblings);
    void StartPoppingState(float popDelayInSeconds, int matchIndex);
    void Pop(int scoreToAdd);

    bool IsIdle() const { return CurrentExecutionState == &BubbleObject::RestOnBoard && !BubbleDataIsDirty; }
    bool IsFlying() const { return CurrentExecutionState == &BubbleObject::Fly; }
    bool IsFalling() const { return CurrentExecutionState == &BubbleObject::Fall; }
    bool IsPopping() const { return CurrentExecutionState == &BubbleObject::SwellAndPop; }
    bool IsStable() const override { return IsIdle(); }
    bool IsDestructable() const { return HitPoints > 0; }
    int GetColourID() const { return BubbleColourID; }
    void SetColourID(int colourID) { BubbleColourID = colourID; }

    // Finds its neighbours, and the ceiling.
    void RegisterSiblings();
    void AddSibling(BubbleObject* bubble);
    bool AddSiblingEx(BubbleObject* bubble, std::vector<Ref<BubbleObject>>& siblingList);
    void RemoveSibling(BubbleObject* bubble, bool markDirty);
    void DamageSiblings();
    bool IsConnectedToTheCeiling();
    void ClearCeilingTestFlag() { IsInCeilingTest = false; }

    void UpdateMaterial();
    void SetMaterial(const Asset<Picture>& newMat);
    void ToggleHighlight(bool show);

    // Matches. Lists hold no bubble twice.
    void TryMatchColour(std::vector<BubbleObject*>& foundColours, int colourKey);
    void CheckForPop(const std::vector<BubbleObject*>& foundColours);
    static void PlayMatchSound(int matchIndex);
    void SpawnBurstParticles();
    void HandlePowerupBubbles();
    std::vector<BubbleObject*> GetPowerupBubbleTargetBubbles(); // what its powerup would hit from here
    void GetSiblingColours(std::vector<int>& adjacentColours, std::vector<BubbleObject*>& visited);

    void HitJudgementLine(); // the end of a fall

    void OnCreated() override;
    void OnDestroyed() override;

private:
    bool _canStickToGrid = false; // close enough to the end of its aim line to land
    Vector2 _destPos;
    float _blockedTime = 0;
    float _flightTime = 0;
    float _frameTime = 0;

    // States.
    void RestOnBoard();
    void Fly();
    void SwellAndPop();
    void Fall();

    void UpdateToNextTrajectory(float distance);
    void BecomeLandable();
    void Land(float distance);
    void SendRipple();
    void Resolve();
    void TakeHit();
    std::vector<BubbleObject*> FindNeighbours(float reach);
    std::vector<BubbleObject*> FindCommonestColour();
    std::vector<BubbleObject*> FindLargestGroup();
    void SetLayer(const char* name);

    FIELDS_OF(BubblePlayfieldObjectBase, BubbleColourID, PopParticlePref, VisualRoot, ThisRenderer, HighlightRenderer,
              BloomRenderer, DestructCrackMats, HitPoints, OnlyAllowDirectHits, OnPopSpawnedPrefab, Unregisterable)
    WATCH(BubbleDataIsDirty, CurrentHitCount, ShootingSpeed)
};
}
