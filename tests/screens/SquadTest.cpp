// The squad screen, by touches, against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/SquadRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/UnitOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeBattle.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/CoachBuffText.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadUnitIcon.h"
#include "lobby/squad/PopupCustomSquadCoachSelect.h"
#include "lobby/squad/SquadLineup.h"
#include "match/play/BattleEntry.h"
#include "server/match/SquadCheck.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The three path prefixes build on one another, so their order must stay: constants of one file
// are initialised from top to bottom, and Squad and Cell copy the value that Root has at that
// moment.
const std::string Root = "LobbySquadManager/rootObj/";
const std::string Squad = Root + "squadObj/";
// Ends without a number. A test appends the index of the cell that it means, counted from 0.
const std::string Cell = Root + "unitInven/list/dragPanel/LobbySquadUnitIcon";

// The number is also the index into the deck's UnitIds, so Court(2) is touched to change what
// At(2) reads.
std::string Court(int place) { return Squad + "unitObjMains" + std::to_string(place); }

// The constructor already waits in the lobby, and each test opens the squad screen itself, since
// the stage or mode that it is opened for is what differs between them.
class SquadScreen : public GameTest {
  protected:
    SquadScreen() { GoToLobby(); }

    static ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
    // Looked up anew on each call, because tests leave the screen and open it again. It
    // dereferences what it finds, so it may be called only while the squad screen exists.
    static LobbySquadManager& Screen() {
        return *Scenes::FindObject("LobbySquadManager")->GetComponent<LobbySquadManager>();
    }
    // Reads the deck that is being edited, not the saved one. An id of 0 stands for an empty
    // place. Compare it with OnServer and Player().DeckList to see whether a change was saved.
    static uint64_t At(size_t place) { return Screen().TempDeck->UnitIds.Items()[place]; }
    void Open(SceneLobbySquadArg arg = {.InitBattleType = BattleType::Story}) {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad, std::move(arg));
        // The scene may be current before its deck is set, and At() dereferences TempDeck, so both
        // are waited for.
        Until([] { return IsCurrent(SceneType::LobbySquad) && Screen().TempDeck; });
        Frames(300);
        // The help may or may not come up by itself. Left open, it would lie over the screen that
        // the following touches are meant for.
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(300);
    }
    // Fits only where leaving needs no answer. If the screen asks something or a save is refused,
    // home isn't reached and the wait can't end well; such tests call ClickBackBtn and Confirm
    // themselves.
    void GoBack() {
        LobbyManager::GetInstance()->ClickBackBtn();
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
    // Reads the account on the local server, which is a different copy from the one in Player().
    // The result is null while the server has no deck of this type, so a test that isn't sure
    // asserts it first.
    const DeckInstance* OnServer(DeckType type) {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now())->FindDeck(type);
    }
    // Waits for the message rather than expecting it at once, since some messages come only after
    // an answer of the server. The frames before and after the tap let the popup open and close.
    void Confirm() {
        Until([] { return IsShown("PopupMessage/okButton"); });
        Frames(60);
        Tap("PopupMessage/okButton");
        Frames(200);
    }
};

TEST_F(SquadScreen, TwoTapsExchangePlacesAndLeavingSaves) {
    Open();
    // Both ids are kept before the touches, because the exchange overwrites them. With 7 and 9 at
    // the places 0 and 1, At(0) must afterwards be 9 and At(1) must be 7.
    uint64_t server1 = At(0), middle = At(1);
    Tap(Court(0));
    EXPECT_TRUE(IsShown(Root + "selectBtnObj/removeButton"));
    Tap(Court(1));
    EXPECT_EQ(At(0), middle);
    EXPECT_EQ(At(1), server1);
    EXPECT_FALSE(IsShown(Root + "selectBtnObj"));

    // The back key drops a choice first; the arrow leaves at once.
    Tap(Court(2));
    // True means that the key was used up by dropping the choice, which is why the screen is still
    // the current one two lines below.
    EXPECT_TRUE(BackKey::Ask(BackKeyOrder::Lobby));
    EXPECT_EQ(Screen().SelectedUnit(), nullptr);
    EXPECT_TRUE(IsCurrent(SceneType::LobbySquad));
    // Chosen again on purpose: GoBack clicks once and must reach home although a choice is still
    // pending.
    Tap(Court(2));
    GoBack();
    // One place is checked on the server and the other in the client's list, so a save that
    // reached only one of the two would be noticed.
    EXPECT_EQ(OnServer(DeckType::Normal_1)->UnitIds.Items()[0], middle);
    EXPECT_EQ(Player().DeckList.At(DeckType::Normal_1)->UnitIds.Items()[1], server1);
}

