/*
 * Holds a JSON value as a variant and takes it from and to text through the JSON library. On
 * reading, Walk feeds the library letters and counts lines, and Builder answers the library's
 * calls, stacking open lists and objects until the outermost value lands in Root. On writing, dump
 * first copies the tree into the library's own value. Objects keep their members in a vector, in
 * order; beyond a few, a table of slots holds indices into it. Text that can't be read throws
 * Tree::exception, which ToProblem turns into a line and a message.
 */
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
Tree& Tree::operator=(const Tree& other)
{
    // The copy is complete before the old value goes, so a tree may be assigned one of its own
    // items. Members has no copy assignment, which rules out a defaulted one here.
    return *this = Tree(other);
}
Tree& Tree::operator=(Tree&&) noexcept = default;
Tree::~Tree() = default;

Tree::Tree(const char* text) : _value(std::string(text)) {}
Tree::Tree(std::string text) : _value(std::move(text)) {}

Tree::Tree(std::initializer_list<Tree> items)
{
    // {{"a", 1}, {"b", 2}} becomes an object but {"a", 1} a list, since "a" itself is no pair. The
    // test also holds for an empty list of items, which gives an empty object.
    const auto isMember = [](const Tree& item)
    { return item.is_array() && item.size() == 2 && item.at(0).is_string(); };
    if (!std::ranges::all_of(items, isMember))
    {
        _value = LongVector<Tree>(items);
        return;
    }
    _value = Members();
    for (const Tree& item : items)
        (*this)[item.at(0).GetText()] = item.at(1);
}

Tree Tree::array()
{
    Tree tree;
    tree._value = LongVector<Tree>();
    return tree;
}

Tree Tree::object()
{
    Tree tree;
    tree._value = Members();
    return tree;
}

bool Tree::GetFlag() const
{
    if (!is_boolean())
        throw exception("true or false belongs here");
    return std::get<bool>(_value);
}

std::int64_t Tree::GetWhole() const
{
    // A real number loses its fraction toward zero: 2.7 gives 2 and -2.7 gives -2. What is no
    // number throws in GetReal.
    return is_number_integer() ? std::get<std::int64_t>(_value) : static_cast<std::int64_t>(GetReal());
}

double Tree::GetReal() const
{
    if (!is_number())
        throw exception("a number belongs here");
    return is_number_integer() ? static_cast<double>(std::get<std::int64_t>(_value)) : std::get<double>(_value);
}

const std::string& Tree::GetText() const
{
    if (!is_string())
        throw exception("a text belongs here");
    return std::get<std::string>(_value);
}

std::size_t Tree::size() const
{
    // Both ends are null for what is neither list nor object, so null, texts and numbers have size
    // 0.
    return is_object() ? items().size() : end() - begin();
}

const Tree* Tree::begin() const
{
    const auto* const list = std::get_if<LongVector<Tree>>(&_value);
    return list ? list->data() : nullptr;
}

const Tree* Tree::end() const
{
    const auto* const list = std::get_if<LongVector<Tree>>(&_value);
    return list ? list->data() + list->size() : nullptr;
}

const Tree& Tree::at(std::size_t index) const
{
    if (!is_array() || index >= size())
        throw exception(fmt::format("an item {} is missing", index));
    return begin()[index];
}

void Tree::push_back(Tree item)
{
    if (!is_array())
        _value = LongVector<Tree>();
    std::get<LongVector<Tree>>(_value).push_back(std::move(item));
}

const LongVector<Tree::Member>& Tree::items() const
{
    static const LongVector<Member> none;
    if (is_null())
        return none;
    if (!is_object())
        throw exception("an object belongs here");
    return std::get<Members>(_value).GetAll();
}

const Tree* Tree::find(std::string_view name) const
{
    const auto* const members = std::get_if<Members>(&_value);
    return members ? members->Find(name) : nullptr;
}

const Tree& Tree::at(std::string_view name) const
{
    const Tree* found = find(name);
    if (!found)
        throw exception(fmt::format("\"{}\" is missing", name));
    return *found;
}

