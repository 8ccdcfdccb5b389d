#include "tools/Explorer.h"

#include <algorithm>
#include <chrono>
#include <map>
#include <thread>

#include "app/GameManager.h"
#include "app/GameShell.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/PackageGachaInfo.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Faults.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "match/play/BattleEntry.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/StagePackets.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/PopupBase.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/ShowPorts.h"

namespace vyr {

namespace {

// Answers take real time: in short frames no limit passes meanwhile.
constexpr float ShortFrame = 0.02f, LongFrame = 0.1f;

PopupGroup* ShownPopups() {
    FrontUiManager& front = *FrontUiManager::GetInstance();
    for (PopupGroup* group : {front.messages.Get(), front.popups.Get(), PopupGroup::Find()}) {
        if (group && group->Top()) return group;
    }
    return nullptr;
}

bool IsBusy() {
    FrontUiManager& front = *FrontUiManager::GetInstance();
    if (FrontUiManager::IsScreenLocked() || front.loading->IsActive() || front.sceneChange->IsShow())
        return true;
    LobbyManager* lobby = LobbyManager::GetInstance();
    LobbyScene* screen = lobby ? lobby->GetCurrentLobbyScene() : nullptr;
    return screen && screen->Type() == GameManager::CurrentScene() && !screen->IsTimelineEnd();
}

bool IsShown(std::string_view path) {
    Object* object = Scenes::FindObject(path);
    return object && object->IsActive();
}

const TouchBox* BoxOf(std::string_view button) {
    const Object* object = Scenes::FindObject(button);
    return object ? object->GetComponent<TouchBox>() : nullptr;
}

// Out of sight, perhaps.
bool IsInList(std::string_view button) {
    const TouchBox* box = BoxOf(button);
    return box && ScrollView::Around(*box->GetObject());
}

// The show of a draw and a story cover all else, and end by buttons of their own.
void EndShows() {
    constexpr std::string_view ways[] = {"/skipButton", "/closeBtnObj", "/menuButton", "/okButton",
                                         "/touchArea"};
    auto isShowing = [] { return GachaShowPort::Get().IsShow() || DialoguePort::Get().IsPlaying(); };
    auto findWay = [&]() -> std::string {
        for (std::string_view way : ways) {
            for (const TouchBox* box : TouchBox::Running()) {
                std::string path = box->GetObject()->Path();
                if (path.ends_with(way) && CanTap(path)) return path;
            }
        }
        return "";
    };
    for (int i = 0; i < 60 && isShowing(); i++) {
        if (std::string way = findWay(); !way.empty()) Tap(way);
        Explorer::Settle();
    }
}

// A short stage of the story, until its buttons are there.
void EnterMatch() {
    constexpr int32_t stageId = 110104;
    RequestStageEnter enter;
    enter.StageClassId = stageId;
    enter.DeckType = DeckType::Normal_1;
    Ask(enter,
        [] { BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = stageId}); });
    for (int i = 0; i < 60 && !CanTap("BattleManager/rootPanel/options/optionButton"); i++) {
        Explorer::Settle();
        EndShows();
    }
}

// The screen of a room is for those who are in one.
void EnterRoom() {
    RequestBattleRoomOrderCreate create;
    create.UseDeckType = DeckType::Normal_1;
    Tell(create);
    for (int i = 0; i < 60 && MyPlayer()->BattleRoom->RoomCode.empty(); i++) Explorer::Settle();
}

