/*
 * Measures how long Json::Read takes for replies of about 4 MiB: one an object full of names that
 * the record lacks, the other a list whose entries have the wrong type. Both texts are built
 * before the timing starts.
 */
#include "engine/core/Json.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace
{
struct Progress
{
    int Level = 0;
    FIELDS(Level)
};

constexpr std::size_t LongestReply = 4 << 20;

// Joins entries until the limit is reached, so the reply may exceed it by part of an entry.
template <class Write>
std::string MakeReply(char first, Write write, char last)
{
    std::string reply(1, first);
    for (int number = 0; reply.size() < LongestReply; ++number)
        reply += write(number) + ",\n";
    // Drops the comma and line break after the last entry, which would not be valid before the
    // closing bracket.
    reply.resize(reply.size() - 2);
    return reply + last;
}
}

// At most 200 ms each, or whoever answers in the server's place makes the game stand still.
static void ReplyOfManyNames(benchmark::State& state)
{
    const std::string reply = MakeReply(
        '{', [](int number) { return fmt::format("\"n{}\":1", number); }, '}');
    for (auto _ : state)
    {
        Progress progress;
        benchmark::DoNotOptimize(Json::Read(reply, progress));
    }
}
BENCHMARK(ReplyOfManyNames)->Unit(benchmark::kMillisecond);

static void ReplyOfManyMistakes(benchmark::State& state)
{
    const std::string reply = MakeReply(
        '[', [](int number) { return fmt::format("\"n{}\"", number); }, ']');
    for (auto _ : state)
    {
        // Fresh in each iteration, so problems don't pile up from one reading to the next.
        std::vector<int> numbers;
        Json::Problems problems;
        benchmark::DoNotOptimize(Json::Read(reply, numbers, &problems));
    }
}
BENCHMARK(ReplyOfManyMistakes)->Unit(benchmark::kMillisecond);
