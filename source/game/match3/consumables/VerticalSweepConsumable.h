#pragma once

#include "SweepConsumable.h"

namespace Match3
{
// Clears a column. It comes in over one of the bars, which makes room.
class VerticalSweepConsumable : public SweepConsumable
{
public:
    void Use(Tile* target) override;

private:
    bool _spawnFromTop = false;

    Directions GetDirection() const override { return _spawnFromTop ? Directions::DOWN : Directions::UP; }
    const char* GetShowSound() const override { return "cannon_show"; }
    const char* GetSweepSound() const override { return "cannon_sweep"; }
    Vector2 GetStart(const Tile& target) const override;
    void OnSweepEnd() override { SetTrigger("REMOVE"); }
    void OnSweepComplete();
    void OnAnimationComplete();

    FIELDS_OF(SweepConsumable, _spawnFromTop)
};
}
