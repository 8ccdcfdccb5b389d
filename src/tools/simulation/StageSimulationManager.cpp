/*
 * Runs stage simulations from a menu and shows either their results, the stages of an act or the
 * facts of one stage. A run goes from the start button through UpdateDeck, which finds the squad,
 * to PlayGame, which plays it, and ShowGameRecord, which fills the screen. The views share the
 * space, so each hides the others before it appears. The buttons to clear and to write out are
 * visible only while there is a finished simulation. Messages that are no errors also go through
 * ShowError.
 */
#include "tools/simulation/StageSimulationManager.h"

#include <filesystem>

#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/ActInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "tools/ToolInterface.h"
#include "tools/ToolSetUp.h"
#include "tools/simulation/SimulationDeck.h"
#include "tools/simulation/StageSimulationStageObj.h"
#include "tools/simulation/StageSimulationUnitObj.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::StageSimulationTeam)
COMPONENT(vyr::StageSimulationManager)

namespace vyr {

namespace {

constexpr const char* NoSuchStage = "ClassId에 해당하는 스테이지가 없습니다.";

// The line chooses which values appear and where: {0} is the number, {1} the level, {2} the rank,
// {3} the tier, {4} the class id and {5} the name.
std::string UnitLine(const char* line, int number, const StageInfo::UnitData& unit) {
    return FormatText(
        line, number, unit.Level, unit.Rank, unit.Tier, unit.UnitClassId,
        LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.UnitClassId));
}

}  // namespace

void StageSimulationManager::OnReady() {
    SpeakKorean();
    difficultyToggle->Changed.Add(this, &StageSimulationManager::UpdateDifficultyLabel);
    deckIdInput->SetValue("1");
    actNumInput->SetValue("1");
    stageClassIdInput->SetValue("110102");
    iterCountInput->SetValue("1000");
    // Sets the label once by hand, so that it is right before the toggle is first touched.
    UpdateDifficultyLabel();
    HideStageObjs();
    HideResults();
    errorLabel->Off();
    Recycle();
}

void StageSimulationManager::Recycle() {
    // The buttons go off together with the simulation, because ClickTextOutputBtn dereferences it
    // without a test.
    _simulation.reset();
    clearBtn->Off();
    textOutputBtn->Off();
    LayOutAgain(*menuObj);
}

void StageSimulationManager::HideResults() {
    logObj->Off();
    gameResultLabel->Off();
}

void StageSimulationManager::HideStageObjs() {
    // With no rows to show, the callback has nothing to fill and stays empty.
    _stages.Show(*stagePattern, 0, [](int, auto&) {});
}

void StageSimulationManager::ShowError(const std::string& text) {
    errorLabel->SetText(text);
    errorLabel->On();
    LayOutAgain(*menuObj);
}

// ---- a run ----

void StageSimulationManager::ClickStartSimulationBtn() {
    if (deckIdInput->Value().empty()) return;
    try {
        // UpdateDeck has already shown a message when it returns false. An empty stage input ends
        // the click silently, though the deck has been chosen by then.
        if (!UpdateDeck(uint32_t(IntIn(*deckIdInput))) || stageClassIdInput->Value().empty()) return;
        HideStageObjs();
        // The old simulation goes before the new run, so a run that fails leaves no earlier
        // results to write out.
        Recycle();
        PlayGame(IntIn(*stageClassIdInput));
    } catch (const Error& error) {  // of the deck's file, or of the match
        HideResults();
        ShowError(error.what());
    }
}

bool StageSimulationManager::UpdateDeck(uint32_t deckId) {
    // Returns false so that a refusal can show its text and leave UpdateDeck in one statement.
    auto refuse = [this](const std::string& text) {
        HideResults();
        ShowError(text);
        return false;
    };
    if (!std::filesystem::exists(stageSimulationXmlUrl))
        return refuse("파일 경로가 잘못되었습니다\n" + stageSimulationXmlUrl);
    // A deck is read once and then kept, so later edits of it in the file are not seen while the
    // tool is open. A deck that was not found is not kept and is looked for again at the next
    // click.
    if (!_deckDict.Contains(deckId)) {
        XDocument file = XDocument::Load(stageSimulationXmlUrl);
        for (XElement row : file.Root().Elements("Deck")) {
            if (GetUInt(row, "DeckId") != deckId) continue;
            _deckDict.Add(deckId, std::make_shared<SimulationDeck>(row));
            // If an id stands in the file twice, the first one counts.
            break;
        }
    }
    const auto* deck = _deckDict.Find(deckId);
    if (!deck) return refuse(FormatText(" 존재하지 않는 덱 ID입니다 / {0}", deckId));
    _deck = *deck;
    return true;
}

void StageSimulationManager::PlayGame(int32_t stageClassId) {
    const StageInfo* stage = InfoManager::StageInfos().Find(stageClassId);
    if (!stage) return ShowError(NoSuchStage);
    if (stage->IsTutoStage) return ShowError("튜토리얼 스테이지는 진행할 수 없습니다.");
    // Held locally until all matches are played: if one throws, _simulation stays empty and the
    // click handler shows the error.
    auto simulation = std::make_unique<StageSimulation>(*stage);
    // An empty input means one match.
    simulation->Play(*_deck, iterCountInput->Value().empty() ? 1 : IntIn(*iterCountInput));
    _simulation = std::move(simulation);
    ShowGameRecord();
}

