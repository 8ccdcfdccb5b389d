// Matches in real time: who meets whom, who is taken to be gone, and what the clock may do meanwhile.
#include "ServerFixture.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/UnitPackets.h"
#include "server/match/MatchHall.h"

using namespace vyr;

namespace {

// Lets two guests play ranked matches against a server whose clock the test moves. Search brings
// them together, SayReady or PlayFor keeps the match going, and Look reads what a guest was sent
// and adds it to plays and presence. IsPlaying asks the server itself, so a test can compare what
// the players hear with how the match stands. The counters run on through a whole test unless it
// sets them back.
class LiveMatchTest : public ServerFixture {
  protected:
    static RequestBattleOrder OrderOf(const IVyrBattleOrder& order) {
        RequestBattleOrder request;
        request.OrderData = order;
        return request;
    }
    // Sends one order for each state there is, so that a test need not know which of them the
    // match waits for. The server has to put up with those it does not wait for.
    static void SayReady(ServerGuest& guest) {
        for (BattleGameState state : EnumMembers<BattleGameState>())
            guest.Send(OrderOf(VyrBattleOrderReady{state}));
    }
    // Only sends and does not wait for the answer, which comes when an opponent is found. Waiting
    // here for the first player would keep the second one from ever searching.
    static uint32_t Search(ServerGuest& guest) {
        RequestRealPvpStart start;
        start.DeckType = DeckType::Normal_1;
        return guest.Send(start);
    }
    // One of them plays on as soon as he has seen what happens, the other one only looks.
    void PlayFor(double seconds, ServerGuest& prompt, ServerGuest& slow) {
        // Counts on a Step that moves the clock by 0.08 seconds. With 1 second asked for, that
        // makes 13 steps.
        for (double passed = 0; passed < seconds; passed += 0.08) {
            Step();
            // News of 2 and 1.5 seconds found in one look makes him ready 3.5 seconds from now.
            // Later news sets the time anew, counted from its own arrival. As a field, a time
            // still open at the end of one call is kept for the next.
            if (Look(prompt) > 0) seen = now.AddSeconds(shownSeconds);
            // Emptied after use, so he says it once for what he saw and is then silent until
            // something new comes.
            if (seen && *seen <= now) {
                SayReady(prompt);
                seen.reset();
            }
            // He reads but answers nothing, so for the match he is silent unless the test itself
            // sends something for him.
            slow.TakeAll();
            slow.Received.clear();
        }
    }
    // The number of notices.
    int Look(ServerGuest& guest) {
        guest.TakeAll();
        int news = 0;
        // Holds the play time of this one look only, while plays and presence go on counting from
        // look to look.
        shownSeconds = 0;
        // The exchange empties the guest's list before the loop, so no packet is counted twice.
        for (const ResponsePacket& packet : std::exchange(guest.Received, {})) {
            // A packet without data gives a null pointer here as well and is passed over with the
            // other kinds.
            auto* notice = dynamic_cast<ResponseBattleNotice*>(packet.Data.get());
            if (!notice) continue;
            news++;
            shownSeconds += notice->NoticeData.GetPlayTimeSeconds();
            for (const IBattleActionResult& result : notice->NoticeData) {
                plays += result.To<VyrBattleActionResultAttack>() != nullptr;
                if (auto* player = result.To<VyrBattleActionResultOnlinePlayer>())
                    presence.push_back(player->IsOnline);
            }
        }
        return news;
    }
    // FindMatch gives 0 for a player who is in no match.
    bool IsPlaying(const Login& login) const { return server->Matches().FindMatch(login.Id) != 0; }

    // Members are made after the base class, so the server is already there to create these
    // accounts.
    Login mina = MakeAccount("Mina"), juno = MakeAccount("Juno");
    std::vector<bool> presence;  // of the other player, as he was told
    // Attacks in the notices of whichever guest was looked at. One that both guests see counts
    // twice if both are looked at.
    int plays = 0;
    // Sum of the play times of all notices in the last look, 0 if there were none.
    float shownSeconds = 0;
    // When the prompt player will have seen everything. Empty while he has nothing to say.
    std::optional<DateTime> seen;
};

}  // namespace

