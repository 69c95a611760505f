#pragma once

#include "engine/core/Named.h"

#include <algorithm>
#include <initializer_list>

namespace Common::TutorialKit
{
// What a lesson speaks of or points at: an object of the scene by name or path, or a subject of the level (see
// TutorialSubjects). Behind a | follows what to take when there is none.
struct TutorialTarget;
using TutorialTargetName = Named<TutorialTarget>;

// Names that no file of content gives, since code does. Whoever gives them says so, and the content check knows them.
class TutorialTargets
{
public:
    static bool Add(std::initializer_list<const char*> patterns); // in which * and ? stand for anything
    template <class E>
    static bool AddEach() // of an enumeration
    {
        return std::ranges::all_of(EnumNamesOf(E{}), [](const EnumName& entry) { return Add({entry.Name}); });
    }
};
}

template <>
struct AssetSource<Common::TutorialKit::TutorialTarget>
{
    static bool Exists(const std::string& names);
};
