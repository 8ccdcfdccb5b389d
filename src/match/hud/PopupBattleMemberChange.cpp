/*
 * Lets the player pick one unit on the court and one on the bench and orders their exchange from
 * the match. SetDetail keeps the values, fills the places and ends in Select, which redraws them
 * all whenever the selection or the shown stat changes. A click goes to ClickPlace, which asks
 * CanChange and then selects, shows a toast or hands the pair to OrderChange. Places count from 1,
 * so place n is memberObjs[n - 1], and 0 stands for no selection. InitDetail has to run before
 * SetDetail, because it makes the icons the places draw on.
 */
#include "match/hud/PopupBattleMemberChange.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupBattleMemberChange)
COMPONENT(vyr::PopupBattleMemberChangeObj)

namespace vyr {

constexpr int courtPlaces = 6, memberIconDepth = 10;

// ---- One place ----

void PopupBattleMemberChangeObj::Init(float scale, std::function<void()> clicked) {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, memberIconDepth, scale, false);
    _icon->SetClickAction([clicked = std::move(clicked)](CommonUnitIcon&) { clicked(); });
}

// Keeps the unit for the later calls that read Unit. Null empties the icon with a null instance
// and leaves before the unit is read.
void PopupBattleMemberChangeObj::Set(BattleUnit* unit) {
    Unit = unit;
    if (!unit) return _icon->Set(std::shared_ptr<const UnitInstance>());
    const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    _icon->Shirt = unit->Shirt;
    // The icon takes experience instead of a level, so the level is turned into the total that
    // belongs to it.
    _icon->Set(unit->UnitInfo, levels.LevelToTotalExp(unit->Level), unit->Rank, unit->Tier);
    _icon->SetCondition(std::min<int32_t>(unit->BuffCondition, 4));
    _icon->SetHealth(Truncate(unit->Health));
}

void PopupBattleMemberChangeObj::SetState(bool isSelected, bool isChangeable, bool isPale) {
    _icon->SetSelect(isSelected);
    _icon->SetSelectAble(isChangeable);
    _icon->SetGrey(isPale);
}

void PopupBattleMemberChangeObj::SetStatLabel(const BattleUnit* selected, UnitShowStatType type) {
    struct Line {
        LanguageKey Name;
        int32_t (*Value)(const BattleUnit& unit);
    };
    // Type is a template argument, so the inner lambda captures nothing and can turn into the
    // plain function pointer that Line holds.
    auto stat = []<StatType Type>() {
        return [](const BattleUnit& unit) { return static_cast<int32_t>(unit.GetStat(Type)); };
    };
    // Indexed by the value of UnitShowStatType, so the rows must keep the order of that enum. The
    // row of None is empty and its Value pointers are null.
    static const std::array<Line, 2> lines[] = {
        {},
        {{{LanguageKey::AtkSquadUnit, [](const BattleUnit& unit) { return unit.GetTotalAtk(); }},
          {LanguageKey::DefSquadUnit, [](const BattleUnit& unit) { return unit.GetTotalDef(); }}}},
        {{{LanguageKey::ShowStatServe, stat.operator()<StatType::Serve>()},
          {LanguageKey::ShowStatInt, stat.operator()<StatType::Int>()}}},
        {{{LanguageKey::ShowStatReceive, stat.operator()<StatType::Receive>()},
          {LanguageKey::ShowStatAgi, stat.operator()<StatType::Agi>()}}},
        {{{LanguageKey::ShowStatPower, stat.operator()<StatType::Power>()},
          {LanguageKey::ShowStatToss, stat.operator()<StatType::Toss>()}}},
        {{{LanguageKey::ShowStatBlock, stat.operator()<StatType::Block>()},
          {LanguageKey::ShowStatJump, stat.operator()<StatType::Jump>()}}},
    };
    // None has to leave here, since its row has no function to call below.
    bool isShown = Unit && type != UnitShowStatType::None;
    overallObj->SetActive(isShown);
    if (!isShown) return;
    constexpr Color attack = Color::Hex(0xFF8FBF), defence = Color::Hex(0x7DB8FF),
                    lower = Color::Hex(0x8A93AD);
    for (int i = 0; i < 2; i++) {
        const Line& line = lines[static_cast<size_t>(type)][static_cast<size_t>(i)];
        int32_t value = line.Value(*Unit);
        Label& label = i == 0 ? *atkLabel : *defLabel;
        label.SetText(FormatText("{0} {1}", LanguageManager::GetText(line.Name), value));
        // Equal values keep their colour: against a selected unit with 120, a 119 turns grey and a
        // 120 does not. So the selected unit does not grey itself.
        bool isLower = selected && value < line.Value(*selected);
        label.SetColor(isLower ? lower : i == 0 ? attack : defence);
    }
}

