/*
 * Reads number ranges from pairs of XML attributes, writes them back, and interpolates and draws
 * within them. Draws use the shared pool of QzRandom unless the caller brings a generator.
 */
#include "core/common/QzRange.h"

#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

QzRangeInt QzRangeInt::Parse(const XElement& e, const std::string& key) {
    return {GetInt(e, (key + "Min").c_str()), GetInt(e, (key + "Max").c_str())};
}

void QzRangeInt::SetXElement(const XElement& e, const std::string& key) const {
    e.SetAttribute((key + "Min").c_str(), std::to_string(Min));
    e.SetAttribute((key + "Max").c_str(), std::to_string(Max));
}

int32_t QzRangeInt::Lerp(float a) const {
    // Returned directly, as a large int32_t could lose digits on the way through float.
    if (Min == Max) return Min;
    // Cuts towards zero: 1 to 4 at 0.5 is 2.5 and gives 2. Values of a beyond 0 to 1 lead outside
    // the range.
    return Truncate((static_cast<float>(Max) - static_cast<float>(Min)) * a + static_cast<float>(Min));
}

float QzRangeInt::GetProgress(float val) const {
    // Avoids dividing by 0.
    if (Min == Max) return 0;
    return (val - static_cast<float>(Min)) / (static_cast<float>(Max) - static_cast<float>(Min));
}

// Next leaves out its upper end, hence the 1 added, in 64 bits so that the largest Max does not
// wrap.
int32_t QzRangeInt::GetRandom() const { return Min >= Max ? Min : QzRandom::Next(Min, int64_t{Max} + 1); }
int32_t QzRangeInt::GetRandom(SeededRandom& rand) const {
    return Min >= Max ? Min : rand.Next(Min, int64_t{Max} + 1);
}
std::string QzRangeInt::ToString() const { return std::to_string(Min) + "~" + std::to_string(Max); }

QzRangeFloat QzRangeFloat::Parse(const XElement& e, const std::string& key) {
    return {GetFloat(e, (key + "Min").c_str()), GetFloat(e, (key + "Max").c_str())};
}

void QzRangeFloat::SetXElement(const XElement& e, const std::string& key) const {
    e.SetAttribute((key + "Min").c_str(), ToText(Min));
    e.SetAttribute((key + "Max").c_str(), ToText(Max));
}

// An empty or reversed range gives Max here, but Min for whole numbers.
float QzRangeFloat::GetRandom() const { return Min >= Max ? Max : QzRandom::Next(Min, Max); }

}  // namespace vyr
