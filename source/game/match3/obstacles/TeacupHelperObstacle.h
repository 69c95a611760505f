#pragma once

#include "HelperObstacle.h"

namespace Match3
{
class TeacupBreakablePiece;
class TeacupShelfBorder;

// One further tile of a teacup shelf, with a cup of its own.
class TeacupHelperObstacle : public HelperObstacle
{
public:
    bool TakesOwnHits() const override { return true; }
    bool CanBeHit() const override;
    void OnHit(int numHits) override;

    const Ref<TeacupBreakablePiece>& GetBreakablePiece() const { return _breakablePiece; }
    const Ref<TeacupShelfBorder>& GetBorder() const { return _border; }

private:
    Ref<TeacupBreakablePiece> _breakablePiece;
    Ref<TeacupShelfBorder> _border;

    FIELDS_OF(HelperObstacle, _breakablePiece, _border)
};
}
