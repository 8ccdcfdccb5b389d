// A new player is led from the title to his first real match, by touches alone.
#include <map>

#include "app/Account.h"
#include "app/GameTables.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowUnitResult.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleOutcome.h"
#include "match/result/BattleResultManager.h"
#include "match/result/StageExits.h"
#include "server/account/Grant.h"
#include "story/TutoBattleManager.h"
#include "story/player/DialogueManager.h"
#include "story/tutorial/TutoBlind.h"
#include "story/tutorial/TutoChat.h"
#include "story/tutorial/TutoChatNormal.h"
#include "story/tutorial/TutoSceneManager.h"
#include "story/tutorial/TutoScenePlayer.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

#include "Game.h"

namespace vyr {
namespace {

// With VYR_PICTURES=FOLDER each step leaves a picture there, in the language of
// VYR_LANGUAGE, with VYR_NARROW on a screen of 4:3.
class TutorialTest : public GameTest {
  protected:
    static constexpr const char *Message = "FrontUiManager/messages/PopupMessage",
                                *MessageOk = "FrontUiManager/messages/PopupMessage/okButton";

    // Makes a new account on the server and stores its id and key on the device, so that the title
    // signs in as this rookie. The tutorial is switched on before the account is made. The
    // language is both stored and loaded here, English unless VYR_LANGUAGE names another.
    TutorialTest() : GameTest(HasPictures() ? PictureSize() : SmallScreen()) {
        const char* language = getenv("VYR_LANGUAGE");
        auto code = language ? ParseEnum<LanguageCode>(language) : LanguageCode::Eng;
        PlayerPrefs::SetLocalValue(PlayerPrefKey::LanguageCode, static_cast<int32_t>(code));
        LanguageManager::Init(code);
        server->Accounts().HasTutorial = true;
        AccountStore::NewAccount rookie = server->Accounts().Create("Rookie").value();
        Account{.Id = rookie.Id, .IdKey = rookie.IdKey}.Store();
        _id = rookie.Id;
    }
    static bool HasPictures() { return getenv("VYR_PICTURES"); }
    static EngineOptions PictureSize() { return {.Width = getenv("VYR_NARROW") ? 960 : 1280}; }
    void KeepPicture(const std::string& name) {
        // Pictures run from 00 to 90, so their names keep two digits and sort in the order they
        // were taken.
        if (!HasPictures() || _pictures > 90) return;
        // Draws once more, so that the picture shows the state of this moment.
        engine->Frame(ShortFrame);
        char number[8];
        snprintf(number, sizeof number, "%02d_", _pictures++);
        Engine::Get<Display>().TakePicture()->SavePng(std::string(getenv("VYR_PICTURES")) + "/" + number +
                                                      name + ".png");
    }

    // Who has come so far already.
    void Begin(uint8_t progress = 0) {
        GoToTitle();
        LoadGameTables();
        // The server's account is changed before the tap on the start button signs in, so the
        // client gets this progress as if it had been earned.
        std::shared_ptr<PlayerAccount> account = server->Accounts().Get(_id, InfoManager::Now());
        if (progress > 0) account->EndTutorial();  // its match is won
        // Written after EndTutorial, so that the progress asked for stands whatever that call has
        // set.
        account->Player->Tutorial = progress;
        Grant won(*account, InfoManager::Now());
        if (progress > 0) won.Give({GoodType::StackItem, 102, 0, 5});
        if (progress > 0) won.Give({GoodType::Equipment, 10, 1, 1});
        if (progress > 0) account->Player->SetTotalExp(200);
        Tap("StartManager/startButton");
        Until([] { return TutoSceneManager::IsPlaying(); });
    }
    // Touches a point of the screen, whatever lies there, where Tap looks for a widget by its
    // path. Press and release need a frame between them to be seen as two events, and the last
    // frames let the release take effect.
    void TouchAt(glm::vec2 point) {
        Input& input = Engine::Get<Input>();
        input.Press(0, point);
        engine->Frame(ShortFrame);
        input.Release(0);
        engine->Frames(2, ShortFrame);
    }
    // Needs the tutorial's instance, so callers ask IsPlaying first.
    static TutoScenePlayer* Steps() { return TutoSceneManager::GetInstance()->GetComponent<TutoScenePlayer>(); }

