// Touches whatever there is, at random, through the whole game, while the server refuses now and then,
// answers late, cuts the line or ends, a second player comes and goes, somebody sets the clock, and midnight
// strikes. Nothing may crash, fail in the log, or stay locked; in the end the player comes home, and the game
// knows of him what the server has stored.
//
// Every few minutes it comes home, and who has come far goes on from there: to the next screen of the lobby
// (three seeds see them all), into a stage that repeats itself while the device sleeps, or to the second
// player.
//
// One seed runs here, for half an hour of game time. To look for faults, run many, for hours:
//
//   export SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy RESTLESS_MINUTES=120
//   seq 40 | xargs -P4 -I% env RESTLESS_SEED=% build/dev/test_screens --gtest_filter='Restless*'
//
// What each did stands in restless_SEED.txt in the folder for temporary files (TEST_TMPDIR).
#include <fstream>
#include <map>

#include "Game.h"
#include "PlayerState.h"
#include "Rival.h"
#include "app/Account.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "lobby/shell/LobbyManager.h"
#include "match/hud/BattleAutoButton.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "net/NetworkManager.h"
#include "program/GameProgram.h"
#include "server/match/MatchHall.h"
#include "tools/Explorer.h"
#include "tools/ScreenEntries.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Plays the game with random steps from a seed while the server and a second player cause trouble.
// Play prepares an account and then, round after round, lets visits, the server's mood, the rival
// and the finger have their turn. Waiting goes through Frame, which looks for errors in the log
// and for a screen locked too long. The steps draw from one shared generator, so one draw more or
// less changes all that follows. Failures are noted and the run goes on; at the end the server is
// calmed, the player brought home and both sides compared.
class RestlessFinger : public GameTest {
  protected:
    static constexpr double LongestLock = 90;  // seconds, while the server is well

    RestlessFinger() : GameTest({.Width = 640, .Height = 360}) { Log::SetQuiet(true); }
    ~RestlessFinger() override { Log::SetQuiet(false); }

    // An unset variable gives the default. Text that doesn't begin with a number makes std::stoi
    // throw, and that ends the test.
    static int NumberFrom(const char* variable, int otherwise) {
        const char* text = getenv(variable);
        return text ? std::stoi(text) : otherwise;
    }
    // Draws from 0 to count - 1, so Below(3) == 0 holds about once in three times.
    int Below(int count) { return _random.Next(count); }
    template <class T>
    const T& OneOf(const std::vector<T>& items) {
        // The list must not be empty, and it must outlive the reference that is returned.
        return items[size_t(Below(int(items.size())))];
    }
    // Braces fix the order of the two draws, x before y; as arguments of a function they could
    // come in either order, and a seed would not always give the same run.
    glm::vec2 AnyPoint() { return {Below(Screen::Width()), Below(Screen::Height())}; }

    // ---- the finger ----

    void Do(const std::string& what) {
        // std::endl writes the line out at once, so after a crash the trace still ends with the
        // step that led there.
        _trace << int(Clock::RealTime() - _start) << "s " << what << std::endl;
        _last = what;
    }
    // Cuts the time into frames of at most LongFrame, the last one taking the rest. Zero seconds
    // run no frame at all.
    void Wait(float seconds) {
        for (; seconds > 0; seconds -= LongFrame) Frame(std::min(seconds, LongFrame));
    }
    void Frame(float seconds) {
        engine->Frame(seconds);
        CheckLog();
        CheckLock();
    }

