// The local server lets players enter every kind of match, and settles it when it ends.
#include "ServerFixture.h"
#include "data/tables/BattleBalanceInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TournamentInfo.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/InfoOverridePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/TournamentPackets.h"
#include "net/packets/UnitPackets.h"
#include "server/account/TestAccount.h"

using namespace vyr;

namespace {

// The tests act as a game would, through a ServerGuest, and look into server->Accounts() where an
// answer does not tell enough. They move the clock by setting now, which is also passed to the
// calls that depend on the day.
class MatchContentsTest : public ServerFixture {
  protected:
    // One who has come far.
    std::unique_ptr<ServerGuest> LogInTester() {
        // The account is made directly in the server's store, then logged in to with its id and
        // key like any other.
        auto tester = MakeTestAccount(server->Accounts(), now);
        return LogIn({tester.Id, tester.IdKey});
    }
    // For steps where only the code matters, mostly refusals. Steps whose answer is needed, or
    // which must succeed, use Get with the response type instead.
    template <class Order>
    static ResultCode CodeOf(ServerGuest& guest, const Order& order) {
        return guest.Ask(order).Code;
    }
    // ChangeProperties is keyed by the number of the property, hence the cast. This tells only
    // that gold is listed, not how much was won.
    static bool HasGold(const Rewards& rewards) {
        return rewards.ChangeProperties.Contains(static_cast<uint8_t>(PropertyType::Gold));
    }
};

}  // namespace

// On a Tuesday.
TEST_F(MatchContentsTest, DayDungeonsOpenOnTheirDaysAFewTimes) {
    // The refusals come first, each with one thing wrong: the day, a stage that is not in dungeon
    // 2, then a stage that needs an earlier one cleared. Stage 500201 is the one that can be
    // entered.
    std::unique_ptr<ServerGuest> guest = LogInTester();
    RequestDayDungeonStageEnter enter;
    enter.DungeonId = 1;
    enter.StageClassId = 500101;
    EXPECT_EQ(CodeOf(*guest, enter), ResultCode::DayDungeonNotEnterDay);
    enter.DungeonId = 2;
    EXPECT_EQ(CodeOf(*guest, enter), ResultCode::StageNotFound);
    enter.StageClassId = 500202;
    EXPECT_EQ(CodeOf(*guest, enter), ResultCode::DayDungeonNotClearExStage);
    enter.StageClassId = 500201;

    RequestDayDungeonStageClear clear;
    clear.DungeonId = 2;
    clear.StageClassId = 500201;
    clear.DeckType = DeckType::Normal_1;
    EXPECT_EQ(CodeOf(*guest, clear), ResultCode::StageLastIdError);  // it was not entered
    guest->Get<ResponseDayDungeonStageEnter>(enter);
    // No star has been set yet, so this clear reports a defeat: no cleared stage comes back, and
    // the player's experience is still what it was at login.
    auto lost = guest->Get<ResponseDayDungeonStageClear>(clear);
    EXPECT_EQ(lost->StageClear, nullptr);
    EXPECT_EQ(lost->Rewards->TotalPlayerExp, answer->Player->TotalExp);

    clear.ClearStar = StageClearInstance::Star::Star_1;
    // The count is 1 after the first win although a lost match came before it, so a defeat uses up
    // no try. Each win needs an entry of its own.
    for (int won = 1; won <= 3; won++) {
        guest->Get<ResponseDayDungeonStageEnter>(enter);
        auto cleared = guest->Get<ResponseDayDungeonStageClear>(clear);
        ASSERT_NE(cleared->StageClear, nullptr);
        EXPECT_EQ(cleared->DayDungeon->GetDungeonTryCount(2), won);
    }
    EXPECT_EQ(CodeOf(*guest, enter), ResultCode::DayDungeonCanNotClearMore);
    // One bought try opens the dungeon again after its three wins.
    RequestDayDungeonBuyExtraCnt buy;
    buy.DungeonId = 2;
    buy.BuyCnt = 1;
    guest->Get<ResponseDayDungeonBuyExtraCnt>(buy);
    guest->Get<ResponseDayDungeonStageEnter>(enter);
    // Seven days later it is the same weekday, so dungeon 2 is in season again, and the daily
    // reset must have brought its count back to 0.
    now = now.AddDays(7);
    guest->Ask(RequestPlayerResetDaily());
    EXPECT_EQ(guest->Get<ResponseDayDungeonGetMyInfo>(RequestDayDungeonGetMyInfo())
                  ->DayDungeon->GetDungeonTryCount(2),
              0);
}

