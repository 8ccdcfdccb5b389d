// Friends, visits and clans on the local server, through the messages that a game sends.
#include "TesterFixture.h"
#include "data/tables/StackItemInfo.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/UnitPackets.h"
#include "net/web/ClanMessages.h"
#include "net/web/FriendMessages.h"
#include "net/web/MyRoomMessages.h"
#include "server/account/Missions.h"
#include "server/clan/Neighbours.h"

using namespace vyr;

namespace {

// The tests play one account, me, against the local server and ask it through two channels: Ask
// for the web messages and AskGame for the game's own. Both can be told which refusal to expect,
// so a call whose answer is dropped is still a check. Time passes when a test moves now forward,
// which opens what was refused a moment before, such as a second like or the end of a study. Where
// an answer doesn't show enough, the tests read or prepare the server's own accounts and clans.
// The order of calls matters within a test, as each step builds on the friends, ranks or gold that
// the last one left.
class NeighboursTest : public TesterFixture {
  protected:
    // The list is asked for anew at each call and keeps the server's order. A test below relies on
    // this when it looks for the newest friend at the back.
    std::vector<std::string> FriendNames() {
        std::vector<std::string> names;
        for (const auto& one : Ask<WebResponseFriendGetList>(WebRequestFriendGetList()).FriendList)
            names.push_back(one->Name.Get());
        return names;
    }
};

TEST_F(NeighboursTest, AreFoundAskedAcceptedAndLeft) {
    EXPECT_EQ(FriendNames().size(), 5U);
    auto requests = Ask<WebResponseFriendGetRequest>(WebRequestFriendGetRequest()).RequestList;
    ASSERT_EQ(requests.size(), 3U);
    // A request is answered by its own number together with the player who sent it. Accepting
    // moves him among the friends, so five become six.
    Ask<WebResponseFriendAccept>(WebRequestFriendAccept{requests[0]->Seq, requests[0]->PlayerId, true});
    EXPECT_EQ(FriendNames().size(), 6U);

    // A neighbour says yes at once, another player when he likes.
    auto found = Ask<WebResponseFriendSearch>(WebRequestFriendSearch{"coachjiho"}).Friend;
    ASSERT_TRUE(found);
    EXPECT_GT(found->DeckAtk, 0);
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{found->PlayerId});
    EXPECT_EQ(FriendNames().back(), "CoachJiho");
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{found->PlayerId}, WebPacketResult::FriendAlready);
    Login mina = MakeAccount("Mina");
    // Mina is a player and no neighbour, so the list stays at seven and the request waits in her
    // own account until she answers.
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{mina.Id});
    EXPECT_EQ(FriendNames().size(), 7U);
    EXPECT_TRUE(server->Accounts().Get(mina.Id, now)->Known->FindRequest(me->Player->Id));

    // A friendship is removed by its number, not by the player's id. It has to end on both sides,
    // which is why the other account is looked at too.
    Ask<WebResponseFriendRemove>(WebRequestFriendRemove{me->Known->FindFriend(found->PlayerId)->Seq});
    EXPECT_EQ(FriendNames().size(), 6U);
    EXPECT_FALSE(server->Accounts().Get(found->PlayerId, now)->Known->FindFriend(me->Player->Id));
    Ask<WebResponseFriendSearch>(WebRequestFriendSearch{"Nobody"}, WebPacketResult::FriendNotFound);

    // Two who ask each other are friends at once, and what still shows there can be accepted.
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{requests[1]->PlayerId});
    EXPECT_EQ(FriendNames().size(), 7U);
    // The number comes from the list fetched at the start, before the two became friends by asking
    // each other. Accepting it must still succeed and name the friend, but must not add him twice:
    // the count stays at seven.
    WebRequestFriendAccept accept{requests[1]->Seq, requests[1]->PlayerId, true};
    auto crossed = Ask<WebResponseFriendAccept>(accept).NewFriend;
    ASSERT_TRUE(crossed);
    EXPECT_EQ(crossed->Name, requests[1]->Name);
    EXPECT_EQ(FriendNames().size(), 7U);
}

