/*
 * Chooses a cup's sprite by its place and shakes it while whole.
 */
#include "TeacupBreakablePiece.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::TeacupBreakablePiece)

namespace Match3
{
void TeacupBreakablePiece::Init(BoardPos pos)
{
    // With four looks, (2, 3) gives 5 % 4, look 1.
    if (!_looks.empty())
        _rend->Sprite = _looks[static_cast<std::size_t>(pos.X + pos.Y) % _looks.size()];
}

void TeacupBreakablePiece::Shake()
{
    if (IsWhole())
        _animator->SetTrigger("SHAKE");
}
}
