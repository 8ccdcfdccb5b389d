/*
 * Follows players through a whole local server: signing in and moving accounts, stages, ranked
 * matches, rooms for friends, and what is left on disk afterwards. Guests send packets and step
 * the server while they wait, and the tests compare the answers with the server's own accounts and
 * matches. A match moves on at the players' pace only while PlayOn or SayReady answers its
 * notices. Start ends the server and makes a new one from the file, which is how the tests see
 * what was really stored. The last test goes the same way with the game's own network classes.
 */
#include "server/LocalServer.h"

#include <gmock/gmock.h>

#include <random>

#include "ServerFixture.h"
#include "core/common/Files.h"
#include "data/tables/ActInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "data/tables/StageInfo.h"
#include "net/ServerChecks.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/EventStagePackets.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/GoodsMakePackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/PackagePackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/StorePackets.h"
#include "net/packets/TournamentPackets.h"
#include "net/web/AccountMessages.h"
#include "net/web/FriendMessages.h"
#include "net/web/RankMessages.h"
#include "server/account/PlatformPage.h"
#include "server/match/MatchHall.h"

using namespace vyr;

namespace {

// The stage that is open to a new player. Clearing it opens the next number, and the one after
// that is still closed.
constexpr int32_t FirstStage = 110101;

// Adds a sign-in at the platform's page and a player who answers whatever a match shows him. What
// PlayOn counts is shared by all guests of a test.
class LocalServerTest : public ServerFixture {
  protected:
    // Hands the order to the page as JSON and reads the answer back, without a connection between
    // them. The first sign-in with a name creates the user, and later ones need the same password.
    PlatformAnswer SignIn(const std::string& name, const std::string& password) {
        PlatformOrder order{LoginPlatformType::Google, name, password, 0, ""};
        PlatformAnswer result;
        ReadJson(PlatformPage(server->Accounts()).Answer(ToJson(order)), result);
        return result;
    }
    // What comes back of a fetch, as an answer or unasked.
    template <class Answer, class Order>
    static Answer Fetch(ServerGuest& guest, const Order& order) {
        guest.Send(order);
        std::shared_ptr<Answer> page = guest.WaitFor<Answer>();
        // If nothing came, the caller gets an empty answer and its check fails, rather than a null
        // pointer being read.
        return page ? *page : Answer();
    }

    // Says it for each state, so the caller need not know which one the match is waiting for.
    static void SayReady(ServerGuest& guest) {
        for (BattleGameState state : EnumMembers<BattleGameState>()) {
            RequestBattleOrder order;
            order.OrderData = VyrBattleOrderReady{state};
            guest.Send(order);
        }
    }
    // Says that all was shown whenever something came. True at the end of the match.
    bool PlayOn(ServerGuest& guest) {
        guest.TakeAll();
        bool hasEnded = false, hasNotice = false;
        // Takes the packets out of the guest, so that none is counted again at the next call.
        for (const ResponsePacket& packet : std::exchange(guest.Received, {})) {
            auto* notice = dynamic_cast<ResponseBattleNotice*>(packet.Data.get());
            hasNotice |= notice != nullptr;
            if (notice) {
                for (const IBattleActionResult& result : notice->NoticeData) {
                    plays += result.To<VyrBattleActionResultAttack>() != nullptr;
                    if (auto* buff = result.To<VyrBattleActionResultAddBuff>())
                        buffs.insert(buff->BuffClassId);
                }
            }
            // Refusals carry no data, so the pointer is looked at first.
            hasEnded |= packet.Data && packet.Data->DataType() == PacketType::BattleReward;
        }
        // Without news he stays silent. Calling this at every step therefore does not flood the
        // server with orders.
        if (hasNotice) SayReady(guest);
        return hasEnded;
    }

    // One attack seen by two guests counts as two.
    int plays = 0;            // attacks that were seen
    std::set<int32_t> buffs;  // by class
};

}  // namespace

TEST_F(LocalServerTest, APlatformsAccountPlaysOnEveryDevice) {
    Login login = MakeAccount("Mina"), other = MakeAccount("Jun");
    std::unique_ptr<ServerGuest> guest = LogIn(login), rival = LogIn(other);
    RequestAccountSetSocialLink link;
    link.PlayerId = login.Id;
    link.IdKey = login.Key;
    link.Platform = LoginPlatformType::Google;
    link.SocialId = "google:mina";
    EXPECT_EQ(guest->Ask(link).Code, ResultCode::StateError);  // nobody has signed in for that
    const std::string socialId = SignIn("Mina", "secret").SocialId;
    // The length of 7 keeps the zero byte in the string. A password that is the same up to that
    // byte is still a different one.
    EXPECT_EQ(SignIn("Mina", std::string("secret\0", 7)).Result, PlatformResult::Failed);
    link.SocialId = socialId;
    EXPECT_EQ(guest->Ask(link).Code, ResultCode::Success);
    // The same platform account cannot belong to a second player.
    link.PlayerId = other.Id;
    link.IdKey = other.Key;
    EXPECT_EQ(rival->Ask(link).Code, ResultCode::AccountAlreadyLink);

    RequestAccountGetPlayerIdBySocialLink find;
    find.Platform = LoginPlatformType::Google;
    find.SocialId = socialId;
    // A device that knows no player yet: it asks before any login, with nothing but the platform's
    // id.
    std::unique_ptr<ServerGuest> device = Visit();
    auto found = device->Get<ResponseAccountGetPlayerIdBySocialLink>(find);
    EXPECT_EQ(found->PlayerId, login.Id);
    Start();  // all of it is kept
    EXPECT_TRUE(LogIn({found->PlayerId, found->IdKey.Get()})->IsConnected());
    EXPECT_NE(answer->Player, nullptr);
    // The first device keeps its key. Linking adds a way in and takes none away.
    EXPECT_TRUE(server->Accounts().IsKeyOf(login.Id, login.Key));

    RequestAccountRemoveSocialLink unlink;
    unlink.Platform = LoginPlatformType::Google;
    unlink.SocialId = socialId;
    // The guest from before belongs to the server that has ended, so he has to come again.
    guest = LogIn(login);
    EXPECT_EQ(guest->Ask(unlink).Code, ResultCode::Success);
    EXPECT_EQ(guest->Get<ResponseAccountGetPlayerIdBySocialLink>(find)->PlayerId, 0u);
}

