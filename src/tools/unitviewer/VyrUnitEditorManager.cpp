/*
 * Puts one unit beside a net and lets a developer change its model, size, animation, speed,
 * surroundings and face keys. Input arrives through the widgets and through the keys read in
 * OnStep. SetUnit replaces the unit and its model id, and ChangeAni has to follow so that the face
 * keys belong to that model and the chosen animation. PlayAni starts a routine that plays the
 * clip, shows the faces and runs the clocks. Edits go to the face keys first and are then drawn
 * again as rows; loading and saving go through Exchange, which turns errors into a message.
 */
#include "tools/unitviewer/VyrUnitEditorManager.h"

#include <algorithm>

#include "app/GameManager.h"
#include "core/client/ToGlm.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/SchoolInfo.h"
#include "engine/Clock.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleReferees.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/BattleNet.h"
#include "match/court/place/CourtBench.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtFurniture.h"
#include "match/court/place/CourtPlace.h"
#include "match/court/place/CourtStands.h"
#include "match/hud/ColorPlate.h"
#include "match/play/SkillStage.h"
#include "tools/ClientTables.h"
#include "tools/ToolInterface.h"
#include "tools/unitviewer/VyrUnitFaceAniInfoObj.h"
#include "ui/InterfaceCamera.h"
#include "ui/figure/ExtraUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::VyrUnitEditorManager)

namespace vyr {

namespace {

constexpr glm::vec3 courtMiddle{1.2f, 0, 0};  // its net stands beside the unit

std::string SecondsText(float seconds) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", double(seconds));
    return text;
}

}  // namespace

void VyrUnitEditorManager::OnReady() {
    UseOwnTables();
    BattleGround::SetBattleData();
    battleCamera->Init(BattleBackgroundData(), {.DefaultPos = {0, 1.5f, -5.2f}, .DefaultRotation = {7, 0, 0}});
    floor->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    ShowHall(false);
    battleNet->Off();
    courtObj->SetLocalPosition(courtMiddle);
    ShowOverWorld(*uiCamera, *rootObj);

    aniDropDown->SetItems(VyrClientEnums::UnitAniNames());
    aniDropDown->Changed.Add(this, &VyrUnitEditorManager::OnAniChange);
    mapIdInput->Submitted.Add(this, &VyrUnitEditorManager::SubmitMapId);
    // The smallest model id comes first. The table must not be empty, as min needs at least one
    // element.
    int32_t first = std::ranges::min(InfoManager::UnitModelInfos().Keys());
    modelInput->SetValue(std::to_string(first));
    schoolInput->SetValue("1");
    clothInput->SetValue("0");
    mapIdInput->SetValue("0");
    customAniInput->SetValue("0");
    SetTimeScale(false, false);
    SetPlayingTime(0);
    SetFaceAniPlayingTime(0);
    // Comes last, because Summon reads the inputs filled above.
    ClickSummon();
}

// Others go on at the usual speed.
void VyrUnitEditorManager::OnDestroy() { GameManager::SetTimeScale(1); }

void VyrUnitEditorManager::OnStep() {
    // Asked before the check for typing, so F2 works while the cursor is still in a text field.
    // The other keys are letters and the like, which would be taken for commands while one types.
    if (Input::WasPressed(Key::F2)) StartRoutine(PlaySkillTimeline(skillTimelineInput->Value()));
    if (IsTyping(*rootObj)) return;
    if (Input::WasPressed(Key::S)) {
        ClickSlow();
    } else if (Input::WasPressed(Key::P)) {
        ClickPause();
    } else {
        // The index is used as the enum value, so the items of the dropdown must stand in the
        // order of UnitAniType.
        if (Input::WasPressed(Key::Space)) PlayAni(static_cast<UnitAniType>(aniDropDown->Index()));
        // One recording at a time: two would share the unit, its clip and the capturing flag.
        if (Input::IsDown(Key::LeftShift) && !_isCapturing) StartCaptures();
    }
}

// ---- The unit ----

