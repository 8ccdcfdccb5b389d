// How a unit shows its skills: an animation, and a list of effects, sounds, camera moves and more that follow
// in time.
#include "app/GameManager.h"
#include "core/client/ToGlm.h"
#include "core/common/Log.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillSpriteInfo.h"
#include "data/tables/SkillVoiceInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/world/ParticleEffect.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleUnit.h"
#include "match/court/BattleUnitBoneEffect.h"
#include "match/rules/VyrBattleFunc.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

using ShowType = SkillDirectionInfo::ShowType;

// The cast is unchecked: the caller must have looked at Type() first, as the switch below does.
template <class T>
static const T& As(const SkillDirectionInfo::ShowData& show) {
    return static_cast<const T&>(show);
}

// ---- To start one ----

RoutineHandle BattleUnit::PlaySkillDirection(const SkillInfo* skillInfo, const SkillDirectionInfo& data) {
    const auto* special = skillInfo && skillInfo->Type == SkillInfo::SkillType::Special
                              ? skillInfo->GetData<SkillInfo::DataSpecial>()
                              : nullptr;
    if (special && std::ranges::count(special->PossibleTypes, SkillInfo::SkillType::Assist)) Stop(false);
    // The figure keeps the animation it has. Its type is passed on only to look up when and where
    // the ball is hit.
    return PlaySkillDirection(_unitAnimator->LastPlayAni(), skillInfo, data, 0, false);
}

RoutineHandle BattleUnit::PlaySkillDirection(UnitAniType aniType, const SkillInfo* skillInfo,
                                             const SkillDirectionInfo& data) {
    return PlaySkillDirection(aniType, skillInfo, data, 0, true);
}

RoutineHandle BattleUnit::PlaySkillDirection(UnitAniType aniType, const SkillInfo* skillInfo,
                                             const SkillDirectionInfo& data, uint32_t nextBallUnitId,
                                             bool useAni) {
    // Runs even if the unit turns out to be inactive and no new show starts.
    StopSkill();
    if (_move->IsRandomMoving()) {
        // Only idle steps are given up; a move with a purpose goes on beneath the show. The
        // waiting animation keeps the figure from running on the spot.
        _move->Stop();
        if (IsShownRunning()) PlayAni(UnitAniType::Wait);
    }
    if (!IsActive()) {
        if (GameManager::IsDebug()) Log::Info("BattleUnit Active Off (PlaySkillDirection)");
        return {};
    }
    // The routine keeps pointers to the skill and the data, so both must outlive it.
    StartRoutine(_coPlaySkill, CoPlaySkillDirection(aniType, skillInfo, &data, nextBallUnitId, useAni));
    return _coPlaySkill;
}

// Decides on the parts that take over the screen: in a real match between players they come for
// both sides, otherwise for the player's own units.
bool BattleUnit::IsShowUnit() const { return _manager->UseShow && (_manager->IsRealPvp || IsMyUnit); }

// ---- The show ----

BattleUnit::Hit BattleUnit::GetHit(UnitAniType aniType, const SkillDirectionInfo& data) const {
    // A time and place in the show's own data go before those of the common animation. With
    // neither, the hit has its default values.
    if (data.TimePosition) return {data.TimePosition->Time, ToGlm(data.TimePosition->Pos)};
    const CommonAniInfo::AniData* common = GetCommonAniData(aniType);
    return common ? Hit{common->HitTime, ToGlm(common->HitPos)} : Hit{};
}

void BattleUnit::PlayDirectionAni(UnitAniType aniType, const SkillDirectionInfo& data) {
    if (data.AniName.empty()) {
        // The same animation already runs, so it is not started over and its speed is left alone.
        if (_unitAnimator->LastPlayAni() == aniType) return;
        _unitAnimator->ResetCustomAni(aniType);
        _unitAnimator->SetAniSpeed(data.AniSpeed);
        PlayAni(aniType);
    } else if (data.CustomShow == SkillDirectionInfo::CustomShowType::None) {
        // A serve keeps its own slot, while other types share the custom one.
        UnitAniType slot = aniType == UnitAniType::Serve ? UnitAniType::Serve : UnitAniType::Custom;
        _unitAnimator->SetCustomAni(slot, data.AniName);
        Hit hit = GetHit(aniType, data);
        // The hit time is in seconds of the show, the touch in those of the clip. At speed 1.5 a
        // hit after 0.4 s lies 0.6 s into the clip.
        _unitAnimator->SetTouch(slot, hit.Time * data.AniSpeed, hit.Offset);
        _unitAnimator->SetAniSpeed(data.AniSpeed);
        PlayAni(slot);
    }
}

