/*
 * Decides what a tap on a skill icon leads to. Choose drops the former choice, stores unit and
 * icon, and then either starts learning or frames the icon and shows the buttons beside it.
 * Learning ends in Learned, straight from the request or by way of a purchase popup. The button
 * handlers work with what Choose stored, and outcomes are reported through _changed, which Init
 * has to set beforehand.
 */
#include "lobby/character/skill/LobbySkillIconSelect.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SkillRules.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "lobby/character/skill/LobbySkillIcon.h"
#include "lobby/character/skill/PopupSkillLevelUp.h"
#include "lobby/character/skill/PopupWildSkillBuyConfirm.h"
#include "net/packets/UnitPackets.h"
#include "ui/pieces/ButtonLook.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySkillIconSelect)

namespace vyr {

void LobbySkillIconSelect::Choose(uint64_t unitId, LobbySkillIcon& icon) {
    // Has to come before _icon is replaced, or the old icon would keep its frame.
    Hide();
    auto unit = MyPlayer()->GetUnit(unitId);
    if (!unit || !icon.UnitSkill()) return;
    _unitId = unitId;
    _icon = &icon;
    // A next form that is open counts as learnable too, so a skill already learned can also go
    // this way instead of to the buttons.
    if (icon.Learnable()) return Learn(*unit, *icon.Learnable());
    icon.SetSelect(true);
    Show(*unit);
}

void LobbySkillIconSelect::Hide() {
    if (_icon) _icon->SetSelect(false);
    Off();
}

// ---- learning ----

void LobbySkillIconSelect::Learn(const UnitInstance& unit, const UnitSkillInfo::SkillData& skill) {
    // A skill with a price goes through the confirmation popup, which gets Learned as its
    // callback; one without is requested at once.
    if (skill.PriceCount > 0)
        return PopupManager::ShowAddPopup<PopupWildSkillBuyConfirm>(
            {.unit = MyPlayer()->GetUnit(unit.Id()),
             .skill = &skill,
             .bought = Bound(this, &LobbySkillIconSelect::Learned)});
    RequestUnitSkillBuy order;
    order.UnitId = unit.Id();
    order.SkillClassId = skill.SkillClassId;
    Ask(this, order, &LobbySkillIconSelect::Learned);
}

void LobbySkillIconSelect::Learned() {
    if (_icon) _icon->PlayOpenEffect();
    _changed();
}

// ---- the two buttons ----

static int32_t PiecesForNextLevel(const UnitInstance& unit, const UnitSkillInfo::SkillData& skill) {
    const auto* price = SkillRules::LevelUpNeedPrice(*skill.Info, unit.GetSkillLevel(skill.SkillClassId));
    // No price entry gives 0, which Show reads as a level that cannot rise, not as one that is
    // free.
    return price ? price->NeedPiece : 0;
}

void LobbySkillIconSelect::Show(const UnitInstance& unit) {
    const UnitSkillInfo::SkillData& skill = *_icon->UnitSkill();
    int32_t needed = PiecesForNextLevel(unit, skill);
    // Own pieces and master pieces of the same rarity are added up: with 12 needed, 8 and 5 are
    // enough. Gold is not looked at here.
    int32_t pieces =
        MyPlayer()->GetGoodCount(GoodType::SkillPiece, skill.OriginSkillClassId, unit.Info->GroupId) +
        MyPlayer()->GetMasterSkillPiece(skill.Info->Rarity);
    bool canRise = skill.Info->UseLevelUp && needed > 0 && pieces >= needed;
    On();
    SetButtonLook(*levelUpBtn, *levelUpBtnLabel, canRise ? "main small button" : "steel small button",
                  canRise ? LanguageKey::LevelUp : LanguageKey::DetailView);
    getWayBtn->SetActive(skill.Info->UseLevelUp);
    // Follows the switching of getWayBtn, so that the layout goes by the buttons that are on.
    LayOutAgain(*bodyObj);
    PlaceBody();
}

// Beside the skill, towards the middle of the list.
void LobbySkillIconSelect::PlaceBody() {
    constexpr float Way = 240;
    // Taken over as a world position, since the icon may have another parent; the local x read
    // below is then in this object's own terms.
    GetObject()->SetPosition(_icon->GetObject()->Position());
    const Panel* window = ScrollView::Around(*GetObject())->GetPanel();
    float place = GetObject()->LocalPosition().x, end = window->Area().Right();
    // With an end of 700, a place of 100 needs 580 and the body goes to the right; a place of 300
    // would need 780, so it goes to the left.
    bodyObj->SetLocalPosition({place + 2 * Way < end ? Way : -Way, 0, 0});
}

void LobbySkillIconSelect::ClickLevelUpBtn() {
    // Hide leaves _icon and _unitId as they are, so both can still be used below.
    Hide();
    PopupManager::ShowAddPopup<PopupSkillLevelUp>(
        {.unitId = _unitId, .skill = _icon->UnitSkill(), .closed = _changed});
}

void LobbySkillIconSelect::ClickGetWayBtn() {
    Hide();
    auto unit = MyPlayer()->GetUnit(_unitId);
    const UnitSkillInfo::SkillData& skill = *_icon->UnitSkill();
    PopupManager::ShowAddPopup<PopupItemGet>({.good = {GoodType::SkillPiece, skill.OriginSkillClassId,
                                                       unit->Info->GroupId, PiecesForNextLevel(*unit, skill)},
                                              .stageReadyClosed = _changed,
                                              .closed = _changed});
}

}  // namespace vyr
