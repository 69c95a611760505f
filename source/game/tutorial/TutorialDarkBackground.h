#pragma once

#include "engine/interface/Image.h"

namespace Common::TutorialKit
{
// Darkens the screen around what a stage is about. One serves all stages of a tutorial.
class TutorialDarkBackground : public Component
{
public:
    void Init(bool show, float alpha);
    void ToggleActive(bool isEnabled) { GetObject().SetActive(isEnabled); }
    bool GetActiveState() const { return GetObject().IsActiveSelf(); }

private:
    Ref<Image> _image; // on the same object

    FIELDS(_image)
};

// A plain picture that leaves out the places of all highlights below its parent, and rims them with light.
class SpotlightImage : public Image
{
public:
    void Draw(Drawing& drawing) const override;

private:
    class Fields;

    Color Rim{1, 0.87f, 0.45f};
    float RimWidth = 8;
    float Radius = 32;
    Asset<Picture> CornerShade; // of a lower left corner
    Asset<Picture> CornerRim;

    void DrawRim(Drawing& drawing, const Fields& fields, int column, int row) const;

    FIELDS_OF(Image, Rim, RimWidth, Radius, CornerShade, CornerRim)
};
}
