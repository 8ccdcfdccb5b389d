// Skills for which the match stands still and the whole screen shows their units.
//
// A skill's timeline brings its own cameras and skeletons. The figures of the units stay where they are, only
// their surface follows the skeletons, and goes back to its own bones at the end, whatever ends the show.
#include "app/GameManager.h"
#include "app/SoundManager.h"
#include "core/client/QzCameraFix.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillTimeLineInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Timeline.h"
#include "match/court/BattleBloom.h"
#include "match/court/BattleReferees.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleScreenManager.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/play/BattleManager.h"
#include "ui/effect/EffectTextManager.h"
#include "ui/figure/GraphicLevelManager.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

using TimelineType = SkillDirectionInfo::SkillTimelineType;
using ShowType = SkillDirectionInfo::ShowType;

namespace {

constexpr float stageDepth = 5;  // of its cameras: over those of the court, below the interface

// While this lives, nothing lies over the court.
class HiddenInterface {
  public:
    explicit HiddenInterface(BattleManager& match) : _match(&match) {
        match.HideHuds();
        match.HideUi();
    }
    ~HiddenInterface() {
        if (IsThere()) _match->ShowUi();
    }
    HiddenInterface(const HiddenInterface&) = delete;
    bool IsThere() const { return _match && BattleManager::GetInstance() == _match.Get(); }

  private:
    Ref<BattleManager> _match;
};

// The match waits, with nobody but the figures of the skill to be seen.
class StandingMatch {
  public:
    explicit StandingMatch(BattleManager& match) : _match(match), _interface(match) {
        match.referees->HideReferee();
        match.rootPanel->SetAlpha(0);  // banners too
        match.SetPause(true);
    }
    ~StandingMatch() {
        if (!_interface.IsThere()) return;
        _match.SetPause(false);
        _match.rootPanel->SetAlpha(1);
        _match.referees->ShowReferee();
    }

  private:
    BattleManager& _match;
    ScreenLock _lock;
    HiddenInterface _interface;
};

// A figure on the bones of a skeleton of the stage.
class BorrowedFigure {
  public:
    BorrowedFigure(BattleUnit& unit, const Object& root, bool isStopped)
        : _unit(&unit), _isStopped(isStopped) {
        UnitAnimator& figure = *unit.UnitAnimator();
        _ani = figure.LastPlayAni();
        const Animator& animator = *figure.Animator();
        if (animator.IsPlaying(ToLower(EnumName(_ani)))) _part = animator.Part();
        _bones = figure.SkinnedMeshRenderer()->Bones();
        figure.eyeLock = true;
        figure.PlayAni(UnitAniType::Wait);
        figure.SkinnedMeshRenderer()->ChangeBones(root);
        figure.SetLayer(CameraLayer::BattleSkill);
    }
    ~BorrowedFigure() {
        if (!_unit || !_unit->UnitAnimator()) return;
        UnitAnimator& figure = *_unit->UnitAnimator();
        figure.SkinnedMeshRenderer()->SetBones(std::move(_bones));
        figure.SetLayer(CameraLayer::BattleUnit);
        figure.PlayAni(_ani, _part);
        figure.eyeLock = false;
        if (_isStopped) _unit->Stop(false);
    }
    BorrowedFigure(const BorrowedFigure&) = delete;

    void SetEyes(const std::optional<ShowDataFaceAni>& eyes) {
        _hasEyes = eyes && !eyes->EyeDatas.empty();
        if (_hasEyes)
            _unit->UnitAnimator()->SetCustomEyeData(UnitModelInfo::EyeWrapData(eyes->EyeDatas));
        else
            _unit->UnitAnimator()->InitEye();
    }
    void MoveEyes(float seconds) {
        if (_hasEyes && _unit) _unit->UnitAnimator()->UpdateEye(seconds);
    }

  private:
    Ref<BattleUnit> _unit;
    bool _isStopped, _hasEyes = false;
    std::vector<Ref<Object>> _bones;
    UnitAniType _ani{};
    float _part = 0;
};

// The stage, with the figures on it.
struct SkillStage {
    Ref<Timeline> Show;
    std::vector<std::unique_ptr<BorrowedFigure>> Figures;

    explicit SkillStage(Timeline* show) : Show(show) {}
    SkillStage(const SkillStage&) = delete;
    ~SkillStage() {
        Figures.clear();
        if (Show) Show->GetObject()->Destroy();
    }
    BorrowedFigure* Add(BattleUnit* unit, const std::string& root, bool isStopped = false) {
        Object* bones = unit ? Show->GetObject()->FindPath(root) : nullptr;
        if (!bones) return nullptr;
        return Figures.emplace_back(std::make_unique<BorrowedFigure>(*unit, *bones, isStopped)).get();
    }
};

std::string PlaceOf(const BattleUnit& unit) { return "Unit_" + std::to_string(unit.RotatePosition); }

// Left-handed units and the right half of the court may have shows of their own.
std::string FindShow(const std::string& name, bool isLeftHand, bool isRightCourt) {
    std::vector<std::string> names;
    if (isLeftHand && isRightCourt) names.push_back(name + "_L_F");
    if (isLeftHand) names.push_back(name + "_L");
    if (isRightCourt) names.push_back(name + "_F");
    for (const std::string& other : names) {
        if (TimelineAsset::Find(other)) return other;
    }
    return name;
}

void ShowBalls(const Object& stage, const std::string& fileName, const BattleCourt& court) {
    const auto* timeline = InfoManager::SkillTimeLineInfo().SkillTimeLineDatas.Find(ToLower(fileName));
    if (!timeline || !court.BallTexture) return;
    for (const auto& ball : timeline->BallDatas) {
        const Object* bone = stage.FindPath(ball.BoneName);
        auto* renderer = bone ? bone->GetComponent<MeshRenderer>() : nullptr;
        if (!renderer) {
            Log::Error("SkillTimeLineInfo Error : " + fileName +
                       (bone ? ", no renderer BoneName : " : ", Can not found BoneName : ") + ball.BoneName);
            continue;
        }
        renderer->OwnMaterial().SetTexture("_MainTex", court.BallTexture);
        renderer->OwnMaterial().SetTexture("_CapTex", court.BallMatCap);
    }
}

void PlayShowSound(const SkillDirectionInfo::ShowData& show) {
    if (show.Type() == ShowType::Sound)
        SoundManager::PlaySfxSound(static_cast<const ShowDataSound&>(show).SoundId, false);
    else if (show.Type() == ShowType::Voice)
        SoundManager::PlayVoice(static_cast<const ShowDataVoice&>(show).FileName);
}

}  // namespace

