/*
 * Checks what becomes of a request that a screen sends with Ask: its answer, its refusal, a lost
 * connection, or a screen that has gone meanwhile. The fixture plays the game server and the web
 * service, and a small Screen writes what it is told into the shared list of events. Each test
 * sends something, lets the peer reply, and steps until an event or a change of the player shows
 * that the reply was handled. The last two tests leave Ask aside and check pushes that come
 * unasked and the paged fetches of OnceRequestManager.
 */
#include "client/Ask.h"

#include "client/AskFixture.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "data/records/MailInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/VyrPassInstance.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/StorePackets.h"
#include "net/packets/UnitPackets.h"
#include "net/packets/VyrPassPackets.h"
#include "net/web/ChatMessages.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// A screen as far as Ask knows one.
class Screen : public Referable {
  public:
    explicit Screen(std::vector<std::string>& events) : _events(events) {}

    // Without a method for refusals, a refusal ends in a popup; RankUpAnyway passes one and gets
    // the code itself.
    void RankUp() { Ask(this, RequestUnitRankUp(), &Screen::ResultRankUp); }
    void RankUpAnyway() { Ask(this, RequestUnitRankUp(), &Screen::ResultRankUp, &Screen::RefusedRankUp); }
    void Draw() { Ask(this, RequestGachaBuy(), &Screen::ResultGachaBuy); }
    void FindChannel() {
        Ask(this, WebRequestChatGetChannelId(), &Screen::ResultChannel, &Screen::RefusedChannel);
    }
    // Keeps the rewards of a draw back from the player until it is taken or emptied.
    Held<ResponseGachaBuy> Drawn;

  private:
    void ResultRankUp(const ResponseUnitRankUp&, const Gains& gains) {
        // Reads the player's gold at the moment of the call, so the text also proves that the
        // rewards were handed over before the result method ran.
        _events.push_back(std::to_string(gains.Goods.size()) + " gains, gold " +
                          std::to_string(MyPlayer()->Gold()));
    }
    void RefusedRankUp(ResultCode code) { _events.push_back(EnumName(code)); }
    void ResultGachaBuy(Held<ResponseGachaBuy> answer) { Drawn = answer; }
    void ResultChannel(const WebResponseChatGetChannelId& answer) {
        _events.push_back(answer.ChannelId.OrEmpty());
    }
    void RefusedChannel(int32_t error) { _events.push_back(std::to_string(error)); }

    // Belongs to the fixture's base, which outlives the screen, also when a test destroys the
    // screen early.
    std::vector<std::string>& _events;
};

class AskTest : public AskFixture {
  protected:
    template <class Answer>
    static std::shared_ptr<Answer> WithGold(int32_t gold) {
        // The gold is the player's new total and not an addition: with 70 the player has 70
        // afterwards, whatever it was before.
        auto answer = std::make_shared<Answer>();
        answer->Rewards = std::make_shared<Rewards>();
        answer->Rewards->SetProperty(PropertyType::Gold, gold);
        return answer;
    }

    std::unique_ptr<Screen> screen = std::make_unique<Screen>(events);
};

}  // namespace

TEST_F(AskTest, TellsTheGainsOfWhatThePlayerHasAlready) {
    screen->RankUp();
    // The loading sign stands from the request up to its answer.
    EXPECT_TRUE(host.IsLoading);
    Answer(WithGold<ResponseUnitRankUp>(70));
    StepUntil([&] { return !events.empty(); });
    EXPECT_THAT(events, ElementsAre("1 gains, gold 70"));
    EXPECT_FALSE(host.IsLoading);
}

TEST_F(AskTest, ANewDayMayBringNewEvents) {
    ResponseAccountLoginGetSchedule page;
    page.Schedules.push_back(Make<ActEventScheduleInstance>([](auto& schedule) { schedule.Id = 31; }));
    // No request is open here, so the schedule has to reach the player by the push alone.
    Push(page);
    EXPECT_TRUE(player->ActEventScheduleList.Contains(31u));
}

TEST_F(AskTest, GivesThePlayerWhatAScreenDidNotWaitFor) {
    screen->RankUp();
    // The screen goes while its request is still open. Its result method must not be called any
    // more, yet the gold has to arrive and the loading sign has to go.
    screen.reset();
    Answer(WithGold<ResponseUnitRankUp>(70));
    StepUntil([&] { return player->Gold() == 70; });
    EXPECT_FALSE(host.IsLoading);
}

