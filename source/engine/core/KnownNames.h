#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

// The names that a file of content defines. It is read once, and again when the game goes on with other content: each
// template that names a sound asks for it.
class KnownNames
{
public:
    explicit KnownNames(std::function<std::set<std::string>()> read) : _read(std::move(read)) {}

    bool Has(const std::string& name);

private:
    std::function<std::set<std::string>()> _read;
    std::map<std::string, std::set<std::string>> _names; // by content folder
};
