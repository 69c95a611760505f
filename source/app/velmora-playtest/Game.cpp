/*
 * Runs the game as the far end of two streams: script lines come in, and for each a reply goes out
 * as one line of JSON. The start and the closing are answered in the same way, so a session of
 * three lines gives five replies. Failures thrown by a step travel in its reply and don't end the
 * loop, which stops when the lines do.
 */
#include "Game.h"

#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/device/Audio.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/Screen.h"
#include "engine/drawing/Window.h"
#include "engine/testing/Playtest.h"
#include "engine/world/Clock.h"
#include "engine/world/Startup.h"
#include "engine/world/Task.h"
#include "engine/world/World.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/tutorial/TutorialManager.h"

namespace
{
// Most scripts are about a player whom the menu has greeted already. One about a newcomer forgets it:
//     set pref ALL_TUTORIALS_COMPLETED ""
void BeginAsGreeted()
{
    // A key that exists is left alone, whatever it holds, so a restart doesn't undo what a script
    // has set.
    const std::string learned = TutorialManager::ALL_TUTORIALS_COMPLETED;
    if (!Preferences::Has(learned))
        Preferences::SetText(learned, StatDescriptions::WELCOME_TUTORIAL_NAME);
}

// The order matters: seed, screen size and clock are set before the first scene opens, and the
// greeting can be noted only once the preferences are open.
void Begin(const Conditions& conditions)
{
    Playtest::Begin();
    Tasks::DoWithoutWorkers();
    Random::Seed(conditions.Seed);
    Screen::SetSize(conditions.Screen);
    Clock::SetUtc(conditions.Utc);
    if (conditions.Window != Vector2{})
    {
        if (!Window::Open("Velmora Tales", conditions.Window))
            throw Playtest::Failure("there is no display for a window");
        Audio::OpenDevice();
    }
    if (!Preferences::Open(conditions.Data))
        throw Playtest::Failure("another game plays in the player's folder");
    BeginAsGreeted();
    Startup::OpenFirstScene();
}

// The reply is filled after the step, also when it threw, so it carries what was printed before
// the failure and the time that the step has reached.
template <class Step>
void Answer(FILE* replies, const Step& step)
{
    Reply reply;
    try
    {
        step();
    }
    catch (const std::exception& failure)
    {
        reply.Failure = failure.what();
    }
    reply.Printed = Playtest::TakePrinted();
    reply.UtcTicks = Clock::GetUtcNow().Ticks;
    fmt::print(replies, "{}\n", Json::Write(reply));
    // The other side waits for this line before it sends another; left in the buffer, it would
    // keep both waiting.
    std::fflush(replies);
}
}

int Game::Run(const Conditions& conditions, FILE* lines, FILE* replies)
{
    Answer(replies, [&] { Begin(conditions); });
    char* text = nullptr;
    std::size_t size = 0;
    // The length includes the line's end, which is cut off before the line is executed.
    for (ssize_t length = 0; (length = getline(&text, &size, lines)) > 0;)
        Answer(replies, [&] { Playtest::Execute({text, static_cast<std::size_t>(length - 1)}); });
    std::free(text);
    Answer(replies,
           []
           {
               World::Quit();
               // Noted before the world is cleared and set again afterwards, because Answer reads
               // the clock only when this step is over.
               const DateTime now = Clock::GetUtcNow();
               World::Clear();
               Clock::SetUtc(now); // the next start goes on from here
               Window::Close();
           });
    return 0;
}