TEST_F(AskTest, EndsRefusalsInAPopupOrWhereTheyAreWanted) {
    screen->RankUp();
    screen->RankUpAnyway();  // waits for its turn
    // Answers the first request, which has no method for refusals; the second is sent after it and
    // gets the next refusal.
    Refuse(ResultCode::UnitMaxRank);
    StepUntil([&] { return !host.Popups.empty(); });
    EXPECT_EQ(LastPopup(), "UnitMaxRank");
    EXPECT_THAT(events, IsEmpty());
    Refuse(ResultCode::UnitIsLocked);
    StepUntil([&] { return !events.empty(); });
    EXPECT_THAT(events, ElementsAre("UnitIsLocked"));
    // Still the one popup of the first refusal: a code that went to the screen is not shown as
    // well.
    EXPECT_EQ(host.Popups.size(), 1u);
    EXPECT_FALSE(host.IsLoading);

    screen->RankUpAnyway();
    // Takes the request off the peer first, so that the connection breaks with the request already
    // sent and its answer outstanding. That too must end in the refusal method, as the second
    // event.
    NextRequest();
    peer.Close();
    StepUntil([&] { return events.size() == 2; });
}

TEST_F(AskTest, WaitsForALostConnectionToComeBack) {
    peer.Close();
    // Goes on once the loss has been noticed and the host was asked to reconnect; a request made
    // before that would test something else.
    StepUntil([&] { return !host.Calls.empty() && host.Calls.back().starts_with("reconnect"); });
    screen->RankUp();
    Connect();
    Step();
    // A new connection is not enough: the request is held back until the player is logged in
    // again, and is then sent without a popup.
    EXPECT_FALSE(peer.HasReceived());
    host.IsLoggedIn = true;
    Answer(WithGold<ResponseUnitRankUp>(70));
    StepUntilEvents(1);
    EXPECT_EQ(LastPopup(), "");
}

TEST_F(AskTest, KeepsAnAnswerForAfterTheShow) {
    // The first pass takes the answer, the second just drops it. With 100 gold at the start of a
    // pass the answer says 150, the player still shows 100 while the answer is held, and has 150
    // after either way.
    for (bool isTaken : {true, false}) {
        int32_t gold = player->Gold() + 50;
        screen->Draw();
        Answer(WithGold<ResponseGachaBuy>(gold));
        StepUntil([&] { return screen->Drawn.IsThere(); });
        EXPECT_EQ(screen->Drawn.Gains().Goods.size(), 1u);
        EXPECT_EQ(player->Gold(), gold - 50);
        if (isTaken) screen->Drawn.Take();
        screen->Drawn = {};
        EXPECT_EQ(player->Gold(), gold);  // also when the show was left early
    }

    // The next login brings a player who has it already, and who may have spent it since.
    screen->Draw();
    Answer(WithGold<ResponseGachaBuy>(5000));
    StepUntil([&] { return screen->Drawn.IsThere(); });
    // Connecting again replaces what the player has by what the login says, 100 gold. Taking the
    // old answer afterwards must not write its 5000 over that.
    Connect();
    screen->Drawn.Take();
    EXPECT_EQ(player->Gold(), 100);
}

TEST_F(AskTest, AsksTheWebServiceInTheSameWay) {
    // The two replies are lined up in advance and used in order: the first call gets the channel,
    // the second the error 901, which goes to the screen and not into a popup.
    web.Will(WebResponseChatGetChannelId{"all"});
    RefuseWeb(901);
    screen->FindChannel();
    screen->FindChannel();
    StepUntil([&] { return events.size() == 2; });
    EXPECT_THAT(events, ElementsAre("all", "901"));
    EXPECT_EQ(LastPopup(), "");
}

TEST_F(AskTest, ChangesWhatTheOrderSaid) {
    player->UpdateUnit(MakeUnit(3, 101));
    // Kept to show that the lock is put on a new instance: whoever holds the old one sees no
    // change.
    std::shared_ptr<UnitInstance> before = player->GetUnit(3);
    RequestUnitLock order;
    order.UnitId = 3;
    order.IsLocked = true;
    Ask(order, [&] { events.push_back("locked"); });
    // The answer carries nothing, so the unit and its new state have to come from the order that
    // was sent.
    Answer(std::make_shared<ResponseUnitLock>());
    StepUntil([&] { return !events.empty(); });
    EXPECT_TRUE(player->GetUnit(3)->IsLocked);
    EXPECT_FALSE(before->IsLocked);
}

