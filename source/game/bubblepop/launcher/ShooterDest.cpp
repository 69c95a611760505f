/*
 * Moves a marker to the aimed cell and lights up the bubbles that a powerup would hit from there.
 * PrepareForHighlightScry comes before MoveToCell, because the search depends on its colour.
 * _isSearched spares a repeated search until the colour or the cell changes or the marker is
 * disabled.
 */
#include "ShooterDest.h"

#include "engine/drawing/SpriteRenderer.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"

REGISTER_COMPONENT(BubblePop::ShooterDest)

namespace BubblePop
{
namespace
{
// Two found bubbles light up, as 2 + 1 makes 3; a single one does not.
constexpr std::size_t LEAST_RAINBOW_MATCH = 3;
}

void ShooterDest::OnCreated()
{
    _destBubble->Unregisterable = true;
    _destBubble->SetColourID(BubbleController::LINKER);
}

void ShooterDest::OnDisabled()
{
    ClearHighlights();
}

void ShooterDest::PrepareForHighlightScry(int colour)
{
    if (_shownColour == colour)
        return;
    _shownColour = colour;
    _destBubble->SetColourID(BubbleController::IsSpecialBubble(colour) ? colour : BubbleController::LINKER);
    if (_picture)
        _picture->Sprite = BubbleController::GetColourMaterial(colour);
    // Also voids the last search, so MoveToCell searches again even in the same cell.
    ClearHighlights();
}

void ShooterDest::MoveToCell(Vector2 localPosition)
{
    // Compared before the position is written, or every searched cell would seem known.
    const bool isKnown = _isSearched && GetObject().GetLocalPosition() == localPosition;
    GetObject().SetLocalPosition(localPosition);
    if (isKnown)
        return;
    ClearHighlights();
    SearchHighlights();
}

void ShooterDest::SearchHighlights()
{
    _isSearched = true;
    if (!BubbleController::IsPowerupBubble(_shownColour))
        return;
    // The marker has moved, so the neighbours of its former cell must not linger in the list.
    _destBubble->BubbleSiblings.clear();
    _destBubble->RegisterSiblings();
    for (BubbleObject* bubble : _destBubble->GetPowerupBubbleTargetBubbles())
        if (bubble && bubble != _destBubble)
            _foundBubbles.push_back(bubble);
    // The rainbow counts itself, and pops nothing below three.
    if (_shownColour == BubbleController::RAINBOW && _foundBubbles.size() + 1 < LEAST_RAINBOW_MATCH)
        return;
    for (const Ref<BubbleObject>& bubble : _foundBubbles)
        bubble->ToggleHighlight(true);
}

void ShooterDest::ClearHighlights()
{
    // A found bubble may be gone by now, hence the test on each reference.
    for (const Ref<BubbleObject>& bubble : _foundBubbles)
        if (bubble)
            bubble->ToggleHighlight(false);
    _foundBubbles.clear();
    _isSearched = false;
}
}