TEST_F(MatchContentsTest, ATournamentIsWonRoundByRound) {
    // A new account is refused for its level, before any run exists. The tester then takes its
    // place for the rest of the test.
    std::unique_ptr<ServerGuest> guest = LogIn(MakeAccount("Mina"));
    RequestTournamentReset reset;
    reset.TournamentLevel = 1;
    EXPECT_EQ(CodeOf(*guest, reset), ResultCode::TournamentPlayerLevelError);
    guest = LogInTester();
    // Level 2 is closed until level 1 has been won; the last line of the test shows it open.
    reset.TournamentLevel = 2;
    EXPECT_EQ(CodeOf(*guest, reset), ResultCode::TournamentLevelError);
    reset.TournamentLevel = 1;
    RequestTournamentMatchStart start;
    start.DeckType = DeckType::Normal_1;
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::StateError);  // no run yet
    EXPECT_EQ(guest->Get<ResponseTournamentReset>(reset)->Tournament->Round, 0);

    RequestTournamentMatchClear clear;
    EXPECT_EQ(CodeOf(*guest, clear), ResultCode::StateError);  // it was not entered
    guest->Get<ResponseTournamentMatchStart>(start);
    // Id and key are copied out first, since they are needed to log in again after the guest is
    // gone.
    Login me{answer->Player->Id, answer->Player->IdKey.Get()};
    guest.reset();
    Start();  // the server has ended during the match
    guest = LogIn(me);
    // IsWin is still unset, so this is a defeat and the round stays 0. That it is answered at all
    // shows that the entry outlived the restart: without an entry the same request gave StateError
    // above.
    EXPECT_EQ(guest->Get<ResponseTournamentMatchClear>(clear)->Tournament->Round, 0) << "lost";
    clear.IsWin = true;
    int32_t rounds = InfoManager::TournamentInfos().At(1)->TotalRound;
    // Rounds count from 0 in the request, and the answer gives the number won: winning round 0
    // returns 1. The loop plays on to the last round of level 1.
    for (int32_t round = 0; round < rounds; round++) {
        start.CurrentRound = static_cast<uint8_t>(round);
        guest->Get<ResponseTournamentMatchStart>(start);
        auto cleared = guest->Get<ResponseTournamentMatchClear>(clear);
        EXPECT_EQ(cleared->Tournament->Round, round + 1);
        // A win must bring something, either a property or a good; it fails only when both lists
        // are empty.
        EXPECT_FALSE(cleared->Rewards->ChangeProperties.empty() && cleared->Rewards->GoodList.empty());
    }
    start.CurrentRound = static_cast<uint8_t>(rounds);
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::StateError);  // nobody is left
    reset.TournamentLevel = 2;
    EXPECT_EQ(CodeOf(*guest, reset), ResultCode::StateError);  // one a day
    // The next day allows a new run, and the level won yesterday is what admits the player to
    // level 2.
    now = now.AddDays(1);
    EXPECT_EQ(guest->Get<ResponseTournamentReset>(reset)->Tournament->TournamentClear, 1);
}

