// From the tap on a button to the first picture of the screen that it leads to: a list of 1,000 entries, the
// album, the fan club, the collection of all schools, and the store. It should take less than 100 ms. A frame
// of such a list while it scrolls should take less than 16 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzDragPanel.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Finger.h"
#include "lobby/character/school/LobbyCharacterInvenSchoolCollection.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupBase.h"
#include "ui/popup/PopupGroup.h"

using namespace vyr;

namespace {

// Times the change from the lobby's home to another screen up to its first picture, and single
// frames of lists that scroll. Each benchmark makes a Lobby of its own, which starts the game in
// an emptied folder, signs in and waits at home. FromTheTapTo then goes to a screen and back,
// timing only the way there, while Scroll drags a list to and fro. The schools are opened once by
// OpenSchools and then switched between overview and detail.
constexpr int32_t Entries = 1000;

bool IsThere(std::string_view path) {
    Object* object = Scenes::FindObject(path);
    // An object that exists but is switched off does not count, so the waits below end only when
    // it can be seen and tapped.
    return object && object->IsActive();
}

// Signs in before the start scene loads, then waits for the button before it taps it. The waits
// have no limit: if a screen fails to appear, the benchmark does not go on.
void GoHome(Engine& engine, LocalServer& server) {
    SignInTester(server);
    Scenes::Load("Start");
    while (!IsThere("StartManager/startButton")) engine.Frame(0.01f);
    Tap("StartManager/startButton");
    while (!IsThere("LobbyHomeManager")) engine.Frame(0.01f);
    engine.Frames(600);
}

void AddUnits() {
    auto& units = MyPlayer()->UnitList;
    // Only the client's list is filled; the server is not told of these players. The list must
    // have at least one entry, since the first is the pattern for the others.
    std::shared_ptr<UnitInstance> first = units.begin()->second;
    // Fills up to the total, so somebody with 30 players gets 970 copies. Their ids begin at a
    // million to keep clear of lower ones already in the list.
    for (uint64_t id = 1'000'000; units.Count() < Entries; id++) {
        auto unit = std::make_shared<UnitInstance>(*first);
        // The copy still has the id of its pattern, so it gets its own before it is set up and
        // added under it.
        unit->Set(id, first->ClassId());
        unit->InitInfo();
        units.Add(id, unit);
    }
}

// The game with its server, at home, where somebody has come far.
struct Lobby {
    Lobby() {
        std::filesystem::remove_all(folder);
        engine = std::make_unique<Engine>();
        server = StartGame(folder, 0.002);
        GoHome(*engine, *server);
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-list";
    std::unique_ptr<Engine> engine;
    std::shared_ptr<LocalServer> server;
};

void TakePicture() { benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels()); }

void CloseGreetings(Engine& engine) {
    // Several greetings may lie on top of each other. Each gets 60 frames to close before the next
    // is looked for, and the loop ends when none is left.
    while (PopupBase* greeting = FrontUiManager::GetInstance()->popups->Top()) {
        greeting->Close();
        engine.Frames(60);
    }
}

void Go(Engine& engine, SceneType screen, ISceneArg arg = {}) {
    // The change is only asked for here; it is complete when the manager names the screen as the
    // current one, so frames run until then.
    LobbyManager::GetInstance()->ChangeLobbyScene(screen, std::move(arg));
    while (!LobbyManager::GetInstance()->IsCurrent(screen)) engine.Frame(1 / 60.0f);
}

void FromTheTapTo(benchmark::State& state, Engine& engine, SceneType screen, ISceneArg arg = {}) {
    for (auto _ : state) {
        // The argument is handed over as a copy, because Go moves its own away and the next
        // iteration needs it again.
        Go(engine, screen, arg);
        TakePicture();
        state.PauseTiming();
        // Outside the timing the screen may finish opening, and home may settle after the return.
        // Otherwise the next round would begin in the middle of a change and measure its remains.
        engine.Frames(100);
        LobbyManager::GetInstance()->GoToLobbyHome();
        engine.Frames(300);
        state.ResumeTiming();
    }
}

void FromTheTapToAThousandPlayers(benchmark::State& state) {
    Lobby lobby;
    // Has to come after the lobby is made, since there is no signed-in player with a list before
    // that.
    AddUnits();
    FromTheTapTo(state, *lobby.engine, SceneType::LobbyCharacterInven);
}

void FromTheTapToTheAlbum(benchmark::State& state) {
    Lobby lobby;
    FromTheTapTo(state, *lobby.engine, SceneType::LobbyCharacterInven,
                 SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Book});
}

