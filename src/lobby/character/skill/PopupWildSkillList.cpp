/*
 * Lists the free skills of a unit, shows the one in play on top, and lets the player change or
 * remove it. The list keeps just the unit's id and fetches the unit anew in Refresh, so each
 * change ends there: an answered order, news about purse or units, or a choice in the select box.
 * Each row hands its clicks to callbacks the list gave it. Equipping goes through a popup that
 * asks first, while removing sends its order at once.
 */
#include "lobby/character/skill/PopupWildSkillList.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/SkillRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/skill/LobbySkillIcon.h"
#include "lobby/character/skill/LobbySkillIconSelect.h"
#include "lobby/character/skill/PopupWildSkillEquipConfirm.h"
#include "net/packets/UnitPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupWildSkillListObj)
COMPONENT(vyr::PopupWildSkillList)

namespace vyr {

// ---- one of them ----

void PopupWildSkillListObj::Init(EquipAction equip, std::function<void(LobbySkillIcon&)> clicked,
                                 std::function<void()> pressed) {
    _equip = std::move(equip);
    skillIcon->Init(0.95f, std::move(clicked), std::move(pressed));
}

void PopupWildSkillListObj::Set(const std::shared_ptr<const UnitInstance>& unit,
                                const UnitSkillInfo::SkillData& skill) {
    // The unit names its skill in play by class id, so at most one kind of skill matches.
    bool isEquipped = unit->WildSkill == skill.SkillClassId;
    skillIcon->Set(unit, &skill);
    nowEquipObj->SetActive(isEquipped);
    equipButton->SetActive(!isEquipped);
    // Level 0 means that the unit has not learned the skill.
    bool isLearned = unit->GetSkillLevel(skill.SkillClassId) > 0;
    equipLockObj->SetActive(!isLearned);
    // The button turns grey but still takes clicks, so that ClickEquipBtn can say why it refuses.
    equipButton->GetComponent<Sprite>()->SetGrey(!isLearned);
    LayOutAgain(*equipButton->GetObject());
}

void PopupWildSkillListObj::ClickEquipBtn() {
    // The lock set by Set doubles as the mark of an unlearned skill, so Set has to come before a
    // click.
    if (equipLockObj->IsActive()) return FrontUiManager::ShowToast(LanguageKey::NeedLearnEquip);
    _equip(*skillIcon->UnitSkill());
}

// ---- all of them ----

void PopupWildSkillList::InitDetail() {
    _currentWildSkillIcon = MakeIcon<CommonSkillIcon>(iconObj, 10, 0.95f, nullptr, false, true);
    iconSelect->Init(Bound(this, &PopupWildSkillList::Refresh));
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Units}, &PopupWildSkillList::RefreshWhenShown);
}

void PopupWildSkillList::SetDetail(const Values& values) {
    _unitId = values.unitId;
    // A selection left from an earlier unit must not stay open over the new rows.
    ClearSelectSkill();
    Refresh();
    // Scrolls back only on opening; Refresh leaves the place alone, so the list does not jump when
    // a skill is raised.
    scrollView->ResetPosition();
}

void PopupWildSkillList::ClearSelectSkill() { iconSelect->Hide(); }

void PopupWildSkillList::RefreshWhenShown() {
    // News arrives while the popup is hidden too, and SetDetail fills it again anyway.
    if (IsShow()) Refresh();
}

void PopupWildSkillList::Refresh() {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(_unitId);
    if (!unit) return;
    // A WildSkill of 0 means that none is in play: the icon gets null, the name is empty and the
    // remove button goes away.
    const auto* current = unit->WildSkill > 0
                              ? InfoManager::UnitSkillInfo().GetSkill(unit->ClassId(), unit->WildSkill)
                              : nullptr;
    _currentWildSkillIcon->Set(unit, current);
    _currentWildSkillIcon->SetShowExpProgressBar(false);
    nameLabel->SetText(current ? LanguageManager::GetTypeText(LanguageType::SkillName, current->SkillClassId)
                               : "");
    unEquipButton->SetActive(current != nullptr);

    SkillRules::Skills skills = SkillRules::GetUnitSkillList(*unit->Info, SkillRules::UnitSkillType::Wild);
    // The first function gives a row its actions, the second its skill by index. A press on a row
    // closes the selection, and a click chooses its icon.
    _objs.Show(
        *skillPattern, static_cast<int>(skills.size()),
        [this](int, PopupWildSkillListObj& obj) {
            obj.Init(
                Bound(this, &PopupWildSkillList::ClickEquipBtn),
                [this](LobbySkillIcon& icon) { iconSelect->Choose(_unitId, icon); },
                Bound(this, &PopupWildSkillList::ClearSelectSkill));
        },
        [&](int i, PopupWildSkillListObj& obj) { obj.Set(unit, *skills[static_cast<size_t>(i)]); });
}

// ---- which one is played ----

void PopupWildSkillList::ClickEquipBtn(const UnitSkillInfo::SkillData& skill) {
    // The select box is closed before the question opens on top.
    ClearSelectSkill();
    PopupManager::ShowAddPopup<PopupWildSkillEquipConfirm>(
        {.unit = MyPlayer()->GetUnit(_unitId),
         .skill = &skill,
         .equipped = Bound(this, &PopupWildSkillList::Refresh)});
}

void PopupWildSkillList::ClickUnEquipBtn() {
    ClearSelectSkill();
    // No skill is named in the order, which is how this one differs from the order that equips.
    RequestUnitSelectWildSkill order;
    order.UnitId = _unitId;
    Ask(this, order, &PopupWildSkillList::Refresh);
}

}  // namespace vyr
