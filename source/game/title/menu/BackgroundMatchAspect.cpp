/*
 * Sizes the picture to cover the screen, then shifts it down when its height is cut, so that the
 * crop favours its upper part.
 */
#include "BackgroundMatchAspect.h"

#include "engine/drawing/Picture.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "game/common/pictures/AddressableUIImage.h"

#include <algorithm>

REGISTER_COMPONENT(BackgroundMatchAspect)

Vector2 BackgroundMatchAspect::Cover(Vector2 sprite, Vector2 screen, Vector2 reference)
{
    const float spriteAspect = sprite.X / sprite.Y;
    const float screenAspect = screen.X / screen.Y;
    // On a 900 by 1600 screen, a sprite of aspect 0.5 becomes 900 by 1800, and one of 0.75 becomes
    // 1200 by 1600.
    if (spriteAspect <= screenAspect)
    {
        const float width = screenAspect * reference.Y;
        return {width, width / spriteAspect};
    }
    const float height = reference.X / screenAspect;
    return {spriteAspect * height, height};
}

float BackgroundMatchAspect::Lower(float visibleShare)
{
    constexpr float OnlySky = 0.18f;   // of each picture, from its top
    constexpr float Landmark = 0.435f; // ends there
    constexpr float Head = 0.27f;      // of the landmark; it stays in sight where not all of it fits
    // Centred, a picture loses half of its hidden share at the top; the shift leaves just the
    // clamped part cut there. With 0.5 visible, 0.25 - 0.18 moves it down by 0.07; with all
    // visible the result is 0.
    return std::max(0.0f, 0.5f - visibleShare / 2 - std::clamp(Landmark - visibleShare, OnlySky, Head));
}

void BackgroundMatchAspect::MatchBackgroundAspectRatio()
{
    const Image* image = Get<Image>();
    const Canvas* canvas = Canvas::Of(GetObject());
    if (!image->Sprite || !canvas)
        return;
    // Pixels become canvas units here, which the rectangle's size needs.
    const Vector2 screen = Screen::GetSize() / canvas->GetScale();
    const Vector2 size = Cover(image->Sprite->Size, Screen::GetSize(), screen);
    GetObject().GetRectangle()->SetSize(size);
    GetObject().GetRectangle()->SetAnchoredPosition({0, -size.Y * Lower(screen.Y / size.Y)});
}

void BackgroundMatchAspect::SetSprite(const Asset<Picture>& sprite)
{
    Get<Common::AddressableUIImage>()->LoadAddressableSpriteAsync(sprite);
    MatchBackgroundAspectRatio();
}
