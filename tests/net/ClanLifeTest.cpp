// Neighbours about clans: they answer letters, and fill the clans of players.
#include "TesterFixture.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/web/ClanMessages.h"
#include "server/account/Missions.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"

using namespace vyr;

namespace {

// Follows clans over days and weeks: how neighbours join, apply, invite, earn and study, and what
// players may do with buffs, donations and membership. The tester starts as a member of a clan, so
// tests either use that one or found their own with Found. Most of them move now forward and then
// call Mine, because the clan's life is caught up with when somebody asks. The ClanRecord they
// hold is the server's own, so it shows the changes and can be altered to set up a case.
class ClanLifeTest : public TesterFixture {
  protected:
    // Besides returning the clan, the question brings it up to the present now, and many tests
    // call it for that alone. The result is null for a player without a clan.
    std::shared_ptr<ClanInstance> Mine() { return AskGame<ResponseClanGetMine>(RequestClanGetMine()).Clan; }
    void Leave() {
        RequestClanLeft leave;
        leave.ClanId = me->Clan->ClanId;
        AskGame<ResponseClanLeft>(leave);
    }
    // The tester has to leave the present clan before creating one. The Clans object is only a
    // temporary here; the returned record belongs to the accounts.
    ClanRecord& Found(ClanInstance::ClanState state) {
        Leave();
        RequestClanCreate create;
        create.ClanName = "Mine";
        create.State = state;
        AskGame<ResponseClanCreate>(create);
        return Clans(server->Accounts(), now).Of(*me);
    }
    // Gives the first neighbour whose ClanId is 0, that is, who has no clan, and 0 if there is
    // none.
    uint32_t FreeNeighbour() const {
        for (uint32_t id : Neighbours::Ids(server->Accounts())) {
            if (server->Accounts().Get(id, now)->Clan->ClanId == 0) return id;
        }
        return 0;
    }
};

TEST_F(ClanLifeTest, AnOpenClanFillsWithinDaysEarnsAndTalks) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Public);
    Mine();
    EXPECT_EQ(clan.Members.size(), 1U);  // not on the first day
    size_t before = 1;
    for (int day = 0; day < 12; day++) {
        now = now.AddDays(1);
        size_t members = Mine()->MemberCount;
        // Growth is required on the first day only. On later days a clan may stand still, so the
        // size is judged again at the end.
        if (day == 0) EXPECT_GT(members, before);
        before = members;
    }
    EXPECT_GE(before, 7U);
    EXPECT_LE(before, 8U);  // friends find a place
    EXPECT_GT(clan.Info->TotalExp, 1000);
    EXPECT_GT(clan.Info->ClanGold, 1000);
    EXPECT_TRUE(std::ranges::any_of(clan.Memos, [](const ClanMemo& memo) { return !memo.Text.empty(); }));
}

TEST_F(ClanLifeTest, AClanForStrongPlayersFillsWithThem) {
    constexpr uint8_t level = 45;
    ClanRecord& clan = Found(ClanInstance::ClanState::Public);
    // The level is written into the record after the founding, before any neighbour had a day to
    // come.
    clan.Info->NeedLevel = level;
    for (int day = 0; day < 12; day++) {
        now = now.AddDays(1);
        Mine();
    }
    EXPECT_GE(clan.Members.size(), 7U);
    for (const auto& [id, member] : clan.Members) {
        // The founder is in the clan whatever his level, so the demand holds for the others only.
        if (member->PlayerId == me->Player->Id) continue;
        EXPECT_GE(server->Accounts().Get(member->PlayerId, now)->Player->Level(), level) << id;
    }
}

TEST_F(ClanLifeTest, WhoeverDeclinesOrLeavesIsNotInvitedForTwoWeeks) {
    Leave();
    // Moves the clock by the given days, lets the daily reset run once and tells how many
    // invitations are waiting then.
    auto nextDay = [&](int days) {
        now = now.AddDays(days);
        AskGame<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
        return me->Clan->Invitations.size();
    };
    ASSERT_EQ(nextDay(1), 1U);
    RequestClanDenyInviteRequest deny;
    deny.InviteSeq = me->Clan->Invitations[0].Seq;
    AskGame<ResponseClanDenyInviteRequest>(deny);
    // Thirteen days after the refusal nobody has written. One more day makes fourteen, and the
    // next letter is there.
    EXPECT_EQ(nextDay(13), 0U);
    ASSERT_EQ(nextDay(1), 1U);
    RequestClanAcceptInviteRequest accept;
    accept.InviteSeq = me->Clan->Invitations[0].Seq;
    AskGame<ResponseClanAcceptInviteRequest>(accept);
    // Leaving a clan starts the same two weeks as declining one: nothing after 13 days, an
    // invitation on the 14th.
    Leave();
    EXPECT_EQ(nextDay(13), 0U);
    EXPECT_EQ(nextDay(1), 1U);
}

