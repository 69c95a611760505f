#pragma once

#include "Color.h"
#include "Picture.h"
#include "Layers.h"
#include "engine/world/Component.h"

// A burst or stream of small pictures; only looks. In the plane it is sorted like a sprite, below a canvas it belongs to
// the canvas.
class Particles : public Component
{
public:
    std::vector<Asset<Picture>> Sprites; // one is picked for each particle
    std::vector<Color> Colors;           // likewise
    int Burst = 12;                      // at once when it plays
    float Rate = 0;                      // more for each second
    float Duration = 0;                  // of the stream; below 0 for ever
    bool PlaysAtStart = true;
    bool DestroysWhenDone = false;
    Vector2 Life{0.4f, 0.8f}; // lowest and highest, as all pairs here
    Vector2 Speed{1, 3};
    Vector2 Angle{0, 360};    // degrees from up
    Vector2 Size{0.1f, 0.3f}; // in units, or in canvas pixels
    Vector2 Spin{-180, 180};
    float EndSize = 0; // share of the size at the end of life
    float EndAlpha = 0;
    float Gravity = 0;
    float Drag = 0;
    float Radius = 0; // born this far around the object
    SortingLayerName SortingLayer = "Particles";
    int Order = 0;

    void Play();
    void Stop(); // no new ones; the living end by themselves
    bool IsAlive() const;
    void SetColor(const Color& color) { Colors = {color}; }

    void OnEnabled() override;
    void Update() override;
    void Draw(Drawing& drawing) const override;

    struct Particle
    {
        Vector2 Position, Velocity;
        float Age, Life, Size, Rotation, Spin;
        const Picture* Sprite;
        Color Tint;
    };

private:
    std::vector<Particle> _living;
    float _streamLeft = 0;
    float _owed = 0;
    bool _isPlaying = false;

    void Emit(int count);

    FIELDS(Sprites, Colors, Burst, Rate, Duration, PlaysAtStart, DestroysWhenDone, Life, Speed, Angle, Size, Spin,
           EndSize, EndAlpha, Gravity, Drag, Radius, SortingLayer, Order)
    OPERATIONS(Play, Stop)
};
