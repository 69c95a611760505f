#pragma once

#include "engine/world/Component.h"

namespace Match3
{
class Tile;

// Knows whether the player still has a move, and deals the pieces anew.
class NoMovesRemainingCalculator : public Component
{
public:
    static inline Ref<NoMovesRemainingCalculator> Instance;

    virtual bool HasMovesRemaining() = 0;
    virtual void Shuffle(int maxShuffles, bool allowAutomatches, bool allowSpecialPieces, bool didReplacement) = 0;
    virtual bool NeedsReshuffle() = 0;

    void OnCreated() override { Instance = this; }

protected:
    static constexpr int MAX_SHUFFLES = 100;

    static bool IsEverythingAtRest();
    // Colours and powerups that stand on the board; coins where special pieces are allowed.
    static std::vector<Ref<Tile>> GetTilesToDeal(bool allowSpecialPieces);
    static void Shuffle(bool allowSpecialPieces); // one random deal; nothing is seen of it yet
    static void OnValidShuffleFound();            // the pieces glide to where they were dealt
};
}