// Some screens show one of several things: here what is open now.
ISceneArg ArgOf(SceneType screen) {
    constexpr int32_t WonWithAllStars = 110203;
    DateTime now = InfoManager::Now();
    if (screen == SceneType::LobbyGameRoom) EnterRoom();
    if (screen == SceneType::LobbyGameStory)
        return SceneLobbyGameStoryArg{.InitStageClassId = WonWithAllStars};
    if (screen == SceneType::LobbyGameEvent)
        return SceneLobbyGameEventArg{.Schedule = MyPlayer()->GetActEventSchedule(now)};
    if (screen == SceneType::LobbyGameEventStage)
        return SceneLobbyGameEventStageArg{MyPlayer()->GetEventStageSchedule(now)};
    if (screen == SceneType::LobbyGameDayDungeon) {
        for (const auto& [id, dungeon] : InfoManager::DayDungeonInfos()) {
            if (std::ranges::count(dungeon->OpenDays, now.DayOfWeek())) return SceneLobbyGameDayDungeon{id};
        }
    }
    if (screen == SceneType::LobbyPackageGacha) {
        for (const auto& [id, schedule] : MyPlayer()->PackageScheduleList) {
            if (InfoManager::PackageGachaInfos().Find(schedule->PackageClassId))
                return SceneLobbyPackageGacha{.ScheduleId = id};
        }
    }
    return {};
}

void ClosePopups() {
    for (int i = 0; i < 20 && ShownPopups(); i++) {
        ShownPopups()->Top()->Close();
        Explorer::Settle();
    }
}

// The title anew, up to where it waits for the player.
bool GoToTitle() {
    GameManager::RestartGame();
    auto isWaiting = [] { return IsShown("StartManager/signIn") || IsShown("StartManager/startButton"); };
    for (int i = 0; i < 50; i++) {
        Explorer::Settle();
        if (isWaiting()) return true;
    }
    return false;
}

bool GoToLobby() {
    if (LobbyManager::GetInstance()) return true;
    if (!IsShown("StartManager")) {
        GameManager::RestartGame();
        Explorer::Settle();
    }
    for (int i = 0; i < 50 && !LobbyManager::GetInstance(); i++) {
        if (CanTap("StartManager/startButton")) Tap("StartManager/startButton");
        Explorer::Settle();
    }
    return LobbyManager::GetInstance();
}

// The buttons of the uppermost popup, or else of the screen. Those around all screens belong to the home
// screen.
std::vector<std::string> ButtonsInSight() {
    PopupGroup* popups = ShownPopups();
    const Object* popup = popups ? popups->Top()->GetObject() : nullptr;
    const Object& front = *FrontUiManager::GetInstance()->GetObject();
    LobbyManager* lobby = LobbyManager::GetInstance();
    bool hasShell = GameManager::CurrentScene() == SceneType::LobbyHome;
    std::vector<std::string> buttons;
    for (const TouchBox* box : TouchBox::Running()) {
        const Object& object = *box->GetObject();
        bool isThere =
            popup ? object.IsBelow(*popup)
                  : !object.IsBelow(front) && (hasShell || !lobby || !object.IsBelow(*lobby->GetObject()));
        if (isThere && !box->Clicked.IsEmpty()) buttons.push_back(object.Path());
    }
    return buttons;
}

// First what there is to see in this view, then other views, and last what leads away.
int TurnOf(const std::string& button) {
    std::string name = button.substr(button.rfind('/') + 1);
    auto begins = [&](std::initializer_list<std::string_view> words) {
        return std::ranges::any_of(words, [&](std::string_view word) { return name.starts_with(word); });
    };
    if (begins({"ok", "close", "cancel", "back", "nextButton"})) return 2;
    return begins({"tab", "prev", "next", "arrow", "difficulty"}) ? 1 : 0;
}

}  // namespace

// --- where it is

Explorer::Place Explorer::Now() {
    PopupGroup* popups = ShownPopups();
    return {GameManager::CurrentScene(), popups ? std::string(popups->Top()->GetType().Name) : ""};
}

bool Explorer::Settle() {
    constexpr int Calm = 6, Patience = 2000;
    int calm = 0;
    for (int i = 0; i < Patience && calm < Calm; i++) {
        bool isBusy = IsBusy();
        Engine::GetInstance()->Frame(isBusy ? ShortFrame : LongFrame);
        if (isBusy && GameShell::IsWaitingForAnswer())
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        calm = isBusy ? 0 : calm + 1;
    }
    return calm == Calm;
}

