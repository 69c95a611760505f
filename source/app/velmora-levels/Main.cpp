/*
 * Plays chosen levels many times and prints a line on each: how often it was won, how that fits
 * its difficulty, and what went wrong. The options become one flat list of games, which the
 * workers play; the results come back in the same order and are cut into levels again. A level
 * without a single win gets extra games before it is called impossible. The exit code is 0 if all
 * is well, 1 if a game failed or a level can't be won, and 2 for wrong arguments.
 */
#include "Workers.h"

#include "engine/core/Log.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Startup.h"
#include "engine/world/Task.h"
#include "game/common/progression/LoadLevelConfig.h"

#include <algorithm>
#include <charconv>
#include <span>
#include <thread>

namespace
{
constexpr const char* Usage =
    R"(velmora-levels [OPTIONS] [LEVEL...]     plays levels many times, and prints how hard they are

  LEVEL          its number, or a range as 11-20; all levels unless some are named
  --mode NAME    of another puzzle than Match3: BlockBlast, ...
  --games N      how often each one is played (200)
  --seed N       the luck of the first game (1)
  --workers N    games at a time (one for each processor)
  --newcomers    each game also by someone who sees half of it and fires powerups by chance;
                 the first 20 levels are then judged by how often both win
)";

using CoreKit::LevelOutline;
using CoreKit::PuzzleMode;

struct Options
{
    PuzzleMode* Mode = PuzzleMode::Find("Match3");
    std::vector<int> Levels;
    int Games = 200;
    int Seed = 1;
    bool HasNewcomers = false;
    // hardware_concurrency may return 0 when the number is unknown, hence at least one.
    int Workers = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
};

int ToNumber(std::string_view text)
{
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number: "12a" stops early, "0" is too small, and one too large for
    // an int sets the error.
    if (error != std::errc() || end != text.data() + text.size() || number < 1)
        throw std::invalid_argument(fmt::format("\"{}\" is no number above 0", text));
    return number;
}

void AddLevels(std::string_view range, std::vector<int>& levels)
{
    // Without a dash the first part is the whole text, so "7" adds one level, while "11-20" adds
    // ten.
    const std::size_t dash = range.find('-');
    const int first = ToNumber(range.substr(0, dash));
    const int last = dash == std::string_view::npos ? first : ToNumber(range.substr(dash + 1));
    for (int level = first; level <= last; ++level)
        levels.push_back(level);
}

Options ReadOptions(const std::vector<std::string>& words)
{
    Options options;
    for (std::size_t index = 0; index < words.size(); ++index)
    {
        const std::string& word = words[index];
        if (!word.starts_with("--"))
        {
            AddLevels(word, options.Levels);
            continue;
        }
        if (word == "--newcomers")
        {
            options.HasNewcomers = true;
            continue;
        }
        if (word == "--mode" && index + 1 < words.size())
        {
            // Takes the next word as well, so the loop doesn't read the name as a level.
            options.Mode = PuzzleMode::Find(words[++index]);
            if (!options.Mode)
                throw std::invalid_argument("there is no mode " + words[index]);
            continue;
        }
        // Points at the option to fill, so the three numbers share the reading below.
        int* const number = word == "--games"     ? &options.Games
                            : word == "--seed"    ? &options.Seed
                            : word == "--workers" ? &options.Workers
                                                  : nullptr;
        // The index moves on only when the option is known, so the pointer also tells which of the
        // two messages fits.
        if (!number || ++index == words.size())
            throw std::invalid_argument(number ? word + " needs a number" : "there is no option " + word);
        *number = ToNumber(words[index]);
    }
    // Only after all words are read, since --mode may come last and decides how many levels there
    // are.
    if (options.Levels.empty())
        for (int level = 1; level <= Common::LoadLevelConfig::CountLevels(options.Mode->GetName()); ++level)
            options.Levels.push_back(level);
    return options;
}

// How often a level of each difficulty is to be won.
struct Difficulty
{
    // Both bounds are percentages and still count as fitting: an easy level may be won 80 to 100
    // times in 100.
    const char* Name;
    int LeastWon;
    int MostWon;
};

