/*
 * Simulates small pictures that fly off an object, and hands them to a Drawing. Play releases the
 * burst and starts the stream; Update then moves the living, removes those past their life and
 * adds what the stream owes. Particles are put into the world at birth, so those already flying
 * don't follow the object when it moves.
 */
#include "Particles.h"

#include "Drawing.h"
#include "engine/core/Random.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(Particles)

namespace
{
float Between(Vector2 range)
{
    // A pair whose second number is lower counts as its first: {2, 1} gives 2.
    return Random::Looks().Real(range.X, std::max(range.X, range.Y));
}
}

void Particles::OnEnabled()
{
    if (PlaysAtStart)
        Play();
}

void Particles::Play()
{
    // Playing again restarts the stream and drops its fraction of a particle, but leaves the
    // living ones alone.
    _isPlaying = true;
    _streamLeft = Duration;
    _owed = 0;
    Emit(Burst);
}

void Particles::Stop()
{
    _isPlaying = false;
}

bool Particles::IsAlive() const
{
    return _isPlaying || !_living.empty();
}

void Particles::Emit(int count)
{
    Random& random = Random::Looks();
    const Placement& world = GetObject().GetWorld();
    for (int i = 0; i < count; ++i)
    {
        const Vector2 way = Rotated({0, 1}, Between(Angle));
        // The square root spreads births evenly over the disc; without it they would crowd at the
        // centre. A random 0.25 gives half the radius, within which a quarter of the area lies.
        const Vector2 start = Rotated({0, Radius * std::sqrt(random.Real())}, random.Real(0, 360));
        Particle particle{};
        particle.Position = world.Apply(start);
        particle.Velocity = world.ApplyToDirection(way * Between(Speed));
        particle.Life = Between(Life);
        particle.Size = Between(Size) * world.ApplyToDirection({0, 1}).Length();
        particle.Rotation = random.Real(0, 360);
        particle.Spin = Between(Spin);
        particle.Sprite = Sprites.empty() ? nullptr : random.Pick(Sprites).Get();
        particle.Tint = Colors.empty() ? Color{} : random.Pick(Colors);
        _living.push_back(particle);
    }
}

void Particles::Update()
{
    const float time = Clock::GetFrameTime();
    const float fall = Gravity * GetObject().GetWorld().ApplyToDirection({0, 1}).Length();
    for (Particle& particle : _living)
    {
        particle.Age += time;
        particle.Velocity.Y -= fall * time;
        // The exponential makes drag independent of the frame rate: two steps of 0.01 seconds slow
        // a particle as much as one of 0.02.
        particle.Velocity *= std::exp(-Drag * time);
        particle.Position += particle.Velocity * time;
        particle.Rotation += particle.Spin * time;
    }
    std::erase_if(_living, [](const Particle& particle) { return particle.Age >= particle.Life; });

    if (_isPlaying)
    {
        // The fraction is carried over, or slow streams would emit nothing. At a Rate of 50 and
        // frames of 0.016 seconds, 0.8 is owed first, then 1.6: one is born and 0.6 stays.
        _owed += Rate * time;
        const int due = static_cast<int>(_owed);
        _owed -= due;
        Emit(due);
        _streamLeft -= time;
        _isPlaying = Duration < 0 || _streamLeft > 0;
    }
    // Waits for the stream to end and the last particle to go, so nothing vanishes in mid-flight.
    if (DestroysWhenDone && !IsAlive())
        GetObject().Destroy();
}

void Particles::Draw(Drawing& drawing) const
{
    for (const Particle& particle : _living)
    {
        if (!particle.Sprite)
            continue;
        const float age = particle.Age / particle.Life;
        // Goes evenly from full size to the share EndSize: with EndSize 0, a size of 0.2 is 0.1 at
        // half of its life. The alpha below works alike.
        const float size = particle.Size * (1 + (EndSize - 1) * age);
        const Vector2 x = Rotated({size, 0}, particle.Rotation);
        const Placement place{x.X, x.Y, -x.Y, x.X, particle.Position.X, particle.Position.Y, 0};
        // The longer side is scaled to 1, so Size means that side whatever the picture's pixels:
        // 64 by 32 becomes 1 by 0.5.
        const float longest = std::max(particle.Sprite->Size.X, particle.Sprite->Size.Y);
        const Vector2 shape = particle.Sprite->Size / longest;
        drawing.SortAs(SortingLayer, Order, GetObject().GetWorld(), particle.Sprite->Sheet);
        drawing.AddPicture(*particle.Sprite, place, {-(shape / 2), shape},
                           particle.Tint.WithAlpha(particle.Tint.A * (1 + (EndAlpha - 1) * age)), 1 / longest);
    }
}