// ---- The popup ----

void PopupBattleMemberChange::InitDetail() {
    for (int i = 0; i < memberObjs.Count(); i++)
        memberObjs[i].Init(i < courtPlaces ? 0.7f : 0.62f, [this, i] { ClickPlace(i + 1); });
}

void PopupBattleMemberChange::SetDetail(const Values& values) {
    _values = values;
    if (!values.match) return;
    const auto& limits = ConstantInfo::Battle;
    // Shows what is left, not what was used: with 6 allowed and 2 made, the text gets 4 and 6.
    titleLabel->SetText(LanguageManager::GetText(
        LanguageKey::MemberChangeRemainCount, limits.MaxChangeUnitCount - values.changeUnitCount,
        int32_t(limits.MaxChangeUnitCount), limits.MaxChangeLiberoUnitCount - values.changeLiberoCount,
        int32_t(limits.MaxChangeLiberoUnitCount)));
    const BattleManager& match = *values.match;
    // The units must stand in their places before RefreshReserved and Select run, as both read
    // Unit.
    for (int i = 0; i < memberObjs.Count(); i++) {
        memberObjs[i].Set(match.GetUnitByRotatePosition(match.Match.MyTeam, static_cast<uint8_t>(i + 1)));
    }
    ShowCoach();
    RefreshReserved();
    // Set before Select, which draws the labels by it.
    _statType = match.Match.IsMyTeamServe ? UnitShowStatType::Serve : UnitShowStatType::None;
    Select(0);
}

void PopupBattleMemberChange::ShowCoach() {
    const VyrBattleCoachArg* arg = _values.match->MyCoach();
    auto coach = arg ? MyPlayer()->GetCoachByClassId(arg->CoachClassId) : nullptr;
    coachObj->SetActive(coach != nullptr);
    if (!coach) return;
    // An icon from an earlier opening is used again, so that a second one is not laid over it.
    auto* icon = coachIconObj->GetObject()->GetComponentInChildren<CommonCoachIcon>(true);
    if (!icon)
        icon = MakeIcon<CommonCoachIcon>(coachIconObj->GetObject(), memberIconDepth, 0.68f, false, nullptr);
    icon->Set(coach, false);
    icon->SetShowPieceProgressObj(false);
    icon->nameLabel->Off();
    coachNameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::CoachName, coach->ClassId()));
}

void PopupBattleMemberChange::RefreshReserved() {
    uint32_t court = _values.match->ChangeCourtUnitId(), bench = _values.match->ReserveChangeUnitId();
    // Both halves of a waiting change are marked. With 0 as the bench unit no place is marked.
    for (PopupBattleMemberChangeObj& place : memberObjs)
        place.SetReserved(place.Unit && bench != 0 && (place.Unit->Id == court || place.Unit->Id == bench));
}

BattleUnit* PopupBattleMemberChange::UnitAt(int place) const {
    return place > 0 ? memberObjs[place - 1].Unit.Get() : nullptr;
}

// A libero plays in the back line, does not serve, and may always change places as long as changes of liberos
// are left.
PopupBattleMemberChange::Change PopupBattleMemberChange::CanChange(int place, int other) const {
    // The two may come in either order: places 9 and 2 give court 2 and bench 9.
    int court = std::min(place, other), bench = std::max(place, other);
    const BattleUnit *out = UnitAt(court), *in = UnitAt(bench);
    // Two on the court, two on the bench, the same place twice or an empty place end here. Places
    // 3 and 5, for example, give bench 5, which is not above 6.
    if (!out || !in || court > courtPlaces || bench <= courtPlaces) return Change::NotHere;
    const BattleManager& match = *_values.match;
    bool isServing = match.CurrentServeTeam() == match.Match.MyTeam;  // also while the rally runs
    bool isOutLibero = out->Position() == Position::Li, isInLibero = in->Position() == Position::Li;
    bool isLeft = _values.changeUnitCount < ConstantInfo::Battle.MaxChangeUnitCount;
    bool isLiberoLeft = _values.changeLiberoCount < ConstantInfo::Battle.MaxChangeLiberoUnitCount;
    // Liberos have a count of their own, so a change with one of them can still go on when the
    // ordinary changes are used up.
    if (!isLeft && !(isLiberoLeft && (isOutLibero || isInLibero))) return Change::NoneLeft;
    constexpr size_t withOneOnTheBench = courtPlaces + 1;
    bool isOnlyOne = match.GetTeamUnits(match.Match.MyTeam).size() == withOneOnTheBench;
    // With seven in the team a single unit sits on the bench. While the other side has the serve
    // and ordinary changes are left, the libero may not be swapped for that one.
    if (isLeft && isOutLibero && !isServing && isOnlyOne) return Change::LiberoStays;
    // Where a libero may come in: places 2 and 3, and place 1 unless the own team serves. Place 4
    // and above are refused.
    bool isLiberoPlace = court <= 3 && !(court == 1 && isServing);
    // Once the ordinary changes are used up, a libero on place 1 cannot go out while the own team
    // serves.
    bool isStuck = !isLeft && isOutLibero && court == 1 && isServing;
    return (!isInLibero || isLiberoPlace) && !isStuck ? Change::Possible : Change::NotHere;
}

