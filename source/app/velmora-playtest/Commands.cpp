// The words that every game understands.

#include "engine/device/Preferences.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Screen.h"
#include "engine/testing/Playtest.h"
#include "engine/testing/PlaytestFields.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "services/Device.h"
#include "services/EventService.h"
#include "services/StandIn.h"

#include <charconv>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

namespace
{
using Words = Playtest::Words;
using Failure = Playtest::Failure;

// Refuses other words instead of taking them for "off", so a typing mistake in a script is a
// failure and not a silent change.
bool IsOn(const std::string& word)
{
    if (word != "on" && word != "off")
        throw Failure("\"on\" or \"off\" belongs here");
    return word == "on";
}

// Prints an object and then its children, two spaces deeper for each level, so a grandchild of the
// first object is indented by four. A "+" marks a component that is enabled and a "-" one that is
// not. The children of an inactive object are printed too.
void PrintTree(const Object& object, std::size_t depth)
{
    std::string line = std::string(2 * depth, ' ') + object.Name;
    for (const Component* component : object.GetComponents())
        line += fmt::format(" {}{}", component->IsEnabled() ? "+" : "-", component->GetType().ShortName);
    Playtest::Print(object.IsActiveSelf() ? line : line + " (inactive)");
    for (const Object* child : object.GetChildren())
        PrintTree(*child, depth + 1);
}

// Without a name this prints the trees of all roots one after another; with a name, the tree below
// that object.
void Tree(const Words& words)
{
    if (words.empty())
    {
        for (const Object* root : World::GetRoots())
            PrintTree(*root, 0);
        return;
    }
    const Object* object = World::Find(words.front());
    if (!object)
        throw Failure(fmt::format("there is no active object \"{}\"", words.front()));
    PrintTree(*object, 0);
}

// Counts lines and not occurrences: a line that has the text twice counts once. Case matters, as
// it does in PrintLog.
int CountLogged(const std::string& text)
{
    const auto& lines = Playtest::GetLog();
    return static_cast<int>(std::count_if(
        lines.begin(), lines.end(), [&](const Log::Line& line) { return line.Text.find(text) != std::string::npos; }));
}

void PrintLog(const Words& words)
{
    for (const Log::Line& line : Playtest::GetLog())
        if (words.empty() || line.Text.find(words.front()) != std::string::npos)
            Playtest::Print(line.Text);
}

// "+30m": a signed number and s, m, h or d.
double ToSeconds(const Words& words)
{
    // The place of a letter here is also the place of its factor in the next array, so the two
    // must keep the same order.
    constexpr std::string_view units = "smhd";
    constexpr double seconds[] = {1, 60, 3600, 86400};
    std::string text = words.front();
    // An empty text is sorted out here, before back() or front() could touch a character that it
    // doesn't have.
    const std::size_t unit = text.empty() ? std::string_view::npos : units.find(text.back());
    if (unit == std::string_view::npos || (text.front() != '+' && text.front() != '-'))
        throw Failure("a span like +30m belongs here, in s, m, h or d");
    text.pop_back();
    // The plus is cut off and the minus stays with the number: "+30m" gives 30 * 60 = 1800 and
    // "-2h" gives -2 * 3600 = -7200.
    const double amount = Playtest::ToNumber(text.front() == '+' ? text.substr(1) : text);
    return amount * seconds[unit];
}

// Moves the device's date alone, forward or back, without running the time between. Sleep is the
// one that lets the clock catch up.
void MoveClock(const Words& words)
{
    Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromSeconds(ToSeconds(words)));
}

// The computer sleeps for that long: no frame runs, and the clock goes on.
void Sleep(const Words& words)
{
    Clock::CatchUp(Clock::GetRealTime() + ToSeconds(words));
}

// Draws the picture at the present size of the screen and saves it under the given name. A file
// that can't be saved fails the script's line.
void Shoot(const Words& words)
{
    const Vector2 size = Screen::GetSize();
    if (!Painter::Shoot(static_cast<int>(size.X), static_cast<int>(size.Y)).Save(words.front()))
        throw Failure(fmt::format("{} can't be written", words.front()));
}

