#pragma once

#include <cstddef>
#include <functional>

namespace Pictures
{

// Calls the job with each number below the count, on all cores. Then throws what went wrong, one mistake a line.
void ForEachOnAllCores(std::size_t count, const std::function<void(std::size_t)>& job);

}
