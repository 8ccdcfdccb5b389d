/*
 * Quests, titles, unlocked contents and the log of draws are driven here through a player whose
 * requests arrive at a fake peer or web server. A call on the player usually sends a request, the
 * test takes it and answers or refuses it, and stepping lets the callback write its name into the
 * events. The events thus show both that a call ended and in which order. Where a name appears
 * without any stepping, the player answered from what it already knew.
 */
#include "client/Ask.h"
#include "client/AskFixture.h"
#include "client/rules/SceneShortcuts.h"
#include "data/enums/PlayerPrefKey.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/StageInstances.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/PlayerTitlePackets.h"
#include "net/packets/QuestPackets.h"
#include "net/web/AccountMessages.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Only quests 1 and 4 can be started at first: 2 waits for quest 1, 3 and 7 want level 9, and the
// others are guide or title quests, which the start of normal quests passes over.
const std::map<std::string, std::string> documents = {{"quest", R"(
        <Quest ClassId="1" Category="Normal" Type="StageClear" Count="1"/>
        <Quest ClassId="2" Category="Normal" Type="StageClear" Count="1" NeedQuestClear="1"/>
        <Quest ClassId="3" Category="Normal" Type="StageClear" Count="1" NeedPlayerLevel="9"/>
        <Quest ClassId="4" Category="Normal" Type="StageClear" Count="1"/>
        <Quest ClassId="5" Category="GuideQuest" Type="ClientOpenHelp" Count="1"/>
        <Quest ClassId="6" Category="GuideQuest" Type="StageClear" Count="1"/>
        <Quest ClassId="7" Category="Normal" Type="ClientOpenHelp" Count="1" NeedPlayerLevel="9"/>
        <Quest ClassId="12" Category="TitleQuest" Type="StageClear" Count="1"/>
        <Quest ClassId="15" Category="TitleQuest" Type="StageClear" Count="1"/>)"},
                                                      {"playerexpreward", R"(
        <PlayerExpReward>
          <StepReward>
            <Content Level="1" OpenType="Pvp" NeedStageClear="110101"/>
            <Content Level="5" OpenType="DailyMatch"/>
          </StepReward>
          <StepStamina Level="1" MaxStamina="50"/>
        </PlayerExpReward>)"}};

class QuestsAndTitlesTest : public AskFixture {
  protected:
    QuestsAndTitlesTest() : AskFixture(documents) {}

    static std::shared_ptr<QuestInstance> Quest(int32_t classId, QuestState state) {
        return Make<QuestInstance>([=](auto& quest) { quest.ClassId = classId, quest.State = state; });
    }
    // Takes the next request, answers it with the quest as Playing and returns its class id. The
    // answer carries the request's packet id, which ties the two together. Any other kind of
    // request makes the reference cast throw and fails the test.
    int32_t NextQuest() {  // is started
        RequestPacket request = NextRequest();
        int32_t classId = dynamic_cast<RequestQuestStart&>(*request.Data).QuestClassId;
        auto answer = std::make_shared<ResponseQuestStart>();
        answer->Quest = Quest(classId, QuestState::Playing);
        peer.Send({ResultCode::Success, request.PacketId, answer});
        return classId;
    }
};

}  // namespace

TEST_F(QuestsAndTitlesTest, StartsEveryOpenQuestOneAfterAnother) {
    // Without the flag nothing is sent, yet the callback has to run, or a caller waiting for it
    // would hang.
    player->NormalQuestStart(Note("not now"));
    EXPECT_THAT(events, ElementsAre("not now"));
    events.clear();

    player->SetAbleNormalQuestStart(true);
    player->NormalQuestStart(Note("first"));
    // A call made during a running start sends no requests of its own: quests 1 and 4 are asked
    // for once, and both callbacks follow in the order of the calls.
    player->NormalQuestStart(Note("second"));
    EXPECT_EQ(NextQuest(), 1);
    EXPECT_EQ(NextQuest(), 4);
    StepUntilEvents(2);
    EXPECT_THAT(events, ElementsAre("first", "second"));
    EXPECT_FALSE(player->AbleNormalQuestStart);

    // Quest 2 needs quest 1, so there is something to ask for again. A refusal must end the start
    // like a success does: the callback runs and the flag is lowered.
    player->SetQuest(Quest(1, QuestState::Finish));  // opens the next one
    player->SetAbleNormalQuestStart(true);
    player->NormalQuestStart(Note("refused"));
    Refuse(ResultCode::QuestNotOpenCondition);
    StepUntilEvents(3);
    EXPECT_FALSE(player->AbleNormalQuestStart);
}

TEST_F(QuestsAndTitlesTest, EndsTheStartAlsoWhenANewLoginReplacesThePlayer) {
    player->SetAbleNormalQuestStart(true);
    player->NormalQuestStart(Note("end"));
    PlayerInstance record;
    record.Id = 7;
    ClientPlayerInstance next(record);
    next.SetAbleNormalQuestStart(true);
    // The swap comes while the start is under way. Its end must lower the flag of the player that
    // began it, not of whoever is the current player by then.
    SetMyPlayer(&next);
    EXPECT_EQ(NextQuest(), 1);
    StepUntilEvents(1);
    EXPECT_TRUE(next.AbleNormalQuestStart);  // it has not begun yet
    // The local player is about to go out of scope, and the global pointer must not be left
    // pointing at it.
    SetMyPlayer(player.get());
}

