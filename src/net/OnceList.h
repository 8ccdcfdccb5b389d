// What has been fetched for one player, in the order in which it was asked for.
#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

namespace vyr {

template <class Type>
class OnceList {
  public:
    // False when it is there already. Another player begins with an empty list.
    bool Add(uint32_t playerId, Type type) {
        if (std::exchange(_playerId, playerId) != playerId) _types.clear();
        if (Contains(type)) return false;
        _types.push_back(type);
        return true;
    }
    void ForceAdd(Type type) { _types.push_back(type); }
    bool Contains(Type type) const { return std::ranges::find(_types, type) != _types.end(); }
    void RemoveLast(Type type) {
        auto last = std::find(_types.rbegin(), _types.rend(), type);
        if (last != _types.rend()) _types.erase(std::next(last).base());
    }
    void MoveToFront(Type type) {
        std::ranges::stable_partition(_types, [type](Type one) { return one == type; });
    }
    void Clear() { _types.clear(); }
    size_t size() const { return _types.size(); }
    Type operator[](size_t index) const { return _types[index]; }

  private:
    std::vector<Type> _types;
    uint32_t _playerId = 0;
};

}  // namespace vyr
