/*
 * Fires powerups through the PowerupsFactory, alone or as a pair. FindComboType looks a pair up in
 * the combo list, and its ComboType selects the case in FireCombo. A pair that is not listed gives
 * NONE, which fires nothing.
 */
#include "MatchHandler.h"

#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/powerups/PowerupsFactory.h"

#include <algorithm>

namespace Match3
{
ComboType MatchHandler::FindComboType(const PowerupPair& usedPair) const
{
    const auto found = std::ranges::find(_comboPatterns, usedPair, &ComboPattern::_powerupPair);
    return found == _comboPatterns.end() ? ComboType::NONE : found->_comboType;
}

void MatchHandler::FireAlone(const Tile& powerTile, PieceType discoColor)
{
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    const BoardPos pos = powerTile.BoardPos;
    // The tile must still hold its piece, which is read without a check. A piece that is no
    // powerup fires nothing.
    switch (powerTile.Piece->GetPieceType())
    {
    case PieceType::ROCKET_VERTICAL: return factory.CreateVerticalRocket(pos, nullptr, false);
    case PieceType::ROCKET_HORIZONTAL: return factory.CreateHorizontalRocket(pos, nullptr, false);
    case PieceType::BOMB: return factory.CreateBomb(pos, false, false);
    case PieceType::HELICOPTER: return factory.CreateHelicopter(pos, PieceType::NONE, true, 0);
    case PieceType::DISCO: return factory.CreateDisco(pos, discoColor, PieceType::NONE, nullptr);
    default: return;
    }
}

void MatchHandler::FireCombo(ComboType comboType, Tile& powerTile, PieceType partner, BoardPos partnerPos,
                             PieceType discoColor)
{
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    const BoardPos pos = powerTile.BoardPos;
    // Either piece of a pair may be the partner. A bomb on the tile with a helicopter as partner
    // gives BOMB, and so does the reverse.
    const auto otherThan = [&](PieceType type) { return partner == type ? powerTile.Piece->GetPieceType() : partner; };

    switch (comboType)
    {
    // One rocket each way, whichever way the two that were combined pointed.
    case ComboType::DOUBLE_ROCKET:
        factory.CreateVerticalRocket(pos, nullptr, false);
        factory.CreateHorizontalRocket(pos, nullptr, false);
        break;
    case ComboType::DOUBLE_BOMB: factory.CreateBomb(pos, true, false); break;
    case ComboType::DOUBLE_HELICOPTER:
        // Three helicopters numbered 1 to 3, of which only the first gets true. A lone one gets
        // true and 0.
        for (unsigned place = 1; place <= 3; ++place)
            factory.CreateHelicopter(pos, PieceType::NONE, place == 1, place);
        break;
    case ComboType::ROCKET_BOMB: factory.CreateRocketBomb(powerTile, partner, partnerPos); break;
    case ComboType::HELICOPTER_FERRY: factory.CreateHelicopter(pos, otherThan(PieceType::HELICOPTER), true, 0); break;
    case ComboType::DISCO_COMBO: factory.CreateDisco(pos, discoColor, otherThan(PieceType::DISCO), nullptr); break;
    case ComboType::DOUBLE_DISCO: factory.CreateDiscoBomb(pos); break;
    case ComboType::NONE: break;
    }
}
}
