#pragma once

#include "Color.h"
#include "engine/core/Vector.h"
#include "engine/world/Object.h"

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

class Camera;
class Canvas;
class Texture;
struct Picture;

// A corner: where it is, and what of the texture lies there, in the texture's pixels.
struct Vertex
{
    Vector2 Position;
    Vector2 Source;
};

struct PixelBox
{
    int X = 0;
    int Y = 0;
    int Width = 0;
    int Height = 0;

    int EndX() const { return X + Width; }
    int EndY() const { return Y + Height; }
    bool Meets(const PixelBox& other) const
    {
        return X < other.EndX() && other.X < EndX() && Y < other.EndY() && other.Y < EndY();
    }
};

// A flat piece with three or four corners, in pixels from the top left of the output. Without a texture it is plain.
struct Shape
{
    const Texture* From = nullptr;
    Color Tint;
    int Count = 0;
    std::array<Vertex, 4> Corners;

    PixelBox GetBox() const; // around all pixels whose centres can lie inside
};

// One picture of the world, in the making: components add shapes to it, and it sorts and clips them. Whoever shows it, a
// graphics card or our own painter, only goes through the finished list.
class Drawing
{
public:
    explicit Drawing(Vector2 outputSize);
    Drawing(Vector2 outputSize, Vector2 logicalSize);

    void AddWorld(); // all cameras and canvases
    void AddView(const Camera& camera);
    void AddObject(const Object& object); // a piece of interface; its rectangle fills the output
    const std::vector<Shape>& GetShapes() const { return _finished; }

    // For components. Their points are in the world of what is being drawn: the plane, or a canvas.
    void AddPicture(const Picture& picture, const Placement& place, const Box& box, const Color& tint,
                    float unitsPerPixel = 1); // stretched by its borders when it has some
    void AddPlain(const Placement& place, const Box& box, const Color& tint);
    void AddPolygon(const Texture* texture, std::span<const Vertex> corners, const Color& tint);
    void AddOutput(const Texture* texture, std::span<const Vertex> corners,
                   const Color& tint); // already in output pixels

    // Sets where the next shapes stand; without effect on a canvas, where later objects are in front.
    void SortAs(const std::string& layer, int order, const Placement& place, int sheet = 0);
    void BeginGroup(const std::string& layer, int order, const Placement& place);
    void Clip(const Box& worldBox);
    template <class Adding>
    void AddClipped(const Box& worldBox, Adding add) // only what is added meanwhile
    {
        const Box before = _state.Shown;
        Clip(worldBox);
        add();
        _state.Shown = before;
    }
    void Fade(float alpha) { _state.Alpha *= alpha; }
    void Hide() { _state.IsHidden = true; }
    void EnterCanvas(const Canvas& canvas);

    const Placement& GetView() const { return _state.View; } // from the world to output pixels

private:
    struct Place
    {
        int Layer = 0;
        int Order = 0;
        float Depth = 0;
        int Sheet = 0;

        bool operator==(const Place&) const = default;
        bool IsBehind(const Place& other) const;
    };
    struct Item // shapes that stay together
    {
        Place Where;
        int First;
        int Count;
    };
    struct State
    {
        Placement View;
        Box Shown; // in output pixels
        float Alpha = 1;
        Place Where;
        Place GroupPlace;
        std::size_t GroupStart = 0; // its first item
        int Groups = 0;
        bool IsOnCanvas = false;
        bool IsHidden = false;
    };

    Vector2 _logicalSize;
    float _scale;    // output pixels for each one of the logical screen
    Vector2 _corner; // of the logical screen in the output
    State _state;
    const Camera* _camera = nullptr; // none while canvases are drawn over everything

    std::vector<Shape> _shapes;
    std::vector<Shape> _sorted;
    std::vector<Item> _items;
    std::vector<Shape> _finished;

    void AddPass(const Camera* camera);
    void BeginPass(const Camera* camera);
    void EndPass();
    void Visit(const Object& object);
    void SortItems(std::size_t first);
    void EndGroup(std::size_t first, const Place& where);
    void Keep(const Texture* texture, std::span<const Vertex> corners, const Color& tint);
    Placement ViewOf(Vector2 center, float unit) const;
};
