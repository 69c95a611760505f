#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Animator;
class Text;

namespace Common
{
// The "+125" that rises where a reward appears, and goes by itself.
class RewardUIEarnedText : public Component
{
public:
    static inline const std::string START_TRIGGER = "START";

    void Init(Vector2 position, const std::string& text, bool animateImmediately);
    void Animate();

    void OnCreated() override;

private:
    Ref<Text> _text;
    Ref<Animator> _animator;

    void Leave() { GetObject().Destroy(); }

    FIELDS(_text, _animator)
};
}
