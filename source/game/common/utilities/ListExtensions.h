/*
 * Inserts into a sorted vector, trying the end before searching.
 */
#pragma once

#include <algorithm>
#include <vector>

class ListExtensions
{
public:
    // Keeps an ascending list in order.
    template <class T>
    static void AddSorted(std::vector<T>& list, T item)
    {
        // An item equal to the last one goes after it; one equal only to earlier ones goes before
        // them.
        const bool belongsLast = list.empty() || !(item < list.back());
        list.insert(belongsLast ? list.end() : std::ranges::lower_bound(list, item), std::move(item));
    }
};
