/*
 * Draws a picture decoded from the bytes of a file in place of the sprite. SetFile keeps the
 * texture, GetAspect measures it, and Draw fits it into the object's rectangle or leaves the work
 * to Image when there is none.
 */
#include "DownloadedImage.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Rectangle.h"

REGISTER_COMPONENT(DownloadedImage)

bool DownloadedImage::SetFile(const std::string& bytes)
{
    // A file that can't be decoded also drops the former picture, and the sprite shows again.
    _texture = Texture::Decode(bytes);
    return _texture != nullptr;
}

float DownloadedImage::GetAspect() const
{
    if (_texture)
        return static_cast<float>(_texture->GetWidth()) / static_cast<float>(_texture->GetHeight());
    return Sprite ? Sprite->Size.X / Sprite->Size.Y : 0;
}

void DownloadedImage::Draw(Drawing& drawing) const
{
    const Rectangle* const rectangle = GetObject().GetRectangle();
    if (!_texture || !rectangle)
        return Image::Draw(drawing);

    Box box = rectangle->GetLocalBox();
    if (KeepsAspect)
    {
        // The largest size of the right shape that fits: in a box of 200 by 100, an aspect of 1
        // gives 100 by 100 and an aspect of 4 gives 200 by 50.
        const Vector2 size{std::min(box.Size.X, box.Size.Y * GetAspect()),
                           std::min(box.Size.Y, box.Size.X / GetAspect())};
        box = {box.Center() - size / 2, size};
    }
    const Placement& place = GetObject().GetWorld();
    const Vector2 high = box.Min + box.Size;
    const auto width = static_cast<float>(_texture->GetWidth());
    const auto height = static_cast<float>(_texture->GetHeight());
    // Y grows upwards in the box, so its high edge takes row 0 of the texture. Texture places are
    // in pixels, not from 0 to 1.
    const Vertex corners[] = {{place.Apply({box.Min.X, high.Y}), {0, 0}},
                              {place.Apply(high), {width, 0}},
                              {place.Apply({high.X, box.Min.Y}), {width, height}},
                              {place.Apply(box.Min), {0, height}}};
    drawing.AddPolygon(_texture.get(), corners, Tint);
}