// Three gestures start from the same point and differ in timing: moved early and slowly, moved
// early and far, and held still before the move. Only the last may change the squad.
TEST_F(SquadScreen, AHeldPlayerIsCarriedToAnotherPlace) {
    Open();
    uint64_t first = At(0), second = At(1);
    Input& input = Engine::Get<Input>();
    glm::vec2 from = PointOn(*Scenes::FindObject(Court(0))->GetComponent<TouchBox>());
    glm::vec2 to = PointOn(*Scenes::FindObject(Court(1))->GetComponent<TouchBox>());

    // Who moves too far within half a second only turns the figure round.
    input.Press(0, from);
    // Ten steps of 6 pixels make 60 pixels in ten frames. The finger then rests for 120 frames,
    // which would count as a long press had it not moved before.
    for (int step = 1; step <= 10; step++) {
        input.Move(0, from + glm::vec2(step * 6, 0));
        Frames(1);
    }
    Frames(120);
    EXPECT_EQ(Screen().SelectedUnit(), nullptr);
    input.Release(0);
    Frames(5);

    // Who drags him to another place at once is told how it is done.
    input.Press(0, from);
    Frames(2);
    input.Move(0, to);
    Frames(2);
    // The hint belongs to the release. While the finger is still down, nothing is told yet.
    EXPECT_FALSE(IsShown("FrontUiManager/toast/ground"));
    input.Release(0);
    Frames(2);
    EXPECT_TRUE(IsShown("FrontUiManager/toast/ground"));
    EXPECT_EQ(At(0), first);

    input.Press(0, from);
    // The same 120 frames as in the first gesture, but without a move before them, so this time
    // the player is picked up and the mark for it appears.
    Frames(120);
    EXPECT_TRUE(IsShown(Root + "pressSelect"));
    for (int step = 1; step <= 5; step++) {
        // The cast keeps the fraction: the steps are 0.2, 0.4, 0.6, 0.8 and 1. In whole numbers
        // step / 5 would be 0 up to the last step. The last one ends exactly on the target.
        input.Move(0, from + (to - from) * (float(step) / 5));
        Frames(2);
    }
    input.Release(0);
    Frames(5);
    EXPECT_FALSE(IsShown(Root + "pressSelect"));
    EXPECT_EQ(At(0), second);
    EXPECT_EQ(At(1), first);
}

TEST_F(SquadScreen, TheSquadThatIsLeftIsSavedAndTheNextOneCompleted) {
    Open();
    // The third squad must not exist yet, or finding it on the server later would not prove that
    // this screen made it.
    ASSERT_FALSE(OnServer(DeckType::Normal_3));
    uint64_t first = At(0), second = At(1);
    Tap(Court(0));
    Tap(Court(1));
    Tap(Root + "deckView/deckRow/deckPattern2");
    // The deck changes only once the old one has been saved, so the test waits for the type and
    // doesn't read it straight after the tap.
    Until([] { return Screen().TempDeck->DeckType == DeckType::Normal_3; });
    EXPECT_EQ(OnServer(DeckType::Normal_1)->UnitIds.Items()[0], second);
    ASSERT_TRUE(OnServer(DeckType::Normal_3));
    // No id of 0 means that no place was left empty, although nobody was put there by hand.
    EXPECT_EQ(std::ranges::count(OnServer(DeckType::Normal_3)->UnitIds, 0u), 0);

    // Where the save is refused, it stays.
    Tap(Court(0));
    Tap(Court(1));
    // Set before the tap that sends the save. It holds for one request, so the same tap succeeds
    // further down without anything being reset.
    server->RefuseNext(PacketType::DeckEdit, ResultCode::DeckUnitIdError);
    Tap(Root + "deckView/deckRow/deckPattern0");
    Confirm();
    EXPECT_EQ(Screen().TempDeck->DeckType, DeckType::Normal_3);
    Tap(Root + "deckView/deckRow/deckPattern0");
    Until([] { return Screen().TempDeck->DeckType == DeckType::Normal_1; });
    // The first squad comes back as it was saved when it was left, with the exchange of the
    // beginning still in it.
    EXPECT_EQ(At(1), first);
}