void VyrUnitEditorManager::SetUnit(int32_t modelId, int32_t schoolId, int32_t clothId, bool useFlip,
                                   bool isLibero) {
    // Without a model or a school nothing changes, and the old unit stays.
    if (modelId == 0 || schoolId == 0) return;
    // Read before the old unit is destroyed, so that the size set by the buttons carries over to
    // the next one.
    glm::vec3 scale = _unit ? _unit->GetObject()->LocalScale() : glm::vec3(1);
    if (_unit) _unit->GetObject()->Destroy();
    _unit = UnitAnimator::MakeUnitAnimator(modelId, schoolId, useFlip, false, false, isLibero);
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    // A cloth below 1 stands for the uniform of the school. If the school is unknown too, the
    // number stays below 1 and SetCloth is left out.
    if (clothId < 1 && school) clothId = isLibero ? school->LiUniformId : school->UniformId;
    if (!_unit->ModelInfo().IsUseOnlyHairModel && clothId > 0) _unit->SetCloth(clothId);

    Object& object = *_unit->GetObject();
    object.SetParentAtOrigin(unitObj);
    object.SetLocalScale(scale);
    object.SetLocalAngles({0, useFlip ? -90 : 90, 0});
    _unit->SetLayer(CameraLayer::BattleUnit);
    // Going back to waiting does not pass through CoPlayAni, so the faces of Wait are put on here.
    _unit->SetWaitAction([this] { ShowFaces(UnitAniType::Wait); });
    _modelId = modelId;
    battleCamera->Follow(&object, true);
}

// The school is kept because the stands, the extra people and the ground colour of a skill use it
// later. ChangeAni must come after SetUnit, since it reads the new _modelId.
void VyrUnitEditorManager::Summon(bool useFlip) {
    _schoolId = IntIn(*schoolInput);
    SetUnit(IntIn(*modelInput), _schoolId, IntIn(*clothInput), useFlip, liberoToggle->Value());
    ChangeAni();
}

// Each click adds 1 to the scale and 1 to the height of the camera. The height ends at 3 but the
// scale at 5: from scale 1 and height 0 it goes 2 and 1, 3 and 2, 4 and 3, 5 and 3.
void VyrUnitEditorManager::ClickUnitSizeUp() {
    constexpr float largest = 5, highest = 3;
    Object &object = *_unit->GetObject(), &camera = *battleCamera->GetObject();
    object.SetLocalScale(glm::min(object.LocalScale() + 1.0f, glm::vec3(largest)));
    camera.SetLocalPosition({0, std::min(camera.LocalPosition().y + 1, highest), 0});
}

// Undoes ClickUnitSizeUp step by step. From 5 to 4 the camera stays at 3, as it did not rise on
// that step upwards; from 4 to 3 it sinks to 2. At scale 1 the result would be 0, so it is set
// back to 1, and the height does not fall below 0.
void VyrUnitEditorManager::ClickUnitSizeDown() {
    constexpr float seenFromBelow = 3;
    Object &object = *_unit->GetObject(), &camera = *battleCamera->GetObject();
    glm::vec3 scale = object.LocalScale() - 1.0f;
    object.SetLocalScale(scale.x > 0 ? scale : glm::vec3(1));
    if (scale.x <= seenFromBelow)
        camera.SetLocalPosition({0, std::max(camera.LocalPosition().y - 1, 0.0f), 0});
}

// ---- Time and animations ----

void VyrUnitEditorManager::SetTimeScale(bool isSlowMode, bool isPause) {
    constexpr Color green{0, 1, 0};
    _isSlowMode = isSlowMode;
    _isPause = isPause;
    slowLabel->SetColor(isSlowMode ? green : Color{});
    pauseLabel->SetColor(isPause ? green : Color{});
    // Pause goes before slow motion, yet both flags are kept: when a pause in slow motion ends,
    // the scale is 0.1 again.
    GameManager::SetTimeScale(isPause ? 0 : isSlowMode ? 0.1f : 1);
}

void VyrUnitEditorManager::SetPlayingTime(float seconds) { timeLabel->SetText(SecondsText(seconds)); }
void VyrUnitEditorManager::SetFaceAniPlayingTime(float seconds) {
    faceTimeLabel->SetText("FaceAni : " + SecondsText(seconds));
}

void VyrUnitEditorManager::OnAniChange() {
    // A clip typed for the previous animation must not play in the new one. "0" stands for no such
    // clip, see CoPlayAni.
    customAniInput->SetValue("0");
    ChangeAni();
}

// Points the face keys at the current model and animation and draws their rows. It does not play
// anything.
void VyrUnitEditorManager::ChangeAni() {
    _aniType = static_cast<UnitAniType>(aniDropDown->Index());
    _faceKeys.Choose(_modelId, _aniType);
    RefreshFaceKeys();
}

