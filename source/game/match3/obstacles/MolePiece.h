#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "game/common/animation/AnimatorStateHandler.h"

class Animator;

namespace Match3
{
// One mole of a mole box.
class MolePiece : public Component
{
public:
    static constexpr int Hidden = 2; // the state in which it is out of sight

    void Hit();
    void Show();
    template <class Owner>
    void AddOnHideListener(Owner* owner, void (Owner::*callback)())
    {
        Get<Common::AnimatorStateHandler>()->AddListener(Hidden, owner, callback);
    }

private:
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;

    FIELDS(_animator, _onMatchedEffectPrefab)
};
}
