#pragma once

#include "engine/world/Component.h"

class SpriteRenderer;

namespace BubblePop
{
class BubbleObject;

// One place in the launcher's row: the bubble that the next shot fires, or one that waits behind it.
class QueuedBubbleInfo : public Component
{
public:
    static constexpr int EMPTY = -1;

    Ref<BubbleObject> Bubble;
    Ref<SpriteRenderer> BubbleVisuals;
    int ActiveBubbleColour = EMPTY;
    int StoredBubbleColour = EMPTY; // what a powerup bubble has replaced
    bool SetPopInParticles = false; // the first bubble here arrives with a burst

    bool HasBubble() const { return ActiveBubbleColour >= 0; }
    bool HasPowerupBubble() const;

    void SetActiveBubble(int bubbleColour);
    void SetBubble(int activeColour, int storedColour);
    void SetBubble(const QueuedBubbleInfo& info); // a random one when there is none to copy
    void SetMaterial();
    void HideBubble();
    void SetActiveToStored();
    void PruneBubble();
    void LoadRandomBubble();

    // Only the picture.
    Vector2 GetSeenPlace() const;
    float GetSeenSize() const;                  // 1 in the launcher; those who wait are smaller
    void ArriveFrom(Vector2 place, float size); // it rolls in from there, and grows or shrinks on its way
    void WaitAt(Vector2 place);                 // it rolls there, and stays until another one arrives here

private:
    bool _firstSet = true;

    FIELDS(Bubble, BubbleVisuals, SetPopInParticles)
    WATCH(ActiveBubbleColour, StoredBubbleColour)
};
}
