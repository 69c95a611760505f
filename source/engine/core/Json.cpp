#include "JsonTree.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <set>

namespace Json
{
namespace
{
// Builds the tree, and refuses one so deep that walking it would run out of memory for calls.
class Builder : public nlohmann::detail::json_sax_dom_parser<Tree>
{
public:
    using json_sax_dom_parser::json_sax_dom_parser;
    bool start_object(std::size_t size)
    {
        Enter();
        return json_sax_dom_parser::start_object(size);
    }
    bool start_array(std::size_t size)
    {
        Enter();
        return json_sax_dom_parser::start_array(size);
    }
    bool end_object()
    {
        --_depth;
        return json_sax_dom_parser::end_object();
    }
    bool end_array()
    {
        --_depth;
        return json_sax_dom_parser::end_array();
    }

private:
    static constexpr int MostLevels = 500;
    int _depth = 0;

    void Enter()
    {
        if (++_depth > MostLevels)
            throw Tree::out_of_range::create(
                408, fmt::format("more than {} lists and objects stand in each other", MostLevels), nullptr);
    }
};
}

Tree Parse(std::string_view text)
{
    Tree tree;
    Builder builder(tree, true);
    Tree::sax_parse(text, &builder, Tree::input_format_t::json, true, true);
    return tree;
}

// The library's "[json.exception.parse_error.101] parse error at line 3, column 5: text".
Problem ToProblem(const Tree::exception& error)
{
    const std::string_view text = error.what();
    const std::size_t end = text.find("] ");
    Problem problem{1, std::string(end == std::string_view::npos ? text : text.substr(end + 2))};
    constexpr std::string_view mark = "parse error at line ";
    if (problem.Text.starts_with(mark))
    {
        problem.Line = std::max(1, std::atoi(problem.Text.c_str() + mark.size()));
        problem.Text.erase(0, std::min(problem.Text.size(), problem.Text.find(": ") + 2));
    }
    return problem;
}

namespace
{
// Hands the parser one letter after the other and counts the lines.
class CountingIterator
{
public:
    using difference_type = std::ptrdiff_t;
    using value_type = char;
    using pointer = const char*;
    using reference = const char&;
    using iterator_category = std::input_iterator_tag;

    CountingIterator(const char* at, int* line) : _at(at), _line(line) {}
    reference operator*() const { return *_at; }
    CountingIterator& operator++()
    {
        *_line += *_at == '\n';
        ++_at;
        return *this;
    }
    bool operator==(const CountingIterator& other) const { return _at == other._at; }
    bool operator!=(const CountingIterator& other) const { return _at != other._at; }

private:
    const char* _at;
    int* _line;
};

// Follows the text until the wanted place begins.
class LineFinder : public nlohmann::json_sax<Tree>
{
public:
    int Line = 1;

    explicit LineFinder(std::string wanted) : _wanted(std::move(wanted)) {}

