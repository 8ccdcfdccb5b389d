/*
 * Builds the program around the game and takes it through start, frames and restart. Start first
 * gives lower layers the callbacks they need, then makes the network, and after it resources,
 * language and settings. OnTouches sets the time and moves the local server and the network on. A
 * restart is only asked for by RestartGame and carried out by OnTouches, which ends the session,
 * clears what belonged to the player and loads the start scene.
 */
#include "app/GameShell.h"

#include "app/AdjustManager.h"
#include "app/GameManager.h"
#include "app/GameSession.h"
#include "app/LocalNotifications.h"
#include "app/PrefFile.h"
#include "app/Reconnection.h"
#include "ui/ResourceManager.h"
#include "app/ShellHosts.h"
#include "app/SignManager.h"
#include "ui/SoundManager.h"
#include "ui/ports/ChatPort.h"
#include "ui/ports/AlarmPort.h"
#include "ui/ports/BattlePort.h"
#include "ui/ports/CourtPorts.h"
#include "ui/ports/LobbyPort.h"
#include "app/settings/PopupContactUs.h"
#include "app/settings/PopupLobbyHomeSetting.h"
#include "app/settings/PopupNickNameChange.h"
#include "client/ClientPlayerInstance.h"
#include "client/PlayerFetches.h"
#include "client/PlayerPushes.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/UnitStats.h"
#include "core/common/CommonConsts.h"
#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/SeededRandom.h"
#include "data/enums/GraphicLevel.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/Records.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "data/tables/ServerInfo.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Scene.h"
#include "engine/TextTable.h"
#include "engine/input/Input.h"
#include "net/BufferPool.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"
#include "net/OnceRequestManager.h"
#include "net/OnceWebRequestManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/GraphicLevelManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"

namespace vyr {

// The order of the members matters: Host comes first because the others are built with it, and
// Game stands before Reconnection and Once, which take both. Destruction runs the other way round.
struct GameShell::Network {
    ShellNetHost Host;
    ShellClientHost ClientHost;
    NetworkManager Game{Host};
    vyr::Reconnection Reconnection{Game, Host};
    HttpManager Web{Host};
    OnceRequestManager Once{Game, Host};
    OnceWebRequestManager OnceWeb{Host};
};

// ---- what lower layers ask for ----

static void ConnectTables() {
    Engine::Get<TextTable>().Source = [](std::string_view key) {
        std::string name(key);
        // An unknown key is only logged; what is shown for it is still up to TryParseGetText.
        if (!TryParseEnum<LanguageKey>(name)) Log::Warning("there is no text \"" + name + "\"");
        return LanguageManager::TryParseGetText(name);
    };
    ConstantInfo::SetGetOverrideConstValue(GameManager::GetCurrentOverrideConstValue);
    QuestMoveSceneInfo::SetLobby(
        {UiQuestMoveSceneEffect::SetEffect, [](MoveSceneType type, int32_t id, std::function<void()> back) {
             SceneShortcuts::QuickMoveScene(static_cast<int32_t>(type), static_cast<uint32_t>(id),
                                          std::move(back));
         }});
    // Asks for the player in each call instead of keeping him, since each login brings a new one.
    // Without a player the level is 0.
    VyrBattleStat::SetVyrTvUnitLevelProvider([](int32_t unitClassId) {
        ClientPlayerInstance* player = GameManager::MyPlayer();
        return player ? player->VyrTvUnitStat->GetLevel(unitClassId) : 0;
    });
    GameTexts::SetDelegateUnitClassId([](int32_t id) { return UnitStats::GetDelegateUnitClassId(id); });
    GameTexts::SetPlayer([] {
        GameTexts::Player texts;
        const ClientPlayerInstance* player = GameManager::MyPlayer();
        // Before the login the texts get an empty Player. The room's points and objects can also
        // be missing later, and then keep their defaults.
        if (!player) return texts;
        texts.Level = player->Level();
        if (player->MyRoomProperty) texts.BestBeautyPoint = player->MyRoomProperty->BestBeautyPoint;
        for (const auto& [id, unit] : player->UnitList) texts.Units.push_back(unit);
        if (auto* objects = player->GetInstalledMyRoomObjects()) texts.RoomObjects = *objects;
        return texts;
    });
}

// Of the patched files on this device; made once.
static std::string GetAssetPassword() {
    std::string password = PlayerPrefs::GetLocalString(PlayerPrefKey::AssetPassword, "");
    // A stored password must stay: files already patched on this device were made for it.
    if (!password.empty()) return password;
    password = MakeRandomText(8);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::AssetPassword, password);
    return password;
}

