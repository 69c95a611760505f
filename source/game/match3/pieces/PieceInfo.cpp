/*
 * Writes type, colour and start state, leaving the extra details out.
 */
#include "PieceInfo.h"

#include <fmt/format.h>

namespace Match3
{
std::string PieceInfo::Print() const
{
    return fmt::format("{},{},{}", NameOf(PieceType), NameOf(ColorType), StartState);
}
}
