/*
 * Checks how many hits each obstacle and special piece loses to each way of striking it. Two
 * tables are crossed: Strikes, whose entries set off one effect on the global board, and a table
 * of kinds with the hits expected for each StrikeType. Every pair gets a fresh world and board,
 * the thing under test goes on Target, its remaining hits are read, the strike is played until the
 * board rests, and the hits are read again. The loss must equal the expected number, capped by
 * what was left before the strike.
 */
#include "BoardTest.h"

#include "engine/animation/Animator.h"
#include "game/match3/consumables/ConsumableType.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/matching/Automatcher.h"
#include "game/match3/obstacles/DrillObstacle.h"
#include "game/match3/obstacles/MailboxManager.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/obstacles/SpawnerObstacle.h"
#include "game/match3/pieces/GummyContainerPieceVariant.h"
#include "game/match3/powerups/PowerupsFactory.h"

// Everything that a player can set off, on every kind of obstacle and special piece.
namespace Match3
{
namespace
{
constexpr BoardPos Target{4, 4}; // the lower left cell of what is struck; a red piece stands to its left
constexpr BoardPos Corner{0, 0};
constexpr BoardPos BottomOfColumn{4, 0};
constexpr BoardPos StartOfRow{0, 4};
// One up and one to the left of Target. FireRocketBomb takes its partner from further left, at (2,
// 5), so neither piece stands on the struck cell.
constexpr BoardPos Above{3, 5};

enum class StrikeType
{
    POWERUP,
    COMBINATION_FAR_AWAY, // of a rocket and a bomb
    COMBINATION_BESIDE_IT,
    MATCH_BESIDE_IT,
    CONSUMABLE,
    DRILL
};

struct Strike
{
    const char* Name;
    StrikeType Type;
    void (*Start)();
};

// How many hits each of them is, unless fewer are enough.
struct Hits
{
    static constexpr int All = DrillObstacle::DRILL_NUM_HITS;

    int Powerup = 1;
    int CombinationFarAway = 1;
    int CombinationBesideIt = 2;
    int MatchBesideIt = 1;
    int Consumable = 1;
    int Drill = All;

