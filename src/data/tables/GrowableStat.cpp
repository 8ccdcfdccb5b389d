/*
 * Reads growing values from pairs of XML attributes, singly or as lists, and writes single ones
 * back under the same two names.
 */
#include "data/tables/GrowableStat.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

GrowableStat GrowableStat::Parse(const XElement& e, const std::string& name) {
    float baseValue = GetFloat(e, (name + "Base").c_str());
    return {baseValue, GetFloat(e, (name + "Factor").c_str())};
}

// The number of bases sets the length: bases 10, 20, 30 with factors 1, 2 give the pairs 10/1,
// 20/2, 30/2.
Array<GrowableStat> GrowableStat::ParseArray(const XElement& e, const std::string& name) {
    Array<float> bases = GetFloatArray(e, (name + "Base").c_str());
    Array<float> factors = GetFloatArray(e, (name + "Factor").c_str());
    Array<GrowableStat> stats(Present);
    // Stays 0 when there are no factors at all, so such values do not grow.
    float factor = 0;
    for (size_t i = 0; i < bases.size(); i++) {
        if (i < factors.size()) factor = factors[static_cast<int64_t>(i)];
        stats.emplace_back(bases[static_cast<int64_t>(i)], factor);
    }
    return stats;
}

void GrowableStat::SetXElement(const XElement& e, const std::string& name) const {
    e.SetAttribute((name + "Base").c_str(), ToText(BaseValue));
    e.SetAttribute((name + "Factor").c_str(), ToText(LevelFactor));
}

}  // namespace vyr