TEST_F(AskTest, FollowsWhatComesUnasked) {
    player->Tutorial = 3;
    ResponsePlayerSetTutorial tutorial;
    tutorial.Tutorial = 2;
    Push(tutorial);
    EXPECT_EQ(player->Tutorial, 3);  // never backwards

    ResponseMailGetList mails;
    mails.MailList = {Make<MailInstance>([](auto& mail) { mail.Id = 8; })};
    Push(mails);
    EXPECT_TRUE(player->MailList.Contains(uint64_t{8}));
    ResponsePlayerGetMasterSkillPiece pieces;
    pieces.MasterSkillPieces.Set(3, 12);
    Push(pieces);
    EXPECT_EQ(player->GetMasterSkillPiece(3), 12);

    player->VyrPass = std::make_shared<VyrPassInstance>();
    ResponseVyrPassChangePoint points;
    points.TotalPoint = 45;
    Push(points);
    EXPECT_EQ(player->AddedPassPoint, 45);

    // A series of several pages begins with an empty list; a single page only adds.
    auto quest = [](int32_t classId) {
        return Make<QuestInstance>([=](auto& one) { one.ClassId = classId; });
    };
    player->ClanQuestList.Set(1, quest(1));
    ResponseClanGetQuestList page;
    // A list with a single null stands for an empty one. As first and last page at once it leaves
    // the quest alone; with IsEndPage false it opens a series and clears the list.
    page.QuestList = {nullptr};
    page.IsEndPage = true;
    Push(page);
    EXPECT_EQ(player->ClanQuestList.size(), 1u);
    page.IsEndPage = false;
    Push(page);
    EXPECT_TRUE(player->ClanQuestList.empty());

    ResponseMyRoomRefresh refresh;
    // One list carries instances of different types, which are sorted by type: the object and the
    // room are stored, the charm is passed over.
    refresh.ChangeInstanceList = {Make<MyRoomObjectInstance>([](auto& object) { object.Seq = 4; }),
                                  Make<CharmInstance>([](auto& charm) { charm.CharmClassId = 1; }),
                                  Make<MyRoomInstance>([](auto& room) { room.RoomId = 2; })};
    Push(refresh);
    EXPECT_TRUE(player->MyRoomObjectList.Contains(uint64_t{4}));
    EXPECT_TRUE(player->MyRoomList.Contains(uint8_t{2}));
    EXPECT_TRUE(player->CharmList.empty());  // no matter of rooms
}

TEST_F(AskTest, FetchesPagesAndSingleAnswers) {
    int ends = 0;
    // Each fetch adds one to ends when it is complete, so the counts below tell which of them are
    // done.
    auto fetch = [&](PacketType type) { once.RequestCheck(type, [&] { ends++; }); };

    fetch(PacketType::PlayerGetCharm);
    ResponsePlayerGetCharm charms;
    // The null is not stored, so one charm remains. The fetch stays open until a page comes with
    // IsEndPage.
    charms.CharmList = {nullptr, Make<CharmInstance>([](auto& charm) { charm.CharmClassId = 5; })};
    Push(charms);
    EXPECT_EQ(player->CharmList.size(), 1u);
    EXPECT_EQ(ends, 0);
    charms.IsEndPage = true;
    Push(charms);
    EXPECT_EQ(ends, 1);
    // Clears the request off the peer, since a later NextRequest or Answer would otherwise pick up
    // this one.
    NextRequest();

    fetch(PacketType::MyRoomGetMyObjects);
    ResponseMyRoomGetMyObjects objects;
    objects.IsEndPage = true;
    objects.ObjectList = {
        std::make_shared<MyRoomObjectInstance>(),  // lies nowhere
        Make<MyRoomObjectInstance>([](auto& object) { object.Seq = 1, object.RoomId = 1; })};
    Push(objects);
    EXPECT_EQ(player->MyRoomObjectList.size(), 1u);
    EXPECT_EQ(ends, 2);
    NextRequest();

    // Something to be cleared: the fetch empties the list at once, before an answer has come.
    player->StoreRandomGoods->RandomGoodList.Set(1, nullptr);
    fetch(PacketType::StoreGetRandomGoods);
    EXPECT_TRUE(player->StoreRandomGoods->RandomGoodList.empty());
    EXPECT_EQ(dynamic_cast<RequestStoreGetRandomGoods&>(*NextRequest().Data).Now, InfoManager::Now());
    ResponseStoreGetRandomGoods goods;
    goods.IsEndPage = true;
    goods.CheckDate = DateTime(2024, 3, 5);
    Push(goods);
    EXPECT_EQ(player->StoreRandomGoods->CheckDate, DateTime(2024, 3, 5));

    // Emoticons come in the form of the login's lists.
    fetch(PacketType::RealPvpEmoticonGetList);
    NextRequest();
    Push(ResponsePlayerLoadInstanceList(std::vector{std::make_shared<EmoticonInstance>()}));
    EXPECT_EQ(player->EmoticonList.size(), 1u);
    EXPECT_EQ(ends, 4);

    fetch(PacketType::GachaGetScheduleList);
    auto schedules = std::make_shared<ResponseGachaGetScheduleList>();
    schedules->GachaSchedules = {std::make_shared<GachaScheduleInstance>()};
    // This one is answered by the id of its request and not by a push, and ends the fetch just the
    // same.
    Answer(schedules);
    StepUntil([&] { return ends == 5; });
    EXPECT_EQ(player->GachaScheduleList.size(), 1u);
}