TEST_F(SquadScreen, APlayerLeavesAndAutomaticFormationFillsHisPlace) {
    Open();
    // The popup is opened and closed before anything is changed, so that the touches after it also
    // show that the screen can be used again.
    Tap(Squad + "buffConditionButton");
    Frames(200);
    Tap("PopupBuffCondition/closeButton");
    Frames(200);
    Tap(Court(2));
    Tap(Root + "selectBtnObj/removeButton");
    EXPECT_EQ(At(2), 0u);
    Tap(Squad + "autoSettingButton");
    // Only that somebody stands there is checked. Whom the formation picks depends on the players
    // that the account has.
    EXPECT_NE(At(2), 0u);
    Tap(Court(2));
    Tap(Cell + "0");  // where it can't go, the choice ends, too
    EXPECT_EQ(Screen().SelectedUnit(), nullptr);
}

TEST_F(SquadScreen, EqualPlayersStandInTheOrderOfTheirNames) {
    Open();
    // Gives the player whom a cell shows at this moment, or null for a free cell. The cells are
    // reused when the list is filtered, so it is asked again after each change.
    auto unitOf = [](int cell) {
        return Scenes::FindObject(Cell + std::to_string(cell))->GetComponent<LobbySquadUnitIcon>()->Unit;
    };
    int equal = 0;
    // Compares neighbours in the first twelve cells, which gives eleven pairs.
    for (int i = 0; i < 11; i++) {
        auto unit = unitOf(i), next = unitOf(i + 1);
        // Names decide only between players of the same type who are both favourites or both not.
        // Other pairs are ordered by something else and are passed over.
        if (unit->UnitType() != next->UnitType() || unit->IsFavorite != next->IsFavorite) continue;
        equal++;
        EXPECT_LE(UnitOrder::UnitOrderName(*unit->Info), UnitOrder::UnitOrderName(*next->Info));
    }
    // Without one such pair the loop would have checked nothing and the test would pass for no
    // reason.
    EXPECT_GT(equal, 0);

    // Free places fill the window after the last player. Nothing happens there.
    Scenes::FindObject(Root + "unitInven/toolRow/nameSearch/nameInput")->GetComponent<TextInput>()->SetValue("Ajun");
    // The list takes up the new search text over the next frames, not within the call.
    Frames(10);
    EXPECT_TRUE(unitOf(0));
    // The search must leave fewer than eight players, so that the tap below really lands on a free
    // cell; hence an assertion that ends the test.
    ASSERT_FALSE(unitOf(7));
    Tap(Cell + "7");
    EXPECT_EQ(Screen().SelectedUnit(), nullptr);
}

TEST_F(SquadScreen, ARefusedSaveIsToldAndKeepsTheScreen) {
    Open();
    uint64_t first = At(0), second = At(1);
    Tap(Court(0));
    Tap(Court(1));
    // Set only after the exchange, right before the request that it is meant for.
    server->RefuseNext(PacketType::DeckEdit, ResultCode::DeckUnitIdError);
    // GoBack can't be used here: it would wait for a home screen that doesn't come while the save
    // is refused.
    LobbyManager::GetInstance()->ClickBackBtn();
    Confirm();
    EXPECT_TRUE(IsCurrent(SceneType::LobbySquad));
    EXPECT_EQ(At(0), second);  // nothing of what he did is lost
    // The client's own list still has the old order, so it takes over the squad only when the
    // server has accepted it.
    EXPECT_EQ(Player().DeckList.At(DeckType::Normal_1)->UnitIds.Items()[0], first);
    GoBack();
    EXPECT_EQ(Player().DeckList.At(DeckType::Normal_1)->UnitIds.Items()[0], second);
}