TEST_F(ClanLifeTest, AClosedClanIsAskedAndASecretOneIsNot) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Private);
    now = now.AddDays(1);
    Mine();
    // Nobody walks into a private clan. Whoever is interested writes an application instead, and
    // the founder stays alone.
    EXPECT_EQ(clan.Members.size(), 1U);
    ASSERT_FALSE(clan.Applications.empty());
    EXPECT_FALSE(clan.Applications[0].Text.IsNullOrEmpty());
    for (int day = 0; day < 5; day++) {
        now = now.AddDays(1);
        Mine();
    }
    // Members and letters share the seats: with the founder alone there are 1 + 7 = 8.
    EXPECT_EQ(clan.Members.size() + clan.Applications.size(), 8U);  // accepted together, they leave seats
    // The old letters are removed first, so any that is found after the next day must have been
    // written to the secret clan.
    clan.Applications.clear();
    clan.Info->State = ClanInstance::ClanState::Secret;
    now = now.AddDays(1);
    Mine();
    EXPECT_TRUE(clan.Applications.empty());
}

TEST_F(ClanLifeTest, WhoeverWasSentAwayOrRefusedStaysAwayForTwoWeeks) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Public);
    now = now.AddDays(1);
    Mine();
    ASSERT_GE(clan.Members.size(), 2U);
    RequestClanKick kick;
    kick.ClanId = clan.Info->ClanId;
    kick.TargetPlayerId = clan.Members.Values().back()->PlayerId;
    AskGame<ResponseClanKick>(kick);
    // A closed clan makes the next neighbour apply instead of entering, which gives the test
    // somebody to refuse.
    clan.Info->State = ClanInstance::ClanState::Private;
    now = now.AddDays(1);
    Mine();
    ASSERT_FALSE(clan.Applications.empty());
    // This is a copy, because the player's id is needed long after the list of applications has
    // changed.
    ClanApplication refused = clan.Applications[0];
    Ask<WebResponseClanDenyJoinRequest>(WebRequestClanDenyJoinRequest{clan.Info->ClanId, refused.Seq});

    // With the doors open again both could simply walk in. The loop ends 13 days after the kick
    // and 12 after the refusal, so both are still within their two weeks.
    clan.Info->State = ClanInstance::ClanState::Public;
    for (int day = 0; day < 12; day++) {
        now = now.AddDays(1);
        Mine();
        for (uint32_t id : {kick.TargetPlayerId, refused.PlayerId}) {
            EXPECT_FALSE(clan.Members.Contains(id)) << day;
            EXPECT_EQ(std::ranges::count(clan.Applications, id, &ClanApplication::PlayerId), 0) << day;
        }
    }
}

TEST_F(ClanLifeTest, NeighboursWhoLeadStudyAndUseBonuses) {
    Clans clans(server->Accounts(), now);
    ClanRecord& clan = clans.Of(*me);
    // The tester steps down, so that what is studied and used is up to the neighbours who lead.
    clans.MemberOf(*me).MemberType = ClanMember::Normal;
    for (int day = 0; day < 3; day++) {
        now = now.AddDays(1);
        Mine();
    }
    // A slot can exist without anything working in it; the class id is 0 then.
    auto isActive = [&](const auto& slot) { return slot.second->GetActivateBuffClassId(now) != 0; };
    EXPECT_TRUE(std::ranges::any_of(clan.Slots, isActive));
}

