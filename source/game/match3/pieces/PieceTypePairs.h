/*
 * Holds plain records that components keep in lists and fill from their fields. Two of them bring
 * their own lookup, a linear search by piece type in which the first match wins, so a second entry
 * for the same type is never found.
 */
#pragma once

#include "PieceType.h"
#include "engine/drawing/Color.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"

#include <algorithm>

// Small tables of content: something for each kind or colour of piece.
namespace Match3
{
struct PieceTypeSpritePair
{
    PieceType _pieceType = PieceType::NONE;
    Asset<Picture> _sprite;

    // The pointer leads into the caller's list: it holds until that list changes or goes, and is
    // null when the type isn't listed.
    static const PieceTypeSpritePair* GetPairFromList(PieceType color, const std::vector<PieceTypeSpritePair>& pairs)
    {
        const auto found = std::ranges::find(pairs, color, &PieceTypeSpritePair::_pieceType);
        return found == pairs.end() ? nullptr : &*found;
    }
    FIELDS(_pieceType, _sprite)
};

struct PieceTypeGameObjectPair
{
    // The member hides the enum of the same name inside the struct, so the type needs its Match3::
    // here.
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    Asset<Template> GameObject;

    static const PieceTypeGameObjectPair* GetPairFromList(Match3::PieceType color,
                                                          const std::vector<PieceTypeGameObjectPair>& pairs)
    {
        const auto found = std::ranges::find(pairs, color, &PieceTypeGameObjectPair::PieceType);
        return found == pairs.end() ? nullptr : &*found;
    }
    // Makes the one for this colour, where there is one.
    static void Create(const std::vector<PieceTypeGameObjectPair>& pairs, Match3::PieceType color, Vector2 position)
    {
        // An entry may be there with no template set, which is passed over just like a missing
        // entry.
        if (const auto* pair = GetPairFromList(color, pairs); pair && pair->GameObject)
            Object::Create(*pair->GameObject, position);
    }
    FIELDS(PieceType, GameObject)
};

struct PieceTypePrefabParentSet
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    Asset<Template> Prefab;
    Ref<Object> TargetParent;
    FIELDS(PieceType, Prefab, TargetParent)
};

struct PieceTypeColorPair
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    ::Color Color;
    FIELDS(PieceType, Color)
};

struct PieceTypeValuePair
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    int Value = 0;
    FIELDS(PieceType, Value)
};
}
