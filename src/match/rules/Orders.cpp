// What players ask for, and when it takes effect.
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

// Collects what players ask for under a lock and plays it during the match step. UpdateOrder takes
// the queue over as a whole, and std::visit leads each order to its PlayOrder overload, which
// checks that the sender may do this before it changes the match. Cards and specials act at once
// on the units in _tempUnitActions, while assists and substitutions are kept in lists until their
// moment comes. ChangeUnitOrders checks reserved substitutions again and carries them out. A
// player who joins again gets the state in notices sent to him alone.
void VyrBattlePlay::AddOrder(uint32_t senderDbId, const IVyrBattleOrder& order) {
    std::lock_guard lock(_orderLock);
    _orderQueue.push_back({senderDbId, order});
}

// Orders that come meanwhile wait for the next step.
void VyrBattlePlay::UpdateOrder() {
    {
        // The lock covers the swap but not the playing, so senders do not wait for the match.
        // Clearing first is needed because the swap makes the old contents the new queue;
        // otherwise the orders of the last step would come back.
        std::lock_guard lock(_orderLock);
        _takenOrders.clear();
        _takenOrders.swap(_orderQueue);
    }
    for (const auto& [sender, order] : _takenOrders) {
        OrderType type = order.Type();
        // In full auto the remaining kinds of order are dropped, not kept for later.
        bool isTaken = !IsFullAuto || type == OrderType::Ready || type == OrderType::GiveUp ||
                       type == OrderType::GetCurrentInfo;
        if (!isTaken) continue;
        int32_t player = GetPlayerIndexByDbId(sender);
        // A sender who is no player has no time to keep, but his order is still passed on; the
        // overloads decide for themselves what to do with him.
        if (player >= 0) _lastOrderTimes[static_cast<size_t>(player)] = Now;
        std::visit([this, sender = sender](const auto& order) { PlayOrder(sender, order); }, order.Order);
    }
}

// ---- Who may order what ----

int32_t VyrBattlePlay::GetPlayerIndexByDbId(uint32_t dbId) const {
    const Array<VyrBattlePlayerArg>& players = _initGame.PlayerArgs;
    for (int32_t i = 0; i < players.Count(); i++) {
        // Bots and computer players carry DbId 0, so 0 must not match anybody.
        if (dbId != 0 && players[i].DbId == dbId) return i;
    }
    return -1;
}

const VyrBattlePlayerArg* VyrBattlePlay::GetPlayerByDbId(uint32_t dbId) const {
    int32_t player = GetPlayerIndexByDbId(dbId);
    return player < 0 ? nullptr : &_initGame.PlayerArgs[player];
}

// The ownership check for orders about units. Gives null if the sender is no player, the unit does
// not exist or it belongs to somebody else.
VyrBattlePlay::Unit* VyrBattlePlay::GetOrderedUnit(uint32_t senderDbId, uint32_t unitId) const {
    const VyrBattlePlayerArg* player = GetPlayerByDbId(senderDbId);
    Unit* unit = GetUnit(unitId);
    return player && unit && unit->PlayerId == player->Id ? unit : nullptr;
}

// None unless the unit's class has the skill and its level and points allow it.
const VyrBattlePlay::SkillData* VyrBattlePlay::FindPlayableSkill(const Unit& unit,
                                                                 int32_t skillClassId) const {
    const SkillData* skill = unit.ClassSkills->GetSkill(skillClassId);
    return skill && unit.GetSkillLevel(*skill) != 0 && unit.HasEnoughPointForSkill(*skill) ? skill : nullptr;
}

// ---- Cards ----

VyrBattlePlay::Awaited* VyrBattlePlay::FindAwaited(uint32_t unitId) {
    // The pointer leads into _tempUnitActions and holds until that list changes, as it does in
    // StopAwaiting and GiveUp.
    auto awaited = std::ranges::find(_tempUnitActions, unitId, &Awaited::UnitId);
    return awaited == _tempUnitActions.end() ? nullptr : &*awaited;
}

void VyrBattlePlay::StopAwaiting(uint32_t unitId) {
    std::erase_if(_tempUnitActions, [=](const Awaited& awaited) { return awaited.UnitId == unitId; });
}

