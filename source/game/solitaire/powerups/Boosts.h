/*
 * Declares the boosts with their settings. The hammer boost stays unfinished while its chosen
 * cards are on the board; the other two act within Use and are done right away.
 */
#pragma once

#include "Consumables.h"

#include "engine/world/Template.h"
#include "game/levelkit/boosts/Boost.h"

namespace Solitaire
{
// Hammers knock open cards off before play begins.
class AutomatchBoost : public Boost
{
public:
    void Use() override;
    bool IsDone() override;

private:
    Asset<Template> _hammerPrefab;
    int _automatchCount = 2;
    // Filled by Use; before that IsDone has nothing to wait for and returns true.
    std::vector<Ref<Card>> _cards;

    void ChooseCards();

    FIELDS_OF(Boost, _hammerPrefab, _automatchCount)
};

class ExtraCardsBoost : public Boost
{
public:
    static constexpr int EXTRA_CARDS = 5;

    void Use() override;
    bool IsDone() override { return true; }

private:
    Ref<Object> _textParent;

    FIELDS_OF(Boost, _textParent)
};

// Anything fits on the first card.
class WildCardBoost : public Boost
{
public:
    void Use() override;
    bool IsDone() override { return true; }

private:
    FIELDS_OF(Boost)
};
}
