// A tool that shows the model of a unit in any animation, and edits when its face changes meanwhile:
// ./play --scene "unit viewer". Shift with F4 to F7 records animations from all sides: see VyrUnitEditorSceenShot.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "tools/unitviewer/UnitFaceKeys.h"
#include "ui/Rows.h"

namespace engine {
class Dropdown;
class Label;
class ScrollView;
class TextInput;
class Toggle;
}  // namespace engine

namespace vyr {

class BattleCamera;
class BattleNet;
class BattleReferees;
class CourtFloor;
class InterfaceCamera;
class UnitAnimator;
class UnitInfo;
class VyrUnitFaceAniInfoObj;

// The component behind the viewer. The widgets call its private methods through the Click members,
// while SetUnit, PlayAni and IsCapturing are open to others. Its recording half shares the unit,
// the camera and the capturing flag with the rest.
class VyrUnitEditorManager : public Component {
  public:
    void SetUnit(int32_t modelId, int32_t schoolId, int32_t clothId, bool useFlip, bool isLibero);
    void PlayAni(UnitAniType ani);
    bool IsCapturing() const { return _isCapturing; }

    void OnReady() override;
    void OnStep() override;
    void OnDestroy() override;

  private:
    void ClickSummon() { Summon(false); }
    void ClickSummonFlip() { Summon(true); }
    void Summon(bool useFlip);
    void OnAniChange();
    void ChangeAni();
    // Each button turns its own flag and hands the other on unchanged, so slow motion and pause
    // can be on together.
    void ClickSlow() { SetTimeScale(!_isSlowMode, _isPause); }
    void ClickPause() { SetTimeScale(_isSlowMode, !_isPause); }
    void SetTimeScale(bool isSlowMode, bool isPause);
    void SubmitMapId();
    void ShowHall(bool isShown);
    void ClickNetOnOff();
    void ClickUnitSizeUp();
    void ClickUnitSizeDown();

    void ClickAddFaceId();
    void ClickLoadFaceId();
    void ClickSaveFaceId();
    // Runs an action that reads or writes the table file, then shows the message, or the text of
    // the error if it failed.
    void Exchange(const std::function<void()>& withFile, const std::string& message);
    void ClickChangeFaceId(int index, float time, int32_t faceId);
    void ClickDeleteFaceId(int index);
    void RefreshFaceKeys();
    void ShowFaces(UnitAniType ani);  // as they are edited

    // Started through PlayAni, which keeps its handle and stops the run before it.
    Routine CoPlayAni(UnitAniType ani);
    Routine CoFaceAniPlayTimeCheck();
    Routine PlaySkillTimeline(std::string fileName);
    void SetPlayingTime(float seconds);
    void SetFaceAniPlayingTime(float seconds);

    // ---- Recording (VyrUnitEditorCaptures.cpp) ----

    void StartCaptures();
    void PlaceUnit(const UnitInfo& unit, int32_t clothId);
    std::vector<std::string> CustomScreenShotUnits() const;
    // The argument chooses among the three: a text records the unit on the stage under that name,
    // a list places and records one unit after another, and no argument builds the list from all
    // usable units. A vector has to be passed as one, since a single text means something else.
    Routine CoSaveAniScreenShots(std::string fileName);
    Routine CoSaveAniScreenShots();
    Routine CoSaveAniScreenShots(std::vector<std::string> classIds);
    Routine CoSaveCustomAniScreenShots();
    // Expects that a CalmFace is alive in the caller, or the clip would be overwritten when it
    // plays.
    Routine CoCaptureServe(std::string clip, std::string fileName, std::string customName);

    // Unit ids, separated by commas, for Shift with F4 and F7.
    std::string customScreenShotUnits = Authored("customScreenShotUnits", "172, 174, 175, 176, 177, 178");
    // The clip that Shift with F7 records in place of the serve. It is also the second half of the
    // folder name: unit 172 gives "172_600003".
    std::string customScreenShotAni = Authored("customScreenShotAni", "600003");