namespace {

// Whatever a show has hidden of the court is to be seen again, however it ends.
struct HiddenCourt {
    // Empty until the show uses the court's camera or comes to the end of a list that has entries;
    // before that there is nothing to put back.
    Ref<BattleCourt> Court;
    ~HiddenCourt() {
        if (Court) Court->BattleCameraResetDefaultLayer();
    }
};

}  // namespace

// Works through the list with a single clock, in the order given. Entries must be sorted by
// ShowTime: one at 0.3 s behind one at 0.5 s starts together with it. The clock stands still while
// a timeline or sprites are awaited, so what stands at 1.4 s after a timeline at 1.0 s comes 0.4 s
// after that timeline has ended.
Routine BattleUnit::CoPlaySkillDirection(UnitAniType aniType, const SkillInfo* skill,
                                         const SkillDirectionInfo* data, uint32_t nextBallUnitId,
                                         bool useAni) {
    if (useAni) PlayDirectionAni(aniType, *data);
    HiddenCourt hidden;
    float time = 0;
    for (const auto& show : data->ShowDatas) {
        while (time < show->ShowTime) {
            co_await NextFrame();
            // Real time scaled by the speed mode alone: the scale given to StartBulletTime does
            // not enter here, and a pause holds the list back.
            if (!_manager->IsPause) time += Clock::RealDelta() * _manager->GetSpeedModeTimeScale();
        }
        switch (show->Type()) {
            case ShowType::Effect: PlayShowData(As<ShowDataEffect>(*show)); break;
            // Not awaited, so the list goes on while the effect follows its bone.
            case ShowType::BoneEffect: StartRoutine(CoPlayBoneEffect(&As<ShowDataBoneEffect>(*show))); break;
            case ShowType::Slow: {
                const auto& slow = As<ShowDataSlow>(*show);
                _manager->StartBulletTime(Id, slow.TimeScale, slow.UnscaledPlayTime);
                break;
            }
            case ShowType::Zoom: {
                const auto& zoom = As<ShowDataZoom>(*show);
                _manager->BattleCameraZoom(zoom.ZoomScale, zoom.PlayTime);
                break;
            }
            case ShowType::Sound:
                if (_manager->UseShow) _manager->PlaySound(As<ShowDataSound>(*show).SoundId);
                break;
            case ShowType::Voice:
                if (_manager->UseVoice) SoundManager::PlayVoice(As<ShowDataVoice>(*show).FileName);
                break;
            case ShowType::BattleCamera:
                // Set before the camera starts, so that stopping the routine at any later point
                // restores the layers.
                hidden.Court = _manager;
                _manager->BattleCameraShow(As<ShowDataBattleCamera>(*show),
                                           _manager->GetSpeedModeTimeScale());
                break;
            case ShowType::SkillTimeline:
                // Where it is not shown, the list goes straight on, without the wait.
                if (IsShowUnit())
                    co_await CoPlaySkillTimeline(&As<ShowDataSkillTimeline>(*show), nextBallUnitId, skill);
                break;
            case ShowType::ScreenSprite:
                if (IsShowUnit()) {
                    const auto& sprite = As<ShowDataScreenSprite>(*show);
                    const SkillSpriteInfo* info = InfoManager::SkillSpriteInfos().At(sprite.SpriteId);
                    // The hit time goes along, taken from the same source as the animation's
                    // touch.
                    co_await _manager->PlaySkillSprites(info, GetHit(aniType, *data).Time, sprite.EndFlash,
                                                        &sprite.Sounds);
                }
                break;
            case ShowType::CameraMoving:
                if (IsShowUnit()) PlayCameraMoving(As<ShowDataCameraMoving>(*show), aniType, *data);
                break;
            case ShowType::EyeAni:
                _unitAnimator->SetCustomEyeData(
                    UnitModelInfo::EyeWrapData(As<ShowDataFaceAni>(*show).EyeDatas));
                break;
            case ShowType::HudNameText:
                if (skill) _manager->BattleHudSkillNameText(*this, *skill, As<ShowDataHudNameText>(*show));
                break;
            case ShowType::None: break;
        }
    }
    // Waits for the camera even if the list had no camera entry of its own, and then has the
    // layers restored in every case. The animation speed is reset only after this, so the show's
    // speed lasts until the camera is done.
    if (!data->ShowDatas.empty()) {
        while (_manager->IsBattleCameraPlayingSkillDirection()) co_await NextFrame();
        hidden.Court = _manager;
    }
    _unitAnimator->ResetAniSpeed();
}

// Turned with the unit, and the other way round on the other side.
void BattleUnit::PlayShowData(const ShowDataEffect& show) {
    const Object& figure = *_unitAnimator->GetObject();
    glm::vec3 angles = figure.Angles();
    angles.y += static_cast<float>(show.TeamRotation) * SideSign();
    _manager->PlayEffect(show.EffectId, figure.ToWorld(ToGlm(show.Offset)), angles);
}