TEST_F(LocalServerTest, WhatAnybodyCanLeaveThereIsLimited) {
    Login mina = MakeAccount("Mina"), juno = MakeAccount("Juno"), haru = MakeAccount("Haru");
    // Mina logs in once and Juno never does. That alone decides which of the two is kept below.
    LogIn(mina);
    AccountStore& accounts = server->Accounts();
    PlatformUser used;
    used.Name = used.SocialId = "google:haru";
    accounts.AddPlatformUser(used);
    accounts.Link(haru.Id, LoginPlatformType::Google, used.SocialId);
    // Leaves accounts, questions and platform users that nobody comes back to, and tells how large
    // the stored file has become.
    auto fill = [&](int count) {
        for (int i = 0; i < count; i++) {
            std::string name = "N" + std::to_string(i);
            accounts.Create(name);
            accounts.AddQuestion(0, "", std::string(1000, 'x'));
            PlatformUser user;
            user.Name = user.SocialId = name;
            accounts.AddPlatformUser(user);
        }
        accounts.Save();
        return std::filesystem::file_size(file);
    };
    // The questions of the larger round alone hold 1,700,000 characters more than those of the
    // smaller one. A difference below 20,000 bytes shows that old entries make room for new ones.
    EXPECT_NEAR(static_cast<double>(fill(300)), static_cast<double>(fill(2000)), 20000);
    EXPECT_TRUE(accounts.IsKeyOf(mina.Id, mina.Key));
    EXPECT_FALSE(accounts.IsKeyOf(juno.Id, juno.Key)) << "nobody ever came with it";
    EXPECT_FALSE(accounts.IsSocialId("N0"));

    std::string socialId = SignIn("Mina", "secret").SocialId;
    fill(150);
    // Signing in again renews his place, so the second crowd pushes out others before him.
    SignIn("Mina", "secret");
    fill(150);
    EXPECT_TRUE(accounts.IsSocialId(socialId)) << "others have not been there for longer";
}

TEST_F(LocalServerTest, ACodeBringsAnAccountToAnotherDeviceOnce) {
    Login login = MakeAccount("Mina");
    std::string code =
        LogIn(login)->Get<ResponseAccountMakePlayerCode>(RequestAccountMakePlayerCode())->AccountCode.Get();
    std::unique_ptr<ServerGuest> device = Visit();
    // Gives back the whole packet, because some callers need only the code and others the new key.
    auto take = [&](const char* name, const std::string& text) {
        RequestAccountGetPlayerIdByCode order;
        order.Name = name;
        order.AccountCode = text;
        return device->Ask(order);
    };
    // A wrong code and a wrong name are told apart, and neither attempt uses up the real code.
    EXPECT_EQ(take("Mina", "AAAABBBBCCCC").Code, ResultCode::AccountWrongCode);
    EXPECT_EQ(take("Jun", code).Code, ResultCode::AccountWrongName);
    // Until somebody comes with the new key, the answer may have been lost.
    Login moved;
    // The same code works twice as long as nobody has logged in with the key it brought, and until
    // then the old key stays good too.
    for (int i = 0; i < 2; i++) {
        ResponsePacket taken = take("Mina", code);
        ASSERT_EQ(taken.Code, ResultCode::Success);
        // Casting to a reference throws if the answer is of another type, so the test stops here
        // instead of reading a null pointer.
        const auto& account = dynamic_cast<ResponseAccountGetPlayerIdByCode&>(*taken.Data);
        EXPECT_EQ(account.PlayerId, login.Id);
        moved = {account.PlayerId, account.IdKey.Get()};
        EXPECT_TRUE(server->Accounts().IsKeyOf(login.Id, login.Key));
    }
    // The code has been answered but the move is not finished. This state has to outlive a
    // restart.
    Start();
    server->Accounts().SetPartner(login.Id);  // he made the code in the second program
    // This login finishes the move: from here on the code is used up and only the new key opens
    // the account.
    LogIn(moved);
    EXPECT_EQ(server->Accounts().PartnerId(), 0u) << "its next start would take the account away again";
    device = Visit();
    EXPECT_EQ(take("Mina", code).Code, ResultCode::AccountWrongCode);
    EXPECT_FALSE(server->Accounts().IsKeyOf(login.Id, login.Key));
    Start();
    EXPECT_TRUE(server->Accounts().IsKeyOf(moved.Id, moved.Key));
}

TEST_F(LocalServerTest, NamesAreChangedForAPriceAndAccountsDeletedForGood) {
    Login login = MakeAccount("Mina");
    MakeAccount("Jun");
    std::unique_ptr<ServerGuest> guest = LogIn(login);
    // Sends along how often the name was changed so far, so the caller has to count.
    auto rename = [&](const char* name, int8_t count) {
        RequestPlayerNameChange order;
        order.ChangeName = name;
        order.CurrentChangeCount = count;
        return guest->Ask(order).Code;
    };
    // Refused names cost no change, so the count still starts at 0 below.
    EXPECT_EQ(rename("Jun", 0), ResultCode::DuplicateNickname);
    EXPECT_EQ(rename("CoachIan", 0), ResultCode::DuplicateNickname);  // a neighbour who is still to come
    EXPECT_EQ(rename("M", 0), ResultCode::PlayerNameBad);
    int8_t count = 0;
    // The counts sent are 0, 1 and 2, going up with each name that was accepted.
    for (const char* name : {"Mina2", "Mina3", "Mina4"})
        EXPECT_EQ(rename(name, count++), ResultCode::Success);
    const PropertyInstance& purse = *server->Accounts().Get(login.Id, now)->Player->Property;
    EXPECT_LT(purse.GetProperty(PropertyType::RubyFree), 1000);  // only the first ones are free

    EXPECT_EQ(guest->Ask(RequestAccountDelete()).Code, ResultCode::Success);
    // The right key is still recognised, and the answer says that the account was deleted, not
    // that the key is wrong.
    EXPECT_EQ(Visit()->Ask(LoginOrder(login)).Code, ResultCode::AccountDeleted);
    // The last name she had is free for somebody else.
    EXPECT_TRUE(server->Accounts().Create("Mina4"));
}

TEST_F(LocalServerTest, LoadsAPlayerWhoCanPlay) {
    Login login = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = LogIn(login);
    ASSERT_NE(answer->Player, nullptr);
    EXPECT_EQ(answer->Player->Name, "Mina");
    EXPECT_EQ(answer->Player->IdKey, login.Key);
    EXPECT_EQ(answer->ServerTime.Date(), now.Date());

    // The answer comes in several packets, and the packet that completes the login marks the end.
    guest->Send(RequestPlayerLoadInstanceList());
    std::shared_ptr<DeckInstance> squad;
    std::set<uint64_t> units;
    // Takes packets from the front, so everything sent before the end mark has been read when it
    // appears.
    guest->StepUntil([&] {
        guest->TakeAll();
        while (!guest->Received.empty()) {
            // Keeps the packet alive after it is removed from the queue in the next line.
            PacketPtr packet = guest->Received.front().Data;
            guest->Received.pop_front();
            if (packet->DataType() == PacketType::AccountLoginComplete) return true;
            auto* list = dynamic_cast<ResponsePlayerLoadInstanceList*>(packet.get());
            if (!list) continue;
            list->ForEach<DeckInstance>([&](auto deck) { squad = deck; });
            list->ForEach<UnitInstance>([&](auto unit) { units.insert(unit->Id()); });
        }
        return false;
    });
    ASSERT_NE(squad, nullptr);
    // The squad names its units by id, so each of its first six places must point to a unit that
    // was loaded as well.
    for (int i = 0; i < 6; i++) EXPECT_TRUE(units.contains(squad->UnitIds[i])) << i;
}

