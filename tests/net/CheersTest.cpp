// Who follows the broadcast league: bets, their prizes, and the worth of its units.
#include "TesterFixture.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "data/tables/VyrTvUnitSellPriceInfo.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/StorePackets.h"
#include "net/web/OnAirMessages.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TvUnitGrowth.h"

namespace vyr {
namespace {

// Plays a follower of the broadcast league: betting on games, fetching prizes, buying and selling
// league units and comparing schools. Requests go through the fixture's AskGame or Ask, and their
// effect is read from the tester's account on the server. Time is the shared now, which the tests
// move around the start of a game, because the same request is refused or accepted depending on
// it. Amounts are noted just before a request and compared right after it.
class CheersTest : public TesterFixture {
  protected:
    // The amount is read from the account itself, so it shows what was booked and not what a
    // response claims.
    int32_t Held(PropertyType type) const { return me->Player->Property->GetProperty(type); }
    ResponseOnAirGetInfo Info() { return AskGame<ResponseOnAirGetInfo>(RequestOnAirGetInfo()); }
};

TEST_F(CheersTest, BetsAreTakenBeforeTheGameAndPaidAfterIt) {
    ResponseOnAirGetInfo info = Info();
    RequestOnAirBettingTakeReward take;
    take.SeasonId = info.Betting->SeasonId;
    take.DayId = info.Betting->DayId;
    EXPECT_EQ(take.DayId, info.CurrentDayId - 1);  // that of the tester
    AskGame<ResponseOnAirBettingTakeReward>(take);
    // The same prize can't be fetched twice.
    AskGame<ResponseOnAirBettingTakeReward>(take, ResultCode::OnAirBettingNoData);

    RequestOnAirBettingAsk bet;
    bet.SeasonId = info.Season->SeasonId;
    bet.DayId = static_cast<uint8_t>(info.CurrentDayId);
    bet.GameId = info.Games[0]->GameId;
    bet.SelectTeam = 2;
    bet.AddBettingCount = 1;
    DateTime start = info.Season->GetGameStartDateTime(info.CurrentDayId);
    // Bets open OnAirBettingMinutes before the start. One minute earlier is refused, and ten
    // minutes before the game lies within that time.
    now = start.AddMinutes(-ClientConstantInfo::OnAir.OnAirBettingMinutes - 1);
    AskGame<ResponseOnAirBettingAsk>(bet, ResultCode::OnAirNotBettingTime);
    now = start.AddMinutes(-10);
    RequestOnAirBettingGetRate rate;
    rate.SeasonId = bet.SeasonId;
    rate.DayId = bet.DayId;
    auto before = AskGame<ResponseOnAirBettingGetRate>(rate);
    // Others have bet already, so the counts further down are compared with this answer and not
    // with zero.
    EXPECT_GT(before.BettingCnt_1, 0);

    int32_t gold = Held(PropertyType::BettingGold), price = InfoManager::VyrLeagueBettingInfo().BettingPrice;
    AskGame<ResponseOnAirBettingAsk>(bet);
    // Bets on the same game add up, 1 + 1 = 2, and each is paid for.
    EXPECT_EQ(AskGame<ResponseOnAirBettingAsk>(bet).Betting->BettingCount, 2);
    EXPECT_EQ(Held(PropertyType::BettingGold), gold - 2 * price);
    EXPECT_EQ(AskGame<ResponseOnAirBettingGetRate>(rate).BettingCnt_2, before.BettingCnt_2 + 2);
    // Whoever has bet on one team can't bet on the other. The choice is then set back to 2, so
    // that the next refusal is about the number of bets: 2 + 4 = 6 is too many.
    bet.SelectTeam = 1;
    AskGame<ResponseOnAirBettingAsk>(bet, ResultCode::OnAirBettingTeamError);
    bet.SelectTeam = 2;
    bet.AddBettingCount = 4;
    AskGame<ResponseOnAirBettingAsk>(bet, ResultCode::OnAirCanNotBettingMore);

    take.SeasonId = bet.SeasonId;
    take.DayId = bet.DayId;
    // A minute after the start the game is still running and its prize can't be fetched. Two hours
    // after it, the prize is there.
    now = start.AddMinutes(1);
    AskGame<ResponseOnAirBettingTakeReward>(take, ResultCode::OnAirBettingGameNotFinish);
    now = start.AddHours(2);
    EXPECT_EQ(Info().Betting->BettingCount, 2);
    // Noted anew, since the bets have changed the gold in the meantime.
    gold = Held(PropertyType::BettingGold);
    int32_t coins = Held(PropertyType::LiveCoin);
    auto result = AskGame<ResponseOnAirBettingTakeReward>(take);
    // The bets were on team 2, so they are won when its set score is the higher one.
    bool isWon = result.SetScore_2 > result.SetScore_1;
    // The gold must grow by more than the stake exactly when the bets were won; the comparison
    // yields a bool that has to equal isWon.
    EXPECT_EQ(Held(PropertyType::BettingGold) - gold > 2 * price, isWon);
    // Coins come either way: two bets bring 20 when won and 6 when lost.
    EXPECT_EQ(Held(PropertyType::LiveCoin), coins + (isWon ? 20 : 6));
    EXPECT_EQ(result.Betting->BettingCount, 0);
}

TEST_F(CheersTest, ANewBetPaysTheLastOneThatWasNeverFetched) {
    ResponseOnAirGetInfo info = Info();
    ASSERT_EQ(info.Betting->BettingCount, 2);  // that of the tester, on the day before
    now = info.Season->GetGameStartDateTime(info.CurrentDayId).AddMinutes(-10);
    int32_t coins = Held(PropertyType::LiveCoin);
    RequestOnAirBettingAsk bet;
    bet.SeasonId = info.Season->SeasonId;
    bet.DayId = static_cast<uint8_t>(info.CurrentDayId);
    bet.GameId = info.Games[0]->GameId;
    bet.SelectTeam = 1;
    bet.AddBettingCount = 1;
    // The new bet starts its own count: it is 1, not 2 + 1 = 3.
    EXPECT_EQ(AskGame<ResponseOnAirBettingAsk>(bet).Betting->BettingCount, 1);
    EXPECT_GT(Held(PropertyType::LiveCoin), coins);
    // The old prize is in the account by now, so a second bet must leave the coins as they are.
    coins = Held(PropertyType::LiveCoin);
    AskGame<ResponseOnAirBettingAsk>(bet);
    EXPECT_EQ(Held(PropertyType::LiveCoin), coins) << "once";
}

TEST_F(CheersTest, UnitsOfTheLeagueAreWorthMoreWhenTheirSchoolWins) {
    // No unit may have risen yet, so the days go on until one has a level above 0. Without such a
    // level the raised price could not be told from the plain one.
    while (std::ranges::none_of(GetTvUnitStats(server->League(), now),
                                [](const auto& stat) { return stat->StatLevel > 0; }))
        now = now.AddDays(1);
    // The list has to stay alive while best is used: max hands out a copy of the pointer, and best
    // refers to what it points to.
    auto stats = GetTvUnitStats(server->League(), now);
    const VyrTvUnitStatInstance& best =
        *std::ranges::max(stats, {}, [](const auto& one) { return one->StatLevel; });

    for (const auto& [classId, row] : InfoManager::StoreInfos()) {
        if (row->PriceType != GoodType::VyrTvProperty || row->PriceTypeValue2 != best.UnitClassId) continue;
        RequestStoreBuy buy;
        buy.GoodClassId = classId;
        buy.BuyCount = 1;
        buy.BuyPrice = row->PriceCount;
        // The row's own price is refused for a unit that has risen. The buyer has to offer the
        // price worked out for its current level.
        AskGame<ResponseStoreBuy>(buy, ResultCode::StoreBuyPriceError);
        buy.BuyPrice = StoreInfo::GetVyrTvPropertyPriceCount(row->PriceCount, best.StatLevel);
        AskGame<ResponseStoreBuy>(buy);
    }

    // The unit is set up directly in the account, since the test is about selling it and not about
    // how it is raised.
    UnitInstance& unit = me->GetOrAddUnit(best.UnitClassId);
    unit.SetBorned(true);
    unit.SetRank(3);
    RequestOnAirTvUnitSell sell;
    sell.UnitId = unit.Id();
    // The request doesn't name the unit's league level yet, so it is refused; with the right level
    // only the lock stands in the way.
    AskGame<ResponseOnAirTvUnitSell>(sell, ResultCode::OnAirTvUnitLevelError);
    sell.UnitTvLevel = best.StatLevel;
    unit.IsLocked = true;
    // A locked unit is answered as if it were not there.
    AskGame<ResponseOnAirTvUnitSell>(sell, ResultCode::NotFoundUnit);
    unit.IsLocked = false;
    int32_t coins = Held(PropertyType::LiveCoin), pieces = unit.Piece;
    AskGame<ResponseOnAirTvUnitSell>(sell);
    EXPECT_GT(Held(PropertyType::LiveCoin), coins + 200);
    // The entry stays in the account after the sale with its pieces and best rank; what is gone is
    // that the unit is borned.
    EXPECT_FALSE(me->Units.At(sell.UnitId)->IsBorned());
    EXPECT_EQ(me->Units.At(sell.UnitId)->Piece, pieces);
    EXPECT_EQ(me->Units.At(sell.UnitId)->BestRank, 3) << "what the team has reached stays";
}

TEST_F(CheersTest, TwoSchoolsAreCompared) {
    ResponseOnAirGetInfo info = Info();
    auto records = Ask<WebResponseOnAirGetSeasonMatchRecords>(WebRequestOnAirGetSeasonMatchRecords{
        info.Season->SeasonId, info.Games[0]->School_1, info.Games[0]->School_2});
    // The two schools met twice last season, and each of these games has one winner.
    EXPECT_EQ(records.Record_1->LastSeasonWin + records.Record_2->LastSeasonWin, 2);
    // The list holds the days already played, five at most: on day 4 there are 3 games, on day 9
    // there are 5.
    EXPECT_EQ(records.Record_1->LatestMatchList.size(),
              static_cast<size_t>(std::min(info.CurrentDayId - 1, 5)));
    int32_t latestSets = 0;
    for (const auto& match : records.Record_1->LatestMatchList) latestSets += match.WinSet + match.LoseSet;
    ASSERT_GT(latestSets, 0);
    EXPECT_GE(records.Record_1->TotalSet, latestSets) << "its points count whomever it played";
    EXPECT_GT(records.Record_1->TotalScore, records.Record_1->TotalSet);
}

}  // namespace
}  // namespace vyr