    // What somebody does who follows the coach: he reads, and presses what is bright.
    void Follow() {
        // Each call does one thing at most, and nothing if nothing waits, so callers run frames
        // and call again. The order is what lies on top: a message, a story, the framed button,
        // the match, the coach's talk, the result, and last the plain buttons and the show of
        // drawn units.
        if (CanTap(MessageOk)) return Tap(MessageOk);
        if (DialogueManager* story = DialogueManager::GetInstance()) return story->Finish();
        TutoChat* chat = TutoChat::Find();
        const Object* target = TutoSceneManager::IsPlaying() ? Steps()->Target() : nullptr;
        // The touch goes to where the frame stands on the screen and not to the target itself, so
        // a frame in the wrong place makes the test fail.
        if (target && chat && IsShown("TutoChat/frameSprite")) {
            KeepPicture(target->Name());
            return TouchAt(glm::vec2(chat->chatCamera->ToScreen(chat->frameSprite->GetObject()->Position())));
        }
        // Keeps one picture in seven while the film is shown: at calls 3, 10, 17 and so on.
        if (IsShown("BattleManager/rootPanel/battleVideo") && _film++ % 7 == 3) KeepPicture("film");
        // If no card or button of the match can be tapped, the step falls through to the talk
        // below.
        if (BattleManager::GetInstance() && PlayMatch()) return;
        if (chat && chat->blind->IsActive()) {
            // A picture is worth keeping only when the talk stands still: an arrow asks to go on,
            // or one of the coach's pictures is up.
            bool isAtRest = IsShown("TutoChat/chatNormal/textSprite/nextArrow") ||
                            IsShown("TutoChat/chatDialogue/nextArrow");
            for (const Object* shown : chat->pictureObj->Children()) isAtRest |= shown->IsActive();
            if (isAtRest) KeepPicture("talk");
            return TouchAt({10, 10});
        }
        // Comes after the talk, so that the coach is heard before the buttons of the result are
        // pressed.
        if (BattleResultManager::GetInstance() && PlayMatch()) return;
        for (const char* button :
             {"StartManager/startButton", "FrontUiManager/popups/PopupReward/okButton", "PopupReward/okButton",
              "FrontUiManager/popups/PopupPlayerLevelUp/okButton"}) {
            if (CanTap(button)) return Tap(button);
        }
        if (GachaShowManager* show = GachaShowManager::GetInstance()) {
            // A tap leads the show on only while its hint is visible, and the result of a unit
            // must allow its closing first.
            if (show->touchText->IsActive()) return Tap(*show->touchArea);
            if (show->unitResult->CanClose) return Tap(*show->unitResult->okBtn);
        }
    }

    // Taps the first card or button that leads on, in the match as well as on its result, and
    // tells whether there was one. It returns right after the tap, because the tap may change the
    // very list of boxes it walks through.
    bool PlayMatch() {
        for (const TouchBox* box : TouchBox::Running()) {
            std::string path = box->GetObject()->Path();
            bool isWanted = path.find("skillContainer/obj/cards") != path.npos || path.ends_with("nextButton") ||
                            path.ends_with("okButton") || path.ends_with("skipButton") ||
                            path.ends_with("storyButton");
            // The cover lies beside the icon: a path x/iconObj/y asks for x/coverSprite. Without
            // /iconObj, find gives npos and the whole path is kept, so a button asks for a cover
            // below itself.
            bool isLocked = IsShown(path.substr(0, path.find("/iconObj")) + "/coverSprite");
            if (isWanted && !isLocked && CanTap(path)) {
                if (TutoChat::Find() && TutoChat::Find()->chatNormal->IsActive()) KeepPicture("card");
                Tap(path);
                return true;
            }
        }
        return false;
    }
    // Looks at the condition before each step, so nothing is touched once it holds. A match runs
    // in frames of 0.05 s.
    void FollowUntil(const std::function<bool()>& isSo) {
        constexpr int mostSteps = 1500;
        for (int step = 0; !isSo(); step++) {
            if (step == mostSteps) KeepPicture("end");
            // An assertion leaves only this helper, not the test that called it; the tree of
            // objects in the message shows where the player stood.
            ASSERT_LT(step, mostSteps) << engine->DumpTree();
            Follow();
            engine->Frames(3, BattleManager::GetInstance() ? 0.05f : QuietFrame);
        }
    }