// Takes a card while the match waits for exactly this kind of card from this unit. A refused card
// returns before StopAwaiting, so the player can still send another.
void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderSelectCard& order) {
    Unit* unit = GetOrderedUnit(sender, order.UnitId);
    const Awaited* awaited = FindAwaited(order.UnitId);
    if (_waitingState == GameState::None || !unit || !awaited || awaited->Type != order.SkillType) return;
    if (order.SkillClassId != 0) {  // else the player passes
        const SkillData* skill = FindPlayableSkill(*unit, order.SkillClassId);
        // The type is compared through GetCardType, since the awaited type and the type of the
        // card that answers it need not be the same.
        if (!skill || skill->Info->Type != GetCardType(awaited->Type)) return;
        // The target is not part of this order: it comes from the special that the unit may have
        // played just before.
        UnitSelectCard(*unit, *skill, unit->TempTargetId, order.SkillType);
    }
    // Reset after a pass too, so that the next card does not inherit this target.
    unit->TempTargetId = 0;
    // From here on the awaited pointer is no longer valid.
    StopAwaiting(order.UnitId);
    // Last, because it may end the match through GiveUp.
    CountSelect(sender, *unit, order.IsAutoSelect);
}

void VyrBattlePlay::UnitSelectCard(const Unit& unit, const SkillData& skill, uint32_t targetId,
                                   SkillType type) {
    // Specials take no card place: PlaySpecialSkill plays them at once.
    if (type == SkillType::Special || skill.Info->Type == SkillType::Special) return;
    const Unit* target = GetUnit(targetId);
    // A position above MaxCourtUnit counts as the bench just when the court is full. Such a target
    // is dropped, but the card itself still stands.
    bool isOnBench = target && GetCourtTeamUnitCount(target->Team) == VyrBattleFunc::MaxCourtUnit &&
                     target->RotatePosition > VyrBattleFunc::MaxCourtUnit;
    // There is one place for each skill type, so a second card of the same type replaces the
    // first.
    _selectCards.at(static_cast<size_t>(type)) = {unit.Id, skill.SkillClassId,
                                                  target && !isOnBench ? targetId : 0};
    AddNotice(VyrBattleActionResultFinishSelect{unit.Id, type, skill.SkillClassId});
}

// Who leaves too many cards to the clock is warned, and gives up in the end.
void VyrBattlePlay::CountSelect(uint32_t sender, const Unit& unit, bool isAutoSelect) {
    uint8_t& count = At(_continualNotSelectCards, unit.Team);
    // A choice of one's own ends the run, but warnings already given stay.
    if (!isAutoSelect) count = 0;
    if (!isAutoSelect || !IsOnlineBattle) return;
    // An example with limits 3 and 2: three automatic choices in a row bring a warning and start
    // the count anew, and two more in a row make the sender give up. An empty list switches this
    // off.
    const Array<int32_t>& limits = InfoManager::RealPvpInfo().NoSelectDisconnectCounts;
    uint8_t& warnings = At(_warnings, unit.Team);
    count++;
    if (warnings >= limits.size() || count < limits[warnings]) return;
    count = 0;
    warnings++;
    if (warnings < limits.size())
        AddNotice(VyrBattleActionResultWarning{unit.PlayerId});
    else
        GiveUp(sender);
}

// The unit stays awaited for its ordinary card.
void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderSelectSpecial& order) {
    Unit* unit = GetOrderedUnit(sender, order.UnitId);
    bool isAwaited = _waitingState != GameState::None && unit && FindAwaited(order.UnitId);
    // The first test also covers a missing unit, so it must come before the position is read.
    if (!isAwaited || unit->RotatePosition > VyrBattleFunc::MaxCourtUnit) return;
    const SkillData* special = FindPlayableSkill(*unit, order.SpecialSkillClassId);
    if (!special || !IsSpecial(*special)) return;
    // The sender waits for its notice, so a target that does not suit it only falls away.
    uint32_t target = IsSpecialTarget(*unit, *special, order.TargetId) ? order.TargetId : 0;
    PlaySpecialSkill(*unit, *special, target);
}

// The check for data matters to the callers: IsSpecialTarget and PlaySpecialSkill use the
// special's data without another test.
bool VyrBattlePlay::IsSpecial(const SkillData& skill) {
    return skill.Info->Type == SkillType::Special && skill.Info->Data;
}