    // Of some boxes the one that was touched least, so that it gets everywhere.
    struct Target {
        glm::vec2 Point{0.0f};
        std::string Path;
    };
    // Tries twelve random points and keeps the box whose kind was touched least; on a tie the
    // first one stays. With kinds touched 4, 2 and 2 times the second is taken. If no point hits a
    // box, the target is a random point named "nothing".
    Target ChooseTarget() {
        Target best{AnyPoint(), "nothing"};
        std::string bestKind;
        for (int i = 0; i < 12; i++) {
            glm::vec2 point = AnyPoint();
            const TouchBox* box = Input::BoxAt(point);
            if (!box) continue;
            std::string path = box->GetObject()->Path(), kind = path;
            // Without digits the entries of a list are one kind: "item3/button" and
            // "item12/button" share a count, so a long list doesn't draw all the touches.
            std::erase_if(kind, [](char c) { return c >= '0' && c <= '9'; });
            // Looking up a new kind enters it with 0, so what was never touched wins over all that
            // was.
            if (!bestKind.empty() && _touched[kind] >= _touched[bestKind]) continue;
            bestKind = kind;
            best = {point, path};
        }
        _touched[bestKind]++;
        return best;
    }

    // Most taps lead nowhere: these go on.
    void GoOn() {
        static constexpr const char* ways[] = {"startButton",      "nextBtn",  "nextButton",
                                               "cardButton",       "okButton", "btns0/button",
                                               "btns7/touchButton"};
        std::vector<const TouchBox*> boxes;
        for (const TouchBox* box : TouchBox::Running()) {
            std::string path = box->GetObject()->Path();
            for (const char* way : ways) {
                // The end of the path decides, so these names work on whatever screen or popup
                // they appear. CanTap leaves out boxes that can't be reached now.
                if (path.ends_with(way) && CanTap(path)) boxes.push_back(box);
            }
        }
        if (boxes.empty()) return Tap();
        const TouchBox* box = OneOf(boxes);
        Do("go on by " + box->GetObject()->Path());
        Hold(PointOn(*box), 0.02f);
    }
    // To the end of a match, if one runs.
    void Watch() {
        Do("watch");
        // Two minutes at most, so a match that doesn't end can't hold up the run.
        for (int i = 0; i < 60 && GameManager::CurrentScene() == SceneType::Battle; i++) Wait(2);
    }
    void LetADayPass() {
        Do("a day passes");
        // Moves only UtcNow. The deadlines of this test are kept in Clock::RealTime.
        Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    }
    void LetMidnightCome() {
        Do("midnight is near");
        DateTime midnight = Clock::UtcNow().ToLocalTime().Date().AddDays(1);
        // Midnight is that of local time, then turned back into UTC. A draw of 9 sets the clock
        // ten seconds before it, to 23:59:50; the range is 1 to 30 seconds.
        Clock::SetUtcNow(midnight.AddSeconds(-1 - Below(30)).ToUniversalTime());
    }
    void SetClock() {
        static const std::vector<double> changes{-3600, -600, -90, -5, 5, 90, 600, 3600};
        double seconds = OneOf(changes);
        Do("the clock is set by " + std::to_string(int(seconds)) + "s");
        Clock::SetUtcNow(Clock::UtcNow().AddSeconds(seconds));
    }
    // As the button of a run does it, with automatic play or without.
    void Sleep() {
        BattleManager* match = BattleManager::GetInstance();
        // Only a match that isn't online and shows its panel can sleep. Elsewhere the turn becomes
        // a tap.
        if (!match || BattleEntry::Now().IsOnlineMode || !IsShown("BattleManager/rootPanel")) return Tap();
        SwitchAutomaticPlay();
        Do(match->autoButton->IsAuto() ? "sleep while the match plays itself"
                                       : "sleep while the match waits for cards");
        FrontUiManager::GetInstance()->sleepMode->Show();
        // The cover and the match are told separately: Act looks at the cover to choose its steps,
        // the match gets its own setting.
        match->options->SetSleepMode();
    }
    void SwitchAutomaticPlay() {
        BattleManager* match = BattleManager::GetInstance();
        // Sets automatic play on or off with even chances, whatever it was before. A locked button
        // is left alone.
        if (match && !match->autoButton->IsLock()) match->autoButton->SetAuto(Below(2) == 0);
    }
    void WaitLong() { Wait(float(Below(20))); }
    void Tap() {
        Target target = ChooseTarget();
        Do("tap " + target.Path);
        Hold(target.Point, 0.02f);
    }
    // The last frame comes after the release, so the game has handled the whole touch before the
    // next step begins.
    void Hold(glm::vec2 point, float seconds) {
        Engine::Get<Input>().Press(0, point);
        Wait(seconds);
        Engine::Get<Input>().Release(0);
        Frame(0.02f);
    }
    void HoldLong() {
        Target target = ChooseTarget();
        Do("hold " + target.Path);
        // Between 0.3 and 3.2 seconds.
        Hold(target.Point, 0.3f + float(Below(30)) / 10);
    }
    void Drag() {
        Target target = ChooseTarget();
        glm::vec2 end = AnyPoint();
        Do("drag " + target.Path);
        Input& input = Engine::Get<Input>();
        input.Press(0, target.Point);
        // One drag in three rests before it moves.
        if (Below(3) == 0) Wait(0.7f);  // carried, not swiped
        int steps = 2 + Below(10);
        for (int i = 1; i <= steps; i++) {
            Frame(0.02f);
            // The finger goes in equal parts, with a frame before each: of four steps the first
            // covers a quarter of the way, and the last lands exactly on the end.
            input.Move(0, target.Point + (end - target.Point) * (float(i) / float(steps)));
        }
        Frame(0.02f);
        // One drag in twenty is cancelled instead of released, as when the system takes the touch
        // away.
        Below(20) ? input.Release(0) : input.Cancel(0);
        Frame(0.02f);
    }
    void TapWithTwo() {
        Target a = ChooseTarget(), b = ChooseTarget();
        Do("tap " + a.Path + " and " + b.Path);
        Input& input = Engine::Get<Input>();
        input.Press(0, a.Point);
        input.Press(1, b.Point);
        Frame(0.02f);
        // One of the two fingers goes first, by chance; the loop below then lifts the one that is
        // still down.
        input.Release(Below(2));
        Frame(0.02f);
        for (int finger : {0, 1}) {
            if (Input::FindTouch(finger)) input.Release(finger);
        }
        Frame(0.02f);
    }
    void GoBack() {
        Do("back");
        Engine::Get<Input>().PressKey(Key::Escape);
        Frame(0.02f);
        Engine::Get<Input>().ReleaseKey(Key::Escape);
        Frame(0.02f);
    }
    void Type() {
        // Plain, empty and blank text, a number too large for 32 bits, a negative one, letters
        // beyond ASCII, markup with a placeholder, and a text far too long for a name.
        static const std::vector<std::string> texts{"Mina",
                                                    "",
                                                    " ",
                                                    "1",
                                                    "99999999999",
                                                    "-1",
                                                    "가람 팀",
                                                    "🏐<b>[ff0000]{0}",
                                                    std::string(300, 'w')};
        std::vector<TextInput*> inputs;
        for (const TouchBox* box : TouchBox::Running()) {
            if (auto* input = box->GetObject()->GetComponent<TextInput>()) inputs.push_back(input);
        }
        if (inputs.empty()) return Tap();
        TextInput* input = OneOf(inputs);
        Do("type into " + input->GetObject()->Path());
        input->SetValue(OneOf(texts));
        Frame(0.02f);
    }
    void LeaveAndComeBack() {
        Do("leave the program and come back");
        Engine::Get<Input>().BackgroundChanged.Run(true);
        // Up to 19 seconds in the background; a draw of 0 comes back without a frame in between.
        Wait(float(Below(20)));
        Engine::Get<Input>().BackgroundChanged.Run(false);
    }
    void ChangeShape() {
        // Shapes of 16:9, 4:3 and 20:9, and one that is higher than wide.
        static const std::vector<glm::ivec2> windows{{640, 360}, {480, 360}, {800, 360}, {300, 360}};
        glm::ivec2 window = OneOf(windows);
        Do("a window of " + std::to_string(window.x) + " x " + std::to_string(window.y));
        Engine::Get<Display>().SetSize(window.x, Display::HeightFor(window.x, window.y));
    }