// Of two players one leads a clan of neighbours, and isn't seen again.
TEST_F(ClanLifeTest, AClanGoesOnWithoutItsLeader) {
    Clans clans(server->Accounts(), now);
    ClanRecord& clan = clans.Of(*me);
    PlayerAccount& mina = *server->Accounts().Get(MakeAccount("Mina").Id, now);
    // Everybody is made an ordinary member before Mina enters, so she is the only one who could
    // lead.
    for (const auto& member : clan.Members.Values()) member->MemberType = ClanMember::Normal;
    clans.Enter(clan, mina, ClanMember::Master);
    // Each call moves the clock on by a day before it looks, so calling it twice is not the same
    // as calling it once.
    auto isStudied = [&] {
        now = now.AddDays(1);
        Mine();
        return std::ranges::any_of(clan.Buffs,
                                   [](const auto& study) { return study.second->IsStartedLevelUp(); });
    };
    // Six days without the leader pass with no study begun; the call after the loop is the seventh
    // day.
    for (int day = 1; day < 7; day++) EXPECT_FALSE(isStudied()) << day;
    EXPECT_TRUE(isStudied());

    // Whoever is left of the players leads, whatever the rank of neighbours.
    clan.Members.Values().front()->MemberType = ClanMember::SubMaster;
    // A neighbour holds the higher rank at this moment, yet the lead goes to the tester, and the
    // clan's last memo tells of it.
    Clans(server->Accounts(), now).Leave(clan, mina.Player->Id);
    EXPECT_EQ(clans.MemberOf(*me).MemberType, ClanMember::Master);
    EXPECT_EQ(clan.Memos.back().Type, ClanMemoInstance::MemoType::PromoteMaster);
    EXPECT_EQ(clan.Memos.back().PlayerId, me->Player->Id);
}

TEST_F(ClanLifeTest, AFullClanKeepsItsApplications) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Private);
    Clans clans(server->Accounts(), now);
    // The letter is put in by hand, so the test doesn't depend on who would have applied.
    clan.Applications.push_back(clans.WriteLetter(FreeNeighbour()));
    // The free seats are filled with blank members under ids counted from a million, until the
    // clan itself says that it is full.
    for (int64_t id = 1'000'000; !clans.IsFull(clan); id++)
        clan.Members.Set(id, std::make_shared<ClanMemberInstance>());
    Ask<WebResponseClanAcceptJoinRequest>(
        WebRequestClanAcceptJoinRequest{clan.Info->ClanId, clan.Applications[0].Seq},
        WebPacketResult::ClanMemberFull);
    // The refusal must not use up the letter, so it can still be accepted once a seat is free.
    EXPECT_EQ(clan.Applications.size(), 1U);
}

TEST_F(ClanLifeTest, AClockThatIsSetBackTakesNoExperience) {
    ClanRecord& clan = Clans(server->Accounts(), now).Of(*me);
    while (now.DayOfWeek() != DayOfWeek::Friday) now = now.AddDays(1);
    Mine();
    int32_t exp = clan.Info->TotalExp;
    // From Friday three days back is Tuesday, still in the week that began on Sunday, so the
    // change of the week plays no part.
    now = now.AddDays(-3);
    Mine();
    EXPECT_GE(clan.Info->TotalExp, exp);
}

TEST_F(ClanLifeTest, WhoeverIsInvitedComesByTheNextDay) {
    // Nobody comes to a secret clan of his own accord, so a new member can only be the invited
    // one.
    ClanRecord& clan = Found(ClanInstance::ClanState::Secret);
    uint32_t invited = FreeNeighbour();
    Ask<WebResponseClanInviteRequest>(WebRequestClanInviteRequest{clan.Info->ClanId, invited});
    Mine();
    // On the same day the invitation has no effect yet, even though the clan was asked for.
    EXPECT_FALSE(clan.Members.Contains(invited));
    now = now.AddDays(1);
    Mine();
    EXPECT_TRUE(clan.Members.Contains(invited));

    EXPECT_EQ(me->Clan->ClanId, clan.Info->ClanId);
}

TEST_F(ClanLifeTest, WhoeverAsksANeighboursClanIsTakenIn) {
    Leave();
    auto hilltop = Ask<WebResponseClanSearch>(WebRequestClanSearch{"Hilltop"}).ClanList.front();
    Ask<WebResponseClanJoinRequest>(WebRequestClanJoinRequest{hilltop->ClanId, "Hello"});
    // Until the application is answered the tester has no clan, and the answer takes until the
    // next day.
    EXPECT_FALSE(Mine());
    now = now.AddDays(1);
    ASSERT_TRUE(Mine());
    EXPECT_EQ(Mine()->Name, "Hilltop");
    // The newest mail tells of the acceptance, marked by the kind of event in its first value.
    EXPECT_EQ(me->Mails.Values().back()->TypeValue1, static_cast<int32_t>(LogActionType::ClanRequestJoin));
}

