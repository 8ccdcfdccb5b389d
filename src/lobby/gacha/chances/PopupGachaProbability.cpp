/*
 * Shows how likely each good of a draw is, as totals per grade above a list of rows. SetDetail has
 * GachaChances work out lines and grades, fills the totals, and has ListRows weave both into one
 * row list, in which a head stands before the goods of its grade. The list then asks by index, and
 * the callback set up in InitDetail turns a row into either a head or a good. Rows hold bare
 * pointers into the current chances, so the two must be renewed together.
 */
#include "lobby/gacha/chances/PopupGachaProbability.h"

#include <algorithm>
#include <cstdio>

#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/chances/GachaGradeHead.h"
#include "lobby/gacha/screen/GachaDraw.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupGachaProbability)
COMPONENT(vyr::PopupGachaProbabilityObj)

namespace vyr {

// The callback reads the row list at the moment a row is filled, so this can run before there are
// any chances. It relies on each entry having one of its two pointers set: without a good, the
// grade is used unchecked.
void PopupGachaProbability::InitDetail() {
    goodsList->dragPanel->Init<PopupGachaProbabilityObj>(
        [](int, PopupGachaProbabilityObj& row) { row.Init(); },
        [this](int index, PopupGachaProbabilityObj& row) {
            const ObjInfo& info = _objInfoList[size_t(index)];
            if (info.Good)
                row.SetObject(*info.Good);
            else
                row.SetGroup(TextOf(info.Grade->Value), info.Grade->Percent);
        });
    scrollBarCollider->Init(*goodsList->dragPanel);
}

void PopupGachaProbability::SetDetail(const Values& values) {
    // Without a schedule the index is -1, so no good is picked up.
    int32_t pickUp = values.schedule ? GachaDraw::PickUpIndexOf(*values.schedule) : -1;
    // This frees the lines and grades that the former rows point to. ListRows must therefore run
    // before the list gets its new count.
    _chances = std::make_unique<GachaChances>(*values.gacha, pickUp);
    // The note about joined goods appears as soon as one line is joined.
    unifiedInfoLabel->SetActive(
        std::ranges::any_of(_chances->Lines, [](const GachaChances::Line& line) { return line.IsUnified; }));
    const std::vector<GachaChances::Grade>& grades = _chances->Grades;
    // Goods of several kinds have no grades: the grid is then hidden and zero totals are shown.
    totalGrid->SetActive(!grades.empty());
    _totals.Show(*totalPattern, int(grades.size()), [&](int i, GachaGradeHead& total) {
        total.Set(TextOf(grades[size_t(i)].Value), grades[size_t(i)].Percent);
    });
    LayOutAgain(*GetObject());
    ListRows();
    goodsList->SetCount(int(_objInfoList.size()), true);
}

// A grade is a bare number whose meaning hangs on the kind of goods. For units it is a point
// value, so the table from type to points is searched backwards; a value not found there counts as
// Normal.
GradeText PopupGachaProbability::TextOf(int32_t grade) const {
    if (_chances->Kind == GoodType::SkillPiece) return GradeText::OfSkill(grade);
    if (_chances->Kind == GoodType::Equipment || _chances->Kind == GoodType::EquipmentPiece)
        return GradeText::OfGear(grade);
    auto type =
        std::ranges::find(UnitInfo::UnitTypePoints, grade, [](const auto& points) { return points.second; });
    return GradeText::Of(type == UnitInfo::UnitTypePoints.end() ? UnitType::Normal : (*type).first);
}

// Walks lines and grades side by side, which works because both run from the best down. With
// grades 3 and 2 and lines of 3, 3, 2 the rows are head 3, line, line, head 2, line. A head is
// added only when a line matches the next grade waiting, so a different order in either list would
// lose heads. Without grades the rows are just the lines.
void PopupGachaProbability::ListRows() {
    _objInfoList.clear();
    size_t next = 0;
    for (const GachaChances::Line& line : _chances->Lines) {
        bool isNewGrade =
            next < _chances->Grades.size() && GachaChances::GradeOf(line) == _chances->Grades[next].Value;
        if (isNewGrade) _objInfoList.push_back({.Grade = &_chances->Grades[next++]});
        _objInfoList.push_back({.Good = &line});
    }
}

// ---- a row ----

void PopupGachaProbabilityObj::Init() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 20, 0.3f, nullptr, true);
    // The whole row takes the click, through entityObj, so the icon must not catch it.
    _icon->SetTouchable(false);
}