    struct Way {
        // Relative to the sum of its list, so a new entry makes all others a little rarer.
        int Weight;
        void (RestlessFinger::*Do)();
    };
    // Draws a number below the sum of the weights and takes them off one by one until it falls
    // below zero. In SleepOn, whose sum is 35, a draw of 22 becomes 2 after the first way and -2
    // after the second, so Tap is done.
    template <size_t Count>
    void DoOneOf(const Way (&ways)[Count]) {
        int chance = 0;
        for (const Way& way : ways) chance += way.Weight;
        chance = Below(chance);
        for (const Way& way : ways) {
            chance -= way.Weight;
            if (chance < 0) return (this->*way.Do)();
        }
    }
    // The world goes on meanwhile.
    void SleepOn() {
        static constexpr Way ways[] = {
            {20, &RestlessFinger::WaitLong},       {4, &RestlessFinger::Tap},
            {2, &RestlessFinger::GoBack},          {2, &RestlessFinger::SwitchAutomaticPlay},
            {2, &RestlessFinger::CutLine},         {2, &RestlessFinger::SetClock},
            {1, &RestlessFinger::LetMidnightCome}, {1, &RestlessFinger::LeaveAndComeBack},
            {1, &RestlessFinger::ChangeShape}};
        DoOneOf(ways);
    }
    void Act() {
        // The weights add up to 1032: more than half of the steps are taps, while a day passes
        // about once in a thousand steps.
        static constexpr Way ways[] = {{560, &RestlessFinger::Tap},
                                       {130, &RestlessFinger::GoOn},
                                       {10, &RestlessFinger::Watch},
                                       {90, &RestlessFinger::Drag},
                                       {50, &RestlessFinger::HoldLong},
                                       {80, &RestlessFinger::GoBack},
                                       {25, &RestlessFinger::TapWithTwo},
                                       {35, &RestlessFinger::Type},
                                       {5, &RestlessFinger::LeaveAndComeBack},
                                       {3, &RestlessFinger::ChangeShape},
                                       {40, &RestlessFinger::Sleep},
                                       {2, &RestlessFinger::SetClock},
                                       {1, &RestlessFinger::LetMidnightCome},
                                       {1, &RestlessFinger::LetADayPass}};
        // As long as the cover shows, SleepOn replaces the usual steps, and most of its weight
        // lies on waiting.
        if (FrontUiManager::GetInstance()->sleepMode->IsShow()) return SleepOn();
        // A locked screen mostly gets time to open; one round in five acts all the same, to try
        // touches against the lock.
        if (IsLocked() && !HasMessage() && Below(5)) return Wait(0.5f);
        DoOneOf(ways);
        // Nine pauses in ten last at most half a second, the others up to 5.9 seconds.
        Wait(Below(10) ? float(Below(6)) / 10 : float(Below(60)) / 10);
    }

