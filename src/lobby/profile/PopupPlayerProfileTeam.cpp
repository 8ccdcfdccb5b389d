/*
 * Fills the squad tab of a profile with the school, the summed attack and defence, the coach and
 * the unit icons. InitDetail builds the icons and has to run before SetDetail, because ShowCoach
 * and ShowMembers refill those icons and make none of their own. SetDetail takes its data from
 * Manager().Profile() and looks the class ids up in the tables. An id that the tables lack leaves
 * its part off, blank or out of the sums.
 */
#include "lobby/profile/PopupPlayerProfileTeam.h"

#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupPlayerProfileTeam)

namespace vyr {

void PopupPlayerProfileTeam::InitDetail() {
    constexpr int depth = 20;
    // Icons are appended in the order of the calls below, and ShowMembers pairs them with the deck
    // by index. So units 0 to 5 land on the court and 6 to 11 on the bench; swapping the two loops
    // would swap the groups.
    auto make = [&](Object& place, float scale) {
        CommonUnitIcon* icon = MakeIcon<CommonUnitIcon>(&place, depth, scale, false);
        icon->SetTouchable(false);
        icon->SetShowPieceProgressObj(false);
        icon->nameLabel->SetEffect(LabelEffect::Outline, Color::Hex(0x0C1833), {4, 4});
        _memberIcons.push_back(icon);
    };
    for (Object& place : regularMemberObj) make(place, 0.66f);
    for (Object& place : benchMemberObj) make(place, 0.6f);
    _coachIcon = MakeIcon<CommonCoachIcon>(coachIconObj, depth, 0.66f, false, nullptr);
    _coachIcon->SetShowPieceProgressObj(false);
    _coachIcon->nameLabel->Off();
}

void PopupPlayerProfileTeam::SetDetail() {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(Manager().Profile().SchoolId);
    // With an unknown school the picture goes off and the name is cleared, so nothing stays from a
    // profile shown before.
    schoolTexture->SetActive(school != nullptr);
    if (school) ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    schoolName->SetText(school ? LanguageManager::GetTypeText(LanguageType::SchoolBattleName, school->ClassId)
                               : "");
    ShowPower();
    ShowCoach();
    ShowMembers();
}

// What the units have by themselves: collections, charms, fans and titles of others are not known.
void PopupPlayerProfileTeam::ShowPower() {
    const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    // Made for the profile of somebody else and kept to the end of the method, so that it spans
    // the GetAtk and GetDef calls in the loop. In a narrower scope it would be gone before the
    // sums are made.
    std::optional<UnitStats::WithoutCollections> alone;
    if (!Manager().IsMyProfile()) alone.emplace();
    int32_t attack = 0, defence = 0;
    for (const ProfileDeckUnit& unit : Manager().Profile().DeckUnits) {
        const UnitInfo* info = InfoManager::UnitInfos().Find(unit.ClassId);
        if (!info) continue;
        UnitGrowth growth;
        growth.Tier = unit.Tier;
        growth.Rank = unit.Rank;
        // The deck entry holds total experience, so the level has to be derived from the
        // experience table before the stats can be asked for.
        growth.Level = levels.GetLevel(unit.TotalExp);
        growth.Equips = unit.Equips;
        attack += UnitStats::GetAtk(*info, growth);
        defence += UnitStats::GetDef(*info, growth);
    }
    squadAtkLabel->SetText(FormatText("{0:n0}", attack));
    squadDefLabel->SetText(FormatText("{0:n0}", defence));
}

void PopupPlayerProfileTeam::ShowCoach() {
    const std::shared_ptr<ProfileDeckCoach>& coach = Manager().Profile().DeckCoach;
    // A missing coach and one of an unknown class both end as a null info. Past the return below,
    // coach is therefore known to be set and can be dereferenced.
    const CoachInfo* info = coach ? InfoManager::CoachInfos().Find(coach->ClassId) : nullptr;
    coachObj->SetActive(info != nullptr);
    if (!info) return;
    _coachIcon->Shirt = {Manager().Profile().SchoolId};
    _coachIcon->Set(info, coach->TotalExp, coach->Rank, 0, false);
    coachLabel->SetText(LanguageManager::GetTypeText(LanguageType::CoachName, info->ClassId));
}

// Entries beyond the places, and of classes that the tables lack, are left out.
void PopupPlayerProfileTeam::ShowMembers() {
    const auto& units = Manager().Profile().DeckUnits;
    for (size_t i = 0; i < _memberIcons.size(); i++) {
        // The size check keeps Items() from being read past its end. With 7 units, icons 0 to 6
        // read an entry and icons 7 to 11 get a default one.
        ProfileDeckUnit unit = i < units.size() ? units.Items()[i] : ProfileDeckUnit();
        const UnitInfo* info = InfoManager::UnitInfos().Find(unit.ClassId);
        _memberIcons[i]->Shirt = {Manager().Profile().SchoolId};
        if (info)
            _memberIcons[i]->Set(info, unit.TotalExp, unit.Rank, unit.Tier);
        else
            _memberIcons[i]->Set(nullptr);
        // Switched off after each Set, so that whatever Set does to this part does not last.
        _memberIcons[i]->rightBottomObj->Off();  // its condition
    }
}

}  // namespace vyr
