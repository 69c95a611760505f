/*
 * Reads a script line into words, finds the command they name and runs it against the game.
 * Execute deals with a few commands itself and looks the rest up among the registered ones;
 * operands go through Evaluate, which tries registered expressions, then literals, then fields of
 * live components. Waiting, tapping and dragging pass time through RunFrames, which checks the log
 * after each frame. What goes wrong is thrown as Playtest::Failure, out through Execute. Output,
 * log, allowed errors, remembered numbers and the pause are globals here, so they last from line
 * to line; Begin must come first for the log to be collected.
 */
#include "Playtest.h"

#include "PlaytestFields.h"
#include "engine/interface/Input.h"
#include "engine/world/Clock.h"
#include "engine/world/Pace.h"
#include "engine/world/World.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <optional>

namespace
{
// Script times become whole frames by dividing by this and rounding: 0.5 s is 30 frames.
constexpr double FrameTime = 1.0 / 60;

// Text has lost its quotation marks, so IsQuoted is what still tells the text "==" from the
// operator ==.
struct Word
{
    std::string Text;
    bool IsQuoted = false;
};
using Sentence = std::vector<Word>;

// Usage is both the help text and the rule for how many words Call may get; see Fits.
template <class Result>
struct Entry
{
    std::string Usage;
    std::function<Result(const Playtest::Words&)> Call;
};
template <class Result>
using Vocabulary = std::map<std::string, Entry<Result>, std::less<>>;

// Built on the first call, so a registration that runs before main finds it ready, whatever the
// order in which source files are initialised. The same goes for the two functions below.
Vocabulary<void>& Commands()
{
    static Vocabulary<void> commands;
    return commands;
}
Vocabulary<std::string>& Expressions()
{
    static Vocabulary<std::string> expressions;
    return expressions;
}
std::vector<std::string>& Faults()
{
    static std::vector<std::string> faults;
    return faults;
}

std::vector<std::string> printed;
// Only grows, because checkedLines counts from its beginning.
std::vector<Log::Line> logLines;
// Index of the first line in logLines that CheckLog has yet to look at.
std::size_t checkedLines = 0;
std::vector<std::string> allowed;
bool isPaused = false;
std::function<void()> look;
// Keyed by the words of the expression as Join writes them.
std::map<std::string, double> remembered;

// --- Words ----------------------------------------------------------------------------------------------------------

Sentence Split(std::string_view line)
{
    Sentence words;
    for (std::size_t at = 0; at < line.size();)
    {
        if (line[at] == ' ' || line[at] == '\t' || line[at] == '\r')
        {
            ++at;
            continue;
        }
        // Starts a comment only where a word could begin: a#b stays one word.
        if (line[at] == '#')
            break;
        const bool isQuoted = line[at] == '"';
        // The bool counts as 0 or 1, here to step over the opening mark and below over the closing
        // one.
        const std::size_t begin = at + isQuoted;
        // Without a match the search gives npos, which the minimum turns into the end of the line;
        // for a quoted word that means its closing mark is missing.
        const std::size_t end = std::min(line.size(), line.find_first_of(isQuoted ? "\"" : " \t\r", begin));
        if (isQuoted && end == line.size())
            throw Playtest::Failure("a quotation mark is missing");
        words.push_back({std::string(line.substr(begin, end - begin)), isQuoted});
        at = end + isQuoted;
    }
    return words;
}

// Derives the allowed number of words from the usage: "X [Y]" takes one or two, "X..." one or
// more, "[X]..." any number. The word with the dots must come last, as one more after it would
// wrap most from SIZE_MAX to 0.
bool Fits(std::string_view usage, std::size_t count)
{
    std::size_t least = 0;
    std::size_t most = 0;
    for (const Word& word : Split(usage))
    {
        const bool takesRest = word.Text.ends_with("...");
        least += !word.Text.starts_with('[');
        most = takesRest ? SIZE_MAX : most + 1;
    }
    return count >= least && count <= most;
}

// The entry that the sentence begins with, and the words after its name: "set stat" goes before "set".
template <class Result>
const Entry<Result>* Find(const Vocabulary<Result>& vocabulary, const Sentence& sentence, Playtest::Words& rest)
{
    if (sentence.empty() || sentence.front().IsQuoted)
        return nullptr;
    // The longer name is tried first; otherwise "set" would swallow "set stat" and take "stat" for
    // its first argument.
    auto found = vocabulary.end();
    std::size_t length = 2;
    if (sentence.size() > 1)
        found = vocabulary.find(sentence[0].Text + " " + sentence[1].Text);
    if (found == vocabulary.end())
    {
        found = vocabulary.find(sentence[0].Text);
        length = 1;
    }
    if (found == vocabulary.end())
        return nullptr;
    for (std::size_t index = length; index < sentence.size(); ++index)
        rest.push_back(sentence[index].Text);
    // A known name with the wrong number of words throws instead of returning null, so the
    // script's writer sees the usage and not that the word is unknown.
    if (!Fits(found->second.Usage, rest.size()))
        throw Playtest::Failure(fmt::format("it is written: {} {}", found->first, found->second.Usage));
    return &found->second;
}

// The whole text has to be a number: "12" is one, "12px" and "" are not. It does let "inf" and
// "nan" through, which ToNumber refuses.
std::optional<double> AsNumber(std::string_view text)
{
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (text.empty() || error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    return number;
}

// --- Expressions ----------------------------------------------------------------------------------------------------

std::string Evaluate(const Sentence& sentence);

// Makes the key for remembered numbers. Spacing in the script doesn't matter, but "growth" must
// repeat the words of "remember" exactly.
std::string Join(const Sentence& sentence)
{
    std::string text;
    for (const Word& word : sentence)
        text += word.Text + ' ';
    return text;
}

// Remembering the same words again replaces the number, so growth counts from the latest time.
void Remember(const Sentence& sentence)
{
    remembered[Join(sentence)] = Playtest::ToNumber(Evaluate(sentence));
}

// By how much it is more than when it was remembered.
std::string MeasureGrowth(const Sentence& sentence)
{
    const auto before = remembered.find(Join(sentence));
    if (before == remembered.end())
        throw Playtest::Failure("\"remember\" it first");
    // With 10 remembered and 14 now this is "4", as text like the result of any other expression.
    return fmt::format("{}", Playtest::ToNumber(Evaluate(sentence)) - before->second);
}

std::string Evaluate(const Sentence& sentence)
{
    if (sentence.empty())
        throw Playtest::Failure("an expression is missing");
    // Handled before the vocabulary because it needs the rest as a Sentence: plain Words no longer
    // know which of them were quoted.
    if (sentence.front().Text == "growth" && !sentence.front().IsQuoted)
        return MeasureGrowth({sentence.begin() + 1, sentence.end()});
    Playtest::Words rest;
    if (const auto* expression = Find(Expressions(), sentence, rest))
        return expression->Call(rest);
    const Word& only = sentence.front();
    // Literals and field paths are single words, so a longer sentence can only have been meant as
    // a registered expression.
    if (sentence.size() > 1)
        throw Playtest::Failure(fmt::format("there is no expression \"{}\"", only.Text));
    // NONE is how PlaytestFields writes an empty reference or optional, so a script can compare a
    // field with it.
    const bool isPlain = only.Text == "true" || only.Text == "false" || only.Text == "NONE";
    return only.IsQuoted || isPlain || AsNumber(only.Text) ? only.Text : PlaytestFields::Read(only.Text);
}

// Cuts a sentence at its first unquoted operator: "growth score >= 3" becomes "growth score", ">="
// and "3". The sides are kept as words and evaluated in FindFault, so WaitFor can ask the same
// comparison again after each frame.
struct Comparison
{
    Sentence Left;
    std::string Operator;
    Sentence Right;

    explicit Comparison(const Sentence& sentence)
    {
        constexpr std::string_view operators[] = {"==", "!=", "<", "<=", ">", ">=", "contains"};
        const auto place = std::find_if(sentence.begin(), sentence.end(),
                                        [&](const Word& word) {
                                            return !word.IsQuoted &&
                                                   std::find(std::begin(operators), std::end(operators), word.Text) !=
                                                       std::end(operators);
                                        });
        if (place == sentence.end())
            throw Playtest::Failure("a comparison is missing: == != < <= > >= contains");
        // Either side may turn out empty here; Evaluate then throws that an expression is missing.
        Left.assign(sentence.begin(), place);
        Operator = place->Text;
        Right.assign(place + 1, sentence.end());
    }

    // Empty when it holds; else what was found instead.
    std::string FindFault() const
    {
        const std::string left = Evaluate(Left);
        const std::string right = Evaluate(Right);
        return Holds(left, right) ? "" : fmt::format("it is \"{}\", not {} \"{}\"", left, Operator, right);
    }

private:
    bool Holds(const std::string& left, const std::string& right) const
    {
        // Comes before the numbers, since it looks at text even when both sides are numeric: 120
        // contains 2.
        if (Operator == "contains")
            return left.find(right) != std::string::npos;
        // Two numbers are compared by value, so 1.0 == 1 holds although the texts differ.
        const auto leftNumber = AsNumber(left);
        const auto rightNumber = AsNumber(right);
        if (leftNumber && rightNumber)
            return Compare(*leftNumber, *rightNumber);
        // Ordering is refused unless both sides are numbers, as by text "10" would come before
        // "9".
        if (Operator != "==" && Operator != "!=")
            throw Playtest::Failure(fmt::format("\"{}\" {} \"{}\" compares no numbers", left, Operator, right));
        return Compare(left, right);
    }
    template <class T>
    bool Compare(const T& left, const T& right) const
    {
        if (Operator == "==")
            return left == right;
        if (Operator == "!=")
            return left != right;
        if (Operator == "<")
            return left < right;
        if (Operator == "<=")
            return left <= right;
        // Only > and >= can arrive here: "contains" was dealt with in Holds and the others above.
        return Operator == ">" ? left > right : left >= right;
    }
};

void Expect(const Sentence& sentence)
{
    // Compares once and lets no time pass, unlike WaitFor.
    if (const std::string fault = Comparison(sentence).FindFault(); !fault.empty())
        throw Playtest::Failure(fault);
}

// Takes a copy because it cuts "within SECONDS" off the end before reading the comparison.
void WaitFor(Sentence sentence)
{
    if (sentence.size() < 2 || sentence[sentence.size() - 2].Text != "within")
        throw Playtest::Failure("it is written: wait EXPR OP EXPR within SECONDS");
    const double seconds = Playtest::ToNumber(sentence.back().Text);
    sentence.resize(sentence.size() - 2);
    const Comparison comparison(sentence);
    // Asked before any frame runs, so what holds already costs no game time, and "within 0" is a
    // plain check.
    std::string fault = comparison.FindFault();
    // Two seconds allow up to 120 frames. Only a comparison that doesn't hold is tried again; an
    // operand that can't be evaluated, such as a field of a component that doesn't live yet,
    // throws and ends the wait at once.
    for (long frames = std::lround(seconds / FrameTime); !fault.empty() && frames > 0; --frames)
    {
        Playtest::RunFrames(1);
        fault = comparison.FindFault();
    }
    if (!fault.empty())
        throw Playtest::Failure(fmt::format("after {} s {}", seconds, fault));
}

// --- The log --------------------------------------------------------------------------------------------------------

bool IsExpected(const Log::Line& line)
{
    // Every line contains the empty text, so allowing "" would allow all errors.
    const auto contains = [&](const std::string& text) { return line.Text.find(text) != std::string::npos; };
    const bool isError = line.How == Log::Level::Error || std::ranges::any_of(Faults(), contains);
    return !isError || std::ranges::any_of(allowed, contains);
}

template <class Result>
std::string Describe(const Vocabulary<Result>& vocabulary)
{
    std::string lines;
    for (const auto& [name, entry] : vocabulary)
        lines += fmt::format("  {} {}\n", name, entry.Usage);
    return lines;
}

void CheckLog()
{
    // The count moves on before the throw, so a line is reported once; lines after it wait for the
    // next call.
    while (checkedLines < logLines.size())
        if (const Log::Line& line = logLines[checkedLines++]; !IsExpected(line))
            throw Playtest::Failure("the game logged an error: " + line.Text);
}
}

// False when the name is taken, and the first entry stays. The names that Execute compares itself
// win over any registered here.
bool Playtest::AddCommand(std::string name, std::string usage, std::function<void(const Words&)> run)
{
    return Commands().emplace(std::move(name), Entry<void>{std::move(usage), std::move(run)}).second;
}

bool Playtest::AddExpression(std::string name, std::string usage, std::function<std::string(const Words&)> evaluate)
{
    return Expressions().emplace(std::move(name), Entry<std::string>{std::move(usage), std::move(evaluate)}).second;
}

// The result is constant, so that it can be chained with && in AT_START.
bool Playtest::AddFault(std::string text)
{
    Faults().push_back(std::move(text));
    return true;
}

// The words that Execute and Evaluate handle themselves are in no vocabulary, so they are written
// out by hand and must be kept in step with those two.
std::string Playtest::DescribeWords()
{
    return "Commands:\n"
           "  expect EXPR OP EXPR                   OP is == != < <= > >= or contains\n"
           "  wait EXPR OP EXPR within SECONDS\n"
           "  print EXPR\n"
           "  remember EXPR                         then \"growth EXPR\" is what was added since\n" +
           Describe(Commands()) +
           "\nExpressions, beside numbers, \"texts\" and fields, as GameModeMatch3._movesRemaining:\n" +
           Describe(Expressions());
}

void Playtest::Execute(std::string_view line)
{
    const Sentence sentence = Split(line);
    if (sentence.empty())
        return;
    const std::string& name = sentence.front().Text;
    const Sentence rest(sentence.begin() + 1, sentence.end());
    Words words;
    if (name == "expect")
        Expect(rest);
    else if (name == "wait")
        WaitFor(rest);
    else if (name == "remember")
        Remember(rest);
    else if (name == "print")
        Print(Evaluate(rest));
    else if (const auto* command = Find(Commands(), sentence, words))
        command->Call(words);
    else
        throw Failure(fmt::format("there is no command \"{}\"", name));
    // Catches errors logged by a command that ran no frames. A command that throws skips this, and
    // its unchecked lines are left to the next check.
    CheckLog();
}

void Playtest::RunFrames(int count)
{
    for (int frame = 0; frame < count; ++frame)
    {
        // Asked before each frame, so a script may end with the frame that quits the game; only
        // asking for more time fails.
        if (World::IsQuitting())
            throw Failure("the game has ended; \"restart\" starts it again");
        // While paused no world frame runs and just UTC is pushed on by hand. After the first such
        // frame Clock no longer follows the device's time.
        if (isPaused)
            Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromSeconds(FrameTime));
        else
            World::Frame(FrameTime);
        Pace::Keep(FrameTime);
        // Before the look, so a frame that logged an unexpected error isn't shown to the watcher.
        CheckLog();
        if (look)
            look();
    }
}

