#pragma once

#include "WorldTest.h"

#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"

#include <fstream>

namespace Match3
{
// Plays a level in its real scene, without a window.
class BoardTest : public WorldTest
{
protected:
    ~BoardTest() override
    {
        Common::LoadLevelConfig::UseFile("Match3", "");
        std::filesystem::remove(LevelFile());
    }

    static std::filesystem::path LevelFile()
    {
        return std::filesystem::temp_directory_path() / fmt::format("board-test-{}.json", getpid());
    }

    void Load(const std::string& level)
    {
        std::ofstream(LevelFile()) << level;
        Common::LoadLevelConfig::UseFile("Match3", LevelFile());
        if (!CoreKit::GameModeRuntimeManager::Instance)
            Object::Create("Runtime").Add<CoreKit::GameModeRuntimeManager>();
        World::LoadScene("Match3", SceneMode::Single);
        for (int frame = 0; frame < 60 && !(GameModeBase::Instance && GameModeBase::Instance->IsLoaded); ++frame)
            Step();
        ASSERT_TRUE(GameModeBase::Instance && GameModeBase::Instance->IsLoaded);
        Step();
    }

    static Board& GetBoard() { return *Board::Instance; }
    static Tile& At(int x, int y) { return *GetBoard().GetTile(x, y); }
    static void Remove(int x, int y)
    {
        Piece& piece = *At(x, y).Piece;
        piece.LeaveTiles();
        piece.GetObject().Destroy();
    }
    // How many frames it takes; fails when it never happens.
    static int StepUntilRest(int atMost = 1200)
    {
        for (int frame = 0; frame < atMost; ++frame)
        {
            if (GetBoard().IsBoardAtRest())
                return frame;
            Step();
        }
        ADD_FAILURE() << "the board never comes to rest";
        return atMost;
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
            const Vector2 rest = GetBoard().BoardView->GetTileRestPos(piece->Tile->BoardPos);
            EXPECT_LT(Distance(place, rest), 0.001f) << tile->GetObject().Name;
        }
    }
};
}
