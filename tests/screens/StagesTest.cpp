/*
 * Walks through the screens between the lobby and a match by simulated touches: modes, map,
 * stages, events and the squad before the start. The helpers of the fixture form a chain,
 * OpenStory, OpenReady, OpenSquad and StartMatch, and each one needs the screen that the one
 * before has opened. Waits often come in pairs: Until for a state and then Frames for the movement
 * that follows it. Where a test needs special data, it changes the client's records, the account
 * on the server or the shared tables before it opens the screen concerned.
 */
#include <set>

#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Painter.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/game/PopupDropEvent.h"
#include "lobby/game/WorldEntrance.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/stage/PopupAutoRepeatResult.h"
#include "lobby/stage/PopupStageReady.h"
#include "lobby/stage/StageRewards.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The tester has cleared the first 60 stages: 110307 is open and was never won in the hard acts.
class StagesTest : public GameTest {
  protected:
    // Needs the number of a card behind it. It is a plain character pointer, so a literal can be
    // added only after one side has been made a std::string.
    static constexpr const char* Stages =
        "LobbyGameStoryManager/rootObj/stageRowObj/stageRow/stageObjGrid/_stageObjPref";

    // Without an argument the screen chooses the stage by itself, and NextStage then finds it.
    void OpenStory(SceneLobbyGameStoryArg arg = {}) {
        GoToLobby();
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGameStory, arg);
        Until([] { return IsCurrent(SceneType::LobbyGameStory); });
        Frames(150);  // the cover has gone
    }
    // The one that the screen has chosen: it is marked as the next.
    std::string NextStage() const {
        // Only the cards with the numbers 0 to 11 are looked at. Exactly the marked one is wanted,
        // so the first hit ends the search.
        for (int i = 0; i < 12; i++) {
            std::string stage = Stages + std::to_string(i);
            if (IsShown(stage + "/nextSprite")) return stage;
        }
        // Empty when no card is marked. OpenReady would then look for a button without a card
        // before it.
        return {};
    }
    void OpenReady() {
        Tap(NextStage() + "/cardButton");
        Until([] { return IsShown("PopupStageReady/startButton"); });
        Frames(60);
    }
    // Expects the popup of OpenReady. The hurdle can be set only at the end, since it is read from
    // the argument of the squad scene, which has to be the current one by then.
    void OpenSquad() {
        Tap("PopupStageReady/startButton");
        Until([] { return IsCurrent(SceneType::LobbySquad); });
        Frames(300);
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(100);
        SetHurdle(0);  // no warning
    }
    static void SetHurdle(int32_t power) {
        // The argument points to a constant stage, and the cast writes into that very object.
        // Whoever reads the same stage afterwards sees the changed power, so the value isn't
        // limited to this screen.
        auto* stage = const_cast<StageInfo*>(GetSceneArg<SceneLobbySquadArg>()->StageInfoData);
        stage->HurdleAttack = stage->HurdleDefence = power;
    }
    // Doesn't wait for anything, because the tests expect different answers: the loading screen, a
    // message, or only a short hint.
    void StartMatch() { Tap("LobbySquadManager/rootObj/squadObj/start/startButton"); }
};

TEST_F(StagesTest, TheWayFromHomeLeadsOverTheModesAndTheMapToTheStagesAndBack) {
    GoToLobby();
    LobbyManager::GetInstance()->GoToLobbyGame();
    // While the screen is locked it takes no touches, so that it is the current one isn't enough.
    Until([] { return IsCurrent(SceneType::LobbyGame) && !FrontUiManager::IsScreenLocked(); });
    Frames(150);
    Tap("LobbyGameManager/rootObj/modeRow/btns0/button");
    Until([] { return IsCurrent(SceneType::LobbyGameWorld); });
    Frames(150);
    // All of the first season is won, so the second one shows first.
    EXPECT_FALSE(IsShown("LobbyGameWorldManager/rootObj/scroll/actObjGrid/_actObjPref1"));
    // The first season has to be chosen by its tab before its acts can be touched.
    Tap("LobbyGameWorldManager/rootObj/tabs/tabPattern0");
    Frames(150);
    const std::string acts = "LobbyGameWorldManager/rootObj/scroll/actObjGrid/_actObjPref";
    Tap(acts + "0/cardButton");  // chooses it
    EXPECT_TRUE(IsShown(acts + "0/selectSprite"));
    Tap(acts + "0/cardButton");  // enters it
    Until([] { return IsCurrent(SceneType::LobbyGameStory); });
    EXPECT_EQ(TextOf("LobbyGameStoryManager/rootObj/actNameLabel"), "The First Whistle");
    Frames(150);
    // The way back in the reverse order of the way in, with one tap for each screen. A skipped or
    // repeated screen would make the wait fail.
    for (SceneType scene : {SceneType::LobbyGameWorld, SceneType::LobbyGame, SceneType::LobbyHome}) {
        Tap("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton");
        Until([scene] { return IsCurrent(scene); });
        Frames(150);
    }
}

