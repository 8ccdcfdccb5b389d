// A tool that plays a match between two squads from a file, and shows it again on the court:
// ./play --scene "virtual battle".
#pragma once
#include <optional>

#include "match/play/BattleEntry.h"
#include "tools/ToolSetUp.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
class TextInput;
}  // namespace engine

namespace vyr {

class InterfaceCamera;
class VirtualBattleInfo;
class VirtualBattleUnitResultObj;
class VyrBattlePlay;

struct VirtualBattleTeam : Component {
    Child<Label> NAMED(titleLabel);
    Child<ScrollView> NAMED(unitView);
    Child<Grid> NAMED(teamScrollObj, Inside(unitView));
    Template<VirtualBattleUnitResultObj> NAMED(unitPattern, Inside(teamScrollObj));
    Rows<VirtualBattleUnitResultObj> Units;
};

class VirtualBattleManager : public Component {
  public:
    void ShowSimulationResult(int32_t virtualBattleClassId);

    void OnReady() override;

  private:
    void StartSimulatingFromInputText();
    void ShowReplay();
    std::optional<VirtualBattleInfo> ReadBattle(int32_t classId) const;  // none: the file has no such
    void ShowResult(const VyrBattlePlay& battle, const VirtualBattleInfo& info);
    void OnSceneUnloaded(const std::string& scene);

    std::string editUrl = Authored("editUrl", "");
    BattleEntry::Notices _noticeList;   // of the last match
    std::optional<ToolPlayer> _player;  // who watches it

    Child<Object> NAMED(uiRoot);
    Child<InterfaceCamera> NAMED(camera, Inside(uiRoot));
    Child<Object> NAMED(rootObj, Inside(uiRoot));
    Child<TextInput> NAMED(uiInput, Inside(rootObj));
    Click NAMED(startBtn, &VirtualBattleManager::StartSimulatingFromInputText, Inside(rootObj));
    Click NAMED(replayBtn, &VirtualBattleManager::ShowReplay, Inside(rootObj), StartsOff);
    Child<Label> NAMED(setScoreLabel, Inside(rootObj));
    Child<Label> NAMED(finalSetScoreLabel, Inside(rootObj));
    Child<Label> NAMED(errorLabel, Inside(rootObj));
    Children<VirtualBattleTeam> NAMED(teams, 2, Inside(rootObj));
};

}  // namespace vyr