// Rounds to the nearest frame: 0.01 s runs one, 0.005 s none.
void Playtest::RunSeconds(double seconds)
{
    RunFrames(static_cast<int>(std::lround(seconds / FrameTime)));
}

void Playtest::Tap(Vector2 point)
{
    Input::Press(point);
    // Press and release each get a frame of their own, so the game can see the finger down before
    // it is up.
    RunFrames(1);
    Input::Release(point);
    RunFrames(1);
}

void Playtest::Drag(Vector2 from, Vector2 to, double seconds)
{
    Input::Press(from);
    RunFrames(1);
    // Half a second makes 30 moves, 32 frames with press and release. With 0 steps the loop and
    // its division are skipped, and the finger is released at the target without a move.
    const int steps = static_cast<int>(std::lround(seconds / FrameTime));
    for (int step = 1; step <= steps; ++step)
    {
        Input::Move(from + (to - from) * (static_cast<float>(step) / static_cast<float>(steps)));
        RunFrames(1);
    }
    Input::Release(to);
    RunFrames(1);
}

void Playtest::Print(std::string_view text)
{
    printed.emplace_back(text);
}

// Refuses infinity and NaN as well, so that callers can round the result to a count of frames.
double Playtest::ToNumber(const std::string& word)
{
    if (const auto number = AsNumber(word); number && std::isfinite(*number))
        return *number;
    throw Failure(fmt::format("\"{}\" is no number", word));
}

