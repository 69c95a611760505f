#include "Game.h"

#include "engine/Clock.h"
#include "engine/Json.h"
#include "engine/Playtest.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Screen.h"
#include "engine/Startup.h"
#include "engine/Task.h"
#include "engine/World.h"

namespace
{
void Begin(const Conditions& conditions)
{
    Playtest::Begin();
    Tasks::DoWithoutWorkers();
    Random::Seed(conditions.Seed);
    Screen::SetSize(conditions.Screen);
    Clock::SetUtc(conditions.Utc);
    if (!Preferences::Open(conditions.Data))
        throw Playtest::Failure("the player's folder can't be used");
    Startup::OpenFirstScene();
}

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
    std::fflush(replies);
}
}

int Game::Run(const Conditions& conditions, FILE* lines, FILE* replies)
{
    Answer(replies, [&] { Begin(conditions); });
    char* text = nullptr;
    std::size_t size = 0;
    for (ssize_t length = 0; (length = getline(&text, &size, lines)) > 0;)
        Answer(replies, [&] { Playtest::Execute({text, static_cast<std::size_t>(length - 1)}); });
    std::free(text);
    Answer(replies,
           []
           {
               World::Quit();
               World::Clear();
           });
    return 0;
}
