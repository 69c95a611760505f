/*
 * Picks the pictures for the four quarters of a tile by which of its eight neighbours are the
 * same. BuildTileQuad8Directions turns the neighbours into one number per quarter; BuildSector
 * looks that number up in the settings and dresses the quarter's renderer and mask. The segment
 * type found is kept for GetQuadSegmentType until HideAllSectors clears it.
 */
#include "SpriteAutotiler.h"

#include "engine/drawing/SpriteRenderer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::SpriteAutotiler)

namespace Common
{
namespace
{
using Sector = SpriteAutotiler::TileQuadSector;
constexpr std::array Sectors{Sector::UP_LEFT, Sector::UP_RIGHT, Sector::BOT_LEFT, Sector::BOT_RIGHT};
}

const AutoTileQuadData* AutoTileMetaDataScriptableObject::GetQuadData(SpriteAutotiler::TileQuadSector sector) const
{
    // The first entry for a sector wins. The pointer leads into TileMetaData, so it holds only
    // while that list is unchanged.
    const auto found = std::ranges::find(TileMetaData, sector, &AutoTileQuadData::QuadSector);
    return found == TileMetaData.end() ? nullptr : &*found;
}

void SpriteAutotiler::BuildTileQuad8Directions(const Neighbours& n)
{
    const auto bit = [](bool isSame, int value) { return isSame ? value : 0; };
    const int left = bit(n[0][1], LEFT);
    const int right = bit(n[2][1], RIGHT);
    const int up = bit(n[1][2], UP);
    const int down = bit(n[1][0], BOT);
    // A quarter sees just the three neighbours at its corner. With left and up the same but not
    // the diagonal, UP_LEFT gets 8 + 64 = 72; with the diagonal too, 104.
    BuildSector(left + bit(n[0][2], UP_LEFT) + up, Sector::UP_LEFT);
    BuildSector(right + up + bit(n[2][2], UP_RIGHT), Sector::UP_RIGHT);
    BuildSector(bit(n[0][0], BOT_LEFT) + down + left, Sector::BOT_LEFT);
    BuildSector(down + bit(n[2][0], BOT_RIGHT) + right, Sector::BOT_RIGHT);
}

void SpriteAutotiler::BuildSector(int mask, TileQuadSector sector)
{
    const AutoTileQuadData* quad = _autotileMetaData ? _autotileMetaData->GetQuadData(sector) : nullptr;
    SpriteRenderer* renderer = GetRenderer(sector);
    if (!quad || !renderer)
        return;
    const auto segment =
        std::ranges::find_if(quad->SectorMetaData, [mask](const AutoTileMetaData& one)
                             { return std::ranges::find(one.DirectionalValues, mask) != one.DirectionalValues.end(); });
    // No piece is listed for this number: the quarter goes blank rather than keep an earlier
    // picture.
    if (segment == quad->SectorMetaData.end())
        return Empty(sector);

    renderer->Sprite = segment->SpriteSegment;
    renderer->FlipX = segment->FlipX;
    renderer->FlipY = segment->FlipY;
    renderer->GetObject().SetLocalRotation(segment->Rotation);
    if (Object* clip = GetMask(sector))
        clip->SetActive(segment->EnableMask);
    _segmentTypeData[sector] = segment->SegmentType;
}

void SpriteAutotiler::HideAllSectors()
{
    _segmentTypeData.clear();
    for (const TileQuadSector sector : Sectors)
        Empty(sector);
}

void SpriteAutotiler::Empty(TileQuadSector sector)
{
    if (SpriteRenderer* renderer = GetRenderer(sector))
        renderer->Sprite = {};
    if (Object* clip = GetMask(sector))
        clip->SetActive(false);
}

SpriteAutotiler::SegmentType SpriteAutotiler::GetQuadSegmentType(TileQuadSector sector) const
{
    const auto found = _segmentTypeData.find(sector);
    return found == _segmentTypeData.end() ? SegmentType::NONE : found->second;
}

SpriteRenderer* SpriteAutotiler::GetRenderer(TileQuadSector sector) const
{
    // The order must follow TileQuadSector: UP_LEFT is 1 and takes index 0. NONE is 0 and would
    // give -1, so it is answered apart.
    const std::array renderers{_upperLeftRend, _upperRightRend, _botLeftRend, _botRightRend};
    return sector == TileQuadSector::NONE ? nullptr : renderers[static_cast<int>(sector) - 1].Get();
}

Object* SpriteAutotiler::GetMask(TileQuadSector sector) const
{
    const std::array masks{_upperLeftMask, _upperRightMask, _botLeftMask, _botRightMask};
    return sector == TileQuadSector::NONE ? nullptr : masks[static_cast<int>(sector) - 1].Get();
}
}