// The reference holds until another member is added, as the vector may then move them all.
// Anything but an object is replaced by one.
Tree& Tree::operator[](std::string_view name)
{
    if (const Tree* found = find(name))
        return const_cast<Tree&>(*found);
    if (!is_object())
        _value = Members();
    return std::get<Members>(_value).Add(std::string(name));
}

Tree::Members::Members(const Members& other) : _all(other._all)
{
    if (other._slots)
        MakeSlots();
}

const Tree* Tree::Members::Find(std::string_view name) const
{
    if (_slots)
    {
        const std::uint32_t found = (*_slots)[FindSlot(name)];
        return found == 0 ? nullptr : &_all[found - 1].second;
    }
    const auto found = std::ranges::find(_all, name, &Member::first);
    return found == _all.end() ? nullptr : &found->second;
}

Tree& Tree::Members::Add(std::string name)
{
    constexpr std::size_t few = 16;
    // Added first, so that the size is already 1 + its index, which is what its slot stores.
    Member& added = _all.emplace_back(std::move(name), Tree());
    // The 17th member makes 68 slots. They serve up to 34 members; the 35th would fill more than
    // half, so MakeSlots lays out 140.
    if (_slots && 2 * _all.size() <= _slots->size())
        (*_slots)[FindSlot(added.first)] = static_cast<std::uint32_t>(_all.size());
    else if (_all.size() > few)
        MakeSlots();
    return added.second;
}

// Its own, or the free one where it belongs. Half of them are free, so the way is short.
std::size_t Tree::Members::FindSlot(std::string_view name) const
{
    const Slots& slots = *_slots;
    std::size_t slot = std::hash<std::string_view>()(name) % slots.size();
    // Different names can lead to one slot, so the name itself is compared, and a slot taken by
    // another sends the search to the next, from the last on to the first.
    while (slots[slot] != 0 && _all[slots[slot] - 1].first != name)
        slot = (slot + 1) % slots.size();
    return slot;
}

void Tree::Members::MakeSlots()
{
    _slots = std::make_unique<Slots>(4 * _all.size());
    for (std::size_t index = 0; index < _all.size(); ++index)
        (*_slots)[FindSlot(_all[index].first)] = static_cast<std::uint32_t>(index + 1);
}

namespace
{
using Library = nlohmann::ordered_json;

Library ToLibrary(const Tree& tree)
{
    if (tree.is_boolean())
        return tree.get<bool>();
    // is_number() is true of whole numbers as well, so they are picked out first; otherwise they
    // would be written as reals.
    if (tree.is_number_integer())
        return tree.get<std::int64_t>();
    if (tree.is_number())
        return tree.get<double>();
    if (tree.is_string())
        return tree.get<std::string>();
    if (tree.is_null())
        return nullptr;
    // Members are appended straight to the library's vector, which skips its search for an equal
    // name at each one. Names in a Tree are unique already.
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
    // The end of a line counts with the letter behind it: the parser knows a number by what follows.
    CountingIterator& operator++()
    {
        *_line += _isLineOver;
        // When a line break ends the number 1, the parser has read the break but the count is
        // still that of the 1. It goes up with the next letter.
        _isLineOver = *_at++ == '\n';
        return *this;
    }
    bool operator==(const CountingIterator& other) const { return _at == other._at; }
    bool operator!=(const CountingIterator& other) const { return _at != other._at; }

private:
    const char* _at;
    int* _line;
    bool _isLineOver = false;
};

void Walk(std::string_view text, nlohmann::json_sax<Library>& reader, int& line)
{
    const char* const end = text.data() + text.size();
    Library::sax_parse(CountingIterator(text.data(), &line), CountingIterator(end, &line), &reader,
                       Library::input_format_t::json, true, true); // to the end, and past comments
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
        // Whole numbers without a minus arrive here. Those above INT64_MAX, such as
        // 9223372036854775808, don't fit the tree's whole numbers and become reals, which may
        // round them.
        return whole <= INT64_MAX ? Put(static_cast<std::int64_t>(whole)) : Put(static_cast<double>(whole));
    }
    bool number_float(number_float_t real, const string_t&) override { return Put(real); }
    bool string(string_t& text) override { return Put(std::move(text)); }
    bool binary(binary_t&) override { return false; }
    bool key(string_t& name) override
    {
        Level& around = _levels.back();
        // Earlier members are in Content by now, as each is placed before the next name is read.
        if (Repeated && around.Content.contains(name))
            Repeated->push_back(
                {Line, fmt::format("\"{}\" stands here twice; the first one counts for nothing", name)});
        around.Name = std::move(name);
        around.NameLine = Line;
        return true;
    }
    bool start_object(std::size_t) override { return Open(Tree::object()); }
    bool start_array(std::size_t) override { return Open(Tree::array()); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t, const std::string&, const Library::exception& error) override
    {
        // Throwing leaves the parser at once, so no half-built tree gets out. The message keeps
        // the position for ToProblem.
        throw Tree::exception(error.what());
    }

private:
    static constexpr std::size_t MostLevels = 500;
    struct Level
    {
        Tree Content;
        std::string Name; // of the member that comes next
        int NameLine = 0;
    };
    std::vector<Level> _levels;

