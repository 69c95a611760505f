/*
 * Keeps the colour of one launcher place in step with its bubble and its picture. The setters
 * write the active and stored colours, and SetMaterial passes the active one on. A powerup bubble
 * parks the colour it replaces until SetActiveToStored brings it back. Movement concerns the
 * picture alone: WaitAt sets where it heads, ArriveFrom where it starts.
 */
#include "QueuedBubbleInfo.h"

#include "engine/drawing/SpriteRenderer.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/BubbleVisualRootHandler.h"

REGISTER_COMPONENT(BubblePop::QueuedBubbleInfo)

namespace BubblePop
{
bool QueuedBubbleInfo::HasPowerupBubble() const
{
    return BubbleController::IsPowerupBubble(ActiveBubbleColour);
}

void QueuedBubbleInfo::SetActiveBubble(int bubbleColour)
{
    if (bubbleColour == EMPTY)
        return HideBubble();
    // Only a plain bubble is stored. When one powerup replaces another, the colour stored first
    // stays; an empty place stores a random colour to fall back on.
    if (BubbleController::IsPowerupBubble(bubbleColour) && !HasPowerupBubble())
        StoredBubbleColour = HasBubble() ? ActiveBubbleColour : BubbleController::GetRandomColour();
    ActiveBubbleColour = bubbleColour;
    SetMaterial();
}

void QueuedBubbleInfo::SetBubble(int activeColour, int storedColour)
{
    ActiveBubbleColour = activeColour;
    StoredBubbleColour = storedColour;
    SetMaterial();
}

void QueuedBubbleInfo::SetBubble(const QueuedBubbleInfo& info)
{
    if (info.HasBubble())
        SetBubble(info.ActiveBubbleColour, info.StoredBubbleColour);
    else
        LoadRandomBubble();
}

void QueuedBubbleInfo::SetMaterial()
{
    Bubble->SetColourID(ActiveBubbleColour);
    BubbleVisuals->Sprite = BubbleController::GetColourMaterial(ActiveBubbleColour);
    BubbleVisuals->SetEnabled(HasBubble());
    // The first visible bubble spends the mark even when no burst is wanted, so SetPopInParticles
    // must be set before it.
    if (HasBubble() && std::exchange(_firstSet, false) && SetPopInParticles)
        Bubble->SpawnBurstParticles();
}

void QueuedBubbleInfo::HideBubble()
{
    ActiveBubbleColour = EMPTY;
    StoredBubbleColour = EMPTY;
    Bubble->SetColourID(EMPTY);
    BubbleVisuals->SetEnabled(false);
}

void QueuedBubbleInfo::SetActiveToStored()
{
    // Zero is a colour too. With nothing stored, the place keeps what it has.
    if (StoredBubbleColour >= 0)
        SetBubble(StoredBubbleColour, EMPTY);
}

void QueuedBubbleInfo::PruneBubble()
{
    Bubble->SpawnBurstParticles();
    LoadRandomBubble();
}

void QueuedBubbleInfo::LoadRandomBubble()
{
    SetActiveBubble(BubbleController::GetRandomColour());
}

Vector2 QueuedBubbleInfo::GetSeenPlace() const
{
    return BubbleVisuals->GetObject().GetPosition();
}

void QueuedBubbleInfo::WaitAt(Vector2 place)
{
    BubbleVisuals->Get<BubbleVisualRootHandler>()->Place = GetObject().ToLocal(place);
}

float QueuedBubbleInfo::GetSeenSize() const
{
    return GetObject().GetLocalScale().X * BubbleVisuals->GetObject().GetLocalScale().X;
}

void QueuedBubbleInfo::ArriveFrom(Vector2 place, float size)
{
    // Brings the target home again, in case WaitAt had sent the picture elsewhere.
    WaitAt(GetObject().GetPosition());
    BubbleVisuals->GetObject().SetPosition(place);
    // The squash is relative to this place: size 0.5 arriving at scale 0.8 starts at 0.625.
    const float scale = size / GetObject().GetLocalScale().X;
    BubbleVisuals->Get<BubbleVisualRootHandler>()->Squash({scale, scale});
}
}
