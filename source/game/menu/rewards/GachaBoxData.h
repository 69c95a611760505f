/*
 * Describes the looks of reward chests as content data. A library holds sets found by key, a set
 * holds one entry per tier, and an entry holds the pictures of its parts along with a template and
 * an animator. Lookups go down the same way and give null or an empty asset on a miss.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

class Image;

namespace Common
{
enum class ChestRewardType
{
    None,
    Free,
    Bronze,
    Silver,
    Gold,
    Legendary
};
// Keep in step with the enum above: a new tier needs its name here too.
NAMES(ChestRewardType, None, Free, Bronze, Silver, Gold, Legendary)

enum class GachaBoxVisualPieceType
{
    OPEN,
    CLOSED,
    TOP_CLOSED,
    TOP_OPEN_INSIDE,
    TOP_OPEN_OUTSIDE,
    BOT_INSIDE,
    BOT_OUTSIDE
};
NAMES(GachaBoxVisualPieceType, OPEN, CLOSED, TOP_CLOSED, TOP_OPEN_INSIDE, TOP_OPEN_OUTSIDE, BOT_INSIDE, BOT_OUTSIDE)

struct GachaBoxVisualPieceInfo
{
    // An entry that names no part counts as OPEN.
    GachaBoxVisualPieceType VisualPieceType = GachaBoxVisualPieceType::OPEN;
    Asset<Picture> Sprite;
    FIELDS(VisualPieceType, Sprite)
};

// How the chest of one tier looks.
struct GachaBoxComponents
{
    ChestRewardType Type = ChestRewardType::None;
    std::vector<GachaBoxVisualPieceInfo> Visuals;
    Asset<Template> Prefab;
    Asset<AnimatorData> AnimatorOverrideController;
    FIELDS(Type, Visuals, Prefab, AnimatorOverrideController)

    Asset<Picture> GetPieceVisual(GachaBoxVisualPieceType pieceType) const; // none when there is none
};

// One style of chests across the tiers.
struct GachaBoxComponentSet
{
    std::string SetKey; // compared whatever the case
    std::vector<GachaBoxComponents> GachaBoxData;
    FIELDS(SetKey, GachaBoxData)

    const GachaBoxComponents* GetGachaComponents(ChestRewardType type) const;
};

struct GachaBoxComponentLibraryScriptableObject
{
    std::vector<GachaBoxComponentSet> GachaBoxComponentSets;
    FIELDS(GachaBoxComponentSets)
};
}
SETTINGS_ASSET(Common::GachaBoxComponentLibraryScriptableObject)
