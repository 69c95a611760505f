#pragma once

#include "engine/interface/Image.h"

// A picture from outside. Without one of its own it shows its sprite.
class DownloadedImage : public Image
{
public:
    std::string Wanted; // the address of the one asked for last; earlier ones come too late

    // A PNG or JPEG file; false when it is none.
    bool SetFile(const std::string& bytes);
    float GetAspect() const; // width by height; 0 without a picture

    void Draw(Drawing& drawing) const override;

private:
    std::shared_ptr<Texture> _texture;

    FIELDS_OF(Image)
};