TEST_F(NeighboursTest, ComeByInvitation) {
    std::string mine = Ask<WebResponseFriendGetToken>(WebRequestFriendGetToken()).Token.Get();
    Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{mine}, WebPacketResult::FriendTokenIsMine);
    Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{"7-x"}, WebPacketResult::FriendTokenWrong);
    // The date is when the token runs out, so one day is left of it. Asking again must give the
    // same token, so that invitations already sent stay good, with its time renewed to more than
    // six days.
    me->Known->TokenDate = now.AddDays(1);  // it was sent six days ago
    EXPECT_EQ(Ask<WebResponseFriendGetToken>(WebRequestFriendGetToken()).Token, mine);
    EXPECT_GT(me->Known->TokenDate, now.AddDays(6));  // and lasts as long when it is sent again
    Login mina = MakeAccount("Mina");
    Circle& circle = *server->Accounts().Get(mina.Id, now)->Known;
    // Her token is written straight into her account, as her id, a dash and a word. Whoever brings
    // it becomes her friend at once, without a request that she would have to accept.
    circle.Token = std::to_string(mina.Id) + "-secret";
    circle.TokenDate = now.AddDays(1);
    EXPECT_EQ(Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{circle.Token}).NewFriend->Name,
              "Mina");
}

TEST_F(NeighboursTest, AreVisitedAndLiked) {
    std::vector<uint32_t> neighbours = Neighbours::Ids(server->Accounts());
    ASSERT_EQ(neighbours.size(), 14U);
    auto room = Ask<WebResponseMyRoomGetFriendInfo>(WebRequestMyRoomGetFriendInfo{neighbours[0]});
    EXPECT_FALSE(room.MyRoomObjects.empty());
    EXPECT_EQ(room.MyRooms.size(), 1U);
    EXPECT_GE(room.GetMyRoomUnitList().size(), 3U);

    // The clock is moved between two of these calls, as one player may be liked once a day. Of the
    // four likes two are refused, and the sum of 2 at the end shows that the refused one for this
    // neighbour wasn't counted.
    auto like = [&](uint32_t id, ResultCode expected = ResultCode::Success) {
        RequestMyRoomGiveLike order;
        order.PlayerId = id;
        AskGame<ResponseMyRoomGiveLike>(order, expected);
    };
    like(neighbours[0]);
    like(neighbours[0], ResultCode::MyRoomAlreadyLikePlayer);
    like(me->Player->Id, ResultCode::MyRoomGiveLikeSelf);
    now = now.AddDays(1);
    like(neighbours[0]);
    EXPECT_EQ(server->Accounts().Get(neighbours[0], now)->Home->Property->SumLikeCnt, 2U);
}

// Each has hours of his own, and everybody is told the same.
TEST_F(NeighboursTest, ComeAndGo) {
    std::vector<uint32_t> ids = Neighbours::Ids(server->Accounts());
    size_t here = 0, looks = 0;
    for (uint32_t id : ids) {
        PlayerAccount& account = *server->Accounts().Get(id, now);
        DateTime before = Neighbours::LastSeen(account, now);
        // Five days are looked at in steps of 20 minutes, from 20 to 7180, which makes 359 looks
        // for each neighbour. The time is handed to LastSeen, so the server's clock stays where it
        // is.
        for (int minutes = 20; minutes < 5 * 24 * 60; minutes += 20) {
            DateTime time = now.AddMinutes(minutes), seen = Neighbours::LastSeen(account, time);
            // The last visit may stand still or move on, but never go back or lie ahead of the
            // time asked about. When it equals that time, the neighbour is here now.
            EXPECT_GE(seen, before);
            EXPECT_LE(seen, time);
            before = seen;
            here += seen == time;
            looks++;
        }
    }
    // Somebody has to be here at times, but in less than a quarter of all looks. With 14
    // neighbours that is 5026 looks, so fewer than 1256 may find one here.
    EXPECT_GT(here, 0U);
    EXPECT_LT(here, looks / 4);

    // The same visit is asked for in two ways, by id and by name, and both answers have to agree
    // to within a minute. This takes the first id to be CoachHana's.
    auto friends = Ask<WebResponseFriendGetState>(WebRequestFriendGetState{{ids[0]}}).FriendStates;
    ASSERT_EQ(friends.size(), 1U);
    auto found = Ask<WebResponseFriendSearch>(WebRequestFriendSearch{"CoachHana"});
    EXPECT_LT(found.LatestLogout - friends[0]->LatestLogout, TimeSpan(0, 1, 0));
}

