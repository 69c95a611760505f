#include "BoardTest.h"
#include "TemporaryFolder.h"

#include "engine/core/Assets.h"
#include "engine/world/Template.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/powerups/PowerupsFactory.h"
#include "game/match3/session/Match3GameSettings.h"

namespace Match3
{
namespace
{
// A kind of obstacle as somebody would add it: this class, a template, and an entry in the settings.
class Trunk : public Obstacle
{
public:
    static constexpr GoalType Goal = GoalType::SAFE;
    bool IsAloof = false;

    void SetObstacleType(ObstacleType obstacle) override
    {
        Obstacle::SetObstacleType(obstacle);
        CreateHelpers(GetObject());
    }
    bool BlocksFalling() const override { return true; }
    bool MindsOnlyPowerups() const override { return IsAloof; }
    void OnHit(int numHits) override
    {
        HitsRemaining -= numHits;
        if (HitsRemaining <= 0)
            OnMatch();
    }
    void OnMatch() override
    {
        GoalsManager::Instance->Increment(Goal, GetColorType(), 1);
        RemoveFromBoard();
    }
};
}
}
REGISTER_COMPONENT(Match3::Trunk)

namespace Match3
{
namespace
{
constexpr const char* TrunkTemplate = R"({
  "Name": "Trunk",
  "Components": {
    "Match3::Trunk": { "_width": 2, "_height": 2, "_usesHelpers": true, "_doPositionInCenter": false }
  }
})";

class NewKindTest : public BoardTest
{
protected:
    NewKindTest()
    {
        // The game's content with one template more.
        std::filesystem::create_directories(_content.GetPath() / "templates");
        for (const char* folder : {"", "templates"})
            for (const auto& entry : std::filesystem::directory_iterator(_contentBefore / folder))
                if (entry.path().filename() != "templates")
                    std::filesystem::create_symlink(entry.path(),
                                                    _content.GetPath() / folder / entry.path().filename());
        _content.Write("templates/trunk.json", TrunkTemplate);
        Assets::SetFolders(_content.GetPath(), Assets::GetBuiltFolder());
    }
    ~NewKindTest() override
    {
        World::Clear();
        Assets::SetFolders(_contentBefore, Assets::GetBuiltFolder());
    }

    // On the cells (3, 3) to (4, 4) of a board without matches.
    Ref<Trunk> LoadWithTrunk(int hits)
    {
        LoadRows(std::vector<std::string>(9, "........"));
        _settings = *GameModeBase::Instance->GameSettings;
        _settings.ObstaclePrefabs.insert(_settings.ObstaclePrefabs.begin(),
                                         {ObstacleType::SAFE, Asset<Template>("trunk")});
        GameModeBase::Instance->GameSettings = &_settings;
        for (const BoardPos pos : Cells)
            Remove(pos.X, pos.Y);
        auto* trunk = dynamic_cast<Trunk*>(ObstacleFactory::Instance->CreateObstacle(
            {.ObstacleType = ObstacleType::SAFE, .HitsRemaining = hits}, 3, 3));
        EXPECT_TRUE(trunk);
        Step();
        return trunk;
    }
    static int CountGoal() { return GoalsManager::Instance->GetCurrentVal(Trunk::Goal, PieceType::NONE); }

    static constexpr BoardPos Cells[] = {{3, 3}, {3, 4}, {4, 3}, {4, 4}};

private:
    TemporaryFolder _content;
    std::filesystem::path _contentBefore = Assets::GetContentFolder();
    Match3GameSettings _settings;
};
}

TEST_F(NewKindTest, EachPowerupHitsAnObstacleOfFourCellsAsOne)
{
    struct Strike
    {
        const char* Name;
        void (*Fire)(PowerupsFactory& powerups);
        int Hits;
    };
    const Strike strikes[] = {
        {"row rocket",
         [](PowerupsFactory& powerups) {
             powerups.CreateHorizontalRocket({0, 3}, nullptr, false);
         },
         1},
        {"column rocket",
         [](PowerupsFactory& powerups) {
             powerups.CreateVerticalRocket({4, 0}, nullptr, false);
         },
         1},
        {"bomb",
         [](PowerupsFactory& powerups) {
             powerups.CreateBomb({5, 5}, false, false);
         },
         1},
        {"rocket and bomb beside it",
         [](PowerupsFactory& powerups) { powerups.CreateRocketBomb(At(5, 4), *At(6, 4).Piece); }, 2},
        {"rocket and bomb far away",
         [](PowerupsFactory& powerups) { powerups.CreateRocketBomb(At(4, 7), *At(5, 7).Piece); }, 1},
        {"two disco balls",
         [](PowerupsFactory& powerups) {
             powerups.CreateDiscoBomb({0, 0});
         },
         1},
    };
    for (const Strike& strike : strikes)
    {
        SCOPED_TRACE(strike.Name);
        World::Clear();
        const Ref<Trunk> trunk = LoadWithTrunk(5);
        trunk->IsAloof = true; // of what matches beside it afterwards
        strike.Fire(*PowerupsFactory::Instance);
        StepUntilRest();
        ASSERT_TRUE(trunk);
        EXPECT_EQ(trunk->HitsRemaining, 5 - strike.Hits);
        ExpectFullAndInOrder();
    }
}

