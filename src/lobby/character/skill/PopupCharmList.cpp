/*
 * Fills a popup with one row for each charm in the unit's charm group, and sends the requests to
 * wear, take off or raise one. A row or the box beside it only reports a charm's class id through
 * callbacks; the popup alone talks to the server. It keeps the unit's id and fetches the unit
 * again for each refresh and each step that needs it. Answers to requests and news about the purse
 * or the units both lead back to Refresh, which redraws every row. SetDetail has to come first,
 * since it sets that id.
 */
#include "lobby/character/skill/PopupCharmList.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ItemInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CharmGroupInfo.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/CharmLevelUpInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "net/packets/UnitPackets.h"
#include "ui/Supply.h"
#include "ui/icon/CommonCharmIcon.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupCharmListObj)
COMPONENT(vyr::PopupCharmListSelect)
COMPONENT(vyr::PopupCharmList)

namespace vyr {

// A charm that the player has no entry for counts as 0 pieces, so callers need no check of their
// own.
static int32_t CharmPieces(int32_t classId) {
    auto charm = MyPlayer()->GetCharm(classId);
    return charm ? charm->Count : 0;
}

// None at the highest level.
static const SkillLevelUpInfo::PriceData* CharmPrice(const UnitInstance& unit, int32_t classId) {
    // Levels count from 1 and prices from index 0, so level 1 reads PriceDatas[0]. The second test
    // covers a table with fewer prices than levels: with MaxLevel 10 and 8 prices, level 8 reads
    // PriceDatas[7] and level 9 gets null. The result points into the table and is not the
    // caller's to free.
    const CharmLevelUpInfo& table = InfoManager::CharmLevelUpInfo();
    int32_t level = unit.GetCharmLevel(classId);
    bool canRise = level < table.MaxLevel && level <= table.PriceDatas.Count();
    return canRise ? &table.PriceDatas[level - 1] : nullptr;
}

// ---- one of them ----

void PopupCharmListObj::Init(Action equip, Action clicked, std::function<void()> pressed) {
    _equip = std::move(equip);
    // The click asks for ClassId() when it happens and not when the row is set up, so a row that
    // Set has given another charm reports the new one. The second function passes on only the
    // press and drops the release; the popup uses it to hide the box before the click shows it
    // again.
    _icon = MakeIcon<CommonCharmIcon>(
        iconObj, 10, 0.5f, [this, clicked = std::move(clicked)] { clicked(ClassId()); },
        [pressed = std::move(pressed)](bool isPressed) {
            if (isPressed) pressed();
        },
        true);
}

// The icon is the only holder of the id, so this needs Init and then Set to have run.
int32_t PopupCharmListObj::ClassId() const { return _icon->ClassId; }

void PopupCharmListObj::Set(const std::shared_ptr<const UnitInstance>& unit, int32_t classId) {
    _icon->Set(unit, classId);
    const CharmInfo& charm = *InfoManager::CharmInfos().At(classId);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::CharmName, classId));
    statLabel->SetText(FormatText("{0} [7CFFB6]+{1}[-]", GameTexts::GetStatName(charm.StatType),
                                  charm.GetFinalPower(unit->GetCharmLevel(classId))));
    const auto* price = CharmPrice(*unit, classId);
    int32_t pieces = CharmPieces(classId);
    pieceLabel->SetText(price ? FormatText("{0}/{1}", pieces, price->NeedPiece)
                              : LanguageManager::GetText(LanguageKey::Max));
    // With 15 pieces of 20 the bar stands at 0.75 and is Sky; from 20 on it is Sun. Without a
    // price, or with one that needs no pieces, it is full, which also avoids a division by zero.
    pieceBar->SetValue(price && price->NeedPiece > 0 ? float(pieces) / float(price->NeedPiece) : 1);
    pieceBar->SetTint(pieceBar->Value() >= 1 ? LookTint::Sun : LookTint::Sky);
    // Exactly one of these two is on: the mark for the worn charm, the button for the others.
    nowEquipObj->SetActive(unit->Charm == classId);
    equipButton->SetActive(unit->Charm != classId);
}

void PopupCharmListObj::ClickEquipBtn() { _equip(ClassId()); }

// ---- what can be done with it ----

void PopupCharmListSelect::Init(Action levelUp, Action getWay) {
    _levelUp = std::move(levelUp);
    _getWay = std::move(getWay);
}