    // ---- the second player ----

    void LetRivalAct() {
        // The rival needs a server that answers, so it rests while that one is silent or gone.
        if (_mood != Mood::Well) return;
        if (_rival) _rival->Watch();
        if (Clock::RealTime() < _nextRival) return;
        // It acts again after 3 to 22 seconds.
        _nextRival = Clock::RealTime() + 3 + Below(20);
        if (!_rival || !_rival->IsConnected()) {
            Do("a second player comes");
            // The old rival has to go first: the assignment below would build the new one while
            // the old one still exists.
            _rival.reset();
            // The rival runs frames through this callback, so log and lock are checked during its
            // steps as well.
            _rival = std::make_unique<Rival>(*server, InfoManager::Now(), [this] { Frame(ShortFrame); });
        } else {
            const ClientPlayerInstance* player = MyPlayer();
            bool isLive = player && server->Matches().FindMatch(player->Id) != 0;
            // The code of the first player's room is passed on; without a player it is empty.
            Do("the second player " + _rival->Act(_random, player ? player->BattleRoom->RoomCode : "") +
               (isLive ? " while the first one plays live" : ""));
        }
    }

    // ---- the server ----

    enum class Mood { Well, Silent, Gone };

    // Ends the old mood before it draws the next, so silence and absence never overlap. Of a
    // hundred draws about 40 refuse requests, 10 silence the server, 6 cut the line, 2 end it, and
    // the rest leave it well.
    void ChangeMood() {
        // Only a return from trouble starts the time for the lock anew; a change from well to well
        // must not hide a long lock.
        if (_mood != Mood::Well) _wellSince = Clock::RealTime();
        if (_mood == Mood::Silent) SetServerSilent(false);
        if (_mood == Mood::Gone) StartServerAgain();
        _mood = Mood::Well;
        _nextMood = Clock::RealTime() + 5 + Below(40);
        int chance = Below(100);
        if (chance < 40) {
            Do("the server will refuse some requests");
            // StateError stands twice and so makes up half of the refusals.
            static const std::vector<ResultCode> codes{ResultCode::StateError, ResultCode::StateError,
                                                       ResultCode::TimeError, ResultCode::DbError};
            for (PacketType type : Types()) {
                // About a quarter of the packet types get a refusal that waits for their next
                // request.
                if (Below(4) == 0) server->RefuseNext(type, OneOf(codes));
            }
        } else if (chance < 50) {
            Do("the server is silent");
            SetServerSilent(true);
            _mood = Mood::Silent;
            // Two silences in three last 1 to 4 seconds, the third one up to 40, so both short
            // gaps and long waits occur.
            _nextMood = Clock::RealTime() + 1 + Below(Below(3) ? 4 : 40);
        } else if (chance < 56) {
            CutLine();
        } else if (chance < 58) {
            Do("the server ends");
            // The rival was built on this server, so it has to go before the server does.
            _rival.reset();
            KillServer();
            _mood = Mood::Gone;
            _nextMood = Clock::RealTime() + Below(20);
        }
    }
    void CutLine() {
        // SleepOn calls this in any mood, and without a server there is no peer to look up. Before
        // the login the lookup may also find nobody.
        if (_mood == Mood::Gone) return;
        Do("the line is cut");
        if (auto peer = server->FindPeer(GameManager::MyPlayerId())) peer->Close();
    }
    static const std::vector<PacketType>& Types() {
        // Built once. A refused QuestClientProgress would leave the game's count ahead of the
        // server's, and the comparison at the end would fail.
        static const std::vector<PacketType> types = [] {
            std::vector<PacketType> all;
            for (PacketType type : EnumMembers<PacketType>()) all.push_back(type);
            // The game counts by itself what only it sees, and hears nothing of it.
            std::erase(all, PacketType::QuestClientProgress);
            return all;
        }();
        return types;
    }
    // Also takes back refusals that still wait for a request; otherwise they would strike on the
    // way home or during the final comparison.
    void Calm() {
        if (_mood == Mood::Silent) SetServerSilent(false);
        if (_mood == Mood::Gone) StartServerAgain();
        _mood = Mood::Well;
        server->RefuseNothing();
        _wellSince = Clock::RealTime();
    }

