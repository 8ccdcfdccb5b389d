/*
 * Fills a popup with one row for each grade of a kind of piece and the points one such piece
 * brings. SetDetail takes the kind, GradesOf picks the matching balance table and turns it into a
 * plain list of grade and points, and a row object is then filled from each entry. The helpers
 * keep no state; they read the balance tables, and for units and coaches also the player's opened
 * contents.
 */
#include "lobby/store/goodsmake/recycle/PopupRecyclePoint.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/StatBalanceInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::PopupRecyclePoint)
COMPONENT(vyr::PopupRecyclePointObj)

namespace vyr {

namespace {

// Grade is a UnitType for units and coaches, a tier for equipment and a rarity for skills, so it
// means nothing without the kind.
struct GradePoints {
    int32_t Grade = 0, Points = 0;
};

std::vector<GradePoints> UnitGrades(const StatBalanceInfo::UnitPieceRecycleData& balance) {
    const auto& contents = MyPlayer()->ContentOpen;
    // Without a ContentOpen record the fan type is left out, just as when its content is closed.
    bool hasFans = contents && contents->IsOpenContent(SystemContent::FanCoin);
    std::vector<GradePoints> grades;
    for (const auto& [type, order] : UnitInfo::UnitTypePoints) {
        if (type != UnitType::Fan || hasFans)
            grades.push_back({int32_t(type), balance.GetPointForPiece(type)});
    }
    return grades;
}

std::vector<GradePoints> CoachGrades(const StatBalanceInfo::UnitPieceRecycleData& balance) {
    std::vector<GradePoints> grades = UnitGrades(balance);
    // Coaches share the unit types, but a type that no coach in the tables has would give a row
    // for pieces that cannot exist.
    std::erase_if(grades, [](const GradePoints& one) {
        return std::ranges::none_of(InfoManager::CoachInfos(), [&one](const auto& coach) {
            return static_cast<int32_t>(coach.second->Type) == one.Grade;
        });
    });
    return grades;
}

std::vector<GradePoints> Grades(const StatBalanceInfo::PieceRecycleData& balance, int32_t highest) {
    std::vector<GradePoints> grades;
    for (int32_t grade = 1; grade <= highest; grade++) {
        // Grades worth 0 points get no row: with points 0, 5 and 20 for grades 1 to 3, the result
        // is {2, 5} and {3, 20}.
        if (int32_t points = balance.GetPointForPiece(uint8_t(grade))) grades.push_back({grade, points});
    }
    return grades;
}

std::vector<GradePoints> GradesOf(GoodType kind) {
    const StatBalanceInfo& balance = InfoManager::StatBalanceInfo();
    switch (kind) {
        case GoodType::UnitPiece: return UnitGrades(balance.UnitRecycle);
        case GoodType::CoachPiece: return CoachGrades(balance.CoachRecycle);
        case GoodType::EquipmentPiece:
            return Grades(balance.EquipmentRecycle, StatLimits::Game::MaxEquipmentTier());
        case GoodType::SkillPiece: return Grades(balance.SkillRecycle, StatLimits::Game::MaxSkillRarity());
        // Any other kind gives an empty list, and so a popup without rows.
        default: return {};
    }
}

}  // namespace

void PopupRecyclePoint::SetDetail(const Values& values) {
    std::vector<GradePoints> grades = GradesOf(values.kind);
    _objList.Show(*objPattern, int(grades.size()), [&](int i, PopupRecyclePointObj& obj) {
        const auto& [grade, points] = grades[size_t(i)];
        // Tiers are drawn as a sprite with a label; the other kinds have a name in words.
        if (values.kind == GoodType::EquipmentPiece) return obj.SetEquipmentTier(grade, points);
        obj.Set(values.kind == GoodType::SkillPiece ? GameTexts::GetSkillPieceRarityName(grade)
                                                    : GameTexts::GetUnitTypeName(UnitType(grade)),
                points);
    });
    // The number of rows may differ from the last time, so the content is laid out before the
    // scroll position is reset.
    LayOutAgain(*scrollView->GetObject());
    scrollView->Stop();
    scrollView->ResetPosition();
}

void PopupRecyclePointObj::Set(const std::string& name, int32_t point) {
    // A row may have shown a tier before, so the sprite goes off first.
    equipmentTierSprite->Off();
    nameLabel->SetText(name);
    pointLabel->SetText(FormatText("+{0:n0}", point));
}

void PopupRecyclePointObj::SetEquipmentTier(int32_t tier, int32_t point) {
    // Set turns the tier sprite off, so it has to run before the sprite is turned on; the empty
    // name clears what an earlier use left.
    Set("", point);
    equipmentTierSprite->On();
    EquipmentRules::ShowEquipmentTier(tier, *equipmentTierSprite, *equipmentTierLabel, true);
}

}  // namespace vyr
