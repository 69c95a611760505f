#pragma once

#include <string>
#include <string_view>

class Component;

// How a playtest looks into the game: "Match3::Board._pieces[0].Kind" is a stored or watched field of the first live
// component of that type.
class PlaytestFields
{
public:
    static std::string Read(std::string_view path);
    static int Count(std::string_view component); // the living ones on active objects
};