TEST_F(LocalServerTest, PlaysAStageAndKeepsItOverARestart) {
    Login login = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = LogIn(login);
    // Remembered before playing, because the reward can only be seen as a difference.
    int32_t gold = answer->Player->Property->GetProperty(PropertyType::Gold);
    RequestStageEnter enter;
    enter.StageClassId = FirstStage;
    enter.DeckType = DeckType::Normal_1;
    EXPECT_EQ(guest->Get<ResponseStageEnter>(enter)->StageClassId, FirstStage);
    RequestStageClear clear;
    clear.StageClassId = FirstStage;
    clear.DeckType = DeckType::Normal_1;
    clear.Star = StageClearInstance::Star::Star_1;
    auto cleared = guest->Get<ResponseStageClear>(clear);
    ASSERT_NE(cleared->StageClear, nullptr);
    // The experience comes from the stage's entry in the tables, so the test stays right when the
    // tables change.
    EXPECT_EQ(cleared->Rewards->TotalPlayerExp, InfoManager::StageInfos().At(FirstStage)->ClearPlayerExp);
    EXPECT_EQ(guest->Ask(clear).Code, ResultCode::StageLastIdError);  // only once for each entry

    Start();
    // The reward was given by the old server, so whatever this login shows was read from the file.
    guest = LogIn(login);
    EXPECT_EQ(answer->Player->TotalExp, cleared->Rewards->TotalPlayerExp);
    EXPECT_GT(answer->Player->Property->GetProperty(PropertyType::Gold), gold);
    enter.StageClassId = FirstStage + 1;  // open now
    guest->Get<ResponseStageEnter>(enter);
}

TEST_F(LocalServerTest, WhatWasPlayedCountsWhenTheServerEnds) {
    Login login = MakeAccount("Mina");
    // Three sittings of 5 minutes make 15. The 30 minutes after each of them pass without a guest
    // and must not count.
    for (int sitting = 0; sitting < 3; sitting++) {
        std::unique_ptr<ServerGuest> guest = LogIn(login);
        now = now.AddMinutes(5);
        // Lets the server see the later time before it is ended with the guest still logged in.
        Step();
        Start();
        now = now.AddMinutes(30);
    }
    LogIn(login);
    EXPECT_EQ(answer->Player->DailyProperty->GetPlayingMinutes(now), 15);
}

TEST_F(LocalServerTest, RefusesWhatIsNotAllowed) {
    Login login = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = Visit();
    EXPECT_EQ(guest->Ask(RequestAccountGetTempKey()).Code, ResultCode::ExpiredSession);
    EXPECT_EQ(guest->Ask(LoginOrder({login.Id, "wrong"})).Code, ResultCode::AccountIdKeyError);
    // The key belongs to another id, and the answer is the same as for a wrong key.
    EXPECT_EQ(guest->Ask(LoginOrder({login.Id + 1, login.Key})).Code, ResultCode::AccountIdKeyError);
    // The refusals before have not closed the connection, and the same guest can still log in.
    guest->Get<ResponseAccountLogin>(LoginOrder(login));

    RequestStageEnter enter;
    enter.DeckType = DeckType::Normal_1;
    const std::pair<int32_t, ResultCode> stages[] = {{1, ResultCode::StageNotFound},
                                                     {FirstStage + 2, ResultCode::StageNotClearExStage}};
    for (auto [stage, code] : stages) {
        enter.StageClassId = stage;
        EXPECT_EQ(guest->Ask(enter).Code, code);
    }
    std::shared_ptr<PlayerAccount> account = server->Accounts().Get(login.Id, now);
    // Empties the purse directly in the account, so that the next refusal can only come from the
    // missing stamina.
    account->Player->Property->SetProperty(PropertyType::StaminaFree, 0);
    // With every stage cleared, none is refused for being closed. The last stage of the first act
    // that costs more than 1 is taken.
    for (const auto& [stage, info] : InfoManager::StageInfos()) {
        account->StageClears.Set(stage, std::make_shared<StageClearInstance>())
            ->Set(stage, StageClearInstance::Star::Star_All);
        if (info->ActId == ActInfo::FirstActClassId && info->Stamina > 1) enter.StageClassId = stage;
    }
    EXPECT_EQ(guest->Ask(enter).Code, ResultCode::NotEnoughProperty);
    // The stamina is still missing, but the answer now names the deck: the deck is looked at
    // before the price.
    enter.DeckType = DeckType::PvpDef;
    EXPECT_EQ(guest->Ask(enter).Code, ResultCode::NotFoundDeck);
    // Each row has a single thing wrong. A 0 stands for an empty place or no coach, which is no
    // mistake in itself, as the last row shows by naming only the deck.
    const std::tuple<DeckType, uint64_t, uint64_t, ResultCode> squads[] = {
        {DeckType::Normal_2, 999, 0, ResultCode::DeckUnitIdError},
        {DeckType::Normal_2, 0, 999, ResultCode::NotFoundCoach},
        {DeckType::Normal_20, 0, 0, ResultCode::NotFoundDeck}};
    for (auto [type, unit, coach, code] : squads) {
        RequestDeckEdit edit;
        edit.Deck = std::make_shared<DeckInstance>();
        edit.Deck->SetNew(type);
        edit.Deck->SetUnit(0, unit);
        edit.Deck->CoachId = coach;
        EXPECT_EQ(guest->Ask(edit).Code, code);
    }

    // Holds for one packet only: the first question is refused and the same question after it is
    // answered.
    server->RefuseNext(PacketType::ServerTimeGet, ResultCode::DbError);
    EXPECT_EQ(guest->Ask(RequestServerTimeGet()).Code, ResultCode::DbError);
    EXPECT_EQ(guest->Ask(RequestServerTimeGet()).Code, ResultCode::Success);
}

