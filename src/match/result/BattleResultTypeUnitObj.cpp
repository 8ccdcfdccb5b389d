/*
 * Shows one member of the squad as a full figure with name, records, experience and the mark of
 * the best. Set comes first and stores the unit that the later steps rely on. For an entrance,
 * RunIn places the figure outside and hides its details, then Slide turns it to the viewer and
 * fades them in. CountExp counts up the gain and calls ShowLevelUp for a new level. A cheer
 * routine runs for the best until RefreshMvp or MakeSad stops it.
 */
#include "match/result/BattleResultTypeUnitObj.h"

#include "client/rules/BattleForm.h"
#include "client/rules/ContentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/FigureShape.h"
#include "engine/world/ParticleEffect.h"
#include "match/result/RecordKinds.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/icon/CommonUnitObj.h"
#include "ui/stat/CommonUnitStatUp.h"

COMPONENT(vyr::BattleResultTypeUnitObj)

namespace vyr {

namespace {

constexpr float Away = 1200;                         // where they run in from
constexpr float ToViewer = 180;                      // the angle at which a figure looks out of the picture
constexpr float NameHeight = 66, RecordHeight = 31;  // of a line
constexpr float CheerSeconds = 3;
constexpr uint8_t UsualCondition = 2;

}  // namespace

void BattleResultTypeUnitObj::OnWake() {
    // The level label is the one inside unitObj, so the counting changes the level beside the
    // name.
    _exp.Init({InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId), ConstantInfo::Unit.MaxLevel,
               unitObj->levelLabel.Get(), expProgressBar.Get(), plusExpLabel.Get()});
}

vyr::UnitAnimator* BattleResultTypeUnitObj::Figure() const { return unitObj->unitAnimator->UnitAnimator(); }

// ---- Whom it shows ----

void BattleResultTypeUnitObj::Set(const ResultMember& member, int32_t schoolId, BattleType type) {
    Unit = member.Unit;
    SetActive(Unit != nullptr);
    if (!Unit) return;
    unitObj->Init(0, nullptr);
    unitObj->Set(Unit, schoolId, type, nullptr, 0, 0);
    // The moves are chosen here, so the figure must not pick its own.
    unitObj->unitAnimator->isRandomAni = false;
    // Slide plays the Custom move, so it has to be assigned before then.
    Figure()->SetCustomAni(UnitAniType::Custom, "win_dive");
    if (member.IsFitForStage && BattleForm::GetCondition(type, Unit->Id(), schoolId) < UsualCondition)
        unitObj->SetCondition(UsualCondition);
    _exp.Set(Unit->TotalExp, member.GainedExp, type);
    // Clears the records of an earlier member. With no record every count is 0, so the empty list
    // is never read.
    SetRecord(nullptr, {});
    RefreshMvp(member.IsMvp);
}

void BattleResultTypeUnitObj::ShowExp(bool isShown) { obj->SetActive(isShown); }

// Also used by the bench icon. A count that equals best stands out, but a best of 0 never does: 3
// of 3 is green, 2 of 3 white. For faults the highest count is the worst, so it gets the other
// colour and a white edge.
void BattleResultTypeUnitObj::ShowRecord(Label& label, int32_t kind, int32_t count, int32_t best) {
    constexpr Color bestColor = Color::Hex(0x51FF00), worstColor = Color::Hex(0xF15395);
    bool isFault = RecordKinds[size_t(kind)] == BattleRecordDataType::Fault,
         isBest = best != 0 && count == best;
    label.SetText(FormatText("{0}: {1}", ContentRules::GetRecordTypeName(RecordKinds[size_t(kind)]), count));
    label.SetColor(!isBest ? Color{1, 1, 1} : isFault ? worstColor : bestColor);
    label.SetEffectColor(!isFault ? Color::Hex(0x0C1833) : isBest ? Color{1, 1, 1} : Color::Hex(0x56607A));
}

// What it never did is left out: the others stand on one another from below.
void BattleResultTypeUnitObj::SetRecord(const VyrBattleUnitRecord* record,
                                        const std::vector<uint16_t>& best) {
    float height = 0;
    // Goes from the last kind to the first, as height grows upwards. With counts 4, 0 and 2 for
    // three kinds, the third lies at 0, the first at 31, and the ground becomes 66 + 62 = 128
    // high.
    for (int kind = recordLabels.Count() - 1; kind >= 0; kind--) {
        int32_t count = record ? record->GetCount(RecordKinds[size_t(kind)]) : 0;
        recordLabels[kind].SetActive(count > 0);
        if (count == 0) continue;
        ShowRecord(recordLabels[kind], kind, count, best[size_t(kind)]);
        recordLabels[kind].GetObject()->SetLocalPosition({0, height, 0});
        height += RecordHeight;
    }
    unitObj->infoBgSprite->SetHeight(NameHeight + height);
}

void BattleResultTypeUnitObj::RefreshMvp(bool isMvp) {
    mvpSprite->SetActive(isMvp);
    mvpFrame->SetActive(isMvp);
    // Stopped before any new start, so that repeated calls never leave two cheers running.
    _coCheer.Stop();
    if (!isMvp) return;
    CommonEffect::PlayAt(_mvp, mvpSprite->GetObject(), UIEffect::UIBattleResultMvp);
    StartRoutine(_coCheer, CoCheer());
}

// Has no end of its own; it lasts until _coCheer is stopped. The first cheer comes after three
// seconds, not at once.
Routine BattleResultTypeUnitObj::CoCheer() {
    for (;;) {
        co_await Seconds(CheerSeconds);
        if (Figure()) Figure()->PlayAni(UnitAniType::EmoteNice);
    }
}

