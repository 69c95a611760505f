/*
 * Adds two obstacle kinds the way the game's own are added and checks that powerups, goals,
 * helpers and collecting work with them unchanged. The fixture builds a temporary content folder
 * from links to the real one plus two templates, and LoadWithKind enters a kind in a copy of the
 * settings. From there ObstacleFactory creates Trunk or Basket from its template like any other
 * kind. The last test asks the game's own kinds the questions by which the board tells them apart.
 */
#include "engine/core/AssetFolders.h"
#include "BoardTest.h"
#include "TemporaryFolder.h"

#include "engine/core/Assets.h"
#include "engine/world/Template.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/obstacles/PieceCollectObstacle.h"
#include "game/match3/pieces/FlyingPiece.h"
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
    // Borrows an existing goal, so that the tests have a counter to read.
    static constexpr GoalType Goal = GoalType::SAFE;
    // Can be switched while the trunk stands, to make it ignore matches beside it.
    bool IsAloof = false;

    // HitsRemaining must be set before this is called, because the first picture is chosen from
    // it. The helpers made here stand for the trunk in its other cells.
    void SetObstacleType(ObstacleType obstacle) override
    {
        Obstacle::SetObstacleType(obstacle);
        CreateHelpers(GetObject());
        ShowStage(_stages, HitsRemaining);
    }
    bool BlocksFalling() const override { return true; }
    bool MindsOnlyPowerups() const override { return IsAloof; }
    // A hit may be worth more than what is left, so anything at or below zero counts as broken.
    void OnHit(int numHits) override
    {
        HitsRemaining -= numHits;
        ShowStage(_stages, HitsRemaining);
        if (HitsRemaining <= 0)
            OnMatch();
    }
    // Counts the goal first and leaves the board last, when nothing more is needed from the
    // object.
    void OnMatch() override
    {
        GoalsManager::Instance->Increment(Goal, GetColorType(), 1);
        RemoveFromBoard();
    }
    // Nothing in this class ends the work again, so only its removal can.
    void Work() { BeginWork(); }
    // Joins the names of all active stages, so two pictures shown at once would fail a comparison
    // with one name.
    std::string GetPicture() const
    {
        std::string shown;
        for (const Ref<Object>& stage : _stages)
            shown += stage->IsActive() ? stage->Name : "";
        return shown;
    }

private:
    // Ordered by the hits that are left: the first entry is shown for one hit, the last for three.
    std::vector<Ref<Object>> _stages;

    FIELDS_OF(Obstacle, _stages)
};

// One that is fed.
class Basket : public PieceCollectObstacle
{
public:
    int Arrived = 0;

    // What it still wants starts at its hits, and pieces fly to the object itself.
    void SetObstacleType(ObstacleType obstacle) override
    {
        Obstacle::SetObstacleType(obstacle);
        TotalRemaining = HitsRemaining;
        _destPos = &GetObject();
    }
    // Empty, so the basket stays on the board and its counters can be read after it is full.
    void OnMatch() override {}
    // Counts pieces that have landed, unlike TotalRemaining, which drops as soon as one is on its
    // way.
    void FinishCollect() override { ++Arrived; }

private:
    FIELDS_OF(PieceCollectObstacle)
};
}
}
// Registered with the namespace, since that is the name the templates use for the component.
REGISTER_COMPONENT(Match3::Trunk)
REGISTER_COMPONENT(Match3::Basket)

namespace Match3
{
namespace
{
// The stages name the children below, with the fewest hits first. Two by two cells with helpers
// make it cover (3, 3) to (4, 4) when it is placed at (3, 3).
constexpr const char* TrunkTemplate = R"({
  "Name": "Trunk",
  "Components": {
    "Match3::Trunk": { "_width": 2, "_height": 2, "_usesHelpers": true, "_doPositionInCenter": false,
                       "_stages": ["Splinters", "Cracked", "Whole"] }
  },
  "Children": [{ "Name": "Splinters" }, { "Name": "Cracked" }, { "Name": "Whole" }]
})";

