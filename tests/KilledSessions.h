#pragma once

#include "TemporaryFolder.h"

#include <algorithm>
#include <chrono>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <random>
#include <sys/time.h>
#include <sys/wait.h>

// Starts the game over and over with the same player, each time in a process of its own that is killed at any moment of
// what it does. The next start looks at what is left.
class KilledSessions
{
public:
    // `make(folder, seed)` starts a session, whose FindMistake says what is wrong with the player, or ""; `act(session)`
    // is what gets interrupted. There are 100 sessions, or as many as the variable says.
    template <class Make, class Act>
    static void Run(const char* variable, Make make, Act act)
    {
        const char* wish = std::getenv(variable);
        const int count = wish ? std::atoi(wish) : 100;
        const TemporaryFolder folder;
        const auto run = [&](int seed, microseconds life)
        {
            return Watch(
                [&](int output)
                {
                    const auto session = make(folder.GetPath(), static_cast<unsigned>(seed));
                    const std::string mistake = session->FindMistake();
                    Say(output, mistake.empty() ? "r" : mistake);
                    if (!mistake.empty())
                        _exit(1);
                    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(life);
                    const itimerval end{{}, {seconds.count(), (life - seconds).count()}};
                    setitimer(ITIMER_REAL, &end, nullptr); // its signal ends the process on the spot
                    act(*session);
                    Say(output, "d");
                    if (life.count() == 0)
                        _exit(0);
                    pause();
                });
        };

        // How long a session lasts changes with what else the machine does, so the span within which they are killed follows:
        // about four of five end too early, at any moment.
        std::mt19937 luck(7);
        double span = 100; // microseconds
        int interrupted = 0;
        for (int round = 1; round <= count; ++round)
        {
            const bool isWhole = round <= 5;
            const microseconds life{isWhole ? 0 : 1 + luck() % static_cast<unsigned long>(span)};
            const Ending ending = run(round, life);
            ASSERT_EQ(ending.Words.substr(0, 1), "r") << "after session " << round - 1 << ": " << ending.Words;
            const bool isInterrupted = ending.Words == "r";
            interrupted += isInterrupted;
            if (isWhole)
                span = static_cast<double>(ending.Length.count());
            else
                span *= isInterrupted ? 1.1 : 0.67;
            span = std::max(span, 100.0);
        }
        EXPECT_GT(interrupted, count / 4) << "most were over before their end";
        if (wish)
            fmt::print("{} sessions, {} of them interrupted\n", count, interrupted);
        EXPECT_EQ(run(0, microseconds{0}).Words, "rd");
    }

private:
    using microseconds = std::chrono::microseconds;

    struct Ending
    {
        std::string Words;   // "r" when it begins, "d" when it is done, or what is wrong
        microseconds Length; // from one to the other
    };

    static void Say(int output, const std::string& words)
    {
        if (write(output, words.data(), words.size()) < 0)
            _exit(1);
    }

    template <class Session>
    static Ending Watch(Session session)
    {
        int ends[2];
        if (pipe(ends) != 0)
            return {"there is no pipe", {}};
        const pid_t child = fork();
        if (child == 0)
        {
            close(ends[0]);
            session(ends[1]);
        }
        close(ends[1]);
        char first = 0;
        std::string words;
        if (read(ends[0], &first, 1) == 1)
            words = first;
        const auto start = std::chrono::steady_clock::now();
        char more[200];
        for (ssize_t length = 0; (length = read(ends[0], more, sizeof more)) > 0;)
            words.append(more, static_cast<std::size_t>(length));
        waitpid(child, nullptr, 0);
        close(ends[0]);
        return {words, std::chrono::duration_cast<microseconds>(std::chrono::steady_clock::now() - start)};
    }
};