void PopupCharmListSelect::Show(const UnitInstance& unit, int32_t classId) {
    On();
    _classId = classId;
    const auto* price = CharmPrice(unit, classId);
    // Only pieces decide whether the button appears. Gold is checked at the click, so a player
    // short of gold still sees the price.
    bool canRise = price && CharmPieces(classId) >= price->NeedPiece;
    levelUpButton->SetActive(canRise);
    if (canRise) levelUpPrice->Set(PropertyType::Gold, price->NeedGold);
    // Comes last, because the button that was just switched on or off changes what has to be laid
    // out.
    LayOutAgain(*bodyObj);
}

// ---- all of them ----

void PopupCharmList::InitDetail() {
    _currentCharmIcon = MakeIcon<CommonCharmIcon>(iconObj, 10, 1.0f, nullptr, nullptr, false);
    charmSelect->Init(Bound(this, &PopupCharmList::ClickLevelUpBtn),
                      Bound(this, &PopupCharmList::ClickGetWayBtn));
    // News can arrive while the popup is closed, which is why the listener is RefreshWhenShown and
    // not Refresh itself.
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Units}, &PopupCharmList::RefreshWhenShown);
}

void PopupCharmList::SetDetail(const Values& values) {
    _unitId = values.unitId;
    // The box may still be open on a charm of the unit shown before. The scroll position is reset
    // only in this method, so a refresh after a request leaves the player where they were.
    ClearSelect();
    Refresh();
    scrollView->ResetPosition();
}

void PopupCharmList::ClearSelect() { charmSelect->Off(); }

void PopupCharmList::RefreshWhenShown() {
    if (IsShow()) Refresh();
}

void PopupCharmList::Refresh() {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(_unitId);
    if (!unit) return;
    const CharmGroupInfo* group = InfoManager::CharmGroupInfos().Find(unit->Info->CharmGroup);
    // A unit without a charm group gets an empty array and so no rows, and the rest of the popup
    // is still filled.
    Array<int32_t> charms = group ? group->CharmClassIds : Array<int32_t>(Present);
    _objs.Show(
        *charmPattern, static_cast<int>(charms.Count()),
        [this](int, PopupCharmListObj& obj) {
            obj.Init(Bound(this, &PopupCharmList::EquipCharm), Bound(this, &PopupCharmList::SelectCharm),
                     Bound(this, &PopupCharmList::ClearSelect));
        },
        [&](int i, PopupCharmListObj& obj) { obj.Set(unit, charms[i]); });
    _currentCharmIcon->Set(unit, unit->Charm);
    // A Charm of 0 means that none is worn: the name is blank and there is nothing to take off.
    nameLabel->SetText(unit->Charm > 0 ? LanguageManager::GetTypeText(LanguageType::CharmName, unit->Charm)
                                       : "");
    unEquipButton->SetActive(unit->Charm > 0);
}

void PopupCharmList::SelectCharm(int32_t classId) {
    constexpr float Way = 240;
    for (int i = 0; i < _objs.Count(); i++) {
        if (_objs[i].ClassId() != classId) continue;
        charmSelect->Show(*MyPlayer()->GetUnit(_unitId), classId);
        // The box and the icon have different parents, so it first takes the icon's world
        // position. The step to the side is then made in its own local units: a local x of -100
        // becomes 140. Returning here ends the search at the first match.
        charmSelect->GetObject()->SetPosition(_objs[i].IconObj()->Position());
        glm::vec3 place = charmSelect->GetObject()->LocalPosition();
        return charmSelect->GetObject()->SetLocalPosition({place.x + Way, place.y, 0});
    }
}

void PopupCharmList::EquipCharm(int32_t classId) {
    ClearSelect();
    // The same request serves both ways, since a class id of 0 takes the charm off. The rows
    // change only when the answer has come.
    RequestUnitCharmEquip order;
    order.UnitId = _unitId;
    order.CharmClassId = classId;
    Ask(this, order, &PopupCharmList::Refresh);
}

void PopupCharmList::ClickLevelUpBtn(int32_t classId) {
    ClearSelect();
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(_unitId);
    const auto* price = CharmPrice(*unit, classId);
    // Asked again with the present level, since the charm may have reached its highest level after
    // the box was shown.
    if (!price || !Supply::HasProperty(PropertyType::Gold, price->NeedGold)) return;
    RequestUnitCharmLevelUp order;
    order.UnitId = _unitId;
    order.CharmClassId = classId;
    // The request names the level to reach and not the number of steps: from level 3 it sends 4.
    order.CharmNextLevel = static_cast<uint8_t>(unit->GetCharmLevel(classId) + 1);
    Ask(this, order, &PopupCharmList::Refresh);
}

void PopupCharmList::ClickGetWayBtn(int32_t classId) {
    ClearSelect();
    PopupManager::ShowAddPopup<PopupItemGet>({.good = {GoodType::Charm, classId, 0, 0}});
}

}  // namespace vyr
