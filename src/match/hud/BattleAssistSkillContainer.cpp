/*
 * Keeps one entry for each unit's special and shows the best of those on court on the icons.
 * RefreshAssistSkill changes the entries alone; SetAssistSkillIcon must follow for the icons to
 * show it. A touch or SkillAutoUse ends in ClickAssistIcon, which refuses with a toast or marks
 * the icon as ready and tells the server. UseAssistSkill updates the one icon whose special is
 * played.
 */
#include "match/hud/BattleAssistSkillContainer.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "match/court/BattleUnit.h"
#include "match/hud/PopupBattleSkillDetail.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleAssistSkillContainer)

namespace vyr {

void BattleAssistSkillContainer::Init(BattleManager& manager) {
    _manager = &manager;
    for (BattleAssistSkillIcon& icon : icons)
        icon.Init([this](BattleAssistSkillIcon& touched) { ClickAssistIcon(touched); },
                  [this](BattleAssistSkillIcon& touched) { ShowDetail(touched); });
}

// Finds the entry by the unit's address and adds one if there is none. The unit must have this
// skill, since what Find returns is used unchecked.
void BattleAssistSkillContainer::RefreshAssistSkill(BattleUnit& unit, int32_t skillClassId, bool isUsable,
                                                    bool isCourtUnit, bool isReady) {
    auto known =
        std::ranges::find_if(_skills, [&](const AssistSkill& skill) { return skill.Unit.Get() == &unit; });
    AssistSkill& skill = known == _skills.end() ? _skills.emplace_back() : *known;
    const BattleUnit::BattleSkill& own = *unit.AllSkills.Find(skillClassId);
    skill.Unit = &unit;
    skill.SkillClassId = skillClassId;
    skill.IsUsable = isUsable;
    skill.IsCourtUnit = isCourtUnit;
    skill.IsUseReady = isReady;
    // 3 points of 4 give 0.75. A skill that needs no points counts as full, which also avoids
    // dividing by zero.
    skill.Progress =
        own.NeedPoint() > 0 ? static_cast<float>(own.CurrentPoint) / static_cast<float>(own.NeedPoint()) : 1;
}

// A charged libero comes first, then who plays, is charged, and defends best.
void BattleAssistSkillContainer::SetAssistSkillIcon() {
    const BattleEntry& entry = BattleEntry::Now();
    if (entry.IsReplayMode || entry.BattleType == BattleType::Tutorial) return;  // there is nothing to arm
    // Entries whose unit is gone must go first, because the sort reads the unit of those that
    // remain.
    std::erase_if(_skills, [](const AssistSkill& skill) { return !skill.Unit; });
    // Tuples compare from left to right and greater puts true first, so defence decides only
    // between units equal in all before it. Full ties keep their order, so icons do not change
    // places without a reason.
    std::ranges::stable_sort(_skills, std::greater(), [](const AssistSkill& skill) {
        bool isLibero = skill.Unit->Position() == Position::Li && skill.IsCourtUnit && skill.IsUsable;
        return std::tuple(isLibero, skill.IsCourtUnit, skill.IsUsable, skill.Progress,
                          skill.Unit->GetTotalDef());
    });
    for (int i = 0; i < icons.Count(); i++) {
        // Units on court sort before the others, so the shown icons have no gap between them.
        bool isShown = static_cast<size_t>(i) < _skills.size() && _skills[static_cast<size_t>(i)].IsCourtUnit;
        if (!isShown) {
            icons[i].SlideOut();
            continue;
        }
        icons[i].SlideIn();
        icons[i].Set(_skills[static_cast<size_t>(i)]);
    }
}

void BattleAssistSkillContainer::ClickAssistIcon(BattleAssistSkillIcon& icon) {
    // This refers to the icon's own values, so ShowReady below changes what is seen through it.
    const BattleAssistSkillIcon::Values& skill = icon.Shown();
    bool isCharged = skill.Progress >= 1;
    LanguageKey refusal{};
    // The first reason that fits is told: a special neither charged nor usable is refused for its
    // charge.
    if (!isCharged)
        refusal = LanguageKey::SkillCoolTime;
    else if (!skill.IsUsable)
        refusal = LanguageKey::SkillUnactivate;
    else if (_manager->UseSpecialSkillReady.Contains(skill.Unit->Id))
        refusal = LanguageKey::SkillUseReady;
    if (refusal != LanguageKey{}) return FrontUiManager::ShowToast(LanguageManager::GetText(refusal));
    // The icon changes at once, without waiting for an answer from the server.
    icon.ShowReady();
    if (!_manager->IsAuto()) FrontUiManager::ShowNews(LanguageKey::SkillArmed);
    _manager->SendAssistSkillToServer(skill.Unit->Id, skill.SkillClassId);
}

void BattleAssistSkillContainer::SkillAutoUse() {
    // While a special waits to be used, no other is armed. The icons hold the sorted order, so the
    // first that fits is also the best.
    if (!_manager->UseSpecialSkillReady.empty()) return;
    for (BattleAssistSkillIcon& icon : icons) {
        if (icon.IsActive() && icon.Shown().IsUsable) return ClickAssistIcon(icon);
    }
}

void BattleAssistSkillContainer::UseAssistSkill(BattleUnit& unit, int32_t skillClassId) {
    // The points are read anew from the unit here. There is no sorting afterwards, so the icon
    // keeps its place while its effect plays.
    RefreshAssistSkill(unit, skillClassId, false, true, false);
    for (BattleAssistSkillIcon& icon : icons) {
        if (!icon.IsActive() || icon.Shown().Unit.Get() != &unit) continue;
        // The entry is sure to be found, since the refresh above has made or updated it.
        icon.Set(*std::ranges::find_if(_skills,
                                       [&](const AssistSkill& skill) { return skill.Unit.Get() == &unit; }));
        icon.PlayUse();
    }
}

void BattleAssistSkillContainer::ShowDetail(BattleAssistSkillIcon& icon) {
    const BattleAssistSkillIcon::Values& skill = icon.Shown();
    // Kept for the closing action, so that it lifts the pause only if this call set it. An online
    // match runs on behind the popup.
    bool isStopped = !BattleEntry::Now().IsOnlineMode;
    if (isStopped) _manager->SetPause(true);
    PopupManager::Show<PopupBattleSkillDetail>({.unit = skill.Unit->UnitInfo,
                                                .skill = skill.Unit->AllSkills.Find(skill.SkillClassId)->Data,
                                                .level = skill.Unit->GetSkillLevel(skill.SkillClassId),
                                                .shirt = skill.Unit->Shirt,
                                                .card = icon.Card(),
                                                .isAtSide = true,
                                                .close = Bound(this, std::function([this, isStopped] {
                                                                   if (isStopped) _manager->SetPause(false);
                                                               }))});
}

}  // namespace vyr
