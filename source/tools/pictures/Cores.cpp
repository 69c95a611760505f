/*
 * Workers draw the next index from one shared counter, so a slow job holds up only its own worker.
 * Each index has its own error slot, which needs no lock and keeps the report in index order.
 */
#include "Cores.h"

#include <algorithm>
#include <atomic>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace Pictures
{

void ForEachOnAllCores(std::size_t count, const std::function<void(std::size_t)>& job)
{
    std::vector<std::string> errors(count);
    std::atomic<std::size_t> next = 0;
    const auto work = [&]
    {
        for (std::size_t index = next++; index < count; index = next++)
        {
            try
            {
                job(index);
            }
            catch (const std::exception& error)
            {
                errors[index] = std::string(error.what()) + "\n";
            }
        }
    };
    {
        // hardware_concurrency may return 0. The threads join at the end of this block, before the
        // errors are read.
        std::vector<std::jthread> workers(std::max(1U, std::thread::hardware_concurrency()));
        std::ranges::generate(workers, [&] { return std::jthread(work); });
    }

    std::string report;
    for (const std::string& error : errors)
        report += error;
    if (!report.empty())
        throw std::runtime_error(report.substr(0, report.size() - 1));
}

}
