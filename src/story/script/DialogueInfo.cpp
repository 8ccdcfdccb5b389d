/*
 * Reads the script of a story from XML into a tree of objects and writes it back. Load finds the
 * Dialogue element, SetData makes a SceneData of each Scene, and Data::Parse makes one object per
 * child, choosing the class by the element's name. The Visit of each kind lists its attributes
 * once for both directions, so reading and writing can't drift apart. The names in quotes are the
 * file format: members may be renamed freely, but another name in quotes no longer matches
 * existing files.
 */
#include "story/script/DialogueInfo.h"

#include "core/common/Errors.h"
#include "story/script/DialogueXml.h"

namespace vyr {

using DataType = DialogueInfo::DataType;

// ---- Documents, scenes and data ----

DialogueInfo::DialogueInfo(int32_t classId, int32_t textFileId, int32_t textGroupId)
    : TextFileId(textFileId), TextGroupId(textGroupId), SceneDatas(Present) {
    // ClassId is inherited, so it can't stand in the initializer list.
    ClassId = classId;
    SceneDatas.Add(1, SceneData(1));
}

std::unique_ptr<DialogueInfo> DialogueInfo::Load(const XElement& category) {
    // No element at all, a root with another name and a Category without a Dialogue all end as an
    // empty script, and so in the same DataError.
    XElement script = category && category.Name() == "Category" ? category.Element("Dialogue") : XElement();
    if (!script) throw DataError("there is no Dialogue in it");
    auto info = std::make_unique<DialogueInfo>();
    info->Set(script);
    return info;
}

void DialogueInfo::SetData(const XElement& e) {
    TextFileId = GetInt(e, "TextFileId");
    TextGroupId = GetInt(e, "TextGroupId");
    // Scenes from an earlier reading go first, so that the dictionary holds those of this element
    // only.
    SceneDatas.Clear();
    for (XElement child : e.Elements("Scene")) {
        SceneData scene(child);
        // The key is the scene's own Index, taken before the scene is moved away. Key and Index
        // must stay equal, since ToXElement writes the Index and not the key.
        int32_t index = scene.Index;
        SceneDatas.Add(index, std::move(scene));
    }
}

XElement DialogueInfo::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("Dialogue");
    e.SetAttribute("ClassId", std::to_string(ClassId));
    e.SetAttribute("TextFileId", std::to_string(TextFileId));
    e.SetAttribute("TextGroupId", std::to_string(TextGroupId));
    for (const auto& [index, scene] : SceneDatas) scene.ToXElement(e);
    return e;
}

DialogueInfo::SceneData::SceneData(const XElement& e) : Index(GetInt(e, "Index")) {
    // The list keeps the order of the elements. One child with an unknown name throws out of this
    // constructor and so ends the loading of the whole script.
    for (XElement data : e.Elements()) DataList.push_back(Data::Parse(data));
}

XElement DialogueInfo::SceneData::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("Scene");
    e.SetAttribute("Index", std::to_string(Index));
    for (const auto& data : DataList) data->ToXElement(e);
    return e;
}

namespace {

// The name is compared with each member of DataType. A kind that has no case in the switch leaves
// it, matches nothing further and ends in the DataError, so a new kind needs its case here as well
// as its class.
std::unique_ptr<DialogueInfo::Data> MakeData(std::string_view name) {
    for (DataType type : EnumMembers<DataType>()) {
        if (EnumName(type) != name) continue;
        switch (type) {
            // An element called "None" is refused like an unknown name.
            case DataType::None: break;
            case DataType::Image: return std::make_unique<DialogueInfo::ImageData>();
            case DataType::DestroyImage: return std::make_unique<DialogueInfo::DestroyImageData>();
            case DataType::Chat: return std::make_unique<DialogueInfo::ChatData>();
            case DataType::Text: return std::make_unique<DialogueInfo::TextData>();
            case DataType::DestroyText: return std::make_unique<DialogueInfo::DestroyTextData>();
            case DataType::Touch: return std::make_unique<DialogueInfo::TouchData>();
            case DataType::Delay: return std::make_unique<DialogueInfo::DelayData>();
            case DataType::Screen: return std::make_unique<DialogueInfo::ScreenData>();
            case DataType::Shake: return std::make_unique<DialogueInfo::ShakeData>();
            case DataType::Emoticon: return std::make_unique<DialogueInfo::EmoticonData>();
            case DataType::Sound: return std::make_unique<DialogueInfo::SoundData>();
            case DataType::GoToScene: return std::make_unique<DialogueInfo::GoToSceneData>();
            case DataType::SelectScene: return std::make_unique<DialogueInfo::SelectSceneData>();
            case DataType::DragStart: return std::make_unique<DialogueInfo::DragStartData>();
            case DataType::DragEnd: return std::make_unique<DialogueInfo::DragEndData>();
            case DataType::Zoom: return std::make_unique<DialogueInfo::ZoomData>();
            case DataType::Movie: return std::make_unique<DialogueInfo::MovieData>();
        }
    }
    throw DataError("a scene can't have \"" + std::string(name) + "\"");
}

}  // namespace