// The registrations form one chain of &&, so one that yields false would keep those after it from
// being made. The handlers take their words by index without counting them, so a command with a
// required word must not be called without it.
AT_START(Playtest::AddCommand("run", "SECONDS",
                              [](const Words& words) { Playtest::RunSeconds(Playtest::ToNumber(words[0])); }) &&
         Playtest::AddCommand("frames", "COUNT",
                              [](const Words& words) { Playtest::RunFrames(Playtest::ToInteger(words[0])); }) &&
         Playtest::AddCommand("tree", "[NAME]", &Tree) && Playtest::AddCommand("log", "[TEXT]", &PrintLog) &&
         Playtest::AddCommand("shot", "FILE", &Shoot) &&
         Playtest::AddCommand("allow", "TEXT", [](const Words& words) { Playtest::Allow(words[0]); }) &&
         Playtest::AddCommand("clock", "SPAN", &MoveClock) && Playtest::AddCommand("sleep", "SPAN", &Sleep) &&
         Playtest::AddCommand("focus", "on|off", [](const Words& words) { World::SetFocus(IsOn(words[0])); }) &&
         Playtest::AddCommand("pause", "on|off", [](const Words& words) { Playtest::SetPaused(IsOn(words[0])); }));

// The first word names the service and the rest goes on as it is, so at least one word must be
// there.
void TellService(const Words& words)
{
    StandIn::Tell(words.front(), {words.begin() + 1, words.end()});
}

// Finds out which kind of value is stored by asking twice with different defaults. If 0 and 1 both
// bring the same answer, it came from the store and not from the default. A stored 7 answers 7 and
// 7, while a text answers 0 and 1 and is passed on to the next kind.
std::string ReadPreference(const Words& words)
{
    const std::string& key = words.front();
    if (!Preferences::Has(key))
        return "NONE";
    // Each kind answers only to those who ask for it.
    if (Preferences::GetInteger(key, 0) == Preferences::GetInteger(key, 1))
        return std::to_string(Preferences::GetInteger(key));
    // Reals get the same test after integers; what fails both is read as text.
    if (Preferences::GetReal(key, 0) == Preferences::GetReal(key, 1))
        return fmt::format("{}", Preferences::GetReal(key));
    return Preferences::GetText(key);
}

// Picks the kind by how much of the value can be read as a number, and ReadPreference relies on
// that kind later. For "12" the integer reader reaches the end. For "1.5" it stops at the point,
// and the real reader takes it. "1.5x" stops both and is kept as text.
void SetPreference(const Words& words)
{
    const auto& [key, value] = std::tie(words[0], words[1]);
    int whole = 0;
    float real = 0;
    // Both readers must get exactly this far, or characters are left over and the value is not a
    // number of that kind. An empty value gets there without a digit, which is why it is tested as
    // well.
    const char* const end = value.data() + value.size();
    if (std::from_chars(value.data(), end, whole).ptr == end && !value.empty())
        Preferences::SetInteger(key, whole);
    else if (std::from_chars(value.data(), end, real).ptr == end && !value.empty())
        Preferences::SetReal(key, real);
    else
        Preferences::SetText(key, value);
}

// These reach what lies around the game: its services, the network, links and stored preferences.
// "pref" is an expression because it gives a value back; the others are commands.
AT_START(Playtest::AddCommand("service", "NAME WORDS...", &TellService) &&
         Playtest::AddCommand("network", "on|off", [](const Words& words) { Device::SetOnline(IsOn(words[0])); }) &&
         Playtest::AddCommand("link", "URL", [](const Words& words) { Device::OpenLink(words[0]); }) &&
         Playtest::AddCommand("set pref", "KEY VALUE", &SetPreference) &&
         Playtest::AddExpression("pref", "KEY", &ReadPreference));