TEST_F(MatchContentsTest, ATiredUnitStaysOutOfTheTournament) {
    std::unique_ptr<ServerGuest> guest = LogInTester();
    RequestTournamentReset reset;
    reset.TournamentLevel = 1;
    guest->Get<ResponseTournamentReset>(reset);
    RequestTournamentMatchStart start;
    start.DeckType = DeckType::Normal_1;
    guest->Get<ResponseTournamentMatchStart>(start);
    // The deck is read from the account on the server, to learn the id of a unit that has just
    // played.
    auto account = server->Accounts().Get(answer->Player->Id, now);
    RequestTournamentMatchClear clear;
    clear.UnitHealth = Dict<uint64_t, uint8_t>(Present);
    // The limit lies between these two values: with 11 the squad may start again, with 10 it may
    // not. The start that succeeds after 11 is also the entry that the next clear needs, so the
    // order of the pairs matters.
    for (auto [health, code] : {std::pair(11, ResultCode::Success), {10, ResultCode::TournamentUnitHealthZero}}) {
        clear.UnitHealth.Set(account->FindDeck(DeckType::Normal_1)->UnitIds[0], static_cast<uint8_t>(health));
        guest->Get<ResponseTournamentMatchClear>(clear);
        EXPECT_EQ(CodeOf(*guest, start), code) << health;
    }
    now = now.AddDays(1);
    // The unit was left at 10, which barred the squad yesterday, so the start below succeeds only
    // because the reset restored its health.
    guest->Get<ResponseTournamentReset>(reset);  // which heals all
    guest->Get<ResponseTournamentMatchStart>(start);
}

TEST_F(MatchContentsTest, TheDailyMatchIsPlayedForASchoolOfTheDay) {
    std::unique_ptr<ServerGuest> guest = LogInTester();
    RequestDailyMatchStart start;
    start.UseDeckType = DeckType::Normal_1;
    // A school must be chosen before the first match; MySchool is 0 until then.
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::DailyMatchSchoolSelect);
    RequestDailyMatchGetInfo info;
    auto today = guest->Get<ResponseDailyMatchGetInfo>(info);
    EXPECT_NE(today->School1, today->School2);
    EXPECT_EQ(today->MySchool, 0);
    info.SelectSchool = today->School2;
    // Choosing a school is answered by two packets, the conditions of the units first and the info
    // after them, so they are awaited one by one in that order.
    guest->Send(info);
    auto conditions = guest->WaitFor<ResponseUnitGetBuffCondition>();  // how fit each unit is for that school
    EXPECT_EQ(conditions->UnitConditions.Count(),
              server->Accounts().Get(answer->Player->Id, now)->Units.Count());
    EXPECT_EQ(guest->WaitFor<ResponseDailyMatchGetInfo>()->MySchool, today->School2);
    // The choice stands for the day: the other school is offered too, but can no longer be taken.
    info.SelectSchool = today->School1;
    EXPECT_EQ(CodeOf(*guest, info), ResultCode::DailyMatchSchoolSelect);

    auto opponent = guest->Get<ResponseDailyMatchStart>(start);
    ASSERT_NE(opponent->TargetDeck, nullptr);
    EXPECT_GE(opponent->TargetUnits.size(), 6u);
    RequestDailyMatchClear clear;
    clear.IsWin = true;
    // A season one too high is refused. The id is then put right, and a fresh start comes before
    // the clear that counts.
    clear.SeasonId = SeasonBasicInstance::GetPvpSeasonId(RankContentType::DailyMatch, now) + 1;
    EXPECT_EQ(CodeOf(*guest, clear), ResultCode::PvpSeasonNotCurrent);
    clear.SeasonId--;
    guest->Get<ResponseDailyMatchStart>(start);
    auto cleared = guest->Get<ResponseDailyMatchClear>(clear);
    // This is the first win of the day, so the points equal those of a single win.
    EXPECT_EQ(cleared->DailyMatchPoint, ConstantInfo::Pvp.WinPoint);
    EXPECT_TRUE(HasGold(*cleared->Rewards));
    EXPECT_EQ(CodeOf(*guest, clear), ResultCode::StateError);  // once for each entry

    // A reference into the account, so that it shows the points after the next match too, while
    // the number below keeps those from before it.
    const auto& season = server->Accounts().Get(answer->Player->Id, now)->DailyMatchSeason;
    int32_t points = season->PvpPoint;
    clear.IsWin = false;
    guest->Get<ResponseDailyMatchStart>(start);
    // Two different counts move apart here: a defeat still adds to the points of the daily match
    // but takes some from the season.
    EXPECT_GT(guest->Get<ResponseDailyMatchClear>(clear)->DailyMatchPoint, cleared->DailyMatchPoint);
    EXPECT_LT(season->PvpPoint, points) << "a defeat costs points of the season";
}