TEST_F(SquadScreen, NameSchoolAndCoachAreChangedAndSaved) {
    Open();
    Tap(Root + "deckNameButton");
    Frames(200);
    auto* input = Scenes::FindObject("PopupDeckNameChange/changeNameInput")->GetComponent<TextInput>();
    // Empty, blank, the wide space of East Asian text, and thirteen characters: each must keep the
    // popup open. The wide space shows that it isn't enough to look for plain blanks.
    for (const char* wrong : {"", "   ", "\u3000", "Thirteen char"}) {
        input->SetValue(wrong);
        Tap("PopupDeckNameChange/changeButton");
        Frames(200);
        EXPECT_TRUE(IsShown("PopupDeckNameChange")) << wrong;
    }
    // The colour tag counts, too: eight characters for it and four for the word. With the thirteen
    // refused above, this pins the limit from both sides.
    const std::string name = "[FF0000]Team";  // twelve letters
    input->SetValue(name);
    Tap("PopupDeckNameChange/changeButton");
    Frames(200);
    // The label is compared with the plain form of the name, not with what was typed.
    EXPECT_EQ(TextOf(Root + "deckNameButton/deckNameLabel"), TextChecks::GetPlainName(name));

    Tap(Squad + "schoolObj/schoolChangeButton");
    Frames(200);
    Tap("PopupDeckSchoolSelect/scrollView/grid/objPattern2");
    Tap("PopupDeckSchoolSelect/changeButton");
    Confirm();
    // Changing the school must not reset the name that was given before. It is asked before the
    // coach is touched, so that a failure points to the right step.
    EXPECT_EQ(TextOf(Root + "deckNameButton/deckNameLabel"), TextChecks::GetPlainName(name));
    Tap(Squad + "coachObj/coachChangeButton");
    Frames(200);
    Tap("PopupDeckCoachSelect/scrollView/grid/objPattern1");
    Tap("PopupDeckCoachSelect/changeButton");
    Confirm();
    // Copied because the screen and its deck are gone after GoBack, while the comparison is needed
    // before and after it.
    std::shared_ptr<DeckInstance> formed = SquadRules::MakeCopyDeck(*Screen().TempDeck);
    // The popups change only the deck on the screen. That the server still differs here makes the
    // equality below a proof that leaving saved it.
    EXPECT_FALSE(SquadRules::IsSameDeck(*formed, *OnServer(DeckType::Normal_1), true));
    GoBack();
    EXPECT_TRUE(SquadRules::IsSameDeck(*formed, *OnServer(DeckType::Normal_1), true));
}

// For a plan any coach can be taken, whoever is chosen at the end.
TEST_F(SquadScreen, APlanTakesTheCoachWhoWasChosenLast) {
    // The popup's callback writes here through a reference, so each popup must be closed before
    // the test ends.
    const CoachInfo* taken = nullptr;
    auto open = [&](int32_t coachClassId) {
        PopupManager::Show<PopupCustomSquadCoachSelect>(
            {.coachClassId = coachClassId, .chosen = [&](const CoachInfo& coach) { taken = &coach; }});
        Frames(200);
    };
    auto close = [this] {
        Tap("PopupCustomSquadCoachSelect/closeButton");
        Frames(200);
    };
    // Opened without a coach and closed untouched, it has nobody to report and must not call back.
    open(0);
    close();
    EXPECT_EQ(taken, nullptr);

    // An account without any coach must still be able to choose, which is what sets this popup
    // apart from one that offers only the player's own.
    Player().CoachList.Clear();
    open(0);
    Tap("PopupCustomSquadCoachSelect/coaches/dragPanel/PopupDeckCoachSelectObj1");
    close();
    ASSERT_TRUE(taken);
    // The id is kept because taken is cleared next. Only then does a later value show that the
    // popup called back once more.
    int32_t second = taken->ClassId;
    taken = nullptr;
    open(second);
    EXPECT_EQ(TextOf("PopupCustomSquadCoachSelect/buffLabel"),
              CoachBuffText(*InfoManager::CoachInfos().At(second), 1, 1));
    close();
    // Nothing was touched this time: closing reports the coach that the popup was opened with.
    EXPECT_EQ(taken->ClassId, second);
}

