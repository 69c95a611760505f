#pragma once

#include <cstddef>

// How often memory was asked for since the start.
std::size_t CountAllocations();