constexpr const char* BasketTemplate = R"({
  "Name": "Basket",
  "Components": { "Match3::Basket": { "_flyingPiecePrefab": "match3/collected_piece" } }
})";

class NewKindTest : public BoardTest
{
protected:
    NewKindTest()
    {
        // The game's content with one template more.
        std::filesystem::create_directories(_content.GetPath() / "templates");
        // The templates folder is a real one, not a link, so the new files do not end up in the
        // game's content. Everything else is linked instead of copied.
        for (const char* folder : {"", "templates"})
            for (const auto& entry : std::filesystem::directory_iterator(_contentBefore / folder))
                if (entry.path().filename() != "templates")
                    std::filesystem::create_symlink(entry.path(),
                                                    _content.GetPath() / folder / entry.path().filename());
        _content.Write("templates/trunk.json", TrunkTemplate);
        _content.Write("templates/basket.json", BasketTemplate);
        // The built folder stays as it was; only the content is looked up elsewhere.
        AssetFolders::Set(_content.GetPath(), AssetFolders::GetBuilt());
    }
    // The world goes first, while the temporary folder and _settings still exist, because the game
    // mode holds a pointer to _settings.
    ~NewKindTest() override
    {
        World::Clear();
        AssetFolders::Set(_contentBefore, AssetFolders::GetBuilt());
    }

    void LoadWithKind(ObstacleType type, const char* blueprint)
    {
        // The game mode exists only once a level is loaded, and its settings are the ones copied
        // next.
        LoadRows(std::vector<std::string>(9, "........"));
        _settings = *GameModeBase::Instance->GameSettings;
        // Inserted at the front, so the lookup meets it before the game's own entry for the same
        // type.
        _settings.ObstaclePrefabs.insert(_settings.ObstaclePrefabs.begin(), {type, Asset<Template>(blueprint)});
        // The mode now points into this fixture, so _settings must live until the world is
        // cleared. The shared settings stay unchanged for other tests.
        GameModeBase::Instance->GameSettings = &_settings;
    }
    // On the cells (3, 3) to (4, 4) of a board without matches.
    Ref<Trunk> LoadWithTrunk(int hits)
    {
        LoadWithKind(ObstacleType::SAFE, "trunk");
        // The trunk takes all four cells, so their pieces have to go before it is created.
        for (const BoardPos pos : Cells)
            Remove(pos.X, pos.Y);
        const ObstacleInfo info{.ObstacleType = ObstacleType::SAFE, .HitsRemaining = hits};
        auto* trunk = dynamic_cast<Trunk*>(ObstacleFactory::Instance->CreateObstacle(info, 3, 3));
        EXPECT_TRUE(trunk);
        Step();
        return trunk;
    }
    // The index gives the order in which baskets are served, whatever order they are placed in.
    static Basket& PlaceBasket(int x, int hits, int index)
    {
        Remove(x, 0);
        const ObstacleInfo info{
            .ObstacleType = ObstacleType::DRILL, .ColorType = PieceType::RED, .HitsRemaining = hits, .Index = index};
        return dynamic_cast<Basket&>(*ObstacleFactory::Instance->CreateObstacle(info, x, 0));
    }
    static int CountGoal() { return GoalsManager::Instance->GetCurrentVal(Trunk::Goal, PieceType::NONE); }

    static constexpr BoardPos Cells[] = {{3, 3}, {3, 4}, {4, 3}, {4, 4}};

private:
    TemporaryFolder _content;
    // Read while the members are set up, before the constructor's body switches the folder.
    std::filesystem::path _contentBefore = AssetFolders::GetContent();
    Match3GameSettings _settings;
};
}

