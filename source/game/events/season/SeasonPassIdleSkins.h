/*
 * Describes which skins a season shows, at which places and which way their pictures look, as
 * plain data that the idle skinners read. One structure names a skin directly together with its
 * places. The other points to a step whose pass rewards contain the skin. The directions let the
 * skinners turn a picture towards the middle of the screen.
 */
#pragma once

#include "engine/core/Fields.h"

#include <string>
#include <vector>

// Skins of the companion game that a season gives away, and where on the screens it shows them.
namespace Common
{
enum class IdleSkinLocation
{
    NONE = -1,
    ICON,
    HEADER,
    STARTING_DIALOG_LEFT,
    STARTING_DIALOG_RIGHT,
    STARTING_DIALOG_CENTER,
    STARTING_DIALOG_BEHIND,
    EVENT_DIALOG_LEFT,
    EVENT_DIALOG_RIGHT,
    PREMIUM_DIALOG_SLOT_1,
    PREMIUM_DIALOG_SLOT_2,
    // The offers start here. SeasonPassIdleSkinSkinner treats every value from this one on as an
    // offer, so places outside offers have to stay above it.
    MOVES_LEFT,
    MOVES_RIGHT,
    SHOP_LEFT,
    SHOP_RIGHT
};
NAMES(IdleSkinLocation, NONE, ICON, HEADER, STARTING_DIALOG_LEFT, STARTING_DIALOG_RIGHT, STARTING_DIALOG_CENTER,
      STARTING_DIALOG_BEHIND, EVENT_DIALOG_LEFT, EVENT_DIALOG_RIGHT, PREMIUM_DIALOG_SLOT_1, PREMIUM_DIALOG_SLOT_2,
      MOVES_LEFT, MOVES_RIGHT, SHOP_LEFT, SHOP_RIGHT)

// Where a picture looks.
enum class FullIconAssetDirection
{
    RIGHT,
    LEFT,
    STATIC // straight ahead
};
NAMES(FullIconAssetDirection, RIGHT, LEFT, STATIC)

enum class CloseupIconAssetDirection
{
    // Makes small places use the full picture, moved by the skinner's height adjustment.
    DO_NOT_USE_CLOSEUP = -1,
    RIGHT,
    LEFT,
    STATIC
};
NAMES(CloseupIconAssetDirection, DO_NOT_USE_CLOSEUP, RIGHT, LEFT, STATIC)

struct SeasonPassIdleSkinSkinningData
{
    std::string IdleBusinessName;
    std::string IdleDecorationName;
    std::string IdleSkinName;
    FullIconAssetDirection FullIconDirection = FullIconAssetDirection::RIGHT;
    CloseupIconAssetDirection CloseupIconDirection = CloseupIconAssetDirection::RIGHT;
    // One skin may appear at several places. Where two skins name the same one, the earlier skin
    // in the season's list is shown.
    std::vector<IdleSkinLocation> SkinLocations;
    FIELDS(IdleBusinessName, IdleDecorationName, IdleSkinName, FullIconDirection, CloseupIconDirection, SkinLocations)
};

// Offers of the pass that show a skin from one of its steps.
enum class IdleSkinTileLocation
{
    MOVES_LEFT,
    MOVES_RIGHT,
    SHOP_LEFT,
    SHOP_RIGHT
};
NAMES(IdleSkinTileLocation, MOVES_LEFT, MOVES_RIGHT, SHOP_LEFT, SHOP_RIGHT)

enum class IdleSkinAssetDirection
{
    RIGHT,
    LEFT,
    STATIC
};
NAMES(IdleSkinAssetDirection, RIGHT, LEFT, STATIC)

struct SeasonPassIdleTileSkinningData
{
    IdleSkinTileLocation TileLocation = IdleSkinTileLocation::MOVES_LEFT;
    IdleSkinAssetDirection AssetDirection = IdleSkinAssetDirection::RIGHT;
    // Counted from 0, so the default means the first step. An index outside the season's steps
    // shows nothing.
    int IdleSkinVIPStepIndex = 0;
    FIELDS(TileLocation, AssetDirection, IdleSkinVIPStepIndex)
};
}