    // ---- what must hold ----

    void Fail(const std::string& what) {
        // The first 60 characters stand for the failure, so one that returns with other details
        // behind them is reported once. The trace gets each of them.
        if (_failures.insert(what.substr(0, 60)).second)
            ADD_FAILURE() << what << "\nafter: " << _last << " (" << int(Clock::RealTime() - _start) << "s)";
        _trace << "FAILED " << what << std::endl;
    }
    void CheckLog() {
        if (Log::Count(LogLevel::Error) == 0) return;
        for (const Log::Line& line : Log::Lines()) {
            if (line.Level == LogLevel::Error) Fail(line.Text);
        }
        // Cleared after reading, or the same lines would fail again in the next frame.
        Log::Clear();
    }
    // Messages lie above the covers: whoever sees one can go on.
    static bool HasMessage() { return FrontUiManager::GetInstance()->messages->Top() != nullptr; }
    static bool IsLocked() {
        const FrontUiManager& front = *FrontUiManager::GetInstance();
        return FrontUiManager::IsScreenLocked() || front.loading->IsActive() || front.sceneChange->IsShow();
    }
    static std::string HowTheMatchStands() {
        const BattleManager* match = BattleManager::GetInstance();
        if (!match) return "";
        return ", match at " + EnumName(match->GameState) + (match->IsPause ? ", paused" : "") +
               (match->IsWaitingSelect() ? ", waits for a card" : "") +
               (match->Match.IsGiveUp ? ", given up" : "") + (match->IsEndGame() ? ", over" : "") +
               (match->HasNotice() ? ", plays left" : "") + ", time x" + std::to_string(Clock::Scale());
    }
    // Runs after each frame. _freeAt moves along with the time while the server is unwell, the
    // screen is free or a message shows, and otherwise stands at the last such moment.
    void CheckLock() {
        double now = Clock::RealTime();
        if (_mood != Mood::Well || !IsLocked() || HasMessage()) _freeAt = now;
        // The later of the two moments counts: free until 100 and calmed at 130, the screen may
        // stay locked until 220.
        if (now - std::max(_freeAt, _wellSince) < LongestLock) return;
        const FrontUiManager& front = *FrontUiManager::GetInstance();
        Fail(std::string("the screen stays locked") + (FrontUiManager::IsScreenLocked() ? " by a lock" : "") +
             (front.loading->IsActive() ? " by the loading cover" : "") +
             (front.sceneChange->IsShow() ? " by the scene's cover" : "") + ", in " +
             EnumName(GameManager::CurrentScene()) + ", login " +
             (SignManager::IsLoginComplete() ? "complete" : "going on") + ", connection " +
             EnumName(NetworkManager::GetInstance()->State()) +
             (NetworkManager::GetInstance()->IsWaiting() ? ", waiting" : "") + HowTheMatchStands());
        // A restart gets the run out of the lock, and the new _freeAt gives the game its full time
        // before the next report.
        GameManager::RestartGame();
        _freeAt = now;
    }

