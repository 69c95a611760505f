#pragma once

#include "PieceType.h"
#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/obstacles/HitRecord.h"

namespace Match3
{
class Piece;
class VariantExplodeAnimationSystem;

// What makes a kind of piece different: how it moves, what hits it and how it goes. A piece has one below it for each
// kind that it can become, and only the one of its type is active. A new kind is a class of its own where the rules
// below don't say it all, and an object in the piece's template.
class PieceVariant : public Component
{
public:
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    Ref<Match3::Piece> Piece;
    bool FallsDiagonally = true;
    bool MatchOnAdjacent = false; // a match on a neighbouring tile breaks it
    bool IsSwipable = true;
    int HitsRemaining = 1;

    int GetWidth() const { return _width; }
    int GetHeight() const { return _height; }
    const std::vector<BoardPos>& GetPieceShapeOffsets() const { return _pieceShape; }

    void OnCreated() override;
    virtual void SetExtraDetails(int /*startState*/, const std::vector<std::string>& /*extraDetails*/) {}
    virtual void OnSelected() {} // the piece has become this kind
    // Does this hit finish the piece? Match hits have no source, powerup hits no match.
    virtual bool OnMatched(int /*numHits*/, Referable* /*source*/, const SharedMatch& /*match*/) { return true; }
    virtual bool IsValidMatch(Match3::PieceType /*matchedColor*/) const { return true; }
    virtual bool CanBeHit() const { return true; }
    virtual bool DoesDevalueHelicopterMultiTarget() const { return true; }
    virtual bool HasBeenHit() const { return false; } // helicopters finish what is begun
    virtual VariantExplodeAnimationSystem* GetVariantExplodeAnimationSystem() { return nullptr; }
    virtual void OnHit() {}
    virtual void OnSwapped(bool /*forceSwap*/) {}
    virtual void OnReachedRest() {}
    virtual void OnFalling() {}

protected:
    enum class RocketBombHitStatus
    {
        HIT,
        NO_HIT,
        NOT // no rocket of a rocket-bomb combination
    };
    static constexpr int ROCKET_BOMB_COMBO_HIT_LIMIT = 2;

    // For kinds that count their hits: does this one count? Each source does once, each match too.
    bool AllowsHit(Referable* source, const SharedMatch& match);
    RocketBombHitStatus HandleRocketBombHits(Referable* source);
    bool DefaultCheckForAllowHit(Referable* source) { return _hitters.Allow(source); }
    bool IsAdjacent(BoardPos origin) const; // or on it

    HitRecord _hitters;
    int _width = 1;
    int _height = 1;
    std::vector<BoardPos> _pieceShape{{0, 0}};

    FIELDS(PieceType, FallsDiagonally, MatchOnAdjacent, IsSwipable, HitsRemaining, _width, _height, _pieceShape)
};
}