// Precondition: IsSpecial holds for the special. A unit that does not exist or sits on the bench
// is no target, nor is any unit when the special has no type of target to choose.
bool VyrBattlePlay::IsSpecialTarget(const Unit& unit, const SkillData& special, uint32_t targetId) const {
    const auto& data = *special.Info->GetData<SkillInfo::DataSpecial>();
    const Unit* target = GetUnit(targetId);
    bool isOnCourt = target && target->RotatePosition <= VyrBattleFunc::MaxCourtUnit;
    if (data.SelectTargetType.IsNull() || !isOnCourt) return false;
    bool isBeforeToss = GetBallState().Toss != SkillInfo::TossState::None;
    bool isLowPeople = GetTeamUnitCount(target->Team) < VyrBattleFunc::MaxCourtUnit;
    return VyrBattleFunc::IsPossibleSpecialTarget(unit, *target, data, isBeforeToss, isLowPeople);
}

// It is played when the unit's team next defends.
void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderSelectAssist& order) {
    const Unit* unit = GetOrderedUnit(sender, order.UnitId);
    const SkillData* assist = unit ? FindPlayableSkill(*unit, order.AssistSkillClassId) : nullptr;
    if (!assist || !IsSpecial(*assist)) return;
    bool isWaiting = std::ranges::find(_selectAssistList, order.UnitId,
                                       &VyrBattleOrderSelectAssist::UnitId) != _selectAssistList.end();
    // One assist may wait for each unit; a second order is ignored and does not replace the first.
    if (!isWaiting) _selectAssistList.push_back(order);
}

void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderReady& order) {
    SetReady(order.GameState, sender);
}

// ---- Substitutions ----

void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderChangeUnit& order) {
    // Sent in each case, so the sender gets an answer even when nothing was reserved.
    VyrBattleActionResultReserveChange answer;  // refused
    const Unit* courtUnit = GetOrderedUnit(sender, order.CourtUnit);
    if (courtUnit && courtUnit->RotatePosition <= VyrBattleFunc::MaxCourtUnit) {
        // A court unit has at most one pending change. After 5 for 9 and then 5 for 10, just 5 for
        // 10 is left, and a next unit of 0 withdraws it.
        auto pending = std::ranges::find(_changeUnitOrders, order.CourtUnit, &UnitChange::CourtUnitId);
        const Unit* nextUnit = GetOrderedUnit(sender, order.NextUnit);
        if (order.NextUnit == 0) {
            if (pending != _changeUnitOrders.end()) _changeUnitOrders.erase(pending);
            answer = {order.CourtUnit, 0};
        } else if (nextUnit && CanChangeUnit(*courtUnit, *nextUnit)) {
            if (pending == _changeUnitOrders.end())
                _changeUnitOrders.push_back({order.CourtUnit, order.NextUnit});
            else
                pending->NextUnitId = order.NextUnit;
            answer = {order.CourtUnit, order.NextUnit};
        }
    }
    AddNotice(answer);
}

// Liberos come on only in the back line, and do not serve.
bool VyrBattleFunc::IsPossibleChange(const VyrBattleUnitInstance& courtUnit,
                                     const VyrBattleUnitInstance& nextUnit, bool isServeTeam) {
    // One must stand on the court and the other sit on the bench.
    if (courtUnit.RotatePosition > MaxCourtUnit || nextUnit.RotatePosition <= MaxCourtUnit) return false;
    if (nextUnit.Position() != Position::Li) return true;
    // Position 1 serves. A libero can therefore replace positions 1 to 3 while the other team
    // serves, but just 2 and 3 while the own team does.
    bool isServer = isServeTeam && courtUnit.RotatePosition == 1;
    return courtUnit.RotatePosition <= 3 && !isServer;
}

// A change with a libero on either side may draw on both allowances, any other change on the
// general one alone.
bool VyrBattlePlay::CanChangeUnit(const Unit& courtUnit, const Unit& nextUnit) const {
    uint8_t team = courtUnit.Team;
    bool isLiberoChange = courtUnit.IsLibero || nextUnit.IsLibero;
    bool isLeft =
        At(_changeUnitCounts, team) < ConstantInfo::Battle.MaxChangeUnitCount ||
        (isLiberoChange && At(_changeLiberoUnitCounts, team) < ConstantInfo::Battle.MaxChangeLiberoUnitCount);
    return isLeft && VyrBattleFunc::IsPossibleChange(courtUnit, nextUnit, team == _serveTeam);
}

