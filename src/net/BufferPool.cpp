/*
 * Cuts one block of bytes into equal slots, each known by the offset at which it starts. Free
 * offsets lie on a stack: GetFreeOffset takes the top one, ReturnOffset puts one back, and the
 * mutex guards both. Init must run first.
 */
#include "net/BufferPool.h"

#include <mutex>

namespace vyr {

namespace {

std::mutex mutex;
std::vector<uint8_t> buffer;
std::vector<int32_t> freeOffsets;  // the last one is handed out first
int32_t slotSize = 0;

}  // namespace

void BufferPool::Init(int32_t bufferSize, int32_t totalBufferCount) {
    std::lock_guard lock(mutex);
    slotSize = bufferSize;
    buffer.assign(static_cast<size_t>(bufferSize) * static_cast<size_t>(totalBufferCount), 0);
    freeOffsets.clear();
    // Three slots of 100 give 0, 100 and 200, and 200 goes out first.
    for (int32_t i = 0; i < totalBufferCount; i++) freeOffsets.push_back(i * bufferSize);
}

int32_t BufferPool::BufferSize() { return slotSize; }

int32_t BufferPool::GetFreeOffset() {
    std::lock_guard lock(mutex);
    if (freeOffsets.empty()) throw Error("GetFreeOffset Error");
    int32_t offset = freeOffsets.back();
    freeOffsets.pop_back();
    return offset;
}

void BufferPool::ReturnOffset(int32_t offset) {
    std::lock_guard lock(mutex);
    freeOffsets.push_back(offset);
}

Bytes BufferPool::Slot(int32_t offset) {
    // A view into the block, valid until Init fills that anew.
    return Bytes(buffer).subspan(static_cast<size_t>(offset), static_cast<size_t>(slotSize));
}

int32_t BufferPool::GetUsedBufferCount() {
    std::lock_guard lock(mutex);
    return slotSize
               ? static_cast<int32_t>(buffer.size()) / slotSize - static_cast<int32_t>(freeOffsets.size())
               : 0;
}

}  // namespace vyr
