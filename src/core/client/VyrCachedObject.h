// Keeps what was loaded, up to a number of entries; then the ones not used for longest make room.
#pragma once
#include <functional>

#include "core/common/Collections.h"

namespace vyr {
using namespace engine;

template <class K = void, class T = void>
class VyrCachedObject;

// Whether something has been dropped since the last question, so that memory may be freed.
template <>
class VyrCachedObject<void, void> {
  public:
    static void SetGc() { _isNeedGc = true; }
    static bool CheckGC() { return std::exchange(_isNeedGc, false); }

  private:
    static inline bool _isNeedGc = false;
};

template <class K, class T>
class VyrCachedObject {
  public:
    // A limit of 0 is none; others are at least 5, because so many go at once.
    VyrCachedObject(int maxCache, std::function<T(const K&)> loadFunc)
        : _maxCache(maxCache), _loadFunc(std::move(loadFunc)) {
        if (maxCache > 0 && maxCache < Removed) throw ArgumentError("VyrCachedObject: the limit is too low");
    }

    T Get(const K& key) {
        if (const T* cached = _cacheObjects.Find(key)) {
            T value = *cached;
            Touch(key, value);
            return value;
        }
        T value = _loadFunc(key);
        if (_maxCache > 0 && _cacheObjects.Count() >= _maxCache) {
            VyrCachedObject<>::SetGc();
            for (int i = 0; i < Removed; i++) _cacheObjects.Remove(K(_cacheObjects.begin()->first));
        }
        // The load may have added the key by itself: then that value stays, as the latest.
        if (const T* added = _cacheObjects.Find(key))
            Touch(key, T(*added));
        else
            _cacheObjects.Add(key, value);
        return value;
    }

    void AddCache(const K& key, T value) { _cacheObjects.TryAdd(key, std::move(value)); }
    void Clear() { _cacheObjects.Clear(); }

  private:
    static constexpr int Removed = 5;

    void Touch(const K& key, T value) {
        _cacheObjects.Remove(key);
        _cacheObjects.Add(key, std::move(value));
    }

    Dict<K, T> _cacheObjects;  // from the least to the most recently used
    int _maxCache;
    std::function<T(const K&)> _loadFunc;
};

}  // namespace vyr
