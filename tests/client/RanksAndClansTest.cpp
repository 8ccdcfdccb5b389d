/*
 * Rankings, seasons, the daily match and the clan are fetched on demand and kept for a while, and
 * these tests pin down when a new fetch is due. Game requests go to the fake peer and lists come
 * from the fake web server, where an answer or refusal is laid ready before the call. A callback
 * noted as "name 1" ended well and "name 0" failed. Moving the clock with SetNow, clearing a list
 * or changing the clan makes kept data stale.
 */
#include "client/AskFixture.h"
#include "client/answers/Answers.h"
#include "client/records/ClientRankContents.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/ClanRules.h"
#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/ConstantInfo.h"
#include "engine/Engine.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/UnitPackets.h"
#include "net/web/ClanMessages.h"
#include "net/web/RankMessages.h"

using namespace vyr;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class RanksTest : public AskFixture {
  protected:
    RanksTest()
        : AskFixture({{"realpvp", R"(<RealPvp SeasonBasicDate="2023-01-01 00:00:00" SeasonDay="28">
                                             <League TierIndex="2"/><Tier TierIndex="1" MaxPoint="100"/>
                                           </RealPvp>)"}}) {}

    static std::shared_ptr<PlayerPvpTargetInstance> Rank(int32_t ranking, uint32_t playerId) {
        return Make<PlayerPvpTargetInstance>(
            [=](auto& player) { player.Ranking = ranking, player.PlayerId = playerId; });
    }
    // Player ids in the order in which the list holds them, so that order and content are checked
    // together.
    std::vector<uint32_t> Listed() const {
        std::vector<uint32_t> ids;
        for (const auto& one : player->PvP->RankingList) ids.push_back(one->PlayerId);
        return ids;
    }
};

class ClansTest : public AskFixture {
  protected:
    ClansTest()
        : AskFixture({{"clan", R"(<Clan PlayerExpTableId="1" PlayerMaxLevel="10"><LevelData Level="1"/>
                             <HelpBuffMember RequestHelpTermHours="8" MaxReceiveHelpInOneRequest="2"
                                             BonusMinutesForOneHelp="60" SameBuffHelpCoolTime="12"/>
                           </Clan>)"},
                      {"clanbuff", R"(<ClanBuff ClassId="1" MaxLevel="5" LevelUpMinutesBase="600"/>)"}}) {
        // The switch and the constant belong to the classes, not to the player, and are set before
        // the player gets its clan. A needed level of 0 keeps the player's own level out of these
        // tests.
        ClanInstance::UseClan = true;
        ConstantInfo::Clan.ClanNeedPlayerLevel = 0;
        player->SetPlayerClan(Make<ClanInstance>([](auto& clan) { clan.ClanId = 5; }));
    }
};

}  // namespace

// A live match may end while its player signs in.
TEST_F(RanksTest, TakesWhatATierBringsForWhomItComes) {
    ResponseRealPvpTierStepReward push;
    push.Rewards = Make<Rewards>([](auto& rewards) {
        rewards.ChangeProperties = {{static_cast<int32_t>(PropertyType::Gold), 500}};
    });
    // With no current player, the reward can only reach the player that was passed in. Code that
    // went through the global pointer would fail here.
    SetMyPlayer(nullptr);
    Answers::Apply(push, *player);
    SetMyPlayer(player.get());
    EXPECT_EQ(player->RealPvP->TierRewardList.size(), 1u);
    EXPECT_EQ(player->Gold(), 500);
}

TEST_F(RanksTest, FetchesASeasonOnceForAllWhoWait) {
    // An old entry is put in first so that the end of the test can tell whether the new season has
    // emptied the ranking.
    player->PvP->AddRanking(Array<std::shared_ptr<PlayerPvpTargetInstance>>{Rank(1, 1)});
    player->PvP->RefreshCurrentSeason(Note<bool>("first"));
    // The second caller joins the fetch under way: there is one request, and its answer ends both.
    player->PvP->RefreshCurrentSeason(Note<bool>("second"));
    RequestPacket request = NextRequest();
    auto answer = std::make_shared<ResponsePvpGetInfo>();
    answer->ContentType = RankContentType::Pvp;
    answer->SeasonPvp = Make<SeasonPvpInstance>([&](auto& season) {
        // The answer repeats the season that was asked for, so it counts as the current one and
        // the third call needs no request.
        season.SeasonId = dynamic_cast<RequestPvpGetInfo&>(*request.Data).SeasonId;
        season.TierDate = Now;
    });
    peer.Send({ResultCode::Success, request.PacketId, answer});
    StepUntilEvents(2);
    player->PvP->RefreshCurrentSeason(Note<bool>("known"));
    EXPECT_THAT(events, ElementsAre("first 1", "second 1", "known 1"));
    EXPECT_TRUE(player->PvP->RankingList.IsNull());

    InfoManager::SetNow(Now.AddDays(1));  // the division may be another one
    // A refused refresh reports 0 but leaves the season from the day before in place, so there is
    // still something to show.
    player->PvP->RefreshCurrentSeason(Note<bool>("refused"));
    Refuse(ResultCode::PvpSeasonError);
    StepUntilEvents(4);
    EXPECT_EQ(events.back(), "refused 0");
    EXPECT_NE(player->PvP->GetSeason(), nullptr);
}

TEST_F(RanksTest, OrdersEachPageAndKeepsItForAWhile) {
    // The page arrives out of order and comes out by ranking: 10 and 11 share rank 1, and 30
    // follows with rank 3. The true marks the last page.
    web.Will(WebResponseRankGetList{{Rank(3, 30), Rank(1, 10), Rank(1, 11)}, true});
    player->PvP->RefreshRankingListCheck(1, Note<bool>("page"));
    StepUntilEvents(1);
    player->PvP->RefreshRankingListCheck(1, Note<bool>("kept"));
    EXPECT_THAT(events, ElementsAre("page 1", "kept 1"));
    EXPECT_THAT(Listed(), ElementsAre(10u, 11u, 30u));
    EXPECT_TRUE(player->PvP->IsRankingEndPage);

    // For the player's own rank, 901 means that there is none. That is a valid result, so the
    // callback gets 1 and MyRank stays null.
    RefuseWeb(901);
    player->PvP->RefreshMyRank(1, Note<bool>("rank"));
    StepUntilEvents(3);
    EXPECT_EQ(events.back(), "rank 1");  // it was looked for, and is not there
    EXPECT_EQ(player->PvP->MyRank, nullptr);

    player->PvP->ClearRankingList();  // a match has changed it
    // For a page the same code is a failure. It must not be kept as if it were a page, so the
    // second call asks the server again.
    for (const char* name : {"lost", "lost again"}) {
        RefuseWeb(901);
        player->PvP->RefreshRankingListCheck(1, Note<bool>(name));
        StepUntilEvents(events.size() + 1);
        EXPECT_EQ(events.back(), std::string(name) + " 0");
    }
}

TEST_F(RanksTest, AsksForMoreOfARankingUntilNobodyFollows) {
    web.Will(WebResponseRankGetList{{Rank(1, 10), Rank(2, 20)}, false});
    player->PvP->RefreshRankingListCheck(1, Note<bool>("page"));
    StepUntilEvents(1);
    web.Will(WebResponseRankGetList{{Rank(3, 30)}, false});
    // The next page is added behind the first instead of replacing it.
    player->PvP->FetchNextRanking(1, Note<bool>("more"));
    StepUntilEvents(2);
    EXPECT_THAT(Listed(), ElementsAre(10u, 20u, 30u));
    // A refusal here also means that nobody follows. The last call is answered with 0 at once,
    // without a request to the web server.
    RefuseWeb(901);
    player->PvP->FetchNextRanking(1, Note<bool>("refused"));
    StepUntilEvents(3);
    player->PvP->FetchNextRanking(1, Note<bool>("end"));
    EXPECT_THAT(events, ElementsAre("page 1", "more 1", "refused 0", "end 0"));
}

TEST_F(RanksTest, LearnsTodaysPairWithHowFitTheUnitsAre) {
    player->UpdateUnit(MakeUnit(1, 101));
    player->DailyMatch->RefreshDailyMatchInfoCheck(Note<bool>("pair"));
    // The pages arrive before the answer to the request itself. Each brings one unit, and both
    // must still be there afterwards, so neither the second page nor the answer may clear the
    // list.
    for (uint64_t id : {1, 2}) {  // in pages
        ResponseUnitGetBuffCondition page;
        page.UnitConditions.Add(id, 4);
        Push(page);
    }
    auto answer = std::make_shared<ResponseDailyMatchGetInfo>();
    answer->School1 = 3;
    // The flag brings the daily health of the units back to 100.
    answer->NeedResetHealth = true;
    Answer(answer);
    StepUntilEvents(1);
    EXPECT_EQ(player->DailyMatch->SchoolId1, 3);
    EXPECT_EQ(player->GetUnit(1)->HealthDaily, 100);
    const auto& conditions = player->EventBuffConditionList.At(BuffConditionType::Daily);
    EXPECT_EQ(conditions->UnitConditions.Count(), 2);
    player->DailyMatch->RefreshDailyMatchInfoCheck(Note<bool>("known"));
    EXPECT_EQ(events.back(), "known 1");
}

TEST_F(RanksTest, HasNothingToLearnOfALeagueThatIsNotThere) {
    engine::Engine engine;  // keeps what is known of the league
    player->VyrTvUnitStat->RefreshCheck(Note("end"));
    EXPECT_THAT(events, ElementsAre("end"));
    EXPECT_FALSE(peer.HasReceived());
}

TEST_F(ClansTest, ListsOnlyHelpsThatCanStillBeGiven) {
    // Level 1 takes 600 minutes, or 10 hours, and each help saves 60 minutes. With one help the
    // work is done after 9 hours: started 8 hours ago it still runs, started 9.5 hours ago it is
    // over. Two helps are the maximum, and a request made exactly 8 hours ago is already too old.
    // Buff 0 names no buff.
    struct {
        int32_t Buff, HelpCount;
        double AskedHours, StartedHours;  // ago
        bool IsListed;
    } cases[] = {{1, 0, 1, 1, true},   {1, 1, 7, 8, true},
                 {0, 0, 1, 1, false},  {1, 2, 1, 1, false},  // has got all that it may
                 {1, 0, 8, 8, false},                        // was asked for too long ago
                 {1, 1, 1, 9.5, false}};  // is done by now, with the hour that the first help has saved
    for (const auto& one : cases) {
        auto help = Make<ClanMemberHelpInstance>([&](auto& request) {
            request.BuffClassId = one.Buff, request.BuffLevel = 1;
            request.HelpCount = static_cast<uint8_t>(one.HelpCount);
            request.RequestDate = Now.AddHours(-one.AskedHours);
            request.LevelUpStart = Now.AddHours(-one.StartedHours);
        });
        // Each call replaces the list, so an entry from an earlier case cannot hide a wrong
        // result. The bool serves as the expected size, 1 or 0, and the message gives the index of
        // the case.
        player->UpdateClanMemberHelpRequestList(List<std::shared_ptr<ClanMemberHelpInstance>>{help});
        EXPECT_EQ(player->ClanMemberHelpRequestList.size(), one.IsListed) << &one - cases;
    }
}

TEST_F(ClansTest, RemembersForSomeHoursWhomThePlayerHasHelped) {
    player->ClanMemberMyHelpRecordList = {Make<ClanMemberHelpRecordInstance>([&](auto& record) {
        record.TargetId = 8, record.BuffClassId = 1, record.BuffLevel = 3, record.HelpDate = Now;
    })};
    // Player, buff and level all have to match a record before a member counts as helped.
    auto isHelped = [](uint32_t playerId, uint8_t level) {
        ClanMemberHelpInstance help;
        help.PlayerId = playerId, help.BuffClassId = 1, help.BuffLevel = level;
        return ClanRules::IsAlreadyHelpMember(help);
    };
    EXPECT_TRUE(isHelped(8, 3));
    EXPECT_FALSE(isHelped(8, 4));  // a higher level needs help of its own
    EXPECT_FALSE(isHelped(9, 3));
    // The cool time is 12 hours, and its last moment is exclusive: after exactly 12 hours help can
    // be given again.
    InfoManager::SetNow(Now.AddHours(12));
    EXPECT_FALSE(isHelped(8, 3));
}

TEST_F(ClansTest, AsksForTheDonorsOfTheNextClanAtOnce) {
    auto donation = Make<ClanDonationInstance>([](auto& one) { one.Count = 2; });
    web.Will(WebResponseClanDonationGetDayLog{3, {donation}});
    player->RefreshClanDonationList({}, {}, Note("end"), false);
    StepUntilEvents(1);
    auto next = Make<ClanInstance>([](auto& clan) { clan.ClanId = 6; });
    // Leaving the clan has to empty the list and also forget when it was fetched. Otherwise the
    // unforced call for clan 6 would be held back as not yet due.
    player->SetPlayerClan(nullptr);
    EXPECT_TRUE(player->ClanDonationList.empty());
    player->SetPlayerClan(next);
    web.Will(WebResponseClanDonationGetDayLog{3, {donation, donation}});
    player->RefreshClanDonationList({}, {}, Note("end"), false);
    StepUntilEvents(2);
    EXPECT_EQ(player->ClanDonationList.size(), 2u);
}

TEST_F(ClansTest, EndsEveryFetchAndKeepsWhatItHasAfterAFailure) {
    auto donation = Make<ClanDonationInstance>([](auto& one) { one.Count = 2; });
    // The second donation keeps its default values, so one of the two received ends up on the
    // list.
    web.Will(WebResponseClanDonationGetDayLog{3, {donation, std::make_shared<ClanDonationInstance>()}});
    player->RefreshClanDonationList(Note("success"), {}, Note("end"), false);
    StepUntilEvents(2);
    EXPECT_EQ(player->ClanDonationList.size(), 1u);  // the empty one does not count
    // Not being due is neither success nor error, so the end callback alone runs, and it does so
    // at once.
    player->RefreshClanDonationList(Note("success"), {}, Note("not due"), false);
    EXPECT_THAT(events, ElementsAre("success", "end", "not due"));

    RefuseWeb(903);
    // The true forces a fetch that is not yet due. A failure brings the error with its code and
    // then the end, two events more, and the donations fetched before are kept.
    player->RefreshClanDonationList(Note("success"), Note<int32_t>("error"), Note("end"), true);
    StepUntilEvents(5);
    EXPECT_THAT(events, Contains("error 903"));
    EXPECT_EQ(player->ClanDonationList.size(), 1u);

    // Who may not let anybody in sees no requests.
    player->AddClanJoinRequestList(std::make_shared<ClanRequestInstance>());
    // A member with default values has no right to accept others. The refresh then sends nothing,
    // empties the list and calls the end at once.
    player->SetPlayerClanMemberMine(std::make_shared<ClanMemberInstance>());
    player->RefreshClanJoinRequestList({}, {}, Note("no right"), 0);
    EXPECT_EQ(events.back(), "no right");
    EXPECT_TRUE(player->ClanJoinRequestList.empty());
}