Routine BattleUnit::CoPlayBoneEffect(const ShowDataBoneEffect* show) {
    ParticleEffect* made = VyrEffectManager::GetEffect(show->EffectId);
    if (!made) co_return;
    struct Effect {  // gone with the routine, however that ends
        Ref<ParticleEffect> Particles;
        ~Effect() {
            if (Particles) Particles->Off();
        }
    } effect{made};
    Ref<Object> bone = _unitAnimator->GetBone(show->BoneName);
    // Without the named bone the effect follows the figure as a whole.
    if (!bone) bone = _unitAnimator->GetObject();
    effect.Particles->Play();
    _manager->PlayEffectSound(show->EffectId);
    // With a FollowTime of 0 the body is skipped and the effect goes off at once. Otherwise it is
    // placed before the first wait, so it does not appear elsewhere for a frame.
    for (float time = 0; time < show->FollowTime;
         time += Clock::RealDelta() * _manager->GetSpeedModeTimeScale()) {
        PlaceAtBone(*effect.Particles->GetObject(), *bone, show->UseLocal, show->Offset, show->Rotation);
        co_await NextFrame();
    }
}

void BattleUnit::PlayCameraMoving(const ShowDataCameraMoving& show, UnitAniType aniType,
                                  const SkillDirectionInfo& data) {
    // The ball is put at the point of the hit before the camera starts to turn, so that the two
    // agree in the picture.
    if (show.FixBall && _manager->Ball())
        _manager->Ball()->SetBallPosition(ScenePosition() + GetWorldOffset(GetHit(aniType, data).Offset));
    _manager->RotateCameraPlay(*_unitAnimator, show);
}

// ---- The part that takes over the whole screen ----

Routine BattleUnit::CoPlaySkillTimeline(const ShowDataSkillTimeline* show, uint32_t toUnitId,
                                        const SkillInfo* skill) {
    // Remembered here and put back after the timeline, which runs with the normal outline.
    UnitOutlineType outline = _unitAnimator->CurrentOutlineType();
    _unitAnimator->SetOutline(UnitOutlineType::Normal);
    // If the ball goes on to another unit, that unit's hand decides whether the left-handed form
    // is used. The lookup may find nobody, hence the check below.
    const BattleUnit* handUnit = toUnitId != 0 ? _manager->GetUnit(toUnitId) : this;
    bool isLeftHand = show->IsLeftHandCheck && handUnit && handUnit->Hand() == HandType::Left;
    co_await _manager->PlaySkillTimeline(this, skill ? skill->ClassId : 0, show, isLeftHand, toUnitId);
    if (skill) ShowBuffEffectsAgain(*skill);
    _unitAnimator->SetOutline(outline);
}

// The team has been elsewhere meanwhile, so the effects of the buffs that it got by the skill are gone.
void BattleUnit::ShowBuffEffectsAgain(const SkillInfo& skill) {
    // Compared by class, so a buff of the same class that came from elsewhere is started again as
    // well.
    auto isOfSkill = [&](const BattleUnitBuffManager::BuffData& buff) {
        return std::ranges::any_of(skill.BuffDatas,
                                   [&](const auto& data) { return data.BuffClassId == buff.BuffClassId; });
    };
    for (BattleUnit* mate : _manager->GetTeamUnits(Team)) {
        // Units beyond the court positions are passed over.
        if (mate->RotatePosition > VyrBattleFunc::MaxCourtUnit) continue;
        for (const auto& [id, buff] : mate->BuffManager().Buffs) {
            if (!buff.BoneEffect || !isOfSkill(buff)) continue;
            // Play has to come first: UpdateEffectPosition does nothing while no effect is
            // playing.
            buff.BoneEffect->Play();
            buff.BoneEffect->UpdateEffectPosition();
        }
    }
}

// ---- Voices ----

void BattleUnit::PlayCommonVoice(SkillInfo::SkillType skillType, const SkillDirectionInfo* skillDirection) {
    // A show with a voice of its own leaves out the common one, so that the two do not overlap.
    if (!_manager->UseVoice || (skillDirection && skillDirection->HasVoice)) return;
    const SkillVoiceInfo* info = InfoManager::SkillVoiceInfos().Find(UnitInfo->GroupId);
    const SkillVoiceInfo::VoiceData* voice = info ? info->Voices.Find(skillType) : nullptr;
    // With draws from 0 to 99, a PlayPercent of 30 lets 0 to 29 through; 0 silences the voice and
    // 100 lets each draw pass. The list must not be empty, as a name is picked by its size next.
    if (!voice || QzRandom::Next(100) >= voice->PlayPercent || voice->VoiceNames.empty()) return;
    SoundManager::PlayVoice(voice->VoiceNames[Random::Below(static_cast<int>(voice->VoiceNames.size()))]);
}

}  // namespace vyr
