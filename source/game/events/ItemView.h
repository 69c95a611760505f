#pragma once

#include <cstddef>
#include <type_traits>
#include <vector>

namespace Common
{
// The items of a vector of any class derived from Base, seen as Base. It holds as long as the vector is left as it is.
template <class Base>
class ItemView
{
    using Byte = std::conditional_t<std::is_const_v<Base>, const std::byte, std::byte>;

public:
    ItemView() = default;
    template <class List>
    explicit ItemView(List& list)
        : _first(list.data()), _stride(sizeof(typename std::remove_const_t<List>::value_type)),
          _count(static_cast<int>(list.size()))
    {
    }

    int Count() const { return _count; }
    Base& operator[](int index) const
    {
        return *reinterpret_cast<Base*>(reinterpret_cast<Byte*>(_first) + static_cast<std::size_t>(index) * _stride);
    }

    struct Iterator
    {
        const ItemView* View;
        int Index;
        Base& operator*() const { return (*View)[Index]; }
        Iterator& operator++()
        {
            ++Index;
            return *this;
        }
        bool operator!=(const Iterator& other) const { return Index != other.Index; }
    };
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, _count}; }

private:
    Base* _first = nullptr;
    std::size_t _stride = 0;
    int _count = 0;
};
}
