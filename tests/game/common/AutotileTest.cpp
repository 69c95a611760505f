/*
 * Checks how a tile's four quarters choose their pictures from the tiles around it. One test lays
 * out neighbours as text and looks at the pictures, rotation and segment types that come out; the
 * other reads the settings of both looks and makes sure that no arrangement is left out or claimed
 * twice.
 */
#include "WorldTest.h"

#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/SpriteAutotiler.h"

using Common::SpriteAutotiler;
using Sector = SpriteAutotiler::TileQuadSector;
using Segment = SpriteAutotiler::SegmentType;

class AutotileTest : public WorldTest
{
protected:
    // A drawing of the three by three tiles around the one in question, from the top; '#' belongs to the area.
    static SpriteAutotiler::Neighbours Around(const std::array<std::string, 3>& rows)
    {
        SpriteAutotiler::Neighbours neighbours{};
        // The first index runs from the left and the second from the bottom, while the text is
        // read from the top. So rows[0][1], the tile above, lands in neighbours[1][2].
        for (int row = 0; row < 3; ++row)
            for (int column = 0; column < 3; ++column)
                neighbours[column][2 - row] = rows[row][column] == '#';
        return neighbours;
    }
};

TEST_F(AutotileTest, EachQuarterShowsTheEdgeThatItsNeighboursLeave)
{
    Object& tile = Object::Create(*Template::Find("match3/autotile"));
    SpriteAutotiler& edge = *tile.Get<SpriteAutotiler>();
    // A quarter looks at its two sides and the corner between them. Upper left has all three, so
    // it is full; lower left lacks only the corner, so it is inner; both right quarters have a
    // neighbour above or below but none beside them, so they are straight.
    edge.BuildTileQuad8Directions(Around({"##.", //
                                          "##.", //
                                          ".#."}));
    const auto pictureOf = [&](const char* quarter)
    { return tile.FindChild(quarter)->Get<SpriteRenderer>()->Sprite.GetName(); };
    EXPECT_EQ(pictureOf("UpperLeft"), "board/jelly_full");
    EXPECT_EQ(pictureOf("LowerLeft"), "board/jelly_inner");
    EXPECT_EQ(pictureOf("UpperRight"), "board/jelly_straight");
    EXPECT_EQ(tile.FindChild("UpperRight")->GetLocalRotation(), -90); // the edge runs along the right side
    EXPECT_EQ(edge.GetQuadSegmentType(Sector::BOT_RIGHT), Segment::STRAIGHT);

    edge.BuildTileQuad8Directions(Around({"...", ".#.", "..."}));
    // With no neighbour on either side, a quarter is an outer corner.
    for (const Sector corner : {Sector::UP_LEFT, Sector::UP_RIGHT, Sector::BOT_LEFT, Sector::BOT_RIGHT})
        EXPECT_EQ(edge.GetQuadSegmentType(corner), Segment::OUTER);
}

TEST_F(AutotileTest, BothLooksCoverEveryWayNeighboursCanStand)
{
    for (const char* look : {"JellyTiles", "HintTiles"})
    {
        const auto* settings = AssetSource<Common::AutoTileMetaDataScriptableObject>::Find(look);
        ASSERT_TRUE(settings);
        for (const Common::AutoTileQuadData& quarter : settings->TileMetaData)
        {
            std::vector<int> masks;
            for (const Common::AutoTileMetaData& piece : quarter.SectorMetaData)
                masks.insert(masks.end(), piece.DirectionalValues.begin(), piece.DirectionalValues.end());
            // std::ranges::unique finds only equal values that stand side by side, hence the
            // sorting. It returns the surplus tail, which is empty when no mask occurs twice.
            std::ranges::sort(masks);
            EXPECT_EQ(std::ranges::unique(masks).size(), 0u);
            // Three neighbours, each there or not, make 2 x 2 x 2 = 8 masks for a quarter.
            EXPECT_EQ(masks.size(), 8u) << look << " " << NameOf(quarter.QuadSector);
        }
    }
}
