/*
 * Declares the edge drawing for one tile and the settings it reads. The settings nest: the asset
 * holds entries for quarters, each entry a list of pieces, each piece the neighbour sums it fits.
 * The tile finds the quarter's entry, then the piece for its sum, and shows that. The asset is
 * declared ahead of the class and defined after it, since its parts use the class's enums.
 */
#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <array>

class SpriteRenderer;

namespace Common
{
struct AutoTileMetaDataScriptableObject;

// Draws the edge of an area on one tile, in four quarters. Each looks at its three neighbours and takes the piece of edge
// that its settings name for them.
class SpriteAutotiler : public Component
{
public:
    // One bit per neighbour, so a sum names exactly one set of them: 72 can only be LEFT + UP. The
    // settings store such sums, so a changed value would make existing ones mean other neighbours.
    enum DirectionalValues
    {
        BOT_LEFT = 1,
        BOT = 2,
        BOT_RIGHT = 4,
        LEFT = 8,
        RIGHT = 16,
        UP_LEFT = 32,
        UP = 64,
        UP_RIGHT = 128
    };
    enum class TileQuadSector
    {
        NONE,
        UP_LEFT,
        UP_RIGHT,
        BOT_LEFT,
        BOT_RIGHT
    };
    enum class SegmentType
    {
        NONE,
        INNER,
        OUTER,
        STRAIGHT
    };
    // [column][row], from the lower left; [1][1] is the tile itself.
    using Neighbours = std::array<std::array<bool, 3>, 3>;

    void BuildTileQuad8Directions(const Neighbours& neighbours);
    void BuildSector(int mask, TileQuadSector sector);
    void HideAllSectors();
    SegmentType GetQuadSegmentType(TileQuadSector sector) const;

private:
    Asset<AutoTileMetaDataScriptableObject> _autotileMetaData;
    Ref<SpriteRenderer> _upperLeftRend;
    Ref<SpriteRenderer> _upperRightRend;
    Ref<SpriteRenderer> _botLeftRend;
    Ref<SpriteRenderer> _botRightRend;
    Ref<Object> _upperLeftMask;
    Ref<Object> _upperRightMask;
    Ref<Object> _botLeftMask;
    Ref<Object> _botRightMask;
    // Holds the quarters that were given a piece; one that is absent reads as NONE.
    std::map<TileQuadSector, SegmentType> _segmentTypeData;

    SpriteRenderer* GetRenderer(TileQuadSector sector) const;
    Object* GetMask(TileQuadSector sector) const;
    void Empty(TileQuadSector sector);

    FIELDS(_autotileMetaData, _upperLeftRend, _upperRightRend, _botLeftRend, _botRightRend, _upperLeftMask,
           _upperRightMask, _botLeftMask, _botRightMask)
};
NAMES(SpriteAutotiler::TileQuadSector, NONE, UP_LEFT, UP_RIGHT, BOT_LEFT, BOT_RIGHT)
NAMES(SpriteAutotiler::SegmentType, NONE, INNER, OUTER, STRAIGHT)

// One piece of edge, and the neighbours that it is for: sums of DirectionalValues.
struct AutoTileMetaData
{
    // For UP_LEFT, BuildTileQuad8Directions asks only for sums of 8, 32 and 64, from 0 to 104. 0
    // has to be listed too if a corner without like neighbours is to show an edge. A sum listed in
    // two pieces goes to the first.
    std::vector<int> DirectionalValues;
    SpriteAutotiler::SegmentType SegmentType = SpriteAutotiler::SegmentType::NONE;
    Asset<Picture> SpriteSegment;
    float Rotation = 0;
    // False also switches off a mask that the quarter's previous piece had on.
    bool EnableMask = false;
    bool FlipX = false;
    bool FlipY = false;
    FIELDS(DirectionalValues, SegmentType, SpriteSegment, Rotation, EnableMask, FlipX, FlipY)
};

struct AutoTileQuadData
{
    SpriteAutotiler::TileQuadSector QuadSector = SpriteAutotiler::TileQuadSector::NONE;
    std::vector<AutoTileMetaData> SectorMetaData;
    FIELDS(QuadSector, SectorMetaData)
};

struct AutoTileMetaDataScriptableObject
{
    std::vector<AutoTileQuadData> TileMetaData;
    FIELDS(TileMetaData)

    const AutoTileQuadData* GetQuadData(SpriteAutotiler::TileQuadSector sector) const;
};
}
SETTINGS_ASSET(Common::AutoTileMetaDataScriptableObject)
