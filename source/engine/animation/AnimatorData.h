#pragma once

#include "engine/core/Json.h"
#include "engine/drawing/Picture.h"

#include <array>

// The states of an animator, from content/animators/NAME.json:
//
//     {
//       "From": "common/piece",                  starts with the states of another one
//       "Start": "Idle",                         else the first state; it carries no number
//       "States": {
//         "Idle": { "Length": 2, "Loops": true, "When": { "HIT": "Hit", "Hits=3": "Break", "OPEN & !HIT": "Open" } },
//         "Hit": {
//           "Number": 2,                         reported on each entry and exit
//           "Tracks": {
//             "Scale": [[0, 1], [0.1, [1.2, 0.8], "out"], [0.3, 1, "back"]],
//             "Lid/Shine:Alpha": [[0, 0], [0.2, 1]]
//           },
//           "Calls": [[0.1, "ShowStars", "3"], [0.2, "Lid:Open"]],
//           "Next": "Idle"                       at its end; without one the last pose stays
//         }
//       },
//       "Any": { "REMOVE": "Leave" }             from every state
//     }
//
// A track is a list of [time, value, easing], named by its property and, before a colon, the path of a child. Position
// and Rotation are added to where the object was placed, Scale, Tint and Alpha multiply what it has, Sprite replaces its
// picture; so code may go on placing what is animated. What a state has no track for is at rest. Alpha reaches the
// object's canvas group, else its own pictures and texts, else those below it. The easing leads to its key: linear,
// smooth (the usual one), in, out, back (overshoots), bounce, elastic, step.
//
// "When" leads on as soon as a parameter says so: a flag or trigger that is set, not set (!), or an integer that equals.
// "End & NAME" waits for the end of the state as well. A state without length counts its last key or call.
struct AnimatorData
{
    enum class Property
    {
        Position,
        Scale,
        Rotation,
        Tint,
        Alpha,
        Sprite
    };
    using Values = std::array<float, 3>;
    struct Part // something that any of the states moves
    {
        std::string Path;
        Property What;
        bool operator==(const Part&) const = default;
    };
    struct Key
    {
        float Time = 0;
        Values Value{};
        float (*Ease)(float) = nullptr;
        Asset<Picture> Sprite;
    };
    struct Track
    {
        std::size_t Part = 0;
        std::vector<Key> Keys;

        Values At(float time) const;
        const Asset<Picture>& SpriteAt(float time) const;
    };
    struct Call
    {
        float Time = 0;
        std::string Path;
        std::string Operation;
        std::string Argument;
    };
    struct Condition
    {
        enum class Kind
        {
            Set,
            NotSet,
            Equal,
            Ended
        };
        Kind How = Kind::Set;
        std::string Parameter;
        int Value = 0;
    };
    struct Way
    {
        std::vector<Condition> Conditions; // all of them
        std::string To;
        int State = -1;
    };
    struct State
    {
        std::string Name;
        std::optional<int> Number;
        float Length = 0;
        bool Loops = false;
        std::vector<Track> Tracks;
        std::vector<Call> Calls; // by time
        std::vector<Way> Ways;
    };

    std::string Name;
    std::vector<Part> Parts;
    std::vector<State> States;
    std::vector<Way> Any;
    int Start = 0;

    int Find(std::string_view state) const;       // -1 when there is none
    bool Minds(std::string_view parameter) const; // does any way depend on it?
    static Values RestOf(Property property);

    // For the content check: all mistakes by line.
    static void Check(const std::string& name, Json::Problems& problems);
    static std::optional<AnimatorData> Read(const std::string& name, Json::Problems& problems);
};
NAMES(AnimatorData::Property, Position, Scale, Rotation, Tint, Alpha, Sprite)
