#pragma once

#include "Texture.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"

#include <functional>
#include <memory>
#include <vector>

class Camera;
class Object;
struct Shape;

// A picture that the game itself draws while it runs; RawImage shows it. What it takes is drawn at the end of the frame,
// together with the screen, and stays until it takes something else.
class RenderTexture : public Texture
{
public:
    RenderTexture(int width, int height);
    // As sharp as the window for what is this large on the logical screen.
    static std::shared_ptr<RenderTexture> ForScreen(Vector2 size);
    ~RenderTexture();
    RenderTexture(const RenderTexture&) = delete;
    RenderTexture& operator=(const RenderTexture&) = delete;

    void Take(Object& what); // a piece of interface; its rectangle fills the picture
    void TakeScreen();
    void Follow(Camera* camera); // what it sees, in every frame; the screen no longer shows that
    static bool IsFollowed(const Camera& camera);

    // Whoever shows the game also draws these, on clear ground.
    using Paint = std::function<void(const std::vector<Shape>& shapes, Texture& target)>;
    static void PaintAll(const Paint& paint, float density);

private:
    Ref<Object> _what;
    bool _takesScreen = false;
    Ref<Camera> _camera;

    void Draw(const Paint& paint);
};
