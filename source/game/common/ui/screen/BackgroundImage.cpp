/*
 * Sizes a picture to cover its parent by scaling both sides with one factor. It fits on creation
 * and with each new picture, not when the parent changes its size.
 */
#include "BackgroundImage.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"

#include <algorithm>

REGISTER_COMPONENT(Common::BackgroundImage)

namespace Common
{
void BackgroundImage::OnCreated()
{
    if (!_image)
        _image = Get<Image>();
    Fit();
}

void BackgroundImage::SetImage(const Asset<Picture>& sprite)
{
    if (!sprite)
        return;
    _image->Sprite = sprite;
    Fit();
}

void BackgroundImage::Fit()
{
    const Object* parent = GetObject().GetParent();
    if (!_image->Sprite || !parent || !parent->GetRectangle())
        return;
    const Vector2 room = parent->GetRectangle()->GetSize();
    const Vector2 picture = _image->Sprite->Size;
    // The larger ratio covers both directions: a picture of 100 by 200 in a parent of 300 by 400
    // gets max(3, 2) = 3 and becomes 300 by 600.
    GetObject().GetRectangle()->SetSize(picture * std::max(room.X / picture.X, room.Y / picture.Y));
}
}
