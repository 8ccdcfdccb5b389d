// Skills for which the match stands still and the whole screen shows their units.
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Timeline.h"
#include "match/court/BattleReferees.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/ColorPlate.h"
#include "match/hud/BattleScreenManager.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/play/BattleManager.h"
#include "match/play/SkillStage.h"
#include "ui/SoundManager.h"
#include "ui/effect/EffectTextManager.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

using TimelineType = SkillDirectionInfo::SkillTimelineType;
using ShowType = SkillDirectionInfo::ShowType;

namespace {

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
    // False once the match is gone or another one has become the current instance, so that no
    // destructor brings back the interface of a match that has ended.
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
    // The body runs before the members go: pause, panel and referee come first, then _interface
    // shows the UI, and the screen lock falls last. _match is a plain reference, so it may be
    // touched only after IsThere has confirmed it.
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

// Those who were taken out of what they did.
struct StoppedTeam {
    std::vector<Ref<BattleUnit>> Units;
    ~StoppedTeam() {
        for (const Ref<BattleUnit>& unit : Units) {
            if (unit) unit->Stop(false);
        }
    }
};

// Also the name of a skeleton in the show: rotate position 3 gives "Unit_3".
std::string PlaceOf(const BattleUnit& unit) { return "Unit_" + std::to_string(unit.RotatePosition); }

// Left-handed units and the right half of the court may have shows of their own.
std::string FindShow(const std::string& name, bool isLeftHand, bool isRightCourt) {
    // From the most special to the plainest. For "a", left-handed on the right court, it tries
    // "a_L_F", "a_L" and "a_F", then returns "a" without looking it up; SkillStage finds out
    // whether that one exists.
    std::vector<std::string> names;
    if (isLeftHand && isRightCourt) names.push_back(name + "_L_F");
    if (isLeftHand) names.push_back(name + "_L");
    if (isRightCourt) names.push_back(name + "_F");
    for (const std::string& other : names) {
        if (TimelineAsset::Find(other)) return other;
    }
    return name;
}

// Entries of other types are passed over. The casts rely on Type() naming the real class of the
// entry.
void PlayShowSound(const SkillDirectionInfo::ShowData& show) {
    if (show.Type() == ShowType::Sound)
        SoundManager::PlaySfxSound(static_cast<const ShowDataSound&>(show).SoundId, false);
    else if (show.Type() == ShowType::Voice)
        SoundManager::PlayVoice(static_cast<const ShowDataVoice&>(show).FileName);
}

}  // namespace

// Both guards live in the coroutine's frame, so the interface and the numbers come back even if
// the routine is dropped halfway.
Routine BattleManager::PlaySkillSprites(const SkillSpriteInfo* skillSpriteInfo, float hitTime, bool endFlash,
                                        const std::vector<ShowDataSound>* sounds) {
    struct HiddenNumbers {  // those above the units
        explicit HiddenNumbers(BattleHudManager& manager)
            : Huds(&manager), Before(manager.IsShowDebugText()) {
            manager.SetShowDebugText(false);
        }
        // Puts back the former state instead of true, so numbers that were switched off before
        // stay off.
        ~HiddenNumbers() {
            if (Huds) Huds->SetShowDebugText(Before);
        }
        Ref<BattleHudManager> Huds;
        bool Before;
    } numbers(*hudManager);
    HiddenInterface hidden(*this);
    co_await screenManager->PlaySkillSprites(skillSpriteInfo, hitTime, endFlash, sounds);
}