    // The way home from anywhere, with what every player finds.
    void ComeHome() {
        // Home counts only when nothing covers it and its opening sequence is over; a popup of
        // that sequence could otherwise still come after the check.
        auto isHome = [] {
            if (!IsCurrent(SceneType::LobbyHome) || IsLocked() || HasMessage() || PopupManager::IsShowPopup())
                return false;
            return !Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>()->IsPlaying();
        };
        // Ends of paths again, for popups, matches, results, the title and the making of an
        // account.
        static constexpr const char* wayOut[] = {"okButton",     "closeButton", "giveUpButton",
                                                 "nextButton",   "storyButton", "backButton",
                                                 "agreeToggle",  "guestButton", "StartManager/startButton",
                                                 "cancelButton", "wakeButton",  "skipButton",
                                                 "touchArea",    "stopButton",  "touchCollider"};
        // Each step takes at least a second, so the player has more than six minutes of game time
        // to get home.
        for (int step = 0; step < 400; step++) {
            if (isHome()) return;
            // A new account needs a name before its button leads on. The step is part of it, so a
            // refused name isn't tried again.
            if (IsShown("PopupCreateAccount/nameInput"))
                Scenes::FindObject("PopupCreateAccount/nameInput")
                    ->GetComponent<TextInput>()
                    ->SetValue("M" + std::to_string(step));
            std::vector<const TouchBox*> exits;
            for (const TouchBox* box : TouchBox::Running()) {
                std::string path = box->GetObject()->Path();
                for (const char* end : wayOut) {
                    if (path.ends_with(end) && CanTap(path)) exits.push_back(box);
                }
            }
            // One step in four goes back even if there are exits, which breaks circles of buttons
            // that lead to each other.
            if (exits.empty() || Below(4) == 0) {
                // On the home screen without a popup there is nothing to leave, so it just waits.
                if (!IsCurrent(SceneType::LobbyHome) || PopupManager::IsShowPopup()) GoBack();
            } else {
                const TouchBox* exit = OneOf(exits);
                Do("leave by " + exit->GetObject()->Path());
                Hold(PointOn(*exit), 0.02f);
            }
            Wait(1);
        }
        std::string list;
        for (const TouchBox* box : TouchBox::Running()) {
            if (CanTap(box->GetObject()->Path())) list += "\n" + box->GetObject()->Path();
        }
        // Reached only when all steps are used up; the tree in the trace shows what stood in the
        // way.
        _trace << engine->DumpTree() << std::endl;
        Fail("there is no way home from " + EnumName(GameManager::CurrentScene()) + HowTheMatchStands() +
             ":" + list);
    }

