// Slots of one size in one block, for frames on their way. Used by all sessions, from any thread.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

class BufferPool {
  public:
    static void Init(int32_t bufferSize, int32_t totalBufferCount);

    static int32_t GetFreeOffset();  // an Error when none is free
    static void ReturnOffset(int32_t offset);
    static Bytes Slot(int32_t offset);
    static int32_t GetUsedBufferCount();

    // ---- nobody uses these so far ----

    static int32_t BufferSize();
};

// Holds a slot until it ends.
class PooledBuffer {
  public:
    PooledBuffer() : _offset(BufferPool::GetFreeOffset()) {}
    ~PooledBuffer() { BufferPool::ReturnOffset(_offset); }
    PooledBuffer(const PooledBuffer&) = delete;
    Bytes Get() const { return BufferPool::Slot(_offset); }

  private:
    int32_t _offset;
};

}  // namespace vyr