// Each choice is made in time; together they take longer.
TEST_F(LiveMatchTest, NobodyLosesByThinkingOrLoading) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    Search(*a);
    Search(*b);
    // The match is made for both at once, so it is enough to ask for one of them.
    a->StepUntil([&] { return IsPlaying(juno); });
    SayReady(*a);
    PlayFor(30, *a, *b);  // b loads
    // Exactly one entry: that he is away is told once and not again with every step.
    EXPECT_EQ(presence, std::vector{false});
    SayReady(*b);
    PlayFor(1, *a, *b);
    // The extra parentheses keep the comma in the braces from splitting the macro's arguments.
    EXPECT_EQ(presence, (std::vector{false, true})) << "he is back, and the other one hears of it";

    // Five choices of 9 seconds make 45 in all, but the silence before each order is never longer
    // than 9. Any order shows that he is there, so the count has to start again with each.
    for (int choice = 0; choice < 5; choice++) {
        PlayFor(9, *a, *b);
        b->Send(OrderOf(VyrBattleOrderFindTarget{}));
    }
    PlayFor(1, *a, *b);
    EXPECT_EQ(presence.size(), 2u);
    EXPECT_TRUE(IsPlaying(juno));
    // The same player without a single order. First the other one is told that he is away, the
    // third entry, and then the match is taken from him.
    PlayFor(20 + ConstantInfo::Pvp.RealPvpDisconnectLoseTime, *a, *b);
    EXPECT_EQ(presence.size(), 3u) << "now he is silent";
    EXPECT_FALSE(IsPlaying(juno));
}

TEST_F(LiveMatchTest, UnitsAreAsFitAsTheirPlayerWasTold) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    // Both ask before the day changes, so both accounts have conditions that their players know
    // of.
    for (ServerGuest* guest : {a.get(), b.get()}) guest->Send(RequestUnitGetBuffCondition());
    auto told = a->WaitFor<ResponseUnitGetBuffCondition>();
    b->WaitFor<ResponseUnitGetBuffCondition>();
    now = now.AddDays(1);  // they have seen nothing of the new day
    Search(*a);
    Search(*b);
    a->StepUntil([&] { return IsPlaying(juno); });
    SayReady(*a);
    SayReady(*b);
    int compared = 0;
    // Goes on until at least one unit was compared. Otherwise the test could pass without having
    // checked anything.
    while (compared == 0) {
        auto notice = a->WaitFor<ResponseBattleNotice>();
        for (const IBattleActionResult& result : notice->NoticeData) {
            const auto* units = result.To<VyrBattleActionResultInitUnit>();
            // Results of other kinds give an empty list here, so the loop simply does nothing for
            // them.
            for (const VyrBattleUnitArg& unit : units ? units->Units : Array<VyrBattleUnitArg>()) {
                // Units that Mina was not told about have no entry and are skipped.
                const uint8_t* condition = told->UnitConditions.Find(unit.DbId);
                if (!condition) continue;
                EXPECT_EQ(unit.BuffCondition, *condition) << unit.ClassId;
                compared++;
            }
        }
    }
}

TEST_F(LiveMatchTest, ALeapOfTheClockIsOneStep) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    Search(*a);
    Search(*b);
    a->StepUntil([&] { return IsPlaying(juno); });
    SayReady(*a);
    SayReady(*b);
    // The leaps add up: an hour back, then forward to about where it began, then more than a day
    // ahead. All of them happen within one and the same match.
    for (double hours : {-1, 1, 25}) {
        now = now.AddHours(hours);
        plays = 0;
        // 3000 steps of 0.08 seconds are 240 seconds at most, which ends the loop if the match
        // should stand still.
        for (int step = 0; step < 3000 && plays < 3; step++) {
            Step();
            for (ServerGuest* guest : {a.get(), b.get()}) {
                // Both answer at once, without waiting for the play time, so that the match moves
                // on quickly and nobody seems silent.
                if (Look(*guest) > 0) SayReady(*guest);
            }
        }
        EXPECT_GE(plays, 3) << hours;
        // No leap may count as absence, though 25 hours are far longer than anybody may be silent.
        EXPECT_TRUE(presence.empty()) << hours;
    }
    b->Leave();
    // Set back after he has gone, the clock must not give him an hour more. The time until he
    // loses counts in steps that really passed.
    now = now.AddHours(-1);
    PlayFor(ConstantInfo::Pvp.RealPvpDisconnectLoseTime + 5, *a, *b);
    EXPECT_FALSE(IsPlaying(mina)) << "who has gone loses all the same";

    b = LogIn(juno);  // he hears once that it is over
    // His login still names the match that ended without him, and asking to return to it is
    // refused.
    ASSERT_NE(answer->BattleId, 0u);
    RequestAccountLoginBattle back;
    back.Id = juno.Id;
    back.BattleId = answer->BattleId;
    EXPECT_EQ(b->Ask(back).Code, ResultCode::BattleRoomError);
    b = LogIn(juno);
    EXPECT_EQ(answer->BattleId, 0u);
}

