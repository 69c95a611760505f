#include "Effect.h"

namespace
{
std::vector<Ref<Effect>> effects; // some of them gone
}

bool Effect::IsAny()
{
    std::erase_if(effects, [](const Ref<Effect>& effect) { return !effect; });
    return !effects.empty();
}

void Effect::OnCreated()
{
    effects.emplace_back(this);
    _animationHandler->AddListener(STRIKE_STATE, this, &Effect::OnStrike);
    _animationHandler->AddListener(GetDoneState(), this, &Effect::OnAnimationComplete);
}
