// Cuts the line on each screen of the lobby. Once it is back, the screen shows what it showed before, or the
// game has said that it leads elsewhere. With LOST_LINE_POPUPS=1 the same on each popup, by hand: it takes
// long.
#include "DamagedLine.h"
#include "Game.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "lobby/shell/LobbyManager.h"
#include "net/NetworkManager.h"
#include "program/GameProgram.h"
#include "tools/Explorer.h"
#include "tools/ScreenEntries.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// How much the game knows of its player. Much of it is fetched by one screen and shown by others.
std::map<std::string, size_t> CountKnown() {
    const ClientPlayerInstance& player = *MyPlayer();
    std::map<std::string, size_t> known;
// The key is the list's own name, so a failed comparison can say which list has shrunk.
#define COUNT(list) known[#list] = player.list.size()
    COUNT(ActEventList), COUNT(ActEventScheduleList), COUNT(ActEventStageClearList);
    COUNT(AttendanceEventList), COUNT(AttendanceEventScheduleList), COUNT(AttendanceTimeRewardScheduleList);
    COUNT(BundlePackageList), COUNT(BundlePackageScheduleList), COUNT(CharmList), COUNT(ChatBlockUserIdList);
    COUNT(ClanInviteList), COUNT(ClanJoinRequestList), COUNT(CoachList), COUNT(CoolTimeRewardList);
    COUNT(DeckList);
    // These lists are counted only for a player who is in a clan.
    if (player.PlayerClan) {
        COUNT(ClanBuffList), COUNT(ClanBuffSlotList), COUNT(ClanDonationList), COUNT(ClanMemberBuffList);
        COUNT(ClanMemberBuffSlotList), COUNT(ClanMemberHelpRequestList), COUNT(ClanMemberList);
        COUNT(ClanMemberMyHelpRecordList), COUNT(ClanQuestList);
    }
    COUNT(DropEventScheduleList), COUNT(EmoticonList), COUNT(EquipmentList), COUNT(EventBuffConditionList);
    COUNT(EventStageClearList), COUNT(EventStageScheduleList), COUNT(FriendGetRequestList), COUNT(FriendList);
    COUNT(FriendRequestList), COUNT(GachaLogList), COUNT(GachaScheduleList), COUNT(GoodMakeScheduleList);
    COUNT(GuideQuestList), COUNT(MailList), COUNT(MailLogList), COUNT(MasterSkillPieceList);
    COUNT(MiniGachaGameScheduleList), COUNT(MyRoomInventoryList), COUNT(MyRoomList), COUNT(MyRoomObjectList);
    COUNT(OverrideConstList), COUNT(PackageList), COUNT(PackagePopupList), COUNT(PackageScheduleList);
    COUNT(PieceRecycleList), COUNT(PlayerGachaBillingList), COUNT(PlayerGachaList), COUNT(PlayerGoodMakeList);
    COUNT(PlayerTitleItemList), COUNT(QuestMissionEventClearList), COUNT(QuestMissionEventScheduleList);
    COUNT(RealPvpHotTimeScheduleList), COUNT(SkillPieceList), COUNT(StackItemList), COUNT(StageClearList);
    COUNT(StepPackageList), COUNT(StoreBuyLimitList), COUNT(StoreEventScheduleList), COUNT(TimeBoxSlotList);
    COUNT(TitleQuestList), COUNT(UnitList), COUNT(VyrBattleSchoolStats);
#undef COUNT
    return known;
}

// Each store is a screen of its own.
std::vector<ScreenEntry> EntriesToCut(SceneType screen) {
    // Other screens bring their own entries. The special store gets one for each kind of store
    // except None and Daily, each opening the same scene with a different argument.
    if (screen != SceneType::LobbyStoreSpecial) return EntriesOf(screen);
    std::vector<ScreenEntry> stores;
    for (ModeStoreType store : EnumMembers<ModeStoreType>()) {
        if (store == ModeStoreType::None || store == ModeStoreType::Daily) continue;
        // The lambda runs long after the loop has moved on, so it keeps its own copy of the store
        // type.
        stores.push_back({EnumName(store), [=] {
                              SceneLobbyStoreSpecialArg arg{.InitModeType = store};
                              LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial, arg);
                          }});
    }
    return stores;
}

class LostLineTest : public GameTest, public testing::WithParamInterface<int> {
  protected:
    using Picture = std::multimap<std::string, std::string>;  // what is drawn, by its place