TEST_F(StagesTest, TheMapLeadsToTheEventAndToTheDayDungeons) {
    using World = SceneLobbyGameWorldArg;
    struct Case {
        // The entrance can hold the data of an event or of the day dungeons. Its type is taken
        // from the argument itself, so that the table below follows when it changes.
        decltype(World::EntranceData) Entrance;
        std::string Title;
        SceneType Next;
    };
    GoToLobby();
    for (const Case& each : {Case{World::EventData(), "Event", SceneType::LobbyGameEvent},
                             Case{World::DayDungeon(), "Special Training", SceneType::LobbyGameDayDungeon}}) {
        // Both cases run through the same lines, and this names the one that failed.
        SCOPED_TRACE(each.Title);
        World world;
        world.EntranceData = each.Entrance;
        // Replaces the scene instead of adding to it, since the second round starts from the
        // screen to which the first one led.
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameWorld, world);
        Until([] { return IsCurrent(SceneType::LobbyGameWorld); });
        Frames(150);
        EXPECT_EQ(TextOf("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backMainLabel"), each.Title);
        Tap("LobbyGameWorldManager/rootObj/nextBtn");
        Until([&] { return IsCurrent(each.Next); });
        Frames(150);
    }
}

TEST_F(StagesTest, ADayDungeonSellsMoreTriesAndLeadsIntoItsMatch) {
    GoToLobby();
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGameDayDungeon, SceneLobbyGameDayDungeon{1});
    Until([] { return IsCurrent(SceneType::LobbyGameDayDungeon); });
    Frames(150);
    const std::string screen = "LobbyGameDayDungeonManager/rootObj/";
    EXPECT_EQ(TextOf(screen + "tryCountLabel"), "Tries Left 3/3");
    Tap(screen + "addTryCountButton");
    Until([] { return IsShown("PopupBuyTryCountConfirm/buyButton"); });
    Frames(60);
    // Chooses two tries at once. From 3 of 3 the count then rises to 5 of 3, so bought tries may
    // go beyond the daily number.
    Tap("PopupBuyTryCountConfirm/countChooser/countButtons2");
    EXPECT_EQ(TextOf("PopupBuyTryCountConfirm/price/countLabel"), "30");  // the second one costs more
    Tap("PopupBuyTryCountConfirm/buyButton");
    Until([&] { return TextOf(screen + "tryCountLabel") == "Tries Left 5/3"; });
    // The count may change while the popup is still closing, and a card behind it can't be touched
    // until then.
    Until([] { return !PopupManager::IsShowPopup(); });
    Tap(screen + "stageRow/stageObjGrid/_stageObjPref0/cardButton");
    Until([] { return IsShown("PopupStageReady/startButton"); });
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 1");
}