static void SetEnvironment() {
    InfoEnvironment environment;
    environment.AssetPassword = GetAssetPassword();
    // Set twice. The server type comes from BuildInfo and decides the debug switch and the folder;
    // until then InfoManager has only the password.
    InfoManager::SetEnvironment(environment);

    ServerInfo::ServerType server = InfoManager::BuildInfo().ServerType();
    environment.IsDebug = server != ServerInfo::ServerType::Release;
    // One folder for each kind of server, such as "ResourcesRelease", so that their patched files
    // don't mix.
    std::filesystem::path downloads = DataFolder() / ("Resources" + EnumName(server));
    // The program deletes what it has there. A link leads to somebody else's files.
    std::error_code error;
    // Removes the link itself and leaves its target alone. With the error code neither call
    // throws, and a folder that doesn't exist yet counts as no link.
    if (std::filesystem::is_symlink(downloads, error)) std::filesystem::remove(downloads, error);
    // Ends with "/", so a file's name can be put straight behind it.
    environment.PatchPath = downloads.string() + "/";
    InfoManager::SetEnvironment(environment);
}

// For those who open them by their type.
static void ProvidePopups() {
    PopupManager::Provide<PopupLobbyHomeSetting>();
    PopupManager::Provide<PopupNickNameChange>();
    PopupManager::Provide<PopupContactUs>();
}

// Screens ask for their texts while they are built.
static void InitLanguage() {
    int32_t code = PlayerPrefs::GetLocalInt(PlayerPrefKey::LanguageCode, 0);
    // A stored number outside Kor to Jpn gives way to the market's language, Japanese or else
    // Korean, and the choice is stored for the next start. The check needs these two to stay the
    // first and last language.
    if (code < static_cast<int32_t>(LanguageCode::Kor) || code > static_cast<int32_t>(LanguageCode::Jpn)) {
        bool isJapanese = InfoManager::BuildInfo().NationType() == NationInfo::NationType::Jpn;
        code = static_cast<int32_t>(isJapanese ? LanguageCode::Jpn : LanguageCode::Kor);
        PlayerPrefs::SetLocalValue(PlayerPrefKey::LanguageCode, code);
    }
    LanguageManager::Init(static_cast<LanguageCode>(code));
    // Raised only after Init, so whoever notices the new version finds the new texts in place.
    Engine::Get<TextTable>().Version++;
}

// Silence leaves the stored volumes untouched, so a later call with true brings back what the
// player chose. A volume that was never set is 1.
static void SetVolumes(bool isHeard) {
    auto volumeOf = [&](PlayerPrefKey key) { return isHeard ? PlayerPrefs::GetLocalFloat(key, 1) : 0.0f; };
    SoundManager::SetVolumeBgm(volumeOf(PlayerPrefKey::SettingBgm));
    SoundManager::SetVolumeSfx(volumeOf(PlayerPrefKey::SettingSfx));
    SoundManager::SetVolumeVoice(volumeOf(PlayerPrefKey::SettingVoice));
}

static void ApplySettings() {
    SetVolumes(true);
    GraphicLevelManager::SetLevel(
        static_cast<GraphicLevel>(PlayerPrefs::GetLocalInt(PlayerPrefKey::SettingGraphicsQuality, 2)));
    // The default of 0 means 60 frames per second. The call also stores the number.
    GameManager::SetTargetFrameRate(PlayerPrefs::GetLocalInt(PlayerPrefKey::SettingFrameRate, 0));
    Engine::Get<Device>().SetSleepTimeout(Device::NeverSleep);
}

// ---- the program ----

GameShell::GameShell() = default;
// Defined here because Network is a complete type only in this file, and destroying it needs that.
GameShell::~GameShell() = default;

