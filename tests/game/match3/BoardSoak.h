/*
 * Gives tests with random levels a way to play on while watching the board. Play steps and checks
 * each frame, Settle waits for rest and describes the board if something failed, and
 * ExpectAgreement makes the stricter checks that hold only on a resting board. A derived test
 * loads its level first, since all of them read the current board.
 */
#pragma once

#include "BoardTest.h"

#include "game/common/states/StateMachine.h"

namespace Match3
{
// Many random levels, at any instant of which pieces and tiles must agree.
class BoardSoak : public BoardTest
{
protected:
    using BoardTest::BoardTest;

    static void Play(int frames)
    {
        // Stops at the first failure, so the report shows the board close to the moment it went
        // wrong.
        for (int frame = 0; frame < frames && !HasFailure(); ++frame)
        {
            Step();
            for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
                if (const Piece* piece = tile->Piece; piece && !piece->Tile)
                    ADD_FAILURE() << fmt::format("({}, {}) names a lost {} in {}", tile->BoardPos.X, tile->BoardPos.Y,
                                                 NameOf(piece->GetPieceType()),
                                                 piece->GetStateMachine().CurrentState->GetType().ShortName);
        }
    }

    static void Settle()
    {
        for (int frame = 0; frame < 3000 && !GetBoard().IsBoardAtRest(true) && !HasFailure(); ++frame)
            Play(1);
        // Takes no step if the board already rests. Otherwise it adds the failure that leads to
        // the report below.
        StepUntilRest(1);
        if (!HasFailure())
            return;
        const BoardView& view = *GetBoard().BoardView;
        std::string report =
            fmt::format("firing {} {}, forming {}, exploding {}\n", view.FiringNonDiscoPowerups(),
                        view.FiringDiscoPowerups(), view.FormingPowerups(), view.HasExplodingObstacles());
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (const Piece* piece = tile->Piece; piece && !piece->IsAtRest())
                report +=
                    fmt::format("({}, {}) {}: {}\n", tile->BoardPos.X, tile->BoardPos.Y, NameOf(piece->GetPieceType()),
                                piece->GetStateMachine().CurrentState->GetType().ShortName);
            else if (!piece && !tile->IsMissingTile)
                report += fmt::format("({}, {}) is empty{}{}\n", tile->BoardPos.X, tile->BoardPos.Y,
                                      tile->IsClaimedByFlyingGem ? ", something flies there" : "",
                                      tile->IsClaimedBySpawningGem ? ", something is to drop there" : "");
        // Goes through the pieces of the world, not the tiles, to find those that no tile leads
        // to.
        for (const Piece* piece : World::All<Piece>())
            if (!piece->Tile || piece->Tile->Piece != piece || piece->Tile->IsMissingTile)
                report += fmt::format("{} {} stands apart\n", NameOf(piece->GetPieceType()),
                                      piece->GetStateMachine().CurrentState->GetType().ShortName);
        // Draws the top row first, because y grows upwards. The first sign that fits wins: - for
        // no tile, # for a blocking obstacle, o for a piece and . for an empty place.
        for (int y = GetBoard().Height - 1; y >= 0; --y)
        {
            for (int x = 0; x < GetBoard().Width; ++x)
            {
                const Tile& tile = At(x, y);
                report += tile.IsMissingTile ? '-' : tile.ObstacleBlocksFalling() ? '#' : tile.Piece ? 'o' : '.';
            }
            report += "\n";
        }
        FAIL() << report;
    }

    // Each piece is named by its own tile, and nobody else is left on the board.
    static void ExpectAgreement()
    {
        EXPECT_FALSE(GetBoard().BoardView->HasFiringPowerups());
        EXPECT_FALSE(GetBoard().BoardView->FormingPowerups());
        for (const Piece* piece : World::All<Piece>())
        {
            // Pieces without a tile or still on their way in need not agree yet.
            if (!piece->Tile || piece->IsSpawningOrServing())
                continue;
            EXPECT_EQ(piece->Tile->Piece, piece)
                << NameOf(piece->GetPieceType()) << " in " << piece->GetStateMachine().CurrentState->GetType().ShortName
                << " at " << piece->Tile->GetObject().Name;
            EXPECT_TRUE(piece->IsAtRest()) << piece->Tile->GetObject().Name << " holds a piece in "
                                           << piece->GetStateMachine().CurrentState->GetType().ShortName;
            const Vector2 rest = GetBoard().BoardView->GetTileRestPos(piece->Tile->BoardPos);
            EXPECT_LT(Distance(piece->GetObject().GetLocalPosition(), rest), 0.001f);
            EXPECT_NE(piece->GetPieceType(), PieceType::NONE) << piece->Tile->GetObject().Name;
        }
    }
};
}