Difficulty GetDifficulty(const PuzzleMode& mode, int level)
{
    constexpr Difficulty any{"-", 0, 100};
    constexpr Difficulty difficulties[] = {any, {"easy", 80, 100}, {"medium", 45, 80}, {"difficult", 20, 45}};
    const std::optional<LevelOutline> outline = mode.ReadLevel(level);
    if (!outline)
        throw std::invalid_argument(fmt::format("there is no level {}", level));
    const auto index = static_cast<std::size_t>(outline->LevelDifficulty);
    // The level's difficulty is the place in the table. Place 0 and values beyond the table accept
    // any share.
    return index < std::size(difficulties) ? difficulties[index] : any;
}

constexpr int LastKindLevel = 3; // anyone wins so far
constexpr double WonByAnyone = 95;
constexpr int LastNewcomersLevel = 20; // who comes further has learned to play

// The games must not be empty, or this divides zero by zero. PrintLevel therefore asks whether
// there are newcomers first, and --games is at least 1.
double GetShareWon(std::span<const GameResult> games)
{
    const auto won = std::ranges::count(games, GameResult::Ending::Won, &GameResult::How);
    return 100.0 * static_cast<double>(won) / static_cast<double>(games.size());
}

// The first that a game logged.
std::string FindError(std::span<const GameResult> games)
{
    const auto faulty = std::ranges::find_if(games, [](const GameResult& game) { return game.Error[0] != 0; });
    return faulty == games.end() ? "" : faulty->Error.data();
}

// Newcomers may be none. False when a game did not end or logged an error, which is a fault of the game.
bool PrintLevel(int level, const Difficulty& difficulty, int firstSeed, std::span<const GameResult> games,
                std::span<const GameResult> newcomers)
{
    // Finds the first game that was neither won nor lost.
    const auto findFailed = [](std::span<const GameResult> some)
    {
        return std::ranges::find_if(
            some, [](const GameResult& game)
            { return game.How != GameResult::Ending::Won && game.How != GameResult::Ending::Lost; });
    };
    const auto count = [&](auto GameResult::*field, auto value) { return std::ranges::count(games, value, field); };
    const auto won = count(&GameResult::How, GameResult::Ending::Won);
    const auto failed = findFailed(games);
    const auto failedNewcomer = findFailed(newcomers);
    const auto reshuffled =
        std::ranges::count_if(games, [](const GameResult& game) { return game.Counts.Reshuffles > 0; });
    int movesLeft = 0;
    int longest = 0;
    for (const GameResult& game : games)
    {
        // Moves left are summed over won games only, but the longest cascade is taken from all.
        movesLeft += game.How == GameResult::Ending::Won ? game.MovesLeft : 0;
        longest = std::max(longest, game.Counts.LongestCascade);
    }

    const double share = GetShareWon(games);
    const bool isForNewcomers = !newcomers.empty() && level <= LastNewcomersLevel;
    // With newcomers, the first 20 levels are judged by the mean of both shares: 90 % and 70 %
    // give 80 %, just enough for an easy level.
    const double judged = isForNewcomers ? (share + GetShareWon(newcomers)) / 2 : share;
    const bool losesNewcomers = !newcomers.empty() && level <= LastKindLevel && GetShareWon(newcomers) < WonByAnyone;
    // The first that applies is shown, so a level too hard by its share is not also marked for
    // newcomers.
    std::string remark = judged < difficulty.LeastWon  ? "too hard"
                         : losesNewcomers              ? "too hard for newcomers"
                         : judged > difficulty.MostWon ? "too easy"
                                                       : "";
    // A game that didn't end matters more than the share. Its place gives its seed: the eighth
    // game with --seed 1 has seed 8, and starting with that seed plays it first.
    if (failed != games.end())
        remark = fmt::format("does not end with --seed {}", firstSeed + (failed - games.begin()));
    else if (failedNewcomer != newcomers.end())
        remark =
            fmt::format("does not end for newcomers with --seed {}", firstSeed + (failedNewcomer - newcomers.begin()));
    const std::string error = FindError(games) + FindError(newcomers);
    // An error replaces any remark except that of an unfinished plain game.
    if (failed == games.end() && !error.empty())
        remark = error;
    // Without a win the mean of moves left is shown as 0, not divided by zero.
    fmt::print("{:>5}  {:<10}{:>4.0f} %{:>11}{:>12.1f}{:>17}{:>12}  {}\n", level, difficulty.Name, share,
               newcomers.empty() ? "-" : fmt::format("{:.0f} %", GetShareWon(newcomers)),
               won ? static_cast<double>(movesLeft) / static_cast<double>(won) : 0.0, longest, reshuffled, remark);
    // A level that is too hard or too easy is only remarked on and doesn't make this false.
    return failed == games.end() && failedNewcomer == newcomers.end() && error.empty();
}