void GameShell::Start(LocalServerPort server) {
    // Comes first, as the buffer pool on the next line takes its packet size from these constants.
    CommonConsts::Init();
    BufferPool::Init(CommonConsts::PacketSize, 500);
    InitRecords();
    SetEnvironment();
    ConnectTables();
    ProvidePopups();

    GameShell& shell = Engine::Get<GameShell>();
    shell._server = std::move(server);
    // Needs _server, so it follows the move, and it comes before the network exists, so that
    // ServerInfo is settled before anything can connect.
    shell.FindServer();
    shell._network = std::make_unique<Network>();
    // Host and Reconnection need each other. Reconnection gets Host when it is built, so Host can
    // learn of it only afterwards.
    shell._network->Host.UseReconnection(shell._network->Reconnection);
    AddPlayerFetches(shell._network->Once);
    TakePlayerPushes(shell._network->Game);
    // Behind other programs the game is silent and its notifications are planned; in front again,
    // they are cancelled and the volumes return. The network manager is looked up each time, as
    // there may be none.
    Engine::Get<Input>().BackgroundChanged.Add([](bool isBehind) {
        SetVolumes(!isBehind);
        isBehind ? LocalNotifications::Plan() : LocalNotifications::Cancel();
        if (NetworkManager* net = NetworkManager::GetInstance()) net->OnApplicationPause(isBehind);
    });

    ResourceManager::Init();
    InitLanguage();
    ApplySettings();
    // Called at each start, but AdjustCheck lets Install through only the first time.
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::Install);
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::LaunchApp);
}

void GameShell::FindServer() const {
    // A port without UseFor leaves ServerInfo as it was loaded. Restart calls this again once the
    // client's tables have been cleared.
    if (_server.UseFor) _server.UseFor(InfoManager::ServerInfo());
}

void GameShell::OnTouches() {
    if (!_network) return;
    // The flag is cleared before Restart runs, so a restart asked for meanwhile waits for the next
    // call. Restart comes before the rest, which then already works for the new session.
    if (std::exchange(_isRestarting, false)) Restart();
    InfoManager::SetNow(GameManager::ServerTime());
    // Steps before the network is updated, so that what the local server sends can be taken in the
    // same frame.
    if (_server.Step) _server.Step(Clock::UtcNow().ToLocalTime());
    _network->Game.Update(Clock::RealDelta());
    _network->Web.Update(Clock::RealDelta());
}

// What still shows belongs to the player who goes, and does nothing without him.
static void StopScreens() {
    // The first scene is left out, so there has to be at least one. Both lists are copied, since
    // switching an object off may change them during the walk.
    for (const Scene* scene : std::vector<Scene*>(Scenes::All().begin() + 1, Scenes::All().end())) {
        for (Object* object : std::vector<Object*>(scene->Objects())) object->Off();
    }
}

void GameShell::Restart() {
    StopScreens();
    // Before the network is cut and cleared: an InSession action that this sets off is then
    // already out of date and does nothing.
    GameSession::End();
    GameManager::VisitPlayerIdList().clear();
    _network->Game.Disconnect(DisconnectType::Force);
    SoundManager::UnloadAll();
    ResourceManager::UnloadAll();
    _network->Web.Clear();
    _network->Once.ClearRequestList();
    _network->OnceWeb.ClearRequestList();
    FrontUiManager::DestroySelf();
    VyrEffectManager::DestroySelf();

    // These three may not exist at the moment, hence the checks; the ports below are always asked.
    if (BattlePort* battle = BattlePort::GetInstance()) battle->Clear();
    if (BattleResultPort* result = BattleResultPort::GetInstance()) result->Clear();
    if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->Clear();
    HomeCourtPort::Get().LobbyHomeBattleDestroySelf();
    MyRoomPort::Get().LobbyMyRoomObjDestroySelf();
    AlarmPort::Get().ClearGachaSchedule();

    SignManager::SignOut();
    // After the screens and ports, which may still look at the player while they are cleared.
    GameManager::ClearMyPlayer();
    InfoManager::ClearClientXml();
    // Follows ClearClientXml, so that the local server is entered in the tables the new session
    // uses. The language comes next, because the start scene needs its texts.
    FindServer();
    InitLanguage();
    Scenes::Load(EnumName(SceneType::Start));  // at once: what was there gets no other frame
}

// An unfinished login counts as waiting too. Needs the managers that Start makes, so it can't be
// asked earlier.
bool GameShell::IsWaitingForAnswer() {
    return !SignManager::IsLoginComplete() || NetworkManager::GetInstance()->IsWaiting() ||
           OnceRequestManager::GetInstance()->IsFetching() || HttpManager::GetInstance()->IsWaiting() ||
           ChatPort::Get().IsWaiting();
}

// Only leaves a request, so the code that calls it, often on a screen about to go, can finish
// first.
void GameManager::RestartGame() { Engine::Get<GameShell>().RestartSoon(); }

}  // namespace vyr