TEST_F(QuestsAndTitlesTest, CountsWhatOnlyTheClientSees) {
    player->AddQuestList(Quest(5, QuestState::Playing));
    player->AddQuestList(Quest(6, QuestState::Playing));
    player->AddQuestList(Quest(7, QuestState::Playing));
    // The second ClientOpenHelp goes beyond the Count of 1. Quest 5 must stay at progress 1 and be
    // reported once, not twice.
    for (auto deed : {QuestInfo::QuestType::StageClear, QuestInfo::QuestType::ClientOpenHelp,
                      QuestInfo::QuestType::ClientOpenHelp})
        SceneShortcuts::CountForQuests(deed);
    EXPECT_EQ(player->GuideQuestList.At(5)->State, QuestState::Finish);
    EXPECT_EQ(player->GuideQuestList.At(5)->Progress, 1);
    // Stage clears are not counted by the client, so guide quest 6 does not move although its type
    // was among the deeds.
    EXPECT_EQ(player->GuideQuestList.At(6)->Progress, 0);
    // Quest 7 asks for level 9, but it is already being played, so its progress is reported too.
    for (int32_t told : {5, 7})
        EXPECT_EQ(dynamic_cast<RequestQuestClientProgress&>(*NextRequest().Data).QuestClassId, told);
    EXPECT_FALSE(peer.HasReceived());
}

TEST_F(QuestsAndTitlesTest, TakesOffTitlesThatAreNotEarned) {
    // Slot 2 holds a title whose quest is still being played, slot 4 one whose quest is only at
    // Finish, and slot 5 a class id that has no quest at all.
    player->PlayerTitle = Make<PlayerTitleInstance>(
        [](auto& title) { title.Title2 = 12, title.Title4 = 15, title.Title5 = 99; });
    player->AddQuestList(Quest(12, QuestState::Playing));
    player->AddQuestList(Quest(15, QuestState::Finish));
    EXPECT_EQ(player->GetTitleSlotId(15), 4);
    // Asking for class id 0 finds the first empty slot, which is 1 here because Title1 was not
    // set.
    EXPECT_EQ(player->GetTitleSlotId(0), 1);
    EXPECT_EQ(player->GetTitleSlotClassId(6), 0);
    EXPECT_EQ(player->GetPlayerTitleStatState(15), PlayerTitleStatState::CanOpen);

    player->ProfileTitleRemoveCheck(Note("done"));
    Refuse(ResultCode::StateError);  // the next one goes on
    RequestPacket second = NextRequest();
    EXPECT_EQ(dynamic_cast<RequestPlayerTitleChange&>(*second.Data).SlotId, 4);
    auto answer = std::make_shared<ResponsePlayerTitleChange>();
    // The record in the answer replaces the worn titles as a whole. Only Title2 is set in it, so
    // 15 is gone from slot 4.
    answer->PlayerTitle = Make<PlayerTitleInstance>([](auto& title) { title.Title2 = 12; });
    peer.Send({ResultCode::Success, second.PacketId, answer});
    StepUntilEvents(1);
    EXPECT_FALSE(player->IsEquippedPlayerTitle(15));
}

TEST_F(QuestsAndTitlesTest, OpensContentsByLevelAndStage) {
    // The level alone is enough for the first question; the second also wants stage 110101
    // cleared.
    EXPECT_TRUE(player->IsOpenContentLevel(OpenContentType::Pvp));
    EXPECT_FALSE(player->IsOpenedContent(OpenContentType::Pvp));
    player->AddStageClearList(
        Make<StageClearInstance>([](auto& clear) { clear.Set(110101, StageClearInstance::Star::Star_1); }));
    EXPECT_TRUE(player->IsOpenedContent(OpenContentType::Pvp));
    EXPECT_FALSE(player->IsOpenedContent(OpenContentType::DailyMatch));
    EXPECT_FALSE(player->IsOpenedContent(OpenContentType::Tournament));  // no level opens it

    player->InitLocalSceneUnlockBool();
    EXPECT_FALSE(player->IsUnlockEffectShow(SceneType::LobbyGame, OpenContentType::Pvp));
    player->SetUnlock(SceneType::LobbyGame, OpenContentType::Pvp);
    player->SetUnlock(SceneType::LobbyHome, OpenContentType::Pvp);  // shows nowhere
    // Reading the settings anew proves that the unlock was stored and not merely remembered.
    // LobbyHome stored nothing, hence the single setting at the end.
    player->InitLocalSceneUnlockBool();                             // the next login
    EXPECT_TRUE(player->IsUnlockEffectShow(SceneType::LobbyGame, OpenContentType::Pvp));
    EXPECT_EQ(PlayerFixture::host.Settings.size(), 1u);
}

TEST_F(QuestsAndTitlesTest, FetchesTheLogOfDrawsAgainAfterADraw) {
    // Each round fetches once, is answered from memory once, and then draws, which makes the log
    // stale. Four calls in two rounds therefore reach the web server twice.
    for (int draw = 0; draw < 2; draw++) {
        web.Will(WebResponseLogGachaGet());
        player->RefreshGachaLogList(Note<bool>("fetched"));
        StepUntilEvents(events.size() + 1);
        player->RefreshGachaLogList(Note<bool>("known"));
        Ask(RequestGachaBuy(), Note("drawn"));
        Answer(std::make_shared<ResponseGachaBuy>());
        StepUntilEvents(events.size() + 1);
    }
    EXPECT_EQ(web.Received().size(), 2u);
}
