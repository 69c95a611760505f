#pragma once

// For the few source files that walk JSON by hand; everyone else includes Json.h.

#include "Json.h"

#include <stdexcept>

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

    Tree();
    template <class T>
    Tree(T number) requires std::is_arithmetic_v<T>
    {
        if constexpr (std::is_same_v<T, bool>)
            SetFlag(number);
        else if constexpr (std::is_integral_v<T>)
            SetWhole(static_cast<std::int64_t>(number));
        else
            SetReal(number);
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

    bool is_null() const { return _form == Form::Null; }
    bool is_boolean() const { return _form == Form::Flag; }
    bool is_number() const { return _form == Form::Whole || _form == Form::Real; }
    bool is_number_integer() const { return _form == Form::Whole; }
    bool is_number_float() const { return _form == Form::Real; }
    bool is_string() const { return _form == Form::Text; }
    bool is_array() const { return _form == Form::List; }
    bool is_object() const { return _form == Form::Object; }
    bool operator==(std::string_view text) const { return is_string() && _text == text; }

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
    const std::vector<Member>& items() const; // throws when it is something else; nothing has none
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
    enum class Form : std::uint8_t
    {
        Null,
        Flag,
        Whole,
        Real,
        Text,
        List,
        Object
    };
    Form _form = Form::Null;
    std::int64_t _whole = 0; // or a flag
    double _real = 0;
    std::string _text;
    std::vector<Tree> _list;
    std::vector<Member> _members;

    void SetFlag(bool flag);
    void SetWhole(std::int64_t whole);
    void SetReal(double real);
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

// Collects mistakes by the place in the tree; `Where` grows and shrinks with the walk.
struct Report
{
    std::string_view Text;
    Problems* Found = nullptr;
    std::string Where;
    // Paths to objects can only be followed once the whole tree stands.
    std::function<void(const Type& type, void* value, const std::string& path)> Link;
    std::function<void(const Type& type, void* value, const Tree& calls)> Bind;

    void Add(const std::string& problem) const { AddAt(Where, problem); }
    void AddAt(const std::string& where, const std::string& problem) const;
};

struct Below
{
    Report& In;
    std::size_t Length;
    Below(Report& report, const std::string& key) : In(report), Length(report.Where.size()) { In.Where += "/" + key; }
    ~Below() { In.Where.resize(Length); }
    Below(const Below&) = delete;
    Below& operator=(const Below&) = delete;
};

void ReadValue(const Tree& tree, const Type& type, void* value, Report& report);
void ReadField(const Tree& tree, const FieldTable& table, void* record, const std::string& name, Report& report);
Tree WriteValue(const Type& type, const void* value, bool enumNames);
}