    // Read, and answered with OK.
    void CloseMessage() {
        // While the message is on its way in, nothing else is touched; Follow only leads up to it.
        for (int step = 0; !CanTap(MessageOk) && step < 1500; step++) {
            if (!IsShown(Message)) Follow();
            engine->Frames(3, QuietFrame);
        }
        // The frames before and after the tap let one message go before the next is looked for, so
        // that two calls in a row answer two different messages.
        Frames(100);
        KeepPicture("message");
        Tap(MessageOk);
        Frames(100);
    }

    // What the tutorial waits for, while it waits: a text to be read, a button or a card.
    static std::string Moment() {
        // Gives a name to the moment, or an empty text while something lies over the tutorial or
        // nothing waits. Troubles are counted by this name, so it has to be the same each time the
        // tutorial comes back to the same place.
        TutoChat* chat = TutoChat::Find();
        if (!chat || !MyPlayer() || IsShown(Message) || DialogueManager::GetInstance()) return "";
        // A fixed name in place of the text, so that a test can look the question up.
        if (CanTap("TutoChat/chatNormal/textSprite/skipObj/skipOkButton")) return "skip";
        const Object* target = TutoSceneManager::IsPlaying() ? Steps()->Target() : nullptr;
        // The progress is added because one button can be pointed at in several steps: its path
        // with 20 and with 25 are two moments.
        if (target && IsShown("TutoChat/frameSprite"))
            return target->Path() + std::to_string(MyPlayer()->Tutorial);
        BattleManager* match = BattleManager::GetInstance();
        // When a card is due the talk may show no arrow, yet the tutorial waits all the same.
        bool isCardDue = match && match->TutoBattle &&
                         match->TutoBattle->TutoAction == TutorialInfo::BattleActionType::ClickSkill;
        std::string normal = "TutoChat/chatNormal/textSprite/", dialogue = "TutoChat/chatDialogue/";
        if (isCardDue || IsShown(normal + "nextArrow")) return TextOf(normal + "chatLabel");
        return IsShown(dialogue + "nextArrow") ? TextOf(dialogue + "chatLabel") : "";
    }

    // The key must neither close nor skip anything: the same moment has to stand there afterwards.
    void PressBackKey() {
        std::string before = Moment();
        Input& input = Engine::Get<Input>();
        input.PressKey(Key::Escape);
        Frames(2);
        input.ReleaseKey(Key::Escape);
        Frames(20);
        EXPECT_EQ(Moment(), before);
    }
    void ReadMessage() {
        FrontUiManager::ShowCommonPopup("", "The server rests at four.");
        Until([] { return CanTap(MessageOk); });
        Tap(MessageOk);
        Until([] { return !IsShown(Message); });
    }
    void LoseLine() {
        // The server closes the line. The loss has to be noticed first, or the second wait would
        // be content with the old login; after that, either the client is back or a message asks
        // the player.
        if (std::shared_ptr<Peer> peer = server->FindPeer(_id)) peer->Close();
        Until([] { return !SignManager::IsLoginComplete(); });
        Until([] { return SignManager::IsLoginComplete() || IsShown(Message); });
    }
    // Ends at the title; in a run through the troubles it is Follow that presses the start button
    // again.
    void StartAgain() {
        StartProgram();
        GoToTitle();
    }
    // Does not wait for anything between the touch and the loss, so a request sent by the touch
    // may go without its answer.
    void TouchAndLoseLine() {
        Follow();
        if (std::shared_ptr<Peer> peer = server->FindPeer(_id)) peer->Close();
    }
    void EndDay() {
        // Sets the clock to 23:59:59 of the game's present day, turned into UTC as the clock
        // expects, and lets the game run on from there.
        Clock::SetUtcNow(InfoManager::Now().Date().AddDays(1).AddSeconds(-1).ToUniversalTime());
        Frames(500);
    }

