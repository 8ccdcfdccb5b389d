/*
 * Runs the game and a local server side by side for the screen tests, both started on one data
 * folder. Time moves by frames that the tests ask for, and waiting means running frames until a
 * condition holds, so that answers, scenes and popups can move on in between. The engine and the
 * server can be ended or silenced separately, while the folder carries what is stored from one
 * start to the next. The way home leads from the sign-in over the title and the start button to
 * the closing of the greeting popups.
 */
#include "Game.h"

#include "app/GameShell.h"
#include "data/load/InfoManager.h"
#include "data/tables/ServerInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "program/GameProgram.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

GameTest::GameTest(EngineOptions theOptions)
    : options(std::move(theOptions)),
      folder(std::filesystem::temp_directory_path() / ("game-" + std::to_string(getpid()))) {
    std::filesystem::remove_all(folder);
    StartProgram();
}

GameTest::~GameTest() {
    EndProgram();
    std::filesystem::remove_all(folder);
    InfoManager::ClearClientXml();  // the tables stay for the next test
}

void GameTest::StartProgram() {
    // The old engine has to be gone first: the assignment below would make the new one before it
    // destroyed the old one. At the first start both pointers are null, and nothing happens.
    EndProgram();
    engine = std::make_unique<Engine>(options);
    Clock::SetUtcNow(DateTime(2026, 3, 4, 12).ToUniversalTime());
    server = StartGame(folder, ServerWait);
}

void GameTest::EndProgram() {
    engine.reset();
    server.reset();
}

// The address is read and the shell turned away while server still points to the old one. The web
// port is what follows the last colon: "…:8080" gives 8080.
void GameTest::KillServer() {
    std::string web = server->WebAddress();
    _address = {folder / "accounts", server->GamePort(), uint16_t(std::stoi(web.substr(web.rfind(':') + 1)))};
    SetServerSilent(true);
    server.reset();
}
void GameTest::StartServerAgain() {
    server = std::make_shared<LocalServer>(_address);
    SetServerSilent(false);
}
void GameTest::SetServerSilent(bool isSilent) {
    LocalServerPort port = PortTo(server, ServerWait);
    // The silent port keeps a copy of the server info as it is at this moment and hands it back
    // unchanged.
    if (isSilent)
        port = {.UseFor = [there = InfoManager::ServerInfo()](ServerInfo& servers) { servers = there; }};
    Engine::Get<GameShell>().UseServer(std::move(port));
}

void GameTest::Frames(int count) { engine->Frames(count, ShortFrame); }

// The condition is looked at before each frame, so one that already holds costs none. While an
// answer is awaited a frame lasts frameSeconds, otherwise at least QuietFrame: 0.005 becomes 0.03,
// and 0.1 stays. A failure leaves this method alone; the caller goes on.
void GameTest::Until(const std::function<bool()>& isSo, float frameSeconds) {
    constexpr int limit = 20000;
    int frames = 0;
    while (!isSo() && frames++ < limit)
        engine->Frame(IsWaitingForServer() ? frameSeconds : std::max(frameSeconds, QuietFrame));
    ASSERT_LT(frames, limit) << engine->DumpTree();
}

void GameTest::GoToTitle() {
    Scenes::Load("Start");
    Until([] { return IsShown("StartManager/startButton") || IsShown("StartManager/signIn"); });
}

void GameTest::GoToLobby() {
    SignInTester(*server);
    GoToTitle();
    Tap("StartManager/startButton");
    WaitForHome();
}

void GameTest::WaitForHome() {
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
    // One popup may follow another, so the closing is tried before each frame until the entry has
    // ended and none is left.
    Until([entry] {
        CloseGreeting();
        return !entry->IsPlaying() && !PopupManager::IsShowPopup();
    });
}

// Nothing here loads the title: the game has to go there by itself once the clock has jumped. The
// greeting of the new day is left open.
void GameTest::TravelTo(DateTime time) {
    Clock::SetUtcNow(time.ToUniversalTime());
    Until([] { return CanTap("StartManager/startButton"); });
    Tap("StartManager/startButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

// Not while it grows: who closes it that early takes no reward of the day.
void GameTest::CloseGreeting() {
    constexpr std::pair<const char*, const char*> buttons[] = {{"PopupReward", "/okButton"},
                                                               {"PopupLobbyHomeAttendance", "/closeButton"},
                                                               {"PopupPackagePopup", "/closeButton"}};
    for (auto [popup, button] : buttons) {
        std::string path = std::string(popup) + button;
        if (IsShown(popup) && Scenes::FindObject(popup)->LocalScale().x == 1 && CanTap(path)) Tap(path);
    }
}

bool GameTest::IsCurrent(SceneType screen) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    LobbyScene* current = lobby ? lobby->GetCurrentLobbyScene() : nullptr;
    return current && current->Type() == screen && current->IsTimelineEnd();
}
bool GameTest::IsShown(std::string_view path) {
    Object* object = Scenes::FindObject(path);
    return object && object->IsActive();
}
// Empty also when the object or its label is missing.
std::string GameTest::TextOf(std::string_view path) {
    Object* object = Scenes::FindObject(path);
    return object && object->GetComponent<Label>() ? object->GetComponent<Label>()->GetText() : "";
}

}  // namespace vyr