// Both routines are stopped first, or the old ones would go on writing their times into the same
// labels.
void VyrUnitEditorManager::PlayAni(UnitAniType ani) {
    _coPlayAni.Stop();
    _coFaceAniPlayTime.Stop();
    StartRoutine(_coPlayAni, CoPlayAni(ani));
}

Routine VyrUnitEditorManager::CoPlayAni(UnitAniType ani) {
    // Sorting also drops keys that were never set, so the rows are drawn again before anything
    // plays. The face clock relies on the order too, as it takes the last key for the latest.
    _faceKeys.Sort();
    RefreshFaceKeys();
    SetPlayingTime(0);
    SetFaceAniPlayingTime(0);
    // In a recording CoCaptureServe has already set the clip, and the input field must not replace
    // it.
    if (!_isCapturing) {
        std::string clip = customAniInput->Value();
        _unit->SetCustomAni(ani, clip == "0" ? "" : clip);
    }
    _unit->PlayAni(ani);
    ShowFaces(ani);
    if (!_faceKeys.List().empty()) StartRoutine(_coFaceAniPlayTime, CoFaceAniPlayTimeCheck());
    // A looping animation does not come back to waiting by itself, so the clock below would have
    // no end.
    if (VyrClientEnums::IsLoopingAni(ani)) co_return;
    // _unit is looked at afresh after each frame, because a summon can replace it while this
    // routine waits.
    for (float time = 0; _unit && !_unit->IsWaiting(); time += Clock::Delta()) {
        SetPlayingTime(time);
        co_await NextFrame();
    }
}

Routine VyrUnitEditorManager::CoFaceAniPlayTimeCheck() {
    float time = 0;
    for (bool isOver = false; !isOver; time += Clock::Delta()) {
        // Read anew in each frame, since keys can be changed or deleted meanwhile. With none left
        // the loop ends before back() is reached.
        std::vector<EyeData> keys = _faceKeys.List();
        if (keys.empty()) break;
        SetFaceAniPlayingTime(time);
        // Checked after the time is shown, so the label stops at the first time that reaches the
        // last key. With a key at 0.35 and frames of 0.1 seconds it shows 0 to 0.3, then 0.40, and
        // ends.
        isOver = time >= keys.back().Time;
        co_await NextFrame();
    }
}

// ---- Face keys ----

void VyrUnitEditorManager::ShowFaces(UnitAniType ani) {
    // CalmFace has locked the eyes for the pictures, so the edited faces stay off.
    if (_isCapturing) return;
    const UnitFaceKeys::EyeWrapData* keys = _faceKeys.Find(ani);
    keys ? _unit->SetCustomEyeData(*keys) : _unit->InitEye();
}

void VyrUnitEditorManager::RefreshFaceKeys() {
    std::vector<EyeData> keys = _faceKeys.List();
    // The limit for ClickAddFaceId grows with the longest list shown so far and does not shrink
    // again: after an animation with 8 keys, others may have 8 as well instead of 6.
    _mostFaceKeys = std::max(_mostFaceKeys, static_cast<int>(keys.size()));
    auto change = [this](int index, float time, int32_t faceId) { ClickChangeFaceId(index, time, faceId); };
    auto remove = [this](int index) { ClickDeleteFaceId(index); };
    _faceAniInfoObjList.Show(*faceAniInfoObj, static_cast<int>(keys.size()),
                             [&](int i, VyrUnitFaceAniInfoObj& row) {
                                 row.Set(i, keys[static_cast<size_t>(i)], change, remove);
                             });
}

void VyrUnitEditorManager::ClickAddFaceId() {
    if (_faceAniInfoObjList.Count() >= _mostFaceKeys) return;
    _faceKeys.Add();
    RefreshFaceKeys();
}

void VyrUnitEditorManager::ClickChangeFaceId(int index, float time, int32_t faceId) {
    bool isThere = _faceKeys.Change(index, time, faceId);
    // The rows are drawn again in either case, so after an unknown face they show the values that
    // still hold.
    messageLabel->SetText(isThere ? "" : FormatText("FaceID {0}가 없습니다.", faceId));
    RefreshFaceKeys();
}

void VyrUnitEditorManager::ClickDeleteFaceId(int index) {
    _faceKeys.Delete(index);
    RefreshFaceKeys();
}

