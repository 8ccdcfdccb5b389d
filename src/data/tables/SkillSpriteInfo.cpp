/*
 * Turns sprite animations from XML into objects and back. What each ToXElement writes uses the
 * element and attribute names that the reading side asks for, so an animation that was written can
 * be loaded again. A name changed on one side has to change on the other.
 */
#include "data/tables/SkillSpriteInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

SkillSpriteInfo::RectData::RectData(const XElement& e)
    : RectData(GetInt(e, "Id"), GetFloat(e, "X"), GetFloat(e, "Y"), GetFloat(e, "Width"),
               GetFloat(e, "Height")) {}

XElement SkillSpriteInfo::RectData::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("RectData");
    e.SetAttribute("Id", std::to_string(Id));
    e.SetAttribute("X", ToText(Rect.x));
    e.SetAttribute("Y", ToText(Rect.y));
    e.SetAttribute("Width", ToText(Rect.width));
    e.SetAttribute("Height", ToText(Rect.height));
    return e;
}

SkillSpriteInfo::EffectData::EffectData(const XElement& e)
    : EffectId(GetInt(e, "EffectId")), X(GetFloat(e, "X")), Y(GetFloat(e, "Y")) {}

XElement SkillSpriteInfo::EffectData::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("Effect");
    e.SetAttribute("EffectId", std::to_string(EffectId));
    e.SetAttribute("X", ToText(X));
    e.SetAttribute("Y", ToText(Y));
    return e;
}

SkillSpriteInfo::FrameData::FrameData(const XElement& e)
    : FrameData(GetInt(e, "FrameId"), GetFloat(e, "Time")) {
    // A frame without this child keeps Effect empty, and ToXElement then writes no element for it.
    if (XElement effect = e.Element("Effect")) Effect.emplace(effect);
}

XElement SkillSpriteInfo::FrameData::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("FrameData");
    e.SetAttribute("FrameId", std::to_string(FrameId));
    e.SetAttribute("Time", ToText(Time));
    if (Effect) Effect->ToXElement(e);
    return e;
}

// Builds an animation from values in memory instead of XML. ClassId is set in the body because a
// member of the base class can't stand in the initializer list.
SkillSpriteInfo::SkillSpriteInfo(int32_t classId, std::vector<RectData> rects, std::vector<FrameData> frames)
    : FrameDatas(std::move(frames)) {
    ClassId = classId;
    for (const RectData& rect : rects) RectDatas.Add(rect.Id, rect);
}

void SkillSpriteInfo::SetData(const XElement& e) {
    RectDatas = ReadChildren<RectData>(e, "RectData", &RectData::Id);
    // Frames stay in a list in the order of the file. FrameId can't serve as a key, since several
    // frames may show the same image.
    for (const XElement& frame : e.Elements("FrameData")) FrameDatas.emplace_back(frame);
}

XElement SkillSpriteInfo::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("SkillSprite");
    e.SetAttribute("ClassId", std::to_string(ClassId));
    // The key need not be written by itself, as each rect carries it as its Id.
    for (const auto& [id, rect] : RectDatas) rect.ToXElement(e);
    for (const FrameData& frame : FrameDatas) frame.ToXElement(e);
    return e;
}

}  // namespace vyr
