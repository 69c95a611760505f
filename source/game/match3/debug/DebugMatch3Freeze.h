#pragma once

#include "engine/world/Component.h"

namespace Match3
{
class Piece;

// Plays on demand a case that once froze boards: a powerup hits a piece in the very frame in which it is destroyed.
class DebugMatch3Freeze : public Component
{
public:
    static inline Ref<DebugMatch3Freeze> Instance;

    void Run();

    void OnCreated() override;
    void Update() override;

private:
    enum class State
    {
        NONE,
        DESTROYED
    };

    bool _run = false;
    bool _destroy = true;
    Ref<Piece> _piece;
    Action<> _destroyEvent;
    State _state = State::NONE;

    void FindPiece();
    void RunStep();

    FIELDS(_destroy)
    OPERATIONS(Run)
};
}