// A row may have shown a good before, so both halves are switched each time. The head lays itself
// out in its own Set.
void PopupGachaProbabilityObj::SetGroup(const GradeText& grade, double percentage) {
    entityObj->Off();
    gradeHead->On();
    gradeHead->Set(grade, percentage);
}

// Gear is named with its school whether joined or not. Other single goods have their plain name. A
// joined line that is not gear is taken for skill pieces, with the rarity in typeValue and the
// group of units in typeValue2.
std::string PopupGachaProbabilityObj::NameOf(const GachaChances::Line& line) {
    const RewardType& good = line.Good;
    std::string name = line.IsUnified ? GameTexts::GetGoodTypeName(good.type)
                                      : GameTexts::GetGoodName(good.type, good.typeValue, good.typeValue2);
    if (good.type == GoodType::Equipment || good.type == GoodType::EquipmentPiece)
        return FormatText("{0} ({1})", name,
                          LanguageManager::GetTypeText(LanguageType::SchoolName, good.typeValue2));
    if (!line.IsUnified) return name;
    return FormatText("{0} {1} ({2})", LanguageManager::GetTypeText(LanguageType::UnitName, good.typeValue2),
                      name, GameTexts::GetSkillPieceRarityName(good.typeValue));
}

void PopupGachaProbabilityObj::SetObject(const GachaChances::Line& line) {
    gradeHead->Off();
    entityObj->On();
    const RewardType& good = line.Good;
    if (line.IsUnified)
        _icon->SetUnifiedGood(good, false);
    else
        _icon->Set(good.type, good.typeValue, good.typeValue2, 1);
    // The icon was given an amount of 1, which says nothing about a chance, so the count is
    // blanked.
    _icon->SetCountText("");
    bool isGear = good.type == GoodType::Equipment || good.type == GoodType::EquipmentPiece;
    // Only a joined gear line stands for a whole tier; the sprite is switched off for others, as
    // the row may have shown one before.
    bool hasTier = line.IsUnified && isGear;
    tierSprite->SetActive(hasTier);
    if (hasTier) EquipmentRules::ShowEquipmentTier(good.typeValue, *tierSprite, *tierLabel, true);
    nameLabel->SetText(NameOf(line));
    pickUpObj->SetActive(line.IsPickUp);
    percentageLabel->SetText(FormattedPercentage(line.Percent));
    LayOutAgain(*entityObj->GetObject());
}

// Opens the details of whatever SetObject last put into the icon.
void PopupGachaProbabilityObj::ClickGood() { FrontUiManager::ShowItemDetailPopup(*_icon); }

// The smaller, the more digits, so that none looks impossible.
std::string PopupGachaProbabilityObj::FormattedPercentage(double percentage) {
    // Also keeps the loop below from running forever on zero.
    if (percentage <= 0) return "0 %";
    int digits = 2;
    // One more digit for each tenfold step below 1, which decides only for shares up to 0.00001:
    // 0.000002 takes six steps and gets 8 digits, "0.00000200 %". Larger shares get a fixed number
    // below, so 2.5 reads "2.500 %" and 0.005 reads "0.005000 %".
    for (double rest = percentage; rest < 1; rest *= 10) digits++;
    if (percentage > 0.01f)
        digits = 3;
    else if (percentage > 0.00001f)
        digits = 6;
    char text[64];
    // The cap of 40 digits keeps a tiny share within the 64 characters of the buffer.
    std::snprintf(text, sizeof text, "%.*f %%", std::min(digits, 40), percentage);
    return text;
}

}  // namespace vyr