// The game asks for the new day only afterwards, and perhaps after its next start.
TEST_F(LiveMatchTest, WhatAMatchBringsAfterMidnightBelongsToTheNewDay) {
    // The first two are ids to look up in Quests, the others are amounts that are given below and
    // must be found again.
    constexpr int32_t playToday = 106, winThisWeek = 207, fans = 40, points = 10;
    for (int32_t daysAway : {0, 2}) {
        SCOPED_TRACE(daysAway);
        // Both rounds use the same accounts, so the second lies in a later week. The 9th is a
        // Saturday, and five minutes later it is Sunday, in a new week. The 18th is a Monday, so
        // the match on the 19th and the return on the 21st fall into one week.
        now = DateTime(2024, 3, daysAway == 0 ? 9 : 18, 23, 59);  // the week ends with the first one, too
        std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
        // Settles the old day first, so that whatever is counted afterwards comes from this match.
        a->Ask(RequestPlayerResetDaily());
        Search(*a);
        Search(*b);
        a->StepUntil([&] { return IsPlaying(juno); });
        // Midnight passes during the match: it is won at 00:04, before the game has asked for the
        // new day.
        now = now.AddMinutes(5);
        b->Send(OrderOf(VyrBattleOrderGiveUp()));
        a->WaitFor<ResponseBattleReward>();
        // This reference belongs to the server that runs now. After the restart the account has to
        // be fetched again, as is done with me.
        PlayerAccount& before = *server->Accounts().Get(mina.Id, now);
        before.Note(QuestInfo::QuestType::TryPvp);
        before.KeepForNewDay(now, fans);
        before.AddDailyPoints(RankContentType::Pvp, points, now);
        a.reset();
        b.reset();
        Start();
        now = now.AddDays(daysAway);
        a = LogIn(mina);
        // This late reset must clear only what is older than the day of the match. After two days
        // away, that day is over as well.
        a->Get<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
        const PlayerAccount& me = *server->Accounts().Get(mina.Id, now);
        bool isThatDay = daysAway == 0;
        // On the same day a reward follows the reset, and the account is looked at only when it
        // has come.
        if (isThatDay) a->WaitFor<ResponseBattleReward>();
        EXPECT_EQ(me.Player->DailyProperty->DailyRealFan, isThatDay ? fans : 0);
        EXPECT_EQ(me.Player->DailyProperty->PvpRewardPoint, isThatDay ? points : 0);
        EXPECT_EQ(me.Quests.At(playToday)->Progress, isThatDay ? 1 : 0);
        // Once in both rounds: the week's count outlives two days away, and the win of the first
        // round is not added in the second.
        EXPECT_EQ(me.Quests.At(winThisWeek)->Progress, 1);
    }
}

