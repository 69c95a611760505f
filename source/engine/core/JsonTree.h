#pragma once

// For the few source files that walk JSON by hand; everyone else includes Json.h.

#include "Json.h"
#include "Pages.h"

#include <stdexcept>
#include <variant>

namespace Json
{
// Any JSON value. Operations are named as those of standard containers.
class Tree
{
public:
    using Member = std::pair<std::string, Tree>;

    // What has another form than the caller expects.
    class exception : public std::runtime_error
    {
    public:
        using runtime_error::runtime_error;
    };

    int Line = 1; // of the text that it was read from: where it begins, with its name

    Tree();
    template <class T>
    Tree(T number) requires std::is_arithmetic_v<T>
    {
        if constexpr (std::is_same_v<T, bool>)
            _value = number;
        else if constexpr (std::is_integral_v<T>)
            _value = static_cast<std::int64_t>(number);
        else
            _value = static_cast<double>(number);
    }
    Tree(const char* text);
    Tree(std::string text);
    Tree(std::initializer_list<Tree> items); // an object when all are pairs that begin with a name, else a list
    Tree(const Tree&);
    Tree(Tree&&) noexcept;
    Tree& operator=(const Tree&);
    Tree& operator=(Tree&&) noexcept;
    ~Tree();
    static Tree array();
    static Tree object();

    bool is_null() const { return Is<std::monostate>(); }
    bool is_boolean() const { return Is<bool>(); }
    bool is_number() const { return is_number_integer() || is_number_float(); }
    bool is_number_integer() const { return Is<std::int64_t>(); }
    bool is_number_float() const { return Is<double>(); }
    bool is_string() const { return Is<std::string>(); }
    bool is_array() const { return Is<LongVector<Tree>>(); }
    bool is_object() const { return Is<Members>(); }
    bool operator==(std::string_view text) const { return is_string() && GetText() == text; }

    // Throws when it is none.
    template <class T>
    T get() const
    {
        if constexpr (std::is_same_v<T, Tree>)
            return *this;
        else if constexpr (std::is_same_v<T, std::string>)
            return GetText();
        else if constexpr (std::is_same_v<T, bool>)
            return GetFlag();
        else if constexpr (std::is_integral_v<T>)
            return static_cast<T>(GetWhole());
        else
        {
            static_assert(std::is_floating_point_v<T>);
            return static_cast<T>(GetReal());
        }
    }

    std::size_t size() const;
    bool empty() const { return size() == 0; }

    // Lists
    const Tree* begin() const;
    const Tree* end() const;
    const Tree& at(std::size_t index) const; // throws when there is none
    const Tree& operator[](std::size_t index) const { return at(index); }
    void push_back(Tree item);

    // Objects, whose members keep their order
    const LongVector<Member>& items() const; // throws when it is something else; nothing has none
    const Tree* find(std::string_view name) const;
    bool contains(std::string_view name) const { return find(name) != nullptr; }
    const Tree& at(std::string_view name) const; // throws when there is none
    Tree& operator[](std::string_view name);     // makes one
    const Tree& operator[](std::string_view name) const { return at(name); }
    template <class T>
    T value(std::string_view name, T fallback) const // throws for one of another form
    {
        const Tree* found = find(name);
        return found ? found->get<T>() : fallback;
    }
    std::string value(std::string_view name, const char* fallback) const { return value(name, std::string(fallback)); }

    std::string dump(int indent = -1) const; // names of players may hold anything: what is no text becomes a mark

private:
    // In their order, and each found at once however many there are.
    class Members
    {
    public:
        Members() = default;
        Members(const Members& other);
        Members(Members&&) noexcept = default;
        Members& operator=(Members&&) noexcept = default;

        const LongVector<Member>& GetAll() const { return _all; }
        const Tree* Find(std::string_view name) const;
        Tree& Add(std::string name); // which it doesn't have yet

    private:
        using Slots = LongVector<std::uint32_t>;
        LongVector<Member> _all;
        std::unique_ptr<Slots> _slots; // by the sum of the name: 1 + its index, or 0; none while there are few

        std::size_t FindSlot(std::string_view name) const;
        void MakeSlots();
    };

    std::variant<std::monostate, bool, std::int64_t, double, std::string, LongVector<Tree>, Members> _value;

    template <class T>
    bool Is() const
    {
        return std::holds_alternative<T>(_value);
    }
    bool GetFlag() const;
    std::int64_t GetWhole() const;
    double GetReal() const;
    const std::string& GetText() const;
};

// Throws Tree::exception; see ToProblem. Lists and objects may stand in each other up to a depth that is safe to walk.
Tree Parse(std::string_view text);
Tree TryParse(std::string_view text); // nothing when it is no JSON
Problem ToProblem(const Tree::exception& error);

// An object keeps only the last of two values of one name.
Problems FindRepeatedKeys(std::string_view text);

// Collects mistakes, each with the line of the value that is being read.
struct Report
{
    Problems* Found = nullptr;
    int Line = 1;
    // Paths to objects can only be followed once the whole tree stands.
    std::function<void(const Type& type, void* value, const std::string& path)> Link;
    std::function<void(const Type& type, void* value, const Tree& calls)> Bind;

    void Add(std::string problem) const { AddAt(Line, std::move(problem)); }
    void AddAt(int line, std::string problem) const
    {
        if (Found)
            Found->push_back({line, std::move(problem)});
    }
};

// While it lives, mistakes are those of this value.
struct Inside
{
    Report& In;
    int LineAround;
    Inside(Report& report, const Tree& tree) : In(report), LineAround(report.Line) { In.Line = tree.Line; }
    ~Inside() { In.Line = LineAround; }
    Inside(const Inside&) = delete;
    Inside& operator=(const Inside&) = delete;
};

void ReadValue(const Tree& tree, const Type& type, void* value, Report& report);
void ReadField(const Tree& tree, const FieldTable& table, void* record, const std::string& name, Report& report);
Tree WriteValue(const Type& type, const void* value, bool enumNames);
}