Routine BattleManager::PlaySkillSprites(const SkillSpriteInfo* skillSpriteInfo, float hitTime, bool endFlash,
                                        const std::vector<ShowDataSound>* sounds) {
    struct HiddenNumbers {  // those above the units
        explicit HiddenNumbers(BattleHudManager& manager)
            : Huds(&manager), Before(manager.IsShowDebugText()) {
            manager.SetShowDebugText(false);
        }
        ~HiddenNumbers() {
            if (Huds) Huds->SetShowDebugText(Before);
        }
        Ref<BattleHudManager> Huds;
        bool Before;
    } numbers(*hudManager);
    HiddenInterface hidden(*this);
    co_await screenManager->PlaySkillSprites(skillSpriteInfo, hitTime, endFlash, sounds);
}

Routine BattleManager::PlaySkillTimeline(Ref<BattleUnit> unit, int32_t skillClassId,
                                         const ShowDataSkillTimeline* data, bool isLeftHand,
                                         uint32_t toUnitId) {
    struct CardRelease {  // the cards that are about to clash wait for this, whatever becomes of it
        Ref<BattleSkillCardShow> Cards;
        ~CardRelease() {
            if (Cards) Cards->ReleaseSkillTimeLine();
        }
    } release{skillCardShow.Get()};
    TimelineType type = data->TimelineType;
    bool isTeam = type == TimelineType::UseAll || type == TimelineType::UseAllExceptLibero;
    BattleUnit* target = GetUnit(toUnitId);
    std::string name = data->FileName;
    if (target && (isTeam || type == TimelineType::UseTargetPosition))
        name += "_" + std::to_string(target->RotatePosition);
    name = FindShow(name, isLeftHand, GetCurrentCourtType(unit->Team) == CourtType::Right);

    // Without a show the match just goes on.
    SkillStage stage(MakeStage(name, GetObject()));
    if (!stage.Show) {
        Log::Once(LogLevel::Warning, "There is no show " + name);
        co_return;
    }
    StandingMatch standing(*this);
    Object& top = *stage.Show->GetObject();
    bool isBright = GraphicLevelManager::CanUseGraphicContent(GraphicContentType::BattleBloom);
    for (Camera* camera : top.GetComponentsInChildren<Camera>(true)) {
        camera->Depth = stageDepth;
        if (isBright) camera->Effect = BattleBloom(SkillTimelineData);
        camera->GetObject()->AddComponent<QzCameraFix>();
    }
    ShowBalls(top, data->FileName, *this);
    if (IsUseTimelineText) EffectTextManager::SetSkillTimelineText(*stage.Show, skillClassId);
    stage.Show->IsManual = true;

    if (BorrowedFigure* figure = stage.Add(unit, "Unit")) figure->SetEyes(data->EyeData);
    if (isTeam) {
        for (BattleUnit* mate : GetCourtTeamUnits(unit->Team)) {
            bool isLeftOut = type == TimelineType::UseAllExceptLibero && mate->Position() == Position::Li;
            if (mate == unit.Get() || isLeftOut) continue;
            BorrowedFigure* figure = stage.Add(mate, PlaceOf(*mate), true);
            if (figure && mate == target) figure->SetEyes(data->TargetEyeData);
        }
    } else if (target && type != TimelineType::Normal) {
        BorrowedFigure* figure =
            stage.Add(target, type == TimelineType::UseTargetUnit ? "Target" : PlaceOf(*target));
        if (figure) figure->SetEyes(data->TargetEyeData);
    }

    // On real time, at the speed of the match.
    size_t next = 0;
    float passed = 0;
    for (float time = 0; stage.Show && time < stage.Show->Duration(); time += passed) {
        stage.Show->SetTime(time);
        stage.Show->Evaluate();
        if (next < data->Datas.size() && data->Datas[next]->ShowTime <= time)
            PlayShowSound(*data->Datas[next++]);
        for (const auto& figure : stage.Figures) figure->MoveEyes(passed);
        for (const char* text : {"SkillName_BG", "SkillNameText"}) {
            Object* object = IsUseTimelineText ? nullptr : top.Find(text);
            if (object) object->SetActive(false);
        }
        co_await NextFrame();
        passed = Clock::RealDelta() * GetSpeedModeTimeScale();
    }
}

}  // namespace vyr
