#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class SpriteRenderer;

namespace BubblePop
{
class BubbleObject;

// Marks the cell where the aimed bubble will land. For a powerup bubble it also shows what that would hit.
class ShooterDest : public Component
{
public:
    void PrepareForHighlightScry(int colour);
    void MoveToCell(Vector2 localPosition); // below the root of the grid
    void ClearHighlights();

    void OnCreated() override;
    void OnDisabled() override;

private:
    Ref<BubbleObject> _destBubble;
    std::vector<Ref<BubbleObject>> _foundBubbles;
    Ref<SpriteRenderer> _picture; // of the bubble that will land
    int _shownColour = -1;
    bool _isSearched = false;

    void SearchHighlights();

    FIELDS(_destBubble, _picture)
    WATCH(_foundBubbles)
};
}