    // One after the other comes each time the tutorial waits there, and it goes on.
    static constexpr size_t AllTroubles = 6;
    void FollowThroughTrouble(const std::function<bool()>& isOver) {
        using Self = TutorialTest;
        // The number of troubles a moment has seen is the index of its next one, so the order here
        // is the order of trial. AllTroubles has to grow with the table: more entries would not
        // compile, and fewer would leave null methods to be called.
        constexpr std::pair<const char*, void (Self::*)()> troubles[AllTroubles] = {
            {"the back key", &Self::PressBackKey},
            {"a message", &Self::ReadMessage},
            {"a lost line", &Self::LoseLine},
            {"the end of the program", &Self::StartAgain},
            {"the end of the day", &Self::EndDay},
            {"a line that is lost with the touch", &Self::TouchAndLoseLine},
        };
        constexpr int mostSteps = 1500;
        for (int step = 0; !isOver(); step++) {
            std::string moment = Moment();
            ASSERT_LT(step, mostSteps) << moment << "\n" << engine->DumpTree();
            if (!moment.empty() && _troubled[moment] < AllTroubles) {
                // Counted before the trouble begins, so that one which throws the player back is
                // not repeated without end.
                const auto& [name, begin] = troubles[_troubled[moment]++];
                SCOPED_TRACE(moment + ": " + name);
                (this->*begin)();
                // A failed assertion in the trouble has left only its own method, so the loop has
                // to stop here.
                ASSERT_FALSE(HasFatalFailure());
                // The limit counts the steps since the last trouble: a long tutorial may go on,
                // one that stands still may not.
                step = 0;
                continue;
            }
            BattleManager* match = BattleManager::GetInstance();
            // From 100 on a match is left at once instead of being played to its end.
            if (match && match->Match.IsPlaying && MyPlayer()->Tutorial >= 100) match->GotoLobbyHome();
            Follow();
            engine->Frames(3, match ? 0.05f : QuietFrame);
        }
    }