// The object is made with the defaults of its class first, and Visit then goes over them. A member
// that Visit doesn't touch therefore keeps its default.
std::unique_ptr<DialogueInfo::Data> DialogueInfo::Data::Parse(const XElement& e) {
    std::unique_ptr<Data> data = MakeData(e.Name());
    DialogueXml xml = DialogueXml::Reading(e);
    data->Visit(xml);
    return data;
}

XElement DialogueInfo::Data::ToXElement(const XElement& parent) const {
    // The element gets the name of the kind, by which MakeData finds the class again when the file
    // is read.
    XElement e = parent.AddElement(EnumName(Type).c_str());
    DialogueXml xml = DialogueXml::Writing(e);
    const_cast<Data*>(this)->Visit(xml);  // writing changes nothing
    return e;
}

// Goes through the Image data of all scenes and gathers their pictures, the faces and the frames
// of Sprite actions. As it is a set, a picture that is used several times is in it once.
HashSet<std::string> DialogueInfo::GetAllTextureList() const {
    HashSet<std::string> names(Present);
    for (const auto& [index, scene] : SceneDatas) {
        for (const auto& data : scene.DataList) {
            const auto* image = data->To<ImageData>();
            if (!image) continue;
            names.Add(image->FileName);
            // The plain picture is listed even if a face is wanted: "hero" with FaceId 2 gives
            // "hero" and "hero_2", with FaceId 0 only "hero".
            if (image->FaceId > 0) names.Add(image->FileName + "_" + std::to_string(image->FaceId));
            for (const auto& action : image->ActionList) {
                if (action->ActionType != ImageActionType::Sprite) continue;
                // The cast relies on MakeImageAction, which makes an ImageActionSprite for the
                // type Sprite. An action of another class with that type would break it.
                for (const SpriteFrame& frame : static_cast<const ImageActionSprite&>(*action).Frames)
                    names.Add(frame.FileName);
            }
        }
    }
    return names;
}

// ---- What each kind has ----

void DialogueInfo::ImageData::Visit(DialogueXml& xml) {
    // Only a missing element is an error; an empty one means no actions. VisitActions writes the
    // element even for an empty list, so that what was written can be read again.
    if (!xml.IsWriting() && !xml.Element().Element("Actions")) throw DataError("an Image has no Actions");
    xml("ImageId", ImageId)("FadeInTime", FadeInTime)("IsWaitFadeIn", IsWaitFadeIn)("IsBg", IsBg);
    xml.Picture("FileName", FileName)("FaceId", FaceId);
    xml.Whole("PosX", Pos.x).Whole("PosY", Pos.y).Short("ScaleX", Scale.x).Short("ScaleY", Scale.y);
    // The file has no z for the scale, so the default of 1 gives way to 0. Pos.z isn't touched.
    if (!xml.IsWriting()) Scale.z = 0;
    xml("Depth", Depth);
    xml.Short("Alpha", Alpha).Short("InvertColor", InvertColor).Short("Brightness", Brightness);
    xml.Short("Hue", Hue).Short("Blur", Blur).Short("Grayscale", Grayscale).Short("WaterWave", WaterWave);
    xml("Color", Color)("Rotation", Rotation);
    VisitActions(xml, ActionList);
}

void DialogueInfo::DestroyImageData::Visit(DialogueXml& xml) {
    xml("ImageId", ImageId)("FadeOutTime", FadeOutTime)("IsWaitFadeOut", IsWaitFadeOut);
}

