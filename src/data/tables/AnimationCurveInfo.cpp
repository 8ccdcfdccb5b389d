/*
 * Holds a curve as a list of keys, filled from XML or by the constructor, and hands it out as an
 * AnimationCurve or writes it back as XML. ToXElement uses the same attribute names that SetData
 * reads.
 */
#include "data/tables/AnimationCurveInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

AnimationCurveInfo::AnimationCurveInfo(int32_t classId, std::vector<AnimationCurve::Key> keys)
    : KeyArray(std::move(keys)) {
    ClassId = classId;
}

void AnimationCurveInfo::SetData(const XElement& e) {
    for (const XElement& key : e.Elements("Key")) {
        KeyArray.push_back({GetFloat(key, "Time"), GetFloat(key, "Value"), GetFloat(key, "InTangent"),
                            GetFloat(key, "OutTangent")});
    }
}

// Works on a copy, so KeyArray keeps its own times and values. With a scale of 3, a key at time
// 0.5 and value 1 in a curve ending at 2 becomes time 0.25 and value 3.
AnimationCurve AnimationCurveInfo::ToAnimationCurve(float valueScale) const {
    std::vector<AnimationCurve::Key> keys = KeyArray;
    // The last key is taken as the end, so keys must be listed by rising time. A length of 1
    // stands in for an empty list or an end at 0, which avoids dividing by zero.
    float length = keys.empty() || keys.back().Time == 0 ? 1 : keys.back().Time;
    for (AnimationCurve::Key& key : keys) {
        key.Time /= length;
        key.Value *= valueScale;
    }
    return AnimationCurve(std::move(keys));
}

XElement AnimationCurveInfo::ToXElement(const XElement& parent, const char* name) const {
    XElement e = parent.AddElement(name);
    e.SetAttribute("ClassId", std::to_string(ClassId));
    for (const AnimationCurve::Key& key : KeyArray) {
        XElement child = e.AddElement("Key");
        child.SetAttribute("Time", ToText(key.Time));
        child.SetAttribute("Value", ToText(key.Value));
        child.SetAttribute("InTangent", ToText(key.InTangent));
        child.SetAttribute("OutTangent", ToText(key.OutTangent));
    }
    return e;
}

}  // namespace vyr