// Before each serve. Answers whether any were pending. After a point they stay known until both teams stand.
bool VyrBattlePlay::ChangeUnitOrders() {
    if (_changeUnitOrders.empty()) return false;
    for (UnitChange& change : _changeUnitOrders) {
        Unit& courtUnit = NeedUnit(change.CourtUnitId);
        Unit& nextUnit = NeedUnit(change.NextUnitId);
        uint8_t team = courtUnit.Team;
        // A new set or the change before this one may have moved them.
        if (!CanChangeUnit(courtUnit, nextUnit)) {
            AddNotice(VyrBattleActionResultReserveChange{courtUnit.Id, 0});
            // With 0 the entry no longer matches the refused unit in IsJustOrderedOn. It is not
            // erased, as that would disturb the running loop.
            change.NextUnitId = 0;
            continue;
        }
        int32_t& count = At(_changeUnitCounts, team);
        int32_t& liberoCount = At(_changeLiberoUnitCounts, team);
        bool isLiberoChange = courtUnit.IsLibero || nextUnit.IsLibero;
        // Libero changes use up their own allowance first and then count as ordinary ones. With
        // one libero change allowed, the second raises the general count.
        bool isFree = isLiberoChange && liberoCount < ConstantInfo::Battle.MaxChangeLiberoUnitCount;
        // Both counts are references, so the notice below already shows the new numbers.
        ++(isFree ? liberoCount : count);

        auto& lineUp = At(_teamUnits, team);
        // The two trade places in the line-up, which holds court and bench. RefreshRotatePosition
        // has to follow, because the check of the next change reads RotatePosition.
        std::swap(*std::ranges::find(lineUp, &courtUnit), *std::ranges::find(lineUp, &nextUnit));
        RefreshRotatePosition(team);
        At(_teamRecords, team).AddTeamRecord(VyrBattleUnitRecordTeam::TeamDataType::ChangeUnit, 1);
        AddNotice(VyrBattleActionResultChangeUnit{courtUnit.PlayerId, count, liberoCount, courtUnit.Id,
                                                  nextUnit.Id});
    }
    if (_state == GameState::Serve) _changeUnitOrders.clear();
    return true;
}

// With the change before this serve: the rotation leaves him where he was sent.
bool VyrBattlePlay::IsJustOrderedOn(const Unit& unit) const {
    return !unit.IsLibero && std::ranges::count(_changeUnitOrders, unit.Id, &UnitChange::NextUnitId) > 0;
}

// ---- Players ----

void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderGiveUp&) {
    if (!IsOnlineBattle || GetPlayerByDbId(sender)) GiveUp(sender);  // who only watches ends no match
}

void VyrBattlePlay::GiveUp(uint32_t senderDbId) {
    // Once a winner stands, giving up changes nothing.
    if (!IsPlaying() || _winTeam != 0) return;
    // Nobody is awaited any more, so card orders that come after this are refused.
    _tempUnitActions.clear();
    _waitingState = GameState::None;
    const VyrBattlePlayerArg* player = GetPlayerByDbId(senderDbId);
    // A sender who is no player gets this far just in a match that is not online. He counts as
    // team 1, so team 2 wins.
    MakeWinTeam(player ? Enemy(player->Team) : 2);
}

// Goes to this one receiver. The notice is emptied even if there is nobody to send it, so that it
// can be filled again.
void VyrBattlePlay::SendLoginNotice(uint32_t senderDbId) {
    if (_noticeAction) _noticeAction(_tempLoginNotice, senderDbId);
    _tempLoginNotice.Clear();
}

