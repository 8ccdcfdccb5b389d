/*
 * Lists what the players did in the match, the own team in one grid and the other team in a
 * second. Show builds the rows on its first call and afterwards only brings the list back to the
 * top. MakeRows finds the best marks within each team and hands them to the rows together with the
 * unit and its record. Closing turns the component off and then calls the action that was given to
 * Show.
 */
#include "match/result/BattleResultTypeRecord.h"

#include <algorithm>

#include "client/rules/ContentRules.h"
#include "core/client/QzEffectClip.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/ParticleEffect.h"
#include "match/result/BattleResultTypeUnitObj.h"
#include "match/result/RecordKinds.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/BackKey.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::BattleResultTypeRecord)
COMPONENT(vyr::BattleResultTypeRecordObj)
COMPONENT(vyr::BattleResultTypeRecordObjRight)

namespace vyr {

void BattleResultTypeRecord::OnWake() {
    // The comma runs ClickCloseBtn, which returns nothing, and then yields true as the handler's
    // answer.
    BackKey::Add(this, BackKeyOrder::BattleResult, [this] { return ClickCloseBtn(), true; });
}

void BattleResultTypeRecord::Show(const BattleOutcome& outcome, std::function<void()> closeAction) {
    _closeAction = std::move(closeAction);
    On();
    // exchange returns the old flag and sets it to true in one step. The first call sees false and
    // makes the rows; later calls see true and keep them, so an outcome passed then is not read.
    if (!std::exchange(_hasRows, true)) MakeRows(outcome);
    scrollPanel->Stop();
    scrollPanel->MoveTo({0, 0, 0});
}

void BattleResultTypeRecord::MakeRows(const BattleOutcome& outcome) {
    // Looks a unit's record up by its id. The result points into outcome.UnitRecords and is null
    // for a unit that has no record there.
    auto recordOf = [&](const BattleResultUnit& unit) -> const VyrBattleUnitRecord* {
        auto found = std::ranges::find(outcome.UnitRecords, unit.Id, &VyrBattleUnitBasic::Id);
        return found == outcome.UnitRecords.end() ? nullptr : &found->Record;
    };
    std::vector<const VyrBattleUnitRecord*> records[2];
    // The comparison serves as an index: false is 0 for the own team, true is 1 for the other.
    // Units without a record put a null into the list.
    for (const BattleResultUnit& unit : outcome.Units)
        records[unit.Team != outcome.MyTeam].push_back(recordOf(unit));
    const std::vector<uint16_t> best[] = {ContentRules::GetBestRecordList(records[0]),
                                          ContentRules::GetBestRecordList(records[1])};

    const BattleResultUnit* mvp = outcome.FindMvp();
    for (const BattleResultUnit& unit : outcome.Units) {
        const VyrBattleUnitRecord* record = recordOf(unit);
        // A unit without a record gets no row, since Set takes the record by reference.
        if (!record) continue;
        bool isEnemy = unit.Team != outcome.MyTeam;
        BattleResultTypeRecordObj* row =
            isEnemy ? MakeInstance(GetTemplate<BattleResultTypeRecordObjRight>(), enemyTeamGrid->GetObject())
                    : MakeInstance(GetTemplate<BattleResultTypeRecordObj>(), allyTeamGrid->GetObject());
        // The MVP is recognised by address, so unit has to stay a reference into outcome.Units. A
        // copy made by the loop would match nobody.
        row->Set(unit, *record, best[isEnemy], &unit == mvp);
    }
    // The grids are arranged once, after both teams have all their rows.
    allyTeamGrid->Reposition();
    enemyTeamGrid->Reposition();
}

void BattleResultTypeRecord::ClickCloseBtn() {
    Off();
    if (_closeAction) _closeAction();
}

void BattleResultTypeRecordObj::Set(const BattleResultUnit& unit, const VyrBattleUnitRecord& record,
                                    const std::vector<uint16_t>& best, bool isMvp) {
    constexpr float scale = 0.45f;
    // The icon is given total experience instead of a level, so the level is turned into
    // experience through the table for units.
    const ExpTableInfo& exp = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    icon->Init(0, scale, true);
    icon->Shirt = {.School = unit.SchoolId, .Costume = unit.CustomModelId};
    icon->Set(InfoManager::UnitInfos().Find(unit.ClassId), exp.LevelToTotalExp(unit.Level), unit.Rank,
              unit.Tier);
    icon->SetShowPieceProgressObj(false);
    icon->nameLabel->Off();
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.ClassId));
    // One index serves the labels, RecordKinds and best, so all three must keep the same order.
    // With five labels, best needs at least five entries; kind 2, the serve, reads best[2].
    for (int kind = 0; kind < recordLabels.Count(); kind++) {
        BattleResultTypeUnitObj::ShowRecord(recordLabels[kind], kind,
                                            record.GetCount(RecordKinds[size_t(kind)]), best[size_t(kind)]);
    }
    mvpFrame->SetActive(isMvp);
    mvpSprite->SetActive(isMvp);
    // Only the MVP's row goes on to make an effect; the others are done once frame and sprite are
    // off.
    if (!isMvp) return;
    CommonEffect* effect = CommonEffect::Make(mvpSprite->GetObject(), UIEffect::UIBattleResultMvp);
    // Effect() may be null, and then no clip is added. Play is called in both cases.
    if (effect->Effect()) effect->Effect()->GetObject()->AddComponent<QzEffectClip>();
    effect->Play();
}

}  // namespace vyr