    // Tells whether an event's screen is closed by its schedule. Other screens never count as
    // ended, nor does an event while there is no player.
    static bool HasEnded(SceneType event) {
        const ClientPlayerInstance* player = MyPlayer();
        if (!player) return false;
        DateTime now = InfoManager::Now();
        if (event == SceneType::LobbyGameEvent) return !player->GetActEventSchedule(now);
        return event == SceneType::LobbyGameEventStage && !player->GetEventStageSchedule(now);
    }

    // Chance alone hardly finds what lies deep in the menus.
    void GoSomewhere() {
        // The way home needs a server that answers, so the trouble ends first.
        Calm();
        ComeHome();
        // Counted from the arrival, not from the start of the way. PlayAStage and MeetSecondPlayer
        // add their own time to it.
        _nextVisit = Clock::RealTime() + 2 * 60;
        // ComeHome can give up; the visits below need the home screen and a player.
        if (!IsCurrent(SceneType::LobbyHome)) return;
        int chance = Below(10);
        if (chance < 3)
            PlayAStage();
        else if (chance < 5)
            MeetSecondPlayer();
        else
            VisitNextScreen();
    }
    void PlayAStage() {
        bool isRun = Below(2) == 0;
        Do(isRun ? "play a stage again and again" : "play a stage");
        MyPlayer()->StageAutoRepeat->SetAutoRepeat(isRun);
        EntriesOf(SceneType::Battle).front().Enter();
        // With the two minutes from GoSomewhere this leaves seven for a run and three for a single
        // match.
        _nextVisit += isRun ? 5 * 60 : 60;
        // Sleep looks for itself whether a match is there, and taps if not.
        Sleep();
    }
    void MeetSecondPlayer() {
        const std::string start = "LobbySquadManager/rootObj/squadObj/start/startButton";
        Do("look for the second player");
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad,
                                                   SceneLobbySquadArg{.InitBattleType = BattleType::RealPvp});
        Explorer::Settle();
        if (!CanTap(start)) return;  // the season is about to end
        // The member Tap() hides the free function of that name, hence the namespace.
        engine::Tap(start);
        // Waits up to a minute for the match. The rival is asked in the first round and then every
        // ten, since it may come, go or give up meanwhile.
        for (int i = 0; i < 60 && server->Matches().FindMatch(GameManager::MyPlayerId()) == 0; i++) {
            if (_rival && _rival->IsConnected() && i % 10 == 0) _rival->LookForOpponent();
            Wait(1);
        }
        _nextVisit += 60;
    }
    void VisitNextScreen() {
        constexpr int mostLooks = 30;
        static const std::vector<SceneType> screens = [] {
            std::vector<SceneType> all = EnumMembers<SceneType>();
            std::erase_if(all, [](SceneType screen) {
                return screen <= SceneType::LobbyHome || !SceneFlow::IsLobbyScene(screen);
            });
            return all;
        }();
        constexpr int betweenRooms = 6;  // squads lead into them
        // Usually the next screen in order, so that none is left to chance; one visit in six goes
        // to the squads and doesn't move _visit on.
        SceneType screen = Below(betweenRooms) ? screens[_visit++ % screens.size()] : SceneType::LobbySquad;
        const std::vector<ScreenEntry> entries = EntriesOf(screen);
        const ScreenEntry& entry = OneOf(entries);
        Do("go to " + EnumName(screen) + " " + entry.Name);
        int looks = 0;
        // True ends the exploring. A popup not chosen before in this run is taken with a chance of
        // one in four, and after 30 looks without a choice the next one ends it anyway.
        Explorer explorer([&](const std::string& popup) {
            bool isChosen = !popup.empty() && !_visited.contains(popup) && Below(4) == 0;
            if (isChosen) _visited.insert(popup);
            return isChosen || ++looks > mostLooks;
        });
        try {
            explorer.Explore(screen, entry);
        } catch (const ArgumentError& error) {
            // Entries with a name may be closed on some days. The plain entry must open, except
            // for an event that is over.
            if (entry.Name.empty() && !HasEnded(screen)) Fail(error.what());
            Do("find that closed today");
        }
        Do("explore up to " + explorer.LastTap());
        // The mood changes in the very next round, so trouble can strike while the screen just
        // reached is still open.
        _nextMood = Clock::RealTime();
    }

    void Play(int seed, double minutes) {
        _random = SeededRandom(seed);
        // Gives each seed another place to start in the list of screens; seed 1 begins at 14 and
        // seed 2 at 28, taken modulo its length.
        _visit = size_t(seed) * 14;
        Clock::SetUtcNow(DateTime(2026, 12, 31, 23, 59).ToUniversalTime());  // a year ends on the way
        _trace.open(testing::TempDir() + "restless_" + std::to_string(seed) + ".txt");
        // The remainder of the seed chooses the account: 0 makes a new one, 1 and 2 sign in the
        // tester in two variants.
        if (seed % 3 == 0) {  // somebody new
            AccountStore::NewAccount account = *server->Accounts().Create("Mina");
            Account{.Id = account.Id, .IdKey = account.IdKey}.Store();
        } else {
            SignInTester(*server, seed % 3 == 1);
        }
        Log::Clear();
        GoToTitle();
        // _nextVisit stays 0, so a player who has come far makes the first visit at once, and
        // ComeHome does the login.
        _start = _freeAt = _wellSince = _nextMood = Clock::RealTime();
        // A new account isn't sent anywhere; it only gets as far as the random steps take it.
        bool hasComeFar = seed % 3 != 0;
        while (Clock::RealTime() - _start < minutes * 60) {
            if (hasComeFar && Clock::RealTime() >= _nextVisit) GoSomewhere();
            if (Clock::RealTime() >= _nextMood) ChangeMood();
            if (MyPlayer()) LetRivalAct();
            Act();
        }
        Do("the server is well again");
        // Without the rival nothing else changes the account while both sides are compared.
        _rival.reset();
        Calm();
        // The home screen can show before the login is complete, so the way home is repeated until
        // it is.
        do {
            ComeHome();
            Wait(5);
        } while (!SignManager::IsLoginComplete());  // what comes with a new login is still on its way
        // Both sides are read after the last wait, with no frame between them. An empty text means
        // they agree.
        std::string differences =
            FindDifferences(*MyPlayer(), *server->Accounts().Get(MyPlayer()->Id, InfoManager::Now()));
        if (!differences.empty()) Fail("the game knows something else than the server:\n" + differences);
    }

    SeededRandom _random{0};
    std::ofstream _trace;
    std::string _last;
    // Starts of the failures already reported, and the popups that visits have stopped at.
    std::set<std::string> _failures, _visited;
    // Touches by path without digits; the empty key counts the tries that hit no box.
    std::map<std::string, int> _touched;
    std::unique_ptr<Rival> _rival;
    Mood _mood = Mood::Well;
    // Only grows; the list's length is applied where it is used.
    size_t _visit = 0;
    // All in seconds of Clock::RealTime, so steps that set the date don't move them.
    double _start = 0, _nextVisit = 0, _nextMood = 0, _wellSince = 0, _freeAt = 0, _nextRival = 0;
};

TEST_F(RestlessFinger, FindsNoFault) {
    // Seed 1 leaves a remainder of 1, so the usual run signs in the tester and makes visits.
    Play(NumberFrom("RESTLESS_SEED", 1), NumberFrom("RESTLESS_MINUTES", 30));
}

}  // namespace
}  // namespace vyr