// One of them has gone, the other one's program ends on the result.
TEST_F(LiveMatchTest, WhatAMatchCountsForIsKeptWithoutAnotherRequest) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    Search(*a);
    Search(*b);
    a->StepUntil([&] { return IsPlaying(juno); });
    b->Send(OrderOf(VyrBattleOrderGiveUp()));
    b->Leave();
    // This comes unasked, straight after the match. Neither guest sends anything more before the
    // restart.
    EXPECT_FALSE(a->WaitFor<ResponseQuestProgress>()->Quests.empty());
    a.reset();
    b.reset();
    Start();
    for (const Login& login : {mina, juno}) {
        const auto& totals = server->Accounts().Get(login.Id, now)->Totals;
        EXPECT_TRUE(totals.Contains(static_cast<int32_t>(QuestInfo::QuestType::TryRealPvp))) << login.Id;
    }
}

// The first player's program ends, and with it the server. Whoever closes it loses.
TEST_F(LiveMatchTest, ARankedMatchThatEndsWithTheServerIsSettledWhenItIsBack) {
    server->HostId = mina.Id;
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    // Looks the account up at each call, because the server and its accounts are replaced by Start
    // in between.
    auto seasonOf = [this](const Login& login) -> SeasonRealPvpInstance& {
        return *server->Accounts().Get(login.Id, now)->Season;
    };
    {
        std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
        for (const Login& login : {mina, juno}) {
            // Both begin with the same points inside the league, so a loss and a win can be told
            // apart by looking below and above that value.
            seasonOf(login).TierIndex = info.League.TierIndex;
            seasonOf(login).SetPvpPoint(info.LeagueFirstPoint);
        }
        Search(*a);
        Search(*b);
        a->StepUntil([&] { return IsPlaying(juno); });
    }
    // The match was still on when the block closed, and no step is made before this restart. It
    // can only be settled from what was stored.
    Start();
    for (const Login& login : {juno, mina}) {
        std::unique_ptr<ServerGuest> guest = LogIn(login);
        EXPECT_NE(answer->BattleId, 0u) << "he hears that it is over";
    }
    EXPECT_LT(seasonOf(mina).PvpPoint, info.LeagueFirstPoint);
    EXPECT_GT(seasonOf(juno).PvpPoint, info.LeagueFirstPoint);
    int32_t points = seasonOf(juno).PvpPoint;
    // A second restart must find nothing left to settle, neither a match to tell of nor points to
    // give.
    Start();
    LogIn(juno);
    EXPECT_EQ(answer->BattleId, 0u);
    EXPECT_EQ(seasonOf(juno).PvpPoint, points) << "once";
}

// Neither of them ever says that he has loaded it. The server has run since before the clock was set.
TEST_F(LiveMatchTest, AMatchThatNobodyPlaysEnds) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    now = now.AddHours(1);
    Search(*a);
    Search(*b);
    a->StepUntil([&] { return IsPlaying(juno); });
    constexpr double patience = 20;  // with two who are silent
    // 5 seconds more than both waiting times together, so that the end need not fall on an exact
    // step.
    double mostSeconds = patience + ConstantInfo::Pvp.RealPvpDisconnectLoseTime + 5;
    for (double passed = 0; passed < mostSeconds; passed += 0.08) Step();
    EXPECT_FALSE(IsPlaying(juno));
}

TEST_F(LiveMatchTest, WhoIsBackBeforeItBeginsHearsWhoPlays) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    Search(*a);
    Search(*b);
    a->StepUntil([&] { return IsPlaying(juno); });
    // The new login is complete before the assignment drops the old guest, so he changes
    // connections in the middle of the match.
    b = LogIn(juno);
    RequestAccountLoginBattle back;
    back.Id = juno.Id;
    back.BattleId = answer->BattleId;
    EXPECT_EQ(b->Ask(back).Code, ResultCode::Success);
    SayReady(*a);
    SayReady(*b);
    // Mina stands in both places, so nobody reads for Juno. What he is sent stays there for the
    // check below.
    PlayFor(1, *a, *a);
    b->TakeAll();
    EXPECT_TRUE(std::ranges::any_of(b->Received, [](const ResponsePacket& packet) {
        return packet.Data && packet.Data->DataType() == PacketType::BattleNotice;
    }));
}

