/*
 * Lists the groups that a draw favours by turns and lets the player pay rubies to switch to
 * another one. InitDetail says how rows are made and filled; SetDetail has to bring the schedule
 * before ShowDetail fills the list and starts the watch for the next turn. A click passes
 * CanChange and a confirm popup before the request goes out, and its result calls back and closes.
 * Each row turns the goods of its group into lines and shows these as icons.
 */
#include "lobby/gacha/screen/PopupPickUpChange.h"

#include <algorithm>

#include "app/SignManager.h"
#include "client/Ask.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RandomSkillInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/chances/GachaChances.h"
#include "lobby/gacha/screen/GachaDraw.h"
#include "lobby/gacha/screen/LobbyGachaManager.h"
#include "net/packets/GachaPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupPickUpChange)
COMPONENT(vyr::PopupPickUpChangeObj)

namespace vyr {

constexpr int32_t ClosedMinutes = 5;  // before the next change

void PopupPickUpChange::InitDetail() {
    groupList->dragPanel->Init<PopupPickUpChangeObj>(
        [this](int, PopupPickUpChangeObj& row) {
            row.Init(Bound(this, &PopupPickUpChange::ClickPickUpChangeBtn));
        },
        [this](int index, PopupPickUpChangeObj& row) {
            const auto& groups = _gachaInfo->PickUp->PickUpDatas;
            // The turn by start date and clock, kept apart from _currentIndex, which comes from
            // GachaDraw. The row after it is marked as next, and the remainder wraps the end
            // round: with 3 groups and now at 2, row 0 is next.
            int now = _gachaInfo->GetPickUpIndex(_values.schedule->StartDate, InfoManager::Now());
            row.Set(index, _gachaInfo->PickUp->ChangePriceRuby, groups[size_t(index)]);
            row.SetCurrent(index == _currentIndex);
            row.SetNext(index == (now + 1) % int(groups.size()));
        });
}

void PopupPickUpChange::SetDetail(const Values& values) {
    _values = values;
    _gachaInfo = InfoManager::GachaInfos().At(values.schedule->ClassId);
    titleLabel->SetText(LobbyGachaManager::GetPickUpChageText(_gachaInfo->GachaType));
}

void PopupPickUpChange::ShowDetail() {
    Refresh();
    StartRoutine(_timeCheck, CoTimeCheck());
}

void PopupPickUpChange::Refresh() {
    _currentIndex = GachaDraw::PickUpIndexOf(*_values.schedule);
    groupList->SetCount(int(_gachaInfo->PickUp->PickUpDatas.size()), true);
    // A negative index means that no group is current; the list then opens at its top.
    groupList->dragPanel->MoveToRefresh(std::max(_currentIndex, 0));
}

// The turn of the next one has come: what the list says is no longer so.
Routine PopupPickUpChange::CoTimeCheck() {
    // Taken once, before the loop. Asked again after the turn, it would give the turn after that,
    // and the wait would never end.
    DateTime next = _gachaInfo->GetNextPickUpChangeTime(_values.schedule->StartDate, InfoManager::Now());
    while (InfoManager::Now() <= next || !SignManager::IsLoginComplete()) co_await RealSeconds(1);
    FrontUiManager::ShowToast(LanguageKey::RefreshGachaSchedule);
    Close();
}

// ---- changing ----

bool PopupPickUpChange::CanChange(int index) const {
    DateTime now = InfoManager::Now();
    // No message is needed here: SetCurrent hides the change button of this row.
    if (index == _currentIndex) return false;
    // Refuses when the next turn is 5 minutes away or less, so for a turn at 12:00 changes stop at
    // 11:55. The order of the tests decides which message the player sees when several apply; the
    // rubies come last.
    if (_gachaInfo->GetNextPickUpChangeTime(_values.schedule->StartDate, now) <=
        now.AddMinutes(ClosedMinutes)) {
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::PickUpChangeLackTime, ClosedMinutes));
        return false;
    }
    if (now > _values.schedule->EndDate) {
        FrontUiManager::ShowToast(LanguageKey::GachaScheduleEnd);
        return false;
    }
    return Supply::HasProperty(PropertyType::RubyCommon, _gachaInfo->PickUp->ChangePriceRuby);
}

void PopupPickUpChange::ClickPickUpChangeBtn(int index) {
    if (!CanChange(index)) return;
    // The popup's own title, which depends on the kind of draw, serves as the title of the
    // question too. The request is sent only from the confirm callback.
    FrontUiManager::ShowCommonPopup(
        titleLabel->GetText(),
        LanguageManager::GetText(LanguageKey::PickUpChangeConfirm, _gachaInfo->PickUp->ChangePriceRuby),
        Bound(this, [this, index] { RequestGachaChangePickUp(index); }), nullptr);
}

void PopupPickUpChange::RequestGachaChangePickUp(int index) {
    // Inside this method its own name hides the packet of the same name, hence the vyr:: in front.
    vyr::RequestGachaChangePickUp order;
    order.ScheduleId = _values.schedule->Id;
    order.CurrentPickUpIndex = _currentIndex;
    order.ChangePickUpIndex = index;
    Ask(this, order, &PopupPickUpChange::ResultGachaChangePickUp);
}