    // The result is an upper bound: both tests take the smaller of it and the hits that were left,
    // so All on a thing with one hit means 1.
    int Get(StrikeType type) const
    {
        switch (type)
        {
        case StrikeType::POWERUP: return Powerup;
        case StrikeType::COMBINATION_FAR_AWAY: return CombinationFarAway;
        case StrikeType::COMBINATION_BESIDE_IT: return CombinationBesideIt;
        case StrikeType::MATCH_BESIDE_IT: return MatchBesideIt;
        case StrikeType::CONSUMABLE: return Consumable;
        case StrikeType::DRILL: return Drill;
        }
        return 0;
    }
};
constexpr Hits Anything;
// Only the named field changes: a rocket and bomb beside the target still counts 2 and a drill
// All.
constexpr Hits OnlyPowerups{.MatchBesideIt = 0};
constexpr Hits OneForEach{.Drill = 1};
constexpr Hits OneForEachPowerup{.MatchBesideIt = 0, .Drill = 1};
constexpr Hits AnythingAndOpens{.Drill = 0}; // and is ready for the next three
constexpr Hits Nothing{0, 0, 0, 0, 0, 0};

PowerupsFactory& Powerups()
{
    return *PowerupsFactory::Instance;
}

void FireRocketBomb(BoardPos pos)
{
    Tile* partner = Board::Instance->GetTile(pos + Left);
    Powerups().CreateRocketBomb(*Board::Instance->GetTile(pos), *partner->Piece);
}

// It takes the red piece, the only one, and all around that count it as a match.
void FireDisco()
{
    Board::Instance->GetTile(Corner)->Piece->SetPieceType(PieceType::DISCO);
    Powerups().CreateDisco(Corner, PieceType::RED, PieceType::NONE, nullptr);
}

// What fills its cells takes the place of their pieces.
Obstacle& Place(const ObstacleInfo& info, BoardPos pos)
{
    Obstacle& obstacle = *ObstacleFactory::Instance->CreateObstacle(info, pos.X, pos.Y);
    // An obstacle that stops falling pieces, neither locks nor covers one and isn't in the top
    // layer stands in the cell itself. For all others the pieces stay where they are.
    const bool fillsCells = obstacle.BlocksFalling() && !obstacle.LocksPiece() && !obstacle.CoversPiece() &&
                            obstacle.GetObstacleLayer() != Obstacle::ObstacleLayer::TOP;
    for (const Ref<Tile>& tile : obstacle.Tiles)
        if (const Ref<Piece> piece = tile->Piece; piece && fillsCells)
        {
            piece->LeaveTiles();
            piece->GetObject().Destroy();
        }
    return obstacle;
}

void StartDrill()
{
    const ObstacleInfo info{
        .ObstacleType = ObstacleType::DRILL, .Width = 2, .Height = 1, .Direction = Directions::RIGHT};
    // The drill lies on (0, 4) and (1, 4) and points right, so the red piece at (3, 4) and then
    // Target are in its way. FinishCollect is called directly, without collecting anything first.
    dynamic_cast<DrillObstacle&>(Place(info, StartOfRow)).FinishCollect();
}

void LightDynamite()
{
    Place({.ObstacleType = ObstacleType::DYNAMITEBOX}, Corner).OnTileMatched(nullptr, Hits::All);
}

Match3HandlePlayerClicks& Hand()
{
    return dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);
}

void Use(ConsumableType type)
{
    // The consumable has to be chosen first, as the second call names only the tile and not what
    // to use on it.
    Hand().SelectConsumable(static_cast<int>(type));
    Hand().UseConsumable(Board::Instance->GetTile(Target));
}

using enum StrikeType;
// The rockets start at the edge and have to travel four cells to reach Target; the bomb goes off
// one cell below it, at (4, 3). Type decides which expected number applies, so dynamite counts as
// a powerup and the disco ball as a match beside the target. The lambdas capture nothing and find
// the board when they run, so one table serves every new board.
constexpr Strike Strikes[] = {
    {"row rocket", POWERUP, [] { Powerups().CreateHorizontalRocket(StartOfRow, nullptr, false); }},
    {"column rocket", POWERUP, [] { Powerups().CreateVerticalRocket(BottomOfColumn, nullptr, false); }},
    {"bomb", POWERUP, [] { Powerups().CreateBomb(Target + Down, false, false); }},
    {"two bombs", POWERUP, [] { Powerups().CreateBomb(BottomOfColumn, true, false); }},
    {"helicopter", POWERUP, [] { Powerups().CreateHelicopter(Corner, PieceType::NONE, false, 0); }},
    {"two disco balls", POWERUP, [] { Powerups().CreateDiscoBomb(Corner); }},
    {"dynamite", POWERUP, LightDynamite},
    {"drill", DRILL, StartDrill},
    {"rocket and bomb far away", COMBINATION_FAR_AWAY, [] { FireRocketBomb(BottomOfColumn); }},
    {"rocket and bomb beside it", COMBINATION_BESIDE_IT, [] { FireRocketBomb(Above); }},
    {"disco ball", MATCH_BESIDE_IT, FireDisco},
    {"hammer", CONSUMABLE, [] { Use(ConsumableType::HAMMER); }},
    {"row sweep", CONSUMABLE, [] { Use(ConsumableType::SWEEP_HORIZONTAL); }},
    {"column sweep", CONSUMABLE, [] { Use(ConsumableType::SWEEP_VERTICAL); }},
};

// An empty Type means that no special piece is wanted, and then LoadBoard leaves out the floor
// too.
struct Special
{
    std::string Type;
    int StartState = 0;
};

class StrikesTest : public BoardTest
{
protected:
    // Nothing matches, and one colour isn't there: for what would collect or prefer its pieces. What lies on the target
    // rests on a floor that never breaks.
    void LoadBoard(GoalType goal, PieceType missingColor, const Special& special = {})
    {
        std::vector<std::string> colors{"BLUE", "YELLOW", "GREEN", "PURPLE"};
        std::erase(colors, NameOf(missingColor));
        const bool hasFloor = !special.Type.empty();
        std::string pieces;
        std::string floor;
        for (int x = 0; x < 9; ++x)
            for (int y = 0; y < 9; ++y)
            {
                // The colour follows from (x + y) % 3, so neighbours in a row or column differ:
                // without PURPLE, (0, 0) is BLUE, (1, 0) YELLOW, (2, 0) GREEN and (3, 0) BLUE
                // again. Erasing one of the four names leaves exactly the three that this needs.
                const BoardPos pos{x, y};
                const bool isSpecial = hasFloor && pos == Target;
                // The floor takes the cells (2, 3) to (6, 3) in place of pieces, so a special
                // piece at (4, 4) doesn't fall when a strike clears what is further down.
                if (hasFloor && y == Target.Y - 1 && std::abs(x - Target.X) <= 2)
                    floor += fmt::format(R"({}{{"ObstacleType": "SEEDBOX", "PositionX": {}, "PositionY": {}}})",
                                         floor.empty() ? "" : ",", x, y);
                else
                    pieces +=
                        fmt::format(R"({}{{"PieceType": "{}", "PositionX": {}, "PositionY": {}, "StartState": {}}})",
                                    pieces.empty() ? "" : ",",
                                    isSpecial              ? special.Type
                                    : pos == Target + Left ? "RED"
                                                           : colors[static_cast<std::size_t>(x + y) % 3],
                                    x, y, isSpecial ? special.StartState : 0);
            }
        Load(fmt::format(R"({{"Width": 9, "Height": 9, "TotalMoves": 20, "SpecifiedPieces": [{}], "Obstacles": [{}],
                              "AvailableGems": ["{}", "{}", "{}"], "Goals": [{{"_goalType": {}, "_threshold": 99}}]}})",
                         pieces, floor, colors[0], colors[1], colors[2], static_cast<int>(goal)));
        // Pieces that fall after a strike could otherwise match by themselves and add hits that
        // the strike didn't cause.
        Automatcher::Instance->SetEnabled(false);
        StepUntilPlayersTurn();
    }

    static void Play(const Strike& strike)
    {
        strike.Start();
        const BoardView& view = *GetBoard().BoardView;
        // Consumables at work and exploding obstacles are waited for before the board is asked to
        // rest. The limit of 300 frames ends this loop even if one of them never finishes.
        for (int frame = 0; frame < 300 && (Hand().ConsumableRunning() || view.HasExplodingObstacles()); ++frame)
            Step();
        StepUntilRest();
    }
};
}