// Several run side by side, each up to the management level.
TEST_F(ClanLifeTest, StudiesEndAtTheManagementLevel) {
    using enum ResultCode;
    // Asks to raise one member buff to the given level and checks the answer; success is expected
    // unless a test says otherwise.
    auto study = [&](int32_t classId, uint8_t level, ResultCode expected = Success) {
        RequestClanBuffLevelUpStart start;
        start.MyClanId = me->Clan->ClanId;
        start.ClanBuffType = ClanBuffInfo::ClanBuffType::ClanMemberBuff;
        start.BuffClassId = classId;
        start.NextLevel = level;
        AskGame<ResponseClanBuffLevelUpStart>(start, expected);
    };
    // Buff 5 is being studied in this clan from the start. That stops a second study of the same
    // buff but not those of buffs 8 and 4.
    study(5, 3, ClanBuffAlreadyStartLevelUp);
    study(8, 3);
    study(4, 1);
    // The study is ended directly instead of waiting for its time, so the refusal of level 4 is
    // due to the management level and not to a running study.
    me->Clan->Buffs.At(8)->FinishLevelUp(3);
    study(8, 4, ClanNotEnoughBuffManageLevel);
}

TEST_F(ClanLifeTest, WhatWorksInASlotIsNeitherReplacedNorDoubled) {
    // Buys a member buff for a slot and checks the answer; class id 0 empties the slot, as the end
    // of the test shows.
    auto buy = [&](uint8_t slotId, int32_t classId, ResultCode expected = ResultCode::Success) {
        RequestClanBuffBuyOneDay buy;
        buy.MyClanId = me->Clan->ClanId;
        buy.ClanBuffType = ClanBuffInfo::ClanBuffType::ClanMemberBuff;
        buy.SlotId = slotId;
        buy.BuffClassId = classId;
        AskGame<ResponseClanBuffBuyOneDay>(buy, expected);
    };
    // Buff 8 already works in slot 1. Putting 5 in its place is refused, and so is 8 in a second
    // slot, but buying 8 again for slot 1 is allowed.
    buy(1, 5, ResultCode::ClanBuffSlotError);
    buy(2, 8, ResultCode::ClanBuffSlotError);
    buy(1, 8);
    int32_t coins = me->Player->Property->GetProperty(PropertyType::ClanCoin);
    // Without coins both purchases fail, and a failed one must leave no trace: slot 1 keeps buff 8
    // and slot 2 is not even created.
    me->Player->Property->SetProperty(PropertyType::ClanCoin, 0);
    buy(1, 8, ResultCode::NotEnoughProperty);
    buy(2, 5, ResultCode::NotEnoughProperty);
    EXPECT_EQ(me->Clan->Slots.At(1)->GetActivateBuffClassId(now), 8);
    EXPECT_FALSE(me->Clan->Slots.Contains(2));
    me->Player->Property->SetProperty(PropertyType::ClanCoin, coins);
    // Once the slot has been emptied, buff 5 is accepted where it was refused at first.
    buy(1, 0);
    buy(1, 5);
}

// Research points stay; what a week gives once does not come again from the next clan.
TEST_F(ClanLifeTest, WhoeverChangesHisClanKeepsWhatIsHisOwn) {
    // This is a copy of the values, so it still shows the old membership after the tester has
    // left.
    ClanMemberInstance before = Clans(server->Accounts(), now).MemberOf(*me);
    Clans(server->Accounts(), now).MemberOf(*me).WeekRewardStep = 2;
    // The missions are asked for anew with each call, because they depend on the clan and on now.
    auto missions = [&] { return Missions(*me, now).Get(QuestInfo::QuestCategory::ClanQuest); };
    ASSERT_FALSE(missions().empty());
    // The mission is marked as already rewarded, to see whether a new clan would offer its prize
    // again.
    missions().front()->State = QuestState::EndReward;
    RequestClanLeft old;
    old.ClanId = me->Clan->ClanId;
    ClanRecord& clan = Found(ClanInstance::ClanState::Public);
    // The tester has moved on, so the old clan no longer lets him leave.
    AskGame<ResponseClanLeft>(old, ResultCode::ClanNotMember);
    const ClanMemberInstance& member = *clan.Members.At(int64_t{me->Player->Id});
    EXPECT_EQ(member.BuffManageLevel, before.BuffManageLevel);
    EXPECT_EQ(member.BuffTotalExp, before.BuffTotalExp);
    EXPECT_EQ(member.WeekRewardStep, 2);
    // On the day of the change there are no clan missions. The next day they return in the state
    // they had, still rewarded.
    EXPECT_TRUE(missions().empty());
    now = now.AddDays(1);
    AskGame<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
    ASSERT_FALSE(missions().empty());
    EXPECT_EQ(missions().front()->State, QuestState::EndReward);
    // A week later both start afresh: the mission can be played again and the reward step is back
    // at 0.
    now = now.AddDays(7);
    AskGame<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
    EXPECT_EQ(missions().front()->State, QuestState::Playing);
    EXPECT_EQ(member.WeekRewardStep, 0);
}

