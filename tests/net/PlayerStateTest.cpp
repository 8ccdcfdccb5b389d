/*
 * Checks how packets from the server change the player's state, whether they come unasked or as
 * answers to a fetch. The code under test is a template over the player, so a recording player
 * takes the real one's place: most changes arrive as noted method calls, some go straight into its
 * fields. Both handlers share one fetch manager, which is why a pushed series can also count as a
 * fetch done. Each test sends a packet, waits for the heartbeat behind it, and then looks at the
 * notes and fields.
 */
#include <gmock/gmock.h>

#include "NetFixture.h"
#include "data/records/Records.h"
#include "net/PlayerFetches.h"
#include "net/PlayerPushes.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Notes what it is told: "AddCharm {CharmClassId: 5, Count: 2}".
struct NotingPlayer {
    std::vector<std::string> Calls;

    // Numbers and records with fields are written out; anything else, such as a list, becomes an
    // empty string, so that every type can be noted.
    template <class T>
    static std::string Show(const T& value) {
        if constexpr (std::is_arithmetic_v<T>)
            return std::to_string(value);
        else if constexpr (HasFields<T>)
            return LogText::Of(value);
        else
            return "";
    }
    // Preferred for shared pointers as the more specialised overload. It shows the record behind
    // the pointer, and a null one as "none".
    template <class T>
    static std::string Show(const std::shared_ptr<T>& record) {
        return record ? Show(*record) : "none";
    }

// Makes a method that accepts any argument, so the notes need no knowledge of the real signatures.
// The note is the name, a space and the value, and for a list it ends after the space.
#define TAKES(Name)                               \
    template <class T>                            \
    void Name(const T& value) {                   \
        Calls.push_back(#Name " " + Show(value)); \
    }
    TAKES(AddCharm)
    TAKES(RefreshOverrideConst)
    TAKES(AddRewardArrayList) TAKES(AddMail) TAKES(AddMailReward) TAKES(SetQuest)
        TAKES(SetAbleNormalQuestStart) TAKES(SetGuideQuest) TAKES(AddQuestList) TAKES(SetClanChangeExp)
            TAKES(AddClanChangeProperty) TAKES(SetPlayerClan) TAKES(UpdateStoreBuyLimit)
                TAKES(RefreshStoreEventSchedule) TAKES(UpdatePackagePopup) TAKES(UpdateBundlePackage)
                    TAKES(UpdateAttendanceTimeRewardSchedule) TAKES(UpdateTimeBoxSlot)
                        TAKES(SetNewTimeBoxSlot) TAKES(UpdateDropEventSchedule) TAKES(SetMiniGachaPoint)
                            TAKES(UpdateMiniGachaGameSchedule) TAKES(SetMyRoomProperty) TAKES(UpdateUnit)
                                TAKES(UpdateCoach) TAKES(UpdateMyRoomInventory) TAKES(UpdateMyRoomObject)
                                    TAKES(UpdateMyRoom) TAKES(SetTournament) TAKES(AddGachaSchedule)
                                        TAKES(UpdateEmoticon) TAKES(SetDailyStage) TAKES(SetPlayerDayDungeon)
                                            TAKES(SetPlayerShop) TAKES(AddPackage) TAKES(AddPieceRecycle)
                                                TAKES(AddGoodMakeScheduleList) TAKES(UpdatePlayerGoodMake)
#undef TAKES
                                                    void RefreshSchoolCollectionStat() {
        Calls.push_back("RefreshSchoolCollectionStat");
    }
    void SetPvpCoinStack(int32_t stack, DateTime) {
        Calls.push_back("SetPvpCoinStack " + std::to_string(stack));
    }
    // Leaves no note in Calls; a test has to read the field.
    void SetAddedPassPoint(int32_t points) { AddedPassPoint = points; }

    Dict<std::pair<int32_t, int32_t>, int32_t> SkillPieceList;
    // Lies between the 2 and the 100 that the first test sends, to show both a step back and a
    // step forward.
    uint8_t Tutorial = 3;
    int32_t AddedPassPoint = 10;
    std::shared_ptr<VyrPassInstance> VyrPass = std::make_shared<VyrPassInstance>();
    // Starts with an entry, so that a test can see the list being emptied.
    Dict<uint64_t, int> ClanQuestList{{1, 1}};
    Dict<int32_t, std::shared_ptr<PackageInstance>> PackageList;
    Dict<int32_t, std::shared_ptr<StepPackageInstance>> StepPackageList;
    Dict<int32_t, int> DropEventScheduleList{{1, 1}};
    Dict<int32_t, int> GachaScheduleList{{1, 1}};
    struct {
        Dict<int32_t, std::shared_ptr<VyrTvUnitStatInstance>> VyrTvUnitStatList;
    } VyrTvUnitStat;
    struct {
        Dict<int32_t, std::shared_ptr<StoreRandomGoodsInstance>> RandomGoodList;
        DateTime CheckDate;
    } StoreRandomGoods;
};

class PlayerStateTest : public NetFixture {
  protected:
    PlayerStateTest() {
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
        Connect();
    }