TEST_F(StagesTest, AGoodThatDropsMoreOftenTellsForHowLong) {
    GoToLobby();
    auto event = std::make_shared<DropEventScheduleInstance>();
    event->Id = 77;
    event->Mode = DropEventScheduleInstance::ModeType::Stage;
    // The event began a day ago and ends in a day, measured by the server's time, so it stays open
    // however long the test takes.
    event->StartDate = GameManager::ServerTime().AddDays(-1);
    event->EndDate = GameManager::ServerTime().AddDays(1);
    auto bonus = std::make_shared<DropEventScheduleInstance::DropBonus>();
    bonus->RewardType = GoodType::Property;
    bonus->RewardValue = static_cast<int32_t>(PropertyType::Gold);
    // Shown to the player as a factor: 50 percent more is 1 + 50 / 100, which gives the x1.5
    // expected below.
    bonus->BonusPercent = 50;
    event->DropBonusList = {bonus};
    // Entered before the screen opens, because its icons are made from this list. Only the client
    // gets the event, which is enough for what is shown.
    MyPlayer()->DropEventScheduleList.Set(event->Id, event);

    LobbyManager::GetInstance()->GoToLobbyGame();
    Until([] { return IsCurrent(SceneType::LobbyGame) && !FrontUiManager::IsScreenLocked(); });
    Frames(150);
    Object* icons = Scenes::FindObject("LobbyGameManager/rootObj/modeRow/btns0/dropEventIconGrid");
    // The next line takes the first child without asking, so a missing icon has to end the test
    // here.
    ASSERT_FALSE(icons->Children().empty());
    Tap(*icons->Children()[0]->GetComponent<TouchBox>());
    Until([] { return IsShown("PopupDropEvent/scrollView/objGrid/_objPref0/nameLabel"); });
    EXPECT_EQ(TextOf("PopupDropEvent/titleLabel"), "Story Mode Bonus");
    EXPECT_EQ(TextOf("PopupDropEvent/scrollView/objGrid/_objPref0/bonusPercentLabel"), "x1.5 UP");
    // Only the beginning is compared, since the time that is left runs on while the test does.
    EXPECT_TRUE(TextOf("PopupDropEvent/remainTimeLabel").starts_with("Time Left : "));
}

// The plain way through all four helpers. It ends at the loading screen; the match itself isn't
// played here.
TEST_F(StagesTest, TheNextStageLeadsIntoItsMatch) {
    OpenStory();
    OpenReady();
    OpenSquad();
    StartMatch();
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
}

TEST_F(StagesTest, ARefusedEntryLeavesTheSquadUsable) {
    OpenStory();
    OpenReady();
    OpenSquad();
    // Set as late as possible and good for one request. The second start therefore gets through.
    server->RefuseNext(PacketType::StageEnter, ResultCode::StageNotFound);
    StartMatch();
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(60);
    Tap("PopupMessage/okButton");
    Frames(100);
    // Starting locks the screen until the server answers. A refusal has to open it again, or the
    // second start below would have no effect.
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    StartMatch();
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
}

TEST_F(StagesTest, ASwipeLeadsToTheStageBesideItWhichThenIsChosen) {
    OpenStory({.InitStageClassId = 110203});
    // Cards are counted from 0 and stages from 1, so card 2 is stage 2-3.
    Tap(Stages + std::string("2/cardButton"));
    Until([] { return IsShown("PopupStageReady/startButton"); });
    Frames(60);
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 2-3");
    // Distances are given for a height of 1080 and scaled to the window. At a height of 540 the
    // factor is 0.5, and a swipe of 300 becomes 150 pixels.
    const float unit = float(options.Height) / 1080;  // of the interface
    // A swipe to the left leads to the following stage. The 300 units are enough and the 150 below
    // are not, so the limit lies between them.
    Drag("PopupStageReady/swipeArea", {-300 * unit, 0});
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 2-4");
    Drag("PopupStageReady/swipeArea", {-150 * unit, 0});  // too short
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 2-4");
    Tap("PopupStageReady/closeButton");
    Frames(100);
    // Card 3 is stage 2-4, the one that was swiped to and not the one that was opened.
    EXPECT_TRUE(IsShown(Stages + std::string("3/unitObj/_leader")));
}

TEST_F(StagesTest, SkippedMatchesCostTicketsAndStaminaAndShowWhatTheyBring) {
    OpenStory({.InitStageClassId = 110203});
    Tap(Stages + std::string("2/cardButton"));
    Until([] { return IsShown("PopupStageReady/startButton"); });
    Frames(60);
    // Asks for the number anew with each call, so the same expression serves before and after the
    // skip.
    auto tickets = [] { return MyPlayer()->Property->GetProperty(PropertyType::SkipTicket); };
    int32_t before = tickets(), exp = MyPlayer()->TotalExp;
    Tap("PopupStageReady/skipTicketButton");
    Until([] { return IsShown("PopupStageSkipTicket/okButton"); });
    Frames(60);
    // Two matches are skipped. The two tickets and the three named rows below depend on this
    // choice.
    Tap("PopupStageSkipTicket/countChooser/countButtons2");
    Tap("PopupStageSkipTicket/okButton");
    Until([] { return IsShown("PopupStageSkipTicketResult"); }, LongFrame);
    // A few frames, so that the result has begun to unfold when it is switched off. It has to come
    // to its end all the same and show its button.
    engine->Frames(3, LongFrame);
    Object& result = *Scenes::FindObject("PopupStageSkipTicketResult");
    result.Off();  // as another screen does that covers it
    result.On();
    Until([] { return IsShown("PopupStageSkipTicketResult/okButton"); }, LongFrame);
    EXPECT_EQ(tickets(), before - 2);
    EXPECT_GT(MyPlayer()->TotalExp, exp);
    const std::string rows = "PopupStageSkipTicketResult/scrollView/objGrid/_objPref";
    int named = 0;  // what has no room in a row goes on in one without a name
    // Rows that aren't there and rows without a name are left out, which leaves one for each match
    // and one for the sum: 2 + 1 = 3.
    for (int row = 0; row < 10; row++) {
        std::string name = rows + std::to_string(row) + "/nameLabel";
        if (IsShown(name) && !TextOf(name).empty()) named++;
    }
    EXPECT_EQ(named, 3) << "two matches, and all together";
    Tap("PopupStageSkipTicketResult/okButton");
    Frames(100);
    EXPECT_TRUE(IsShown("PopupStageReady/startButton"));
}