    bool Put(Tree value)
    {
        value.Line = LineOfNext();
        return Place(std::move(value));
    }
    bool Open(Tree content)
    {
        if (_levels.size() == MostLevels)
            throw Tree::exception(fmt::format("more than {} lists and objects stand in each other", MostLevels));
        // Asked before the push, while the last level is still the one around this value.
        content.Line = LineOfNext();
        _levels.push_back({std::move(content), ""});
        return true;
    }
    bool Close()
    {
        // Taken out first, since pop_back destroys the level; Place then finds the one around it.
        Tree content = std::move(_levels.back().Content);
        _levels.pop_back();
        return Place(std::move(content));
    }
    int LineOfNext() const
    {
        // If "a": ends one line and its value 5 stands on the next, 5 gets the line of "a".
        return !_levels.empty() && _levels.back().Content.is_object() ? _levels.back().NameLine : Line;
    }
    // With no level open, the value is the outermost one. For a repeated name operator[] returns
    // the member that is there: {"a":1,"b":2,"a":3} gives a as 3, still ahead of b.
    bool Place(Tree value)
    {
        if (_levels.empty())
            Root = std::move(value);
        else if (Level& around = _levels.back(); around.Content.is_array())
            around.Content.push_back(std::move(value));
        else
            around.Content[around.Name] = std::move(value);
        return true;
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
    // The iterators count in the very Line that Builder reads, so each value can be marked as it
    // arrives.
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

int LineOf(std::string_view text, const std::string& pointer)
{
    const Tree tree = TryParse(text);
    const Tree* at = &tree;
    // "/units/2/name" gives units, 2 and name, starting behind the first slash. An empty pointer
    // stays at the root.
    for (std::size_t start = 1, end = 0; start <= pointer.size(); start = end + 1)
    {
        end = std::min(pointer.find('/', start), pointer.size());
        const std::string name = pointer.substr(start, end - start);
        const std::size_t index = at->is_array() ? std::strtoul(name.c_str(), nullptr, 10) : 0;
        // The index is tested first because [] throws beyond the end. At a missing step the search
        // stops, and the answer is the line of the deepest value found.
        const Tree* const next = at->is_array() ? (index < at->size() ? &(*at)[index] : nullptr) : at->find(name);
        if (!next)
            break;
        at = next;
    }
    return at->Line;
}

Problems FindRepeatedKeys(std::string_view text)
{
    Problems repeated;
    Builder builder;
    // With this set, key() notes repeats during the same walk as Parse's, and the tree is dropped.
    // What is no JSON throws here too.
    builder.Repeated = &repeated;
    Walk(text, builder, builder.Line);
    return repeated;
}
}
