/*
 * Plays a mole's way down and up through animator triggers; only the way down adds an effect, if
 * the template names one.
 */
#include "MolePiece.h"

#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Match3::MolePiece)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<MolePiece>(MolePiece::Hidden));

void MolePiece::Hit()
{
    _animator->SetTrigger("HIDE");
    if (_onMatchedEffectPrefab)
        Object::Create(*_onMatchedEffectPrefab, GetObject().GetPosition());
}

void MolePiece::Show()
{
    _animator->SetTrigger("SHOW");
}
}
