/*
 * Runs the rooms and furniture of a player: opening and closing, operators at work, and the coins
 * and rewards they earn. Time is counted in whole hours since BasicDate; RefreshSaveCoins walks
 * from the last paid hour to now, asks each open room for its income through MakeSaveCoins and
 * stores the sum under a cap. Operators pay for their work with health, which is taken from the
 * unit or coach itself.
 */
#include "data/records/MyRoomInstances.h"

#include "core/common/CommonExtension.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"

namespace vyr {

namespace {

constexpr int32_t NoLimit = 99999;

// The result is cast to uint8_t and would wrap round below zero, so callers must not take more
// than there is. Both get their number by dividing the present health: 50 health at 8 an hour
// allows 6 hours, takes 48 and leaves 2.
void TakeHealth(IUnit& target, int32_t health) {
    target.SetMyRoomHealth(static_cast<uint8_t>(target.MyRoomHealth() - health));
}

}  // namespace

const MyRoomInfo::RoomData& MyRoomInstance::Info() const {
    return InfoManager::MyRoomInfo().RoomDatas.At(RoomId);
}

void MyRoomInstance::SetOpen(DateTime openDate) {
    State = OpenState::Open;
    OpenDate = openDate;
}

void MyRoomInstance::SetPrepare(DateTime startDate) {
    // While a room is being prepared, OpenDate holds the start of the preparation; SetOpen later
    // replaces it with the real opening.
    OpenDate = startDate;
    State = Info().ReadyForOpenHours < 1 ? OpenState::Open : OpenState::Prepare;
}

int32_t MyRoomInstance::GetLeftSecondsToFinishPrepare(DateTime now) const {
    if (State != OpenState::Prepare) return -1;
    DateTime end = OpenDate + TimeSpan(Info().ReadyForOpenHours, 0, 0);
    // Rounded up, so that a part of a second still counts as one and 0 means that the time is
    // really over.
    return now >= end ? 0 : Truncate(std::ceil((end - now).TotalSeconds()));
}

int32_t MyRoomInstance::GetImmediateFinishPrepareRubyPrice(DateTime now) const {
    int32_t seconds = std::max(0, GetLeftSecondsToFinishPrepare(now));
    // The -1 of a room that isn't in preparation has become 0, so its price is 0. Begun minutes
    // are paid in full: 61 seconds give (61 + 59) / 60 = 2 minutes.
    return (seconds + 59) / 60 * Info().FinishPreparePriceForOneMinute;
}

void MyRoomInstance::RefreshOpenState(DateTime now) {
    // A room is still open at the very moment of its expiry and closes only after it.
    if (State == OpenState::Open && GetExpireDate() < now) State = OpenState::Close;
}

DateTime MyRoomInstance::GetExpireDate() const {
    int32_t hours = Info().OpenHours;
    // No opening hours means no end, expressed as a date far ahead. Otherwise each extension adds
    // the full span again: 24 hours with 2 extensions last 72.
    return hours == 0 ? DateTime(2100, 1, 1)
                      : OpenDate + TimeSpan(static_cast<int64_t>(hours) * (1 + ExtensionCnt), 0, 0);
}

void MyRoomInstance::SetOperator(int32_t position, uint64_t operatorId, RewardInstanceType operatorType) {
    if (operatorType != RewardInstanceType::None && operatorType != RewardInstanceType::Unit &&
        operatorType != RewardInstanceType::Coach) {
        throw ArgumentError("operatorType: " + EnumName(operatorType) + " cannot work in a room");
    }
    // Positions count from 1, the arrays from 0. The type was checked before, so a refused one
    // leaves the slot as it was.
    SetOperatorTypes[position - 1] = operatorType;
    SetOperatorIds[position - 1] = operatorId;
}

int32_t MyRoomInstance::GetOperatorBonusCoin(const IUnit& target) {
    const MyRoomInfo& info = InfoManager::MyRoomInfo();
    if (target.Type() != RewardInstanceType::Unit && target.Type() != RewardInstanceType::Coach) {
        throw ArgumentError(EnumName(target.Type()) + " cannot work in a room");
    }
    const auto& factors =
        target.Type() == RewardInstanceType::Unit ? info.UnitRoomCoinFactors : info.CoachRoomCoinFactors;
    const MyRoomInfo::UnitRoomCoinFactor& factor = factors.At(target.UnitType());
    float byLevel = factor.LevelFactor * static_cast<float>(target.Level());
    float byRank = factor.RankFactor * static_cast<float>(target.Rank());
    float byTier = factor.TierFactor * static_cast<float>(target.Tier());
    float sum = byLevel + byRank;
    // Rounded once, after adding: parts of 5, 2 and 0.3 give 7. Rounding each part could give
    // another sum.
    return RoundToInt(sum + byTier);
}

int32_t MyRoomInstance::MakeSaveCoins(uint32_t latestRewardTimeId, DateTime now,
                                      const FindOperator& findOperator, int32_t beautyPoint) {
    if (State != OpenState::Open) return 0;
    // Both ends are cut to whole hours and the span stops at the expiry. A room opened at 10:40
    // and asked at 13:10 counts 3 hours, from 10 to 13, unless a later reward moves the begin.
    int64_t end = std::min(MyRoomProperty::GetTimeId(now), MyRoomProperty::GetTimeId(GetExpireDate()));
    int64_t begin = std::max(latestRewardTimeId, MyRoomProperty::GetTimeId(OpenDate));
    // Only now may the state change, as a room that has just run out is still paid for its hours
    // up to the expiry.
    RefreshOpenState(now);
    if (end <= begin) return 0;
    int32_t hours = static_cast<int32_t>(end - begin);

    const MyRoomInfo& info = InfoManager::MyRoomInfo();
    int32_t coins = Info().MakeCoinPerHour * hours;
    for (int32_t i = 0; i < SetOperatorIds.Count(); i++) {
        if (SetOperatorIds[i] == 0) continue;
        IUnit* target = findOperator(SetOperatorTypes[i], SetOperatorIds[i]);
        if (!target) continue;
        // A cost of 0 would divide by zero, so it means work without limit; the hours then decide
        // alone.
        int32_t healthPerHour = std::max(0, info.UseHealthForOneHour);
        int32_t worked =
            std::min(hours, healthPerHour >= 1 ? target->MyRoomHealth() / healthPerHour : NoLimit);
        TakeHealth(*target, worked * healthPerHour);
        coins += worked * GetOperatorBonusCoin(*target);
    }
    // Rounded for one hour and then multiplied: 1.25 coins over 3 hours give 3, not 4.
    if (beautyPoint >= 1) coins += hours * RoundToInt(info.BeautyPointCoinFactor * beautyPoint);
    return coins;
}

void MyRoomInstance::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, RoomId, OpenDate, State, ExtensionCnt, SetOperatorIds);
    // The types follow as single bytes without a length of their own. Deserialize takes their
    // number from the ids, so both arrays must be equally long and the order must stay.
    for (int32_t i = 0; i < SetOperatorIds.Count(); i++)
        WriteFields(buffer, index, static_cast<uint8_t>(SetOperatorTypes[i]));
}

