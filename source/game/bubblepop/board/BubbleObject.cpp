/*
 * Steps a bubble through its states and keeps the links between neighbours that decide what hangs
 * and what falls. UpdateBubble runs the current state function, then takes up a waiting hit. When
 * a neighbour goes, RemoveSibling marks the bubble dirty, and RestOnBoard later follows the links
 * in search of the ceiling; if it finds none, StartFallingState spreads along the same links.
 * Links are kept on both sides, and the test flags of the ceiling search must be cleared before
 * each new search.
 */
#include "BubbleObject.h"

#include "BubbleController.h"
#include "BubbleVisualRootHandler.h"
#include "LevelController.h"
#include "engine/core/Random.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Body.h"
#include "engine/world/CircleCollider.h"
#include "engine/world/Physics.h"

REGISTER_COMPONENT(BubblePop::BubbleObject)

namespace BubblePop
{
namespace
{
constexpr float CeilingReach = 0.85f; // from the middle of a bubble
constexpr float Lost = -15;           // a fall ends here at the latest
constexpr float LongestFall = 3;      // seconds; what the sinking ceiling has caught comes down no more
}

void BubbleObject::OnCreated()
{
    BubbleSiblings.clear();
}

void BubbleObject::OnDestroyed()
{
    BubbleController::RemoveBubble(this);
}

void BubbleObject::UpdateBubble(float deltaTime)
{
    // The state functions take no arguments and read the step's length from here.
    _frameTime = deltaTime;
    if (CurrentExecutionState)
        (this->*CurrentExecutionState)();
    // The flag is cleared whether or not the bubble can take damage, and several hits before one
    // step count as one. It comes after the state, which may have destroyed the bubble.
    if (std::exchange(DamageBubble, false) && IsDestructable() && !GetObject().IsDestroyed())
        TakeHit();
}

void BubbleObject::TakeHit()
{
    // Counted before the picture is chosen: with 3 hit points and 3 pictures, the first hit shows
    // picture 1, the second picture 2, and the third pops the bubble without score.
    ++CurrentHitCount;
    UpdateMaterial();
    if (CurrentHitCount >= HitPoints)
        Pop(0);
    else if (auto* const picture = VisualRoot ? VisualRoot->Get<BubbleVisualRootHandler>() : nullptr)
        picture->Squash({1.2f, 0.8f});
}

// --- On the board ---------------------------------------------------------------------------------------------------

void BubbleObject::StartIdleInBoardState()
{
    GetObject().SetDepth(LevelController::BALL_Z_POS);
    CurrentExecutionState = &BubbleObject::RestOnBoard;
}

void BubbleObject::RestOnBoard()
{
    // While a cascade is on, the mark stays set, so the test is put off and not lost. IsIdle is
    // false until then, which keeps the bubble from counting as stable.
    if (!BubbleDataIsDirty || BubbleController::IsPopCascadeHappening())
        return;
    BubbleDataIsDirty = false;
    BubbleController::ClearCeilingTestFlags();
    if (!IsConnectedToTheCeiling())
        StartFallingState(true);
}

// Depth-first search that stops at the first bubble below a piece of ceiling. The flags mark
// visited bubbles and stay set afterwards; without ClearCeilingTestFlags before the next search,
// bubbles would be skipped and could seem to hang on nothing.
bool BubbleObject::IsConnectedToTheCeiling()
{
    IsInCeilingTest = true;
    return CurrentCeilingObj ||
           std::ranges::any_of(BubbleSiblings, [](const Ref<BubbleObject>& sibling)
                               { return sibling && !sibling->IsInCeilingTest && sibling->IsConnectedToTheCeiling(); });
}

// --- Neighbours -----------------------------------------------------------------------------------------------------

// From the right and on against the clock: groups pop in this order.
std::vector<BubbleObject*> BubbleObject::FindNeighbours(float reach)
{
    std::vector<std::pair<float, BubbleObject*>> found;
    const BubbleController* const controller = BubbleController::CurrentBubbleControllerObj;
    if (!controller)
        return {};
    const Vector2 place = GetObject().GetPosition();
    for (const Ref<BubbleObject>& bubble : controller->BubbleList)
    {
        const Vector2 way = bubble->GetObject().GetPosition() - place;
        if (bubble == this || bubble->IsFalling() || bubble->GetObject().IsDestroyed() ||
            way.LengthSquared() > reach * reach)
            continue;
        const float angle = std::atan2(way.Y, way.X);
        constexpr float level = -0.01f; // rounding must not send the one on the right to the end
        // Negative angles get a full turn added: a neighbour at the lower right, at -1.05, becomes
        // 5.24 and comes last, while one at -0.005 still counts as level and stays first.
        found.emplace_back(angle < level ? angle + 2 * std::numbers::pi_v<float> : angle, bubble);
    }
    std::ranges::stable_sort(found, {}, &std::pair<float, BubbleObject*>::first);
    std::vector<BubbleObject*> neighbours;
    for (const auto& [angle, bubble] : found)
        neighbours.push_back(bubble);
    return neighbours;
}

void BubbleObject::RegisterSiblings()
{
    for (BubbleObject* const neighbour : FindNeighbours(LevelController::NeighbourReach))
        AddSibling(neighbour);
    const Vector2 place = GetObject().GetPosition();
    static const std::uint32_t mask = Layers::Mask("Default");
    // The ceiling is recognised by name among the hits straight above. If there is none,
    // CurrentCeilingObj keeps its value.
    for (const Hit& hit : Physics::Ray(place, place + Vector2{0, CeilingReach}, mask))
        if (hit.What->GetObject().Name.find("CeilingObj") != std::string::npos)
        {
            CurrentCeilingObj = &hit.What->GetObject();
            break;
        }
}

// Links both sides by calling back: A adds B, B adds A, and A's second attempt finds B already
// listed, which ends the recursion.
void BubbleObject::AddSibling(BubbleObject* bubble)
{
    if (AddSiblingEx(bubble, BubbleSiblings))
        bubble->AddSibling(this);
}

// Returns true only if the bubble was added. Null, itself, an Unregisterable bubble and a
// duplicate are refused.
bool BubbleObject::AddSiblingEx(BubbleObject* bubble, std::vector<Ref<BubbleObject>>& siblingList)
{
    if (!bubble || bubble == this || bubble->Unregisterable ||
        std::ranges::find(siblingList, Ref<BubbleObject>(bubble)) != siblingList.end())
        return false;
    siblingList.push_back(bubble);
    return true;
}

void BubbleObject::RemoveSibling(BubbleObject* bubble, bool markDirty)
{
    const auto found = std::ranges::find(BubbleSiblings, Ref<BubbleObject>(bubble));
    if (found == BubbleSiblings.end())
        return;
    BubbleSiblings.erase(found);
    // Or-ed in, so that a removal without the mark can't wipe out an earlier one.
    BubbleDataIsDirty |= markDirty;
    // The loss of a plain neighbour counts as a hit, that of one with hit points does not.
    // DamageSiblings sets the flag directly and so reaches bubbles with OnlyAllowDirectHits too.
    if (!bubble->IsDestructable() && !OnlyAllowDirectHits)
        DamageBubble = true;
}

void BubbleObject::DamageSiblings()
{
    for (const Ref<BubbleObject>& sibling : BubbleSiblings)
        if (sibling)
            sibling->DamageBubble = true;
}

// --- Falling --------------------------------------------------------------------------------------------------------

void BubbleObject::StartFallingState(bool notifySiblings)
{
    // Ends the spreading too: neighbours link back to each other, and the state is set before they
    // are called.
    if (IsFalling())
        return;
    CurrentExecutionState = &BubbleObject::Fall;
    // The flight used the same timer, so the fall has to start it afresh.
    _flightTime = 0;
    SetLayer("FallingPiece");
    // Off the grid, which goes on moving with the ceiling.
    if (const BubbleController* const controller = BubbleController::CurrentBubbleControllerObj)
        GetObject().SetParent(&controller->GetObject());
    if (Body* const body = GetObject().Get<Body>())
    {
        body->SetEnabled(true);
        body->SetKinematic(false);
        body->Push({Random::Play().Real(-10, 10), 0});
        body->Spin(Random::Looks().Real(-4, 4));
    }
    if (!notifySiblings)
        return;
    // Takes along whatever is linked to this bubble, directly or through others.
    for (const Ref<BubbleObject>& sibling : std::vector(BubbleSiblings))
        if (sibling)
            sibling->StartFallingState(true);
}

void BubbleObject::Fall()
{
    _flightTime += _frameTime;
    if (GetObject().GetPosition().Y < Lost || _flightTime > LongestFall)
        GetObject().Destroy();
}

// Unlike Pop, it leaves the neighbours' links alone and frees no firefly or other object. The
// check at the top keeps a bubble from scoring twice.
void BubbleObject::HitJudgementLine()
{
    if (GetObject().IsDestroyed())
        return;
    GetObject().Destroy();
    SpawnBurstParticles();
    LevelController::AddToScore(LevelController::SCORE_JUDGEMENT_BURST);
}

// --- Looks ----------------------------------------------------------------------------------------------------------

void BubbleObject::SetLayer(const char* name)
{
    // A layer name that isn't found gives layer 0.
    GetObject().Layer = Layers::Find(name).value_or(0);
}

void BubbleObject::UpdateMaterial()
{
    // Hits beyond the last picture go on showing that one.
    if (ThisRenderer && IsDestructable() && !DestructCrackMats.empty())
        ThisRenderer->Sprite = DestructCrackMats[std::min<std::size_t>(CurrentHitCount, DestructCrackMats.size() - 1)];
}

// A bubble with hit points ignores the new picture and shows the one for its damage.
void BubbleObject::SetMaterial(const Asset<Picture>& newMat)
{
    if (IsDestructable())
        UpdateMaterial();
    else if (ThisRenderer)
        ThisRenderer->Sprite = newMat;
}

void BubbleObject::ToggleHighlight(bool show)
{
    if (HighlightRenderer && !BubbleController::IsHelperBubble(BubbleColourID))
        HighlightRenderer->GetObject().SetActive(show);
}
}
