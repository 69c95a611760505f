#pragma once

#include "engine/world/Template.h"

namespace Match3
{
class Tile;

// Knows whether the player still has a move, and deals the pieces anew. What a move is, is up to the mode.
class NoMovesRemainingCalculator : public Component
{
public:
    static inline Ref<NoMovesRemainingCalculator> Instance;

    virtual bool HasMovesRemaining() = 0;
    bool NeedsReshuffle();
    void Reshuffle(int maxShuffles); // then, and says so
    // Where no deal will do, some pieces change their colour.
    void Shuffle(int maxShuffles, bool allowAutomatches, bool allowSpecialPieces, bool didReplacement);

    void OnCreated() override { Instance = this; }

protected:
    // May the player see this deal?
    virtual bool IsAcceptable(bool /*allowAutomatches*/) { return HasMovesRemaining(); }
    // The last resort: colours a few pieces so that there is one.
    virtual bool BuildMove(bool allowAutomatches, bool allowSpecialPieces) = 0;

    // Colours and powerups that stand on the board; coins where special pieces are allowed.
    static std::vector<Ref<Tile>> GetTilesToDeal(bool allowSpecialPieces);

private:
    Asset<Template> _notice;
    std::size_t _hopelessBoard = 0; // nothing to be done until it changes

    static bool IsEverythingAtRest();
    static void Shuffle(bool allowSpecialPieces); // one random deal; nothing is seen of it yet
    static void ReplacePieces(bool allowSpecialPieces);
    static void OnValidShuffleFound(); // the pieces glide to where they were dealt
    static std::size_t DescribeBoard();

protected:
    FIELDS(_notice)
};
}