void MyRoomInstance::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, RoomId, OpenDate, State, ExtensionCnt, SetOperatorIds);
    SetOperatorIds.Make();
    SetOperatorTypes = Array<RewardInstanceType>(SetOperatorIds.size());
    for (RewardInstanceType& type : SetOperatorTypes) {
        As<uint8_t, RewardInstanceType> read;
        ReadFields(buffer, index, read);
        type = read;
    }
}

void MyRoomObjectInstance::SetOperator(uint64_t operatorId, RewardInstanceType operatorType, DateTime now) {
    OperatorId = operatorId;
    OperatorType = operatorType;
    // The cool time starts anew with each operator, while rewards already saved stay.
    OperateDate = now;
}

// True means that the checks passed, not that a reward was added: with too little health or coin
// the count is 0. leftCoin is reduced in place, so a caller can pass one purse from object to
// object.
bool MyRoomObjectInstance::UpdateSaveCount(DateTime expireDate, IUnit* target, int32_t& leftCoin) {
    const auto& reward = InfoManager::MyRoomObjectInfos().At(ClassId)->CoolTimeReward;
    if (OperatorId == 0 || !reward || reward->CoolTimeMinutes <= 0) return false;
    int64_t elapsed = Truncate<int64_t>((expireDate - OperateDate).TotalMinutes());
    if (elapsed < reward->CoolTimeMinutes || !target || SaveCount >= reward->MaxSaveCount) return false;
    if (target->Type() != OperatorType || target->Id() != OperatorId) return false;

    int32_t health = std::max(0, reward->UseHealthForOneReward);
    int32_t coin = std::max(0, reward->UseMyRoomCoinForOneReward);
    int32_t byHealth = health >= 1 ? target->MyRoomHealth() / health : NoLimit;
    int32_t byCoin = coin >= 1 ? std::max(0, leftCoin / coin) : NoLimit;
    int32_t byTime = static_cast<int32_t>(std::min<int64_t>(elapsed / reward->CoolTimeMinutes, NoLimit));
    // The scarcest means decides. With a cool time of 60, 150 minutes allow 2; 25 health at 10
    // each allows 2; 500 coins at 300 each allow 1, so 1 is saved and the start moves on by 60
    // minutes.
    int32_t count = std::min({byTime, byHealth, byCoin, reward->MaxSaveCount - SaveCount});
    SaveCount += count;
    // The broken part of the cool time carries over, unless no more rewards can wait.
    OperateDate = SaveCount < reward->MaxSaveCount
                      ? OperateDate + TimeSpan(0, static_cast<int64_t>(count) * reward->CoolTimeMinutes, 0)
                      : expireDate;
    TakeHealth(*target, count * health);
    leftCoin -= count * coin;
    return true;
}

