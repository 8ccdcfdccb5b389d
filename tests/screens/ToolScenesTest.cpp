// The tools of the developers do their work, and tell what goes wrong.
#include <gmock/gmock.h>

#include <filesystem>

#include "ToolGame.h"
#include "core/common/Files.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/StageInfo.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "match/rules/VyrBattlePlay.h"
#include "tools/simulation/SimulationDeck.h"
#include "tools/simulation/StageSimulation.h"
#include "tools/simulation/StageSimulationManager.h"
#include "tools/testscenes/TestQrn.h"
#include "tools/testscenes/TestUnitListManager.h"
#include "tools/virtualbattle/VirtualBattleManager.h"

namespace vyr {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

// Tries the tools of the developers: many matches of one stage, a battle of two squads, a paged
// list of units and a game of timing. The tests of the deck and of the record use their classes
// directly; the others open a manager as the scene and drive it by widgets, keys or its own
// methods. The texts and ids they expect come from the league's tables and squad files. The camera
// is off in all of them.
class ToolScenes : public ToolGame {
  protected:
    ToolScenes() { camera->Off(); }
};

// ---- many matches of a stage ----

SimulationDeck ReadDeck(const std::string& xml) {
    // The document ends with this function, so the tests rely on a deck that holds nothing of it.
    XDocument document = XDocument::Parse(xml);
    return SimulationDeck(document.Root());
}

TEST_F(ToolScenes, ASquadIsTakenAsItIsWritten) {
    std::string units;
    // Fourteen units for twelve places, and not in the order of their ids: the last two have to be
    // dropped, and 107 has to stay third, where sorting would put 103.
    for (int classId : {101, 102, 107, 103, 104, 106, 105, 108, 109, 110, 111, 112, 113, 114})
        units += "<Unit ClassId='" + std::to_string(classId) + "' Level='20' Rank='2' Tier='3'/>";
    SimulationDeck deck = ReadDeck("<Deck DeckId='7' SchoolId='1'>" + units + "</Deck>");
    ASSERT_EQ(deck.Units.Count(), 12);
    // The places of the deck hold ids of unit instances, not class ids, so the unit is looked up
    // by that id first.
    const UnitInstance& third = **deck.Units.Find(deck.Deck.UnitIds[2]);
    EXPECT_EQ(third.ClassId(), 107);
    EXPECT_EQ(third.Level(), 20);
    EXPECT_EQ(third.Rank(), 2);
    EXPECT_EQ(third.Tier(), 3);
    EXPECT_TRUE(deck.Coaches.empty());
    // The same units in a second deck need ids of their own, or the two squads could not be told
    // apart.
    SimulationDeck other = ReadDeck("<Deck DeckId='8' SchoolId='1'>" + units + "</Deck>");
    for (const auto& [id, unit] : other.Units) EXPECT_FALSE(deck.Units.Contains(id));
}

TEST_F(ToolScenes, TheRecordOfAStageAddsUp) {
    const StageInfo& stage = *InfoManager::StageInfos().At(110203);
    SimulationDeck deck = ReadDeck(
        "<Deck DeckId='1' SchoolId='1'><Unit ClassId='101' Level='20' Rank='2' Tier='2'/>"
        "<Unit ClassId='102' Level='20' Rank='2' Tier='2'/><Unit ClassId='103' Level='20' Rank='2' Tier='2'/>"
        "<Unit ClassId='104' Level='20' Rank='2' Tier='2'/><Unit ClassId='105' Level='20' Rank='2' Tier='2'/>"
        "<Unit ClassId='106' Level='20' Rank='2' Tier='2'/><Coach ClassId='11' Level='10' Rank='1'/></Deck>");
    StageSimulation simulation(stage);
    // The rate would be 0 / 0 here, and must still be written as 0.00%.
    EXPECT_THAT(simulation.GetSummary(), HasSubstr("0승 0패 (0.00%)"));  // before the first match
    simulation.Play(deck, 20);
    EXPECT_EQ(simulation.IterCount(), 20);
    // Team 1 is the deck and team 2 the stage's own. The six units have a record each, the coach
    // has none.
    EXPECT_EQ(simulation.GetRecords(1).size(), 6u);
    EXPECT_EQ(simulation.GetRecords(2).size(), stage.EnemyTeam->Units.size());
    uint64_t tries = 0, scores = 0;
    for (const auto* record : simulation.GetRecords(1))
        tries += record->Counts[4], scores += record->Counts[5];
    // More than one try for each of the 20 matches on average, summed over the squad; and no score
    // comes without a try.
    EXPECT_GT(tries, 20u);
    EXPECT_LE(scores, tries);
}

TEST_F(ToolScenes, TheSimulationWritesItsTable) {
    Open<StageSimulationManager>();
    const std::string menu = "StageSimulationManager/rootObj/menuObj/";
    // The number of matches is not typed here, so the 3 set once below holds for each run.
    auto run = [&](std::string_view deck, std::string_view stage) {
        Type(menu + "deckIdInput", deck);
        Type(menu + "stageClassIdInput", stage);
        Tap(menu + "startBtn");
    };
    Type(menu + "iterCountInput", "3");
    // Stage 110102 is played further down, so only the deck can be the reason for this refusal.
    // The next two runs keep the good deck 1 and spoil the stage.
    run("99", "110102");
    EXPECT_EQ(TextOf(menu + "errorLabel"), " 존재하지 않는 덱 ID입니다 / 99");
    run("1", "5");
    EXPECT_EQ(TextOf(menu + "errorLabel"), "ClassId에 해당하는 스테이지가 없습니다.");
    run("1", "110101");
    EXPECT_EQ(TextOf(menu + "errorLabel"), "튜토리얼 스테이지는 진행할 수 없습니다.");
    EXPECT_FALSE(Part("StageSimulationManager/rootObj/logObj").IsActive());

    run("1", "110102");
    EXPECT_TRUE(Part("StageSimulationManager/rootObj/logObj").IsActive());
    EXPECT_FALSE(Part(menu + "errorLabel").IsActive());
    // A file from an earlier run would pass the check below, so it goes first. If none is written,
    // value_or gives an empty text and the check fails.
    std::filesystem::remove("build/tools/stagesimulation.txt");
    engine.Frames(2);
    Tap(menu + "textOutputBtn");
    EXPECT_THAT(ReadTextFile("build/tools/stagesimulation.txt").value_or(""),
                StartsWith("Stage\t110102\n전적\t"));
    Tap(menu + "clearBtn");
    EXPECT_FALSE(Part("StageSimulationManager/rootObj/logObj").IsActive());

    engine.Frames(2);
    Tap(menu + "stageListBtn");
    engine.Frames(2);
    // Patterns count from 0, so number 3 is the fourth stage, 110104; the list holds the tutorial
    // stage 110101 too, though it cannot be run.
    Tap("stageScrollObj/stagePattern3/stageButton");
    EXPECT_EQ(Part(menu + "stageClassIdInput").GetComponent<TextInput>()->Value(), "110104");
}

// ---- two squads from a file ----

TEST_F(ToolScenes, AVirtualBattleIsPlayedToItsEnd) {
    auto& tool = Open<VirtualBattleManager>();
    const std::string root = "VirtualBattleManager/uiRoot/rootObj/";
    // The failing number goes first, so that the next call also has to clear the error and bring
    // up the replay button.
    tool.ShowSimulationResult(99);
    EXPECT_EQ(TextOf(root + "errorLabel"), " 존재하지 않는 배틀 넘버입니다 / 99");
    EXPECT_FALSE(Part(root + "replayBtn").IsActive());
    auto shown = [&] {
        int count = 0;
        // Each active panel adds 1.
        for (const Object* panel : Part(root + "teams0/unitView/teamScrollObj").Children())
            count += panel->IsActive();
        return count;
    };
    tool.ShowSimulationResult(1);
    EXPECT_EQ(TextOf(root + "errorLabel"), "");
    EXPECT_THAT(TextOf(root + "setScoreLabel"), StartsWith("세트 스코어 "));
    EXPECT_EQ(shown(), 8);
    EXPECT_TRUE(Part(root + "replayBtn").IsActive());
    tool.ShowSimulationResult(2);
    // The tool is still the one that showed eight panels, so the two left over have to be hidden
    // again.
    EXPECT_EQ(shown(), 6);
}

// ---- figures ----

TEST_F(ToolScenes, AllUnitsAreShownPageByPage) {
    Open<TestUnitListManager>();
    // Labels that are not active are passed over, since a page need not fill all of them.
    auto shown = [] {
        std::vector<std::string> ids;
        for (const Object* label : Part("TestUnitListManager/uiRootObj").Children()) {
            if (label->Name().starts_with("classIdLabels") && label->IsActive())
                ids.push_back(label->GetComponent<Label>()->GetText());
        }
        return ids;
    };
    std::vector<std::string> first = shown(), all;
    Tap("uiRootObj/prevBtn");  // there is none before
    EXPECT_EQ(shown(), first);
    // Tapping next on the last page changes nothing, and that ends the loop: the page is compared
    // with the one before it, so the last page is not added twice.
    for (std::vector<std::string> page = first, before; page != before; page = shown()) {
        all.insert(all.end(), page.begin(), page.end());
        before = page;
        Tap("uiRootObj/nextBtn");
    }
    std::vector<std::string> expected;
    // The pages have to follow the order of the table, with no unit missing or repeated.
    for (const auto& [id, unit] : InfoManager::UnitInfos()) expected.push_back(std::to_string(id));
    EXPECT_EQ(all, expected);
}

// ---- the game of timing ----

TEST_F(ToolScenes, AWellTimedSpikeHitsTheTarget) {
    auto& game = Open<TestQrn>();
    // Runs up to 3000 frames, 50 s of the game, and returns the condition itself, so that a
    // timeout fails the assertion around it.
    auto run = [&](auto isSo) {
        for (int i = 0; i < 3000 && !isSo(); i++) engine.Frame(1 / 60.0f);
        return isSo();
    };
    // The key is held over one whole frame, as the game sees the press only when a frame runs.
    auto press = [&] {
        Engine::Get<Input>().PressKey(Key::Space);
        engine.Frame(1 / 60.0f);
        Engine::Get<Input>().ReleaseKey(Key::Space);
    };
    press();  // nobody runs yet
    EXPECT_EQ(game.Result(), TestQrn::HitResult::None);
    // The distance is looked at after each frame, so the press falls in the frame right after it
    // drops below 10.
    ASSERT_TRUE(run([&] { return game.Unit() == TestQrn::UnitState::Running && game.DistanceOfHit() < 10; }));
    press();
    EXPECT_EQ(game.Result(), TestQrn::HitResult::HitPerfect);
    ASSERT_TRUE(run([&] { return game.Unit() == TestQrn::UnitState::FinishCycle; }));
    EXPECT_EQ(game.Score(), 1);

    // Without a press the next round ends as well.
    ASSERT_TRUE(run([&] { return game.Unit() == TestQrn::UnitState::Running; }));
    ASSERT_TRUE(run([&] { return game.Unit() == TestQrn::UnitState::FinishCycle; }));
    // A round without a hit adds nothing and takes nothing away.
    EXPECT_EQ(game.Score(), 1);
}

}  // namespace
}  // namespace vyr
