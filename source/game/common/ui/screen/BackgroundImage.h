#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class Image;

namespace Common
{
// A picture that covers its parent whatever the screen's shape, uncut in its proportions.
class BackgroundImage : public Component
{
public:
    void SetImage(const Asset<Picture>& sprite); // none leaves the old one

    void OnCreated() override;

private:
    Ref<Image> _image;

    void Fit();

    FIELDS(_image)
};
}
