/*
 * Common frame for the pieces that show what a draw favours. RefreshPickUp lets the derived piece
 * fill itself through RefreshDetail, and the answer switches contentObj on or off. On the way a
 * piece can ask for the current group, take an index from ChooseNext and use the helpers for
 * school, pose and skill. Init has to come first, since the draw is read through the manager that
 * it stores.
 */
#include "lobby/gacha/screen/LobbyGachaPickup.h"

#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Random.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/FigureShape.h"
#include "lobby/gacha/screen/LobbyGachaManager.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

void LobbyGachaPickup::Init(LobbyGachaManager* manager) {
    _manager = manager;
    InitDetail();
    Hide();
}

void LobbyGachaPickup::Show() {
    // With -1 the next ChooseNext draws from the whole list. Nothing is chosen here: that waits
    // for RefreshPickUp.
    _currentIndex = -1;
    On();
}

void LobbyGachaPickup::RefreshPickUp() { contentObj->SetActive(RefreshDetail()); }

const GachaInfo& LobbyGachaPickup::Gacha() const { return *_manager->CurrentInfo; }

const GachaInfo::PickUpGroup* LobbyGachaPickup::Group() const {
    int32_t index = _manager->GetCurrentPickUpIndex();
    // PickUp is touched only for an index of 0 or more, and at() throws for one past the list.
    return index < 0 ? nullptr : &Gacha().PickUp->PickUpDatas.at(size_t(index));
}

// A repeat is avoided by drawing from one fewer and stepping over the last index: with count 4 and
// last 1, a draw of 0, 1 or 2 gives 0, 2 or 3. A last index outside the list, as after a change to
// a shorter one, counts as a first look.
int LobbyGachaPickup::ChooseNext(int count) {
    if (count <= 1) return _currentIndex = 0;
    bool isFirst = _currentIndex < 0 || _currentIndex >= count;
    int next = Random::Below(isFirst ? count : count - 1);
    return _currentIndex = next + int(!isFirst && next >= _currentIndex);
}

void LobbyGachaPickup::ShowSchool(int32_t school) {
    const SchoolInfo* info = InfoManager::SchoolInfos().Find(school);
    schoolTexture->SetActive(info != nullptr);
    if (info) ResourceManager::SetSchoolIconTexture(*schoolTexture, info->ImgId);
    schoolLabel->SetText(info ? LanguageManager::GetTypeText(LanguageType::SchoolBattleName, school) : "");
}

void LobbyGachaPickup::Pose(CommonUnitAnimatorIcon& figure) {
    figure.CommonUnitAnim->Act("draw_Pose", Mood::Glad);
    figure.CommonUnitAnim->UnitAnimator()->SetRim(UnitAnimator::Gold);
}

static Color InkOf(BattleAttribute attribute) {
    switch (attribute) {
        case BattleAttribute::Rock: return Color::Hex(0xFF84B8);
        case BattleAttribute::Scissors: return Color::Hex(0x5FE0A8);
        case BattleAttribute::Paper: return Color::Hex(0x8FB4FF);
        default: return {};
    }
}

void LobbyGachaPickup::ShowOriginalSkill(const UnitInfo& unit, Object& holder, Sprite& sign, Label& name) {
    const auto& skills = InfoManager::UnitSkillInfo().GetOriginalSkillList(unit.ClassId);
    holder.SetActive(!skills.empty());
    if (skills.empty()) return;
    // The sprite's name ends in the enumerator's own name, so the two have to be renamed together.
    sign.SetName("icon_attribute_" + EnumName(skills[0]->Attribute));
    name.SetText(GameTexts::GetSkillName(*skills[0]->Info));
    name.SetColor(InkOf(skills[0]->Attribute));
}

}  // namespace vyr