TEST_F(StagesTest, WhatAMatchHasOpenedIsShownOnceAndTheScreenIsFreeAgain) {
    OpenStory({.InitStageClassId = 110203, .OpenStageClassId = 110201, .OpenHiddenStageClassId = 110211});
    // Locked while the opened stages are presented. Both are given here, a normal and a hidden
    // one, and the lock may end only after them.
    EXPECT_TRUE(FrontUiManager::IsScreenLocked());
    Until(
        [] {
            return !FrontUiManager::IsScreenLocked() && IsShown(Stages + std::string("2/unitObj/_leader"));
        },
        LongFrame);
    // The id is taken out of the argument once it was shown. Otherwise coming back to this scene
    // would present the same stage again.
    EXPECT_EQ(GetSceneArg<SceneLobbyGameStoryArg>()->OpenStageClassId, 0);
}

TEST_F(StagesTest, TheBannerOfANewActLiesOverItsStages) {
    OpenStory({.OpenStageClassId = 110201});
    Until([] { return IsShown("LobbyGameStoryManager/rootObj/openActObj/nameWidget/nameLabel"); });
    // What comes later in the list lies on top, so the order of two parts tells which one covers
    // the other.
    std::vector<DrawnPart> parts = Engine::Get<Display>().ListDrawn();  // the lowest first
    // Builds a condition for one piece of a path, so that the same search serves for the banner
    // and the stages.
    auto isOf = [](const char* name) {
        return [name](const DrawnPart& part) { return part.Subject.find(name) != std::string::npos; };
    };
    auto banner = std::ranges::find_if(parts, isOf("/openActObj/"));
    ASSERT_NE(banner, parts.end());
    // Some part of the stages must lie below the banner. Without this check the next one would
    // also hold if no stages were drawn at all.
    EXPECT_TRUE(std::any_of(parts.begin(), banner, isOf("/stageObjGrid/")));
    EXPECT_TRUE(std::none_of(banner, parts.end(), isOf("/stageObjGrid/")));
}

TEST_F(StagesTest, AnEventTellsWhoWinsMoreOfItsCoins) {
    GoToLobby();
    auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyGameEvent, SceneLobbyGameEventArg{.Schedule = event, .InitCategoryId = 1});
    Until([] { return IsCurrent(SceneType::LobbyGameEvent); });
    Frames(150);
    const auto& bonus = InfoManager::ActEventInfo()
                            .At(event->ActEventClassId)
                            ->EventCategories.At(1)
                            .UnitBonuses.begin()
                            ->second;
    // Rank of the player's own version of that unit, needed to tell which line has to be marked.
    int32_t rank = MyPlayer()->GetUnitByClassId(bonus.UnitClassId)->Rank();
    Tap("LobbyGameEventManager/rootObj/bonusButton");
    Frames(100);
    const std::string ranks = "PopupActEventBonus/scrollView/objGrid/_objPref0/ranks";
    for (int32_t i = 0; i < bonus.BonusPercents.Count(); i++) {
        std::string line = ranks + std::to_string(i);
        EXPECT_EQ(TextOf(line + "/plusLabel"), "+" + std::to_string(bonus.BonusPercents[i]) + "%");
        EXPECT_EQ(IsShown(line + "/bgSprite"), i + 1 == rank);
    }
}

