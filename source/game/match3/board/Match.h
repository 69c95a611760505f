#pragma once

#include "engine/core/Fields.h"
#include "game/match3/pieces/PieceType.h"

#include <memory>
#include <optional>
#include <vector>

namespace Match3
{
class Tile;

enum class MatchType
{
    NONE,
    NORMAL,
    ROCKET_VERTICAL,
    ROCKET_HORIZONTAL,
    HELICOPTER,
    BOMB,
    DISCO,
    POWERUP_USED
};
NAMES(MatchType, NONE, NORMAL, ROCKET_VERTICAL, ROCKET_HORIZONTAL, HELICOPTER, BOMB, DISCO, POWERUP_USED)

// Tiles that go together. Its pieces, and the obstacles beside it, share it to know what has already counted.
class Match : public Referable
{
public:
    Match3::MatchType MyMatchType = Match3::MatchType::NONE;
    std::vector<Ref<Tile>> Tiles;

    // Takes over the tiles that are new to it; its type stays.
    void Combine(const Match& other);
    bool Contains(const Tile& tile) const;
    // That of its first piece; a disco ball's is the one it was swapped with. None when no piece is left on its tiles.
    std::optional<PieceType> GetColor() const;
    // The ones that form a powerup.
    static constexpr bool IsBurstMatchType(MatchType type)
    {
        return type >= MatchType::ROCKET_VERTICAL && type <= MatchType::DISCO;
    }
};

// A match lives as long as someone remembers it.
using SharedMatch = std::shared_ptr<Match>;
}
