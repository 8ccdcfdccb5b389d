#include "tools/Explorer.h"

#include <algorithm>
#include <chrono>
#include <map>
#include <set>
#include <thread>

#include "app/GameManager.h"
#include "app/GameShell.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Faults.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "tools/ScreenEntries.h"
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
constexpr int LongestShow = 100;  // frames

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

// Perhaps its list has to be moved.
bool CanReach(std::string_view button) {
    const TouchBox* box = BoxOf(button);
    if (!box || !box->IsRunning()) return false;
    ScrollTo(*box);
    return CanTap(button);
}

void ClosePopups() {
    for (int i = 0; i < 20 && PopupGroup::Topmost(); i++) {
        PopupGroup::Topmost()->Top()->Close();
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
        // The title says that it can't go on. Frames run ahead of a server that has no time.
        if (PopupGroup::Topmost()) GameManager::RestartGame();
        if (CanTap("StartManager/startButton")) Tap("StartManager/startButton");
        Explorer::Settle();
    }
    return LobbyManager::GetInstance();
}

// The buttons of the uppermost popup, or else of the screen. Those around all screens belong to the home
// screen.
std::vector<std::string> ButtonsInSight() {
    PopupGroup* popups = PopupGroup::Topmost();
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
        // Who leaves his clan has no more to see there.
        bool isLeaving = object.Name() == "leftButton";
        if (isThere && !isLeaving && !box->Clicked.IsEmpty()) buttons.push_back(object.Path());
    }
    return buttons;
}

void GoBack() {
    Input& input = Engine::Get<Input>();
    input.PressKey(Key::Escape);
    Engine::GetInstance()->Frame(ShortFrame);
    input.ReleaseKey(Key::Escape);
    Explorer::Settle();
}

// First what there is to see in this view, then other views, and last what leads away, or ends something.
int TurnOf(const std::string& button) {
    std::string name = button.substr(button.rfind('/') + 1);
    auto begins = [&](std::initializer_list<std::string_view> words) {
        return std::ranges::any_of(words, [&](std::string_view word) { return name.starts_with(word); });
    };
    if (begins({"kick", "giveUp", "reset", "delete"})) return 3;
    if (begins({"ok", "close", "cancel", "back", "nextButton", "language"})) return 2;
    return begins({"tab", "prev", "next", "arrow", "difficulty", "agree"}) ? 1 : 0;
}

}  // namespace

// --- where it is

Explorer::Place Explorer::Now() {
    PopupGroup* popups = PopupGroup::Topmost();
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

// What greets the player there still shows.
bool Explorer::Enter(SceneType screen, const ScreenEntry& entry) {
    if (!GoToLobby()) return false;
    for (int i = 0; i < 5; i++) {
        EndShows();
        ClosePopups();
        if (GameManager::CurrentScene() != SceneType::LobbyHome) {
            LobbyManager::GetInstance()->GoToLobbyHome();
            Settle();
            ClosePopups();
        }
        entry.Enter();
        Settle();
        if (GameManager::CurrentScene() == screen) return true;
    }
    return false;
}

bool Explorer::GoTo(SceneType screen) {
    if (screen == SceneType::Start) return GoToTitle();
    for (int i = 0; i < 5; i++) {
        if (GameManager::CurrentScene() == screen && !PopupGroup::Topmost()) return true;
        if (GameManager::CurrentScene() != screen && !Enter(screen, EntriesOf(screen).front())) return false;
        EndShows();
        ClosePopups();
    }
    return false;
}

void Explorer::Open(const std::string& screen, const std::string& popup) {
    std::optional<SceneType> scene = TryParseEnum<SceneType>(screen);
    if (!scene || !Scenes::IsDefined(screen) || !GoTo(*scene))
        throw ArgumentError("there is no way to a screen " + screen);
    Explorer explorer([&](const std::string& shown) { return shown == "Popup" + popup; });
    if (!popup.empty() && !explorer.Explore(*scene))
        throw ArgumentError("nothing on " + screen + " opens a popup " + popup);
}

// The show of a draw and a story cover all else, and end by buttons of their own.
void Explorer::EndShows() {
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
        if (std::string way = findWay(); !way.empty()) engine::Tap(way);
        Settle();
    }
}

// --- what there is