// Its last place on the court is empty: nobody fills it unasked, and nobody plays like that.
TEST_F(StagesTest, AnIncompleteSquadIsShownAsItIsAndDoesNotPlay) {
    OpenStory();
    DeckType type = GameManager::GetLastDeckType(BattleType::Story);
    // A copy, so that the gap is made before the list gets to know the squad and the saved one
    // isn't changed underneath it.
    auto saved = std::make_shared<DeckInstance>(**MyPlayer()->DeckList.Find(type));
    saved->SetUnit(5, 0);
    MyPlayer()->AddDeckList(saved);
    auto& account = *server->Accounts().Get(MyPlayer()->Id, GameManager::ServerTime());
    // The server gets an instance of its own. If it shared the client's, a change on one side
    // would show up on the other and the two checks below would be one.
    account.Decks.Set(static_cast<uint8_t>(type), std::make_shared<DeckInstance>(*saved));
    OpenReady();
    Frames(60);
    // Opening the popup is what might have filled the place. It must have stayed empty on both
    // sides.
    EXPECT_EQ(account.FindDeck(type)->UnitIds[5], 0u);
    EXPECT_EQ((*MyPlayer()->DeckList.Find(type))->UnitIds[5], 0u);
    OpenSquad();
    auto* squad = static_cast<LobbySquadManager*>(LobbyManager::GetInstance()->GetCurrentLobbyScene());
    // The squad screen works on a deck of its own, so the gap is made there once more, and the
    // start is certain to meet it.
    squad->TempDeck->SetUnit(5, 0);
    StartMatch();
    // The answer is a short hint that goes away by itself and needs no button, so afterwards the
    // screen is simply still there.
    Until([] { return IsShown("FrontUiManager/toast/ground"); });
    Frames(60);
    EXPECT_TRUE(IsCurrent(SceneType::LobbySquad));
}

TEST_F(StagesTest, ASquadThatIsFarTooWeakIsWarned) {
    OpenStory();
    OpenReady();
    OpenSquad();
    // Has to come after OpenSquad, which sets the hurdle to 0 to keep this very warning away from
    // the other tests.
    SetHurdle(1'000'000);
    StartMatch();
    Until([] { return IsShown("PopupMessage/okButton"); });
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), LanguageManager::GetText(LanguageKey::WarningLowDeckPower));
}

// ---- what the tables or the time may do to these screens ----

TEST_F(StagesTest, AnActWithoutAHiddenStageHasNoSlotForOne) {
    const std::string screen = "LobbyGameStoryManager/rootObj/";
    OpenStory({.InitActClassId = 2101});
    // Asserted first: in a different act the missing slot would say nothing.
    ASSERT_EQ(TextOf(screen + "actNameLabel"), "The Second Spring");
    EXPECT_FALSE(IsShown(screen + "stageRowObj/stageHiddenObj"));
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameStory,
                                                  SceneLobbyGameStoryArg{.InitActClassId = 1201});
    // The scene was already of this type before the change, so its type can't tell when the new
    // act is there. The name can.
    Until([&] { return TextOf(screen + "actNameLabel") == "The First Whistle"; });
    EXPECT_TRUE(IsShown(screen + "stageRowObj/stageHiddenObj"));
}

TEST_F(StagesTest, AnOpenedStageThatIsNotShownDoesNotStopTheEntry) {
    constexpr int32_t Practice = 110101;  // nobody sees it after the tutorial
    OpenStory({.InitStageClassId = 110203, .OpenStageClassId = Practice});
    // The presentation has no card to work with here. What matters is that it ends and gives the
    // screen free.
    Until([] { return !FrontUiManager::IsScreenLocked(); });
    EXPECT_TRUE(IsShown(Stages + std::string("2/unitObj/_leader")));
}

TEST_F(StagesTest, AnEventThatEndsOnTheWayToItLeadsBack) {
    GoToLobby();
    // Ends all events while the screen behind still counts on one, as if the time had run out on
    // the way.
    for (const auto& [id, schedule] : MyPlayer()->ActEventScheduleList)
        schedule->EndDate = GameManager::ServerTime().AddDays(-1);
    SceneLobbyGameWorldArg world;
    world.EntranceData = SceneLobbyGameWorldArg::EventData();
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameWorld, world);
    // The map finds nothing open to show and goes to the modes by itself, without a touch.
    Until([] { return IsCurrent(SceneType::LobbyGame); });
    EXPECT_EQ(TextOf("LobbyGameManager/rootObj/modeRow/slideEventBtn/objList0/remainTimeLabel"), "Not Open");
}

