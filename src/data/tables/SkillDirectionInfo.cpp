/*
 * Reads from an XML row how a skill is staged: its clip, some optional parts and a list of timed
 * things to show. For each child of a list, MakeData picks the class from the element's type, then
 * ShowData::SetData reads the common time and calls the virtual SetDetail for the rest. A skill
 * timeline holds a list of its own, so ReadShowList can be entered again from within SetDetail. A
 * new kind needs an enum member, a class and a case in MakeData.
 */
#include "data/tables/SkillDirectionInfo.h"

#include "core/common/Numbers.h"
#include "data/enums/CameraLayer.h"

namespace vyr {

namespace {

using ShowType = SkillDirectionInfo::ShowType;

SkillDirectionInfo::ShowList ReadShowList(const XElement& parent) {
    SkillDirectionInfo::ShowList list;
    for (const XElement& e : parent.Elements()) {
        std::unique_ptr<SkillDirectionInfo::ShowData> data =
            SkillDirectionInfo::ShowData::MakeData(GetEnum<ShowType>(e));
        // Has to happen before the push, because the list holds pointers to const and the sort
        // below needs ShowTime.
        data->SetData(e);
        list.push_back(std::move(data));
    }
    // The sort is stable: of entries written at 0.5, 0.2 and 0.5, the one at 0.2 moves to the
    // front and the two at 0.5 keep their written order.
    std::stable_sort(list.begin(), list.end(),
                     [](const auto& a, const auto& b) { return a->ShowTime < b->ShowTime; });
    return list;
}

// Names of layers as they are written; "all" stands for those that the match shows anyway.
uint32_t ReadLayerMask(const XElement& e) {
    uint32_t mask = 0;
    for (const std::string& name : GetStringArray(e, "LayerMask")) {
        // Accepted in any letter case, and it ends the reading at once, in place of the bits
        // gathered so far. The other names must match a member exactly.
        if (ToLower(name) == "all") return MatchCameraLayers;
        for (CameraLayer layer : EnumMembers<CameraLayer>()) {
            if (EnumName(layer) == name) mask |= LayerBit(layer);
        }
    }
    return mask;
}

// The nullopt keeps a missing element apart from one that has no eyes in it. SetData is called,
// not SetDetail, so that ShowTime is read as well.
std::optional<ShowDataFaceAni> ReadFaceAni(const XElement& e) {
    if (!e) return std::nullopt;
    ShowDataFaceAni data;
    data.SetData(e);
    return data;
}

}  // namespace

void SkillDirectionInfo::SetData(const XElement& e) {
    AniName = GetString(e, "AniName");
    AniSpeed = GetFloat(e, "AniSpeed");
    HitBlink = GetBool(e, "HitBlink");
    GroundEffectId = GetInt(e, "GroundEffectId");
    TrailId = GetInt(e, "TrailId");
    CustomShow = GetEnum<CustomShowType>(e, "CustomShow");
    if (XElement start = e.Element("StartPosition")) StartPosition = {GetVector3(start, "Pos")};
    if (XElement touch = e.Element("TimePosition")) {
        // A faster clip reaches the touch sooner, so the written time is divided by the speed: 0.6
        // at a speed of 1.5 gives 0.4 seconds. A speed of 0 counts as 1, which avoids a division
        // by zero.
        float speed = AniSpeed == 0 ? 1 : AniSpeed;
        TimePosition = {GetFloat(touch, "Time") / speed, GetVector3(touch, "Pos")};
    }
    if (XElement stay = e.Element("Stay")) Stay = {GetFloat(stay, "Time"), GetInt(stay, "EffectId")};
    if (XElement show = e.Element("Show")) ShowDatas = ReadShowList(show);
    // Looks at the skill's own list, not at the Datas inside a timeline, and needs ShowDatas to be
    // filled first.
    HasVoice = std::any_of(ShowDatas.begin(), ShowDatas.end(),
                           [](const auto& data) { return data->Type() == ShowType::Voice; });
}

void SkillDirectionInfo::ShowData::SetData(const XElement& e) {
    ShowTime = GetFloat(e, "ShowTime");
    SetDetail(e);
}

// None leaves the switch and ends in the ArgumentError below, as would a value without a case, so
// callers do not have to test for null.
std::unique_ptr<SkillDirectionInfo::ShowData> SkillDirectionInfo::ShowData::MakeData(ShowType type) {
    switch (type) {
        case ShowType::None: break;
        case ShowType::Effect: return std::make_unique<ShowDataEffect>();
        case ShowType::BoneEffect: return std::make_unique<ShowDataBoneEffect>();
        case ShowType::Slow: return std::make_unique<ShowDataSlow>();
        case ShowType::Zoom: return std::make_unique<ShowDataZoom>();
        case ShowType::Sound: return std::make_unique<ShowDataSound>();
        case ShowType::Voice: return std::make_unique<ShowDataVoice>();
        case ShowType::BattleCamera: return std::make_unique<ShowDataBattleCamera>();
        case ShowType::SkillTimeline: return std::make_unique<ShowDataSkillTimeline>();
        case ShowType::ScreenSprite: return std::make_unique<ShowDataScreenSprite>();
        case ShowType::CameraMoving: return std::make_unique<ShowDataCameraMoving>();
        case ShowType::EyeAni: return std::make_unique<ShowDataFaceAni>();
        case ShowType::HudNameText: return std::make_unique<ShowDataHudNameText>();
    }
    throw ArgumentError("type: nothing is shown by " + EnumName(type));
}

void ShowDataEffect::SetDetail(const XElement& e) {
    EffectId = GetInt(e, "EffectId");
    Offset = GetVector3(e, "Offset");
    TeamRotation = GetInt(e, "TeamRotation");
}

void ShowDataBoneEffect::SetDetail(const XElement& e) {
    EffectId = GetInt(e, "EffectId");
    BoneName = GetString(e, "BoneName");
    UseLocal = GetBool(e, "UseLocal");
    Offset = GetVector3(e, "Offset");
    Rotation = GetVector3(e, "Rotation");
    FollowTime = GetFloat(e, "FollowTime");
}

void ShowDataSlow::SetDetail(const XElement& e) {
    TimeScale = GetFloat(e, "TimeScale");
    UnscaledPlayTime = GetFloat(e, "UnscaledPlayTime");
}

void ShowDataZoom::SetDetail(const XElement& e) {
    ZoomScale = GetFloat(e, "ZoomScale");
    PlayTime = GetFloat(e, "PlayTime");
}

void ShowDataSound::SetDetail(const XElement& e) { SoundId = GetInt(e, "SoundId"); }
void ShowDataVoice::SetDetail(const XElement& e) { FileName = GetString(e, "FileName"); }

void ShowDataBattleCamera::SetDetail(const XElement& e) {
    LayerMask = ReadLayerMask(e);
    BackColor = GetColorFromHex(e, "BackColor");
    ColorTime = GetFloat(e, "ColorTime");
    EaseType = GetEnum(e, "EaseType", engine::EaseType::linear);
}

void ShowDataFaceAni::SetDetail(const XElement& e) {
    for (const XElement& eye : e.Elements("EyeData")) EyeDatas.emplace_back(eye);
}

void ShowDataSkillTimeline::SetDetail(const XElement& e) {
    FileName = GetString(e, "FileName");
    TimelineType = GetEnum<SkillDirectionInfo::SkillTimelineType>(e, "TimelineType");
    IsLeftHandCheck = GetBool(e, "IsLeftHandCheck");
    // Nested entries are read and sorted just as the outer ones are; without the element the list
    // stays empty.
    if (XElement datas = e.Element("Datas")) Datas = ReadShowList(datas);
    EyeData = ReadFaceAni(e.Element("EyeAni"));
    TargetEyeData = ReadFaceAni(e.Element("TargetEyeAni"));
}

void ShowDataScreenSprite::SetDetail(const XElement& e) {
    SpriteId = GetInt(e, "SpriteId");
    EndFlash = GetBool(e, "EndFlash");
    // SetData reads each sound's ShowTime along with its id. The sounds stay in document order, as
    // nothing sorts them here.
    for (const XElement& sound : e.Elements("Sound")) Sounds.emplace_back().SetData(sound);
}

void ShowDataCameraMoving::SetDetail(const XElement& e) {
    FixBall = GetBool(e, "FixBall");
    RotateTime = GetFloat(e, "RotateTime");
    RotateDeg = GetFloat(e, "RotateDeg");
    Height = GetFloat(e, "Height");
    Distance = GetFloat(e, "Distance");
    StartDeg = GetFloat(e, "StartDeg");
}

void ShowDataHudNameText::SetDetail(const XElement& e) {
    FontSize = GetInt(e, "FontSize");
    StartYPos = GetFloat(e, "StartYPos");
    MoveYDistance = GetFloat(e, "MoveYDistance");
    MoveYTime = GetFloat(e, "MoveYTime");
    PlayTime = GetFloat(e, "PlayTime");
    DisappearTime = GetFloat(e, "DisappearTime");
}

}  // namespace vyr