void PopupBattleMemberChange::ClickPlace(int place) {
    if (!UnitAt(place)) return;
    if (_selected == 0) return Select(place);
    switch (CanChange(_selected, place)) {
        case Change::Possible: return OrderChange(_selected, place);
        case Change::NoneLeft:
            FrontUiManager::ShowToast(LanguageKey::MemberChangeCountOver);
            return Select(0);
        case Change::LiberoStays:
            FrontUiManager::ShowToast(LanguageKey::Rot7CannotLiberoOut);
            return Select(0);
        // Clicking the selected place again clears the selection. Another place that cannot be
        // exchanged with it becomes the new selection, so a player can move on without clearing
        // first.
        case Change::NotHere: return Select(place == _selected ? 0 : place);
    }
}

void PopupBattleMemberChange::Select(int place) {
    _selected = place;
    hintLabel->SetActive(place == 0);
    for (int i = 0; i < memberObjs.Count(); i++) {
        bool isSelected = i + 1 == place;
        bool isPossible = place > 0 && CanChange(place, i + 1) == Change::Possible;
        memberObjs[i].SetState(isSelected, isPossible, place > 0 && !isSelected && !isPossible);
        bool isCompared = place == 0 || isSelected || isPossible;
        // With a selection, places that are neither selected nor possible get None, which hides
        // their numbers. Without one, UnitAt(0) is null and nothing turns grey.
        memberObjs[i].SetStatLabel(UnitAt(place), isCompared ? _statType : UnitShowStatType::None);
    }
    // In the order of UnitShowStatType, which is the index.
    constexpr LanguageKey names[] = {LanguageKey::ShowStatNone, LanguageKey::ShowStatBattlePower,
                                     LanguageKey::StatServe,    LanguageKey::StatReceive,
                                     LanguageKey::StatPower,    LanguageKey::StatBlock};
    statTitleLabel->SetActive(_statType != UnitShowStatType::None);  // the button says it then
    statTypeBtnLabel->SetText(LanguageManager::GetText(names[static_cast<size_t>(_statType)]));
}

// A change that waits already makes room for the new one.
void PopupBattleMemberChange::OrderChange(int place, int other) {
    BattleManager& match = *_values.match;
    // An order with 0 for the bench unit takes the waiting change back.
    if (uint32_t waiting = match.ChangeCourtUnitId()) match.OrderChangeUnit(waiting, 0);
    // The unit on the court comes first, whichever was clicked first; the lower place is the one
    // on the court.
    match.OrderChangeUnit(UnitAt(std::min(place, other))->Id, UnitAt(std::max(place, other))->Id);
    FrontUiManager::ShowToast(LanguageKey::MemberChangeTimingRule);
    Close();
}

void PopupBattleMemberChange::ClickStatType() {
    constexpr int count = static_cast<int>(UnitShowStatType::Block) + 1;
    // Goes round: after Block, 5, comes 6 % 6 = 0, which is None. Selecting the same place again
    // then redraws the labels.
    _statType = static_cast<UnitShowStatType>((static_cast<int>(_statType) + 1) % count);
    Select(_selected);
}

void PopupBattleMemberChange::ClickReset() {
    BattleManager& match = *_values.match;
    // While the match is carrying out a change, the button does nothing.
    if (match.IsChangingOrder()) return;
    if (uint32_t waiting = match.ChangeCourtUnitId()) match.OrderChangeUnit(waiting, 0);
    for (PopupBattleMemberChangeObj& place : memberObjs) place.SetReserved(false);
    Select(0);
}

void PopupBattleMemberChange::AfterCloseDetail() {
    // Emptied before the call, so it runs once per SetDetail, and the callback may fill _values
    // anew while it runs.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