    // Sends it, and a heartbeat behind it that tells that it has been handled.
    template <class Push>
    std::vector<std::string> Send(Push push) {
        // The result holds the calls of this push alone.
        player.Calls.clear();
        // Heartbeats of earlier sends are still in the host's list, so it waits for one more than
        // there were.
        size_t seen = std::ranges::count(host.Calls, "room sees Heartbeat");
        // The id 0 marks a packet that answers no request. The push was taken by value, so a test
        // can change its own and send it again.
        peer.Send({ResultCode::Success, 0, std::make_shared<Push>(std::move(push))});
        peer.Send({ResultCode::Success, 0, std::make_shared<ResponseHeartbeat>()});
        StepUntil(
            [&] { return std::ranges::count(host.Calls, "room sees Heartbeat") > std::ptrdiff_t(seen); });
        return player.Calls;
    }
    template <class T, class F>
    static std::shared_ptr<T> Make(F fill) {
        auto record = std::make_shared<T>();
        fill(*record);
        return record;
    }

    NotingPlayer player;
    // Declared ahead of the two below because they are built on it; members are made in this order
    // and destroyed in the reverse.
    OnceRequestManager once{net, host};
    PlayerPushes<NotingPlayer> pushes{net, once, host, [this] { return &player; }};
    PlayerFetches<NotingPlayer> fetches{net, once, [this] { return &player; }};
};

}  // namespace

TEST_F(PlayerStateTest, FollowsWhatComesUnasked) {
    ResponsePlayerSetTutorial tutorial;
    tutorial.Tutorial = 2;
    Send(tutorial);
    EXPECT_EQ(player.Tutorial, 3);  // never backwards
    tutorial.Tutorial = 100;
    Send(tutorial);
    EXPECT_EQ(player.Tutorial, 100);

    // The server sends a total and the client works out the gain: 45 - 30 = 15, added to the 10
    // already there, gives 25.
    player.VyrPass->Point = 30;
    ResponseVyrPassChangePoint points;
    points.TotalPoint = 45;
    Send(points);
    EXPECT_EQ(player.AddedPassPoint, 25);
    EXPECT_EQ(player.VyrPass->Point, 45);

    ResponseMailNewGet mail;
    mail.Mail = std::make_shared<MailInstance>();
    EXPECT_EQ(Send(mail).size(), 1u);
    // A mail with a reward makes two calls, where a plain one makes one.
    mail.IsRewardMail = true;
    EXPECT_EQ(Send(mail).size(), 2u);

    ResponsePlayerGetCharm charms;
    charms.CharmList = {Make<CharmInstance>([](auto& charm) { charm.CharmClassId = 5, charm.Count = 2; })};
    EXPECT_THAT(Send(charms), ElementsAre("AddCharm {CharmClassId: 5, Count: 2}"));
    EXPECT_FALSE(once.IsRequestPacket(PacketType::PlayerGetCharm));
    // The last page puts the type on the list of requested ones although nobody asked for it; the
    // page before, without this mark, did not.
    charms.IsEndPage = true;
    Send(charms);
    EXPECT_TRUE(once.IsRequestPacket(PacketType::PlayerGetCharm));
}

