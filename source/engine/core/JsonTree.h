#pragma once

// For the few source files that walk JSON by hand; everyone else includes Json.h.

#include "Json.h"

#include <nlohmann/json.hpp>

namespace Json
{
using Tree = nlohmann::ordered_json;

// Throws Tree::exception; see ToProblem. Lists and objects may stand in each other up to a depth that is safe to walk.
Tree Parse(std::string_view text);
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