void DialogueInfo::LabelData::Visit(DialogueXml& xml) {
    xml("TextId", TextId)("Speed", Speed);
    // Without the attribute DefaultColor isn't visited, so it keeps the "ffffff" of a new object.
    // Writing always puts it in.
    bool isThere = xml.IsWriting() || xml.Element().Attribute("DefaultColor");
    if (isThere) xml("DefaultColor", DefaultColor);
}

void DialogueInfo::LabelData::CopyFrom(const LabelData& other) {
    // TextId is left out on purpose of the copy: ChatData::CopyFrom counts on it staying as it
    // was.
    Speed = other.Speed;
    DefaultColor = other.DefaultColor;
}

void DialogueInfo::ChatData::Visit(DialogueXml& xml) {
    // ImageType can be a sum of flags, such as the default 3, and then equals no single member of
    // its enum.
    xml("ImageId", ImageId).Number("ImageType", ImageType)("BoxPos", BoxPos)("ArrowPos", ArrowPos);
    xml("ArrowScale", ArrowScale)("HideWhenFinish", HideWhenFinish)("ColorWhenFinish", ColorWhenFinish);
    xml("ScaleWhenFinish", ScaleWhenFinish)("NameId", NameId);
    // The label is a child element with attributes of its own. If it is missing when reading,
    // LabelData stays as it was, which for a new object means Speed 30 and "ffffff".
    if (xml.IsWriting()) {
        DialogueXml label = DialogueXml::Writing(xml.Element().AddElement("LabelData"));
        LabelData.Visit(label);
    } else if (XElement e = xml.Element().Element("LabelData")) {
        DialogueXml label = DialogueXml::Reading(e);
        LabelData.Visit(label);
    }
}

bool DialogueInfo::ChatData::IsImageEffect(ChatImageType type) const {
    auto flags = static_cast<int32_t>(type);
    // All bits of the type must be set, not just one: with ImageType 3, asking for 2 gives 3 & 2 =
    // 2 and is true; with ImageType 1 it gives 0 and is false. A type of 0 is always true.
    return (static_cast<int32_t>(ImageType) & flags) == flags;
}

void DialogueInfo::ChatData::CopyFrom(const ChatData& other) {
    // Assigning the other label directly would take its TextId too. With TextId 12 and Speed 30
    // here, and 40 and 60 there, the result is 12 and 60.
    DialogueInfo::LabelData label = LabelData;
    label.CopyFrom(other.LabelData);
    ImageId = other.ImageId;
    ImageType = other.ImageType;
    BoxPos = other.BoxPos, ArrowPos = other.ArrowPos;
    ArrowScale = other.ArrowScale;
    HideWhenFinish = other.HideWhenFinish;
    ColorWhenFinish = other.ColorWhenFinish;
    ScaleWhenFinish = other.ScaleWhenFinish;
    NameId = other.NameId;
    LabelData = label;
}

void DialogueInfo::TextData::Visit(DialogueXml& xml) {
    xml("Id", Id)("X", Pos.x)("Y", Pos.y)("SX", Scale.x)("SY", Scale.y)("FontSize", FontSize);
    xml("Pivot", Pivot)("Effect", Effect)("EffectColor", EffectColor)("FadeInTime", FadeInTime);
    xml("ForceWait", ForceWait)("Rotation", Rotation)("Alpha", Alpha, 1)("Brightness", Brightness, 1);
    // The member DefaultColor is called "Color" in the file, unlike the attribute of a LabelData.
    xml("Hue", Hue)("TextId", TextId)("Speed", Speed)("Color", DefaultColor);
    // Unlike an Image, a Text may lack the Actions element; it then has no actions.
    VisitActions(xml, ActionList);
}

void DialogueInfo::TextData::CopyFrom(const TextData& other) {
    // Id, TextId and ActionList stay as they are. The list holds unique_ptrs, so a plain
    // assignment of it wouldn't compile.
    Pos = other.Pos, Scale = other.Scale;
    FontSize = other.FontSize;
    Pivot = other.Pivot;
    Effect = other.Effect;
    EffectColor = other.EffectColor;
    Speed = other.Speed;
    DefaultColor = other.DefaultColor;
    Rotation = other.Rotation;
    Alpha = other.Alpha, Brightness = other.Brightness, Hue = other.Hue;
    FadeInTime = other.FadeInTime;
    ForceWait = other.ForceWait;
}