TEST_F(StrikesTest, HitEveryObstacleAsItAllows)
{
    struct Kind
    {
        ObstacleInfo Info;
        Hits Expected;
        // COIN makes countRemaining read the obstacle's own HitsRemaining; another goal makes it
        // read what the MailboxManager still has for that goal, unless the obstacle is a spawner.
        GoalType Goal = GoalType::COIN; // only for those that serve one
        PieceType MissingColor = PieceType::PURPLE;
    };
    using enum ObstacleType;
    // The piece that the disco ball takes is red, so a crate without a colour or a red one loses a
    // hit to it and a blue one doesn't. Kinds that have to do with purple or green stand on boards
    // without that colour, so no ordinary piece there can change their count.
    const Kind kinds[] = {
        {{.ObstacleType = CRATE_4}, Anything},
        {{.ObstacleType = CRATE_4, .ColorType = PieceType::RED}, Anything},
        {{.ObstacleType = CRATE_4, .ColorType = PieceType::BLUE}, OnlyPowerups},
        {{.ObstacleType = GRASS_2}, OnlyPowerups}, // and what breaks on it
        {{.ObstacleType = CUPBOARD}, {.CombinationFarAway = 2}},
        {{.ObstacleType = BOWLINGBOX}, OnlyPowerups},
        {{.ObstacleType = MAILBOX}, OneForEach, GoalType::MAILBOX},
        {{.ObstacleType = COOKIEJAR}, OneForEach, GoalType::COOKIEJAR},
        {{.ObstacleType = UFOLAUNCHER}, OneForEachPowerup, GoalType::UFO_LAUNCHER},
        {{.ObstacleType = POTIONS}, Anything},
        {{.ObstacleType = POTIONS, .ColorType = PieceType::BLUE}, OnlyPowerups},
        {{.ObstacleType = OWLSTATUE, .HitsRemaining = 3}, OnlyPowerups},
        {{.ObstacleType = SAFE}, OnlyPowerups},
        {{.ObstacleType = BUSH}, Anything},
        {{.ObstacleType = HONEY}, Anything},
        {{.ObstacleType = ROOFTILE}, OnlyPowerups},
        {{.ObstacleType = ICEMACHINE, .Width = 4, .Height = 1, .Direction = Directions::RIGHT}, OneForEach},
        {{.ObstacleType = STEELPIPE, .Width = 4, .Height = 1, .Direction = Directions::RIGHT}, OneForEachPowerup},
        {{.ObstacleType = CURTAIN, .ColorType = PieceType::PURPLE, .Width = 2, .Height = 2, .HitsRemaining = 9},
         Nothing},
        {{.ObstacleType = DRILL,
          .ColorType = PieceType::PURPLE,
          .Width = 1,
          .Height = 2,
          .Direction = Directions::UP,
          .HitsRemaining = 9},
         Nothing},
        {{.ObstacleType = MAGICHAT}, AnythingAndOpens, GoalType::GEMS_PURPLE},
        {{.ObstacleType = CAULDRON}, AnythingAndOpens, GoalType::GEMS_GREEN, PieceType::GREEN},
        {{.ObstacleType = SEEDBOX}, AnythingAndOpens, GoalType::GRASS},
        {{.ObstacleType = DYNAMITEBOX}, Anything},
        {{.ObstacleType = TEACUPSHELF}, Anything},
        {{.ObstacleType = BIRDHOUSE}, Anything},
        {{.ObstacleType = SOIL}, Anything},
        {{.ObstacleType = LIGHTBULB, .ColorType = PieceType::BLUE}, OnlyPowerups},
        {{.ObstacleType = CHAIN, .HitsRemaining = 3}, OnlyPowerups},
        {{.ObstacleType = GUMMYMAKER}, Anything},
        {{.ObstacleType = GUMMY_CRATE}, Anything},
        {{.ObstacleType = JELLY}, Nothing},
        {{.ObstacleType = MOLEBOX}, Anything},
        {{.ObstacleType = TREASUREMAP, .Width = 2, .Height = 2}, Nothing},
    };
    for (const auto& [info, expected, goal, missingColor] : kinds)
        for (const Strike& strike : Strikes)
        {
            SCOPED_TRACE(fmt::format("{} {}, {}", NameOf(info.ColorType), NameOf(info.ObstacleType), strike.Name));
            World::Clear();
            LoadBoard(goal, missingColor);
            // The Ref turns null when the obstacle is destroyed, which is how countRemaining
            // learns that nothing is left.
            const Ref<Obstacle> obstacle = &Place(info, Target);
            Step();
            // Some never wear down: they count what they give away.
            const auto countRemaining = [&, goalType = goal]
            {
                if (!obstacle)
                    return 0;
                // A spawner's Animator counts hits upwards, so what is left is 3 minus that count.
                // Three hits at once bring the count round to where it was, hence the 0 for a
                // drill in AnythingAndOpens.
                if (dynamic_cast<SpawnerObstacle*>(obstacle.Get()))
                    return 3 - obstacle->GetObject().Get<Animator>()->GetInteger("Hits");
                const int items = MailboxManager::Instance->GetRemaining(goalType, false);
                return goalType == GoalType::COIN ? obstacle->HitsRemaining : items;
            };
            const int before = countRemaining();
            Play(strike);
            // An owl statue with 3 hits loses min(3, 1) = 1 to a bomb and min(3, 2) = 2 to a
            // rocket and bomb beside it.
            EXPECT_EQ(before - countRemaining(), std::min(before, expected.Get(strike.Type)));
        }
}