// way must be 0 to 5, as it indexes Faces unchecked. The moves count from 1: way 2 plays lose_3
// with the amazed face.
void BattleResultTypeUnitObj::MakeSad(int way) {
    constexpr Mood Faces[] = {Mood::Sad, Mood::Sad, Mood::Amazed, Mood::Sad, Mood::Eager, Mood::Calm};
    // A cheer still running would break into the sad pose.
    _coCheer.Stop();
    Figure()->SetShowHealthEffect(false);
    unitObj->unitAnimator->Act("lose_" + std::to_string(way + 1), Faces[way]);
}

// ---- How it comes in ----

void BattleResultTypeUnitObj::SetInfoAlpha(float alpha) {
    for (Widget* part : unitObj->infoObj->GetComponentsInChildren<Widget>()) part->SetAlpha(alpha);
    for (Widget* part : std::initializer_list<Widget*>{bgSprite, mvpFrame, obj, recordObj, mvpSprite})
        part->SetAlpha(alpha);
}

void BattleResultTypeUnitObj::Turn(float degrees) { unitObj->unitAnimator->RelativeRotation.y = degrees; }

// side gives the direction: -1 starts 1200 below the place's x and turns the figure to 180 - 70 =
// 110 degrees, 1 starts 1200 above it and turns it to 250.
void BattleResultTypeUnitObj::RunIn(float side, float delay) {
    SetInfoAlpha(0);
    Object* holder = unitObj->unitAnimatorObj;
    // Read before the holder is moved, since the run ends at this x.
    glm::vec3 place = holder->LocalPosition();
    holder->SetLocalPosition(place + glm::vec3(side * Away, 0, 0));
    TweenX(holder, place.x, 2).Delay(delay).Ease(EaseType::easeOutCubic).RealTime();
    Turn(ToViewer + side * 70);
    Figure()->SetShowHealthEffect(false);
    Figure()->PlayAni(UnitAniType::Run);
}

// At the feet, wherever they are now.
void BattleResultTypeUnitObj::ShowSmoke() {
    // Made once, as a child of the figure's holder, so that it moves along with the run.
    if (!_smoke) {
        Widget* feet = Object::Create("feet", unitObj->unitAnimatorObj)->AddComponent<Widget>();
        feet->SetSize(180, 60);
        feet->GetObject()->SetLocalPosition({0, -140, 0});
        feet->GetObject()->SetLayer(GetObject()->Layer());
        _smoke = CommonEffect::Make(feet->GetObject(), UIEffect::UiBattleResultSlidingSmoke);
    }
    _smoke->Play();
}

void BattleResultTypeUnitObj::Slide(float delay) {
    Figure()->PlayAni(UnitAniType::Custom);
    ShowSmoke();
    float angle = unitObj->unitAnimator->RelativeRotation.y;
    TweenValue(unitObj->GetObject(), angle, ToViewer, 0.5f, [this](float degrees) { Turn(degrees); })
        .Delay(delay + 0.8f)
        .RealTime();
    TweenValue(GetObject(), 0, 1, 0.4f, [this](float alpha) { SetInfoAlpha(alpha); })
        .Delay(0.9f)
        .RealTime()
        .Then([this] { Figure()->SetShowHealthEffect(true); });
}

// ---- What it has gained ----

void BattleResultTypeUnitObj::CountExp() { _exp.CountUp(Bound(this, &BattleResultTypeUnitObj::ShowLevelUp)); }

void BattleResultTypeUnitObj::ShowLevelUp(int32_t before, int32_t after) {
    levelUpSprite->On();
    // Fills _levelUp, which the next lines read.
    CommonEffect::PlayAt(_levelUp, unitObj->unitAnimator->GetObject(), UIEffect::UiLobbyCharacterLVUp);
    // It is made for a figure that fills the screen.
    if (_levelUp->Effect()) _levelUp->Effect()->Stretch = glm::vec2(0.4f);
    // Without stats to show, the records and signs stay where they are.
    if (!_hasStatUp) return;
    CommonUnitStatUp* statUp = CommonUnitStatUp::Make(GetObject(), {0, 142, 0});
    statUp->GetObject()->SetLocalScale({0.75f, 0.75f, 1});
    statUp->Room = 392;  // all stats at once end above the name
    statUp->Set(*Unit, before, after);
    MakeWay();
}

// What has risen stands alone on the figure for a moment.
void BattleResultTypeUnitObj::MakeWay() {
    // Gone within 0.1 seconds, back from 2.2 to 2.5. This Away is a time and hides the distance of
    // the same name above.
    constexpr float Leave = 0.1f, Away = 2.2f, Return = 0.3f;
    for (const Widget* part : std::initializer_list<const Widget*>{
             recordObj, unitObj->typeSprite1, unitObj->typeSprite2, unitObj->conditionSprite}) {
        TweenAlpha(part->GetObject(), 0, Leave);
        TweenAlpha(part->GetObject(), 1, Return).Delay(Away);
    }
    Sprite& ground = *unitObj->infoBgSprite;
    // Takes the full size as its goal, so it must come before the height is cut: a ground of 128
    // drops to 66 at once and grows back to 128 later.
    TweenSize(ground.GetObject(), ground.Size(), Return).Delay(Away);
    ground.SetHeight(NameHeight);
}

void BattleResultTypeUnitObj::PlayBonusEffect() {
    CommonEffect::PlayAt(_bonus, plusExpLabel->GetObject(), UIEffect::UIResultPlayBonus);
}

}  // namespace vyr
