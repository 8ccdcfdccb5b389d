// What the buffs of a player are summed under: their kind and its sub-kind.
#pragma once
#include <cstdint>
#include <functional>

#include "data/enums/GameEnums.h"

namespace vyr {

struct PlayerBuffKey {
    PlayerBuffType type{};
    int32_t typeValue = 0;

    friend bool operator==(const PlayerBuffKey& a, const PlayerBuffKey& b) = default;
};

}  // namespace vyr

template <>
struct std::hash<vyr::PlayerBuffKey> {
    size_t operator()(const vyr::PlayerBuffKey& key) const {
        return static_cast<size_t>(key.type) * 1000003u ^ static_cast<uint32_t>(key.typeValue);
    }
};