// What is known of a place. Of rows that are alike a few are enough, and fewer when nothing new comes.
struct Explorer::Tried {
    static constexpr int Enough = 8, Known = 4, Few = 3;
    std::set<std::string> Buttons;             // that were tapped, or can't be
    std::set<std::string> Idle;                // of them: nothing has come of it, since the last choice
    std::set<std::string> Vain;                // or ever
    std::map<std::string, int> Alike;          // how often, of each kind
    std::map<std::string, std::string> Doors;  // what was seen, and which button had shown it, if one had
    bool IsOpen = false, IsDone = false, CanLeave = false;

    bool IsLeft(const std::string& button) const {
        auto alike = Alike.find(PathOfAll(button));
        return !Buttons.contains(button) && (alike == Alike.end() || alike->second < Enough);
    }
    bool IsAnyLeft() const {
        return std::ranges::any_of(Doors, [this](const auto& door) { return IsLeft(door.first); });
    }
    // Whether there is anything new.
    bool LookAround(const std::vector<std::string>& inSight, const std::string& door = "") {
        size_t before = Doors.size();
        for (const std::string& button : inSight) Doors.try_emplace(button, door);
        return Doors.size() != before;
    }
    void Note(const std::string& button, int weight) {
        Buttons.insert(button);
        Alike[PathOfAll(button)] += weight;
    }
    // What did nothing for one of several things may do something for the next.
    void TryAgain() {
        for (const std::string& idle : std::exchange(Idle, {})) {
            Buttons.erase(idle);
            IsDone = false;
        }
    }
    void NoteView(const std::string& button, bool isNew) {
        Note(button, isNew ? 1 : Few);
        if (isNew || TurnOf(button) == 1)
            TryAgain();
        else
            Idle.insert(button);
        if (!isNew) Vain.insert(button);
    }
    // The screen has another state.
    void BeginAnew() {
        for (const std::string& vain : std::exchange(Vain, {})) {
            Buttons.erase(vain);
            Alike.erase(PathOfAll(vain));
            IsDone = false;
        }
    }
};

bool Explorer::Explore() {
    _enter = [screen = GameManager::CurrentScene()] { return GoTo(screen); };
    return ExploreGreeting() || ExplorePlace();
}

bool Explorer::Explore(SceneType screen) {
    return std::ranges::any_of(EntriesOf(screen),
                               [&](const ScreenEntry& entry) { return Explore(screen, entry); });
}

bool Explorer::Explore(SceneType screen, const ScreenEntry& entry) {
    if (!entry.HasOnlyPopup) {
        _tried.erase("");
        for (auto& [popup, tried] : _tried) tried->BeginAnew();
    }
    if (!Enter(screen, entry))
        throw ArgumentError("there is no way to " + EnumName(screen) + " " + entry.Name);
    _enter = [=] {
        ClosePopups();
        return GameManager::CurrentScene() == screen || Enter(screen, entry);
    };
    return ExploreGreeting() || (!entry.HasOnlyPopup && ExplorePlace());
}

std::vector<std::string> Explorer::Stuck() const {
    std::vector<std::string> popups;
    for (const auto& [popup, tried] : _tried) {
        if (!_isFollowing && !popup.empty() && tried->IsDone && !tried->CanLeave) popups.push_back(popup);
    }
    return popups;
}

// What opens by itself.
bool Explorer::ExploreGreeting() {
    while (PopupGroup* popups = PopupGroup::Topmost()) {
        if (ExplorePlace()) return true;
        if (PopupGroup::Topmost() == popups) popups->Top()->Close();
        Settle();
    }
    return false;
}

std::vector<std::string> Explorer::InSight() const {
    std::vector<std::string> buttons = ButtonsInSight();
    if (_isFollowing)
        std::erase_if(buttons, [this](const std::string& button) { return !_route->contains(button); });
    return buttons;
}

// What a question leads to depends on who asks.
Explorer::Tried& Explorer::TriedAt(const Place& place) {
    std::string name = place.Popup == "PopupMessage" ? place.Popup + PathOfAll(_lastTap) : place.Popup;
    std::shared_ptr<Tried>& tried = _tried[name];
    if (!tried) tried = std::make_shared<Tried>();
    return *tried;
}

