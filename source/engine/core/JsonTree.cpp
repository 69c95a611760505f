#include "JsonTree.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

// The only file that includes the JSON library: its header takes longer to compile than most of ours.

namespace Json
{
Tree::Tree() = default;
Tree::Tree(const Tree&) = default;
Tree::Tree(Tree&&) noexcept = default;
Tree& Tree::operator=(const Tree&) = default;
Tree& Tree::operator=(Tree&&) noexcept = default;
Tree::~Tree() = default;

Tree::Tree(const char* text) : _form(Form::Text), _text(text) {}
Tree::Tree(std::string text) : _form(Form::Text), _text(std::move(text)) {}

Tree::Tree(std::initializer_list<Tree> items) : _form(Form::List), _list(items)
{
    const auto isMember = [](const Tree& item)
    { return item.is_array() && item.size() == 2 && item.at(0).is_string(); };
    if (!std::ranges::all_of(_list, isMember))
        return;
    _form = Form::Object;
    for (Tree& item : _list)
        _members.emplace_back(std::move(item._list[0]._text), std::move(item._list[1]));
    _list.clear();
}

Tree Tree::array()
{
    Tree tree;
    tree._form = Form::List;
    return tree;
}

Tree Tree::object()
{
    Tree tree;
    tree._form = Form::Object;
    return tree;
}

void Tree::SetFlag(bool flag)
{
    _form = Form::Flag;
    _whole = flag;
}

void Tree::SetWhole(std::int64_t whole)
{
    _form = Form::Whole;
    _whole = whole;
}

void Tree::SetReal(double real)
{
    _form = Form::Real;
    _real = real;
}

bool Tree::GetFlag() const
{
    if (!is_boolean())
        throw exception("true or false belongs here");
    return _whole != 0;
}

std::int64_t Tree::GetWhole() const
{
    return is_number_integer() ? _whole : static_cast<std::int64_t>(GetReal());
}

double Tree::GetReal() const
{
    if (!is_number())
        throw exception("a number belongs here");
    return is_number_integer() ? static_cast<double>(_whole) : _real;
}

const std::string& Tree::GetText() const
{
    if (!is_string())
        throw exception("a text belongs here");
    return _text;
}

std::size_t Tree::size() const
{
    return is_object() ? _members.size() : _list.size();
}

const Tree* Tree::begin() const
{
    return _list.data();
}

const Tree* Tree::end() const
{
    return _list.data() + _list.size();
}

const Tree& Tree::at(std::size_t index) const
{
    if (index >= _list.size())
        throw exception(fmt::format("an item {} is missing", index));
    return _list[index];
}

void Tree::push_back(Tree item)
{
    _form = Form::List;
    _list.push_back(std::move(item));
}

const std::vector<Tree::Member>& Tree::items() const
{
    if (!is_object() && !is_null())
        throw exception("an object belongs here");
    return _members;
}

const Tree* Tree::find(std::string_view name) const
{
    const auto found = std::ranges::find(_members, name, &Member::first);
    return found == _members.end() ? nullptr : &found->second;
}

const Tree& Tree::at(std::string_view name) const
{
    const Tree* found = find(name);
    if (!found)
        throw exception(fmt::format("\"{}\" is missing", name));
    return *found;
}

Tree& Tree::operator[](std::string_view name)
{
    if (const Tree* found = find(name))
        return const_cast<Tree&>(*found);
    _form = Form::Object;
    return _members.emplace_back(std::string(name), Tree()).second;
}

namespace
{
using Library = nlohmann::ordered_json;

Library ToLibrary(const Tree& tree)
{
    if (tree.is_boolean())
        return tree.get<bool>();
    if (tree.is_number_integer())
        return tree.get<std::int64_t>();
    if (tree.is_number())
        return tree.get<double>();
    if (tree.is_string())
        return tree.get<std::string>();
    if (tree.is_null())
        return nullptr;
    Library written = tree.is_array() ? Library::array() : Library::object();
    if (tree.is_array())
        for (const Tree& item : tree)
            written.push_back(ToLibrary(item));
    else
        for (const auto& [name, item] : tree.items())
            written.get_ref<Library::object_t&>().emplace_back(name, ToLibrary(item));
    return written;
}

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

// One way to walk, for all: the parser is compiled for each. Library::sax_parse would bring readers of binary forms along.
void Walk(std::string_view text, nlohmann::json_sax<Library>& reader, int& line)
{
    auto letters = nlohmann::detail::input_adapter(CountingIterator(text.data(), &line),
                                                   CountingIterator(text.data() + text.size(), &line));
    nlohmann::detail::parser<Library, decltype(letters)>(std::move(letters), nullptr, true, true).sax_parse(&reader);
}

// Builds the tree, and refuses one so deep that walking it would run out of memory for calls.
class Builder : public nlohmann::json_sax<Library>
{
public:
    Tree Root;
    int Line = 1;
    Problems* Repeated = nullptr; // names, for those who ask

    bool null() override { return Put(Tree()); }
    bool boolean(bool flag) override { return Put(flag); }
    bool number_integer(number_integer_t whole) override { return Put(whole); }
    bool number_unsigned(number_unsigned_t whole) override
    {
        return whole <= INT64_MAX ? Put(static_cast<std::int64_t>(whole)) : Put(static_cast<double>(whole));
    }
    bool number_float(number_float_t real, const string_t&) override { return Put(real); }
    bool string(string_t& text) override { return Put(std::move(text)); }
    bool binary(binary_t&) override { return false; }
    bool key(string_t& name) override
    {
        if (Repeated && _levels.back().Content.contains(name))
            Repeated->push_back(
                {Line, fmt::format("\"{}\" stands here twice; the first one counts for nothing", name)});
        _name = std::move(name);
        return true;
    }
    bool start_object(std::size_t) override { return Open(Tree::object()); }
    bool start_array(std::size_t) override { return Open(Tree::array()); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override
    {
        throw Tree::exception(error.what());
    }

private:
    static constexpr std::size_t MostLevels = 500;
    struct Level
    {
        Tree Content;
        std::string Name; // under which it will stand
    };
    std::vector<Level> _levels;
    std::string _name;

    bool Put(Tree value)
    {
        if (_levels.empty())
            Root = std::move(value);
        else if (Tree& around = _levels.back().Content; around.is_array())
            around.push_back(std::move(value));
        else
            around[_name] = std::move(value);
        return true;
    }
    bool Open(Tree content)
    {
        if (_levels.size() == MostLevels)
            throw Tree::exception(fmt::format("more than {} lists and objects stand in each other", MostLevels));
        _levels.push_back({std::move(content), std::move(_name)});
        return true;
    }
    bool Close()
    {
        Level last = std::move(_levels.back());
        _levels.pop_back();
        _name = std::move(last.Name);
        return Put(std::move(last.Content));
    }
};
}

std::string Tree::dump(int indent) const
{
    return ToLibrary(*this).dump(indent, ' ', false, Library::error_handler_t::replace);
}

Tree Parse(std::string_view text)
{
    Builder builder;
    Walk(text, builder, builder.Line);
    return std::move(builder.Root);
}

Tree TryParse(std::string_view text)
try
{
    return Parse(text);
}
catch (const Tree::exception&)
{
    return {};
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
// Follows the text until the wanted place begins.
class LineFinder : public nlohmann::json_sax<Library>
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
    Walk(text, finder, finder.Line);
    return finder.Line;
}

Problems FindRepeatedKeys(std::string_view text)
{
    Problems repeated;
    Builder builder;
    builder.Repeated = &repeated;
    Walk(text, builder, builder.Line);
    return repeated;
}
}
