/*
 * Turns the image actions of a story into XML elements and back. One Visit per type names the
 * attributes for both directions, and the DialogueXml handed to it decides whether they are read
 * or written. An element bears the name of its ImageActionType: ParseImageAction finds the type by
 * it, MakeImageAction chooses the class, and Set fills in the object. VisitActions does this for a
 * whole list.
 */
#include "story/script/DialogueActions.h"

#include "core/common/Errors.h"
#include "story/script/DialogueXml.h"

namespace vyr {

using ActionType = DialogueActions::ImageActionType;

std::unique_ptr<DialogueActions::IImageAction> DialogueActions::MakeImageAction(ActionType type) {
    switch (type) {
        case ActionType::None: return std::make_unique<ImageActionNone>(type);
        case ActionType::Color: return std::make_unique<ImageActionColor>(type);
        case ActionType::Position:
        case ActionType::Scale:
        case ActionType::Shake: return std::make_unique<ImageActionVector3>(type);
        case ActionType::Sprite: return std::make_unique<ImageActionSprite>(type);
        // Members without a case, such as Rotate or Hue, are one number each. A new member of the
        // enum lands here too, so give it a case if it needs more.
        default: return IsEnumMember(type) ? std::make_unique<ImageActionFloat>(type) : nullptr;
    }
}

std::unique_ptr<DialogueActions::IImageAction> DialogueActions::ParseImageAction(const XElement& e) {
    for (ActionType type : EnumMembers<ActionType>()) {
        if (EnumName(type) != e.Name()) continue;
        // Not null here, as the loop hands over members of the enum only.
        std::unique_ptr<IImageAction> action = MakeImageAction(type);
        action->Set(e);
        return action;
    }
    throw DataError("there is no action \"" + std::string(e.Name()) + "\"");
}

void DialogueActions::IImageAction::Set(const XElement& e) {
    DialogueXml xml = DialogueXml::Reading(e);
    Visit(xml);
}

XElement DialogueActions::IImageAction::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement(EnumName(ActionType).c_str());
    DialogueXml xml = DialogueXml::Writing(e);
    const_cast<IImageAction*>(this)->Visit(xml);  // writing changes nothing
    return e;
}

void DialogueActions::BasicImageAction::Visit(DialogueXml& xml) {
    xml.Short("PlayingTime", PlayingTime)("TweenType", TweenType);
    xml.Short("StartDelay", StartDelay)("ForceWait", ForceWait);
    xml("IsPingPong", IsPingPong)("LoopCount", LoopCount);
}

void DialogueActions::ImageActionColor::Visit(DialogueXml& xml) {
    BasicImageAction::Visit(xml);
    xml("ToColor", ToColor);
}

void DialogueActions::ImageActionVector3::Visit(DialogueXml& xml) {
    BasicImageAction::Visit(xml);
    xml.Short("ToX", ToVector3.x).Short("ToY", ToVector3.y);
    // The file has only x and y, so z is set instead of keeping an old value.
    if (!xml.IsWriting()) ToVector3.z = 0;
}

void DialogueActions::ImageActionFloat::Visit(DialogueXml& xml) {
    BasicImageAction::Visit(xml);
    xml.Short("ToFloat", ToFloat);
}

void DialogueActions::SpriteFrame::Visit(DialogueXml& xml) {
    xml.Picture("FileName", FileName)("Term", Term);
}

void DialogueActions::ImageActionSprite::Visit(DialogueXml& xml) {
    // BasicImageAction::Visit can't be called: this type derives from IImageAction directly and
    // has no PlayingTime or TweenType. Each frame brings its own Term instead.
    xml("StartDelay", StartDelay)("ForceWait", ForceWait)("IsPingPong", IsPingPong)("LoopCount", LoopCount);
    if (xml.IsWriting()) {
        for (SpriteFrame& frame : Frames) {
            DialogueXml child = DialogueXml::Writing(xml.Element().AddElement("Frame"));
            frame.Visit(child);
        }
        return;
    }
    // Reading replaces the frames, so a second Set doesn't add to the first.
    Frames.clear();
    for (XElement e : xml.Element().Elements("Frame")) {
        DialogueXml child = DialogueXml::Reading(e);
        Frames.emplace_back().Visit(child);
    }
}

void DialogueActions::VisitActions(DialogueXml& xml, ActionList& actions) {
    if (xml.IsWriting()) {
        XElement list = xml.Element().AddElement("Actions");
        for (const auto& action : actions) action->ToXElement(list);
        return;
    }
    actions.clear();
    XElement list = xml.Element().Element("Actions");
    // The list is cleared by now, so a missing element leaves it empty and is no error.
    if (!list) return;
    for (XElement e : list.Elements()) actions.push_back(ParseImageAction(e));
}

}  // namespace vyr
