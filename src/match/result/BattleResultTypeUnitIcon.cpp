/*
 * Fills a small icon with one member of the lineup, its experience and the record it did most of.
 * Set comes first, as it stores Unit and hands the gain to _exp, which CountExp then counts up.
 * The record shares its place with the gain: SetRecord prepares it unseen, and ShowExp or HideGain
 * brings it to view.
 */
#include "match/result/BattleResultTypeUnitIcon.h"

#include "client/rules/BattleForm.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleUnitRecord.h"
#include "data/tables/ConstantInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "match/result/BattleResultTypeUnitObj.h"
#include "match/result/RecordKinds.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::BattleResultTypeUnitIcon)

namespace vyr {

void BattleResultTypeUnitIcon::OnWake() {
    _exp.Init({InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId), ConstantInfo::Unit.MaxLevel,
               levelLabel.Get(), expProgressBar.Get(), plusExpLabel.Get()});
}

void BattleResultTypeUnitIcon::Set(const ResultMember& member, int32_t schoolId, BattleType type) {
    constexpr float scale = 0.5f;
    constexpr uint8_t usualCondition = 2;
    Unit = member.Unit;
    unitIcon->Init(0, scale, false);
    unitIcon->Set(Unit, schoolId, type, nullptr, 0, 0);
    unitIcon->nameLabel->Off();
    unitIcon->leftBottomObj->Off();  // the level counts up: it has a label of its own here
    // An empty place hides both parts; nothing below may run then, as it reads Unit.
    for (Object* part : {unitIcon->GetObject(), obj.Get()}) part->SetActive(Unit != nullptr);
    mvpSprite->SetActive(Unit && member.IsMvp);
    if (!Unit) return;
    // A member fit for the stage is shown with at least the usual condition: 0 or 1 appears as 2,
    // higher values stay.
    if (member.IsFitForStage && BattleForm::GetCondition(type, Unit->Id(), schoolId) < usualCondition)
        unitIcon->SetCondition(usualCondition);
    _exp.Set(Unit->TotalExp, member.GainedExp, type);
}

void BattleResultTypeUnitIcon::SetRecord(const VyrBattleUnitRecord* record,
                                         const std::vector<uint16_t>& best) {
    int32_t most = 0;
    // Ends at Fault, which therefore never counts as what was done most. Only a larger count
    // replaces the last, so with 2, 5 and 5 the second kind is shown. best needs an entry for each
    // kind that gets this far.
    for (int32_t kind = 0; record && RecordKinds[size_t(kind)] != BattleRecordDataType::Fault; kind++) {
        int32_t count = record->GetCount(RecordKinds[size_t(kind)]);
        if (count <= most) continue;
        most = count;
        BattleResultTypeUnitObj::ShowRecord(*recordLabel, kind, count, best[size_t(kind)]);
    }
    recordLabel->SetActive(most > 0);
    // Active but transparent until ShowExp(false) or HideGain reveals it.
    recordLabel->SetAlpha(0);
}

void BattleResultTypeUnitIcon::ShowExp(bool isShown) {
    obj->SetActive(isShown && Unit);
    recordLabel->SetAlpha(isShown ? 0 : 1);
}

void BattleResultTypeUnitIcon::HideGain() {
    _exp.HideGain();
    // Waits 1.5 seconds, then fades in over half a second in place of the gain.
    TweenAlpha(recordLabel->GetObject(), 1, 0.5f).Delay(1.5f);
}

void BattleResultTypeUnitIcon::PlayBonusEffect() {
    CommonEffect::PlayAt(_bonus, plusExpLabel->GetObject(), UIEffect::UIResultPlayBonusS);
}

}  // namespace vyr
