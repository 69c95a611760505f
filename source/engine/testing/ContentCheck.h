#pragma once

#include "engine/core/Json.h"
#include "engine/world/Component.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Reads all content as strictly as the game reads it kindly. Parts of the game add what only they know, from a source
// file:
//
//     AT_START(ContentCheck::AddRecord<LevelFile>("levels/Match3/*"));
//
// A field that names something by text is checked by its type alone: see Named.h and TextName.h.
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
    // Says what is wrong with the value under a path like "/Products/3/Id".
    using Report = std::function<void(const std::string& place, std::string mistake)>;
    // Files that hold one record: each field must be known and fit, and what only the type knows holds as well.
    template <class T>
    static bool AddRecord(std::string pattern, std::function<void(const T&, const Report&)> check = {})
    {
        return Add(std::move(pattern),
                   [check = std::move(check)](const std::string&, std::string_view text, Json::Problems& problems)
                   {
                       T record;
                       if (Json::Read(text, record, &problems) && check)
                           check(record,
                                 [&](const std::string& place, std::string mistake) {
                                     problems.push_back({Json::LineOf(text, place), std::move(mistake)});
                                 });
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