// A category of an event may have fewer difficulties than the one before.
TEST_F(StagesTest, AnotherCategoryBeginsWithItsOwnLastDifficulty) {
    GoToLobby();
    int32_t event = MyPlayer()->GetActEventSchedule(InfoManager::Now())->ActEventClassId;
    // Writes into the shared table, which stays loaded beyond this map. That is why the category
    // is removed again at the end.
    auto& categories = const_cast<ActEventInfo*>(InfoManager::ActEventInfo().At(event))->EventCategories;
    ActEventInfo::EventCategory easy = categories.begin()->second;
    easy.CategoryId = 77;
    // Made from an existing category but cut down to its first difficulty, so that the one chosen
    // before doesn't exist in it.
    easy.DifficultyGroups = {easy.DifficultyGroups[0]};
    categories.Add(easy.CategoryId, easy);
    std::unique_ptr<WorldEntrance> map = MakeEventWorld(0, Difficulty::Hard, 0);
    ASSERT_EQ(map->CurrentDifficulty(), Difficulty::Hard);
    // Hard was chosen in the full category. The new one has only its first difficulty, so the
    // choice has to fall back to Normal instead of pointing past the end.
    map->ChooseTab(map->SelectedTab() + 1);
    EXPECT_EQ(map->CurrentDifficulty(), Difficulty::Normal);
    // The fallback must lead to a difficulty that has content, not merely to a valid number.
    EXPECT_FALSE(map->Acts().empty());
    categories.Remove(easy.CategoryId);
}

TEST_F(StagesTest, NoStageShowsAGoodTwice) {
    GoToLobby();
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        // Made anew for each stage, since different stages may well give the same good. Kind of
        // star, type, both values and count belong to the key, so the same good in another amount
        // isn't taken for a repetition.
        std::set<std::tuple<int, GoodType, int32_t, int32_t, int32_t>> shown;
        for (const StageReward& reward : RewardsOf(*stage)) {
            // A set refuses an entry that it already has and tells so in second. The id of the
            // stage is printed with a failure.
            EXPECT_TRUE(shown
                            .emplace(int(reward.StarType), reward.Good.Type, reward.Good.TypeValue,
                                     reward.Good.TypeValue2, reward.Good.Count)
                            .second)
                << id;
        }
    }
}

TEST_F(StagesTest, TheResultOfARunShowsNothingOfTheOneBefore) {
    GoToLobby();
    ClientStageAutoRepeatInstance& run = *MyPlayer()->StageAutoRepeat;
    const std::string popup = "PopupAutoRepeatResult/",
                      icon = popup + "scrollView/rewardGrid/CommonItemIcon0";
    auto show = [&] {
        PopupManager::Show<PopupAutoRepeatResult>();
        Frames(100);
    };
    // Starting a run is what has to clear the rewards of the one before. The second start below
    // gets no reward, so an icon there could only be a leftover.
    run.SetAutoRepeat(true);
    run.AddReward({{GoodType::StackItem, 101, 0, 3}});
    show();
    EXPECT_TRUE(IsShown(icon));
    Tap(popup + "okButton");
    Frames(100);
    run.SetAutoRepeat(true);
    // Far beyond the last level. With no next level to count towards, the bar has to be full, at
    // 1, and must not divide by a distance that doesn't exist.
    MyPlayer()->SetTotalExp(INT32_MAX);  // the last level has no next one
    show();
    EXPECT_FALSE(IsShown(icon));
    EXPECT_TRUE(IsShown(popup + "noRewardLabel"));
    EXPECT_EQ(Scenes::FindObject(popup + "playerExpProgress")->GetComponent<ProgressBar>()->Value(), 1);
}

TEST_F(StagesTest, ADropEventThatWasTakenBackIsOver) {
    GoToLobby();
    // No event was entered under this number, as if it had vanished between the touch and the
    // opening. The popup must still open and call it ended.
    PopupManager::Show<PopupDropEvent>(12345);
    Frames(100);
    EXPECT_EQ(TextOf("PopupDropEvent/remainTimeLabel"), LanguageManager::GetText(LanguageKey::End));
}

}  // namespace
}  // namespace vyr