TEST_F(MatchContentsTest, WhoseSquadIsBehindHisLevelMeetsNobodyStronger) {
    // The player gets the experience of level 60 while the squad stays that of a beginner, so
    // level and strength disagree.
    auto created = MakeAccount("Newcomer");
    PlayerAccount& me = *server->Accounts().Get(created.Id, now);
    me.Player->SetTotalExp(PlayerInstance::ExpTable().LevelToTotalExp(60));
    // Attack and defence are added up into one number, so that two squads can be compared.
    auto powerOf = [](const PlayerAccount& one) {
        DailyStageInstance::BattlePower power = one.GetPower(DeckType::Normal_1);
        return power.Atk + power.Def;
    };
    // Shows that the case is a real one: a bot made for level 60 alone has more than twice the
    // strength of this squad.
    EXPECT_GT(powerOf(*PlayerAccount::MakeBot(3, 60, now)), powerOf(me) * 2);
    // Opponents of the four schools must stay below 105 percent of the player's own strength: a
    // squad of 1000 meets less than 1050.
    for (int32_t school = 1; school <= 4; school++)
        EXPECT_LT(powerOf(*me.MakeOpponent(school, DeckType::Normal_1, now)), powerOf(me) * 105 / 100);
}

TEST_F(MatchContentsTest, AnEmptyBenchMakesNoOpponentWeaker) {
    // No guest is needed here, since the opponent is asked for directly from the account.
    auto tester = MakeTestAccount(server->Accounts(), now);
    PlayerAccount& me = *server->Accounts().Get(tester.Id, now);
    DeckInstance& squad = *me.Decks.At(static_cast<uint8_t>(DeckType::Normal_1));
    auto opponentsLevel = [&] { return me.MakeOpponent(3, DeckType::Normal_1, now)->Player->Level(); };
    // Fills the squad with copies of the unit in slot 0, so that leaving some out cannot change
    // how good the average player is.
    for (int32_t slot = 1; slot < int32_t{DeckInstance::SlotCount}; slot++)  // all play equally well
        squad.SetUnit(slot, squad.UnitIds[0]);
    int32_t level = opponentsLevel();
    // At level 1 there would be no room to fall, and the comparison below would prove nothing.
    EXPECT_GT(level, 1);
    // Slots 0 to 5 keep their unit and the rest are emptied with id 0. If empty slots counted as
    // players of no strength, six units of 100 and six empty slots would average 50, and the
    // opponent's level would drop.
    for (int32_t slot = 6; slot < int32_t{DeckInstance::SlotCount}; slot++) squad.SetUnit(slot, 0);
    EXPECT_EQ(opponentsLevel(), level);
}

