#pragma once

#include <cstddef>
#include <new>
#include <vector>

// Memory straight from the system, all zero: pages that nobody touches take none, and what is freed is really gone.
// The system takes its time for each page that is touched first, so large blocks get large pages, small ones all at once.
class Pages
{
public:
    static constexpr std::size_t Large = 2 << 20; // bytes

    static void* Take(std::size_t size);
    static void Free(void* start, std::size_t size);
};

template <class T>
struct PageAllocator
{
    using value_type = T;

    PageAllocator() = default;
    template <class Other>
    PageAllocator(const PageAllocator<Other>&)
    {
    }
    T* allocate(std::size_t count)
    {
        const std::size_t size = count * sizeof(T);
        return static_cast<T*>(size < Pages::Large ? ::operator new(size) : Pages::Take(size));
    }
    void deallocate(T* start, std::size_t count)
    {
        const std::size_t size = count * sizeof(T);
        size < Pages::Large ? ::operator delete(start) : Pages::Free(start, size);
    }
    bool operator==(const PageAllocator&) const { return true; }
};

// A vector that may grow by millions within a frame.
template <class T>
using LongVector = std::vector<T, PageAllocator<T>>;
