/*
 * Fills a popup with what a stage asks for and who stands on the other side. SetDetail chooses the
 * source: a given stage brings its name, its star conditions and perhaps an enemy team, while no
 * stage means the player's current tournament, which has rivals but no stars. Both ways end in the
 * same school header and the same row of unit icons, and both switch unused slots off, so nothing
 * remains from what was shown before.
 */
#include "ui/front/popups/PopupStageInfo.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "client/rules/TournamentRivals.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StageInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupStageInfo)
COMPONENT(vyr::PopupStageInfoStar)

namespace vyr {

// What holds for the icons whatever is shown, so it is set once here: small, without name, health
// or pieces.
void PopupStageInfo::InitDetail() {
    constexpr float IconScale = 0.65f;
    for (CommonUnitIcon& icon : unitIcons) {
        icon.Init(1, IconScale, false);
        icon.nameLabel->Off();
        icon.healthProgressObj->Off();
        icon.SetShowPieceProgressObj(false);
    }
}

void PopupStageInfo::SetDetail(const Values& values) {
    // Without a stage the player's Tournament is dereferenced at once, so it must exist by then.
    if (!values.stage) return SetTournament(*MyPlayer()->Tournament);
    const StageInfo& stage = *values.stage;
    std::string name = GameTexts::GetActStageText(stage.ClassId) + " " +
                       LanguageManager::GetTypeText(LanguageType::StageName, stage.ClassId);
    nameLabel->SetText(Trim(name));  // a training belongs to no act
    for (int i = 0; i < stars.Count(); i++) {
        // A slot stays off both when the stage has fewer stars than slots and when the star's id
        // is not in the table.
        const StageClearStarInfo* star = i < stage.ClearStars.Count()
                                             ? InfoManager::StageClearStarInfos().Find(stage.ClearStars[i])
                                             : nullptr;
        stars[i].SetActive(star);
        if (!star) continue;
        // The bit to test comes from the slot's position, so the order of stage.ClearStars has to
        // match that of StageClearInstance::Stars.
        bool isReached = values.clearStar & static_cast<int32_t>(StageClearInstance::Stars[size_t(i)]);
        stars[i].Set(GameTexts::GetStageClearStarText(*star, stage, false, 0), isReached);
    }
    // Switches off the school and all the unit icons together, as they lie inside enemy; SetEnemy
    // need not run then.
    enemy->SetActive(stage.EnemyTeam.has_value());
    if (stage.EnemyTeam) SetEnemy(*stage.EnemyTeam);
}

void PopupStageInfo::SetTournament(const TournamentInstance& tournament) {
    const TournamentInfo& info = tournament.Info();
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::TournamentName, info.ClassId) + "\n" +
                       StageOrder::GetTournamentRoundText(info));
    for (PopupStageInfoStar& star : stars) star.Off();
    enemy->On();
    SetSchool(tournament.GetTargetSchoolId());
    std::vector<TournamentRival> rivals = GetTournamentRivals(tournament);
    const ExpTableInfo& exp = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    for (int i = 0; i < unitIcons.Count(); i++) {
        // A rival entry may lack its unit; its slot is then left dark, and later rivals keep their
        // own places instead of moving up.
        bool isThere = size_t(i) < rivals.size() && rivals[size_t(i)].Unit;
        unitIcons[i].SetActive(isThere);
        if (!isThere) continue;
        const TournamentRival& rival = rivals[size_t(i)];
        // The icon takes total experience and not a level, so the level is converted through the
        // units' table. Rivals are given a fixed last value of 1, where SetEnemy passes the unit's
        // tier.
        unitIcons[i].Set(rival.Unit, exp.LevelToTotalExp(rival.Level), rival.Rank, 1);
        // Repeated after Set, so that the bar is off whatever Set did with it.
        unitIcons[i].healthProgressObj->Off();
    }
}

void PopupStageInfo::SetSchool(int32_t classId) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(classId);
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolName, classId));
    // An unknown school falls back to image 0, while the label is still looked up by the id.
    ResourceManager::SetSchoolIconTexture(*schoolTexture, school ? school->ImgId : 0);
}

void PopupStageInfo::SetEnemy(const StageInfo::EnemyTeamData& team) {
    SetSchool(team.School);
    const ExpTableInfo& exp = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    for (int i = 0; i < unitIcons.Count(); i++) {
        // A team of 4 fills slots 0 to 3 and gives null for 4 and 5, which go off.
        const StageInfo::EnemyUnitData* unit =
            size_t(i) < team.Units.size() ? &team.Units[size_t(i)] : nullptr;
        unitIcons[i].SetActive(unit);
        if (!unit) continue;
        const UnitInfo* info = InfoManager::UnitInfos().Find(unit->UnitClassId);
        unitIcons[i].Set(info, exp.LevelToTotalExp(unit->Level), unit->Rank, unit->Tier);
        unitIcons[i].healthProgressObj->Off();
    }
}

// The condition can be read either way; only the star's picture and the done mark depend on
// whether it is reached.
void PopupStageInfoStar::Set(std::string_view condition, bool isReached) {
    starSprite->SetName(isReached ? "kit/star" : "kit/star:off");
    textLabel->SetText(condition);
    doneSprite->SetActive(isReached);
}

}  // namespace vyr