void PopupPickUpChange::ResultGachaChangePickUp() {
    if (_values.changed) _values.changed();
    Close();
}

// ---- a row ----

namespace {

using Lines = std::vector<GachaChances::Line>;

// Pieces of any skill of one player stand for all of them.
std::optional<GachaChances::Line> FindRandomSkill(const RewardType& good) {
    // The caller has already tested IsRandomSkillPiece, so the offset from T1 counts up from 1: T3
    // gives 3.
    auto rarity = uint8_t(int32_t(good.type) - int32_t(GoodType::RandomSkillPiece_T1) + 1);
    // A typeValue names a school, and no one player's skill can stand for that, so the good stays
    // as it is.
    if (good.typeValue != 0) return GachaChances::Line{good, true, false, 0};
    const auto* skills = InfoManager::RandomSkillInfo().UnitGroupSkillIds.Find(good.typeValue2);
    // Without a skill of this rarity in the group there is nothing to stand for the piece, and the
    // caller adds no line.
    if (!skills || !skills->Find(rarity)) return std::nullopt;
    // The meaning of typeValue changes here: T3 with typeValue2 12 becomes a SkillPiece with 3 and
    // 12, the rarity first and the owner still second.
    return GachaChances::Line{{GoodType::SkillPiece, rarity, good.typeValue2}, true, true, 0};
}

Lines GetShowIconList(const std::vector<GachaInfo::PickUpGood>& goods) {
    Lines lines;
    for (const GachaInfo::PickUpGood& pickUp : goods) {
        RewardType good(pickUp.Good.Type, pickUp.Good.TypeValue, pickUp.Good.TypeValue2);
        if (std::ranges::count(lines, good, &GachaChances::Line::Good) > 0) continue;
        if (!IsRandomSkillPiece(good.type))
            lines.push_back({good, true, false, 0});
        else if (auto line = FindRandomSkill(good))
            lines.push_back(*line);
    }
    if (lines.empty()) return lines;
    // The first line decides how the whole list is treated, which is why an empty list has to
    // leave before this.
    GoodType kind = lines[0].Good.type;
    bool isGear = kind == GoodType::Equipment || kind == GoodType::EquipmentPiece;
    if (isGear) lines = GachaChances::Unify(lines, kind);
    // Puts the greatest typeValue first, so skill pieces made from rarities 1, 3 and 2 stand as 3,
    // 2, 1. The sort is stable and keeps equal ones in their former order; lists of other kinds
    // aren't sorted.
    if (isGear || kind == GoodType::SkillPiece)
        std::ranges::stable_sort(lines, std::greater(),
                                 [](const GachaChances::Line& line) { return line.Good.typeValue; });
    return lines;
}

// Whose goods they are, where one name says it of all.
std::string OwnerOf(const RewardGoodFixed& good) {
    auto school = [](int32_t id) { return LanguageManager::GetTypeText(LanguageType::SchoolName, id); };
    if (good.Type == GoodType::Equipment || good.Type == GoodType::EquipmentPiece)
        return school(good.TypeValue2);
    // TypeValue2 goes before TypeValue: a random piece that names a player shows his name, and
    // only one without falls through to the school. Goods of other kinds give an empty text.
    if (good.Type == GoodType::SkillPiece || (IsRandomSkillPiece(good.Type) && good.TypeValue2 != 0))
        return LanguageManager::GetTypeText(LanguageType::UnitName, good.TypeValue2);
    return IsRandomSkillPiece(good.Type) && good.TypeValue != 0 ? school(good.TypeValue) : "";
}

}  // namespace

void PopupPickUpChangeObj::Init(std::function<void(int)> clickAction) {
    _clickAction = std::move(clickAction);
    for (Object& place : iconObjs)
        _itemIconList.push_back(MakeIcon<CommonItemIcon>(&place, 20, 0.45f, nullptr, true));
}

void PopupPickUpChangeObj::Set(int index, int32_t changePrice, const GachaInfo::PickUpGroup& group) {
    _index = index;
    price->Set(PropertyType::Ruby, changePrice);
    // The first good speaks for the whole group.
    nameLabel->SetText(group.PickUpGoods.empty() ? "" : OwnerOf(group.PickUpGoods[0].Good));
    Lines lines = GetShowIconList(group.PickUpGoods);
    for (size_t i = 0; i < _itemIconList.size(); i++) {
        CommonItemIcon& icon = *_itemIconList[i];
        // There is one icon for each of the five places. With 3 lines the last two icons are
        // hidden, and lines past the fifth don't show.
        icon.SetActive(i < lines.size());
        if (i >= lines.size()) continue;
        const RewardType& good = lines[i].Good;
        if (lines[i].IsUnified)
            icon.SetUnifiedGood(good, true);
        else
            icon.Set(good.type, good.typeValue, good.typeValue2, 1);
        // Comes after the icon is set, since Set was given a count of 1 that the row doesn't want
        // to show.
        icon.SetCountText("");
    }
}

void PopupPickUpChangeObj::SetCurrent(bool isCurrent) {
    currentObj->SetActive(isCurrent);
    // The price and the button lie inside changeObj, so the current row offers no change.
    changeObj->SetActive(!isCurrent);
}

void PopupPickUpChangeObj::SetNext(bool isNext) { nextObj->SetActive(isNext); }

}  // namespace vyr