void FromTheTapToTheFanClub(benchmark::State& state) {
    Lobby lobby;
    FromTheTapTo(state, *lobby.engine, SceneType::LobbyCharacterFanClub);
}

void FromTheTapToTheStore(benchmark::State& state) {
    Lobby lobby;
    FromTheTapTo(state, *lobby.engine, SceneType::LobbyStore);
}

const std::string Schools = "LobbyCharacterInvenManager/rootObj/listObj/schoolCollection";

LobbyCharacterInvenSchoolCollection& OpenSchools(Engine& engine) {
    Go(engine, SceneType::LobbyCharacterInven);
    engine.Frames(100);
    // A greeting that still lies over the screen could take the tap on the tab, so all are closed
    // first.
    CloseGreetings(engine);
    Tap("LobbyCharacterInvenManager/rootObj/tabs/tabPattern2");
    engine.Frames(100);
    // The component belongs to the scene, so the reference holds only as long as the lobby lives
    // and stays on this screen.
    return *Scenes::FindObject(Schools)->GetComponent<LobbyCharacterInvenSchoolCollection>();
}

void FromTheTapToAllSchools(benchmark::State& state) {
    Lobby lobby;
    LobbyCharacterInvenSchoolCollection& schools = OpenSchools(*lobby.engine);
    for (auto _ : state) {
        // An iteration goes into the detail of all schools and back to the overview, with a
        // picture of each. The time reported is thus for two changes, not one.
        schools.ShowDetail(*InfoManager::SchoolCollectionInfos().At(SchoolCollectionInfo::AllSchoolClassId));
        lobby.engine->Frame(1 / 60.0f);
        TakePicture();
        schools.Show();
        lobby.engine->Frame(1 / 60.0f);
        TakePicture();
    }
}

void Scroll(benchmark::State& state, Engine& engine, const std::string& path) {
    CloseGreetings(engine);
    auto* list = Scenes::FindObject(path)->GetComponent<QzDragPanel>();
    // Each frame moves the list by 24 units. The direction turns at progress 1 and again at 0 and
    // is kept in between, so the list stays in motion however many frames are measured.
    glm::vec3 way(0, 24, 0);
    for (auto _ : state) {
        if (list->ScrollProgress() >= 1) way.y = -24;
        if (list->ScrollProgress() <= 0) way.y = 24;
        list->MoveToRefresh(way);
        engine.Frame(1 / 60.0f);
        TakePicture();
    }
}

void AFrameOfTheScrollingStore(benchmark::State& state) {
    Lobby lobby;
    Go(*lobby.engine, SceneType::LobbyStore, SceneLobbyStoreArg{StoreTabType::UnitPiece});
    Scroll(state, *lobby.engine, "LobbyStoreManager/rootObj/contentObj/storePieceUnit/pieceList/dragPanel");
}

void AFrameOfTheScrollingFanClub(benchmark::State& state) {
    Lobby lobby;
    Go(*lobby.engine, SceneType::LobbyCharacterFanClub);
    Scroll(state, *lobby.engine, "LobbyCharacterFanClubManager/rootObj/listObj/list/dragPanel");
}

void AFrameOfTheScrollingCollection(benchmark::State& state) {
    Lobby lobby;
    // Opens the detail once before the loop; its list is the one that scrolls, found under the
    // same path as the overview.
    OpenSchools(*lobby.engine)
        .ShowDetail(*InfoManager::SchoolCollectionInfos().At(SchoolCollectionInfo::AllSchoolClassId));
    Scroll(state, *lobby.engine, Schools + "/schoolCollectionDetail/list/dragPanel");
}

}  // namespace

// The number of rounds is fixed because each also runs 400 untimed frames. A count chosen by
// measured time alone would let the whole run become far longer than that time.
BENCHMARK(FromTheTapToAThousandPlayers)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK(FromTheTapToTheAlbum)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK(FromTheTapToTheFanClub)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK(FromTheTapToAllSchools)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK(FromTheTapToTheStore)->Unit(benchmark::kMillisecond)->Iterations(10);
// Here all of the loop is timed, so a least duration sets the number of frames and gives the list
// time to travel.
BENCHMARK(AFrameOfTheScrollingStore)->Unit(benchmark::kMillisecond)->MinTime(3);
BENCHMARK(AFrameOfTheScrollingFanClub)->Unit(benchmark::kMillisecond)->MinTime(3);
BENCHMARK(AFrameOfTheScrollingCollection)->Unit(benchmark::kMillisecond)->MinTime(3);
