/*
 * Reads stat powers from attributes into a StatMap, where a stat near 0 gets no entry.
 */
#include "data/tables/StatMap.h"

#include <cmath>

namespace vyr {

StatMap<float> ReadStatPowers(const XElement& e, const char* prefix) {
    StatMap<float> powers;
    std::string prefixed;
    for (StatType stat : StatTypes) {
        const char* name = StatTypeNames[static_cast<size_t>(stat)].data();
        // The string lives outside the loop body because name points into it.
        if (prefix) name = (prefixed = prefix).append(name).c_str();
        float power = GetFloat(e, name);
        if (std::abs(static_cast<double>(power)) > 0.01) powers.Set(stat, power);
    }
    return powers;
}

}  // namespace vyr
