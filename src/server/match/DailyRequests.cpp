// The daily match, for one of today's two schools; and the daily stage, a run of matches for one of them.
#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/DailyMatchInfo.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/VyrLeagueInfo.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "server/LocalServer.h"
#include "server/account/UnitConditions.h"
#include "server/league/Rankings.h"
#include "server/match/MatchEnd.h"
#include "server/match/SquadCheck.h"
#include "server/match/StageGround.h"

namespace vyr {

namespace {

using Deeds = QuestInfo::QuestType;

// ---- The daily match ----

std::pair<int32_t, int32_t> SchoolsOf(DateTime day) {
    const auto& schools = InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas;
    // The day's number picks the first school, and a second offset the other. With 10 schools, day
    // 25 gives index 5, then (5 + 1 + 25 % 9) % 10 = 3.
    size_t count = schools.size(), first = static_cast<size_t>(day.DayOfYear()) % count;
    // The offset runs from 1 to count - 1, so the second school can't be the first one again. The
    // league needs at least two schools, because count - 1 is a divisor here.
    size_t second = (first + 1 + static_cast<size_t>(day.DayOfYear()) % (count - 1)) % count;
    return {schools[first].SchoolId, schools[second].SchoolId};
}

// A draw by weight: each ratio is taken off the drawn number until it falls below zero. With
// ratios 30, 50 and 20, a draw of 45 leaves 15 after the first and -35 after the second, so the
// second condition is the result.
uint8_t DrawCondition(const std::vector<DailyMatchInfo::ConditionData>& chances, SeededRandom& random) {
    constexpr uint8_t usual = 2;
    int32_t sum = 0;
    for (const auto& chance : chances) sum += chance.Ratio;
    int32_t drawn = random.Next(sum);
    for (const auto& chance : chances) {
        if ((drawn -= chance.Ratio) < 0) return chance.Condition;
    }
    // Reached when no entry brought the number below zero, as with an empty table.
    return usual;
}

// Units of the school that the player supports are fitter than others. It stays so for the day.
void TellMatchConditions(Peer& peer, DateTime now) {
    int32_t school = peer.Account().DailyMatchSchool;
    const DailyMatchInfo& info = InfoManager::DailyMatchInfo();
    PushConditions(peer, [&](const UnitInstance& unit) {
        // The seed is made of the unit and the day, so a condition needs no storing: asking again
        // on the same day draws the same one, in whatever order the units come. The remainder
        // keeps the product at 367,000,734 or less, which fits an int32_t.
        SeededRandom random(static_cast<int32_t>(unit.Id() % 1'000'003) * 367 + now.DayOfYear());
        return DrawCondition(
            unit.School() == school ? info.SelectSchoolConditions : info.NonSelectSchoolConditions, random);
    });
}

void GetMatchInfo(Peer& peer, const RequestDailyMatchGetInfo& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    auto [school1, school2] = SchoolsOf(now);
    // Zero only asks for the state of the day; another number is a choice of school.
    if (order.SelectSchool != 0) {
        bool isToday = order.SelectSchool == school1 || order.SelectSchool == school2;
        // A choice stands once made: while a school is set, even the same one sent again is
        // refused.
        if (!isToday || account.DailyMatchSchool != 0) throw Refusal{ResultCode::DailyMatchSchoolSelect};
        account.DailyMatchSchool = order.SelectSchool;
    }
    if (account.DailyMatchSchool != 0) TellMatchConditions(peer, now);
    ResponseDailyMatchGetInfo answer;
    answer.School1 = school1;
    answer.School2 = school2;
    answer.MySchool = account.DailyMatchSchool;
    peer.Answer(answer);
}

void StartMatch(Peer& peer, const RequestDailyMatchStart& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (account.DailyMatchSchool == 0) throw Refusal{ResultCode::DailyMatchSchoolSelect};
    SquadCheck::ToPlay(account, order.UseDeckType);
    // The opponent comes from the other school of the day. With schools 3 and 7, a player of 3
    // meets 7, and one of 7 meets 3.
    auto [school1, school2] = SchoolsOf(now);
    auto bot = account.MakeOpponent(account.DailyMatchSchool == school1 ? school2 : school1,
                                    order.UseDeckType, now);
    // ClearMatch hands this same type to LeaveMatch, so the two must stay alike.
    account.EnteredMatch = BattleType::DailyMatch;
    account.Note(Deeds::TryDailyMatch);
    ResponseDailyMatchStart answer;
    answer.TargetPlayerName = bot->Player->Name;
    answer.TargetPlayerTotalExp = bot->Player->TotalExp;
    answer.TargetDeck = bot->Decks.Values().front();
    answer.TargetUnits = bot->Units.Values();
    answer.TargetCoach = bot->Coaches.empty() ? nullptr : bot->Coaches.Values().front();
    peer.Answer(answer);
}

void ClearMatch(LocalServer& server, Peer& peer, const RequestDailyMatchClear& order) {
    DateTime now = server.Now();
    PlayerAccount& account = peer.Account();
    // Checked before anything changes: a result for another season leaves the entered match, the
    // points and the rewards as they were.
    if (order.SeasonId != SeasonBasicInstance::GetPvpSeasonId(RankContentType::DailyMatch, now))
        throw Refusal{ResultCode::PvpSeasonNotCurrent};
    account.LeaveMatch(BattleType::DailyMatch);
    // A defeat costs points of the season, but counts for the day
    int32_t points = order.IsWin ? ConstantInfo::Pvp.WinPoint : -std::abs(ConstantInfo::Pvp.LosePoint);
    // The sign of points tells win from defeat: LosePoint may stand in the table as 5 or -5, and
    // either gives -5 here. That defeat takes 5 from the season, while the day's points below get
    // 5 added through std::abs.
    SeasonPvpInstance& season = *Rankings(server).DailySeason(account);
    season.SetPvpPoint(season.PvpPoint + points);
    Grant grant(account, now);
    SettleMatch(grant, account,
                {.Type = BattleType::DailyMatch,
                 .IsWin = order.IsWin,
                 .SkillCounters = order.TotalSkillCounter,
                 .UnitHealth = order.UnitHealth});
    ResponseDailyMatchClear answer;
    answer.Rewards = grant.Result();
    answer.DailyMatchPoint = account.AddDailyPoints(RankContentType::DailyMatch, std::abs(points), now);
    peer.Answer(answer);
}

// ---- The daily stage ----

// How strong the opponents are is decided with the first look of a day.
DailyStageInstance& StageOf(PlayerAccount& account, DateTime now) {
    // The record is made at first need, so callers may use account.DailyStage without a null check
    // once this has run.
    if (!account.DailyStage) account.DailyStage = std::make_shared<DailyStageInstance>();
    DailyStageInstance& record = *account.DailyStage;
    // Zero means that no division is decided yet. Any other value is kept, so that a stronger
    // squad later on doesn't change the opponents or the rewards that WinStep looks up by
    // division.
    if (record.DivisionIndex != 0) return record;
    // Keyed by class, so several units of one class fill one entry. Those not yet born are left
    // out of the measure.
    DailyStageInstance::UnitsByClass units(Present);
    for (const auto& [id, unit] : account.Units) {
        if (unit->IsBorned()) units.Set(unit->ClassId(), unit);
    }
    // The call wants a stat object to work with; its content isn't read here.
    VyrBattleStat stat;
    record.DivisionIndex = static_cast<int8_t>(
        DailyStageInstance::GetDivisionIndex(now, account.Player->Level(), units,
                                             account.Player->TitleStatAdds, stat));
    return record;
}

// Pays for the next step and then counts it. The record must exist: StartStage gets it from
// StageOf, and ClearStage comes here only after a win, for which StageOf was called in the
// condition.
void WinStep(const LocalServer& server, PlayerAccount& account, Grant& grant, int32_t schoolId) {
    DailyStageInstance& record = *account.DailyStage;
    StageGround ground(server, account, StageGround::Mode::DailyStage, server.Now());
    const auto& school = InfoManager::DailyStageInfo().Schools.At(schoolId);
    // A division without an entry brings no rewards, yet the step still counts as won.
    if (const auto* division = school.DivisionRewards.Find(record.DivisionIndex)) {
        for (const auto& step : division->WinRewards) {
            // Steps in the table count from 1, the record from 0 wins: with 2 wins so far, the
            // entry for step 3 is paid.
            if (step.WinStep != record.WinStep + 1) continue;
            for (const RewardGoodFixed& good : step.Rewards) {
                // A reward group is drawn from by its id, which stands in TypeValue; other goods
                // are given as listed.
                if (good.Type == GoodType::RewardGroup)
                    ground.Draw(grant, good.TypeValue);
                else
                    ground.Give(grant, good);
            }
        }
    }
    // Must follow the loop, which compares with the count before this win.
    record.WinStep++;
}

void StartStage(const LocalServer& server, Peer& peer, const RequestDailyStageStart& order) {
    DateTime now = server.Now();
    PlayerAccount& account = peer.Account();
    DailyStageInstance& record = StageOf(account, now);
    const auto& today = DailyStageInstance::GetCurrentMatchSchoolData(now, account.Player->Level());
    if (order.SelectedSchool != today.School_1 && order.SelectedSchool != today.School_2)
        throw Refusal{ResultCode::DailyStageSchoolError};
    // The price depends on the state of the record, and a negative one means that no try is left.
    int32_t price = record.GetNextTryPrice();
    if (record.IsAllWon() || price < 0) throw Refusal{ResultCode::DailyStageCanNotTryMore};
    if (order.UseSkipTicket && record.WinStep == 0) throw Refusal{ResultCode::DailyStageSkipFirstStage};
    // The player must have seen the present count and price. If a request is sent twice, the
    // second still carries the old TryCount and is refused here, before it costs anything.
    if (order.CurrentTryCount != record.TryCount || order.JoinPrice != price)
        throw Refusal{ResultCode::StateError};
    Grant grant(account, now);
    auto of = [](PropertyType type, int32_t count) {
        return RewardGoodFixed{GoodType::Property, static_cast<int32_t>(type), 0, count};
    };
    // Ticket and rubies go in one call, before the try is counted. Without a ticket its count is
    // simply 0.
    grant.Take({of(PropertyType::SkipTicketDailyStage, order.UseSkipTicket), of(PropertyType::RubyCommon, price)});
    record.TryCount++;
    account.Note(Deeds::TryDailyStage);
    // A ticket wins the step at once and no match is entered. Otherwise the school is kept in the
    // account, since ClearStage takes it from there and not from the request.
    if (order.UseSkipTicket) {
        WinStep(server, account, grant, order.SelectedSchool);
        account.Note(Deeds::WinDailyStage);
    } else {
        account.EnteredMatch = BattleType::DailyStage;
        account.EnteredSchool = order.SelectedSchool;
    }
    ResponseDailyStageStart answer;
    answer.DailyStage = account.DailyStage;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void ClearStage(const LocalServer& server, Peer& peer, const RequestDailyStageClear& order) {
    PlayerAccount& account = peer.Account();
    account.LeaveMatch(BattleType::DailyStage);
    Grant grant(account, server.Now());
    // A win reported when all steps are won already is settled as a defeat, so WinStep can't count
    // past the last one. This must be known before WinStep, which changes the record.
    bool isWin = order.IsWin && !StageOf(account, server.Now()).IsAllWon();
    if (isWin) WinStep(server, account, grant, account.EnteredSchool);
    SettleMatch(grant, account,
                {.Type = BattleType::DailyStage, .IsWin = isWin, .UnitFans = order.AddUnitFanCoins});
    ResponseDailyStageClear answer;
    answer.DailyStage = account.DailyStage;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// The handlers hold the server by reference, so it must outlive them. The time is read anew for
// each request.
void AddDailyRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestDailyMatchGetInfo& order) {
        GetMatchInfo(peer, order, server.Now());
    });
    server.On([&server](Peer& peer, const RequestDailyMatchStart& order) {
        StartMatch(peer, order, server.Now());
    });
    server.On(
        [&server](Peer& peer, const RequestDailyMatchClear& order) { ClearMatch(server, peer, order); });
    server.On([&server](Peer& peer, const RequestDailyStageGetMine&) {
        // Called for its effect: it makes the record and decides the division, so the answer below
        // carries both.
        StageOf(peer.Account(), server.Now());
        ResponseDailyStageGetMine answer;
        answer.DailyStage = peer.Account().DailyStage;
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestDailyStageStart& order) {
        StartStage(server, peer, order);
    });
    server.On([&server](Peer& peer, const RequestDailyStageClear& order) {
        ClearStage(server, peer, order);
    });
}

}  // namespace vyr
