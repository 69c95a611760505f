/*
 * Reads JSON into values and writes values as JSON, guided by the Type of each value instead of
 * code for each class. Read parses the text into a tree and hands it to ReadValue, which picks a
 * reader by kind; the readers for records, lists, maps and subclasses come back to ReadValue for
 * what they hold. WriteValue goes down in the same manner. A Report travels along while reading
 * and collects mistakes, so a value that doesn't fit is passed over and its neighbours are still
 * read.
 */
#include "JsonTree.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace Json
{
// A watched field counts as unknown, so a text can't set its run-time value.
void ReadField(const Tree& tree, const FieldTable& table, void* record, const std::string& name, Report& report)
{
    const Inside inside(report, tree);
    const Field* field = table.Find(name);
    if (field && !field->Watched)
        return ReadValue(tree, *field->What, field->In(record), report);
    if (report.Found)
        report.Found->push_back({tree.Line, fmt::format("there is no field \"{}\"", name), true});
}

namespace
{
// The number or flag that a text spells; nothing when it is none.
Tree FromText(const std::string& text)
{
    if (text == "true" || text == "false")
        return text == "true";
    double number = 0;
    const char* const end = text.data() + text.size();
    const auto [stop, fault] = std::from_chars(text.data(), end, number);
    // The number has to fill the whole text: "5 coins" stops early and gives nothing. from_chars
    // also accepts "inf" and "nan", which isfinite turns away.
    return stop == end && fault == std::errc{} && std::isfinite(number) ? Tree(number) : Tree();
}

// Calls itself at most once more, because FromText returns a number, a flag or nothing, but no
// text. Flags are accepted for integers too: true becomes 1.
void ReadNumber(const Tree& tree, const Type& type, void* value, Report& report)
{
    // "5" for 5: a mistake, but it is clear what was meant.
    if (const Tree meant = tree.is_string() ? FromText(tree.get<std::string>()) : Tree(); !meant.is_null())
    {
        report.Add("a number belongs here, not a text");
        return ReadNumber(meant, type, value, report);
    }
    if (type.What == Kind::Real)
    {
        if (!tree.is_number())
            return report.Add("a number belongs here");
        return type.SetReal(value, tree.get<double>());
    }
    if (tree.is_boolean())
        return type.SetInteger(value, tree.get<bool>());
    if (!tree.is_number())
        return report.Add(type.What == Kind::Flag ? "true or false belongs here" : "a whole number belongs here");
    const double number = tree.get<double>();
    constexpr double end = 9223372036854775808.0; // the first that no whole number of ours reaches
    // Checked before the cast, which is undefined for a number out of range. INT64_MAX as a double
    // rounds up to 9223372036854775808, so the test against Highest alone would let that number
    // through. The negated form also refuses NaN, for which every comparison is false.
    if (!(number < end && number >= static_cast<double>(type.Lowest) && number <= static_cast<double>(type.Highest)))
        return report.Add(fmt::format("the number {} does not fit", number));
    // Whole numbers are fetched again as integers, since a double would turn 9007199254740993 into
    // 9007199254740992. A fraction is cut off: 2.9 becomes 2.
    type.SetInteger(value, tree.is_number_float() ? static_cast<std::int64_t>(number) : tree.get<std::int64_t>());
}

void ReadEnumeration(const Tree& tree, const Type& type, void* value, Report& report)
{
    // Numbers are taken without a look at the names: WriteValue writes them for values that have
    // no name, and for all when names are off.
    if (tree.is_number_integer())
        return type.SetInteger(value, tree.get<std::int64_t>());
    if (!tree.is_string())
        return report.Add("a name belongs here");
    const std::string& name = tree.get<std::string>();
    for (const EnumName& entry : type.EnumNames())
        if (name == entry.Name)
            return type.SetInteger(value, entry.Value);
    report.Add(fmt::format("there is no value \"{}\"", name));
}

void ReadRecord(const Tree& tree, const Type& type, void* value, Report& report)
{
    const FieldTable& table = type.Fields();
    // Items go to fields by their order in the table; a shorter array leaves the remaining fields
    // as they are. A longer one falls through to the complaint below, before anything is set.
    if (tree.is_array() && table.AsList && tree.size() <= table.Fields.size())
    {
        for (std::size_t index = 0; index < tree.size(); ++index)
            ReadField(tree[index], table, value, table.Fields[index].Name, report);
        return;
    }
    if (!tree.is_object())
        return report.Add("an object with fields belongs here");
    for (const auto& [name, item] : tree.items())
        ReadField(item, table, value, name, report);
}

void ReadList(const Tree& tree, const Type& type, void* value, Report& report)
{
    if (!tree.is_array())
        return report.Add("a list belongs here");
    // The old items go only once the shape is known to be right. An item that can't be read stays
    // as Append made it, so the others keep their positions.
    type.Clear(value);
    for (std::size_t index = 0; index < tree.size(); ++index)
        type.Append(value); // all first: links to objects keep the places of the items
    for (std::size_t index = 0; index < tree.size(); ++index)
    {
        const Inside inside(report, tree[index]);
        ReadValue(tree[index], type.Element(), type.At(value, index), report);
    }
}

// { "Type": "CoinReward", "Object": { ... } }: only classes that were named for it are ever made.
void ReadSubclass(const Tree& tree, const Type& type, void* value, Report& report)
{
    if (!tree.is_object() || !tree.contains("Type") || !tree["Type"].is_string() || !tree.contains("Object"))
        return report.Add("a \"Type\" and its \"Object\" belong here");
    const std::string& name = tree["Type"].get<std::string>();
    // Drops everything up to the last dot: "Game.CoinReward" becomes "CoinReward". Without a dot,
    // rfind gives npos, and npos + 1 wraps to 0, which keeps the whole name.
    const Type::Part part = type.MakePart(value, name.substr(name.rfind('.') + 1));
    if (!part.Value)
        return report.Add("Invalid type received: " + name);
    const Inside inside(report, tree["Object"]);
    ReadValue(tree["Object"], *part.What, part.Value, report);
}

void ReadMap(const Tree& tree, const Type& type, void* value, Report& report)
{
    if (!tree.is_object())
        return report.Add("an object belongs here");
    type.Clear(value);
    const Type& keyType = type.Key();
    for (const auto& [name, item] : tree.items())
    {
        const Inside inside(report, item);
        std::string text = name;
        std::int64_t number = 0;
        void* place = nullptr;
        if (keyType.What == Kind::Text)
            place = type.Insert(value, &text);
        else
        {
            // Numbers and enumerations of any width are set through their type.
            const char* const end = name.data() + name.size();
            // "12a" stops before its end and is no number. An empty name stops at its end as well,
            // hence the second test.
            const bool isNumber = std::from_chars(name.data(), end, number).ptr == end && !name.empty();
            // Room for an integer or enumeration of up to eight bytes. SetInteger fills it in the
            // key's own width, and Insert reads it back as that type.
            alignas(std::int64_t) char key[sizeof(std::int64_t)] = {};
            if (keyType.What == Kind::Enumeration && !isNumber)
                ReadEnumeration(Tree(name), keyType, key, report);
            else if (isNumber)
                keyType.SetInteger(key, number);
            else
            {
                report.Add(fmt::format("the key \"{}\" is no number", name));
                continue;
            }
            place = type.Insert(value, key);
        }
        ReadValue(item, type.Element(), place, report);
    }
}
}

// `value` must point to a live value of exactly this type; nothing here can check that. Null
// empties texts, lists, maps, optionals and references and leaves a record alone, while for
// numbers, enumerations and subclasses it is a mistake.
void ReadValue(const Tree& tree, const Type& type, void* value, Report& report)
{
    switch (type.What)
    {
    case Kind::Flag:
    case Kind::Integer:
    case Kind::Real: return ReadNumber(tree, type, value, report);
    case Kind::Text:
        if (tree.is_string())
            *static_cast<std::string*>(value) = tree.get<std::string>();
        else if (tree.is_null())
            static_cast<std::string*>(value)->clear();
        else
            report.Add("a text belongs here");
        return;
    case Kind::Enumeration: return ReadEnumeration(tree, type, value, report);
    case Kind::Record:
        if (!tree.is_null())
            ReadRecord(tree, type, value, report);
        return;
    case Kind::List: return tree.is_null() ? type.Clear(value) : ReadList(tree, type, value, report);
    case Kind::Map: return tree.is_null() ? type.Clear(value) : ReadMap(tree, type, value, report);
    case Kind::Optional:
        // Unlike a record, an optional starts afresh: fields missing from the text get what Append
        // gives them, not what the old value held.
        type.Clear(value);
        if (!tree.is_null())
            ReadValue(tree, type.Element(), type.Append(value), report);
        return;
    case Kind::Subclass: return ReadSubclass(tree, type, value, report);
    case Kind::Reference:
        if (tree.is_null())
            return void(type.SetReference(value, nullptr));
        if (!tree.is_string() || !report.Link)
            return report.Add("a path to an object belongs here");
        return report.Link(type, value, tree.get<std::string>());
    case Kind::Asset:
        if (tree.is_null())
            return void(type.SetAssetName(value, ""));
        if (!tree.is_string())
            return report.Add("the name of an asset belongs here");
        if (!type.SetAssetName(value, tree.get<std::string>()))
            report.Add(fmt::format("there is no asset \"{}\"", tree.get<std::string>()));
        return;
    case Kind::Call:
        if (!report.Bind)
            return report.Add("operations can't be bound here");
        return report.Bind(type, value, tree);
    }
}

namespace
{
Tree WriteRecord(const Type& type, const void* value, bool enumNames)
{
    const FieldTable& table = type.Fields();
    Tree tree = table.AsList ? Tree::array() : Tree::object();
    for (const Field& field : table.Fields)
    {
        if (field.Watched)
            continue;
        Tree item = WriteValue(*field.What, field.In(value), enumNames);
        if (table.AsList)
            tree.push_back(std::move(item));
        else
            tree[field.Name] = std::move(item);
    }
    return tree;
}

// JSON keys are texts, so the number 7 becomes "7", which ReadMap parses again. Names are taken as
// they are, because dump would put quotes around them.
std::string KeyText(const Type& type, const void* key, bool enumNames)
{
    if (type.What == Kind::Text)
        return *static_cast<const std::string*>(key);
    const Tree written = WriteValue(type, key, enumNames);
    return written.is_string() ? written.get<std::string>() : written.dump();
}
}

Tree WriteValue(const Type& type, const void* value, bool enumNames)
{
    void* changeable = const_cast<void*>(value);
    switch (type.What)
    {
    case Kind::Flag: return type.GetInteger(value) != 0;
    case Kind::Integer: return type.GetInteger(value);
    case Kind::Real:
    {
        // Widened to a double, 0.1f would come out as 0.10000000149011612. Its shortest text as a
        // float is "0.1", and that is what gets parsed into the double to write.
        const double number = type.GetReal(value);
        // 0.1f is written as 0.1 and reads back the same.
        return type.Size == sizeof(float) && std::isfinite(number)
                   ? std::stod(fmt::format("{}", static_cast<float>(number)))
                   : number;
    }
    case Kind::Text: return *static_cast<const std::string*>(value);
    case Kind::Enumeration:
        if (enumNames)
            for (const EnumName& entry : type.EnumNames())
                if (entry.Value == type.GetInteger(value))
                    return entry.Name;
        // Also reached with names on, when no entry has this value.
        return type.GetInteger(value);
    case Kind::Record: return WriteRecord(type, value, enumNames);
    case Kind::List:
    {
        Tree list = Tree::array();
        for (std::size_t index = 0; index < type.Count(value); ++index)
            list.push_back(WriteValue(type.Element(), type.At(changeable, index), enumNames));
        return list;
    }
    case Kind::Optional:
        return type.Count(value) ? WriteValue(type.Element(), type.At(changeable, 0), enumNames) : Tree();
    case Kind::Map:
    {
        // Visit takes a plain function pointer, so the lambda below can't capture anything and
        // gets its state through this.
        struct Context
        {
            const Type& Map;
            bool EnumNames;
            Tree Written = Tree::object();
        } context{type, enumNames};
        type.Visit(changeable, &context,
                   [](void* passed, const void* key, void* item)
                   {
                       Context& self = *static_cast<Context*>(passed);
                       self.Written[KeyText(self.Map.Key(), key, self.EnumNames)] =
                           WriteValue(self.Map.Element(), item, self.EnumNames);
                   });
        return context.Written;
    }
    case Kind::Subclass:
    {
        const Type::Part part = type.GetPart(value);
        if (!part.Value)
            return Tree();
        return {{"Type", part.Class}, {"Object", WriteValue(*part.What, part.Value, enumNames)}};
    }
    case Kind::Asset: return type.GetAssetName(value);
    // Both are written as null, and reading that null clears a reference.
    case Kind::Reference:
    case Kind::Call: return Tree();
    }
    return Tree();
}

bool Read(std::string_view text, const Type& type, void* value, Problems* problems)
{
    try
    {
        const Tree tree = Parse(text);
        // No Link or Bind is given, so paths and operations are reported as mistakes here. The
        // answer is still true: it only tells that the text could be parsed.
        Report report{problems, tree.Line, {}, {}};
        ReadValue(tree, type, value, report);
        return true;
    }
    catch (const Tree::exception& error)
    {
        if (problems)
            problems->push_back(ToProblem(error));
        return false;
    }
}

std::string Write(const Type& type, const void* value, Form form, bool enumNames)
{
    return WriteValue(type, value, enumNames).dump(form == Form::Indented ? 2 : -1);
}

std::optional<std::map<std::string, std::string>> ReadMembers(std::string_view text)
try
{
    const Tree tree = Parse(text);
    if (!tree.is_object())
        return std::nullopt;
    std::map<std::string, std::string> members;
    // {"a": "x", "b": 3, "c": [1]} gives x, 3 and [1]. Texts lose their quotes, so the text "3"
    // and the number 3 look alike afterwards.
    for (const auto& [name, value] : tree.items())
        members[name] = value.is_string() ? value.get<std::string>() : value.dump();
    return members;
}
catch (const Tree::exception&)
{
    return std::nullopt;
}
}
