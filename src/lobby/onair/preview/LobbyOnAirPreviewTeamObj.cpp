/*
 * Draws one school's side of a match preview. Set takes the units of both schools, keeps those the
 * league table lists for this school, and deals them out in order: first to the places on the
 * court, then to the icons. Each unit from the answer is turned into a temporary UnitInstance,
 * because the places and icons are set from those. The coach is looked up separately by the school
 * in its table entry.
 */
#include "lobby/onair/preview/LobbyOnAirPreviewTeamObj.h"

#include <algorithm>

#include "data/enums/GameEnums.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/onair/OnAirTeam.h"
#include "net/web/OnAirMessages.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/icon/CommonUnitObj.h"

COMPONENT(vyr::LobbyOnAirPreviewTeamObj)

namespace vyr {

namespace {

using UnitArgs = std::vector<std::shared_ptr<VyrBattleUnitArg>>;

// Whose a unit is comes from the league table, matched by ClassId. The order of the answer is
// kept, and it decides who stands on the court.
UnitArgs UnitsOfSchool(int32_t school, const WebResponseOnAirGetDayMatchUnits& lineUps) {
    const VyrLeagueInfo& league = *InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId);
    UnitArgs units;
    for (const VyrLeagueInfo::SchoolData& data : league.SchoolDatas) {
        if (data.SchoolId != school) continue;
        for (const auto& unit : lineUps.UnitList) {
            // The count serves as a yes or no, so a unit listed twice under one school entry is
            // still added once.
            if (std::ranges::count(data.Units, unit->ClassId, &VyrLeagueInfo::UnitData::ClassId))
                units.push_back(unit);
        }
    }
    return units;
}

std::shared_ptr<const UnitInstance> MakeUnit(const VyrBattleUnitArg& arg) {
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(0, arg.ClassId);
    unit->SetRank(arg.Rank);
    unit->SetTier(arg.Tier);
    // The answer has a level but the instance takes total experience, so the table converts it.
    unit->SetTotalExp(
        InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId)->LevelToTotalExp(arg.Level));
    return unit;
}

}  // namespace

void LobbyOnAirPreviewTeamObj::Set(int32_t schoolClassId, const WebResponseOnAirGetDayMatchUnits& lineUps) {
    constexpr float CoachScale = 0.45f;
    OnAirTeam::ShowEmblem(schoolClassId, *schoolTexture);
    schoolNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolName, schoolClassId));

    UnitArgs units = UnitsOfSchool(schoolClassId, lineUps);
    // Both loops share this index. With eight units, 0 to 5 go to the court, 6 and 7 to the first
    // two icons, and the other four icons get null. Units past the twelfth are not shown.
    size_t next = 0;
    for (CommonUnitObj& place : unitObjs) {
        place.Init(10, nullptr);
        const VyrBattleUnitArg* arg = next < units.size() ? units[next++].get() : nullptr;
        // Empty places are set too, with null, so that a second Set does not leave units of the
        // first one standing.
        place.Set(arg ? MakeUnit(*arg) : nullptr, schoolClassId, BattleType::OnAir, nullptr, 0, 0);
        if (!arg) continue;
        place.SetCondition(arg->BuffCondition);
        place.SetHealth(arg->StartHealth);
    }
    for (CommonUnitIcon& icon : unitIcons) {
        icon.Init(10, icon.widget->Width() / CommonIcon::Width, false);  // as large as its place
        icon.SetShowPieceProgressObj(false);
        const VyrBattleUnitArg* arg = next < units.size() ? units[next++].get() : nullptr;
        icon.Set(arg ? MakeUnit(*arg) : nullptr);
        icon.nameLabel->Off();
        if (arg) icon.SetCondition(arg->BuffCondition);
    }

    coachIcon->Init(10, CoachScale, false, nullptr);
    coachIcon->SetShowPieceProgressObj(false);
    // Whether coachObj is on also tells the loop that a coach has been found: it starts off, the
    // first coach of this school turns it on, and later ones are skipped. Without this line a
    // second Set would keep the old coach.
    coachObj->Off();
    for (const auto& coach : lineUps.CoachList) {
        const CoachInfo* info = InfoManager::CoachInfos().Find(coach->CoachClassId);
        if (!info || info->School != schoolClassId || coachObj->IsActiveSelf()) continue;
        coachObj->On();
        coachIcon->Set(info,
                       InfoManager::ExpTableInfos()
                           .At(ConstantInfo::Coach.ExpTableId)
                           ->LevelToTotalExp(coach->Level),
                       coach->Rank, 0, false);
        coachIcon->nameLabel->Off();
    }
}

}  // namespace vyr
