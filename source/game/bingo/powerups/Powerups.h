/*
 * Declares the four bingo powerups and the two bases they share. BingoPowerup holds the effect
 * template, and TargetPowerup adds the press and release on a square, leaving the action to
 * HandleMouseUpOnTile. A powerup with a longer action reports it through IsAnimating, which blocks
 * a second use in the meantime.
 */
#pragma once

#include "Effect.h"

#include "engine/world/Template.h"
#include "game/levelkit/powerups/Powerup.h"

namespace Bingo
{
class BingoPowerup : public OwnedPowerup
{
protected:
    using OwnedPowerup::OwnedPowerup;

    Asset<Template> _effect;

    FIELDS_OF(OwnedPowerup, _effect)
};

// One that is used on a square: press and release on the same.
class TargetPowerup : public BingoPowerup
{
public:
    void MouseDown() override;
    void MouseUp() override;

protected:
    using BingoPowerup::BingoPowerup;
    // Called only when press and release met on one square and nothing is animating. The square
    // may already be matched, so an override that cares must check.
    virtual void HandleMouseUpOnTile(Tile& tile) = 0;

    FIELDS_OF(BingoPowerup)

private:
    Ref<Tile> _tile; // under the last press
};

// Busy from the creation of its hammer until the hammer's callback clears the reference.
class HammerPowerup : public TargetPowerup
{
public:
    static constexpr int NUM_KEY = 1;

    HammerPowerup() : TargetPowerup(NUM_KEY) {}
    bool IsAnimating() override { return static_cast<bool>(_hammer); }

private:
    Ref<HammerConsumable> _hammer; // in action

    void HandleMouseUpOnTile(Tile& tile) override;
    void AnimationComplete();

    FIELDS_OF(TargetPowerup)
};

// Only the height of the chosen square counts: the whole row is swept, so a matched square is a
// valid target too.
class HorizontalRocketPowerup : public TargetPowerup
{
public:
    static constexpr int NUM_KEY = 2;

    HorizontalRocketPowerup() : TargetPowerup(NUM_KEY) {}

private:
    float _distanceOffScreen = 3;

    void HandleMouseUpOnTile(Tile& tile) override;

    FIELDS_OF(TargetPowerup, _distanceOffScreen)
};

// The same for a column, which is found from the square's horizontal position.
class VerticalRocketPowerup : public TargetPowerup
{
public:
    static constexpr int NUM_KEY = 3;

    VerticalRocketPowerup() : TargetPowerup(NUM_KEY) {}

private:
    float _offBoardDist = 3;

    void HandleMouseUpOnTile(Tile& tile) override;

    FIELDS_OF(TargetPowerup, _offBoardDist)
};

// Beats a few squares of the shown card, one after another.
class RandomMatchPowerup : public BingoPowerup
{
public:
    static constexpr int NUM_KEY = 4;
    // An upper limit: squares that are already matched are not candidates, so a nearly full card
    // may offer fewer.
    static constexpr int MATCH_COUNT = 6;

    RandomMatchPowerup() : BingoPowerup(NUM_KEY) {}
    void Use() override;
    void OnComplete() override;
    void OnButtonClicked() override;
    bool IsAnimating() override { return !_tilesToMatch.empty(); }

    void Update() override;

private:
    float _timeBetweenSpawns = 0;
    float _timeUntilSpawn = 0;
    // Squares still waiting for their drumstick. The list is also the busy flag, so it must be
    // emptied when a use ends.
    std::vector<Ref<Tile>> _tilesToMatch;

    void ChooseTiles();
    void SpawnNext();

    FIELDS_OF(BingoPowerup, _timeBetweenSpawns)
};
}