void DialogueInfo::DestroyTextData::Visit(DialogueXml& xml) {
    xml("Id", Id)("FadeOutTime", FadeOutTime)("IsWaitFadeOut", IsWaitFadeOut);
}

void DialogueInfo::TouchData::Visit(DialogueXml& xml) { xml("TouchCount", TouchCount); }
void DialogueInfo::DelayData::Visit(DialogueXml& xml) { xml.Short("DelayTime", DelayTime); }

void DialogueInfo::ScreenData::Visit(DialogueXml& xml) {
    xml("StartColor", StartColor)("EndColor", EndColor)("EaseType", EaseType)("StartDelay", StartDelay);
    xml("PlayingTime", PlayingTime)("IsPingPong", IsPingPong)("LoopCount", LoopCount);
    xml("IsHideWhenFinish", IsHideWhenFinish)("ForceWait", ForceWait);
}

void DialogueInfo::ShakeData::Visit(DialogueXml& xml) {
    xml("AmountX", AmountX)("AmountY", AmountY)("PlayingTime", PlayingTime).Number("ShakeType", ShakeType);
}

void DialogueInfo::EmoticonData::Visit(DialogueXml& xml) {
    xml("EmoticonId", EmoticonId)("DelayTime", DelayTime)("FrameTime", FrameTime)("LoopCount", LoopCount);
    // There is no z in the file, and reading leaves Pos.z alone.
    xml("ForceWait", ForceWait)("PosX", Pos.x)("PosY", Pos.y);
}

void DialogueInfo::SoundData::Visit(DialogueXml& xml) {
    xml("DelayTime", DelayTime)("FileName", FileName)("IsBgm", IsBgm);
}

void DialogueInfo::GoToSceneData::Visit(DialogueXml& xml) { xml("GoTo", GoTo); }

void DialogueInfo::SelectContent::Visit(DialogueXml& xml) { xml("GoTo", GoTo)("TextId", TextId); }

void DialogueInfo::SelectSceneData::Visit(DialogueXml& xml) {
    xml("TextId", TextId)("NeedToSave", NeedToSave);
    if (xml.IsWriting()) {
        for (SelectContent& content : ContentList) {
            DialogueXml child = DialogueXml::Writing(xml.Element().AddElement("Content"));
            content.Visit(child);
        }
        return;
    }
    // Reading appends without clearing, so it counts on an empty ContentList, as in the new object
    // that Parse hands over.
    for (XElement e : xml.Element().Elements("Content")) {
        DialogueXml child = DialogueXml::Reading(e);
        ContentList.emplace_back().Visit(child);
    }
}

void DialogueInfo::DragStartData::Visit(DialogueXml& xml) {
    // Each corner of the range is split into two attributes, as are the other Vec2 members in
    // these scripts.
    xml("MinX", MinRange.x)("MinY", MinRange.y)("MaxX", MaxRange.x)("MaxY", MaxRange.y);
}
void DialogueInfo::DragEndData::Visit(DialogueXml& xml) { xml("EndTime", EndTime)("ForceWait", ForceWait); }

void DialogueInfo::ZoomData::Visit(DialogueXml& xml) {
    xml("X", Pos.x)("Y", Pos.y)("Scale", Scale)("Time", Time)("ForceWait", ForceWait)("EaseType", EaseType);
}

void DialogueInfo::MovieData::Visit(DialogueXml& xml) {
    // SX and SY are the place of the subtitles here, while in a Text the same names mean its
    // scale.
    xml("FileName", FileName)("X", Pos.x)("Y", Pos.y)("SX", SubtitlePos.x)("SY", SubtitlePos.y);
    xml("Width", Size.x)("Height", Size.y)("MX", Move.x)("MY", Move.y)("MoveScale", MoveScale);
    xml("FontSize", FontSize)("IsFront", IsFront)("DestroyWhenFinish", DestroyWhenFinish);
    xml("FadeInTime", FadeInTime)("FadeOutTime", FadeOutTime)("ForceWait", ForceWait);
}

}  // namespace vyr