    // Collects each text drawn at this moment under the path of what draws it. One path can draw
    // several texts, hence the multimap.
    Picture Look() const {
        Picture picture;
        // A part is left out when any of the names occurs anywhere in its path, so a name covers
        // all that lies beneath it as well. Parts without text are not compared at all.
        for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) {
            // Banners take turns, scores, times, stamina and work go on, stories play, and people talk.
            bool isMoving = std::ranges::any_of(
                std::array{"/slide/", "ScoreLabel", "TimeLabel", "staminaLabel", "OperatorObj", "friendState",
                           "PopupStageReady/costObj", "PopupTrainingReward/player",
                           "PopupClanBuffStudyingHelp", "PopupMyRoomDeploy/objectList", "DialogueManager",
                           "PopupChat/", "chatButton/Badge"},
                [&](const char* name) { return part.Subject.find(name) != std::string::npos; });
            if (!part.Text.empty() && !isMoving) picture.emplace(part.Subject, part.Text);
        }
        return picture;
    }
    // All but what changes by itself.
    Picture LookFor(float seconds) {
        // Each later look is compared with the first. A place where they differ even once counts
        // as moving, and all its texts are dropped: a clock that goes from 0:05 to 0:04 leaves
        // nothing behind.
        Picture first = Look(), still;
        std::set<std::string> moving;
        for (float time = 0; time < seconds; time += LongFrame) {
            engine->Frame(LongFrame);
            Picture now = Look();
            std::vector<std::pair<std::string, std::string>> changes;
            std::ranges::set_symmetric_difference(first, now, std::back_inserter(changes));
            for (const auto& [place, text] : changes) moving.insert(place);
        }
        std::erase_if(first, [&](const auto& part) { return moving.contains(part.first); });
        // merge takes the nodes out of the local set, so it has to come after the filter that
        // still reads them. The shared set gathers the moving places of the looks before and after
        // the cut.
        _moving.merge(moving);
        return first;
    }

    // Looks at the screen, closes the connection from the server's side, waits for the game to
    // recover or to put up a message, and looks again. Both looks last three seconds, so that what
    // moves by itself can be told from what was lost.
    void CutAndCompare(const std::string& place) {
        SCOPED_TRACE(place);
        constexpr float Calm = 3;
        _moving.clear();
        _isLeaving = false;
        Picture before = LookFor(Calm);
        PopupGroup& messages = *FrontUiManager::GetInstance()->messages;
        if (messages.Top()) return;  // it would hide the next one
        NetworkManager& net = *NetworkManager::GetInstance();
        // A new line is recognised by another id. The id and the counts are read before the cut,
        // as afterwards there is nothing left to compare with.
        uint32_t line = net.ConnectionId();
        std::map<std::string, size_t> known = CountKnown();
        server->FindPeer(GameManager::MyPlayerId())->Close();
        // A new connection alone is not enough: the player's data is complete only after the
        // login. A message ends the wait too, because then the game may not come back to this
        // screen.
        Until(
            [&] { return messages.Top() || (net.ConnectionId() != line && SignManager::IsLoginComplete()); },
            0.02f);
        if (messages.Top()) {  // it leads elsewhere
            _isLeaving = true;
            // Only the screens listed in _leaving may end this way. For any other the texts of the
            // message are printed with the failure.
            EXPECT_TRUE(_leaving.contains(GameManager::CurrentScene())) << TextsOfMessage();
            return;
        }
        Explorer::Settle();
        // More may be known than before, but not less: a list that some other screen had fetched
        // must not be empty after the new login.
        for (const auto& [list, count] : CountKnown()) EXPECT_GE(count, known[list]) << list;
        Picture after = LookFor(Calm);
        // A place that moved during either look is dropped from both. Otherwise one that stood
        // still at first and moved later would be reported as lost.
        for (Picture* picture : {&before, &after})
            std::erase_if(*picture, [&](const auto& part) { return _moving.contains(part.first); });
        // A text that has changed in its place turns up twice, the old one as lost and the other
        // as new.
        std::vector<std::pair<std::string, std::string>> lost, added;
        std::ranges::set_difference(before, after, std::back_inserter(lost));
        std::ranges::set_difference(after, before, std::back_inserter(added));
        for (const auto& [path, text] : lost) ADD_FAILURE() << "lost: " << path << " \"" << text << "\"";
        for (const auto& [path, text] : added) ADD_FAILURE() << "new: " << path << " \"" << text << "\"";
    }
    static std::string TextsOfMessage() {
        std::string all;
        for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) {
            // The first letter is left out so that paths with "Message" and with "message" both
            // match.
            if (part.Subject.find("essage") != std::string::npos) all += part.Text + "\n";
        }
        return all;
    }

    bool IsLeaving() const { return _isLeaving; }

  private:
    // Set when the cut ended in a message. The test reads it to stop exploring and to start the
    // game afresh.
    bool _isLeaving = false;
    std::set<std::string> _moving;
    // Screens that are allowed to end in a message and not come back as they were.
    const std::set<SceneType> _leaving{SceneType::LobbySquad,          SceneType::LobbyGameDailyStage,
                                       SceneType::LobbyGameTournament, SceneType::LobbyRealtimePvp,
                                       SceneType::LobbyOnAir,          SceneType::LobbyOnAirPreview,
                                       SceneType::LobbyGameWorld};
};

// The screens are divided among this many runs of the same test, each with its own number as the
// parameter.
constexpr int Parts = 4;

