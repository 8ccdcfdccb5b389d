/*
 * Fills the match popup with the opponent's school, icons and strength. ShowSchool starts a new
 * opponent and clears the counts and sums; each AddRival then takes the next place and adds its
 * attack and defence. The shown sums are scaled to the size of one's own squad: four rivals with
 * 8000 attack against five own players count as 10000.
 */
#include "lobby/stage/MatchTeams.h"

#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::MatchTeams)

namespace vyr {

void MatchTeams::OnWake() {
    constexpr float Scale = 0.4f;
    for (CommonUnitIcon& icon : enemyUnitIcons) {
        icon.Init(15, Scale, false);
        icon.SetSmall();
    }
}

void MatchTeams::ShowSchool(int32_t schoolId, int ownPlayers) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    ResourceManager::SetSchoolIconTexture(*schoolTexture, school ? school->ImgId : 0);
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, schoolId));
    for (CommonUnitIcon& icon : enemyUnitIcons) {
        icon.Shirt = {schoolId};
        icon.Set(nullptr);
    }
    _ownPlayers = ownPlayers;
    _places = _rivals = _attack = _defence = 0;
    ShowPower();
}

void MatchTeams::AddRival(const UnitInfo* unit, const UnitGrowth& growth) {
    // An absent unit uses up its place too, so the icon there stays empty, but it counts neither
    // as a rival nor in the strength.
    int place = _places++;
    if (!unit) return;
    _rivals++;
    // Works by its lifetime, which spans the two calls below.
    UnitStats::WithoutCollections alone;
    _attack += UnitStats::GetAtk(*unit, growth);
    _defence += UnitStats::GetDef(*unit, growth);
    ShowPower();
    const ExpTableInfo& exp = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    // Rivals beyond the icons still count in the strength above.
    if (place < enemyUnitIcons.Count())
        enemyUnitIcons[place].Set(unit, exp.LevelToTotalExp(growth.Level), growth.Rank, growth.Tier);
}

void MatchTeams::ShowPower() {
    auto show = [](Label& label, LanguageKey name, int32_t power) {
        label.SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(name), power));
    };
    show(*enemyAtkLabel, LanguageKey::StatAttack, Attack());
    show(*enemyDefLabel, LanguageKey::StatDefence, Defence());
}

}  // namespace vyr
