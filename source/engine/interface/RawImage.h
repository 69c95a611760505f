#pragma once

#include "Graphic.h"

class Texture;

// Fills its rectangle with a picture that comes from no file, such as a RenderTexture. Without one it is plain.
class RawImage : public Graphic
{
public:
    std::shared_ptr<const Texture> Source;

    void Draw(Drawing& drawing) const override;

private:
    FIELDS_OF(Graphic)
};
