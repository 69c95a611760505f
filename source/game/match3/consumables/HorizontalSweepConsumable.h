/*
 * Supplies the direction, start and sounds of a horizontal sweep and sets the DONE trigger once
 * the head has left the screen.
 */
#pragma once

#include "SweepConsumable.h"

namespace Match3
{
// Clears a row.
class HorizontalSweepConsumable : public SweepConsumable
{
public:
    void Use(Tile* target) override;

private:
    // Decides both the starting side and the direction, so the two can't disagree.
    bool _spawnFromRight = false;

    Directions GetDirection() const override { return _spawnFromRight ? Directions::LEFT : Directions::RIGHT; }
    const char* GetShowSound() const override { return "bow_show"; }
    const char* GetSweepSound() const override { return "bow_sweep"; }
    Vector2 GetStart(const Tile& target) const override;
    void OnSweepEnd() override { SetTrigger("DONE"); }

    FIELDS_OF(SweepConsumable, _spawnFromRight)
};
}
