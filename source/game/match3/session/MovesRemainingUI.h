#pragma once

#include "engine/animation/Animator.h"
#include "engine/interface/Text.h"

namespace Match3
{
class GameModeBase;

// The number of moves left, which warns when they run out.
class MovesRemainingUI : public Component
{
public:
    static inline Ref<MovesRemainingUI> Instance;

    Vector2 GetPosition() const;

    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> _text;
    Ref<Animator> _animator;
    int _shown = -1;
    bool _isLow = false;

    void Warn(GameModeBase& mode);

    FIELDS(_text, _animator)
};
}
