#pragma once

#include "engine/world/Component.h"

namespace Match3
{
// Keeps the board alive between the player's moves: in every frame, when all pieces have moved, it takes the matches
// that falling made, and then deals a board without a move anew or lets hints show one.
class Automatcher : public Component
{
public:
    static inline Ref<Automatcher> Instance;

    Action<> PostRun; // after each frame's look

    void Run();
    // While there are goals left, a match waits for pieces that could make it a better one.
    bool ShouldWaitForLargerMatches() const;

    void OnCreated() override;
    void LateUpdate() override;

private:
    int SHUFFLE_ATTEMPTS = 100;

    FIELDS(SHUFFLE_ATTEMPTS)
};
}