TEST_F(PlayerStateTest, BeginsASeriesOfClanQuestsAnew) {
    ResponseClanGetQuestList page;
    page.IsEndPage = true;
    page.QuestList = {std::make_shared<QuestInstance>()};
    EXPECT_EQ(Send(page).size(), 1u);
    EXPECT_FALSE(player.ClanQuestList.empty());  // a single page only adds

    // A page that is not the last opens a series, and the first of a series throws out the old
    // quests.
    page.IsEndPage = false;
    Send(page);
    EXPECT_TRUE(player.ClanQuestList.empty());
    // Stands for a quest that came with the first page. The next page belongs to the same series
    // and must leave it in place.
    player.ClanQuestList.Set(2, 2);
    Send(page);
    EXPECT_FALSE(player.ClanQuestList.empty());
}

TEST_F(PlayerStateTest, TakesChangesOfTheRoomByTheirKind) {
    // The charm in the middle is no part of the room and gets no call; the other two are handed on
    // in the order of the list.
    ResponseMyRoomRefresh refresh;
    refresh.ChangeInstanceList = {Make<MyRoomObjectInstance>([](auto& object) { object.ClassId = 1; }),
                                  Make<CharmInstance>([](auto& charm) { charm.CharmClassId = 1; }),
                                  std::make_shared<MyRoomInstance>()};
    std::vector<std::string> calls = Send(refresh);
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_TRUE(calls[0].starts_with("UpdateMyRoomObject {"));
    EXPECT_TRUE(calls[1].starts_with("UpdateMyRoom {"));
}

TEST_F(PlayerStateTest, IsFilledByFetches) {
    int ends = 0;
    // Begins a fetch and returns the request as the server sees it. The counter runs through the
    // whole test, so each finished part raises it by one.
    auto fetch = [&](PacketType type) {
        once.RequestCheck(type, [&] { ends++; });
        return NextRequest();
    };

    fetch(PacketType::PlayerGetCharm);
    ResponsePlayerGetCharm charms;
    charms.CharmList = {std::make_shared<CharmInstance>()};
    EXPECT_EQ(Send(charms).size(), 1u);
    // The charms of a page are handed over at once, but the caller hears nothing until the last
    // page.
    EXPECT_EQ(ends, 0);
    charms.IsEndPage = true;
    EXPECT_EQ(Send(charms).size(), 1u);
    EXPECT_EQ(ends, 1);

    fetch(PacketType::MyRoomGetMyObjects);
    ResponseMyRoomGetMyObjects objects;
    objects.IsEndPage = true;
    objects.ObjectList = {
        std::make_shared<MyRoomObjectInstance>(),
        Make<MyRoomObjectInstance>([](auto& object) { object.RoomId = 1, object.ClassId = 1; })};
    EXPECT_EQ(Send(objects).size(), 1u);  // one lies nowhere
    EXPECT_EQ(ends, 2);

    // An old entry, which must go when the request is made: the list is checked before any new
    // goods are sent.
    player.StoreRandomGoods.RandomGoodList.Set(1, nullptr);
    RequestPacket order = fetch(PacketType::StoreGetRandomGoods);
    EXPECT_EQ(dynamic_cast<RequestStoreGetRandomGoods&>(*order.Data).Now, InfoManager::Now());
    EXPECT_TRUE(player.StoreRandomGoods.RandomGoodList.empty());
    ResponseStoreGetRandomGoods goods;
    goods.IsEndPage = true;
    goods.CheckDate = DateTime(2024, 3, 5);
    Send(goods);
    EXPECT_EQ(player.StoreRandomGoods.CheckDate, DateTime(2024, 3, 5));

    auto schedules = std::make_shared<ResponseGachaGetScheduleList>();
    schedules->GachaSchedules = {std::make_shared<GachaScheduleInstance>()};
    // Answered by the request's id and in one packet, so Send with its id of 0 would not do here.
    uint32_t id = fetch(PacketType::GachaGetScheduleList).PacketId;
    peer.Send({ResultCode::Success, id, schedules});
    StepUntil([&] { return ends == 4; });
    // The old entry is gone, and the new schedule shows up in the notes alone, because the
    // recording player does not store it.
    EXPECT_TRUE(player.GachaScheduleList.empty());
    EXPECT_TRUE(player.Calls.back().starts_with("AddGachaSchedule"));
}