TEST_P(LostLineTest, LeavesEachScreenAsItWas) {
    SignInTester(*server, true);
    GoToTitle();
    int number = 0;
    for (SceneType screen : EnumMembers<SceneType>()) {
        if (screen <= SceneType::Lobby || !SceneFlow::IsLobbyScene(screen) ||
            !Scenes::IsDefined(EnumName(screen)))
            continue;
        // LOST_LINE_SCREEN limits the run to the screen of that name, and without it all are
        // taken.
        if (const char* only = getenv("LOST_LINE_SCREEN"); only && EnumName(screen) != only) continue;
        for (const ScreenEntry& entry : EntriesToCut(screen)) {
            // Each run counts the same entries in the same order and takes every fourth: run 1
            // takes entries 1, 5, 9 and so on. An entry that has only a popup is skipped before
            // the count goes up, so it takes up no number.
            if (entry.HasOnlyPopup || number++ % Parts != GetParam()) continue;
            // Called for the screen and for what is found on it. Without LOST_LINE_POPUPS the
            // answer is true after the first cut, which ends the exploring there; with it the
            // exploring goes on until the game leaves the screen.
            Explorer explorer([&](const std::string& popup) {
                CutAndCompare(EnumName(screen) + " " + entry.Name + " " + popup);
                return !getenv("LOST_LINE_POPUPS") || IsLeaving();
            });
            explorer.Explore(screen, entry);
            // After such a message the game is no longer in a state the next entry could start
            // from, so it is restarted and brought back to the title.
            if (IsLeaving()) {
                GameManager::RestartGame();
                engine->Frame(LongFrame);
                GoToTitle();
            }
        }
    }
}
// The server's word that the player is in his room now is lost on its way.
class LostWordTest : public GameTest {};

TEST_F(LostWordTest, EndsInANewLine) {
    GoToLobby();
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyRealtimePvp);
    Until([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
    NetworkManager& net = *NetworkManager::GetInstance();
    uint32_t line = net.ConnectionId();
    // No request is sent. The loading cover stays up with nothing to end it, and that alone must
    // in time make the game give up the line and take a new one.
    FrontUiManager::ShowLoading();
    Until([&] { return net.ConnectionId() != line; }, LongFrame);
    Until([] { return FrontUiManager::GetInstance()->messages->Top(); });
    // The message could not be answered if the cover were still active above it.
    EXPECT_FALSE(FrontUiManager::GetInstance()->loading->IsActive());
}

// Whichever byte of the server's word that the player is in his room now is another one: he gets there, reads
// why not, or has a new line.
TEST_F(LostWordTest, EndsWhenItIsDamaged) {
    const std::string root = "LobbyRealtimePvpManager/rootObj/",
                      friendship = root + "realtimePvpMain/friendshipButton",
                      create = root + "realtimePvpFriendship/makeButton", ok = "PopupMessage/okButton";
    DamagedLine line(server);
    GoToLobby();
    NetworkManager& net = *NetworkManager::GetInstance();
    const Object* loading = FrontUiManager::GetInstance()->loading->GetObject();
    for (size_t place : {0, 1, 4, 8, 12, 16, 20}) {
        SCOPED_TRACE(place);
        // A pass may end in a room, at a message or on a new line. Going home first gives each of
        // them a newly opened screen to start from.
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyRealtimePvp));
        Until([&] { return CanTap(friendship); });
        Tap(friendship);
        Until([&] { return CanTap(create); });
        // The id is read and the damage ordered only now, right before the tap, so that the
        // traffic of getting here is neither damaged nor mistaken for a new line.
        uint32_t lastLine = net.ConnectionId();
        line.Damage(place);
        double begin = Clock::RealTime();
        Tap(create);
        Until([&] { return line.HasDamaged(); });
        // The three ways out: the room is reached, a message can be closed, or the line has been
        // replaced.
        Until(
            [&] { return IsCurrent(SceneType::LobbySquad) || CanTap(ok) || net.ConnectionId() != lastLine; },
            LongFrame);
        EXPECT_LT(Clock::RealTime() - begin, 60);
        // On a new line the login may still be running, so the pass waits for it and for the
        // loading cover to go, unless a message comes first.
        Until([&] { return CanTap(ok) || (SignManager::IsLoginComplete() && !loading->IsActive()); });
        if (!CanTap(ok)) continue;
        Tap(ok);
        Frames(100);
        // Closing the message can lead back to the start. The next pass needs the lobby, so the
        // game is entered again from there.
        if (GameManager::CurrentScene() != SceneType::Start) continue;
        Until([] { return CanTap("StartManager/startButton"); });
        Tap("StartManager/startButton");
        WaitForHome();
    }
}

// Range leaves out its end, so the parameters are 0 to 3, matching the remainders of the division
// by Parts.
INSTANTIATE_TEST_SUITE_P(Lobby, LostLineTest, testing::Range(0, Parts));

}  // namespace
}  // namespace vyr