    Child<BattleCamera> NAMED(battleCamera);
    // Members are initialized in the order in which they are declared, so this stands before those
    // that lie inside it. The same goes for rootObj, slowButton, pauseButton, faceAniView and
    // faceAniGrid below.
    Child<Object> NAMED(courtObj);
    Child<CourtFloor> NAMED(floor, Inside(courtObj));
    Child<BattleNet> NAMED(battleNet, Inside(courtObj));
    Child<BattleReferees> NAMED(referees, Inside(courtObj));
    Child<Object> NAMED(unitObj);
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<TextInput> NAMED(modelInput, Inside(rootObj));
    Child<TextInput> NAMED(schoolInput, Inside(rootObj));
    Child<TextInput> NAMED(clothInput, Inside(rootObj));
    Child<Toggle> NAMED(liberoToggle, Inside(rootObj));
    Click NAMED(summonButton, &VyrUnitEditorManager::ClickSummon, Inside(rootObj));
    Click NAMED(summonFlipButton, &VyrUnitEditorManager::ClickSummonFlip, Inside(rootObj));
    Child<TextInput> NAMED(mapIdInput, Inside(rootObj));
    Click NAMED(netButton, &VyrUnitEditorManager::ClickNetOnOff, Inside(rootObj));
    Click NAMED(sizeUpButton, &VyrUnitEditorManager::ClickUnitSizeUp, Inside(rootObj));
    Click NAMED(sizeDownButton, &VyrUnitEditorManager::ClickUnitSizeDown, Inside(rootObj));
    Child<TextInput> NAMED(skillTimelineInput, Inside(rootObj));
    Child<Dropdown> NAMED(aniDropDown, Inside(rootObj));
    // "0" means the usual clip of the animation.
    Child<TextInput> NAMED(customAniInput, Inside(rootObj));
    Click NAMED(slowButton, &VyrUnitEditorManager::ClickSlow, Inside(rootObj));
    Child<Label> NAMED(slowLabel, Inside(slowButton));
    Click NAMED(pauseButton, &VyrUnitEditorManager::ClickPause, Inside(rootObj));
    Child<Label> NAMED(pauseLabel, Inside(pauseButton));
    Child<Label> NAMED(timeLabel, Inside(rootObj));
    Child<Label> NAMED(faceTimeLabel, Inside(rootObj));
    Child<ScrollView> NAMED(faceAniView, Inside(rootObj));
    Child<Grid> NAMED(faceAniGrid, Inside(faceAniView));
    // The pattern for one row; RefreshFaceKeys shows one for each key of the chosen animation.
    Template<VyrUnitFaceAniInfoObj> NAMED(faceAniInfoObj, Inside(faceAniGrid));
    Click NAMED(addButton, &VyrUnitEditorManager::ClickAddFaceId, Inside(rootObj));
    Click NAMED(loadButton, &VyrUnitEditorManager::ClickLoadFaceId, Inside(rootObj));
    Click NAMED(saveButton, &VyrUnitEditorManager::ClickSaveFaceId, Inside(rootObj));
    Child<Label> NAMED(messageLabel, Inside(rootObj));

    // Replaced with each successful SetUnit, so routines that wait must not keep a plain pointer
    // to the old one.
    Ref<UnitAnimator> _unit;
    std::vector<Ref<Object>> _extraUnitList;  // who watches on this map
    // _modelId follows SetUnit and _schoolId the last summon, so the unit placed by a recording
    // may have another school. _mapId stays 0 until a map is submitted.
    int32_t _modelId = 0, _schoolId = 1, _mapId = 0;
    UnitAniType _aniType{};  // whose face keys are edited
    UnitFaceKeys _faceKeys;
    Rows<VyrUnitFaceAniInfoObj> _faceAniInfoObjList;
    // How many rows the add button may reach. It starts at 6 and rises if a longer list is shown.
    int _mostFaceKeys = 6;
    // _isCapturing is written through the reference that CalmFace holds, not by assignment in the
    // methods.
    bool _isPause = false, _isSlowMode = false, _isCapturing = false;
    // Kept so that PlayAni can stop both before it starts anew.
    RoutineHandle _coPlayAni, _coFaceAniPlayTime;
};

}  // namespace vyr