// Gives -1 when no level-up runs, and 0 when it is due or the table has no next level.
int32_t MyRoomInvenInstance::GetLeftLevelUpTime(DateTime now) const {
    if (!IsPlayingLevelUp()) return -1;
    const MyRoomObjectInfo::LevelUpData* next =
        InfoManager::MyRoomObjectInfos().At(ObjectClassId)->GetLevelUpData(Level + 1);
    if (!next) return 0;
    return std::max(0, Truncate((LevelUpStart + TimeSpan(0, next->NeedMinutes, 0) - now).TotalSeconds()));
}

const DateTime MyRoomProperty::BasicDate(2001, 1, 1);

uint32_t MyRoomProperty::GetTimeId(DateTime date) {
    // Earlier dates become 0, as a negative number can't be held. 2001-01-02 03:45 gives 24 + 3 =
    // 27; the minutes are lost.
    return date < BasicDate ? 0 : static_cast<uint32_t>((date - BasicDate).Ticks() / TimeSpan::TicksPerHour);
}

DateTime MyRoomProperty::GetDateTimeFromTimeId(uint32_t timeId) { return BasicDate + TimeSpan(timeId, 0, 0); }

uint32_t MyRoomProperty::GetNextWeekTimeId(uint32_t timeId) {
    return GetTimeId(CommonExtension::GetNearestFutureSunday(GetDateTimeFromTimeId(timeId)));
}

void MyRoomProperty::SetSaveCoin(int32_t coin) {
    // The inner max keeps the upper bound from falling below the lower, which std::clamp requires.
    SaveCoin = std::clamp(coin, 0, std::max(0, InfoManager::MyRoomInfo().MaxSaveCoins));
}

bool MyRoomProperty::RefreshSaveCoins(const std::vector<MyRoomInstance*>& rooms, DateTime now,
                                      const MyRoomInstance::FindOperator& findOperator,
                                      const Dict<uint8_t, int32_t>& beautyPoints) {
    uint32_t nowId = GetTimeId(now);
    if (LatestRewardTimeId >= nowId) return false;
    uint32_t id = LatestRewardTimeId;
    // Goes hour by hour, so that expiry and spent health take effect in the hour they occur. From
    // id 100 to 103 there are three rounds, ending at 101, 102 and 103.
    while (id < nowId && SaveCoin < InfoManager::MyRoomInfo().MaxSaveCoins) {
        DateTime hourEnd = GetDateTimeFromTimeId(id + 1);
        int32_t sum = 0;
        for (MyRoomInstance* room : rooms) {
            room->RefreshOpenState(hourEnd);
            if (room->State != MyRoomInstance::OpenState::Open) continue;
            sum += room->MakeSaveCoins(id, hourEnd, findOperator,
                                       CommonExtension::SafeGet(beautyPoints, room->RoomId));
        }
        if (sum < 1) break;  // an hour without income ends the count
        SetSaveCoin(SaveCoin + sum);
        id++;
    }
    // Set to now even if the loop stopped early, so hours passed with a full store are not paid
    // later.
    LatestRewardTimeId = nowId;
    return true;
}

}  // namespace vyr
