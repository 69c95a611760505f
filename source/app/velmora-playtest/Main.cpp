/*
 * Turns the command line into start conditions and service lines, plays one script with them and
 * reports the outcome as the exit code. Success gives 0, a failed script or another error 1, and a
 * mistake in the options 2 together with the usage. Options are read completely before the script
 * is opened or the game is started. Without a data folder, a temporary one is made that lives as
 * long as the run.
 */
#include "engine/core/AssetFolders.h"
#include "Script.h"
#include "engine/core/Assets.h"
#include "engine/testing/Playtest.h"
#include "engine/world/Startup.h"

#include <fmt/format.h>
#include <fstream>
#include <iostream>
#include <map>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
constexpr const char* Usage =
    R"(velmora-playtest [OPTIONS] [SCRIPT]     plays the game by a script, or by standard input

  --data DIR              the player's data (a fresh folder that is removed at the end)
  --seed N                the luck of the game (1)
  --screen WxH            its size in pixels (1080x1920)
  --window WxH            plays in a real window of this size, with sound (in none)
  --utc TIME              the device's date, as "12/31/2026 23:59:00" (noon on 01/05/2026)
  --service NAME WORDS    how an outside service behaves; may be repeated
  --content DIR           other content than the game's
)";
constexpr const char* ScriptUsage =
    R"(A script has a command on each line, and remarks behind #. Those of the playtester itself:
  restart                               the game ends and starts again
  kill                                  the same without a chance to save
  repeat TIMES                          plays the lines up to "again" as often

)";

struct Options
{
    Conditions Start;
    std::vector<std::string> Services;
    std::string Script = "-";
};

// The type of the exception matters: main answers invalid_argument with the usage and the code 2,
// and other errors with 1.
[[noreturn]] void Refuse(const std::string& reason)
{
    throw std::invalid_argument(reason);
}

std::uint64_t ReadSeed(const std::string& text)
{
    std::size_t end = 0;
    // The digits are checked first because stoull alone would accept spaces and a sign. For "12"
    // the end is 2, the size of the text. "12a" is not converted at all, so the end stays 0 and
    // the seed is refused.
    const std::uint64_t seed = text.find_first_not_of("0123456789") == std::string::npos ? std::stoull(text, &end) : 0;
    return end == text.size() ? seed : (Refuse("--seed takes a whole number"), 0);
}

Vector2 ReadSize(const std::string& option, const std::string& text)
{
    int width = 0, height = 0;
    char rest = 0;
    // The last field catches anything behind the size: "1080x1920" fills two fields, "1080x1920p"
    // three and "1080" one, and only two will do. Both sides must be from 1 to 8192.
    if (std::sscanf(text.c_str(), "%dx%d%c", &width, &height, &rest) != 2 || width < 1 || height < 1 || width > 8192 ||
        height > 8192)
        Refuse(option + " takes a size like 1080x1920");
    return {static_cast<float>(width), static_cast<float>(height)};
}

// "backend refuse 12": how many words follow depends on the second.
std::string TakeService(const std::vector<std::string>& words, std::size_t& index)
{
    // How many words follow each behaviour. One that is not listed takes none.
    const std::map<std::string, std::size_t> arguments = {{"refuse", 1}, {"delay", 1}, {"answer", 2}};
    std::string line = "service " + words[index];
    if (++index == words.size())
        Refuse("--service takes a name and how it behaves");
    const auto found = arguments.find(words[index]);
    // For "backend refuse 12" the index is now at "refuse" and last is one further, so the line
    // becomes: service backend "refuse" "12". If the words run out earlier, the line just ends
    // there.
    const std::size_t last = index + (found == arguments.end() ? 0 : found->second);
    for (; index <= last && index < words.size(); ++index)
        line += fmt::format(" \"{}\"", words[index]);
    // Back to the last word taken, because the loop in ReadOptions steps on by itself.
    --index;
    return line;
}

Options ReadOptions(const std::vector<std::string>& words)
{
    Options options;
    for (std::size_t index = 0; index < words.size(); ++index)
    {
        const std::string& word = words[index];
        // A single "-" passes as a script too, and it stands for standard input. If several
        // scripts are named, the last one counts.
        if (!word.starts_with("--"))
        {
            options.Script = word;
            continue;
        }
        // Moves on to the value, while word still refers to the option's name. Every option needs
        // one, so an option at the very end is refused, even an unknown one.
        if (++index == words.size())
            Refuse(word + " needs a value");
        const std::string& value = words[index];
        if (word == "--data")
            options.Start.Data = value;
        else if (word == "--seed")
            options.Start.Seed = ReadSeed(value);
        else if (word == "--screen")
            options.Start.Screen = ReadSize(word, value);
        else if (word == "--window")
            options.Start.Window = ReadSize(word, value);
        else if (word == "--utc")
            options.Start.Utc = DateTime::FromText(value)
                                    ? *DateTime::FromText(value)
                                    : (Refuse("--utc takes a date like \"12/31/2026 23:59:00\""), DateTime());
        else if (word == "--content")
            AssetFolders::Set(value, AssetFolders::GetBuilt());
        else if (word == "--service")
            options.Services.push_back(TakeService(words, index));
        else
            Refuse("there is no option " + word);
    }
    return options;
}

// The player's data for one run.
class FreshFolder
{
public:
    FreshFolder()
    {
        // The name has to be a string that can be written to, as mkdtemp replaces the six X in
        // place.
        std::string name = (fs::temp_directory_path() / "velmora-XXXXXX").string();
        if (!mkdtemp(name.data()))
            throw std::runtime_error("no folder for the player's data can be made");
        _path = name;
    }
    ~FreshFolder()
    {
        // Errors are taken here and dropped, since an exception must not leave a destructor.
        std::error_code ignored;
        fs::remove_all(_path, ignored);
    }
    // A copy would remove the same folder a second time, perhaps while the other is still in use.
    FreshFolder(const FreshFolder&) = delete;
    FreshFolder& operator=(const FreshFolder&) = delete;
    const fs::path& GetPath() const { return _path; }

private:
    fs::path _path;
};

int Play(Options options)
{
    // Declared before the script, so it is destroyed after it, and the folder is still there while
    // the script cleans up. It stays empty when --data names a folder, which is therefore never
    // removed.
    std::optional<FreshFolder> fresh;
    if (options.Start.Data.empty())
        options.Start.Data = fresh.emplace().GetPath();
    std::ifstream file;
    const bool isInput = options.Script == "-";
    if (!isInput)
        file.open(options.Script);
    if (!isInput && !file)
        throw std::runtime_error("there is no script " + options.Script);

    Script script(options.Start, options.Services);
    // An empty text means success. Otherwise it is printed right behind the script's name, with
    // the seed, so that the run can be repeated with the same luck.
    const std::string failure = script.Play(isInput ? std::cin : file);
    if (failure.empty())
        return 0;
    fmt::print(stderr, "{}:{}\n    with --seed {}\n", isInput ? "input" : options.Script, failure, options.Start.Seed);
    return 1;
}
}

int main(int count, char** arguments)
{
    Startup::ExplainIfAsked(count, arguments, fmt::format("{}\n{}{}", Usage, ScriptUsage, Playtest::DescribeWords()));
    try
    {
        // Comes before ReadOptions, which sets the content folder itself as soon as it meets
        // --content.
        Startup::FindContent();
        return Play(ReadOptions({arguments + 1, arguments + count}));
    }
    catch (const std::invalid_argument& mistake)
    {
        // This handler must stand before the general one, which would catch invalid_argument as
        // well.
        fmt::print(stderr, "{}\n\n{}", mistake.what(), Usage);
        return 2;
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