// A game waits for the last page, or for the answer, before it opens the screen.
TEST_F(LocalServerTest, EndsEveryFetchOfAScreen) {
    std::unique_ptr<ServerGuest> guest = LogIn(MakeAccount("Mina"));
    EXPECT_TRUE(Fetch<ResponsePlayerGetCharm>(*guest, RequestPlayerGetCharm()).IsEndPage);
    EXPECT_TRUE(Fetch<ResponseOnAirGetTvUnitStats>(*guest, RequestOnAirGetTvUnitStats()).IsEndPage);
    EXPECT_TRUE(Fetch<ResponseStoreGetLimits>(*guest, RequestStoreGetLimits()).IsEndPage);
    auto goods = Fetch<ResponseStoreGetRandomGoods>(*guest, RequestStoreGetRandomGoods());
    EXPECT_TRUE(goods.IsEndPage);
    EXPECT_EQ(goods.CheckDate.Date(), now.Date());  // else the game asks again and again
    EXPECT_TRUE(Fetch<ResponsePackageGetMine>(*guest, RequestPackageGetMine()).IsEndPage);
    EXPECT_TRUE(Fetch<ResponsePieceRecycleGetList>(*guest, RequestPieceRecycleGetList()).IsEndPage);
    EXPECT_TRUE(Fetch<ResponseMyRoomGetMyInventory>(*guest, RequestMyRoomGetMyInventory()).IsEndPage);
    EXPECT_TRUE(Fetch<ResponseMyRoomGetMyObjects>(*guest, RequestMyRoomGetMyObjects()).IsEndPage);
    // The emoticons come as a list of instances, not in an answer type of their own.
    EXPECT_TRUE(Fetch<ResponsePlayerLoadInstanceList>(*guest, RequestRealPvpEmoticonGetList())
                    .Has<EmoticonInstance>());

    // None was begun
    EXPECT_EQ(guest->Get<ResponseTournamentGetInfo>(RequestTournamentGetInfo())->Tournament, nullptr);
    // The list may be empty, but it has to be there.
    EXPECT_FALSE(
        guest->Get<ResponseGachaGetScheduleList>(RequestGachaGetScheduleList())->GachaSchedules.IsNull());
    EXPECT_NE(guest->Get<ResponseStoreGetPlayerShop>(RequestStoreGetPlayerShop())->PlayerShop, nullptr);
    EXPECT_FALSE(guest->Get<ResponseGoodsMakeGetSchedule>(RequestGoodsMakeGetSchedule())->Schedules.IsNull());
    EXPECT_FALSE(guest->Get<ResponseRealPvpGetMyTimeBox>(RequestRealPvpGetMyTimeBox())->TimeBoxList.IsNull());
    EXPECT_NE(guest->Get<ResponseDailyStageGetMine>(RequestDailyStageGetMine())->DailyStage, nullptr);
    EXPECT_NE(guest->Get<ResponseDayDungeonGetMyInfo>(RequestDayDungeonGetMyInfo())->DayDungeon, nullptr);
    EXPECT_NE(guest->Get<ResponseMyRoomGetMyRooms>(RequestMyRoomGetMyRooms())->MyRoomProperty, nullptr);

    EXPECT_TRUE(
        guest->Get<ResponsePlayerLoadInstanceList>(RequestEventStageGetMyInfo())->Has<StageClearInstance>());
    RequestActEventGetMyInfo event;
    event.ScheduleId = 5;
    // Only sent, since two packets answer it. Waiting for the second one directly would lose sight
    // of their order.
    guest->Send(event);  // its clears come first
    EXPECT_TRUE(guest->WaitFor<ResponsePlayerLoadInstanceList>()->Has<StageClearInstance>());
    EXPECT_EQ(guest->WaitFor<ResponseActEventGetMyInfo>()->ActEvent->ActEventScheduleId, 5u);
}

TEST_F(LocalServerTest, TellsAPlayerWhoLogsInElsewhere) {
    Login login = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> first = LogIn(login), second = LogIn(login);
    // The server closes the first connection by itself. The reason is the last packet on it, so it
    // is read only after the cut.
    first->StepUntil([&] { return !first->IsConnected(); });
    first->TakeAll();
    EXPECT_EQ(first->Received.back().Code, ResultCode::DuplicateLoginNew);
    EXPECT_TRUE(second->IsConnected());
}

TEST_F(LocalServerTest, TwoPlayersMeetAndOneComesBackAfterACut) {
    Login mina = MakeAccount("Mina"), juno = MakeAccount("Juno");
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    RequestRealPvpStart start;
    start.DeckType = DeckType::Normal_1;
    // Mina only sends. Her answer comes when Juno searches too, and waiting for it here would stop
    // the test before he does.
    uint32_t waiting = a->Send(start);
    EXPECT_EQ(b->Ask(start).Code, ResultCode::Success);
    EXPECT_EQ(a->WaitForAnswer(waiting).Code, ResultCode::Success);

    SayReady(*a);
    SayReady(*b);
    // Both views are counted, so about ten attacks are enough for this. The match is well under
    // way when the connection is cut.
    a->StepUntil([&] {
        PlayOn(*a);
        PlayOn(*b);
        return plays > 20;
    });
    b->Leave();
    // Ten steps are less than a second, so the match is still on when he returns.
    for (int i = 0; i < 10; i++) {  // the computer plays for who is gone
        Step();
        PlayOn(*a);
    }
    b = LogIn(juno);
    ASSERT_NE(answer->BattleId, 0u);
    EXPECT_EQ(b->Ask(start).Code, ResultCode::BattleRoomError);  // the old match first
    RequestAccountLoginBattle back;
    back.Id = juno.Id;
    back.BattleId = answer->BattleId;
    // Puts him back into his match. Until this is answered, his login has only told him that there
    // is one.
    EXPECT_EQ(b->Get<ResponseAccountLoginBattle>(back)->BattleType, BattleType::RealPvp);
    int setUps = 0;
    b->StepUntil([&] {
        b->TakeAll();
        for (const ResponsePacket& packet : std::exchange(b->Received, {})) {
            auto* notice = dynamic_cast<ResponseBattleNotice*>(packet.Data.get());
            // A packet that is no notice is replaced by an empty one, so the inner loop has
            // nothing to do.
            for (const IBattleActionResult& result : notice ? notice->NoticeData : VyrBattleNotice()) {
                // The kinds of result are ordered, and those up to InitSchool set the scene.
                // Anything later would already tell of the play.
                EXPECT_LE(result.Type(), ActionResultType::InitSchool)
                    << "he does not know yet how it stands";
                setUps++;
            }
        }
        return setUps >= 3;
    });

    // Only this order brings him the present state, after which he can go on playing.
    RequestBattleOrder ask;
    ask.OrderData = VyrBattleOrderGetCurrentInfo();
    b->Send(ask);
    SayReady(*b);
    plays = 0;
    bool isOverForA = false, isOverForB = false;
    a->StepUntil([&] {
        // Both guests are asked at every step, whoever is finished first. Joining the two calls
        // with a logical operator could leave the second player unanswered, and |= keeps an end
        // that was seen once.
        isOverForA |= PlayOn(*a);
        isOverForB |= PlayOn(*b);
        return isOverForA && isOverForB;
    });
    EXPECT_GT(plays, 0);
    EXPECT_EQ(server->Matches().Count(), 0u);
    RequestPvpGetInfo info;
    info.ContentType = RankContentType::RealPvp;
    // What is answered is a season of a general type, and only the ranked one has tier points.
    auto pointsOf = [&](ServerGuest& guest) {
        return std::dynamic_pointer_cast<SeasonRealPvpInstance>(
                   guest.Get<ResponsePvpGetInfo>(info)->SeasonPvp)
            ->TierPoint;
    };
    // The winner has 1 point and the loser stays at 0, as nobody falls below it here.
    EXPECT_EQ(pointsOf(*a) + pointsOf(*b), 1);  // one has won
}

