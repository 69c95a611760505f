#pragma once

#include "Fields.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

// Records to and from JSON by the names of their fields. Missing fields keep what the record has; unknown ones are
// ignored, or reported to those who ask. Comments are allowed.
namespace Json
{
struct Problem
{
    int Line;
    std::string Text;
    bool IsUnknownField = false; // perhaps from another version of the game
};
using Problems = std::vector<Problem>;

enum class Form
{
    Compact,
    Indented
};

bool Read(std::string_view text, const Type& type, void* value, Problems* problems);
std::string Write(const Type& type, const void* value, Form form, bool enumNames);

// False when the text is no JSON at all: then the record is as it was. Values of a wrong type are skipped. With
// `problems`, every mistake is listed with its line, unknown fields included.
template <class T>
bool Read(std::string_view text, T& record, Problems* problems = nullptr)
{
    return Read(text, TypeOf<T>(), &record, problems);
}
// Enumerations are written as numbers unless names are asked for; both are read.
template <class T>
std::string Write(const T& record, Form form = Form::Compact, bool enumNames = false)
{
    return Write(TypeOf<T>(), &record, form, enumNames);
}

// For an object whose names are anybody's: each value as text; what isn't text stays JSON. None when it is no object.
std::optional<std::map<std::string, std::string>> ReadMembers(std::string_view text);

// The line on which the value under a path like "/Children/3/Name" begins, or what stands around it when it is missing.
// Reads the text again: for mistakes in our own content only.
int LineOf(std::string_view text, const std::string& pointer);
}
