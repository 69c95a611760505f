#pragma once

#include "engine/core/Vector.h"
#include "engine/drawing/Layers.h"
#include "engine/world/Component.h"
#include "game/common/sound/SoundName.h"

namespace Bingo
{
class Tile;

// What the finger does to the cards: a tap is a press and a release on one square, a swipe changes cards.
class PlayerInput : public Component
{
public:
    enum class SwipeDirection
    {
        NONE,
        RIGHT,
        LEFT
    };

    static constexpr int TURN_CARDS = 0; // the game action that a lesson may wait for

    void OnTileClicked(Tile& tile);

    void Update() override;

private:
    LayerName _multiboardLayerMask = "Piece"; // of the icons that stand for cards
    Vector2 _mouseDownPos;                    // in pixels
    Vector2 _mouseUpPos;
    float _distanceForSwipe = 20;
    SoundName _matchedSFX = "bingo_match";
    bool _mouseDown = false; // a press is being followed

    void HandleMouseDown();
    void HandleMouseUp();
    static bool MayTurnCards();
    bool ChooseBoard() const; // by its icon, if one was pressed
    bool Swipe();
    SwipeDirection GetSwipeDirection() const;
    static bool IsValidMove(int number);

    FIELDS(_multiboardLayerMask, _distanceForSwipe, _matchedSFX)
};
}
