/*
 * Declares the boosts that act before play begins. GameModeBingo stays in its BOOSTS state until
 * the boosts manager reports that it is done, so an IsDone that never turns true would keep the
 * level from starting.
 */
#pragma once

#include "Effect.h"

#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/levelkit/boosts/Boost.h"

namespace Bingo
{
// Hammers strike squares of the first card. Their numbers may still be drawn.
class AutomatchBoost : public Boost
{
public:
    void Use() override;
    bool IsDone() override;

private:
    Asset<Template> _hammerPrefab;
    // Filled by Use and read by IsDone; a reference that has become null counts as a finished
    // hammer.
    std::vector<Ref<HammerConsumable>> _hammers;
    int _automatchCount = 1;
    std::vector<Ref<Tile>> _tiles;

    void ChooseTiles();

    FIELDS_OF(Boost, _hammerPrefab, _automatchCount)
};

class ExtraBallsBoost : public Boost
{
public:
    static constexpr int EXTRA_BALLS = 5;

    void Use() override;
    bool IsDone() override; // its text has faded

private:
    Ref<Object> _textParent;
    Ref<Text> _text;

    FIELDS_OF(Boost, _textParent, _text)
};

class FreeSpecialsBoost : public Boost
{
public:
    void Use() override;
    bool IsDone() override { return !_active; }

private:
    float _timeBetweenSpawns = 0.25f;
    // False before Use as well, so IsDone says something only after Use.
    bool _active = false;
    int _boostsCount = 2;

    Routine DelayedAddBoosts();

    FIELDS_OF(Boost, _timeBetweenSpawns, _boostsCount)
};
}
