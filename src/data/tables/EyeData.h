// From a moment on a face shows these eyes; 0 shows the model's own.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

struct EyeData {
    float Time = 0;
    int32_t EyeId = 0;

    EyeData() = default;
    EyeData(float time, int32_t eyeId) : Time(time), EyeId(eyeId) {}
    explicit EyeData(const XElement& e) : Time(GetFloat(e, "Time")), EyeId(GetInt(e, "EyeId")) {}
};

}  // namespace vyr