TEST_F(MatchContentsTest, TheDailyStageCostsRubiesAfterItsFreeTries) {
    std::unique_ptr<ServerGuest> guest = LogInTester();
    // The schools depend on the day and the player's level, so the test works them out from the
    // same two values.
    const auto& today = DailyStageInstance::GetCurrentMatchSchoolData(now, answer->Player->Level());
    RequestDailyStageStart start;
    start.SelectedSchool = 0;
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::DailyStageSchoolError);
    start.SelectedSchool = today.School_1;
    // The school is now a valid one, so only the skip ticket can be the reason for the refusal:
    // nothing has been won yet.
    start.UseSkipTicket = true;
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::DailyStageSkipFirstStage);
    start.UseSkipTicket = false;

    RequestDailyStageClear clear;
    clear.SelectedSchool = today.School_2;  // the one that it began with counts
    clear.IsWin = true;
    // Two tries are free. CurrentTryCount tells how many were made before, so it is 0 and then 1,
    // while WinStep has already counted the win.
    for (uint8_t tries = 0; tries < 2; tries++) {
        start.CurrentTryCount = tries;
        guest->Get<ResponseDailyStageStart>(start);
        auto won = guest->Get<ResponseDailyStageClear>(clear);
        EXPECT_EQ(won->DailyStage->WinStep, tries + 1);
        EXPECT_TRUE(HasGold(*won->Rewards)) << "win " << tries + 1;
    }
    start.CurrentTryCount = 2;
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::StateError);  // it is no longer free
    // The third try has a price, which the request must state; without it the start was refused
    // just above.
    start.JoinPrice = 10;

    // The purse on the server itself, so that the amounts set here are what the next request
    // meets.
    PropertyInstance& purse = *server->Accounts().Get(answer->Player->Id, now)->Player->Property;
    int32_t tickets = purse.GetProperty(PropertyType::SkipTicketDailyStage);
    int32_t rubies = purse.GetProperty(PropertyType::RubyCommon);
    purse.SetProperty(PropertyType::RubyFree, 0);
    // With no free rubies and 9 paid ones, the purse is one short of the price of 10.
    purse.SetProperty(PropertyType::RubyPaid, 9);
    start.UseSkipTicket = true;
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::NotEnoughProperty);
    // A refused start must take nothing: the ticket may not be spent when the rubies do not
    // suffice.
    EXPECT_EQ(purse.GetProperty(PropertyType::SkipTicketDailyStage), tickets) << "a ticket is lost";
    purse.SetProperty(PropertyType::RubyPaid, rubies);
    start.UseSkipTicket = false;
    // The paid try counts on from the two free ones.
    EXPECT_EQ(guest->Get<ResponseDailyStageStart>(start)->DailyStage->TryCount, 3);
}

TEST_F(MatchContentsTest, MatchesAgainstStoredSquadsMoveThePlayersRank) {
    std::unique_ptr<ServerGuest> guest = LogInTester();
    Login other = MakeAccount("Mina");
    RequestPvpMatchStart start;
    start.DeckType = DeckType::Normal_1;
    start.TargetId = other.Id;
    // The season is checked before the opponent: neither is right yet, and the season is what the
    // code names.
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::PvpSeasonNotCurrent);
    start.SeasonId = SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, now);
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::PvpMatchTargetError);  // nobody has offered him
    // Puts the opponent on the player's list by hand, as an id and as its negative. The same
    // target is accepted once it is there.
    server->Accounts().Get(answer->Player->Id, now)->Opponents = {other.Id, -int64_t(other.Id)};
    auto opponent = guest->Get<ResponsePvpMatchStart>(start);
    EXPECT_EQ(opponent->TargetPlayerName, "Mina");

    RequestPvpMatchClear clear;
    clear.SeasonId = start.SeasonId;
    clear.IsWin = true;
    // One clear brings two packets, the result with the points and then the reward, so each is
    // awaited by its type.
    guest->Send(clear);
    auto result = guest->WaitFor<ResponsePvpResult>();
    // ExPoint holds the points from before the match, so the new total is that plus one win.
    EXPECT_EQ(result->SeasonPvp->PvpPoint, result->ExPoint + ConstantInfo::Pvp.WinPoint);
    auto reward = guest->WaitFor<ResponseBattleReward>();
    EXPECT_EQ(reward->BattleType, BattleType::Pvp);
    EXPECT_TRUE(HasGold(*reward->Rewards));

    start.IsBot = true;
    // Counting starts at 1 because the match above has used a try: with a limit of 5, four more
    // are made here. Starting is enough to use one up, as none of these is cleared.
    for (int32_t tries = 1; tries < ConstantInfo::Pvp.MaxPvpTryCount; tries++)
        guest->Get<ResponsePvpMatchStart>(start);
    EXPECT_EQ(CodeOf(*guest, start), ResultCode::PvpCanNotMorePlayToday);

    now = DateTime(2024, 1, 1, 12);  // a day of more tries, which the game hears of when it logs in
    // The season is worked out again for the new date, since a wrong one would be refused before
    // the tries are looked at.
    start.SeasonId = SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, now);
    guest->Get<ResponsePvpMatchStart>(start);
    guest->Send(RequestPlayerLoadInstanceList());
    // Copies the entry out, since the response need not last beyond this statement.
    const OverrideConstInstance tries =
        *guest->WaitFor<ResponseInfoOverrideConst>()->OverrideConsts.front();
    EXPECT_EQ(tries.OverrideType, OverrideConstType::MaxPvpTryCount);
    EXPECT_TRUE(tries.IsRunning(now));
}

