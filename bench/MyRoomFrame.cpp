// A frame of the player's four rooms, each as full as its limits allow: some 140 objects, and twenty people.
// At 1280 x 720 on one core it should take less than 8 ms, with a finger that drags the camera too.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/Account.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/RoomPlaces.h"
#include "data/records/UnitInstance.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"

using namespace vyr;

namespace {

// Each kind in turn, until its limit is reached or nothing more fits.
class Mover {
  public:
    // The mover keeps a reference to the account's Home, so the account must outlive it.
    explicit Mover(PlayerAccount& account) : _rooms(*account.Home), _units(account.Units.Values()) {}

    int Fill(DateTime now) {
        // Old objects go first, so the count returned at the end is of what this call has placed,
        // and FindPlace has only those to avoid.
        _rooms.Objects.Clear();
        for (const auto& [roomId, data] : InfoManager::MyRoomInfo().RoomDatas) {
            // At() below needs the room to exist, so one the player does not have yet is added
            // first.
            if (!_rooms.Spaces.Contains(roomId)) _rooms.AddSpace(roomId);
            MyRoomInstance& room = *_rooms.Spaces.At(roomId);
            room.SetOpen(now);
            // Operator places count from 1 up to and including the limit.
            for (int i = 1; i <= InfoManager::MyRoomInfo().MaxUnitInOneRoom; i++)
                room.SetOperator(i, NextUnit(), RewardInstanceType::Unit);
            for (MyRoomObjectInfo::ObjectType type : EnumMembers<MyRoomObjectInfo::ObjectType>()) {
                // Surface types get no pass at all. The pass number goes to Place, which starts
                // its search at another kind each time.
                for (int i = 0; i < data.GetInstallLimitCount(type) && !RoomPlaces::IsSurface(type); i++)
                    Place(type, i, data, now);
            }
        }
        return int(_rooms.Objects.Count());
    }

  private:
    // Hands out units in turn and starts again after the last: with 3 units the calls take 0, 1,
    // 2, 0. Operators of rooms and of objects draw from the same counter, which runs on from room
    // to room. There must be at least one unit, because the size is a divisor.
    uint64_t NextUnit() { return (*std::next(_units.begin(), _people++ % int(_units.size())))->Id(); }

    void Place(MyRoomObjectInfo::ObjectType type, int number, const MyRoomInfo::RoomData& room,
               DateTime now) {
        std::vector<const MyRoomObjectInfo*> kinds;
        for (const auto& [classId, info] : InfoManager::MyRoomObjectInfos()) {
            if (info->Type == type) kinds.push_back(info);
        }
        for (size_t i = 0; i < kinds.size(); i++) {
            // Starts at kind number % size and goes round once: with 3 kinds, number 4 tries 1, 2,
            // 0. The first kind that fits is placed; if none does, or the type has no kinds,
            // nothing is.
            const MyRoomObjectInfo& info = *kinds[(i + size_t(number)) % kinds.size()];
            if (!FindPlace(info, room)) continue;
            // Relies on Values() ending with the object that FindPlace has just installed.
            if (info.CoolTimeReward)
                _rooms.Objects.Values().back()->SetOperator(NextUnit(), RewardInstanceType::Unit, now);
            return;
        }
    }

    bool FindPlace(const MyRoomObjectInfo& info, const MyRoomInfo::RoomData& room) {
        auto others = _rooms.Objects.Values();
        // One copy serves the whole search, since nothing is installed until a place is found.
        std::vector known(others.begin(), others.end());
        MyRoomObjectInstance wanted;
        wanted.ClassId = info.ClassId;
        wanted.RoomId = room.RoomId;
        QzRect area = RoomPlaces::GetSpaceRect(room);
        // Column by column, the first possible cell wins. Both loops begin at -1 and stop below
        // the edge: an xMax of 10 gives x from -1 to 9.
        for (int x = -1; x < int(area.xMax()); x++) {
            for (int y = -1; y < int(area.yMax()); y++) {
                // Row -1 stands for a flipped object, so in each column the flipped form is tried
                // before the plain ones.
                wanted.PosX = int16_t(x), wanted.PosY = int16_t(y), wanted.IsFlip = y == -1;
                if (!RoomPlaces::IsPossible(wanted, known)) continue;
                // Install is not told about the flip, so it is set on the object that comes back.
                _rooms.Install(info.ClassId, room.RoomId, wanted.PosX, wanted.PosY)->IsFlip = wanted.IsFlip;
                return true;
            }
        }
        return false;
    }

