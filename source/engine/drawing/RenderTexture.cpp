/*
 * Keeps a list of the living textures and lets them draw themselves when PaintAll is called. Take,
 * TakeScreen and Follow merely note what is wanted; Draw then turns the note into shapes and hands
 * them to the paint function. A request from Take or TakeScreen is used up by one drawing, while a
 * followed camera is drawn at each call as long as it works.
 */
#include "RenderTexture.h"

#include "Camera.h"
#include "Drawing.h"
#include "Screen.h"

namespace
{
std::vector<RenderTexture*> living;
float screenDensity = 1; // pixels of the window for each of the logical screen

// Large pictures that only this one needs leave the memory again.
std::vector<const Texture*> FindUnread(const std::vector<Shape>& shapes)
{
    // A sheet can be listed twice, and textures that come from no file are listed too;
    // ReleasePixels copes with both.
    std::vector<const Texture*> unread;
    for (const Shape& shape : shapes)
        if (shape.From && shape.From->GetReadSize() == 0)
            unread.push_back(shape.From);
    return unread;
}
}

RenderTexture::RenderTexture(int width, int height) : Texture(std::max(1, width), std::max(1, height))
{
    living.push_back(this);
}

std::shared_ptr<RenderTexture> RenderTexture::ForScreen(Vector2 size)
{
    // The density is the one from the latest PaintAll, or 1 before the first: at 0.5 a size of 300
    // by 200 gives 150 by 100.
    const Vector2 pixels = size * screenDensity;
    return std::make_shared<RenderTexture>(static_cast<int>(std::lround(pixels.X)),
                                           static_cast<int>(std::lround(pixels.Y)));
}

RenderTexture::~RenderTexture()
{
    std::erase(living, this);
}

void RenderTexture::Take(Object& what)
{
    _what = &what;
}

void RenderTexture::TakeScreen()
{
    _takesScreen = true;
}

void RenderTexture::Follow(Camera* camera)
{
    _camera = camera;
}

bool RenderTexture::IsFollowed(const Camera& camera)
{
    return std::ranges::any_of(living, [&](const RenderTexture* texture) { return texture->_camera == &camera; });
}

void RenderTexture::PaintAll(const Paint& paint, float density)
{
    screenDensity = density;
    for (RenderTexture* texture : living)
        texture->Draw(paint);
}

void RenderTexture::Draw(const Paint& paint)
{
    Object* what = std::exchange(_what, nullptr);
    const bool takesScreen = std::exchange(_takesScreen, false);
    const bool isFollowing = _camera && _camera->IsWorking();
    if (!what && !takesScreen && !isFollowing)
        return;
    const Vector2 size{static_cast<float>(GetWidth()), static_cast<float>(GetHeight())};
    Drawing drawing(size, isFollowing ? size : Screen::GetSize());
    if (takesScreen)
        drawing.AddWorld();
    else if (what)
        drawing.AddObject(*what);
    else
        drawing.AddView(*_camera);
    // Asked before painting, because painting reads the sheets and their read size is then no
    // longer 0.
    const std::vector<const Texture*> unread = FindUnread(drawing.GetShapes());
    paint(drawing.GetShapes(), *this);
    for (const Texture* sheet : unread)
        sheet->ReleasePixels();
}