// Goes by value, not spelling: "3.0" is accepted, "3.5" is not. The bound keeps the cast within
// int.
int Playtest::ToInteger(const std::string& word)
{
    const double number = ToNumber(word);
    if (number != std::floor(number) || std::abs(number) > INT32_MAX)
        throw Failure(fmt::format("\"{}\" is no whole number", word));
    return static_cast<int>(number);
}

// Lines logged before this call are not in logLines, so neither GetLog nor the checks know of
// them.
void Playtest::Begin()
{
    Log::SetQuiet(true);
    Log::SetListener([](const Log::Line& line) { logLines.push_back(line); });
}

// Holds from now on for every later line; nothing takes it back.
void Playtest::Allow(std::string text)
{
    allowed.push_back(std::move(text));
}

void Playtest::SetPaused(bool paused)
{
    // The world is told only when the state changes, so repeated calls do nothing.
    if (std::exchange(isPaused, paused) != paused)
        World::SetPaused(paused);
}

std::vector<std::string> Playtest::TakePrinted()
{
    // Empties the list as well, so each printed text is handed over once.
    return std::exchange(printed, {});
}

void Playtest::Watch(std::function<void()> newLook)
{
    look = std::move(newLook);
}

// Refers to the live list: a line logged later may move its elements, so don't keep iterators or
// references to them.
const std::vector<Log::Line>& Playtest::GetLog()
{
    return logLines;
}