    bool null() override { return Value(); }
    bool boolean(bool) override { return Value(); }
    bool number_integer(number_integer_t) override { return Value(); }
    bool number_unsigned(number_unsigned_t) override { return Value(); }
    bool number_float(number_float_t, const string_t&) override { return Value(); }
    bool string(string_t&) override { return Value(); }
    bool binary(binary_t&) override { return Value(); }
    bool start_object(std::size_t) override { return Open(false); }
    bool start_array(std::size_t) override { return Open(true); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override
    {
        _levels.back().Key = name;
        return Path() != _wanted;
    }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
    struct Level
    {
        bool IsList;
        int Index = 0;
        std::string Key;
    };
    std::vector<Level> _levels;
    std::string _wanted;

    std::string Path() const
    {
        std::string path;
        for (const Level& level : _levels)
            path += "/" + (level.IsList ? std::to_string(level.Index) : level.Key);
        return path;
    }
    bool IsHere() const { return Path() == _wanted; }
    bool Value()
    {
        const bool found = IsHere();
        if (!_levels.empty() && !found)
            ++_levels.back().Index;
        return !found;
    }
    bool Open(bool isList)
    {
        if (IsHere())
            return false;
        _levels.push_back({isList, 0, ""});
        return true;
    }
    bool Close()
    {
        _levels.pop_back();
        if (!_levels.empty())
            ++_levels.back().Index;
        return true;
    }
};
}

int LineOf(std::string_view text, const std::string& pointer)
{
    LineFinder finder(pointer);
    Tree::sax_parse(CountingIterator(text.data(), &finder.Line),
                    CountingIterator(text.data() + text.size(), &finder.Line), &finder, Tree::input_format_t::json,
                    true, true);
    return finder.Line;
}

Problems FindRepeatedKeys(std::string_view text)
{
    Problems repeated;
    int line = 1;
    std::vector<std::set<std::string>> known; // of the objects around, by depth
    const auto look = [&](int depth, Tree::parse_event_t event, Tree& parsed)
    {
        known.resize(std::max(known.size(), static_cast<std::size_t>(depth) + 2));
        if (event == Tree::parse_event_t::object_start)
            known[depth + 1].clear();
        else if (event == Tree::parse_event_t::key && !known[depth].insert(parsed.get<std::string>()).second)
            repeated.push_back({line, fmt::format("\"{}\" stands here twice; the first one counts for nothing",
                                                  parsed.get<std::string>())});
        return true;
    };
    const Tree whole = Tree::parse(CountingIterator(text.data(), &line),
                                   CountingIterator(text.data() + text.size(), &line), look, true, true);
    return repeated;
}

void Report::AddAt(const std::string& where, const std::string& problem) const
{
    if (Found)
        Found->push_back({LineOf(Text, where), problem});
}

void ReadField(const Tree& tree, const FieldTable& table, void* record, const std::string& name, Report& report)
{
    const Below below(report, name);
    const Field* field = table.Find(name);
    if (!field || field->Watched)
    {
        report.Add(fmt::format("there is no field \"{}\"", name));
        if (report.Found)
            report.Found->back().IsUnknownField = true;
        return;
    }
    ReadValue(tree, *field->What, field->In(record), report);
}

namespace
{
void ReadNumber(const Tree& tree, const Type& type, void* value, Report& report)
{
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
    if (!(number < end && number >= static_cast<double>(type.Lowest) && number <= static_cast<double>(type.Highest)))
        return report.Add(fmt::format("the number {} does not fit", number));
    type.SetInteger(value, tree.is_number_float() ? static_cast<std::int64_t>(number) : tree.get<std::int64_t>());
}

void ReadEnumeration(const Tree& tree, const Type& type, void* value, Report& report)
{
    if (tree.is_number_integer())
        return type.SetInteger(value, tree.get<std::int64_t>());
    if (!tree.is_string())
        return report.Add("a name belongs here");
    const std::string& name = tree.get_ref<const std::string&>();
    for (const EnumName& entry : type.EnumNames())
        if (name == entry.Name)
            return type.SetInteger(value, entry.Value);
    report.Add(fmt::format("there is no value \"{}\"", name));
}

void ReadRecord(const Tree& tree, const Type& type, void* value, Report& report)
{
    const FieldTable& table = type.Fields();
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
    type.Clear(value);
    for (std::size_t index = 0; index < tree.size(); ++index)
        type.Append(value); // all first: links to objects keep the places of the items
    for (std::size_t index = 0; index < tree.size(); ++index)
    {
        const Below below(report, std::to_string(index));
        ReadValue(tree[index], type.Element(), type.At(value, index), report);
    }
}

// { "Type": "CoinReward", "Object": { ... } }: only classes that were named for it are ever made.
void ReadSubclass(const Tree& tree, const Type& type, void* value, Report& report)
{
    if (!tree.is_object() || !tree.contains("Type") || !tree["Type"].is_string() || !tree.contains("Object"))
        return report.Add("a \"Type\" and its \"Object\" belong here");
    const std::string& name = tree["Type"].get_ref<const std::string&>();
    const Type::Part part = type.MakePart(value, name.substr(name.rfind('.') + 1));
    if (!part.Value)
        return report.Add("Invalid type received: " + name);
    const Below below(report, "Object");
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
        const Below below(report, name);
        std::string text = name;
        std::int64_t number = 0;
        void* place = nullptr;
        if (keyType.What == Kind::Text)
            place = type.Insert(value, &text);
        else
        {
            // Numbers and enumerations of any width are set through their type.
            const char* const end = name.data() + name.size();
            const bool isNumber = std::from_chars(name.data(), end, number).ptr == end && !name.empty();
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
        Report report{text, problems, "", {}, {}};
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
    return WriteValue(type, value, enumNames)
        .dump(form == Form::Indented ? 2 : -1, ' ', false, Tree::error_handler_t::replace);
}

std::optional<std::map<std::string, std::string>> ReadMembers(std::string_view text)
try
{
    const Tree tree = Parse(text);
    if (!tree.is_object())
        return std::nullopt;
    std::map<std::string, std::string> members;
    for (const auto& [name, value] : tree.items())
        members[name] = value.is_string() ? value.get<std::string>() : value.dump();
    return members;
}
catch (const Tree::exception&)
{
    return std::nullopt;
}

std::string Sort(std::string_view text)
{
    const nlohmann::json tree = nlohmann::json::parse(text, nullptr, false);
    return tree.is_discarded() ? std::string(text)
                               : tree.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}
}