TEST_F(LocalServerTest, TheWinnerClimbsIntoTheLeague) {
    Login mina = MakeAccount("Mina"), juno = MakeAccount("Juno");
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    auto season = server->Accounts().Get(mina.Id, now)->Season;
    EXPECT_EQ(season->TierIndex, 1);
    // One point below the top of the last tier, so that a single win leads into the league.
    season->TierIndex = info.FinalTier->TierIndex;
    season->TierPoint = static_cast<int16_t>(info.FinalTier->MaxPoint - 1);

    // Juno's search is awaited, so the match exists when he gives up. Giving up earlier would have
    // no match to end.
    auto beatJuno = [&] {
        RequestRealPvpStart start;
        start.DeckType = DeckType::Normal_1;
        a->Send(start);
        b->Ask(start);
        RequestBattleOrder giveUp;
        giveUp.OrderData = VyrBattleOrderGiveUp();
        b->Send(giveUp);
        return a->WaitFor<ResponseRealPvpResult>();
    };
    auto result = beatJuno();
    // The result tells where she stood before the win, and her new place in the league beside it.
    EXPECT_EQ(result->ExTierPoint, info.FinalTier->MaxPoint - 1);
    EXPECT_EQ(result->TierIndex, info.League.TierIndex);
    EXPECT_EQ(result->Point, info.LeagueFirstPoint);
    EXPECT_EQ(a->WaitFor<ResponseRealPvpTierStepReward>()->TierPoint, info.FinalTier->MaxPoint);
    // The first win only brought the entry points. From the second one on, each win adds the
    // league's own amount.
    EXPECT_EQ(beatJuno()->Point, info.LeagueFirstPoint + info.League.WinPoint);
    // Two defeats at the bottom take nothing from him.
    EXPECT_EQ(server->Accounts().Get(juno.Id, now)->Season->TierPoint, 0);
}

TEST_F(LocalServerTest, FriendsPlayWhileOthersWatch) {
    auto visit = [this](const char* name) { return LogIn(MakeAccount(name)); };
    // The elements are made from left to right, so the order of the names is the order of the
    // roles in the next line.
    std::array guests{visit("Mina"), visit("Juno"), visit("Sora"), visit("Hana")};
    auto& [a, b, watcher, leaver] = guests;  // two who play, two who watch
    RequestBattleRoomOrderJoin join = a->OpenRoom();
    Text code = join.RoomCode;
    join.RoomCode = "0";
    EXPECT_EQ(a->Ask(join).Code, ResultCode::BattleRoomCanNotJoin);  // and a keeps the room
    join.RoomCode = code;
    // Who comes first gets the free player's seat, and the two after him are placed among those
    // who watch.
    for (ServerGuest* guest : {b.get(), watcher.get(), leaver.get()}) {
        guest->Send(join);
        auto seat = guest->WaitFor<ResponseBattleRoomInfoJoin>();
        EXPECT_EQ(seat->PlayerType.Get(),
                  guest == b.get() ? RoomPlayerType::Player : RoomPlayerType::Watcher);
    }
    RequestBattleRoomOrderStart start;
    start.RoomCode = code;
    EXPECT_EQ(a->Ask(start).Code, ResultCode::BattleRoomError);  // not everybody is ready
    RequestBattleRoomOrderReady ready;
    ready.RoomCode = code;
    ready.IsReady = true;
    b->Send(ready);
    // The owner waits until she hears of it. Starting earlier could be refused because somebody is
    // not ready.
    a->WaitFor<ResponseBattleRoomInfoReady>();
    EXPECT_EQ(b->Ask(start).Code, ResultCode::BattleRoomError);  // it is not b's room
    a->Send(start);
    for (const auto& guest : guests) guest->WaitFor<ResponseBattleRoomInfoStart>();

    SayReady(*a);
    SayReady(*b);
    // Only the two players say that they are ready. The watcher reads and keeps everything, and
    // the match must not wait for him.
    auto playUntil = [&](auto isSo) {
        a->StepUntil([&] {
            PlayOn(*a);
            PlayOn(*b);
            watcher->TakeAll();
            return isSo();
        });
    };
    playUntil([&] { return plays > 10; });
    RequestBattleOrder giveUp;
    giveUp.OrderData = VyrBattleOrderGiveUp();
    watcher->Send(giveUp);                                                      // ends nothing
    EXPECT_EQ(a->Ask(RequestBattleLeave()).Code, ResultCode::BattleRoomError);  // who plays gives up instead
    // He leaves in the middle of the match, and what he has received so far is thrown away. Only
    // what comes afterwards is looked at below.
    leaver->Get<ResponseBattleLeave>(RequestBattleLeave());
    leaver->Received.clear();
    plays = 0;
    playUntil([&] { return server->Matches().Count() == 0; });
    EXPECT_GT(plays, 10);

    // Counts in everything the watcher has kept. His list is never emptied by the test itself.
    auto countSeen = [&](PacketType type) {
        return std::ranges::count_if(
            watcher->Received, [=](const ResponsePacket& packet) { return packet.Data->DataType() == type; });
    };
    // He is told exactly once that it is over, though he asked for nothing.
    watcher->StepUntil([&] {
        watcher->TakeAll();
        return countSeen(PacketType::BattleLeave) == 1;
    });
    EXPECT_GT(countSeen(PacketType::BattleNotice), 10);
    leaver->TakeAll();
    // Apart from the sign that the connection lives, nothing of the match may reach him any more.
    for (const ResponsePacket& packet : leaver->Received)
        EXPECT_EQ(packet.Data->DataType(), PacketType::Heartbeat);
}

TEST_F(LocalServerTest, ARoomGoesOnWithoutItsFirstOwner) {
    Login mina = MakeAccount("Mina"), juno = MakeAccount("Juno");
    std::unique_ptr<ServerGuest> a = LogIn(mina), b = LogIn(juno);
    RequestBattleRoomOrderJoin join = a->OpenRoom();
    b->Send(join);
    b->WaitFor<ResponseBattleRoomInfoJoin>();

    RequestBattleRoomOrderWatchLock lock;
    lock.RoomCode = join.RoomCode;
    // Only the owner may close a seat.
    EXPECT_EQ(b->Ask(lock).Code, ResultCode::BattleRoomError);
    a->Send(lock);
    // The lock names no seat, so it is seat 0 that is closed, and everybody in the room hears of
    // it.
    EXPECT_FALSE(b->WaitFor<ResponseBattleRoomInfoWatchLock>()->IsOpened);
    RequestBattleRoomOrderChangePlayer move;
    move.RoomCode = join.RoomCode;
    move.ToPlayerType = RoomPlayerType::Watcher;
    // Seat 0 was closed by the lock, and 8 and -1 do not exist. Seat 3, taken below, is still
    // free.
    for (int32_t index : {0, 8, -1}) {  // closed, and none
        move.ToPlayerIndex = index;
        EXPECT_NE(b->Ask(move).Code, ResultCode::Success) << index;
    }
    move.ToPlayerIndex = 3;
    b->Send(move);
    auto moved = a->WaitFor<ResponseBattleRoomInfoChangePlayer>();
    // He sat in the second player's seat, and the message names the old place together with the
    // new one.
    EXPECT_EQ(moved->ExPlayerIndex, 1);
    EXPECT_EQ(moved->NextPlayer->Player->Name, "Juno");

    a->Leave();
    auto room = b->WaitFor<ResponseBattleRoomInfo>();
    // The room goes over to whoever is left, even if he only watches.
    EXPECT_EQ(room->RoomOwnerId, juno.Id);
    // The seat is still in the list, but empty.
    EXPECT_EQ(room->RoomPlayers[0]->Player, nullptr);
    RequestBattleRoomOrderLeave leave;
    leave.RoomCode = join.RoomCode;
    b->Send(leave);
    EXPECT_EQ(b->WaitFor<ResponseBattleRoomInfoLeave>()->PlayerIndex, 3);
    EXPECT_EQ(b->Ask(join).Code, ResultCode::BattleRoomCanNotJoin);  // it is gone with the last one
}