    Rooms& _rooms;
    decltype(std::declval<PlayerAccount&>().Units.Values()) _units;
    int _people = 0;
};

// The first argument is the camera's zoom, the second whether a finger drags.
void FourFullRooms(benchmark::State& state) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-room";
    // The framework calls this function several times; each call begins with an empty folder.
    std::filesystem::remove_all(folder);
    Engine engine;
    std::shared_ptr<LocalServer> server = StartGame(folder, 0.002);
    SignInTester(*server);
    DateTime now = Clock::UtcNow().ToLocalTime();
    PlayerAccount& account = *server->Accounts().Get(Account::Stored().Id, now);
    // The rooms are filled in the server's account before the start button is tapped.
    state.counters["objects"] = Mover(account).Fill(now);

    Scenes::Load("Start");
    auto isThere = [](std::string_view path) {
        Object* object = Scenes::FindObject(path);
        return object && object->IsActive();
    };
    while (!isThere("StartManager/startButton")) engine.Frame(0.01f);
    Tap("StartManager/startButton");
    while (!isThere("LobbyHomeManager")) engine.Frame(0.01f);
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyMyRoom);
    while (!isThere("LobbyMyRoomManager")) engine.Frame(0.01f);
    while (!isThere("PopupHelp/closeButton")) engine.Frame(0.01f);
    engine.Frames(60);
    Tap("PopupHelp/closeButton");
    engine.Frames(300);
    // Unlike the help popup, which is waited for, this one may not come, so it is tapped only if
    // it is there.
    if (isThere("PopupReward/okButton")) Tap("PopupReward/okButton");
    LobbyMyRoom& room = *MyRoomWorld::Room();
    // The zoom is set before the untimed frames below, so that they draw the same view as the
    // timed ones.
    room.ZoomCamera(float(state.range(0)), 0, nullptr);
    for (int i = 0; i < 60; i++) {
        engine.Frame(1 / 60.0f);
        Engine::Get<Display>().TakePicture();  // all sizes are made
    }
    state.counters["people"] = double(room.OperatorList().size());

    Input& input = Engine::Get<Input>();
    bool isDragged = state.range(1);
    // Pressed once, in the middle of the 1280 x 720 picture, and held through the whole loop.
    if (isDragged) input.Press(0, {640, 360});
    int frame = 0;
    for (auto _ : state) {
        frame++;
        // An ellipse round the middle, x from 440 to 840 and y from 270 to 450. At 0.05 radians a
        // frame, one round takes about 126 frames. Frame 1 goes to about (650, 450).
        if (isDragged)
            input.Move(0, {640 + 200 * std::sin(frame * 0.05f), 360 + 90 * std::cos(frame * 0.05f)});
        engine.Frame(1 / 60.0f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
    }
    // Comes after the loop, so writing the file is not timed. Without the variable getenv gives
    // null and no file is written.
    if (const char* file = getenv("ROOM_PICTURE")) Engine::Get<Display>().TakePicture()->SavePng(file);
}

}  // namespace

// Each pair is {view, drag}, read in the benchmark as range(0) and range(1).
BENCHMARK(FourFullRooms)
    ->Unit(benchmark::kMillisecond)
    ->MinTime(2)
    ->ArgNames({"view", "drag"})
    ->Args({8, 0})
    ->Args({5, 0})
    ->Args({5, 1})
    ->Args({3, 1});