TEST_F(LiveMatchTest, OnesOwnTierComesFirstAndTheComputerLast) {
    Login sora = MakeAccount("Sora");
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno), c = LogIn(sora);
    server->Accounts().Get(mina.Id, now)->Season->TierIndex = 5;
    // Juno and Sora are in the same tier and differ only in points, which must not keep them
    // apart.
    server->Accounts().Get(sora.Id, now)->Season->TierPoint = 2;
    Search(*a);  // who came first is far above the others
    Search(*b);
    Search(*c);
    a->StepUntil([&] { return IsPlaying(juno); });
    EXPECT_EQ(server->Matches().FindMatch(juno.Id), server->Matches().FindMatch(sora.Id));
    EXPECT_FALSE(IsPlaying(mina));

    DateTime begin = now;
    a->StepUntil([&] { return IsPlaying(mina); });  // others are here, and might come
    // TierIndex counts from 1 and Tiers from 0, so tier 5 is Tiers[4]. While others are on the
    // server, the computer comes later than the longest time set for it.
    EXPECT_GT((now - begin).TotalSeconds(), InfoManager::RealPvpInfo().Tiers[4].BotMatchTime.Max);
    b->Send(OrderOf(VyrBattleOrderGiveUp{}));
    a->StepUntil([&] { return !IsPlaying(juno); });
    b.reset();
    c.reset();
    a->Send(OrderOf(VyrBattleOrderGiveUp{}));
    // Waits until the server has noticed that the others left, since their presence would change
    // how long the next search takes.
    a->StepUntil([&] { return server->PlayerCount() == 1 && !IsPlaying(mina); });
    begin = now;
    Search(*a);
    a->StepUntil([&] { return IsPlaying(mina); });
    // Alone on the server she gets the computer within the set time. The cast drops the fraction,
    // because the range is in whole seconds.
    EXPECT_TRUE(
        InfoManager::RealPvpInfo().Tiers[4].BotMatchTime.IsInRange(int((now - begin).TotalSeconds())));

    Search(*a);  // refused: one match at a time
    a->Send(OrderOf(VyrBattleOrderGiveUp{}));
    a->StepUntil([&] { return !IsPlaying(mina); });
    b = LogIn(juno);
    Search(*a);
    Search(*b);
    a->StepUntil([&] { return IsPlaying(mina); });
    EXPECT_EQ(server->Matches().FindMatch(juno.Id), server->Matches().FindMatch(mina.Id))
        << "whatever their tiers, two who wait for long meet";
}

// Midnight led him home, for example. The other one has his match all the same.
TEST_F(LiveMatchTest, WhoStopsLookingWhileHeIsFoundLosesNothing) {
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    auto meet = [&] {
        Search(*a);
        Search(*b);
        a->StepUntil([&] { return IsPlaying(juno); });
    };
    // What a game sends that has not yet heard of its match: the cancelling comes too late, and
    // giving up follows at once.
    auto goHome = [](ServerGuest& guest) {
        guest.Send(RequestRealPvpStartCancel());
        guest.Send(OrderOf(VyrBattleOrderGiveUp{}));
    };
    meet();
    goHome(*b);
    a->StepUntil([&] { return !IsPlaying(juno); });
    SayReady(*a);
    // Far longer than a silent player is given. Juno has left the match, so his silence must not
    // end it for Mina.
    PlayFor(60 + ConstantInfo::Pvp.RealPvpDisconnectLoseTime, *a, *b);
    EXPECT_TRUE(IsPlaying(mina));
    for (int more = 0; more < 20 && plays <= 3; more++) PlayFor(10, *a, *b);  // many points need no spike
    EXPECT_GT(plays, 3);
    EXPECT_TRUE(presence.empty()) << "who looks on is there";
    b = LogIn(juno);
    EXPECT_EQ(answer->BattleId, 0u);
    // He may search again while the match he left is still going on without him.
    Search(*b);
    a->Send(OrderOf(VyrBattleOrderGiveUp{}));
    a->StepUntil([&] { return !IsPlaying(mina); });
    EXPECT_EQ(server->Accounts().Get(juno.Id, now)->Season->TierPoint, 0) << "it was no longer his match";

    // When both go home at once, nobody is left to play for, and the match has to disappear.
    meet();
    goHome(*a);
    goHome(*b);
    a->StepUntil([&] { return server->Matches().Count() == 0; });
}
