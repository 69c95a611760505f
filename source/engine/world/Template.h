#pragma once

#include "Object.h"
#include "engine/core/Assets.h"
#include "engine/core/Json.h"

#include <memory>

// A prototype of an object with its children, read from content/templates/NAME.json once and copied from then on:
//
//     {
//       "From": "ui/button",                        starts as a copy of another template
//       "Name": "PlayButton", "Active": true, "Layer": "Piece",
//       "Position": [0, 0], "Rotation": 0, "Scale": [1, 1], "Depth": 0,
//       "Components": { "Button": { "OnClick": [{ "Target": "", "Call": "Play", "Argument": "3" }] } },
//       "Changes": { "Label": { "Components": { "Text": { "Content": "Play" } } } },     to inherited children, by path
//       "Children": [ ... ]
//     }
//
// A path to an object starts at the root of the file ("" is the root itself, "Panel/Title" a child's child), or with
// "./" or "../" at the object that names it.
class Template
{
public:
    static const Template* Find(const std::string& name); // none, with a log line, when missing or broken
    static void ForgetAll();

    const std::string& GetName() const { return _name; }
    const Object& GetRoot() const { return *_root; }

    // Reads a file without keeping it: mistakes by line. For the content check.
    static void Check(const std::string& name, Json::Problems& problems);
    static void CheckScene(const std::string& name, Json::Problems& problems);
    // A scene file holds "Objects": a list of such trees. Paths begin with the name of one of them. None when there is
    // no such scene or it is no JSON; other mistakes are logged and the rest of the scene stands.
    //
    // Instead, a scene may be another one with a few names exchanged, of components, templates or pictures:
    //
    //     { "From": "Match3", "Exchange": { "Match3::GameModeMatch3": "BlockBlast::GameModeBlockBlast" } }
    static std::optional<std::vector<Object*>> ReadScene(const std::string& name, Json::Problems& problems);

    ~Template();

private:
    std::string _name;
    Object* _root = nullptr; // asleep: never created, never called

    Template() = default;
    static std::unique_ptr<Template> Read(const std::string& name, Json::Problems& problems);
};

template <>
struct AssetSource<Template>
{
    static const Template* Find(const std::string& name) { return Template::Find(name); }
    static bool Exists(const std::string& name) { return Assets::Exists("templates/" + name + ".json"); }
};
