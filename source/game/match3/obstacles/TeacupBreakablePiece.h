#pragma once

#include "BreakablePiece.h"

#include "game/match3/board/BoardPos.h"

class Animator;

namespace Match3
{
// The cup on one tile of a teacup shelf.
class TeacupBreakablePiece : public BreakablePiece
{
public:
    void Init(BoardPos pos); // cups differ from place to place
    bool IsWhole() const { return GetObject().IsActiveSelf(); }
    void Shake();

private:
    Ref<Animator> _animator;
    std::vector<Asset<Picture>> _looks;

    FIELDS_OF(BreakablePiece, _animator, _looks)
};
}
