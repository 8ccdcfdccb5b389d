// A number for some of the ten stats. It is walked in the order of the stats:
//   for (auto [stat, power] : map)
#pragma once
#include <array>
#include <bit>

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/StatTypes.h"

namespace vyr {

template <class T>
class StatMap {
  public:
    struct Entry {
        vyr::StatType StatType;
        T Value;
    };

    class Iterator {
      public:
        Iterator(const StatMap* map, uint32_t rest) : _map(map), _rest(rest) {}
        Entry operator*() const {
            int32_t at = std::countr_zero(_rest);
            return {static_cast<StatType>(at), _map->_values[at]};
        }
        Iterator& operator++() {
            _rest &= _rest - 1;
            return *this;
        }
        friend bool operator==(Iterator a, Iterator b) { return a._rest == b._rest; }

      private:
        const StatMap* _map;
        uint32_t _rest;  // a bit for each stat that is still to come
    };

    bool empty() const { return _present == 0; }
    size_t size() const { return std::popcount(_present); }
    bool Contains(StatType stat) const {
        return IsStat(stat) && (_present >> static_cast<uint32_t>(stat) & 1);
    }
    const T* Find(StatType stat) const {
        return Contains(stat) ? &_values[static_cast<size_t>(stat)] : nullptr;
    }
    // 0 when there is none.
    T Get(StatType stat) const { return IsStat(stat) ? _values[static_cast<size_t>(stat)] : T(); }

    void Set(StatType stat, T value) {
        if (!IsStat(stat)) ThrowIndex(static_cast<int64_t>(stat), StatTypes.size());
        _values[static_cast<size_t>(stat)] = value;
        _present |= 1u << static_cast<uint32_t>(stat);
    }
    void Add(StatType stat, T amount) {
        if constexpr (std::is_same_v<T, int32_t>)
            Set(stat, Sum(Get(stat), amount));
        else
            Set(stat, Get(stat) + amount);
    }
    void Add(const StatMap& other) {
        for (Entry entry : other) Add(entry.StatType, entry.Value);
    }

    Iterator begin() const { return {this, _present}; }
    Iterator end() const { return {this, 0}; }
    friend bool operator==(const StatMap&, const StatMap&) = default;

  private:
    static bool IsStat(StatType stat) { return static_cast<uint32_t>(stat) < StatTypes.size(); }

    std::array<T, StatTypes.size()> _values{};
    uint32_t _present = 0;  // a bit for each stat
};

// The attributes named after the stats, all behind the same prefix. A power within 0.01 of 0 counts as none.
StatMap<float> ReadStatPowers(const XElement& e, const char* prefix = nullptr);

}  // namespace vyr