// What a few games have lost may only be hard.
bool CanBeWon(const Options& options, int level)
{
    constexpr int MostGames = 60;
    constexpr int GamesAtOnce = 6;
    // Goes on with seeds not yet used: after 200 games from seed 1 come 201 to 260. They are
    // played six at a time, and the first six with a win end the search.
    for (int first = options.Games; first < options.Games + MostGames; first += GamesAtOnce)
    {
        const auto play = [&](int game)
        { return LevelPlayer::Play(*options.Mode, level, options.Seed + first + game, CoreKit::Skill::PLAIN); };
        if (GetShareWon(Workers::Play(GamesAtOnce, options.Workers, play)) > 0)
            return true;
    }
    return false;
}

bool Play(const Options& options)
{
    // Called only for its exception, which would otherwise come after hours of play or in a
    // worker.
    for (const int level : options.Levels)
        GetDifficulty(*options.Mode, level); // a level that can't be read is better known now
    Log::SetQuiet(true);
    Tasks::DoWithoutWorkers();
    Screen::SetSize({1080, 1920});
    // Level by level, its newcomers last.
    const int gamesOfLevel = options.Games * (options.HasNewcomers ? 2 : 1);
    // Turns the number of a game into level, player and seed. With 200 games and newcomers a level
    // has 400: game 650 belongs to the second level, is a newcomer's as 250 is not below 200, and
    // has seed 51 when the first is 1. Plain game 450 has the same seed, so both players meet the
    // same luck.
    const auto play = [&](int game)
    {
        const bool isNewcomer = game % gamesOfLevel >= options.Games;
        return LevelPlayer::Play(*options.Mode, options.Levels[game / gamesOfLevel],
                                 options.Seed + game % options.Games,
                                 isNewcomer ? CoreKit::Skill::NEWCOMER : CoreKit::Skill::PLAIN);
    };
    const int games = gamesOfLevel * static_cast<int>(options.Levels.size());
    const std::vector<GameResult> results = Workers::Play(games, options.Workers, play);

    fmt::print("level  difficulty   won  newcomers  moves left  longest cascade  reshuffled\n");
    bool areSound = true;
    for (std::size_t index = 0; index < options.Levels.size(); ++index)
    {
        const int level = options.Levels[index];
        // Relies on the order of the numbering above: the plain games come first, and without
        // newcomers the rest is empty.
        const auto ofLevel = std::span(results).subspan(index * gamesOfLevel, gamesOfLevel);
        const auto tries = ofLevel.first(options.Games);
        const bool haveEnded =
            PrintLevel(level, GetDifficulty(*options.Mode, level), options.Seed, tries, ofLevel.subspan(options.Games));
        // More games are tried only if all ended without an error and none was won.
        const bool isHopeless = haveEnded && GetShareWon(tries) == 0 && !CanBeWon(options, level);
        if (isHopeless)
            fmt::print("{:>5}  can't be won\n", level);
        // The loop goes on after a bad level, so every level gets its line.
        areSound &= haveEnded && !isHopeless;
    }
    return areSound;
}
}

int main(int count, char** arguments)
{
    Startup::ExplainIfAsked(count, arguments, Usage);
    try
    {
        Startup::FindContent();
        return Play(ReadOptions({arguments + 1, arguments + count})) ? 0 : 1;
    }
    catch (const std::invalid_argument& mistake)
    {
        // Catches wrong words as well as levels that can't be read, both thrown as this type.
        fmt::print(stderr, "{}\n\n{}", mistake.what(), Usage);
        return 2;
    }
}
