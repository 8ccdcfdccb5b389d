// One large job on all cores.
#pragma once
#include <algorithm>
#include <atomic>
#include <cstddef>
#include <future>
#include <system_error>
#include <thread>
#include <vector>

namespace engine {

// Calls work(first, last) for parts that together make the numbers from 0 to count, on several threads at
// once, and comes back when all are done. A small count stays on this thread.
template <class Work>
void InParts(size_t count, size_t partSize, Work work) {
    std::atomic<size_t> next = 0;
    auto takeParts = [&] {
        for (size_t first; (first = next.fetch_add(partSize)) < count;)
            work(first, std::min(first + partSize, count));
    };
    size_t parts = (count + partSize - 1) / partSize;
    size_t threads = std::min<size_t>(parts, std::thread::hardware_concurrency());
    std::vector<std::future<void>> others;
    try {
        for (size_t i = 1; i < threads; i++) others.push_back(std::async(std::launch::async, takeParts));
    } catch (const std::system_error&) {
        // No more threads are to be had: those that are there do it.
    }
    takeParts();
    for (std::future<void>& other : others) other.get();
}

}  // namespace engine