TEST_F(NewKindTest, AHelicopterFindsItAndItsCellsFillWhenItGoes)
{
    const Ref<Trunk> trunk = LoadWithTrunk(1);
    PowerupsFactory::Instance->CreateHelicopter({0, 0}, PieceType::NONE, false, 0);
    StepUntilRest();
    EXPECT_FALSE(trunk);
    EXPECT_EQ(CountGoal(), 1);
    EXPECT_TRUE(World::All<HelperObstacle>(true).empty());
    ExpectFullAndInOrder();
}

TEST_F(NewKindTest, ItsLastHitCountsOnceHoweverManyCellsAreStruckInThatFrame)
{
    LoadWithTrunk(1);
    std::vector<Ref<Obstacle>> parts;
    for (const BoardPos pos : Cells)
        parts.emplace_back(At(pos.X, pos.Y).GetObstacleOnTop());
    for (const Ref<Obstacle>& part : parts)
    {
        ASSERT_TRUE(part);
        part->OnAdjacentTileMatched(std::make_shared<Match>(), 1);
    }
    EXPECT_EQ(CountGoal(), 1);
    for (const BoardPos pos : Cells)
        EXPECT_FALSE(At(pos.X, pos.Y).HasObstacle());
}

// Each answer changes what a helicopter, a disco ball, a falling piece or growing grass does with the kind.
TEST_F(NewKindTest, KindsAnswerWhatTheBoardAsks)
{
    using enum ObstacleType;
    struct Question
    {
        const char* Name;
        bool (*Ask)(const Obstacle& obstacle);
        std::set<ObstacleType> Yes;
    };
    const Question questions[] = {
        {"MindsOnlyPowerups",
         [](const Obstacle& kind) { return kind.MindsOnlyPowerups(); },
         {OWLSTATUE, SAFE, ROOFTILE, STEELPIPE, CHAIN, UFOLAUNCHER, BOWLINGBOX}},
        {"CoversPiece", [](const Obstacle& kind) { return kind.CoversPiece(); }, {CURTAIN, TREASUREMAP}},
        {"LocksPiece", [](const Obstacle& kind) { return kind.LocksPiece(); }, {CHAIN}},
        {"BlocksGrassSpawning",
         [](const Obstacle& kind) { return kind.BlocksGrassSpawning(); },
         {BUSH, MAILBOX, MAGICHAT, CAULDRON, SEEDBOX}},
        {"IsPieceCollectObstacle",
         [](const Obstacle& kind) { return kind.IsPieceCollectObstacle(); },
         {CURTAIN, DRILL, TREASUREMAP}},
        {"IsHitByEachPieceOfDisco", [](const Obstacle& kind) { return kind.IsHitByEachPieceOfDisco(); }, {CUPBOARD}},
        {"!IsWorthAHelicopter", [](const Obstacle& kind) { return !kind.IsWorthAHelicopter(); }, {JELLY}},
        {"IsStruckDespitePowerup", [](const Obstacle& kind) { return kind.IsStruckDespitePowerup(); }, {HONEY}},
        {"DrawsHelicoptersToWeakest", [](const Obstacle& kind) { return kind.DrawsHelicoptersToWeakest(); }, {MOLEBOX}},
    };
    LoadRows({"...", "...", "..."});
    for (const ObstaclePrefabDescription& entry : GameModeBase::Instance->GameSettings->ObstaclePrefabs)
    {
        Object& object = Object::Create(*entry.Prefab);
        auto* kind = object.Get<Obstacle>();
        ASSERT_TRUE(kind) << entry.Prefab.GetName();
        kind->Obstacle::SetObstacleType(entry.ObstacleType); // its name only: it stands on no tile
        for (const Question& question : questions)
            EXPECT_EQ(question.Ask(*kind), question.Yes.contains(entry.ObstacleType))
                << NameOf(entry.ObstacleType) << " " << question.Name;
        object.Destroy();
    }
}
}