void StageSimulationManager::ShowGameRecord() {
    gameResultLabel->SetText(_simulation->GetSummary());
    logObj->On();
    for (uint8_t team : {1, 2}) {
        // Teams are numbered from 1, the children from 0.
        StageSimulationTeam& shown = teams[team - 1];
        auto records = _simulation->GetRecords(team);
        // The rows are filled from pointers into the simulation's records, which Play no longer
        // changes at this point.
        shown.Units.Show(*shown.unitPattern, int(records.size()), [&](int i, StageSimulationUnitObj& unit) {
            unit.Set(*_simulation, *records[size_t(i)]);
        });
        shown.unitView->ResetPosition();
    }
    errorLabel->Off();
    stageInfoBtn->Off();  // it would cover the results
    for (Component* shown : std::initializer_list<Component*>{gameResultLabel, clearBtn, textOutputBtn})
        shown->On();
    // Comes last, as the menu has to be laid out by what is visible now.
    LayOutAgain(*menuObj);
}

void StageSimulationManager::ClickTextOutputBtn() {
    std::string table = _simulation->GetTable();
    WriteFile(resultUrl, BytesOf(table));
    // Tells where the table was written, by way of the message label.
    ShowError(resultUrl);
}

void StageSimulationManager::ClickClearBtn() {
    HideStageObjs();
    HideResults();
    // ShowGameRecord had hidden this button.
    stageInfoBtn->On();
    Recycle();
}

// ---- stages ----

void StageSimulationManager::ClickShowStageListBtn() {
    if (actNumInput->Value().empty()) return;
    HideStageObjs();
    bool isHard = difficultyToggle->Value();
    int32_t number = IntIn(*actNumInput);
    // Act 3 is looked up as 1103, or as 1203 when the toggle is on.
    const ActInfo* act = InfoManager::ActInfos().Find(number + (isHard ? 1200 : 1100));
    if (!act) return;
    struct Row {
        const StageInfo* Stage;
        int Number;
    };
    std::vector<Row> rows;
    // The number is taken before the row is added, so the first stage gets 0 + 1 = 1.
    for (const ActInfo::ActStage& stage : act->ActStages)
        rows.push_back({InfoManager::StageInfos().At(stage.StageClassId), int(rows.size()) + 1});
    // The hidden stage is optional and comes last, with the number 0 in place of a running one.
    if (const StageInfo* hidden = InfoManager::StageInfos().Find(act->HiddenStageClassId))
        rows.push_back({hidden, 0});
    _stages.Show(*stagePattern, int(rows.size()), [&](int i, StageSimulationStageObj& row) {
        row.Set(*rows[size_t(i)].Stage, number, rows[size_t(i)].Number, isHard);
    });
    stageView->ResetPosition();
    // The rows are new, so the stage in the input has to be marked again.
    ChooseStage(IntIn(*stageClassIdInput));
}

// The input holds the choice; the rows are merely refreshed to match it, so this also works with
// an empty list.
void StageSimulationManager::ChooseStage(int32_t stageClassId) {
    stageClassIdInput->SetValue(std::to_string(stageClassId));
    for (int i = 0; i < _stages.Count(); i++) _stages[i].RefreshChosen(stageClassId);
}

void StageSimulationManager::UpdateDifficultyLabel() {
    difficultyLabel->SetText(difficultyToggle->Value() ? "Hard" : "Normal");
}

void StageSimulationManager::ClickStageInfoBtn() {
    if (stageClassIdInput->Value().empty()) return;
    const StageInfo* stage = InfoManager::StageInfos().Find(IntIn(*stageClassIdInput));
    stage ? ShowStage(*stage) : ShowError(NoSuchStage);
}

void StageSimulationManager::ShowStage(const StageInfo& stage) {
    HideStageObjs();
    std::string text = FormatText("Stage {0}\n", stage.ClassId);
    if (stage.PlayerTeam) {
        // This changes the loaded deck itself, which _deckDict shares, so the school remains set
        // for later runs. Without a loaded deck only the text is shown.
        if (_deck) _deck->Deck.School = stage.PlayerTeam->School;
        if (!stage.PlayerTeam->Units.empty())
            text +=
                "[FF8080]고정 유닛이 있습니다. 해당 자리 유닛은 고정 유닛으로 대체됩니다.\n"
                "중복 유닛이 들어가지 않도록 덱을 조정하는 것을 추천합니다.\n"
                "(중복 유닛 있어도 시뮬레이션은 동작)[-]\n\n[고정 유닛]\n";
        // Fixed units are numbered by their position in the team, the opposing ones below by
        // counting from 1.
        for (const auto& [position, unit] : stage.PlayerTeam->Units)
            text += UnitLine("[FF8080]{0}[-]번 유닛: {1}레벨  {2}★  {3}티어  #[FF8080]{4}[-]   {5}\n",
                             position, unit);
    } else {
        text += "\n고정 유닛이 없습니다.\n";
    }
    text += "\n[상대 유닛]\n";
    int number = 0;
    if (stage.EnemyTeam) {
        for (const StageInfo::EnemyUnitData& unit : stage.EnemyTeam->Units)
            text += UnitLine("{0}번 유닛: {1}레벨  {2}★  {3}티어  #{4}   {5}\n", ++number, unit);
    }
    // The text takes the place of the results, so these are hidden first.
    HideResults();
    ShowError(text);
}

}  // namespace vyr