// For a player who joins again.
void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderGetCurrentInfo&) {
    const VyrBattlePlayerArg* player = GetPlayerByDbId(sender);
    if (!player) return;
    // Brings the stored line-up up to date before it goes into the notice.
    RefreshRotateResult();
    _unitFans.UnitFans.Clear();
    for (const Unit* unit : _units) {
        if (unit->AddFanCoinInThisBattle > 0) _unitFans.UnitFans.Add(unit->Id, unit->AddFanCoinInThisBattle);
    }
    _tempLoginNotice.Clear();
    // This result and the fans are handed over by address, so they must stay unchanged until the
    // notice is sent; _unitFans is cleared after that.
    _tempLoginNotice.AddData(&_rotateResult);
    _tempLoginNotice.AddData(VyrBattleActionResultSetResult{_setScores[0], _setScores[1], false});
    _tempLoginNotice.AddData(VyrBattleActionResultScore{_scores[0], _scores[1]});
    _tempLoginNotice.AddData(&_unitFans);
    SendLoginNotice(sender);
    _unitFans.UnitFans.Clear();

    // Skill points go out for the player's own team; those of the opponent are not sent.
    for (const Unit* unit : GetTeamUnits(player->Team))
        _tempLoginNotice.AddData(&unit->GetCurrentSkillPoints());
    SendLoginNotice(sender);
    // Reports him ready for the state the match waits in, as a ready order from him would.
    if (_waitingState != GameState::None) SetReady(_waitingState, sender);
}

// Tells one player the health and buffs of the units on both sides, and the substitutions of his
// own. It fills a notice of its own, not the shared ones.
void VyrBattlePlay::TellChanges(uint32_t playerDbId) const {
    const VyrBattlePlayerArg* player = GetPlayerByDbId(playerDbId);
    if (!player || !_noticeAction) return;
    VyrBattleNotice notice(MaxNotice);
    auto tell = [&](const IBattleActionResult& record) {
        // Tested before adding, so no record is lost. With room for 50, 120 records go out as 50
        // and 50 from here and the last 20 at the end.
        if (notice.IsFull()) {
            _noticeAction(notice, playerDbId);
            notice.Clear();
        }
        notice.AddData(record);
    };
    for (const Unit* unit : _units) {
        tell(VyrBattleActionResultUnitHealth{unit->Id, unit->Health});
        for (const VyrBattleBuffInstance& buff : unit->BattleBuff.Buffs())
            tell(VyrBattleActionResultAddBuff{unit->Id, buff.Id, buff.BuffClassId, buff.BuffLevel,
                                              buff.LeftTurn});
    }
    // A unit that replaces itself: only the counts are news.
    uint32_t anybody = GetTeamUnits(player->Team)[0]->Id;
    tell(VyrBattleActionResultChangeUnit{player->Id, At(_changeUnitCounts, player->Team),
                                         At(_changeLiberoUnitCounts, player->Team), anybody, anybody});
    for (const UnitChange& change : _changeUnitOrders) {
        // Reservations of the other player are left out, so his plans are not given away.
        if (NeedUnit(change.CourtUnitId).PlayerId == player->Id)
            tell(VyrBattleActionResultReserveChange{change.CourtUnitId, change.NextUnitId});
    }
    // Not empty at this point: a notice cleared above gets its next record at once, and the counts
    // are added in any case.
    _noticeAction(notice, playerDbId);
}

void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderSendEmoticon& order) {
    // The notice names the player by his id in the match, and who only watches sends nothing.
    if (const auto* player = GetPlayerByDbId(sender))
        AddNotice(VyrBattleActionResultSendEmoticon{player->Id, order.EmoticonId});
}

void VyrBattlePlay::PlayOrder(uint32_t sender, const VyrBattleOrderFindTarget&) {
    if (const auto* player = GetPlayerByDbId(sender)) AddNotice(VyrBattleActionResultFindTarget{player->Id});
}

void VyrBattlePlay::SetOnlinePlayer(uint32_t senderDbId, bool isOnline) {
    int32_t player = GetPlayerIndexByDbId(senderDbId);
    // Who only watches has no place in the arrays below.
    if (player < 0) return;
    _onlinePlayers[static_cast<size_t>(player)] = isOnline;
    if (!IsOnlineBattle) return;
    // Set on leaving and on coming back alike. Matches that are not online keep just the flag and
    // send no notice.
    _disconnectingTimes[static_cast<size_t>(player)] = Now;
    AddNotice(VyrBattleActionResultOnlinePlayer{_initGame.PlayerArgs[player].Id, isOnline});
}

}  // namespace vyr
