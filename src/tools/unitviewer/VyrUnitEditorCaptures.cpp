// What the viewer records: all that a unit does on the court, or one serve, of one unit or of many.
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/enums/VyrClientEnums.h"
#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/Input.h"
#include "engine/widgets/TextInput.h"
#include "engine/world/Camera.h"
#include "match/court/camera/BattleCamera.h"
#include "tools/ToolInterface.h"
#include "tools/ToolSetUp.h"
#include "tools/unitviewer/VyrUnitEditorManager.h"
#include "tools/unitviewer/VyrUnitEditorSceenShot.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

namespace {

// CoPlayAni restarts on the next PlayAni, so this gap follows each recording before another
// animation is asked for.
constexpr float Rest = 0.1f;  // seconds between two recordings

// Text that does not parse is looked up as id 0, so it takes the same way as an unknown id. The
// callers skip to their next unit when this gives null.
const UnitInfo* FindUnit(const std::string& classId) {
    const UnitInfo* unit = InfoManager::UnitInfos().Find(TryParseInteger<int32_t>(classId).value_or(0));
    if (!unit) Log::Warning("There is no unit " + classId);
    return unit;
}

// While it lives, the face stays calm, and the viewer's own clip is left out.
struct CalmFace {
    // The flag belongs to the manager, and OnStep and CoPlayAni read it. It has to be set before
    // the first PlayAni of a recording, or CoPlayAni would put the clip from the input field in
    // place of the one to be recorded.
    CalmFace(bool& isCapturing, UnitAnimator& unit) : IsCapturing(isCapturing), Unit(&unit) {
        IsCapturing = unit.eyeLock = true;
        unit.InitEye();
    }
    // As a local of a coroutine it also ends when the routine is destroyed half way. A flag left
    // at true would keep OnStep from starting another recording. The unit is held by a Ref and
    // tested, since it may be gone by then.
    ~CalmFace() {
        IsCapturing = false;
        if (Unit) Unit->eyeLock = false;
    }
    CalmFace(const CalmFace&) = delete;
    bool& IsCapturing;
    Ref<UnitAnimator> Unit;
};

}  // namespace

void VyrUnitEditorManager::StartCaptures() {
    if (Input::WasPressed(Key::F4))
        StartRoutine(CoSaveAniScreenShots(CustomScreenShotUnits()));
    else if (Input::WasPressed(Key::F5))
        StartRoutine(CoSaveAniScreenShots());
    else if (Input::WasPressed(Key::F6))
        StartRoutine(CoSaveAniScreenShots(std::to_string(_unit->ModelInfo().ClassId)));
    else if (Input::WasPressed(Key::F7))
        StartRoutine(CoSaveCustomAniScreenShots());
}

// Splits at commas and keeps the blanks. "1,2" gives "1" from 0 to 1, then "2" from 2 to the end
// at 3, and start 4 ends the loop. When find has no further comma, min turns its npos into the
// size. Empty text gives one empty id.
std::vector<std::string> VyrUnitEditorManager::CustomScreenShotUnits() const {
    std::vector<std::string> ids;
    for (size_t start = 0; start <= customScreenShotUnits.size();) {
        size_t end = std::min(customScreenShotUnits.find(',', start), customScreenShotUnits.size());
        ids.push_back(customScreenShotUnits.substr(start, end - start));
        start = end + 1;
    }
    return ids;
}

// Takes the first model of the unit and its own school. A clothId below 1 lets SetUnit choose the
// uniform of that school, which is another one for a libero.
void VyrUnitEditorManager::PlaceUnit(const UnitInfo& unit, int32_t clothId) {
    int32_t modelId = unit.ModelIds.empty() ? 0 : unit.ModelIds[0];
    SetUnit(modelId, unit.School, clothId, false, unit.Position == Position::Li);
}

