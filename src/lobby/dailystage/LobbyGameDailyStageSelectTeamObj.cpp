/*
 * Builds the team of one school from the player's own records, fills the gaps with lent ones, and
 * shows the cards and the battle power. The owner calls Init, then SetSchool, then ShowTeam, since
 * ShowTeam works from the school that SetSchool has stored. ShowTeam keeps the power in _overall,
 * and ClickSelect hands it to the stored action together with the school once the player has
 * confirmed.
 */
#include "lobby/dailystage/LobbyGameDailyStageSelectTeamObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/Bound.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyGameDailyStageSelectTeamObj)

namespace vyr {

namespace {

template <class Records>
auto ByClass(const Records& records) {
    // Within decltype, begin() just gives the type and isn't evaluated, so empty records do no
    // harm.
    Dict<int32_t, std::decay_t<decltype(records.begin()->second)>> byClass(Present);
    for (const auto& [id, record] : records) {
        // Keyed by class, not by the record's own id, because ShowTeam looks members up by class.
        // Records that aren't borned are left out, so a class without another record counts as not
        // owned and is lent.
        if (record->IsBorned()) byClass.Set(record->ClassId(), record);
    }
    return byClass;
}

// Without an id: nobody owns them.
std::shared_ptr<UnitInstance> LendUnit(int32_t classId) {
    auto unit = std::make_shared<UnitInstance>();
    // The 0 is what the cards take as the sign of a lent unit.
    unit->Set(0, classId);
    return unit;
}
std::shared_ptr<CoachInstance> LendCoach(int32_t classId) {
    auto coach = std::make_shared<CoachInstance>();
    coach->SetNewCoach(classId, true);
    return coach;
}

}  // namespace

void LobbyGameDailyStageSelectTeamObj::Init(const MemberAction& unitClickAction,
                                            const MemberAction& coachClickAction) {
    for (LobbyGameDailyStageSelectTeamUnitObj& unit : unitObjs) unit.Init(unitClickAction);
    for (LobbyGameDailyStageSelectTeamUnitIcon& unit : iconObjs) unit.Init(unitClickAction);
    coachObj->Init(coachClickAction);
    // Swells to 1.03 and back without end, so it is started once, here, and not in ShowTeam.
    TweenScale(selectButton->GetObject(), {1.03f, 1.03f, 1}, 0.5f).ThereAndBack(Tween::Forever);
}

void LobbyGameDailyStageSelectTeamObj::SetSchool(int32_t schoolId, SelectAction selectAction) {
    _schoolId = schoolId;
    _selectAction = std::move(selectAction);
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    // A school without an entry gets image 0.
    ResourceManager::SetSchoolIconTexture(*schoolTexture, school ? school->ImgId : 0);
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, schoolId));
}

void LobbyGameDailyStageSelectTeamObj::ShowTeam() {
    const DailyStageInfo::SchoolData* school = InfoManager::DailyStageInfo().Schools.Find(_schoolId);
    // Leaves the cards, the labels and _overall as they were.
    if (!school) return;
    const ClientPlayerInstance& player = *MyPlayer();
    auto units = ByClass(player.UnitList);
    auto coaches = ByClass(player.CoachList);
    // Gets the player's own records; the lent ones are made further down and serve just the cards.
    _overall = DailyStageInstance::GetSchoolBattlePower(*school, units, coaches, player.TitleStatAdds);
    auto caption = [](LanguageKey name, int32_t power) {
        return FormatText("{0} {1:n0}", LanguageManager::GetText(name), power);
    };
    atkLabel->SetText(caption(LanguageKey::StatAttack, _overall.Atk));
    defLabel->SetText(caption(LanguageKey::StatDefence, _overall.Def));

    VyrBattleStat stat;
    int mainCount = unitObjs.Count();
    for (int i = 0; i < mainCount + iconObjs.Count(); i++) {
        std::shared_ptr<UnitInstance> unit;
        // The index runs on from the court to the bench: 0 to 5 are on the court, and 8 is
        // iconObjs[2]. A card past the last group of the school gets no unit.
        if (i < std::ssize(school->UnitGroups)) {
            int32_t classId = DailyStageInstance::GetDailyStageMyUnit(*school, units, i, {}, &stat);
            const auto* own = units.Find(classId);
            unit = own ? *own : LendUnit(classId);
        }
        if (i < mainCount)
            unitObjs[i].Set(unit, _schoolId);
        else
            iconObjs[i - mainCount].Set(unit, _schoolId);
    }
    int32_t coachId = DailyStageInstance::GetDailyStageCoach(*school, coaches);
    const auto* coach = coaches.Find(coachId);
    // Three cases: an own coach, a lent one for an id above 0, or null, which turns the card off.
    coachObj->Set(coach ? *coach : coachId > 0 ? LendCoach(coachId) : nullptr, _schoolId);
}

void LobbyGameDailyStageSelectTeamObj::SelectMember(uint64_t unitId, uint64_t coachId) {
    auto select = [](LobbyGameDailyStageSelectTeamMember& member, uint64_t id) {
        // Lent members have id 0 as well, so without the first test SelectMember(0, 0) would turn
        // on their buttons instead of clearing them.
        member.SetSelect(id != 0 && member.Id() == id);
    };
    for (LobbyGameDailyStageSelectTeamUnitObj& unit : unitObjs) select(unit, unitId);
    for (LobbyGameDailyStageSelectTeamUnitIcon& unit : iconObjs) select(unit, unitId);
    select(*coachObj, coachId);
}

// School and power are read when the player confirms, not when the popup opens. _selectAction must
// have been set by then, as calling an empty std::function throws.
void LobbyGameDailyStageSelectTeamObj::ClickSelect() {
    FrontUiManager::ShowCommonPopup(
        LanguageManager::GetText(LanguageKey::CommonPopupDefaultTitle),
        LanguageManager::GetText(LanguageKey::ConfirmSelectTeam,
                                 LanguageManager::GetTypeText(LanguageType::SchoolName, _schoolId)),
        Bound(this, [this] { _selectAction(_schoolId, _overall); }), nullptr);
}

}  // namespace vyr
