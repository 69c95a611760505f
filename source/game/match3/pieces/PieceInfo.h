#pragma once

#include "PieceType.h"

#include <optional>
#include <string>
#include <vector>

namespace Match3
{
// Names one kind of piece. Two infos are the same kind when type and colour agree, whatever else they say.
struct PieceInfo
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    Match3::PieceType ColorType = Match3::PieceType::NONE;
    int StartState = 0;                    // its meaning belongs to the piece's variant
    std::vector<std::string> ExtraDetails; // free settings of the variant

    PieceInfo() = default;
    explicit PieceInfo(Match3::PieceType type, Match3::PieceType color = Match3::PieceType::NONE, int startState = 0,
                       std::vector<std::string> details = {})
        : PieceType(type), ColorType(color), StartState(startState), ExtraDetails(std::move(details))
    {
    }

    bool operator==(const PieceInfo& other) const
    {
        return PieceType == other.PieceType && ColorType == other.ColorType;
    }
    std::string Print() const; // "VASE,NONE,0"

    FIELDS(PieceType, ColorType, StartState, ExtraDetails)
};

// Makes PieceInfo a key of hashed maps. As for ==, only its type and colour count.
struct PieceInfoHash
{
    std::size_t operator()(const PieceInfo& info) const
    {
        return static_cast<std::size_t>(info.PieceType) ^ static_cast<std::size_t>(info.ColorType);
    }
};
}
