#pragma once

#include "BoardInGameDebugController.h"

namespace Match3
{
// Here the player swipes, in ways that can be tried out.
class Match3InGameDebugController : public BoardInGameDebugController
{
public:
    static inline Ref<Match3InGameDebugController> Instance;

    void ChangeSwipeMode();
    void IncreaseSwipeDistance();
    void DecreaseSwipeDistance();

    void OnCreated() override { Instance = this; }

private:
    void ChangeSwipeDistance(float change, const std::string& message);

    OPERATIONS_OF(BoardInGameDebugController, ChangeSwipeMode, IncreaseSwipeDistance, DecreaseSwipeDistance)
};
}
