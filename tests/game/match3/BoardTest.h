/*
 * Loads a level from JSON text into its real scene and gives tests the means to step, look and
 * wait. Load writes the text to a temporary file, points the level loader at it and steps until
 * the game mode says it is loaded; LoadRows builds such a text from a picture of colours.
 * Everything else reads the static board instance, so a level must be loaded first.
 */
#pragma once

#include "WorldTest.h"

#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"

#include <filesystem>
#include <fstream>

namespace Match3
{
// Plays a level in its real scene, without a window.
class BoardTest : public WorldTest
{
protected:
    // The mode names both the level setting and the scene to load.
    explicit BoardTest(std::string mode = "Match3") : _mode(std::move(mode)) {}
    ~BoardTest() override
    {
        Common::LoadLevelConfig::UseFile(_mode, "");
        // Does no harm when the test never loaded a level: removing a file that is not there is no
        // error.
        std::filesystem::remove(LevelFile());
    }

    static std::filesystem::path LevelFile()
    {
        // The process id keeps test runs that go on side by side from writing the same file.
        // Within one process each Load overwrites it.
        return std::filesystem::temp_directory_path() / fmt::format("board-test-{}.json", getpid());
    }

    void Load(const std::string& level)
    {
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete before it is read.
        std::ofstream(LevelFile()) << level;
        Common::LoadLevelConfig::UseFile(_mode, LevelFile());
        if (!CoreKit::GameModeRuntimeManager::Instance)
            Object::Create("Runtime").Add<CoreKit::GameModeRuntimeManager>();
        World::LoadScene(_mode, SceneMode::Single);
        // The game mode may not exist in the first frames, so the instance is tested before its
        // flag. Gives up after 60 frames.
        for (int frame = 0; frame < 60 && !(GameModeBase::Instance && GameModeBase::Instance->IsLoaded); ++frame)
            Step();
        // On failure this leaves only Load. The calling test goes on unless it checks for itself.
        ASSERT_TRUE(GameModeBase::Instance && GameModeBase::Instance->IsLoaded);
        Step();
    }

    // Rows from the top, a letter for each colour. A dot is a piece that matches nothing around it.
    void LoadRows(const std::vector<std::string>& rows)
    {
        // The first row sets the width, so there must be at least one row and none may be shorter.
        const int height = static_cast<int>(rows.size());
        std::string pieces;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < std::ssize(rows[0]); ++x)
            {
                // The text starts at the top while y starts at the bottom, so the last row is y =
                // 0.
                const char letter = rows[height - 1 - y][x];
                // One step sideways moves on by one colour and one step up by two, so neighbours
                // differ: (1, 0) gets G, (2, 0) gets Y and (1, 1) gets P. Red is left out, so R in
                // a picture meets no filler of its colour.
                const char color = letter == '.' ? "BGYP"[(x + 2 * y) % 4] : letter;
                pieces += fmt::format(R"({}{{"PieceType": "{}", "PositionX": {}, "PositionY": {}}})",
                                      pieces.empty() ? "" : ",", NameOf(ColorOf(color)), x, y);
            }
        Load(fmt::format(R"({{"Width": {}, "Height": {}, "TotalMoves": 20, "SpecifiedPieces": [{}],
                              "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
                              "Goals": [{{"_goalType": 3, "_threshold": 1000}}]}})",
                         rows[0].size(), height, pieces));
    }

    static Board& GetBoard() { return *Board::Instance; }
    static Tile& At(int x, int y) { return *GetBoard().GetTile(x, y); }
    static void Remove(int x, int y)
    {
        // There must be a piece here. It lets go of its tiles before its object is destroyed.
        Piece& piece = *At(x, y).Piece;
        piece.LeaveTiles();
        piece.GetObject().Destroy();
    }
    // How many frames it takes; fails when it never happens.
    static int StepUntilRest(int atMost = 1200)
    {
        for (int frame = 0; frame < atMost; ++frame)
        {
            // Looks before it steps, so a board already at rest gives 0 and does not move.
            if (GetBoard().IsBoardAtRest())
                return frame;
            Step();
        }
        ADD_FAILURE() << "the board never comes to rest";
        return atMost;
    }
    // Past the board's entrance and whatever else keeps the player's hand off.
    static void StepUntilPlayersTurn()
    {
        const auto isHisTurn = []
        { return Match3::HandlePlayerClicks::Instance->IsAtRest() && GetBoard().IsBoardAtRest(); };
        for (int frame = 0; frame < 600 && !isHisTurn(); ++frame)
            Step();
        ASSERT_TRUE(Match3::HandlePlayerClicks::Instance->IsAtRest());
    }
    // Tiles and pieces name each other, and each piece is seen where it stands.
    static void ExpectFullAndInOrder()
    {
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
        {
            if (tile->IsMissingTile || tile->ObstacleBlocksFalling())
                continue;
            const Piece* piece = tile->Piece;
            ASSERT_TRUE(piece) << tile->GetObject().Name << " is empty";
            const Vector2 place = piece->GetObject().GetLocalPosition();
            // Measured against the tile that the piece names, which need not be the one being
            // looked at.
            const Vector2 rest = GetBoard().BoardView->GetTileRestPos(piece->Tile->BoardPos);
            EXPECT_LT(Distance(place, rest), 0.001f) << tile->GetObject().Name;
        }
    }

private:
    std::string _mode;

    static PieceType ColorOf(char letter)
    {
        for (const PieceType color : {PieceType::BLUE, PieceType::GREEN, PieceType::YELLOW, PieceType::RED})
            if (NameOf(color)[0] == letter)
                return color;
        // Any other letter becomes purple, P as well as a mistyped one.
        return PieceType::PURPLE;
    }
};
}