TEST_F(SquadScreen, TheTrainingSquadIsSavedOnlyWhenItsTrainingStarts) {
    Open({.InitBattleType = BattleType::None});
    uint64_t first = At(0);
    Tap(Court(0));
    Tap(Court(1));
    // Called directly and not by GoBack, because leaving this squad after a change asks first and
    // home follows only upon the answer.
    LobbyManager::GetInstance()->ClickBackBtn();
    Confirm();  // nothing is saved
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(OnServer(DeckType::AutoTraining)->UnitIds.Items()[0], first);

    DateTime early = InfoManager::Now() - TimeSpan::FromHours(3);
    // The start is moved back on both sides, here and on the server. Were only one changed, client
    // and server would disagree on how long the training has run.
    Player().Training->StartDate = early;
    server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now())->Training->StartDate = early;
    int32_t exp = Player().TotalExp;
    Open({.InitBattleType = BattleType::None});
    Tap(Court(2));
    // Leaves a gap at place 2, with which the start button must not even ask.
    Tap(Root + "selectBtnObj/removeButton");
    Tap(Squad + "start/startButton");
    Frames(200);
    EXPECT_FALSE(IsShown("PopupMessage")) << "the court has a gap";
    Tap(Squad + "autoSettingButton");
    // After the gap is filled, the exchange brings somebody else to place 0, which is what the
    // comparison with first at the end looks for.
    Tap(Court(0));
    Tap(Court(1));
    Tap(Squad + "start/startButton");
    Confirm();
    Frames(200);
    // Only the five characters before the number are compared, since the amount follows from the
    // training.
    EXPECT_EQ(TextOf("PopupTrainingRewardSimple/expRewardLabel").substr(0, 5), "Max +");
    Tap("PopupTrainingRewardSimple/okButton");
    Until([] { return IsShown("PopupTrainingReward"); });
    Frames(20);
    Scenes::FindObject("PopupTrainingReward")->Off();  // another screen opens over it
    Frames(2);
    Scenes::FindObject("PopupTrainingReward")->On();
    // Being switched off in the middle must not leave the popup stuck. The button has to become
    // touchable, which asks more than that it is shown.
    Until([] { return CanTap("PopupTrainingReward/nextButton"); });
    EXPECT_GT(Player().TotalExp, exp);
    Tap("PopupTrainingReward/nextButton");
    Until([] { return IsShown("PopupReward/okButton"); });  // the drinks that they have found
    Frames(100);
    Tap("PopupReward/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_NE(Player().DeckList.At(DeckType::AutoTraining)->UnitIds.Items()[0], first);
    // The match at home must show the squad that was just saved and not go on with the one from
    // before.
    EXPECT_TRUE(Engine::Get<HomeCourt>().CurrentLobbyHomeBattle->IsOfCurrentSquad());
}

// He stays in the saved squad until the player replaces him; neither the screen nor the server starts with him.
TEST_F(SquadScreen, WhomAStageExcludesMustBeReplaced) {
    bool isStarted = false;
    Open();
    // The first visit only serves to learn who stands at place 0, so that the stage below can
    // exclude exactly him.
    uint64_t excluded = At(0);
    GoBack();
    // A copy, so that the stage in the tables keeps its rules. The screen gets a pointer to it,
    // and so the test goes back home before the copy goes out of scope.
    StageInfo stage = *InfoManager::StageInfos().At(110103);
    stage.ExceptUnitGroupIds = Array<int32_t>(size_t{1});
    // A stage excludes a group and not a single player, so other versions of him in the same group
    // are meant as well.
    stage.ExceptUnitGroupIds[0] = Player().GetUnit(excluded)->Info->GroupId;
    Open({.InitBattleType = BattleType::Story, .StageInfoData = &stage, .GameStartAction = [&] {
              FrontUiManager::CloseLoading();
              isStarted = true;
          }});
    EXPECT_EQ(At(0), excluded);
    Tap(Squad + "start/startButton");
    Confirm();
    EXPECT_FALSE(isStarted);
    PlayerAccount& account = *server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    // The server is asked directly, past the screen, because it has to refuse on its own.
    EXPECT_THROW(SquadCheck::ToPlay(account, DeckType::Normal_1, &stage), Refusal);

    Tap(Squad + "autoSettingButton");
    // The formation knows the stage's rule: it replaces whom it excludes even though his place
    // wasn't empty.
    EXPECT_FALSE(Screen().TempDeck->UnitIds.Contains(excluded));
    Tap(Squad + "start/startButton");
    Until([&] { return isStarted; });
    EXPECT_NO_THROW(SquadCheck::ToPlay(account, DeckType::Normal_1, &stage));
    GoBack();
}

