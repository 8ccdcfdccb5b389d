// How a skill is staged in a match: the clip, the touch of the ball, and a list of things shown in time.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/EaseType.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/EyeData.h"

namespace vyr {

class SkillDirectionInfo : public CommonInfo {
  public:
    CLASS_ENUM(CustomShowType, int32_t, None, QuickAttack, FreakAttack, MovingAttack)
    CLASS_ENUM(ShowType, int32_t, None, Effect, BoneEffect, Slow, Zoom, Sound, Voice, BattleCamera,
               SkillTimeline, ScreenSprite, CameraMoving, EyeAni, HudNameText)
    CLASS_ENUM(SkillTimelineType, int32_t, Normal, UseAll, UseAllExceptLibero, UseTargetUnit,
               UseTargetPosition)

    // One thing that is shown; its element is named by its type. The kinds follow below.
    struct ShowData {
        virtual ~ShowData() = default;
        virtual ShowType Type() const = 0;
        virtual void SetDetail(const XElement& e) = 0;
        void SetData(const XElement& e);
        static std::unique_ptr<ShowData> MakeData(ShowType type);

        float ShowTime = 0;  // seconds after the start
    };
    using ShowList = std::vector<std::unique_ptr<const ShowData>>;  // in the order of their time

    struct StartPositionData {
        Vec3 Pos;  // where the server steps back to, from the unit's place
    };
    struct TimePositionData {
        float Time = 0;  // seconds until the ball is touched, at the speed of the clip
        Vec3 Pos;
    };
    struct StayData {
        float Time = 0;  // seconds that the ball hovers on its next flight
        int32_t EffectId = 0;
    };

    std::string AniName;  // empty: the usual clip
    float AniSpeed = 0;
    bool HitBlink = false;
    int32_t GroundEffectId = 0;
    int32_t TrailId = 0;
    CustomShowType CustomShow{};
    std::optional<StartPositionData> StartPosition;
    std::optional<TimePositionData> TimePosition;  // none: the common one of the animation
    std::optional<StayData> Stay;
    ShowList ShowDatas;
    bool HasVoice = false;  // so the common voices of skills keep silent

  protected:
    void SetData(const XElement& e) override;
};

template <SkillDirectionInfo::ShowType Kind>
struct ShowDataOf : SkillDirectionInfo::ShowData {
    SkillDirectionInfo::ShowType Type() const final { return Kind; }
};

struct ShowDataEffect : ShowDataOf<SkillDirectionInfo::ShowType::Effect> {
    int32_t EffectId = 0;
    Vec3 Offset;               // in the unit's axes
    int32_t TeamRotation = 0;  // degrees; the other way round for the team on the right
    void SetDetail(const XElement& e) override;
};

struct ShowDataBoneEffect : ShowDataOf<SkillDirectionInfo::ShowType::BoneEffect> {
    int32_t EffectId = 0;
    std::string BoneName;
    bool UseLocal = false;
    Vec3 Offset;
    Vec3 Rotation;  // degrees
    float FollowTime = 0;
    void SetDetail(const XElement& e) override;
};

struct ShowDataSlow : ShowDataOf<SkillDirectionInfo::ShowType::Slow> {
    float TimeScale = 0;
    float UnscaledPlayTime = 0;
    void SetDetail(const XElement& e) override;
};

struct ShowDataZoom : ShowDataOf<SkillDirectionInfo::ShowType::Zoom> {
    float ZoomScale = 0;
    float PlayTime = 0;
    void SetDetail(const XElement& e) override;
};

struct ShowDataSound : ShowDataOf<SkillDirectionInfo::ShowType::Sound> {
    int32_t SoundId = 0;
    void SetDetail(const XElement& e) override;
};

struct ShowDataVoice : ShowDataOf<SkillDirectionInfo::ShowType::Voice> {
    std::string FileName;
    void SetDetail(const XElement& e) override;
};

struct ShowDataBattleCamera : ShowDataOf<SkillDirectionInfo::ShowType::BattleCamera> {
    uint32_t LayerMask = 0;  // a bit for each CameraLayer that stays visible
    Color32 BackColor;
    float ColorTime = 0;
    engine::EaseType EaseType{};
    void SetDetail(const XElement& e) override;
};

struct ShowDataFaceAni : ShowDataOf<SkillDirectionInfo::ShowType::EyeAni> {
    std::vector<EyeData> EyeDatas;
    void SetDetail(const XElement& e) override;
};

struct ShowDataSkillTimeline : ShowDataOf<SkillDirectionInfo::ShowType::SkillTimeline> {
    std::string FileName;
    SkillDirectionInfo::SkillTimelineType TimelineType{};  // which other units move with it
    bool IsLeftHandCheck = false;                          // a left-handed unit has a timeline of its own
    SkillDirectionInfo::ShowList Datas;                    // shown while it plays
    std::optional<ShowDataFaceAni> EyeData;                // of the acting unit
    std::optional<ShowDataFaceAni> TargetEyeData;          // of the other one
    void SetDetail(const XElement& e) override;
};

struct ShowDataScreenSprite : ShowDataOf<SkillDirectionInfo::ShowType::ScreenSprite> {
    int32_t SpriteId = 0;
    bool EndFlash = false;
    std::vector<ShowDataSound> Sounds;
    void SetDetail(const XElement& e) override;
};

// The match waits while a camera circles the unit.
struct ShowDataCameraMoving : ShowDataOf<SkillDirectionInfo::ShowType::CameraMoving> {
    bool FixBall = false;
    float RotateTime = 0;
    float RotateDeg = 0;
    float Height = 0;
    float Distance = 0;
    float StartDeg = 0;
    void SetDetail(const XElement& e) override;
};

struct ShowDataHudNameText : ShowDataOf<SkillDirectionInfo::ShowType::HudNameText> {
    int32_t FontSize = 0;
    float StartYPos = 0;
    float MoveYDistance = 0;
    float MoveYTime = 0;
    float PlayTime = 0;       // seconds in all
    float DisappearTime = 0;  // from then on it fades
    void SetDetail(const XElement& e) override;
};

}  // namespace vyr
