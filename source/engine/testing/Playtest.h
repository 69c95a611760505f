#pragma once

#include "engine/core/Log.h"
#include "engine/core/Vector.h"

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// The vocabulary of the scripts that play the game (tests/playtests). Each part of the game brings its own words, from a
// source file:
//
//     AT_START(Playtest::AddCommand("tile", "X Y", [](const Playtest::Words& words) { ... }) &&
//              Playtest::AddExpression("piece", "X Y", [](const Playtest::Words& words) { return ...; }));
//
// The usage names the words that follow: [X] may be left out, and X... takes all that are left. A name may be of two
// words, as in "set stat". What can't be done throws a Failure, which ends the script.
class Playtest
{
public:
    using Words = std::vector<std::string>;
    struct Failure : std::runtime_error
    {
        using std::runtime_error::runtime_error;
    };

    static bool AddCommand(std::string name, std::string usage, std::function<void(const Words&)> run);
    static bool AddExpression(std::string name, std::string usage, std::function<std::string(const Words&)> evaluate);
    static bool AddFault(std::string text); // a log line that contains it counts as an error
    static std::string DescribeWords();     // all of them with their usage, one a line

    // For commands: lets game time pass, and plays as a finger would. Points are pixels from the lower left.
    static void RunFrames(int count);
    static void RunSeconds(double seconds);
    static void Tap(Vector2 point);
    static void Drag(Vector2 from, Vector2 to, double seconds);
    static void Print(std::string_view text);
    static double ToNumber(const std::string& word);
    static int ToInteger(const std::string& word);

    // The playtester's own.
    static void Begin();                 // from here on the log is watched
    static void Allow(std::string text); // errors that contain it are expected
    static void SetPaused(bool paused);  // time passes, the game stands still
    static void Execute(std::string_view line);
    static std::vector<std::string> TakePrinted();
    static const std::vector<Log::Line>& GetLog(); // all of it
    static void Watch(std::function<void()> look); // after each frame, until another one watches, or none
};