// True when that was it.
bool Explorer::ExplorePlace() {
    const Place place = Now();
    if (_visit(place.Popup)) return true;
    Tried& tried = TriedAt(place);
    tried.LookAround(InSight());
    tried.IsOpen = true;
    bool isThere = true, hasWaited = false;
    while (isThere) {
        std::optional<std::string> button = Next(tried);
        if (!button && (tried.CanLeave || _isFollowing || std::exchange(hasWaited, true))) break;
        if (!button) {  // its buttons may come after a show
            Engine::GetInstance()->Frames(LongestShow, LongFrame);
            Settle();
            tried.LookAround(InSight());
            continue;
        }
        const Ref<PopupBase> popup = PopupGroup::Topmost() ? PopupGroup::Topmost()->Top() : nullptr;
        Tap(*button);
        tried.CanLeave |= !popup || !popup->IsShow();
        const Place now = Now();
        Tried& next = TriedAt(now);
        bool isNew = now != place && !now.Popup.empty() && !next.IsOpen &&
                     (next.LookAround(InSight()) || !next.IsDone);
        bool isNewView = now == place && tried.LookAround(InSight(), *button);
        if (_route && !_isFollowing && (isNew || isNewView)) _route->insert(*button);
        if (now == place)
            tried.NoteView(*button, isNewView);
        else
            tried.Note(*button, isNew ? 1 : Tried::Known);
        if (isNew) {
            _way.push_back(*button);
            if (ExplorePlace()) return true;
            _way.pop_back();
            if (!next.IsDone) tried.Buttons.erase(*button);  // it has gone before all was seen
        } else if (_visit(now.Popup)) {
            return true;
        }
        if (!tried.IsAnyLeft()) break;
        isThere = ComeBack(place);
    }
    if (isThere && !tried.CanLeave && !_isFollowing && PopupGroup::Topmost()) {
        const Ref<PopupBase> popup = PopupGroup::Topmost()->Top();
        GoBack();
        tried.CanLeave = !popup || !popup->IsShow();
    }
    tried.IsOpen = false;
    tried.IsDone = isThere;
    return false;
}

// First what is in sight, then what it began with, then what other views have.
std::optional<std::string> Explorer::Next(Tried& tried) {
    auto find = [&]() -> std::optional<std::string> {
        std::vector<std::string> buttons = InSight();
        std::ranges::stable_sort(buttons, {}, TurnOf);
        for (const std::string& button : buttons) {
            if (tried.IsLeft(button) && CanReach(button)) return button;
        }
        return std::nullopt;
    };
    if (auto button = find()) return button;
    bool isAtBeginning = false;
    for (const auto& [button, door] : std::map(tried.Doors)) {
        if (!tried.IsLeft(button)) continue;
        if (!door.empty()) {
            if (Reveal(button)) return button;
            isAtBeginning = false;
        } else if (!std::exchange(isAtBeginning, true)) {
            if (!BeginAgain()) return std::nullopt;
            if (auto other = find()) return other;
        }
        tried.Buttons.insert(button);
    }
    return std::nullopt;
}

// Back leads to the first view, or out of the place.
bool Explorer::BeginAgain() {
    if (std::exchange(_isBeginning, true)) return false;
    const Place place = Now();
    GoBack();
    bool isThere = ComeBack(place);
    _isBeginning = false;
    return isThere;
}

// Through the views that had it.
bool Explorer::Reveal(const std::string& button, int doors) {
    if (CanReach(button)) return true;
    const Place place = Now();
    const auto& known = TriedAt(place).Doors;
    auto door = known.find(button);
    if (doors == 0 || door == known.end()) return false;
    if (door->second.empty()) return BeginAgain() && CanReach(button);
    if (!Reveal(door->second, doors - 1)) return false;
    Tap(door->second);
    return Now() == place ? CanReach(button) : ComeBack(place) && CanReach(button);
}

void Explorer::Tap(const std::string& button) {
    _lastTap = button;
    engine::Tap(button);
    Settle();
}

// By the shortest way: what lies over it is closed, or all is opened anew.
bool Explorer::ComeBack(const Place& place) {
    auto isThere = [&] {
        for (int i = 0; i < 5 && PopupGroup::Topmost() && Now() != place && Now().Screen == place.Screen;
             i++) {
            PopupGroup::Topmost()->Top()->Close();
            Settle();
        }
        return Now() == place;
    };
    EndShows();
    if (isThere()) return true;
    if (!_enter()) return false;
    for (const std::string& button : std::vector<std::string>(_way)) {
        if (Reveal(button)) Tap(button);
    }
    return isThere();
}

}  // namespace vyr