// The clip must be set before PlayAni, and CoPlayAni leaves it alone because _isCapturing is set.
// Play then records whatever the unit played last and returns when that is over. The texts are
// taken by value, as the coroutine outlives the call.
Routine VyrUnitEditorManager::CoCaptureServe(std::string clip, std::string fileName, std::string customName) {
    _unit->SetCustomAni(UnitAniType::Serve, clip);
    co_await NextFrame();
    PlayAni(UnitAniType::Serve);
    co_await VyrUnitEditorSceenShot::Play(battleCamera->mainCamera.Get(), _unit, fileName, customName);
    co_await Seconds(Rest);
}

Routine VyrUnitEditorManager::CoSaveAniScreenShots(std::string fileName) {
    constexpr std::pair<const char*, const char*> serves[] = {
        {"300001", "overserve"}, {"300002", "underserve"}, {"300003", "jumpserve"}, {"600003", "twoattack"}};
    constexpr UnitAniType anis[] = {
        UnitAniType::SpikeReady, UnitAniType::SpikeHit, UnitAniType::JTossReady,     UnitAniType::JTossHit,
        UnitAniType::TossReady,  UnitAniType::TossHit,  UnitAniType::Receive,        UnitAniType::HReceive,
        UnitAniType::FakeSpike,  UnitAniType::Block,    UnitAniType::SideSpikeReady, UnitAniType::SideSpikeHit,
        UnitAniType::FootReceive};
    Log::Warning(fileName + " start");
    // SetUnit does not touch the face keys, so they are chosen here for the model that now stands
    // there.
    ChangeAni();
    CalmFace calm(_isCapturing, *_unit);
    co_await Seconds(Rest);
    // The four clips all play in the place of Serve, so each gets a name of its own. The
    // animations below pass an empty name, and Play takes the name of the animation.
    for (auto [clip, name] : serves) co_await CoCaptureServe(clip, fileName, name);
    for (UnitAniType ani : anis) {
        PlayAni(ani);
        co_await VyrUnitEditorSceenShot::Play(battleCamera->mainCamera.Get(), _unit, fileName, "");
        co_await Seconds(Rest);
    }
    Log::Warning(fileName + " done");
}

Routine VyrUnitEditorManager::CoSaveAniScreenShots() {
    SpeakKorean();
    std::vector<std::string> ids;
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        if (unit->IsUsable) ids.push_back(std::to_string(id));
    }
    // Sorted by number, since as text "1000" would come before "99".
    std::ranges::sort(ids, {}, ParseInteger<int32_t>);
    co_await CoSaveAniScreenShots(std::move(ids));
}

Routine VyrUnitEditorManager::CoSaveAniScreenShots(std::vector<std::string> classIds) {
    int32_t clothId = IntIn(*clothInput);
    int count = 0;
    for (const std::string& classId : classIds) {
        // Counted before the search, so skipped ids count too: if the second of six is unknown,
        // the third still says 3 / 6.
        count++;
        const UnitInfo* unit = FindUnit(classId);
        if (!unit) continue;
        PlaceUnit(*unit, clothId);
        Log::Warning(FormatText("{0} start : {1} / {2}", classId, count, classIds.size()));
        co_await CoSaveAniScreenShots(classId);
    }
}

Routine VyrUnitEditorManager::CoSaveCustomAniScreenShots() {
    int32_t clothId = IntIn(*clothInput);
    std::vector<std::string> classIds = CustomScreenShotUnits();
    int count = 0;
    for (const std::string& classId : classIds) {
        count++;
        const UnitInfo* unit = FindUnit(classId);
        if (!unit) continue;
        PlaceUnit(*unit, clothId);
        std::string fileName = std::to_string(unit->ClassId);
        Log::Warning(FormatText("{0} start {1} / {2}: {3}", fileName, count, classIds.size(), customScreenShotAni));
        ChangeAni();
        // Lives for one turn of the loop, because the next turn has another unit. Nothing is
        // awaited between the end of one and the start of the next.
        CalmFace calm(_isCapturing, *_unit);
        co_await Seconds(Rest);
        co_await CoCaptureServe(customScreenShotAni, fileName, customScreenShotAni);
        Log::Warning(fileName + " done");
    }
}

}  // namespace vyr