TEST_F(MatchContentsTest, AMatchBringsFansAndMoreForItsBestPlayer) {
    std::unique_ptr<ServerGuest> guest = LogInTester();
    PlayerAccount& account = *server->Accounts().Get(answer->Player->Id, now);
    const auto& squad = account.FindDeck(DeckType::Normal_1)->UnitIds;
    // References to the units on the server, so they show the state after each match; the numbers
    // taken below keep the state from before.
    const UnitInstance &first = *account.Units.At(squad[0]), &best = *account.Units.At(squad[1]);
    int32_t most = InfoManager::FanCoinInfo().BattleFan.MaxAddUnitFanCoinInBattle;
    auto clubFans = [&] { return account.Player->Property->GetProperty(PropertyType::FanCoin); };
    int32_t fans = clubFans(), firstFans = first.FanCoin, firstExp = first.TotalExp, bestExp = best.TotalExp;

    const StageInfo& stage = *InfoManager::StageInfos().At(110104);
    RequestStageEnter enter;
    enter.StageClassId = stage.ClassId;
    enter.DeckType = DeckType::Normal_1;
    guest->Get<ResponseStageEnter>(enter);
    RequestStageClear clear;
    clear.StageClassId = stage.ClassId;
    clear.DeckType = DeckType::Normal_1;
    clear.Star = StageClearInstance::Star::Star_1;
    clear.MyMvpUnitId = best.Id();
    // Three cases in one request: 30 is taken as it is, one more than the most allowed is cut down
    // to the most, and the fans of an unknown unit are dropped.
    clear.AddUnitFanCoins = {{first.Id(), 30}, {best.Id(), most + 1}, {1u << 30, 5}};  // the last one is nobody
    guest->Get<ResponseStageClear>(clear);
    // The experience won is measured on a unit that was not the best player, and then serves as
    // the base for the one that was.
    int32_t won = first.TotalExp - firstExp;
    EXPECT_GE(won, stage.ClearUnitExp);
    // The best player gets a share on top: with 200 won and a bonus of 10 percent, 220. Integer
    // division drops the fraction.
    EXPECT_EQ(best.TotalExp - bestExp,
              won + won * InfoManager::BattleBalanceInfo().Mvp.BonusExpPercent / 100);
    EXPECT_EQ(first.FanCoin, firstFans + 30);
    // The club gains the sum of what its units gained, after the cut.
    EXPECT_EQ(clubFans(), fans + 30 + most);

    guest->Get<ResponseStageEnter>(enter);  // and now it is lost
    clear.Star = StageClearInstance::Star::None;
    clear.AddUnitFanCoins = {{first.Id(), 10}};
    auto lost = guest->Get<ResponseStageClear>(clear);
    // The value listed is the new total, not the gain: the 30 from the win and 10 from this defeat
    // make 40, besides the most that the best player brought.
    EXPECT_EQ(lost->Rewards->ChangeProperties.At(uint8_t(PropertyType::FanCoin)), fans + 40 + most);
    // A defeat brings fans but no experience, so the unit still has just what the win gave it.
    EXPECT_EQ(first.TotalExp, firstExp + won);
}