TEST_F(ClanLifeTest, DonationsBeginTheDayAfterJoining) {
    Found(ClanInstance::ClanState::Public);
    RequestClanPlayDonation donation;
    donation.ClanId = me->Clan->ClanId;
    donation.DonationClassId = donation.DonationCount = 1;
    donation.IsFree = true;
    // Even a free donation is refused on the day of joining.
    AskGame<ResponseClanPlayDonation>(donation, ResultCode::ClanCanNotDonateInSameDay);
    now = now.AddDays(1);
    AskGame<ResponseClanPlayDonation>(donation);
}

TEST_F(ClanLifeTest, AWeekBeginsOnSunday) {
    ClanRecord& clan = Clans(server->Accounts(), now).Of(*me);
    for (int day = 0; day < 8; day++) {
        me->Clan->ClanId = clan.Info->ClanId;
        // The clan is brought up to today first, so that the 3000 written next are touched only by
        // the step to the following day.
        Mine();
        clan.Info->WeekExp = 3000;
        now = now.AddDays(1);
        Mine();
        // On a Sunday the week's experience starts over and falls below 3000. On other days it may
        // only stay or grow. Eight steps are sure to cross a Sunday.
        EXPECT_EQ(clan.Info->WeekExp < 3000, now.DayOfWeek() == DayOfWeek::Sunday) << day;
    }
}

TEST_F(ClanLifeTest, NeighboursEarnTheSameWhetherSomebodyLooksOrNot) {
    ClanRecord& clan = Clans(server->Accounts(), now).Of(*me);
    std::shared_ptr<ClanMemberInstance> neighbour;
    for (const auto& [id, member] : clan.Members) {
        // The first neighbour found stands for the others. The shared pointer keeps the membership
        // at hand for both weeks.
        if (!neighbour && Neighbours::IsOne(server->Accounts(), member->PlayerId)) neighbour = member;
    }
    // Goes to noon of the coming Sunday, counting Sunday as 0: from a Wednesday it is 7 - 3 = 4
    // days, and from a Sunday a full 7.
    now = now.Date().AddDays(7 - static_cast<int32_t>(now.DayOfWeek())).AddHours(12);
    Mine();
    // With step 1 somebody looks on each of the seven days, with step 7 only once at the end; both
    // cover the same length of time.
    auto earnedInAWeek = [&](int32_t step) {  // from a Sunday to the next
        int32_t before = neighbour->ClanBuffTotalExp, ofClan = clan.Info->TotalExp;
        for (int32_t day = 0; day < 7; day += step) {
            now = now.AddDays(step);
            Mine();
        }
        // What a member earns counts for the clan too, so the clan must have gained at least as
        // much as this neighbour.
        EXPECT_GE(clan.Info->TotalExp - ofClan, neighbour->ClanBuffTotalExp - before);
        return neighbour->ClanBuffTotalExp - before;
    };
    int32_t daily = earnedInAWeek(1);
    EXPECT_GT(daily, 0);
    // The experience of the days nobody looked is made up for in one go, to the same amount.
    EXPECT_EQ(earnedInAWeek(7), daily);
}

TEST_F(ClanLifeTest, SearchOptionsNarrowTheList) {
    // Joins the names in the order of the answer, each followed by a space, so the expected
    // strings check the order as well.
    auto names = [&](const WebRequestClanSearch& message) {
        std::string names;
        for (const auto& clan : Ask<WebResponseClanSearch>(message).ClanList) names += clan->Name.Get() + " ";
        return names;
    };
    using enum ClanInstance::ClanState;
    EXPECT_EQ(names({"ll", 0, None}), "Hilltop ");
    // The text may stand anywhere in the name, and capitals don't matter: "owls" finds NightOwls.
    EXPECT_EQ(names({"owls", 0, None}), "NightOwls ");
    EXPECT_EQ(names({"r", 0, Public}), "Riverside FirstServe ");
    for (const auto& clan : server->Accounts().Clans().Values())
        clan->Info->NeedLevel = clan->Info->Name == "Riverside" ? 30 : 10;
    EXPECT_EQ(names({"r", 10, Public}), "FirstServe ");  // no other asks for so little
    // The level is an upper limit: 30 lets in the clan that asks for 30 and the one that asks for
    // 10.
    EXPECT_EQ(names({"r", 30, Public}), "Riverside FirstServe ");
    EXPECT_EQ(names({"r", 5, Public}), "Riverside FirstServe ");  // the lowest step: all
}

}  // namespace
