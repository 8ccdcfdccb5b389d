// Objects that are used again instead of being made anew. Each knows how to clear itself: Recycle().
// May be called from any thread.
#pragma once
#include <memory>
#include <mutex>
#include <vector>

#include "core/common/Collections.h"

namespace vyr {

template <class T>
concept Recyclable = requires(T& object) { object.Recycle(); };

template <Recyclable T>
class ObjectPool {
  public:
    void Fill(int32_t count) {
        std::lock_guard lock(_mutex);
        for (int32_t i = 0; i < count; i++) _free.push_back(std::make_unique<T>());
    }
    std::unique_ptr<T> Take() {
        std::unique_ptr<T> object;
        {
            std::lock_guard lock(_mutex);
            if (!_free.empty()) {
                object = std::move(_free.back());
                _free.pop_back();
            }
        }
        return object ? std::move(object) : std::make_unique<T>();
    }
    void Return(std::unique_ptr<T> object) {
        if (!object) return;
        object->Recycle();
        std::lock_guard lock(_mutex);
        _free.push_back(std::move(object));
    }
    size_t Count() const {
        std::lock_guard lock(_mutex);
        return _free.size();
    }

  private:
    mutable std::mutex _mutex;
    std::vector<std::unique_ptr<T>> _free;
};

// The pools that all matches of the process share, one for each type.
class VyrBattlePool {
  public:
    template <Recyclable T>
    static std::unique_ptr<T> GetObjectFromPool() {
        return Of<T>.Take();
    }
    template <Recyclable T>
    static void ReturnToPool(std::unique_ptr<T> object) {
        Of<T>.Return(std::move(object));
    }
    template <class K, Recyclable T>
    static void ReturnToPool(engine::Dict<K, std::unique_ptr<T>>& objects) {
        for (auto& [key, object] : objects) Of<T>.Return(std::move(object));
        objects.Clear();
    }

    // ---- nobody uses these so far ----

    template <Recyclable T>
    static void MakeInitialPool(int32_t firstCount) {
        Of<T>.Fill(firstCount);
    }

  private:
    template <Recyclable T>
    static inline ObjectPool<T> Of;
};

}  // namespace vyr
