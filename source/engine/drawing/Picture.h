#pragma once

#include "engine/core/Assets.h"
#include "engine/core/Vector.h"

// A picture on a texture sheet, by its name below content/pictures: "board/piece_red".
struct Picture
{
    std::string Name;
    int Sheet = 0;
    Box Place;    // on the sheet, in its pixels, from the top left
    Vector2 Size; // in design pixels; 128 of them are one unit of a board
    Vector2 Pivot{0.5f, 0.5f};
    float Border[4]{}; // left, top, right, bottom: what a stretched picture keeps

    static constexpr float PixelsPerUnit = 128;

    static const Picture* Find(const std::string& name);

    const class Texture& GetTexture() const;
    // Sheets are drawn for one and two screen pixels to a design pixel; pictures stay what they are when it changes.
    static void UseScale(int scale);
};

template <>
struct AssetSource<Picture>
{
    static const Picture* Find(const std::string& name) { return Picture::Find(name); }
    static bool Exists(const std::string& name);
};