TEST_F(NeighboursTest, WhoeverPlaysIsHereUntilHeLeaves) {
    Login mina = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = LogIn(mina);
    // The token makes the two friends without an answer from Mina, so that her state can be asked
    // for.
    server->Accounts().Get(mina.Id, now)->Known->Token = std::to_string(mina.Id) + "-secret";
    server->Accounts().Get(mina.Id, now)->Known->TokenDate = now.AddDays(1);
    Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{std::to_string(mina.Id) + "-secret"});
    // The state and the last visit come from two different messages and must fit together. The
    // ASSERT leaves only this lambda, so the test goes on after it fails. A fifth of a minute, 12
    // seconds, is allowed between the times.
    auto expect = [&](OnlineState state, double minutes) {
        auto states = Ask<WebResponseFriendGetState>(WebRequestFriendGetState{{mina.Id}}).FriendStates;
        ASSERT_EQ(states.size(), 1U);
        EXPECT_EQ(states[0]->State, state);
        DateTime seen = Ask<WebResponseFriendSearch>(WebRequestFriendSearch{"Mina"}).LatestLogout;
        EXPECT_NEAR((now - seen).TotalMinutes(), minutes, 0.2);
    };
    // She sends nothing for 17 minutes but is still connected, so she counts as here and was last
    // seen just now.
    now = now.AddMinutes(17);
    expect(OnlineState::Normal, 0);
    guest->Leave();
    // The server learns of her leaving in its own time, and one player left means that it has. If
    // the clock were moved on before that, her leaving could be noted five minutes late and the
    // check below would find 0 instead of 5.
    Until([&] { return server->PlayerCount() == 1; });
    now = now.AddMinutes(5);
    expect(OnlineState::Offline, 5);
}

TEST_F(NeighboursTest, FormClansWithRanksAndMemos) {
    auto mine = AskGame<ResponseClanGetMine>(RequestClanGetMine());
    ASSERT_TRUE(mine.Clan);
    uint32_t clanId = mine.Clan->ClanId;
    EXPECT_EQ(mine.Clan->MemberCount, 5);
    EXPECT_EQ(mine.ClanMember->MemberType, ClanMember::SubMaster);
    auto members = Ask<WebResponseClanGetMemberList>(WebRequestClanGetMemberList{clanId}).MemberList;
    ASSERT_EQ(members.size(), 5U);
    EXPECT_GT(members[0]->DeckAtk, 0);

    // A sub-master ranks the normal members, not the master.
    uint32_t master = members[0]->PlayerId, normal = members[2]->PlayerId;
    Ask<WebResponseClanMemberChangeType>(WebRequestClanMemberChangeType{clanId, normal, ClanMember::Special});
    Ask<WebResponseClanMemberChangeType>(WebRequestClanMemberChangeType{clanId, master, ClanMember::Normal},
                                         WebPacketResult::ClanMemberTypeChangeNoPermission);
    // The member who has just been made Special can still be put out by a sub-master. Asked again,
    // the server has to notice that he is no longer in the clan.
    RequestClanKick kick;
    kick.ClanId = clanId;
    kick.TargetPlayerId = normal;
    AskGame<ResponseClanKick>(kick);
    AskGame<ResponseClanKick>(kick, ResultCode::ClanTargetNotMember);
    auto memos = Ask<WebResponseClanMemoWrite>(WebRequestClanMemoWrite{clanId, "Hello", 0}).MemoList;
    // The kick has left a memo of its own, so it stands right before the one just written.
    EXPECT_EQ(memos.back()->Type, ClanMemoInstance::MemoType::Normal);
    EXPECT_EQ(memos[memos.size() - 2]->Type, ClanMemoInstance::MemoType::Kick);
    // The same text sent twice in a row is answered with the list as it was, not refused and not
    // added again.
    EXPECT_EQ(Ask<WebResponseClanMemoWrite>(WebRequestClanMemoWrite{clanId, "Hello", 0}).MemoList.size(),
              memos.size())
        << "sent again";
    Ask<WebResponseClanMemoWrite>(WebRequestClanMemoWrite{clanId, std::string(5000, 'a'), 0},
                                  WebPacketResult::RequestError);

    // From one clan into the other, which wants to be asked.
    auto clans = Ask<WebResponseClanSearch>(WebRequestClanSearch{"Hill"}).ClanList;
    ASSERT_EQ(clans.size(), 1U);
    RequestClanJoin join;
    join.ClanId = clans[0]->ClanId;
    // The player is still in his first clan here, but the answer is about the other clan, which
    // isn't open to all.
    AskGame<ResponseClanJoin>(join, ResultCode::ClanNotPublic);
    RequestClanLeft leave;
    leave.ClanId = clanId;
    AskGame<ResponseClanLeft>(leave);
    EXPECT_FALSE(AskGame<ResponseClanGetMine>(RequestClanGetMine()).Clan);
    Ask<WebResponseClanJoinRequest>(WebRequestClanJoinRequest{join.ClanId, "Please"});
    Ask<WebResponseClanJoinRequest>(WebRequestClanJoinRequest{join.ClanId, "Please"},
                                    WebPacketResult::ClanAlreadyRequest);
    // A request that still waits at another clan doesn't keep the player from founding his own.
    // Once he is its master, a second clan is refused.
    RequestClanCreate create;
    create.ClanName = "Mine";
    create.State = ClanInstance::ClanState::Public;
    EXPECT_EQ(AskGame<ResponseClanCreate>(create).ClanMember->MemberType, ClanMember::Master);
    AskGame<ResponseClanCreate>(create, ResultCode::ClanAlreadyJoined);
}

