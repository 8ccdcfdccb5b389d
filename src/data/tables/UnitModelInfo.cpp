/*
 * Reads how a unit looks from its XML row, answers which clip and which eye frames belong to an
 * animation, and writes the row back for tools. SetData fills the plain fields and two maps keyed
 * by animation type, and the getters look in those maps; eyes without an entry there come from the
 * common table. ToXElement writes whatever the maps hold at that moment, changes by tools
 * included. Its element and attribute names have to match those in SetData, or a written table
 * does not read back the same.
 */
#include "data/tables/UnitModelInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/CommonAniInfo.h"

namespace vyr {

UnitModelInfo::EyeWrapData::EyeWrapData(const XElement& e)
    : AniType(GetEnum<UnitAniType>(e, "AniType")),
      StartDelayMin(GetFloat(e, "StartDelayMin")),
      StartDelayMax(GetFloat(e, "StartDelayMax")),
      IsLooping(GetBool(e, "IsLooping")),
      InitEyeId(GetInt(e, "InitEyeId")) {
    for (const XElement& eye : e.Elements("EyeData")) EyeDatas.emplace_back(eye);
}

void UnitModelInfo::SetData(const XElement& e) {
    HandType = GetEnum<vyr::HandType>(e, "HandType");
    IsUseOnlyHairModel = GetBool(e, "IsUseOnlyHairModel");
    HairModel = GetInt(e, "HairModel");
    HairTex = GetInt(e, "HairTex");
    FaceTex = GetInt(e, "FaceTex");
    DefaultEyeTex = GetInt(e, "DefaultEyeTex");
    BodyTex = GetInt(e, "BodyTex");
    ClothModel = GetInt(e, "ClothModel");
    OriginClothId = GetInt(e, "OriginClothId");
    BackNumber = GetInt(e, "BackNumber");
    // Add refuses a type that is already there, so two clips for one type raise a KeyError instead
    // of the later one winning.
    for (const XElement& ani : e.Element("AniData").Elements()) {
        _aniData.Add(GetEnum<UnitAniType>(ani, "Type"), GetString(ani, "AniName"));
    }
    _eyeDatas = ReadChildren<EyeWrapData>(e, "EyeWrap", &EyeWrapData::AniType);
}

Text UnitModelInfo::GetAniName(UnitAniType type) const {
    const std::string* name = _aniData.Find(type);
    return name ? Text(*name) : Text();
}

Text UnitModelInfo::GetBasicAniName(UnitAniType type) {
    // The clip name is built from the enum's own name, so renaming a value of UnitAniType also
    // changes the clip that is asked for.
    return type == UnitAniType::Serve ? Text() : Text("c_" + EnumName(type));
}

const UnitModelInfo::EyeWrapData* UnitModelInfo::GetEyeData(UnitAniType type) const {
    if (const EyeWrapData* own = _eyeDatas.Find(type)) return own;
    // The result points into this row or into the common table; it is not a copy.
    const CommonAniInfo::AniData* common = InfoManager::CommonAniInfo().GetAniData(type);
    return common && common->EyeWrap ? &*common->EyeWrap : nullptr;
}

void UnitModelInfo::AddTotalFaceDatas(UnitAniType type, std::vector<EyeData> eyeDatas) {
    // This constructor sets the frames alone: delays stay 0, looping stays off, and AniType keeps
    // its default. The type is known by the key of the map.
    _eyeDatas.Add(type, EyeWrapData(std::move(eyeDatas)));
}
void UnitModelInfo::SetTotalFaceDatas(UnitAniType type, std::vector<EyeData> eyeDatas) {
    // Replaces the whole entry, so delays, looping and the first eye id that were read from the
    // table fall back to their defaults too.
    _eyeDatas.Set(type, EyeWrapData(std::move(eyeDatas)));
}

XElement UnitModelInfo::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("UnitModel");
    auto setInt = [](const XElement& element, const char* name, int32_t value) {
        element.SetAttribute(name, std::to_string(value));
    };
    auto setBool = [](const XElement& element, const char* name, bool value) {
        element.SetAttribute(name, value ? "true" : "false");
    };
    setInt(e, "ClassId", ClassId);
    setInt(e, "HairModel", HairModel);
    setInt(e, "HairTex", HairTex);
    setInt(e, "FaceTex", FaceTex);
    setInt(e, "DefaultEyeTex", DefaultEyeTex);
    setInt(e, "BodyTex", BodyTex);
    setInt(e, "ClothModel", ClothModel);
    setInt(e, "OriginClothId", OriginClothId);
    setInt(e, "BackNumber", BackNumber);
    e.SetAttribute("HandType", EnumName(HandType));
    setBool(e, "IsUseOnlyHairModel", IsUseOnlyHairModel);

    XElement aniData = e.AddElement("AniData");
    for (const auto& [type, name] : _aniData) {
        XElement ani = aniData.AddElement("Ani");
        ani.SetAttribute("Type", EnumName(type));
        ani.SetAttribute("AniName", name);
    }
    for (const auto& [type, data] : _eyeDatas) {
        XElement eyes = e.AddElement("EyeWrap");
        // Taken from the key and not from data.AniType, which entries made by the two
        // TotalFaceDatas methods leave unset.
        eyes.SetAttribute("AniType", EnumName(type));
        eyes.SetAttribute("StartDelayMin", ToText(data.StartDelayMin));
        eyes.SetAttribute("StartDelayMax", ToText(data.StartDelayMax));
        setBool(eyes, "IsLooping", data.IsLooping);
        setInt(eyes, "InitEyeId", data.InitEyeId);
        for (const EyeData& eye : data.EyeDatas) {
            XElement frame = eyes.AddElement("EyeData");
            frame.SetAttribute("Time", ToText(eye.Time));
            setInt(frame, "EyeId", eye.EyeId);
        }
    }
    return e;
}

}  // namespace vyr
