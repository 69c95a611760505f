#pragma once

#include "engine/world/Component.h"

class Animator;

namespace Match3
{
// The board's entrance. The level begins when it is over.
class AnimateBoard : public Component
{
public:
    static inline Ref<AnimateBoard> Instance;

    Action<> Done; // after each entrance

    void InitialShowBoard();
    bool HasBoardBeenShown() const;
    void OnAnimateBoardDone(); // the animation's last step
    void Redo();

    void OnCreated() override;
    void LateUpdate() override;

private:
    static constexpr const char* INITIAL_SHOW_BOOL_NAME = "INITIAL_SHOW";
    static constexpr const char* REDO_SHOW_TRIGGER_NAME = "REDO_SHOW";

    Ref<Animator> _animator;
    bool _isDone = false; // in this frame
    bool _didCallbacks = false;

    FIELDS(_animator)
    OPERATIONS(OnAnimateBoardDone)
};
}