// The second tap of each double one is no mistake.
TEST_F(LocalServerTest, ASeatWaitsForWhoWatchesAndDoubleTapsCountOnce) {
    std::unique_ptr<ServerGuest> mina = LogIn(MakeAccount("Mina")), juno = LogIn(MakeAccount("Juno"));
    RequestBattleRoomOrderJoin join = mina->OpenRoom();
    juno->Send(join);
    juno->WaitFor<ResponseBattleRoomInfoJoin>();
    // The question for the time comes behind both orders. Once it is answered, a refusal of either
    // of them would already be in the list.
    auto sendTwice = [](ServerGuest& guest, const auto& order) {
        guest.Send(order);
        guest.Send(order);
        guest.Ask(RequestServerTimeGet());  // whatever is wrong was told before
        for (const ResponsePacket& packet : guest.Received) EXPECT_EQ(packet.Code, ResultCode::Success);
    };
    RequestBattleRoomOrderChangePlayer move;
    move.RoomCode = join.RoomCode;
    move.ToPlayerType = RoomPlayerType::Watcher;
    sendTwice(*juno, move);
    // Twice as long as it takes for a neighbour to come to somebody alone. Juno only watches, so
    // his seat must still be free for him afterwards.
    for (DateTime end = now.AddSeconds(40); now < end;) Step();
    move.ToPlayerType = RoomPlayerType::Player;
    move.ToPlayerIndex = 1;
    sendTwice(*juno, move);
    RequestBattleRoomOrderReady ready;
    ready.RoomCode = join.RoomCode;
    ready.IsReady = true;
    sendTwice(*juno, ready);
    RequestBattleRoomOrderStart start;
    start.RoomCode = join.RoomCode;
    sendTwice(*mina, start);
    // Two starts were sent, and still there is one match and no second one beside it.
    EXPECT_EQ(server->Matches().Count(), 1U);
}

// Until a friend wants his seat, or he is sent away.
TEST_F(LocalServerTest, ANeighbourComesToWhoIsAlone) {
    Login other = MakeAccount("Juno");
    std::unique_ptr<ServerGuest> mina = LogIn(MakeAccount("Mina")), juno = LogIn(other);
    RequestBattleRoomOrderJoin join = mina->OpenRoom();
    // Taken out of the list, so that the search below does not mistake it for a visitor's.
    mina->WaitFor<ResponseBattleRoomInfoJoin>();  // her own

    // Only looks for the message and leaves it in the list, where a later WaitFor can still take
    // it.
    auto waitForAnybody = [&](double seconds) {
        for (DateTime end = now.AddSeconds(seconds); now < end;) Step();
        mina->TakeAll();
        auto came = std::ranges::find_if(mina->Received, [](const ResponsePacket& packet) {
            return packet.Data && packet.Data->DataType() == PacketType::BattleRoomInfoJoin;
        });
        return came != mina->Received.end();
    };
    // Nobody after 19 seconds and somebody after 21, so the neighbour comes at about 20.
    EXPECT_FALSE(waitForAnybody(19));
    EXPECT_TRUE(waitForAnybody(2));
    auto neighbour = mina->WaitFor<ResponseBattleRoomInfoJoin>();
    EXPECT_EQ(neighbour->PlayerIndex, 1);
    EXPECT_TRUE(neighbour->Player->IsReady);

    // The neighbour makes room first and then the friend sits down, so the messages have to come
    // in this order.
    juno->Send(join);
    EXPECT_EQ(mina->WaitFor<ResponseBattleRoomInfoLeave>()->PlayerIndex, 1);
    EXPECT_EQ(mina->WaitFor<ResponseBattleRoomInfoJoin>()->Player->Player->Id, other.Id);
    juno->Leave();
    // Alone again, she waits anew, and 22 seconds are enough for the next neighbour.
    EXPECT_TRUE(waitForAnybody(22));
    RequestBattleRoomOrderKick kick;
    kick.RoomCode = join.RoomCode;
    kick.PlayerType = RoomPlayerType::Player;
    kick.PlayerIndex = 1;
    mina->Send(kick);
    mina->WaitFor<ResponseBattleRoomInfoLeave>();  // Juno's
    mina->WaitFor<ResponseBattleRoomInfoLeave>();
    // After being sent away nobody comes again, even in three times the usual wait. The earlier
    // arrival has to be out of the list by now, or it would be found here.
    EXPECT_FALSE(waitForAnybody(60));
}

TEST_F(LocalServerTest, ANeighbourPlaysAWholeMatch) {
    std::unique_ptr<ServerGuest> mina = LogIn(MakeAccount("Mina"));
    RequestBattleRoomOrderStart start;
    start.RoomCode = mina->OpenRoom().RoomCode;
    // The first message is her own arrival and the second one is the neighbour's.
    mina->WaitFor<ResponseBattleRoomInfoJoin>();
    mina->WaitFor<ResponseBattleRoomInfoJoin>();
    // No sign of being ready has to be awaited, as the neighbour already arrives with it.
    mina->Send(start);
    mina->WaitFor<ResponseBattleRoomInfoStart>();
    SayReady(*mina);
    mina->StepUntil([&] { return PlayOn(*mina); });
    EXPECT_GT(plays, 5);
}

// Who watches may stay, and then the seat is closed.
TEST_F(LocalServerTest, ASeatCanBeClosedUnderWhoWatches) {
    auto visit = [this](const char* name) { return LogIn(MakeAccount(name)); };
    std::unique_ptr<ServerGuest> mina = visit("Mina"), juno = visit("Juno"), sora = visit("Sora");
    RequestBattleRoomOrderJoin join = mina->OpenRoom();
    // One after the other, so Juno gets the player's seat and Sora watches.
    for (ServerGuest* guest : {juno.get(), sora.get()}) {
        guest->Send(join);
        guest->WaitFor<ResponseBattleRoomInfoJoin>();
    }
    RequestBattleRoomOrderWatchLock lock;
    lock.RoomCode = join.RoomCode;
    mina->Send(lock);
    // The lock names no seat, so it falls on seat 0, where she sits. She hears of it but is not
    // sent away.
    EXPECT_FALSE(sora->WaitFor<ResponseBattleRoomInfoWatchLock>()->IsOpened);
    juno->Leave();
    // The player's seat has to be free before she can move into it.
    sora->WaitFor<ResponseBattleRoomInfoLeave>();
    RequestBattleRoomOrderChangePlayer move;
    move.RoomCode = join.RoomCode;
    move.ToPlayerType = RoomPlayerType::Player;
    move.ToPlayerIndex = 1;
    sora->Send(move);
    EXPECT_TRUE(sora->WaitFor<ResponseBattleRoomInfoChangePlayer>()->NextPlayer->IsOpenedSlot);
    // The second message about the lock: now that she has moved, the seat she left really is
    // closed.
    EXPECT_FALSE(sora->WaitFor<ResponseBattleRoomInfoWatchLock>()->IsOpened);
}