// Picks the show, puts the figures on its stage and steps it once a frame until its time is up.
// unit and data must be there on entry, and data must outlive the routine because its sounds are
// read between the waits.
Routine BattleManager::PlaySkillTimeline(Ref<BattleUnit> unit, int32_t skillClassId,
                                         const ShowDataSkillTimeline* data, bool isLeftHand,
                                         uint32_t toUnitId) {
    struct CardRelease {  // the cards that are about to clash wait for this, whatever becomes of it
        Ref<BattleSkillCardShow> Cards;
        ~CardRelease() {
            if (Cards) Cards->ReleaseSkillTimeLine();
        }
    } release{skillCardShow.Get()};
    // A special attack is announced, and shown again when it comes: once is enough.
    bool isShown = !_shownSkills.emplace(unit->Id, skillClassId).second;
    // emplace reports whether the pair of unit and skill is new, so isShown is true from the
    // second time on. Only the special attack is then skipped; other skills play their show again.
    if (isShown && skillClassId > 0 && skillClassId == SpecialAttackSkillClassId()) co_return;
    TimelineType type = data->TimelineType;
    bool isTeam = type == TimelineType::UseAll || type == TimelineType::UseAllExceptLibero;
    BattleUnit* target = GetUnit(toUnitId);
    std::string name = data->FileName;
    // With the target at rotate position 4, "a" becomes "a_4", and FindShow may still turn that
    // into "a_4_F".
    if (target && (isTeam || type == TimelineType::UseTargetPosition))
        name += "_" + std::to_string(target->RotatePosition);
    name = FindShow(name, isLeftHand, GetCurrentCourtType(unit->Team) == CourtType::Right);

    // Locals go in reverse order, and the order here counts: the match resumes, the stage gives
    // the figures back, this stops the team, and the waiting cards are released last.
    StoppedTeam stopped;  // when their figures are back
    SkillStage stage(name, GetObject(), SkillTimelineData);
    if (!stage.IsThere()) co_return;  // the match just goes on
    StandingMatch standing(*this);
    // When both players have the same school, the second team takes the away colours to tell the
    // sides apart.
    bool isAway = unit->Team == 2 && Players()[0].SchoolId == Players()[1].SchoolId;
    stage.SetColor(ColorPlate::OfSchool(unit->SchoolId, isAway).Ground);
    // Asks by the plain file name, without position or side, so all variants of a show share one
    // entry for their balls.
    stage.ShowBalls(data->FileName, BallTexture, BallMatCap);
    if (IsUseTimelineText) EffectTextManager::SetSkillTimelineText(stage.Show(), skillClassId);

    auto eyesOf = [](const std::optional<ShowDataFaceAni>& eyes) { return eyes ? &*eyes : nullptr; };
    const ShowDataFaceAni* targetEyes = eyesOf(data->TargetEyeData);
    if (unit) stage.Add(*unit->UnitAnimator(), "Unit", eyesOf(data->EyeData));
    if (isTeam) {
        for (BattleUnit* mate : GetCourtTeamUnits(unit->Team)) {
            bool isLeftOut = type == TimelineType::UseAllExceptLibero && mate->Position() == Position::Li;
            // The acting unit already stands on "Unit", and the libero is left out where the type
            // says so.
            if (mate == unit.Get() || isLeftOut) continue;
            // Only the target takes the target's eyes; the other mates keep their own. A mate
            // without a skeleton in the show is not borrowed, and so not stopped afterwards
            // either.
            if (stage.Add(*mate->UnitAnimator(), PlaceOf(*mate), targetEyes, mate != target))
                stopped.Units.emplace_back(mate);
        }
    } else if (target && type != TimelineType::Normal) {
        // A show for a target unit has one skeleton called "Target"; the other types place it by
        // its position. In a Normal show the target takes no part.
        stage.Add(*target->UnitAnimator(), type == TimelineType::UseTargetUnit ? "Target" : PlaceOf(*target),
                  targetEyes);
    }

    // On real time, at the speed of the match.
    size_t next = 0;
    float passed = 0;
    for (float time = 0; stage.IsRunning(time); time += passed) {
        stage.SetTime(time, passed);
        // At most one entry starts per frame, so two with the same ShowTime start one frame apart.
        // The list has to be in order of time, since a late entry holds back those behind it.
        if (next < data->Datas.size() && data->Datas[next]->ShowTime <= time)
            PlayShowSound(*data->Datas[next++]);
        // Repeated after each SetTime, so that these objects are off in every frame, even if the
        // timeline switches them on.
        for (const char* text : {"SkillName_BG", "SkillNameText"}) {
            Object* object = IsUseTimelineText ? nullptr : stage.Show().GetObject()->Find(text);
            if (object) object->SetActive(false);
        }
        co_await NextFrame();
        // At double speed a frame of 0.02 seconds moves the show by 0.04. The first pass uses 0,
        // so the show starts at its very beginning.
        passed = Clock::RealDelta() * GetSpeedModeTimeScale();
    }
}

}  // namespace vyr
