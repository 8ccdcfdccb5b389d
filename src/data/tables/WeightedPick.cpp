/*
 * Cuts a weight's fraction first, then scales: 2.7 becomes 20000, 0.9 becomes 0.
 */
#include "data/tables/WeightedPick.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

int32_t ReadWeight(const XElement& e, const char* name) {
    return Truncate(Truncate(GetDouble(e, name)) * 10000.0);
}

}  // namespace vyr