TEST_F(LocalServerTest, TheComputerPlaysWhoeverFindsNobody) {
    Login mina = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = LogIn(mina);
    // Takes any object from the tables that gives a buff in battle, so no id has to be written
    // down here.
    auto lamp = std::ranges::find_if(InfoManager::MyRoomObjectInfos(),
                                     [](const auto& entry) { return entry.second->BattleBuff != nullptr; });
    Rooms& home = *server->Accounts().Get(mina.Id, now)->Home;
    home.Open(now);
    // Placed directly in her account. The match has to read it from there when it sets up her
    // side.
    home.Install(lamp->first, home.Spaces.Keys()[0], 0, 0);
    RequestRealPvpStart start;
    start.DeckType = DeckType::Normal_1;
    // The answer is a success though nobody else is there, because the computer takes the other
    // side.
    EXPECT_EQ(guest->Ask(start).Code, ResultCode::Success);
    SayReady(*guest);
    guest->StepUntil([&] { return PlayOn(*guest); });
    EXPECT_GT(plays, 5);
    EXPECT_TRUE(buffs.contains(lamp->second->BattleBuff->BuffClassId)) << "of what stands in her room";
}

TEST_F(LocalServerTest, AMatchGoesOnWithoutWhoeverFallsSilent) {
    Login mina = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = LogIn(mina);
    RequestRealPvpStart start;
    start.DeckType = DeckType::Normal_1;
    EXPECT_EQ(guest->Ask(start).Code, ResultCode::Success);
    SayReady(*guest);
    // Stops after the first attack, so that the match has truly begun before she falls silent.
    guest->StepUntil([&] { return PlayOn(*guest) || plays > 0; });
    // Nothing is answered from here on, and the match still has to reach its end.
    guest->StepUntil([&] { return server->Matches().Count() == 0; });  // the computer plays for her

    // What it brought her is stored, though she asked for nothing more.
    std::vector<uint8_t> reached = ToBytes(*server->Accounts().Get(mina.Id, now));
    // A folder that is not empty stands where the server writes its new file, so ending it cannot
    // save anything. What the next server reads must have been stored before.
    std::filesystem::create_directories(file.string() + ".new/in the way");
    Start();
    std::filesystem::remove_all(file.string() + ".new");
    EXPECT_EQ(ToBytes(*server->Accounts().Get(mina.Id, now)), reached);
}

TEST_F(LocalServerTest, TheComputerDoesNotHurryWhileItsOpponentIsAway) {
    std::unique_ptr<ServerGuest> guest = LogIn(MakeAccount("Mina"));
    RequestRealPvpStart start;
    start.DeckType = DeckType::Normal_1;
    EXPECT_EQ(guest->Ask(start).Code, ResultCode::Success);
    SayReady(*guest);
    guest->StepUntil([&] { return PlayOn(*guest) || plays > 0; });
    guest->Leave();
    // She is gone for 25 seconds and the match still waits. After 15 more, 40 in all, it has to be
    // over.
    for (DateTime end = now.AddSeconds(25); now < end;) Step();
    EXPECT_EQ(server->Matches().Count(), 1u) << "she can come back";
    for (DateTime end = now.AddSeconds(15); now < end;) Step();
    EXPECT_EQ(server->Matches().Count(), 0u) << "not for ever";
}

TEST_F(LocalServerTest, AMatchEndsWhenBothFallSilent) {
    std::unique_ptr<ServerGuest> mina = LogIn(MakeAccount("Mina")), juno = LogIn(MakeAccount("Juno"));
    RequestRealPvpStart start;
    start.DeckType = DeckType::Normal_1;
    uint32_t question = mina->Send(start);
    juno->Ask(start);
    mina->WaitForAnswer(question);
    EXPECT_EQ(server->Matches().Count(), 1u);
    // The limit ends the loop should the match go on for ever, and the check below then fails.
    DateTime limit = now.AddSeconds(90);
    while (server->Matches().Count() > 0 && now < limit) Step();
    EXPECT_EQ(server->Matches().Count(), 0u);
}

TEST_F(LocalServerTest, TriesToSaveUntilItCan) {
    // A folder with something in it stands in the place of the file, so the first save cannot
    // succeed.
    std::filesystem::create_directories(file / "in the way");
    Login mina = MakeAccount("Mina");
    server->Accounts().Save();
    std::filesystem::remove_all(file);
    // Nothing has changed since the failed attempt. The account must still count as unsaved, or it
    // would never be written.
    server->Accounts().Save();
    Start();
    EXPECT_TRUE(server->Accounts().IsKeyOf(mina.Id, mina.Key));
}

TEST_F(LocalServerTest, DamagedFramesHarmNobody) {
    Login login = MakeAccount("Mina");
    std::unique_ptr<ServerGuest> guest = LogIn(login);
    // A fixed seed, so every run damages the same bytes.
    std::mt19937 random(7);
    Waiter waiter;
    std::vector<uint8_t> good(CommonConsts::PacketSize);
    // Cuts the buffer to the length that was really written. Otherwise most of the damage would
    // fall on unused bytes.
    good.resize(static_cast<size_t>(
        WriteFrame(good, RequestPacket{1, std::make_shared<RequestAccountLogin>(LoginOrder(login))},
                   0xB7 - ProtocolSettings::ScrambleOffset)));
    for (int i = 0; i < 1000; i++) {
        std::vector<uint8_t> bytes(CommonConsts::InitPacket().begin(), CommonConsts::InitPacket().end());
        bytes.insert(bytes.end(), good.begin(), good.end());
        // The first 8 bytes are the greeting and stay whole here, so that the damage reaches the
        // frame. The value is never 0, so each stroke changes its byte.
        for (int flips = 0; flips < 4; flips++)
            bytes[8 + random() % good.size()] ^= static_cast<uint8_t>(1 + random() % 255);
        // Every tenth round, 100 of the 1000, spoils the greeting as well.
        if (i % 10 == 0) bytes[random() % 8] ^= 1;  // no greeting either
        // The socket lives for one round only, so the server also sees each of these connections
        // close.
        Socket socket = waiter.Connect(NetAddress::Loopback(server->GamePort()), TestLimit(waiter));
        waiter.SendAll(socket, bytes, TestLimit(waiter));
        Step();
    }
    // Who was logged in before is still served after all of them.
    EXPECT_EQ(guest->Ask(RequestServerTimeGet()).Code, ResultCode::Success);
}

