/*
 * Brings the game and its server together. StartGame makes a server in this process and hands it
 * to GameShell as two functions, one that points the game to it and one that runs it step by step.
 * JoinGame instead lets the game play on the server of another program, so its step only passes
 * the time. Both prepare the data folder, constants and buffers before the shell starts, and
 * define the scenes after it. SignInTester comes after StartGame and makes an account only where
 * this device has none.
 */
#include "program/GameProgram.h"

#include "app/Account.h"
#include "app/GameManager.h"
#include "app/GameShell.h"
#include "app/GameTables.h"
#include "app/PlayerPrefs.h"
#include "app/SignManager.h"
#include "app/start/StartManager.h"
#include "core/common/CommonConsts.h"
#include "core/common/Files.h"
#include "core/common/Socket.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "engine/Clock.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleResultManager.h"
#include "minigame/MiniGameManager.h"
#include "net/BufferPool.h"
#include "program/SharedServer.h"
#include "server/LocalServer.h"
#include "server/account/TestAccount.h"
#include "story/player/DialogueHost.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

static void DefineScenes() {
    StartManager::DefineScene();
    LobbyManager::DefineScene();
    BattleManager::DefineScenes();
    BattleResultManager::DefineScenes();
    MiniGameManager::DefineScene();
    DialogueHost::Start();
}

// A live match comes unasked, play by play.
static bool IsInLiveMatch() {
    SceneType scene = GameManager::CurrentScene();
    // The scene alone isn't enough: an offline match is in the same scenes but has nothing to wait
    // for.
    return BattleEntry::Now().IsOnlineMode &&
           (scene == SceneType::Battle || scene == SceneType::BattleLoading);
}

bool IsWaitingForServer() { return GameShell::IsWaitingForAnswer() || IsInLiveMatch(); }

// Both functions share ownership of the server, so it lives as long as the port is kept, even if
// the caller lets go of it.
LocalServerPort PortTo(std::shared_ptr<LocalServer> server, double waitSeconds) {
    auto step = [server, waitSeconds, wasFailing = false](DateTime now) mutable {
        bool isFailing = server->Accounts().IsFailing();  // answers wait until there is room again
        // Shows the popup once for each spell of failure. On the first failing step wasFailing is
        // false, so it appears; on the next it is true, so it doesn't. A good step sets it back to
        // false below, and a later failure is announced again.
        if (isFailing && !std::exchange(wasFailing, isFailing))
            FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::NothingIsSaved),
                                            nullptr, 2);
        wasFailing = isFailing;
        // Taken afresh before each step, as the player can change while the game runs.
        server->HostId = GameManager::MyPlayerId();
        server->Step(now, IsWaitingForServer() ? waitSeconds : 0);
    };
    return {.UseFor = [server](ServerInfo& servers) { server->UseFor(servers); }, .Step = step};
}

static void Prepare(const std::filesystem::path& dataFolder) {
    SetDataFolder(dataFolder);
    // Has to come before the next line, which reads PacketSize.
    CommonConsts::Init();
    BufferPool::Init(CommonConsts::PacketSize, 500);
}

std::shared_ptr<LocalServer> StartGame(const std::filesystem::path& dataFolder, double waitSeconds,
                                       bool hasTutorial) {
    Prepare(dataFolder);
    auto server = std::make_shared<LocalServer>(
        LocalServer::Settings{.File = dataFolder / "accounts", .HasTutorial = hasTutorial});
    GameShell::Start(PortTo(server, waitSeconds));
    DefineScenes();
    // The caller shares the server with the shell and can go on to sign somebody in on it.
    return server;
}

// So that nothing opens by itself on the home screen, or before a match.
static void NoteAllSeen() {
    for (PlayerPrefKey opened :
         {PlayerPrefKey::UnlockClan, PlayerPrefKey::UnlockMyRoom, PlayerPrefKey::UnlockFanClub,
          PlayerPrefKey::UnlockVyrTvLobbyHome, PlayerPrefKey::UnlockSpecialMissionLobbyHome})
        PlayerPrefs::SetLocalValue(opened, true);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::FirstNewHelpCheck, R"({"Battle":{"0":true,"1":true}})");
    GameManager::SetIsFirstNoticeShow(true);
    GameManager::SetIsFirstNoticeBannerShow(true);
    GameManager::SetIsFirstEventStageBannerShow(true);
}

static void SpeakEnglish() {
    // The preference keeps the choice for later starts; the next line makes it count now.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::LanguageCode, static_cast<int32_t>(LanguageCode::Eng));
    LanguageManager::Init(LanguageCode::Eng);
}

static void MakeTester(LocalServer& server, bool hasPast) {
    SpeakEnglish();
    LoadGameTables();
    AccountStore::NewAccount tester =
        MakeTestAccount(server.Accounts(), Clock::UtcNow().ToLocalTime(), hasPast);
    AttendanceInstance& days = *server.Accounts().Get(tester.Id, InfoManager::Now())->Attendance;
    // Closes the gap between the two: at a Progress of 3, the RewardStep becomes 3 as well.
    days.RewardStep = days.Progress;
    // Must succeed before the device stores the id. Otherwise the device would hold an account
    // that the server lacks, and SignInTester, seeing an id, would not make another.
    if (!server.Accounts().Save()) throw DataError("the tester can't be kept");
    Account{.Id = tester.Id, .IdKey = tester.IdKey}.Store();
}

void SignInTester(LocalServer& server, bool hasPast) {
    if (!Account::Stored().Id) MakeTester(server, hasPast);
    NoteAllSeen();  // for some of it, each account has a note of its own
}

void JoinGame(const std::filesystem::path& dataFolder, double waitSeconds) {
    SharedServer::Word word = SharedServer::Find(dataFolder);
    // A folder of its own, so that the second player's settings and account don't overwrite those
    // of the first.
    std::filesystem::path folder = dataFolder / "partner";
    std::shared_ptr<void> lock = TryLock(folder / "settings");  // for as long as the game lasts
    // Checked before Enter, which renews the partner's key: a third program must not do that while
    // the second one plays.
    if (!lock) throw DataError("two play in " + dataFolder.string() + " already");
    AccountStore::NewAccount me = SharedServer::Enter(word);
    Prepare(folder);
    GameShell::Start(
        {.UseFor = [dataFolder](ServerInfo& servers) { SharedServer::UseFor(servers, dataFolder); },
         .Step =
             [waiter = std::make_shared<Waiter>(), waitSeconds, lock](DateTime) {
                 // There is no server to step here, so this merely lets time pass for the other
                 // program. The lock is captured to keep it held as long as the shell keeps this
                 // function.
                 if (waitSeconds > 0 && IsWaitingForServer()) waiter->Wait(waiter->Now() + waitSeconds);
             }});
    DefineScenes();
    Account known = Account::Stored();
    // Both are needed: a stored account with a platform but an Id of 0 isn't new. It then differs
    // from me.Id and is left alone below.
    bool isNew = known.Id == 0 && known.Platform == LoginPlatformType::None;
    if (!isNew && known.Id != me.Id) return;  // he plays with an account of his own since
    if (isNew) SpeakEnglish();
    known.Id = me.Id;
    // Replaced even when the id is the same, because each Enter brings a renewed key.
    known.IdKey = me.IdKey;
    known.Store();
    NoteAllSeen();
}

}  // namespace vyr