void VyrUnitEditorManager::ClickLoadFaceId() {
    Exchange([this] { _faceKeys.Reload(); }, "");
    // Runs even if the reload failed. The rows are then drawn from whatever keys are held now.
    ChangeAni();
}

void VyrUnitEditorManager::ClickSaveFaceId() {
    Exchange([this] { _faceKeys.Save(); }, "저장 되었습니다.");
}

// The model info of the unit is refreshed after withFile has succeeded; an Error skips that and
// puts its text where the message would stand. Exceptions of other types pass through.
void VyrUnitEditorManager::Exchange(const std::function<void()>& withFile, const std::string& message) {
    try {
        withFile();
        _unit->RefreshModelInfo();
        messageLabel->SetText(message);
    } catch (const Error& error) {
        messageLabel->SetText(error.what());
    }
}

// ---- The court ----

void VyrUnitEditorManager::ClickNetOnOff() { battleNet->SetActive(!battleNet->GetObject()->IsActiveSelf()); }

// What stands around the court.
void VyrUnitEditorManager::ShowHall(bool isShown) {
    for (Component* part : std::initializer_list<Component*>{floor->stands, floor->furniture, floor->bench})
        part->SetActive(isShown);
}

void VyrUnitEditorManager::SubmitMapId() {
    int32_t mapId = IntIn(*mapIdInput);
    // Ids below 1 and the map already shown change nothing, so the same people are not built
    // twice.
    if (mapId < 1 || mapId == _mapId) return;
    for (const Ref<Object>& extra : _extraUnitList) extra->Destroy();
    _extraUnitList.clear();
    _mapId = mapId;
    const BattleMapInfo* map = InfoManager::BattleMapInfos().Find(mapId);
    // The pointer serves as a bool: an unknown map hides the hall, and the referees are then made
    // from an empty info.
    ShowHall(map);
    if (!map) return referees->Make(BattleMapInfo());
    floor->SetPlace(CourtPlace::Of(mapId));
    battleNet->SetPlace(CourtPlace::Of(mapId));
    floor->stands->Fill({_schoolId, _schoolId});
    courtObj->SetLocalPosition({0, 0, 0});  // where the map has its people
    referees->Make(*map);
    for (const BattleMapInfo::ExtraUnit& entry : map->ExtraUnits) {
        Object* extra = ExtraUnitAnimator::MakeNew(entry.ExtraUnitId, _schoolId, false)->GetObject();
        extra->SetParentAtOrigin(courtObj);
        // This sets a place in the world, not one within the parent. It fits the numbers of the
        // map because the court stands at the origin at this moment.
        extra->SetPosition(ToGlm(entry.Position));
        extra->SetLocalAngles(ToGlm(entry.Rotation));
        extra->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
        _extraUnitList.emplace_back(extra);
    }
    // Moves the court back beside the unit. The extra people are its children and move along by
    // 1.2 in x, so this must come after they are placed.
    courtObj->SetLocalPosition(courtMiddle);
}

Routine VyrUnitEditorManager::PlaySkillTimeline(std::string fileName) {
    struct StoppedTime {
        // Initialized before the body of the constructor runs, so it holds the scale from before
        // the stop. The destructor brings that back on each way out, for example 0.1 if slow
        // motion was on.
        float Before = Clock::Scale();
        StoppedTime() { GameManager::SetTimeScale(0); }
        ~StoppedTime() { GameManager::SetTimeScale(Before); }
    };
    SkillStage stage(fileName, GetObject(), BattleBackgroundData());
    messageLabel->SetText(stage.IsThere() ? "" : "There is no show " + fileName);
    // Left before time is stopped, so a wrong name does not halt the viewer.
    if (!stage.IsThere()) co_return;
    StoppedTime stopped;
    stage.SetColor(ColorPlate::OfSchool(_schoolId, false).Ground);
    stage.Add(*_unit, "Unit", nullptr);
    stage.ShowBalls(fileName, BattleBall::MakePicture(), Texture::Placeholder("MatCap/matcap_ball"));
    float passed = 0;
    for (float time = 0; stage.IsRunning(time); time += passed) {
        stage.SetTime(time, passed);
        co_await NextFrame();
        // The scaled clock stands still while StoppedTime lives, so the show advances by real
        // time. The first step has passed 0.
        passed = Clock::RealDelta();
    }
}

}  // namespace vyr