    // The account on the server, by which its line is found and closed.
    uint32_t _id = 0;
    int _pictures = 0, _film = 0;
    std::map<std::string, size_t> _troubled;  // moments, and how many troubles each has seen
};

TEST_F(TutorialTest, LeadsToASquadThatPlays) {
    Begin();
    EXPECT_EQ(MyPlayer()->Tutorial, 0);
    FollowUntil([] { return MyPlayer()->Tutorial >= 10; });
    FollowUntil([] { return MyPlayer()->Tutorial >= 20; });
    // Compares the last two digits of the class only, so 121 and 221 would both do.
    EXPECT_TRUE(std::ranges::any_of(MyPlayer()->UnitList, [](const auto& entry) {
        return entry.second->IsBorned() && entry.second->ClassId() % 100 == 21;
    }));
    FollowUntil([] { return MyPlayer()->Tutorial >= 30; });
    // The step up to 30 is the training of unit 101, so it must have left level 1.
    EXPECT_GT(MyPlayer()->GetUnitByClassId(101)->Level(), 1);
    FollowUntil([] { return MyPlayer()->Tutorial >= 100; });
    FollowUntil([] { return IsShown("FrontUiManager/popups/PopupHelp"); });  // about purple cards
    KeepPicture("help");
    FollowUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    BattleManager::GetInstance()->GotoLobbyHome();
    FollowUntil([] { return MyPlayer()->IsEndTutorial(); });
    // The tutorial blocks the widgets while it leads, and a block left behind would keep the
    // player from everything.
    EXPECT_FALSE(Input::AreWidgetsBlocked());
}

// Closed in the middle of the prologue and of the match, and lost: he is led back until the match is won.
TEST_F(TutorialTest, LeadsBackWhoGoesAstray) {
    Begin();
    Until([] { return DialogueManager::GetInstance() != nullptr; });
    StartAgain();
    Tap("StartManager/startButton");
    Until([] { return DialogueManager::GetInstance() != nullptr; });
    // From here on the prologue counts as seen, and each new start has to lead straight to the
    // match.
    DialogueManager::GetInstance()->Finish();
    auto isPlaying = [] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; };
    for (int match = 0; match < 2; match++) {
        StartAgain();
        Tap("StartManager/startButton");
        FollowUntil([&] {
            // Checked in the condition, which runs before each step, because Follow would finish a
            // story without a word.
            EXPECT_FALSE(DialogueManager::GetInstance()) << "it was seen";
            return isPlaying();
        });
    }
    // Leaves the tutorial's stage without a victory. The widgets stay blocked at home, since he is
    // still being led.
    StageExits::GoBack({.Battle = {.BattleType = BattleType::Tutorial, .StageClassId = 110101}});
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_TRUE(Input::AreWidgetsBlocked());
    FollowUntil([] { return MyPlayer()->Tutorial >= 10; });
}

TEST_F(TutorialTest, IsSkippedByWhoKnowsItAfterARefusalToo) {
    // Set before the start, so that the question is there when the tutorial begins.
    GameManager::SetLocalValue(PlayerPrefKey::TutoSkipCheck, true);
    Begin();
    const char* skip = "TutoChat/chatNormal/textSprite/skipObj/skipOkButton";
    FollowUntil([skip] { return IsShown(skip) && CanTap(skip); });
    KeepPicture("skip");
    Tap(skip);
    // The skip is requested only with the OK of the next message, so the refusal is still set in
    // time.
    server->RefuseNext(PacketType::PlayerSkipTutorial, ResultCode::PlayerTutorialError);
    CloseMessage();  // whether he is sure
    CloseMessage();  // that it has failed: OK tries again
    FollowUntil([] { return MyPlayer()->IsEndTutorial(); });
    // Who skips the tutorial gets its stage as cleared, like one who has played it.
    EXPECT_TRUE(MyPlayer()->StageClearList.Contains(110101));
    EXPECT_FALSE(Input::AreWidgetsBlocked());
}

TEST_F(TutorialTest, GoesOnAfterARefusalAndALostLine) {
    Begin(20);
    server->RefuseNext(PacketType::UnitUseExpPotion, ResultCode::StateError);
    CloseMessage();
    // The message was about the refused potion, and the progress must stand at 25, neither lost
    // nor passed over.
    EXPECT_EQ(MyPlayer()->Tutorial, 25);
    KillServer();
    Frames(200);
    StartServerAgain();
    // The player is checked for null first, as he may be missing until the login is complete.
    FollowUntil([] { return MyPlayer() && MyPlayer()->Tutorial >= 30 && SignManager::IsLoginComplete(); });
    EXPECT_GT(MyPlayer()->GetUnitByClassId(101)->Level(), 1);
}

TEST_F(TutorialTest, SurvivesEachTroubleAtEachStep) {
    Begin(20);
    FollowThroughTrouble([] { return MyPlayer() && MyPlayer()->IsEndTutorial(); });
    // Guards against an empty success: had Moment found nothing to wait for, no trouble would have
    // been tried.
    EXPECT_GT(_troubled.size(), 10);
    EXPECT_FALSE(Input::AreWidgetsBlocked());
}

TEST_F(TutorialTest, AsksWhetherToSkipItThroughEachTrouble) {
    GameManager::SetLocalValue(PlayerPrefKey::TutoSkipCheck, true);
    Begin();
    // The end is checked before each step, so after the sixth trouble the question is still
    // unanswered.
    FollowThroughTrouble([this] { return _troubled["skip"] == AllTroubles; });
    // The last trouble has cut the line, so the button has to be waited for.
    Until([] { return CanTap("TutoChat/chatNormal/textSprite/skipObj/skipCancelButton"); });
    Tap("TutoChat/chatNormal/textSprite/skipObj/skipCancelButton");
    CloseMessage();
    Until([] { return Moment().starts_with("Welcome, manager"); });
}

TEST_F(TutorialTest, GoesOnAfterTheRefusalOfEachRequest) {
    Begin(10);
    // One refusal for each kind of request, set in advance; each waits for the first request of
    // its kind, and the tutorial has to repeat that one by itself.
    for (PacketType type : {PacketType::MailGetReward, PacketType::UnitUseExpPotion, PacketType::DeckEdit,
                            PacketType::StageEnter})
        server->RefuseNext(type, ResultCode::StateError);
    FollowUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    EXPECT_EQ(MyPlayer()->Tutorial, 100);
}

TEST_F(TutorialTest, FreesThePlayerWhenAButtonNeverComes) {
    Begin(10);
    // Only the client forgets the mails, so the tutorial will point at a button that cannot come.
    for (uint64_t mail : MyPlayer()->MailList.Keys()) MyPlayer()->RemoveMail(mail);
    FollowUntil([] { return IsShown("PopupLobbyHomeMail"); });
    // Nothing is touched here: the tutorial has to give up by itself, and long frames make the
    // wait short.
    Until([] { return !TutoSceneManager::IsPlaying(); }, LongFrame);
    EXPECT_FALSE(Input::AreWidgetsBlocked());
    // One way out of the popup is enough, whichever of the two buttons it shows.
    EXPECT_TRUE(CanTap("PopupLobbyHomeMail/cancelButton") || CanTap("PopupLobbyHomeMail/closeButton"));
}

}  // namespace
}  // namespace vyr
