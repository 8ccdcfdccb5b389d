#include "Game.h"

#include "app/Account.h"
#include "app/GameShell.h"
#include "app/GameTables.h"
#include "app/start/StartManager.h"
#include "core/common/CommonConsts.h"
#include "core/common/Files.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/shell/PlainScreen.h"
#include "net/BufferPool.h"
#include "server/TestAccount.h"

namespace vyr {

GameTest::GameTest() : folder(std::filesystem::temp_directory_path() / ("game-" + std::to_string(getpid()))) {
    std::filesystem::remove_all(folder);
    StartProgram();
}

GameTest::~GameTest() {
    EndProgram();
    std::filesystem::remove_all(folder);
    InfoManager::Clear();
}

void GameTest::StartProgram() {
    EndProgram();
    engine = std::make_unique<Engine>();
    Clock::SetUtcNow(DateTime(2026, 3, 4, 12));
    SetDataFolder(folder);
    CommonConsts::Init();
    BufferPool::Init(CommonConsts::PacketSize, 500);
    server = std::make_shared<LocalServer>(LocalServer::Settings{.File = folder / "accounts"});
    GameShell::Start({.UseFor = [this](ServerInfo& servers) { server->UseFor(servers); },
                      .Step = [this](DateTime now) { server->Step(now, 0.002); }});
    StartManager::DefineScene();
    LobbyManager::DefineScene();
    LobbyHomeManager::DefineScene();
    PlainScreen::DefineMissing();
}

void GameTest::EndProgram() {
    engine.reset();
    server.reset();
}

void GameTest::Frames(int count) {
    // Short ones: a waiting answer takes real time, and no limit should pass meanwhile.
    for (int i = 0; i < count; i++) engine->Frame(0.005f);
}

void GameTest::Until(const std::function<bool()>& isSo) {
    constexpr int limit = 20000;
    int frames = 0;
    while (!isSo() && frames++ < limit) Frames(1);
    ASSERT_LT(frames, limit) << engine->DumpTree();
}

void GameTest::GoToTitle() {
    Scenes::Load("Start");
    Until([] { return IsShown("StartManager/startButton") || IsShown("StartManager/signIn"); });
}

void GameTest::GoToLobby() {
    LoadGameTables();
    AccountStore::NewAccount tester = MakeTestAccount(server->Accounts(), Clock::UtcNow().ToLocalTime());
    Account{.Id = tester.Id, .IdKey = tester.IdKey}.Store();
    // The home screen has nothing to show by itself.
    for (PlayerPrefKey shown :
         {PlayerPrefKey::UnlockClan, PlayerPrefKey::UnlockMyRoom, PlayerPrefKey::UnlockFanClub})
        GameManager::SetLocalValue(shown, true);
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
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
std::string GameTest::TextOf(std::string_view path) {
    Object* object = Scenes::FindObject(path);
    return object && object->GetComponent<Label>() ? object->GetComponent<Label>()->GetText() : "";
}

}  // namespace vyr
