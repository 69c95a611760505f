#pragma once

#include "engine/core/Json.h"
#include "engine/world/Component.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Reads all content as strictly as the game reads it kindly. Parts of the game add what only they know, from a static
// object in a source file:
//
//     [[maybe_unused]] const bool checked = ContentCheck::AddRecord<LevelFile>("levels/Match3/*");
class ContentCheck
{
public:
    struct Mistake
    {
        std::string File; // below content/
        int Line;
        std::string Text;
    };
    // Adds what is wrong with one file to the problems.
    using Function = std::function<void(const std::string& file, std::string_view text, Json::Problems& problems)>;

    // For every file that fits the pattern, in which * stands for anything.
    static bool Add(std::string pattern, Function check);
    // Files that hold one record: each field must be known and fit.
    template <class T>
    static bool AddRecord(std::string pattern)
    {
        return Add(std::move(pattern),
                   [](const std::string&, std::string_view text, Json::Problems& problems)
                   {
                       T record;
                       Json::Read(text, record, &problems);
                   });
    }

    // For what only a component knows of its fields and neighbours: says what is wrong with them, or "".
    template <class T>
    static bool AddComponent(std::function<std::string(const T&)> check)
    {
        ComponentChecks().push_back(
            [check = std::move(check)](const Component& component)
            {
                const T* typed = dynamic_cast<const T*>(&component);
                return typed ? check(*typed) : std::string();
            });
        return true;
    }
    static std::vector<std::string> Inspect(const Component& component); // its mistakes

    static std::vector<Mistake> Run(); // by file and line

private:
    static std::vector<std::function<std::string(const Component&)>>& ComponentChecks();
};
