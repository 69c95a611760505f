#pragma once

#include "engine/drawing/Color.h"

#include <string>

// Colours as web pages write them: "#FF8800", with or without alpha.
class JsonConverterColor
{
public:
    static Color Read(const std::string& text);   // nothing to see when it is no colour
    static std::string Write(const Color& color); // without alpha
};