// Adds one word to the usable size for the header that malloc keeps with a block, so that the sum
// can be set against malloc's own totals. Null counts as nothing.
std::size_t MeasureBlock(const void* memory)
{
    return memory ? malloc_usable_size(const_cast<void*>(memory)) + sizeof(std::size_t) : 0;
}

// Measures the memory behind a text but not the string object itself, which belongs to whatever
// holds it.
std::size_t MeasureText(const std::string& text)
{
    const bool isShort = text.capacity() <= std::string().capacity(); // those have no memory of their own
    return isShort ? 0 : MeasureBlock(text.data());
}

// The block of the vector covers the lines with their string objects and its spare capacity, so
// just the texts' own memory is added for each line.
std::size_t MeasureLog(const std::vector<Log::Line>& lines)
{
    std::size_t size = MeasureBlock(lines.data());
    for (const Log::Line& line : lines)
        size += MeasureText(line.Text);
    return size;
}

// The container's own block is not measured here, so the size of the string object is added for
// each report.
std::size_t MeasureReports()
{
    std::size_t size = 0;
    for (const std::string& report : EventService::GetSent())
        size += MeasureText(report) + sizeof(report);
    return size;
}

// In KiB: what the game holds, not what the system keeps ready for it. The log and the reports grow to their limits, and
// are left out.
std::string MeasureMemory(const Words&)
{
    // The blocks in use are the sum of two fields: uordblks for those from the heap and hblkhd for
    // large ones that were mapped singly.
    const auto held = mallinfo2();
    // What is kept is an estimate and these numbers are unsigned, so the subtraction below takes
    // at most what is held. Otherwise a small excess would wrap round to a huge number.
    const std::size_t kept = MeasureLog(Playtest::GetLog()) + MeasureLog(Log::GetLines()) + MeasureReports();
    return fmt::format("{}", (held.uordblks + held.hblkhd - std::min(kept, held.uordblks + held.hblkhd)) / 1024);
}

// In MiB: all that the system counts as the game's, the window's picture included.
std::string MeasureResident(const Words&)
{
    std::size_t all = 0;
    std::size_t resident = 0;
    // The second number in statm is the resident part, counted in pages, hence the page size
    // below.
    std::ifstream("/proc/self/statm") >> all >> resident;
    return fmt::format("{:.1f}", static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20));
}

// Milliseconds of processor time for a frame, on all cores together, since this was last asked. A core has 16.7.
std::string MeasureEffort(const Words&)
{
    // These outlast the call: each question measures from the one before, and the first from the
    // start of the process. Asking therefore begins a new measurement.
    static double lastTime = 0;
    static long lastFrame = 0;
    timespec used{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &used);
    const double time = used.tv_sec * 1e3 + used.tv_nsec / 1e6;
    // At least one frame is counted, so two questions within one frame don't divide by zero. If
    // 250 ms were used in 50 frames, the answer is 5.00.
    const long frames = std::max(1L, Clock::GetFrame() - std::exchange(lastFrame, Clock::GetFrame()));
    return fmt::format("{:.2f}", (time - std::exchange(lastTime, time)) / frames);
}

// Expressions answer with text, so numbers are turned into strings here. None of these changes the
// world, but "effort" starts its measurement anew.
AT_START(Playtest::AddExpression("memory", "", &MeasureMemory) &&
         Playtest::AddExpression("effort", "", &MeasureEffort) &&
         Playtest::AddExpression("resident", "", &MeasureResident) &&
         Playtest::AddExpression("objects", "", [](const Words&) { return std::to_string(World::CountObjects()); }) &&
         Playtest::AddExpression("utc", "", [](const Words&) { return Clock::GetUtcNow().ToText(); }) &&
         Playtest::AddExpression("scene", "", [](const Words&) { return World::GetActiveScene(); }) &&
         Playtest::AddExpression("count", "COMPONENT",
                                 [](const Words& words) { return std::to_string(PlaytestFields::Count(words[0])); }) &&
         Playtest::AddExpression("logged", "TEXT",
                                 [](const Words& words) { return std::to_string(CountLogged(words[0])); }));
}
