#pragma once

#include "engine/drawing/Picture.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace CoreKit
{
// What a level is like, before it is played.
struct LevelOutline
{
    enum class Difficulty
    {
        NONE,
        EASY,
        MEDIUM,
        DIFFICULT,
        BONUS
    };
    struct Goal
    {
        Asset<Picture> Sprite;
        int Amount = 0;
    };
    // From a level file, whose mode begins to count at `first`. NONE for a number that stands for nothing.
    static Difficulty ReadDifficulty(int number, Difficulty first = Difficulty::EASY);

    Difficulty LevelDifficulty = Difficulty::NONE;
    std::vector<Goal> Goals;
};

// Who plays when the game plays by itself.
enum class Skill
{
    PLAIN,   // looks one move ahead, and takes what serves the goals best
    NEWCOMER // sees half of it
};

// What a tool tells about a game beside its result.
struct GameCounts
{
    int LongestCascade = 0; // matches that followed from one move
    int Reshuffles = 0;
};

// One puzzle game as the menu and the tools know it. A mode fills this in within its own folder and is then offered,
// played by playtests and measured by velmora-levels, with this one line beside it:
//     AT_START(CoreKit::PuzzleMode::Register<BubblePopPuzzle>());
class PuzzleMode
{
public:
    enum class Result
    {
        Open,
        Won,
        Lost
    };

    // The name is that of its scene, level files, settings, boosters, music and stored progress.
    PuzzleMode(std::string name, std::string picture) : _name(std::move(name)), _picture(std::move(picture)) {}
    virtual ~PuzzleMode() = default;
    const std::string& GetName() const { return _name; }
    const Asset<Picture>& GetPicture() const { return _picture; } // on the menu's way into it

    // Before a level.
    bool IsBuilt() const;             // it has a scene and levels
    virtual int GetNextLevel() const; // whose file comes next; after the last one they go round
    virtual std::optional<LevelOutline> ReadLevel(int level) const = 0;

    // In a level, while the mode's scene is there.
    virtual bool IsPlayersTurn() const = 0;  // all is at rest, and a move would be taken
    virtual bool MakeMove(Skill skill) = 0;  // with a finger on the screen; false when there is none to be found
    virtual Result GetResult() const = 0;    // as the mode has recorded it
    virtual bool AreGoalsMet() const = 0;    // at this moment, whatever the result
    virtual int GetMovesLeft() const = 0;    // or shots, or cards
    virtual bool IsHelperInHand() const = 0; // picked up beside the board, and not used yet
    virtual void StartCounting(GameCounts&) const {} // once a level; the counts outlive it

    template <class Mode>
    static bool Register()
    {
        return Add(std::make_unique<Mode>());
    }
    static std::vector<PuzzleMode*> GetAll(); // by name
    static PuzzleMode* Find(const std::string& name);
    static PuzzleMode* FindRunning();

private:
    std::string _name;
    Asset<Picture> _picture;

    static bool Add(std::unique_ptr<PuzzleMode> mode);
};
}