TEST_F(NeighboursTest, PayForTheBuffsOfTheirClan) {
    uint32_t clanId = me->Clan->ClanId;
    // This is the server's own clan, not a copy from an answer, so its gold can be read after each
    // message without asking for it.
    ClanInstance& clan = *server->Accounts().Clans().At(int64_t{clanId})->Info;
    RequestClanPlayDonation donation;
    donation.ClanId = clanId;
    donation.DonationClassId = donation.DonationCount = 1;
    donation.IsFree = true;
    // The gold is noted before the donation: a free one adds 50 to the clan, and a second is
    // refused.
    int32_t gold = clan.ClanGold;
    AskGame<ResponseClanPlayDonation>(donation);
    EXPECT_EQ(clan.ClanGold, gold + 50);
    AskGame<ResponseClanPlayDonation>(donation, ResultCode::ClanCanNotDonateMore);

    RequestClanBuffLevelUpStart start;
    start.MyClanId = clanId;
    start.ClanBuffType = ClanBuffInfo::ClanBuffType::ClanBuff;
    start.BuffClassId = start.NextLevel = 1;
    AskGame<ResponseClanBuffLevelUpStart>(start);
    // The clan pays when the study starts, not when it ends, so its gold is already below what the
    // donation had brought it to.
    EXPECT_LT(clan.ClanGold, gold + 50);
    RequestClanBuffLevelUpFinish finish;
    finish.MyClanId = clanId;
    finish.ClanBuffType = start.ClanBuffType;
    finish.BuffClassId = 1;
    // A study ends only when its time is over and somebody asks for it. The same request is
    // refused now and accepted after a day, and only then is the buff at level 1.
    AskGame<ResponseClanBuffLevelUpFinish>(finish, ResultCode::ClanBuffCanNotFinishYet);
    now = now.AddDays(1);
    EXPECT_EQ(AskGame<ResponseClanBuffLevelUpFinish>(finish).ClanBuff->Level, 1);
    RequestClanBuffBuyOneDay buy;
    buy.MyClanId = clanId;
    buy.ClanBuffType = start.ClanBuffType;
    buy.SlotId = buy.BuffClassId = 1;
    EXPECT_GT(AskGame<ResponseClanBuffBuyOneDay>(buy).Slot->ExpireDate, now);

    RequestClanTakeWeekReward week;
    week.ClanId = clanId;
    week.ClanWeekLevel = 4;
    week.NextWeekRewardStep = 2;
    // The step can be taken straight to 2. Step 3 is refused at the same week level.
    EXPECT_EQ(AskGame<ResponseClanTakeWeekReward>(week).ClanMember->WeekRewardStep, 2);
    week.NextWeekRewardStep = 3;
    AskGame<ResponseClanTakeWeekReward>(week, ResultCode::StateError);
}

