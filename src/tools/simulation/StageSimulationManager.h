// A tool that shows how a squad fares on a stage: ./play --scene "stage simulation". The squads stand in a
// file; the results can be written to another.
#pragma once
#include <memory>

#include "core/common/Collections.h"
#include "tools/simulation/StageSimulation.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
class TextInput;
class Toggle;
}  // namespace engine

namespace vyr {

class InterfaceCamera;
class StageSimulationStageObj;
class StageSimulationUnitObj;

// The result list of one team: a scroll view whose rows are made from the pattern, one for each
// record.
struct StageSimulationTeam : Component {
    Child<ScrollView> NAMED(unitView);
    Child<Grid> NAMED(unitScrollObj, Inside(unitView));
    Template<StageSimulationUnitObj> NAMED(unitPattern, Inside(unitScrollObj));
    Rows<StageSimulationUnitObj> Units;
};

// Holds what the user has entered, the decks read so far and the last finished simulation. The
// click handlers guard against empty inputs; the methods they call expect a deck or a simulation
// to be there already.
class StageSimulationManager : public Component {
  public:
    void ChooseStage(int32_t stageClassId);

    void OnReady() override;

  private:
    void ClickStartSimulationBtn();
    void ClickShowStageListBtn();
    void ClickStageInfoBtn();
    void ClickTextOutputBtn();
    void ClickClearBtn();
    void UpdateDifficultyLabel();

    // Returns true only with _deck set. Otherwise it has shown the reason, and _deck still holds
    // the earlier deck, if there was one.
    bool UpdateDeck(uint32_t deckId);
    // Needs _deck. Errors thrown by the match pass through to ClickStartSimulationBtn.
    void PlayGame(int32_t stageClassId);
    // Needs _simulation.
    void ShowGameRecord();
    void ShowStage(const StageInfo& stage);
    // The text stays until ShowGameRecord hides the label.
    void ShowError(const std::string& text);
    void HideResults();
    void HideStageObjs();
    void Recycle();

    std::string stageSimulationXmlUrl = Authored("stageSimulationXmlUrl", "");
    std::string resultUrl = Authored("resultUrl", "");
    // Decks by id, filled by UpdateDeck when an id is first asked for.
    Dict<uint32_t, std::shared_ptr<SimulationDeck>> _deckDict{Present};
    // Shares its object with _deckDict, so a change made through one is seen through the other.
    std::shared_ptr<SimulationDeck> _deck;  // the one that plays
    // Empty before the first run, during a run and after clearing.
    std::unique_ptr<StageSimulation> _simulation;
    // The stage rows of the act last listed; none while results or the facts of a stage are shown.
    Rows<StageSimulationStageObj> _stages;

    Child<InterfaceCamera> NAMED(camera);
    Child<Object> NAMED(rootObj);
    Child<Object> NAMED(menuObj, Inside(rootObj));
    Child<TextInput> NAMED(deckIdInput, Inside(menuObj));
    Child<TextInput> NAMED(actNumInput, Inside(menuObj));
    Child<Toggle> NAMED(difficultyToggle, Inside(menuObj));
    Child<Label> NAMED(difficultyLabel, Inside(menuObj));
    Child<TextInput> NAMED(stageClassIdInput, Inside(menuObj));
    Child<TextInput> NAMED(iterCountInput, Inside(menuObj));
    Click NAMED(startBtn, &StageSimulationManager::ClickStartSimulationBtn, Inside(menuObj));
    Click NAMED(stageInfoBtn, &StageSimulationManager::ClickStageInfoBtn, Inside(menuObj));
    Click NAMED(stageListBtn, &StageSimulationManager::ClickShowStageListBtn, Inside(menuObj));
    Click NAMED(clearBtn, &StageSimulationManager::ClickClearBtn, Inside(menuObj));
    Click NAMED(textOutputBtn, &StageSimulationManager::ClickTextOutputBtn, Inside(menuObj));
    Child<Label> NAMED(gameResultLabel, Inside(menuObj));
    // Shows errors, the facts of a stage and the path of the written table alike.
    Child<Label> NAMED(errorLabel, Inside(menuObj));
    Child<ScrollView> NAMED(stageView, Inside(rootObj));
    Child<Grid> NAMED(stageScrollObj, Inside(stageView));
    Template<StageSimulationStageObj> NAMED(stagePattern, Inside(stageScrollObj));
    Child<Object> NAMED(logObj, Inside(rootObj));
    // Two, for teams 1 and 2: the index is the team less one.
    Children<StageSimulationTeam> NAMED(teams, 2, Inside(logObj));
};

}  // namespace vyr
