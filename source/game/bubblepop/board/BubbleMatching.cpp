/*
 * Decides what a landed bubble takes with it and carries out the popping. Plain bubbles collect a
 * connected group with TryMatchColour and pass it to CheckForPop; powerup bubbles go through
 * HandlePowerupBubbles, which launches a rocket or picks its own targets. Bubbles chosen to pop
 * get a delay and an index from StartPoppingState, and SwellAndPop counts the delay down in later
 * steps until it calls Pop. Pop tells the neighbours that a link is gone, which is how bubbles
 * left hanging learn to test their hold on the ceiling.
 */
#include "BubbleController.h"
#include "BubbleObject.h"
#include "BubbleParticleColourer.h"
#include "FireflyObject.h"
#include "LevelController.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Physics.h"
#include "game/common/sound/SoundManager.h"

// What a landed bubble does to the board.
namespace BubblePop
{
namespace
{
constexpr int SmallestGroup = 3;
constexpr float RowRadius = 0.6f; // as wide as its rocket's sweeper
constexpr float ColumnRadius = 0.4f;
constexpr float BubbleRadius = 0.55f;
constexpr float FarAway = 100;

// These join a group of whatever colour is searched and pass the search on to their own
// neighbours. The row and column clearers are not among them, so they end a group.
bool IsWildcard(int id)
{
    return id == BubbleController::COLOR_CLEAR || id == BubbleController::SPIKED || id == BubbleController::RAINBOW;
}

template <class T>
bool Contains(const std::vector<T>& list, const T& item)
{
    return std::ranges::find(list, item) != list.end();
}

// Sweeps only the layer of landable bubbles. Those that fall, or fly and may not land yet, have
// been moved to other layers and are not found.
std::vector<BubbleObject*> BubblesAlong(Vector2 from, Vector2 to, float radius)
{
    std::vector<Hit> hits;
    Physics::Sweep(from, to, radius, Layers::Mask(BubbleObject::DEFAULT_BUBBLE_LAYER_NAME), hits);
    std::vector<BubbleObject*> bubbles;
    for (const Hit& hit : hits)
        if (auto* const bubble = hit.What->Get<BubbleObject>())
            bubbles.push_back(bubble);
    return bubbles;
}
}

// --- Groups ---------------------------------------------------------------------------------------------------------

void BubbleObject::TryMatchColour(std::vector<BubbleObject*>& foundColours, int colourKey)
{
    // Depth-first search through the sibling links. The result list doubles as the list of visited
    // bubbles, so rings of neighbours end the recursion. Bubbles with hit points neither join nor
    // pass the search on.
    if ((BubbleColourID != colourKey && !IsWildcard(BubbleColourID)) || IsDestructable())
        return;
    foundColours.push_back(this);
    for (const Ref<BubbleObject>& sibling : BubbleSiblings)
        if (sibling && !Contains(foundColours, sibling.Get()))
            sibling->TryMatchColour(foundColours, colourKey);
}

void BubbleObject::CheckForPop(const std::vector<BubbleObject*>& foundColours)
{
    // The bubbles pop one after another: in a group of three the delays are 0, 0.125 and 0.25
    // seconds.
    if (foundColours.size() >= SmallestGroup)
        for (std::size_t index = 0; index < foundColours.size(); ++index)
            foundColours[index]->StartPoppingState(PopInterval * static_cast<float>(index), static_cast<int>(index));
    else
    {
        StartIdleInBoardState();
        SoundManager::SoundManager::TryPlay("bubble_nomatch");
    }
    // Stays last, since it overrides the state chosen above: a bubble that touches a spiked one
    // pops at once even without a match.
    if (std::ranges::any_of(BubbleSiblings, [](const Ref<BubbleObject>& sibling)
                            { return sibling && BubbleController::IsSpikedBubble(sibling->GetColourID()); }))
        StartPoppingState(0, 0);
}

// --- Popping --------------------------------------------------------------------------------------------------------

void BubbleObject::StartPoppingState(float popDelayInSeconds, int matchIndex)
{
    CurrentPopDelay = popDelayInSeconds;
    CurrentMatchIndex = matchIndex;
    CurrentExecutionState = &BubbleObject::SwellAndPop;
    // Gives the members of a group different depths: index 0 moves by 0.5, index 10 by 0.4. The
    // shift adds to the present depth, while StartIdleInBoardState sets a fixed one.
    GetObject().SetDepth(GetObject().GetDepth() + 0.5f - static_cast<float>(matchIndex) / 100);
}

void BubbleObject::SwellAndPop()
{
    CurrentPopDelay -= _frameTime;
    if (CurrentPopDelay > 0)
        return;
    // The delay runs on below zero and so measures the swelling too: at -0.05, with a build-up of
    // 0.1 seconds, swell is 0.5 and the scale 1.15. The bubble pops when swell reaches 1.
    float swell = -CurrentPopDelay / POP_BUILDUP_TIME;
    if (VisualRoot)
        VisualRoot->SetLocalScale(1 + swell * SCALE_UP_PERCENT);
    if (swell >= 1)
    {
        Pop(LevelController::SCORE_SHOOT_POP);
        PlayMatchSound(CurrentMatchIndex);
        // A long step can overshoot, and the bloom's alpha must not exceed 1.
        swell = 1;
    }
    if (BloomRenderer)
    {
        BloomRenderer->GetObject().SetActive(true);
        BloomRenderer->Tint.A = swell;
    }
}

void BubbleObject::PlayMatchSound(int matchIndex)
{
    static constexpr std::array sounds = {"bubble_match",   "bubble_match2",  "bubble_match3a",
                                          "bubble_match3b", "bubble_match3c", "bubble_match3d",
                                          "bubble_match3e", "bubble_match3f", "bubble_match3g"};
    const std::size_t last = sounds.size() - 1;
    // Indices 0 to 8 have their own sound; later ones repeat the last, and so does a negative
    // index.
    SoundManager::SoundManager::TryPlay(sounds[matchIndex < 0 ? last : std::min<std::size_t>(matchIndex, last)]);
}

void BubbleObject::Pop(int scoreToAdd)
{
    Object& object = GetObject();
    if (object.IsDestroyed())
        return;
    // Marks the neighbours dirty, so that RestOnBoard checks whether they still hang, and damages
    // those with hit points unless they allow direct hits only.
    for (const Ref<BubbleObject>& sibling : std::vector(BubbleSiblings))
        if (sibling)
            sibling->RemoveSibling(this, true);
    // Only a bubble right below a piece of ceiling with "Main" in its name frees a firefly.
    if (CurrentCeilingObj && CurrentCeilingObj->Name.find("Main") != std::string::npos &&
        !BubbleController::IsSpecialBubble(BubbleColourID))
        LevelController::SpawnFireflyAt(object.GetLocalPosition());
    BubbleController::CreateObjectFromPop(object.GetPosition(), BubbleColourID, OnPopSpawnedPrefab);
    SpawnBurstParticles();
    LevelController::AddToScore(scoreToAdd);
    object.Destroy();
}

void BubbleObject::SpawnBurstParticles()
{
    if (BubbleController::IsHelperBubble(BubbleColourID) || !PopParticlePref)
        return;
    Object& burst = Object::Create(*PopParticlePref, GetObject().GetPosition());
    burst.SetDepth(GetObject().GetWorld().Depth - 1);
    if (auto* const colourer = burst.GetInChildren<BubbleParticleColourer>())
        colourer->SetColour(BubbleColourID);
}

// --- Powerup bubbles ------------------------------------------------------------------------------------------------

void BubbleObject::HandlePowerupBubbles()
{
    switch (BubbleColourID)
    {
    case BubbleController::HORZ_CLEAR:
    case BubbleController::VERT_CLEAR:
        BubbleController::CreatePowerupRocket(GetObject().GetPosition(),
                                              BubbleColourID == BubbleController::HORZ_CLEAR);
        StartIdleInBoardState(); // the rocket takes it along
        break;
    case BubbleController::COLOR_CLEAR:
    {
        // The targets are picked by the colours found, so the powerup bubble has to add itself.
        // All get the same delay and burst together; the index only varies depth and sound.
        std::vector<BubbleObject*> targets = GetPowerupBubbleTargetBubbles();
        targets.push_back(this);
        for (std::size_t index = 0; index < targets.size(); ++index)
            targets[index]->StartPoppingState(PopInterval, static_cast<int>(index));
        break;
    }
    // Goes through CheckForPop, so a rainbow bubble that gathers fewer than three, itself
    // included, just stays on the board.
    case BubbleController::RAINBOW: CheckForPop(GetPowerupBubbleTargetBubbles()); break;
    default: // does nothing, but must not fly on
        StartIdleInBoardState();
    }
}

std::vector<BubbleObject*> BubbleObject::GetPowerupBubbleTargetBubbles()
{
    const Vector2 place = GetObject().GetPosition();
    switch (BubbleColourID)
    {
    case BubbleController::HORZ_CLEAR:
    {
        const Camera* const camera = Camera::GetMain();
        const float left = camera ? camera->ScreenToWorld({}).X : place.X - FarAway;
        return BubblesAlong({left, place.Y}, {left + FarAway, place.Y}, RowRadius);
    }
    case BubbleController::VERT_CLEAR:
    {
        // Starts at the lowest point of the ceiling and runs down, since Y grows upwards.
        const float top = LevelController::GetCeilingLowestPoint();
        return BubblesAlong({place.X, top}, {place.X, top - FarAway}, ColumnRadius);
    }
    case BubbleController::COLOR_CLEAR: return FindCommonestColour();
    case BubbleController::RAINBOW: return FindLargestGroup();
    default: return {};
    }
}

// Of the colours around it, or of all when it touches none.
std::vector<BubbleObject*> BubbleObject::FindCommonestColour()
{
    std::vector<int> colours;
    std::vector<BubbleObject*> visited;
    GetSiblingColours(colours, visited);
    if (colours.empty())
        colours = BubbleController::GetValidColours();
    // Only bubbles between the lowest resting one and the ceiling count, with a bubble's radius to
    // spare at both ends. When none rests, the lower bound is near 100000 and the result is empty.
    const float lowest = BubbleController::GetLowestBubblyWorldY() - BubbleRadius;
    const float highest = LevelController::GetCeilingLowestPoint() + BubbleRadius;
    std::vector<BubbleObject*> best;
    for (const int colour : colours)
    {
        std::vector<BubbleObject*> found;
        for (const Ref<BubbleObject>& bubble : BubbleController::CurrentBubbleControllerObj->BubbleList)
        {
            const float height = bubble->GetObject().GetPosition().Y;
            if (bubble->GetColourID() == colour && !bubble->IsDestructable() && !bubble->IsFalling() &&
                height >= lowest && height <= highest)
                found.push_back(bubble);
        }
        // On a tie the colour listed first wins.
        if (found.size() > best.size())
            best = std::move(found);
    }
    return best;
}

// Searches from this bubble once for each colour on the board, which works because a rainbow
// bubble matches them all. Touching 2 connected reds and 4 connected blues gives groups of 3 and
// 5, and the blue one is returned. A tie goes to the colour listed first.
std::vector<BubbleObject*> BubbleObject::FindLargestGroup()
{
    std::vector<BubbleObject*> best;
    for (const int colour : BubbleController::GetValidColours())
    {
        std::vector<BubbleObject*> group;
        TryMatchColour(group, colour);
        if (group.size() > best.size())
            best = std::move(group);
    }
    return best;
}

// Powerup bubbles have no colour to give, so the search passes through them to their neighbours; a
// plain bubble adds its colour and ends that branch. The visited list keeps two adjoining powerups
// from calling each other forever.
void BubbleObject::GetSiblingColours(std::vector<int>& adjacentColours, std::vector<BubbleObject*>& visited)
{
    if (Contains(visited, this) || IsDestructable())
        return;
    visited.push_back(this);
    // Has to be asked before the powerup test: the helper ids lie below POWERUP and would be added
    // as colours.
    if (BubbleController::IsHelperBubble(BubbleColourID))
        return;
    if (!BubbleController::IsPowerupBubble(BubbleColourID))
    {
        if (!Contains(adjacentColours, BubbleColourID))
            adjacentColours.push_back(BubbleColourID);
        return;
    }
    for (const Ref<BubbleObject>& sibling : BubbleSiblings)
        if (sibling)
            sibling->GetSiblingColours(adjacentColours, visited);
}
}