TEST_F(NeighboursTest, HelpEachOtherToStudyFaster) {
    uint32_t clanId = me->Clan->ClanId;
    // The caller names the version of the board that he knows. If it is still the current one, the
    // list comes back as null, which means nothing new and not an empty board.
    auto board = [&](int32_t known = 0) {
        return Ask<WebResponseClanGetMemberHelpList>(WebRequestClanGetMemberHelpList{clanId, known});
    };
    int32_t version = board().LastCheckVer;
    EXPECT_TRUE(board(version).MemberHelpList.IsNull());
    const ClanBuffInstance& study = *me->Clan->Buffs.At(5);
    // The start is copied because study refers to the live buff, which changes below. Help doesn't
    // shorten the study itself but moves its start back: a start ten minutes earlier brings the
    // end ten minutes nearer.
    DateTime start = study.LevelUpStart;
    now = now.AddMinutes(40);  // two of them have had the time
    // The old version brings a list this time, as the help of the two members has changed the
    // board.
    auto list = board(version);
    EXPECT_LT(study.LevelUpStart, start);
    RequestClanRequestHelp ask;
    ask.MyClanId = clanId;
    ask.ClanBuffType = ClanBuffInfo::ClanBuffType::ClanMemberBuff;
    ask.BuffClassId = 5;
    ask.BuffLevel = 2;
    // Buff 5 is being studied and its request is on the board already, so another has to wait.
    // Buff 8 isn't being studied, which is a different refusal.
    AskGame<ResponseClanRequestHelp>(ask, ResultCode::ClanCanNotRequestHelpYet);
    ask.BuffClassId = 8;
    AskGame<ResponseClanRequestHelp>(ask, ResultCode::ClanMemberBuffIsNotPlayingLevelUp);

    auto isMine = [&](const auto& one) { return one->PlayerId == me->Player->Id; };
    EXPECT_EQ(std::ranges::count_if(list.MemberHelpList, isMine), 1);
    // This refers to an entry of list, which has to live as long as it is used. The board must
    // hold a request from somebody else, as the result of the search is used without a check.
    const auto& request = *std::ranges::find_if(
        list.MemberHelpList, [&](const auto& one) { return one->PlayerId != me->Player->Id; });
    RequestClanHelpBuff help;
    help.ClanId = clanId;
    help.TargetPlayerId = request->PlayerId;
    help.BuffClassId = request->BuffClassId;
    auto helped = AskGame<ResponseClanHelpBuff>(help);
    EXPECT_EQ(helped.MyMember->HelpMemberCnt, 1);
    // The list was fetched before the help was given, so its count is the old one and the answer
    // must be one higher.
    EXPECT_EQ(helped.MemberHelp->HelpCount, request->HelpCount + 1);
    AskGame<ResponseClanHelpBuff>(help, ResultCode::ClanBuffAlreadyHelp);
    // The player himself is the target now, while the buff is still the one from the other
    // member's request.
    help.TargetPlayerId = me->Player->Id;
    AskGame<ResponseClanHelpBuff>(help, ResultCode::ClanDataNotSame);
}

// What a member's own study is good for, and whose missions are done for the clan.
TEST_F(NeighboursTest, GainFromTheirClanAndWorkForIt) {
    AskGame<ResponseServerTimeGet>(RequestServerTimeGet());
    constexpr int32_t drink = 103;  // that the buff is for
    int32_t bonus = me->Player->GetPlayerBuffPower(PlayerBuffType::UnitExpPotionPer, drink);
    EXPECT_GT(bonus, 0);
    auto units = me->Units.Values();
    // The unit has to be one that the player really has and of a low level, so that it can take in
    // all of the exp. The reference leads to the account's own unit, so TotalExp shows the gain
    // after the request.
    UnitInstance& unit =
        **std::ranges::find_if(units, [](const auto& one) { return one->IsBorned() && one->Level() < 10; });
    int32_t exp = unit.TotalExp;
    RequestUnitUseExpPotion use;
    use.TargetType = RewardInstanceType::Unit;
    use.TargetId = unit.Id();
    use.UseItemClassId = drink;
    use.UseItemCount = 1;
    AskGame<ResponseUnitUseExpPotion>(use);
    int32_t power = InfoManager::StackItemInfos().At(drink)->Power;
    // The bonus is in percent, and the order of the sum matters as these are whole numbers. With a
    // power of 250 and a bonus of 5 it is 26250 / 100, so 262. Dividing 105 by 100 first would
    // lose the bonus and give 250.
    EXPECT_EQ(unit.TotalExp, exp + power * (100 + bonus) / 100);

    auto missions = Missions(*me, now).Get(QuestInfo::QuestCategory::ClanQuest);
    ASSERT_FALSE(missions.empty());
    const auto& mission = missions.front();
    // The mission is marked as done by hand, so that its reward can be taken without playing for
    // it. This works because the server's next look finds the same mission object.
    mission->State = QuestState::Finish;
    ClanRecord& clan = *server->Accounts().Clans().At(int64_t{me->Clan->ClanId});
    int32_t gold = clan.Info->ClanGold, clanExp = clan.Info->TotalExp;
    RequestQuestReward take;
    take.QuestId = mission->Id;
    take.IsClanQuest = true;
    AskGame<ResponseQuestReward>(take);
    // Gold and exp are added up since the reward may raise either of them, and the test only wants
    // the clan to gain.
    EXPECT_GT(clan.Info->ClanGold + clan.Info->TotalExp, gold + clanExp);
}

}  // namespace
