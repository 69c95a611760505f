#pragma once

#include "engine/world/Component.h"
#include "game/match3/input/Directions.h"

class Animator;

namespace Match3
{
// Lets a piece glow or nudge its neighbour, to show a move.
class PieceHintController : public Component
{
public:
    enum AnimationState
    {
        HIGHLIGHT = 4,
        SHIMMY = 5
    };

    void ToggleHintHighlight(bool turnOn);
    void HintShimmy(Directions direction);

    void OnCreated() override;

private:
    Ref<Animator> _animator;

    void OnStateEntered(int state);
    void OnStateExited(int state);

    FIELDS(_animator)
};
}
