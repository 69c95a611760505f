/*
 * Follows a path such as "Board._pieces[0].Kind" through the game's type descriptions and gives
 * the value at its end as text. Read picks the first living component of the named type, then
 * moves a Place, a type paired with an address, one step for each name or index, and Describe
 * writes the last one out. Each call walks the path anew, so no address is kept while the game
 * runs on. A step that can't be taken throws Playtest::Failure.
 */
#include "PlaytestFields.h"

#include "Playtest.h"
#include "engine/core/Json.h"
#include "engine/world/World.h"

#include <charconv>

namespace
{
using Failure = Playtest::Failure;

// Value is untyped, so both members must change together: What is all that tells how to read it.
struct Place
{
    const Type* What;
    void* Value;
};

// A short name means whichever mode's component lives: each has its own EndGameManager.
std::vector<Component*> FindAll(std::string_view typeName)
{
    const auto isMeant = [&](const ComponentType* type)
    { return type->Name == typeName || type->ShortName == typeName; };
    // Tells a misspelt type, which throws, from one that merely has no living component, which
    // gives an empty list.
    if (std::ranges::none_of(ComponentType::All(), isMeant))
        throw Failure(fmt::format("there is no component \"{}\"", typeName));
    std::vector<Component*> all = World::All<Component>();
    std::erase_if(all, [&](const Component* one) { return !isMeant(&one->GetType()) || one->IsDestroyed(); });
    return all;
}

Place StepInto(const FieldTable& table, void* record, std::string_view name)
{
    const Field* field = table.Find(name);
    if (!field)
        throw Failure(fmt::format("there is no stored or watched field \"{}\"", name));
    return {field->What, field->In(record)};
}

Place StepInto(Place list, std::string_view index)
{
    // Unsigned, so "-1" is refused like any other text that isn't wholly digits. A list of 3 takes
    // 0 to 2.
    std::size_t number = 0;
    const auto [end, error] = std::from_chars(index.data(), index.data() + index.size(), number);
    if (list.What->What != Kind::List || error != std::errc() || end != index.data() + index.size())
        throw Failure(fmt::format("[{}] names no member of a list", index));
    if (number >= list.What->Count(list.Value))
        throw Failure(fmt::format("[{}] is beyond the {} members", index, list.What->Count(list.Value)));
    return {&list.What->Element(), list.What->At(list.Value, number)};
}

// Loops because an optional may hold another. An empty one is left as it is, so Describe meets
// only empty optionals and can answer NONE.
Place Unwrap(Place place)
{
    while (place.What->What == Kind::Optional && place.What->Count(place.Value))
        place = {&place.What->Element(), place.What->At(place.Value, 0)};
    return place;
}

std::string NameOfTarget(Referable* target)
{
    // A null target fails both casts and ends up as "NONE". A component goes by its object's path,
    // so references to either read alike.
    if (const auto* object = dynamic_cast<const Object*>(target))
        return object->GetPath();
    if (const auto* component = dynamic_cast<const Component*>(target))
        return component->GetObject().GetPath();
    return target ? "something" : "NONE";
}

std::string Describe(Place place)
{
    const auto& [type, value] = place;
    switch (type->What)
    {
    // Written raw, as JSON would add quotation marks and the text would no longer equal a quoted
    // word in a script.
    case Kind::Text: return *static_cast<const std::string*>(value);
    case Kind::Optional: return "NONE";
    case Kind::Reference: return NameOfTarget(type->GetReference(value));
    case Kind::Asset: return type->GetAssetName(value);
    case Kind::Enumeration:
        for (const EnumName& entry : type->EnumNames())
            if (entry.Value == type->GetInteger(value))
                return entry.Name;
        // A value without a name is shown as its number.
        return std::to_string(type->GetInteger(value));
    default: return Json::Write(*type, value, Json::Form::Compact, true);
    }
}
}

std::string PlaytestFields::Read(std::string_view path)
{
    const std::size_t dot = path.find('.');
    // Evaluate sends every single word it doesn't know here, so one without a dot is reported as
    // an unknown expression.
    if (dot == std::string_view::npos)
        throw Failure(fmt::format("there is no expression \"{}\"", path));
    const std::vector<Component*> all = FindAll(path.substr(0, dot));
    if (all.empty())
        throw Failure(fmt::format("there is no living {}", path.substr(0, dot)));

    Component& component = *all.front();
    // Keeps the dot: for "._pieces[0].Kind" firstEnd is 8 and the first name "_pieces".
    std::string_view rest = path.substr(dot);
    const std::size_t firstEnd = std::min(rest.size(), rest.find_first_of(".[", 1));
    // The cast to void* gives the start of the whole object, even where its Component part lies
    // further in.
    Place place =
        Unwrap(StepInto(component.GetType().Fields(), dynamic_cast<void*>(&component), rest.substr(1, firstEnd - 1)));
    for (rest.remove_prefix(firstEnd); !rest.empty();)
    {
        const bool isMember = rest.front() == '[';
        const std::size_t end = std::min(rest.size(), isMember ? rest.find(']') : rest.find_first_of(".[", 1));
        const std::string_view name = rest.substr(1, end - 1);
        if (isMember)
            place = StepInto(place, name);
        else if (place.What->What == Kind::Record)
            place = StepInto(place.What->Fields(), place.Value, name);
        else
            throw Failure(fmt::format("\"{}\" is asked of something without fields", name));
        place = Unwrap(place);
        // For "[0]" end is 2 and the closing bracket goes too, 3 characters in all. The minimum
        // matters when that bracket is missing and end + 1 lies beyond the text.
        rest.remove_prefix(std::min(rest.size(), end + isMember));
    }
    return Describe(place);
}

// Gives 0 when none lives, but throws for an unknown type.
int PlaytestFields::Count(std::string_view component)
{
    return static_cast<int>(FindAll(component).size());
}
