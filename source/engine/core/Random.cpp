/*
 * Keeps two generators, each a counter whose mixed value is the next number.
 */
#include "Random.h"

#include <random>

namespace
{
std::uint64_t SystemSeed()
{
    std::random_device device;
    return (std::uint64_t{device()} << 32) | device();
}
constexpr std::uint64_t LooksOffset = 0x5DEECE66D;
}

Random& Random::Play()
{
    static Random stream(SystemSeed());
    return stream;
}

Random& Random::Looks()
{
    static Random stream(SystemSeed());
    return stream;
}

void Random::Seed(std::uint64_t seed)
{
    Play() = Random(seed);
    // Without the offset both streams would give the same numbers.
    Looks() = Random(seed ^ LooksOffset);
}

std::uint64_t Random::Next()
{
    // A counter with its bits well mixed: the same numbers on every machine.
    std::uint64_t mixed = (_state += 0x9E3779B97F4A7C15);
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    return mixed ^ (mixed >> 31);
}

int Random::Integer(int lowest, int highest)
{
    if (highest <= lowest)
        return lowest;
    // Widened first, since the difference may exceed an int.
    const std::uint64_t choices = static_cast<std::uint64_t>(std::int64_t{highest} - lowest) + 1;
    // Scales 32 random bits to the choices: for 1 to 6, bits halfway up give 3, so the result is
    // 4.
    return static_cast<int>(lowest + static_cast<std::int64_t>((Next() >> 32) * choices >> 32));
}

float Random::Real(float lowest, float highest)
{
    // A float holds 24 bits exactly; dividing by steps - 1 lets highest itself come up.
    constexpr std::uint64_t steps = 1 << 24;
    return lowest + (highest - lowest) * static_cast<float>(Next() >> 40) / static_cast<float>(steps - 1);
}