// It brings its own team. Only the first place is the player's to fill; who has nobody for it borrows him.
TEST_F(SquadScreen, TheFirstStageLendsAPlayerWhoIsNeverSaved) {
    constexpr uint64_t lent = UINT64_MAX;
    bool isStarted = false;
    // Open takes its argument by value and moves only that copy, so this one can be passed several
    // times. Its action writes to isStarted, which therefore has to outlive the screen.
    SceneLobbySquadArg arg{.InitBattleType = BattleType::Story,
                           .StageInfoData = InfoManager::StageInfos().At(110101),
                           .GameStartAction = [&] {
                               FrontUiManager::CloseLoading();
                               isStarted = true;
                           }};
    Open(arg);
    // Who has somebody of the needed group gets nobody lent.
    EXPECT_FALSE(Player().GetUnit(lent));
    GoBack();
    // The ids are gathered first and removed afterwards, because removing from a list while
    // walking through it would break the walk.
    std::vector<uint64_t> versions;
    for (const auto& [id, unit] : Player().UnitList) {
        if (unit->Info->GroupId == 101) versions.push_back(id);
    }
    for (uint64_t id : versions) Player().UnitList.Remove(id);
    Open(arg);
    EXPECT_TRUE(Player().GetUnit(lent));
    GoBack();
    // The loan lasts as long as the screen: leaving it takes the player out of the list again.
    EXPECT_FALSE(Player().GetUnit(lent));

    Open(arg);
    // He is in the list but not on the court; the player has to put him there.
    EXPECT_EQ(At(0), 0u);
    Scenes::FindObject(Root + "unitInven/toolRow/nameSearch/nameInput")->GetComponent<TextInput>()->SetValue("Ajun");
    Frames(10);
    // Here the list is touched first and the court second. Both orders are possible, and the other
    // tests begin on the court.
    Tap(Cell + "0");
    Tap(Court(0));
    EXPECT_EQ(At(0), lent);
    Tap(Squad + "start/startButton");
    Until([&] { return isStarted; });
    // Starting ends the loan as well, without GoBack. Otherwise he would stay in the client's list
    // during the match.
    EXPECT_FALSE(Player().GetUnit(lent));
    EXPECT_FALSE(OnServer(DeckType::Temp)->UnitIds.Contains(lent));
    GoBack();
}

// There he is better, but who plays is for the manager to say.
TEST_F(SquadScreen, AStagesPlayerMakesRoomForOnesOwn) {
    Open({.InitBattleType = BattleType::Story, .StageInfoData = InfoManager::StageInfos().At(700105)});
    // The stage's player isn't part of the deck, so his place reads as empty there.
    EXPECT_EQ(At(0), 0u);
    Tap(Court(0));
    // Without a player of one's own at the place there is nobody to remove, so no buttons appear.
    EXPECT_FALSE(IsShown(Root + "selectBtnObj"));
    Scenes::FindObject(Root + "unitInven/toolRow/nameSearch/nameInput")
        ->GetComponent<TextInput>()
        ->SetValue("Ajun");
    Frames(10);
    Tap(Cell + "0");
    EXPECT_NE(At(0), 0u);
    Tap(Court(0));
    Tap(Root + "selectBtnObj/removeButton");
    // Removing one's own player makes the place read as empty again, as at the beginning.
    EXPECT_EQ(At(0), 0u);
    GoBack();
}

