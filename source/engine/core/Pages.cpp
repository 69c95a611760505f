/*
 * Maps memory directly from the system, with blocks of at least Large aligned for large pages.
 */
#include "Pages.h"

#include <memory>
#include <sys/mman.h>

namespace
{
void* Map(std::size_t size, int flags)
{
    void* const memory = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS | flags, -1, 0);
    if (memory == MAP_FAILED)
        throw std::bad_alloc();
    return memory;
}

void Unmap(char* start, const char* end)
{
    if (start != end)
        munmap(start, end - start);
}
}

void* Pages::Take(std::size_t size)
{
    if (size < Large)
        return Map(size, MAP_POPULATE);
    constexpr std::size_t smallPage = 4096;
    size = (size + smallPage - 1) / smallPage * smallPage;
    std::size_t room = size + Large; // to begin where a large page does
    void* const memory = Map(room, 0);
    void* start = memory;
    std::align(Large, size, start, room);
    Unmap(static_cast<char*>(memory), static_cast<char*>(start));
    // align has reduced room by what it skipped. For 3 MB, 5 are mapped; if 0.5 is skipped, 4.5
    // remain and the last 1.5 go back.
    Unmap(static_cast<char*>(start) + size, static_cast<char*>(start) + room);
    madvise(start, size / Large * Large, MADV_HUGEPAGE);
    return start;
}

void Pages::Free(void* start, std::size_t size)
{
    // munmap rounds up to whole pages, so the size given to Take will do.
    munmap(start, size);
}