TEST_F(LocalServerTest, KeepsAFileThatItCannotRead) {
    // The running server holds the file, so it has to end before the file is replaced.
    server.reset();
    for (const auto& damaged : std::vector<std::vector<uint8_t>>{{1, 2, 3}, {}}) {
        // No earlier copy may be left, as the server would take that one instead of giving up.
        RemoveFiles();
        WriteFile(file, damaged);
        EXPECT_THROW(Start(), DataError);
        // Neither the attempt nor its failure may write to the file, so that somebody can still
        // try to rescue it.
        EXPECT_EQ(ReadFile(file), damaged);
    }
}

TEST_F(LocalServerTest, TwoProgramsDoNotShareOneFile) {
    EXPECT_THROW(LocalServer(LocalServer::Settings{file}), Error);
    // The fixture's own restart works, because it ends the running server first. The refused one
    // has left nothing behind that blocks it.
    Start();
}

TEST_F(LocalServerTest, TakesTheFileBeforeForADamagedOne) {
    Login mina = MakeAccount("Mina");
    server->Accounts().Save();
    // Only the second save knows her. Whether Juno is there tells below which of the two files was
    // read.
    MakeAccount("Juno");
    server->Accounts().Save();
    server.reset();
    std::filesystem::resize_file(file, 0);
    // Twice, because the first start and its end must not spoil the copy that was used.
    for (int i = 0; i < 2; i++) {
        Start();
        EXPECT_TRUE(server->Accounts().IsKeyOf(mina.Id, mina.Key));
        EXPECT_FALSE(server->Accounts().IsNameTaken("Juno"));
    }
}

TEST_F(LocalServerTest, NobodyHearsOfWhatIsNotKept) {
    std::unique_ptr<ServerGuest> guest = LogIn(MakeAccount("Mina"));
    // A folder blocks the place where the new file is written, so no save can succeed until it is
    // removed.
    std::filesystem::create_directories(file.string() + ".new/in the way");
    uint32_t question = guest->Send(RequestAccountMakePlayerCode());
    // Time enough for an answer, if one were given before saving.
    for (int i = 0; i < 50; i++) Step();
    guest->TakeAll();
    for (const ResponsePacket& packet : guest->Received) EXPECT_NE(packet.AnswerPacketId, question);
    EXPECT_TRUE(server->Accounts().IsFailing());
    std::filesystem::remove_all(file.string() + ".new");
    // The question is not sent again. The answer was only held back until the account was stored.
    EXPECT_EQ(guest->WaitForAnswer(question).Code, ResultCode::Success);
    EXPECT_FALSE(server->Accounts().IsFailing());
}

TEST_F(LocalServerTest, ItKnowsFromTheStartThatNothingCanBeKept) {
    server.reset();
    // The server tries at its start whether it can write, with a file of its own. This folder
    // makes that trial fail, while the accounts themselves are untouched.
    std::filesystem::create_directories(file.string() + ".trial.new/in the way");
    Start();
    EXPECT_TRUE(server->Accounts().IsFailing());
    std::filesystem::remove_all(file.string() + ".trial.new");
    // The trial is made at the start, so a new start shows that the way is clear.
    Start();
    EXPECT_FALSE(server->Accounts().IsFailing());
}

TEST_F(LocalServerTest, WhoNeverCameIsGivenTheNameAgain) {
    AccountStore& accounts = server->Accounts();
    // The second argument says which device asks. Until somebody logs in, that device alone can
    // have the name again.
    auto first = accounts.Create("Mina", "device");
    EXPECT_FALSE(accounts.Create("Mina", "other"));
    EXPECT_FALSE(accounts.Create("Mina"));
    auto again = accounts.Create("Mina", "device");
    ASSERT_TRUE(again);
    // It is the same account once more and not a second one beside it.
    EXPECT_EQ(again->Id, first->Id);
    LogIn({again->Id, again->IdKey});
    // After the first login the name is taken for everybody, even for the device that created it.
    EXPECT_FALSE(accounts.Create("Mina", "device"));
}

// The whole way of a game, from the entrance to a message that is encrypted for the player.
TEST_F(LocalServerTest, AGameFindsItsWayIn) {
    TestHost host;
    HttpManager http(host);
    NetworkManager net(host);
    // Enters this server's addresses in the tables, from which the game's classes then read them.
    server->UseFor(InfoManager::ServerInfo());
    auto stepUntil = [&](auto isSo) {
        Waiter waiter;
        // The limit runs on the waiter's own clock and not on the test's, since Step moves that
        // one ahead on every pass.
        for (double limit = TestLimit(waiter); !isSo() && waiter.Now() < limit;) {
            Step();
            net.Update(0.01f);
            http.Update(0.01f);
        }
        // A failed ASSERT only leaves this lambda, so the test itself goes on to its next step.
        // The last popup is printed to tell what the game complained about.
        ASSERT_TRUE(isSo()) << (host.Popups.empty() ? "" : host.Popups.back().Text);
    };
    bool isOpen = false;
    net.Checks().EntranceServerStateCheck([&] { isOpen = true; }, [](const auto&) {});
    stepUntil([&] { return isOpen; });

    // Filled in by the web answer below and then used for the login, so it has to outlive both
    // waits.
    RequestAccountLogin login;
    http.RequestToWebServer(
        WebRequestAccountCreate{"Mina"},
        [&](int32_t error, const WebResponseAccountCreate& account) {
            EXPECT_EQ(error, 0);
            login.PlayerId = account.Id;
            login.IdKey = account.IdKey;
        },
        true);
    // The id stays 0 until the account has been created.
    stepUntil([&] { return login.PlayerId != 0; });

    const ServerInfo& servers = InfoManager::ServerInfo();
    net.Connect(servers.GameServer.HostName, servers.GameServer.TcpPort);
    stepUntil([&] { return net.State() == SocketState::Connected; });
    bool isLoggedIn = false;
    net.RequestToServer(login,
                        [&](const ResponseAccountLogin& answer) { isLoggedIn = answer.Player != nullptr; });
    stepUntil([&] { return isLoggedIn; });

    // From here on the web requests are made in the player's name, so both the host and the
    // manager must know of him first.
    host.IsLoggedIn = true;
    http.SetPlayerId(login.PlayerId);
    // Empty until an answer comes, which tells an answer with error 0 from none at all.
    std::optional<int32_t> result;
    http.RequestToWebServer(
        WebRequestFriendGetList(),
        [&](int32_t error, const WebResponseFriendGetList& friends) {
            result = error;
            EXPECT_FALSE(friends.FriendList.IsNull());
        },
        true);
    stepUntil([&] { return result.has_value(); });
    EXPECT_EQ(result, 0);
    bool isLastPage = false;
    http.RequestToWebServer(
        WebRequestRankGetList{.ContentType = RankContentType::Pvp, .StartIndex = 1000, .Count = 10},
        [&](int32_t, const WebResponseRankGetList& ranks) { isLastPage = ranks.IsEndPage; }, true);
    stepUntil([&] { return isLastPage; });
}