// Two play there: the others' places are gone, also from the squad of the stage before.
TEST_F(SquadScreen, ASmallTeamUsesOnlyItsPlaces) {
    const StageInfo* small = nullptr;
    // The data decides which stage fits: two opponents and no team of its own for the player. Of
    // several the last one found is taken.
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        if (stage->EnemyTeam && stage->EnemyTeam->Units.size() == 2 && !stage->PlayerTeam) small = stage;
    }
    if (!small) GTEST_SKIP() << "the league has no such stage";
    Open({.InitBattleType = BattleType::Story, .StageInfoData = InfoManager::StageInfos().At(110101)});
    GoBack();
    // Makes sure that the stage before left more players than the small team has. With ten empty
    // places already, the count at the end would prove nothing.
    ASSERT_LT(std::ranges::count(OnServer(DeckType::Temp)->UnitIds, 0u), 10);
    Open({.InitBattleType = BattleType::Story, .StageInfoData = small});
    // Of the six places only 1 and 4 may be seen.
    for (int place = 0; place < 6; place++)
        EXPECT_EQ(IsShown(Court(place)), place == 1 || place == 4) << place;
    GoBack();
    EXPECT_EQ(std::ranges::count(OnServer(DeckType::Temp)->UnitIds, 0u), 10);
}

TEST_F(SquadScreen, DevelopersPlayAStageAtOnce) {
    SceneLobbySquadArg arg{.InitBattleType = BattleType::Story,
                           .StageInfoData = InfoManager::StageInfos().At(110103)};
    Open(arg);
    // The first visit shows that the buttons for developers are hidden as long as the server type
    // isn't changed.
    EXPECT_FALSE(IsShown(Squad + "cheat"));
    GoBack();
    // Set before the screen is opened again, so that it is built with the new type.
    InfoManager::BuildInfo().SetServerType(ServerInfo::ServerType::Test);
    Open(arg);
    Tap(Squad + "cheat/battleButton");
    Until([] { return BattleEntry::Now().IsCheatBattle; });
    EXPECT_EQ(BattleEntry::Now().StageClassId, 110103);
}

// A libero plays at the back, and alone; of each group one plays; a fixed place takes only its own group.
TEST(SquadLineup, TellsWhyAPlaceIsClosed) {
    using enum PositionSelectAbleType;
    UnitInfo spiker, other, libero, secondLibero, sameGroup;
    spiker.GroupId = sameGroup.GroupId = 1;
    other.GroupId = 2;
    libero.GroupId = 3;
    secondLibero.GroupId = 4;
    spiker.Position = other.Position = sameGroup.Position = Position::WS;
    libero.Position = secondLibero.Position = Position::Li;
    SquadLineup lineup;
    lineup.Places[0].Unit = &spiker;
    lineup.Places[1].Unit = &libero;
    lineup.Places[4].Unit = &other;
    // One libero already stands at place 1, so a second one can't go to the empty place 2. In the
    // next line he replaces the first, and one remains.
    EXPECT_EQ(lineup.CanPut(secondLibero, 2), AlreadyExistLibero);
    EXPECT_EQ(lineup.CanPut(secondLibero, 1), SelectAble);
    // The libero would move to place 4, where he isn't allowed, although the other player could
    // well take place 1.
    EXPECT_EQ(lineup.CanExchange(1, 4), WrongLiberoPosition);
    EXPECT_EQ(lineup.CanExchange(1, 1), SelectUnable);
    // Group 1 already plays at place 0. Putting its other version there instead is allowed,
    // because the old one leaves.
    EXPECT_EQ(lineup.CanPut(sameGroup, 3), AlreadyExistSameGroupId);
    EXPECT_EQ(lineup.CanPut(sameGroup, 0), SelectAble);
    lineup.Places[0].IsFixed = true;
    EXPECT_EQ(lineup.CanPut(other, 0), FixedUnit);
    // A fixed place can't take part in an exchange, not even with an empty one. Its own group may
    // still be put there, as the next line shows.
    EXPECT_EQ(lineup.CanExchange(0, 2), FixedUnit);
    EXPECT_EQ(lineup.CanPut(sameGroup, 0), SelectAble);
    lineup.Places[5].IsUsed = false;
    EXPECT_EQ(lineup.CanExchange(4, 5), SelectUnable);
}

}  // namespace
}  // namespace vyr