TEST_F(NewKindTest, EachPowerupHitsAnObstacleOfFourCellsAsOne)
{
    // Fire is a plain function pointer, so the lambdas in the table cannot capture anything. Hits
    // is what the whole trunk loses, not each of its cells.
    struct Strike
    {
        const char* Name;
        void (*Fire)(PowerupsFactory& powerups);
        int Hits;
    };
    const Strike strikes[] = {
        {"row rocket",
         [](PowerupsFactory& powerups) {
             // Row 3 passes the cells (3, 3) and (4, 3), yet both together count as one hit.
             powerups.CreateHorizontalRocket({0, 3}, nullptr, false);
         },
         1},
        {"column rocket",
         [](PowerupsFactory& powerups) {
             // Column 4 likewise passes two of its cells, (4, 3) and (4, 4).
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
        // Five hits outlast the strongest strike, so the trunk is still there to be read; after
        // the combination beside it, 3 are left.
        const Ref<Trunk> trunk = LoadWithTrunk(5);
        trunk->IsAloof = true; // of what matches beside it afterwards
        strike.Fire(*PowerupsFactory::Instance);
        StepUntilRest();
        ASSERT_TRUE(trunk);
        EXPECT_EQ(trunk->HitsRemaining, 5 - strike.Hits);
        ExpectFullAndInOrder();
    }
}

TEST_F(NewKindTest, AHitWorthTwoSkipsAStage)
{
    const Ref<Trunk> trunk = LoadWithTrunk(3);
    EXPECT_EQ(trunk->GetPicture(), "Whole");
    // Strikes the corner opposite to where the trunk was placed, so the hit has to be passed on to
    // it. Two of three hits go at once, and "Cracked" is never seen.
    At(4, 4).MatchObstacles(nullptr, 2);
    EXPECT_EQ(trunk->GetPicture(), "Splinters");
}

TEST_F(NewKindTest, MoreHitsThanItHasPicturesForAreLogged)
{
    // Three stages cover three hits, so this one logs nothing, while the fourth hit below has no
    // stage.
    LoadWithTrunk(3);
    EXPECT_EQ(CountLogged("has no picture for"), 0);
    World::Clear();
    LoadWithTrunk(4);
    EXPECT_EQ(CountLogged("has no picture for 4 hits"), 1);
}

TEST_F(NewKindTest, AHelicopterFindsItAndItsCellsFillWhenItGoes)
{
    const Ref<Trunk> trunk = LoadWithTrunk(1);
    // No target is given: the helicopter has to choose the trunk by itself, and its single hit is
    // the last one.
    PowerupsFactory::Instance->CreateHelicopter({0, 0}, PieceType::NONE, false, 0);
    StepUntilRest();
    EXPECT_FALSE(trunk);
    EXPECT_EQ(CountGoal(), 1);
    // Helpers left behind would keep the other three cells from filling.
    EXPECT_TRUE(World::All<HelperObstacle>(true).empty());
    ExpectFullAndInOrder();
}

TEST_F(NewKindTest, EachOfItsCellsSaysWhetherAMatchBesideItCounts)
{
    const Ref<Trunk> trunk = LoadWithTrunk(1);
    for (const bool isAloof : {false, true})
    {
        // Changed after the helpers were made, so they have to ask the trunk each time instead of
        // keeping an early answer.
        trunk->IsAloof = isAloof;
        for (const BoardPos pos : Cells)
            EXPECT_EQ(At(pos.X, pos.Y).GetObstacleOnTop()->MindsMatchOf(PieceType::RED), !isAloof);
    }
}

TEST_F(NewKindTest, WhatGoesInTheMiddleOfItsWorkHoldsNothingUp)
{
    const Ref<Trunk> trunk = LoadWithTrunk(1);
    trunk->Work();
    EXPECT_TRUE(GetBoard().BoardView->HasExplodingObstacles());
    // The last hit removes the trunk while its work is still open, and the board must stop waiting
    // for it.
    trunk->OnHit(1);
    Step(2);
    EXPECT_FALSE(GetBoard().BoardView->HasExplodingObstacles());
}

TEST_F(NewKindTest, ItsLastHitCountsOnceHoweverManyCellsAreStruckInThatFrame)
{
    LoadWithTrunk(1);
    // Collected before the first strike, because that one takes the trunk off the board and the
    // cells would no longer lead to it.
    std::vector<Ref<Obstacle>> parts;
    for (const BoardPos pos : Cells)
        parts.emplace_back(At(pos.X, pos.Y).GetObstacleOnTop());
    // No frame passes between the strikes, so all four parts must still exist. Each strike brings
    // a match of its own, so the goal stays at 1 only if a trunk that is already broken ignores
    // the other three.
    for (const Ref<Obstacle>& part : parts)
    {
        ASSERT_TRUE(part);
        part->OnAdjacentTileMatched(std::make_shared<Match>(), 1);
    }
    EXPECT_EQ(CountGoal(), 1);
    for (const BoardPos pos : Cells)
        EXPECT_FALSE(At(pos.X, pos.Y).HasObstacle());
}

TEST_F(NewKindTest, PiecesOfItsColourFlyToWhatCollectsThemInTheLevelsOrder)
{
    LoadWithKind(ObstacleType::DRILL, "basket");
    // Placed first but with the higher index, 5 against 2, so it has to be served second. Together
    // they want 3 + 4 = 7 pieces.
    const Basket& later = PlaceBasket(2, 3, 5);
    const Basket& first = PlaceBasket(6, 4, 2);
    PieceCollectionManager& collection = *PieceCollectionManager::Instance;
    EXPECT_EQ(collection.GetCollectablesStartingTotal(PieceType::RED), 7);

    // Reports a matched piece at (0, 5) without changing the board.
    const auto match = [&](PieceType type) { collection.NofityMatch(PieceInfo(type), &At(0, 5), {}); };
    // Nobody collects this colour, so it must not use up any of the seven.
    match(PieceType::BLUE);
    // Four go to the first basket and one to the other, which leaves 7 - 5 = 2.
    for (int count = 0; count < 5; ++count)
        match(PieceType::RED);
    EXPECT_EQ(first.TotalRemaining, 0); // reserved before they fly
    EXPECT_EQ(collection.GetCollectableTotalRemaining(PieceType::RED), 2);
    EXPECT_EQ(World::All<FlyingPiece>().size(), 1u); // the others wait for their turn
    Step(120);
    EXPECT_EQ(first.Arrived, 4);
    EXPECT_EQ(later.Arrived, 1);

    // Nine more meet two open places; the rest must neither fly nor push a count below zero.
    for (int count = 0; count < 9; ++count)
        match(PieceType::RED);
    Step(120);
    EXPECT_EQ(later.Arrived, 3);
    EXPECT_FALSE(collection.GetCollectableTotalRemaining(PieceType::RED));
    // The totals belong to the baskets on the board, so they have to go with it.
    GetBoard().Clear();
    EXPECT_FALSE(collection.GetCollectablesStartingTotal(PieceType::RED));
}

// Each answer changes what a helicopter, a disco ball, a falling piece or growing grass does with the kind.
TEST_F(NewKindTest, KindsAnswerWhatTheBoardAsks)
{
    using enum ObstacleType;
    // Yes lists every kind that answers true. All others must answer false, so a kind whose answer
    // changes has to be entered or removed here.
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
    // Goes through the settings, so a kind added there is checked without a change to this loop.
    for (const ObstaclePrefabDescription& entry : GameModeBase::Instance->GameSettings->ObstaclePrefabs)
    {
        Object& object = Object::Create(*entry.Prefab);
        auto* kind = object.Get<Obstacle>();
        ASSERT_TRUE(kind) << entry.Prefab.GetName();
        // The qualified call skips the overrides, which may create helpers or need a board around
        // them.
        kind->Obstacle::SetObstacleType(entry.ObstacleType); // its name only: it stands on no tile
        for (const Question& question : questions)
            EXPECT_EQ(question.Ask(*kind), question.Yes.contains(entry.ObstacleType))
                << NameOf(entry.ObstacleType) << " " << question.Name;
        // Destroyed before the next kind is made, so no kind stays in the world for longer than
        // its own questions.
        object.Destroy();
    }
}
}
