#pragma once

#include <string>
#include <typeinfo>

// A type as the source code writes it: "Match3::Board".
std::string TypeName(const std::type_info& type);

template <class T>
std::string TypeName()
{
    return TypeName(typeid(T));
}