bool Explorer::GoTo(SceneType screen) {
    if (screen == SceneType::Start) return GoToTitle();
    if (GameManager::CurrentScene() == screen && !ShownPopups()) return true;
    bool isMatch = screen == SceneType::Battle, isGame = screen == SceneType::MiniGame;
    bool hasWay = SceneFlow::IsLobbyScene(screen) || isMatch || isGame;
    if (!hasWay || !GoToLobby()) return false;
    for (int i = 0; i < 5; i++) {
        EndShows();
        ClosePopups();
        if (GameManager::CurrentScene() == screen) return true;
        if (isMatch)
            EnterMatch();
        else if (isGame)
            GameManager::ChangeScene(screen);
        else
            LobbyManager::GetInstance()->AddLobbyScene(screen, ArgOf(screen));
        Settle();
    }
    return false;
}

void Explorer::Open(const std::string& screen, const std::string& popup) {
    std::optional<SceneType> scene = TryParseEnum<SceneType>(screen);
    if (!scene || !Scenes::IsDefined(screen) || !GoTo(*scene))
        throw ArgumentError("there is no way to a screen " + screen);
    Explorer explorer([&](const std::string& shown) { return shown == "Popup" + popup; });
    if (!popup.empty() && !explorer.Explore())
        throw ArgumentError("nothing on " + screen + " opens a popup " + popup);
}

// --- what there is

bool Explorer::Explore() {
    _screen = GameManager::CurrentScene();
    return ExplorePlace();
}

// What was tapped at one place. Of rows that are alike a few are enough, and fewer when nothing new comes.
struct Explorer::Tried {
    static constexpr int Enough = 8, Known = 4;
    std::set<std::string> Buttons;
    std::map<std::string, int> Alike;

    std::optional<std::string> Next() {
        std::vector<std::string> buttons = ButtonsInSight();
        std::ranges::stable_sort(buttons, {}, TurnOf);
        for (const std::string& button : buttons) {
            if (Alike[PathOfAll(button)] >= Enough || !Buttons.insert(button).second) continue;
            if (CanTap(button) || IsInList(button)) return button;
        }
        return std::nullopt;
    }
    void Note(const std::string& button, bool isKnown) { Alike[PathOfAll(button)] += isKnown ? Known : 1; }
};

// True when that was it.
bool Explorer::ExplorePlace() {
    Place place = Now();
    if (_visit(place.Popup)) return true;
    Tried tried;
    while (std::optional<std::string> button = tried.Next()) {
        Follow(*button);
        Place now = Now();
        bool isNew = now != place && !now.Popup.empty() && _seen.insert(now.Popup).second;
        tried.Note(*button, now != place && !isNew);
        if (isNew) {
            _way.push_back(*button);
            if (ExplorePlace()) return true;
            _way.pop_back();
        } else if (_visit(now.Popup)) {
            return true;
        }
        if (!ComeBack(place)) return false;  // it shows only once
    }
    return false;
}

void Explorer::Follow(const std::string& button) {
    if (IsInList(button)) ScrollTo(*BoxOf(button));
    if (!CanTap(button)) return;
    _lastTap = button;
    Tap(button);
    Settle();
}

// By the shortest way: what lies over it is closed, or all is opened anew.
bool Explorer::ComeBack(const Place& place) {
    EndShows();
    for (int i = 0; i < 5 && ShownPopups() && Now() != place && Now().Screen == place.Screen; i++) {
        ShownPopups()->Top()->Close();
        Settle();
    }
    if (Now() == place) return true;
    if (!GoTo(_screen)) return false;
    for (const std::string& button : std::vector<std::string>(_way)) Follow(button);
    return Now() == place;
}

}  // namespace vyr
