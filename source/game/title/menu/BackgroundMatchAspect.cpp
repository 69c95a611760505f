#include "BackgroundMatchAspect.h"

#include "engine/drawing/Picture.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "game/common/pictures/AddressableUIImage.h"

REGISTER_COMPONENT(BackgroundMatchAspect)

Vector2 BackgroundMatchAspect::Cover(Vector2 sprite, Vector2 screen, Vector2 reference)
{
    const float spriteAspect = sprite.X / sprite.Y;
    const float screenAspect = screen.X / screen.Y;
    if (spriteAspect <= screenAspect)
    {
        const float width = screenAspect * reference.Y;
        return {width, width / spriteAspect};
    }
    const float height = reference.X / screenAspect;
    return {spriteAspect * height, height};
}

void BackgroundMatchAspect::MatchBackgroundAspectRatio()
{
    const Image* image = Get<Image>();
    const Canvas* canvas = Canvas::Of(GetObject());
    if (image->Sprite && canvas)
        GetObject().GetRectangle()->SetSize(
            Cover(image->Sprite->Size, Screen::GetSize(), Screen::GetSize() / canvas->GetScale()));
}

void BackgroundMatchAspect::SetSprite(const Asset<Picture>& sprite)
{
    Get<Common::AddressableUIImage>()->LoadAddressableSpriteAsync(sprite);
    MatchBackgroundAspectRatio();
}
