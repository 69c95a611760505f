#pragma once

#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

// Threads that wait for the next picture.
class Crew
{
public:
    static Crew& Get();
    ~Crew();

    // Calls the job once for each number below the count, on all cores.
    void Share(int count, const std::function<void(int)>& job);

private:
    std::mutex _mutex;
    std::condition_variable _begin;
    std::condition_variable _done;
    const std::function<void(int)>* _job = nullptr;
    int _count = 0;
    std::atomic<int> _next = 0;
    int _busy = 0;
    int _round = 0;
    bool _ends = false;
    std::vector<std::thread> _threads;

    Crew();
    void Work();
    void Help();
};