TEST_F(StrikesTest, HitEverySpecialPieceAsItAllows)
{
    // For the sleeping BOWTIE only five numbers are given: a consumable takes 1, while powerups,
    // combinations and matches take 0. Drill isn't among them and so keeps its default, All.
    const std::pair<Special, Hits> kinds[] = {
        {{"VASE"}, Anything},
        {{"OYSTER"}, Anything},
        {{"PUMPKIN"}, Anything},
        {{"SOAP"}, Anything},
        {{"TREASUREBOTTLE"}, Anything},
        {{"HONEYPOT"}, Anything},
        {{"POTTEDPLANT"}, Anything},
        {{"LANTERN"}, Anything},
        {{"POUCH"}, Anything},
        {{"GUMMY_CONTAINER_HORIZONTAL"}, Anything},
        {{"GUMMY_CONTAINER_VERTICAL"}, Anything},
        {{"PIGGYBANK", 2}, OnlyPowerups},
        {{"ROCKGEM"}, OnlyPowerups},
        {{"BALLOON"}, Anything},
        {{"COIN"}, Anything},
        {{"BOWTIE", 1}, Anything},
        {{"BOWTIE", 0}, {0, 0, 0, 0, 1}}, // asleep
        {{"FROG"}, Nothing},
        {{"DUCK"}, Nothing},
        {{"BIGDUCK"}, Nothing},
    };
    for (const auto& [special, expected] : kinds)
        for (const Strike& strike : Strikes)
        {
            SCOPED_TRACE(fmt::format("{} {}, {}", special.Type, special.StartState, strike.Name));
            World::Clear();
            LoadBoard(GoalType::TOTAL_GEMS, PieceType::PURPLE, special);
            const Ref<Piece> piece = At(Target.X, Target.Y).Piece;
            const PieceType type = piece->GetPieceType();
            const auto countRemaining = [&]
            {
                // A piece that turned into another type counts as used up, just like a destroyed
                // one, so the type is remembered before the strike.
                if (!piece || piece->GetPieceType() != type)
                    return 0;
                const PieceVariant& variant = *piece->GetCurrentPieceVariant();
                // Gummy containers count their hits upwards in an Animator parameter, so the rest
                // is HITS_TO_BREAK minus that; other variants hold the rest in HitsRemaining.
                if (dynamic_cast<const GummyContainerPieceVariant*>(&variant))
                    return GummyContainerPieceVariant::HITS_TO_BREAK -
                           variant.Get<Animator>()->GetInteger(GummyContainerPieceVariant::ANIMATOR_PARAM);
                return variant.HitsRemaining;
            };
            const int before = countRemaining();
            Play(strike);
            EXPECT_EQ(before - countRemaining(), std::min(before, expected.Get(strike.Type)));
        }
}
}
