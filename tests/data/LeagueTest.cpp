// The league that comes with the game: it loads without a complaint, and every row has its texts.
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/ActInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/BundlePackageInfo.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/ChoiceGoodInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/EmoticonInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/StepPackageInfo.h"
#include "data/tables/TimeBoxInfo.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/TutorialInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {
namespace {

// The tables live in statics of InfoManager and are loaded once for a whole suite, since loading
// them for each test would only repeat the work. The tests therefore share one set and only read
// it. A derived fixture counts as a suite of its own in gtest, so LeagueTexts goes through the
// same loading again.
class LeagueTables : public testing::Test {
  protected:
    static void SetUpTestSuite() {
        Log::SetQuiet(true);
        // The log is emptied before the load, so whatever Complaints finds afterwards comes from
        // this load and not from a test that ran earlier in the same process.
        Log::Clear();
        InitRecords();
        // Tables that another suite has put in must be gone before the real ones are read.
        InfoManager::Clear();
        InfoManager::Init(InfoManager::InitType::Normal);
    }
    static void TearDownTestSuite() {
        InfoManager::Clear();
        // The texts are filled by the constructor of LeagueTexts, and those of its last test are
        // still there when the suite ends.
        LanguageManager::Clear();
    }

    // Joins the log lines of each level other than Info. Callers compare the result with an empty
    // string instead of asking for a bool, so a failing test prints the very lines that were
    // logged.
    static std::string Complaints() {
        std::string out;
        for (const Log::Line& line : Log::Lines()) {
            if (line.Level != LogLevel::Info) out += line.Text + "\n";
        }
        return out;
    }
};

// The load has already run in SetUpTestSuite; only its log is looked at here.
TEST_F(LeagueTables, LoadWithoutAComplaint) { EXPECT_EQ(Complaints(), ""); }

// Wherever a new player stands, also after the program's end, his home leads him on; and what he does there
// takes him further until it is over.
TEST_F(LeagueTables, LeadNewPlayersThroughTheTutorial) {
    using SceneType = TutorialInfo::TutoSceneType;
    const TutorialInfo& tutorial = InfoManager::TutorialInfo();
    // Follows the tutorial from progress 0: each round takes the greatest NextProgress among the
    // steps whose range holds the current value, and goes on from there until 100 is reached.
    std::vector<int> reached{0};
    while (reached.back() < 100) {
        // If no step covers the current progress, next stays 0 and the ASSERT_GT below fails, also
        // for progress 0.
        int now = reached.back(), next = 0;
        bool isLedOnAtHome = false;
        for (const TutorialInfo::Tuto& step : tutorial.Tutos) {
            if (!step.ProgressRange.IsInRange(now)) continue;
            const auto* scene = step.Data->To<TutorialInfo::TutoDataScene>();
            // Several steps may cover the same progress, and one of them at home is enough, so the
            // answer is gathered over all of them and tested after the loop.
            isLedOnAtHome |= scene && scene->TargetScene == SceneType::LobbyHome;
            next = std::max<int>(next, step.NextProgress);
            // Only ids above 0 name a dialogue; a scene with 0 starts without one.
            if (scene && scene->StartDialogueId > 0)
                EXPECT_TRUE(InfoManager::GetDialogueXml("dialogue_" + std::to_string(scene->StartDialogueId)));
            if (const auto* match = step.Data->To<TutorialInfo::TutoDataBattle>())
                EXPECT_TRUE(InfoManager::StageInfos().At(match->StageClassId)->IsTutoStage);
        }
        EXPECT_TRUE(isLedOnAtHome) << now;
        // This must be an ASSERT: if progress stood still or went back, the while loop would run
        // forever, and EXPECT would not leave it.
        ASSERT_GT(next, now);
        reached.push_back(next);
    }
    // The loop also ends on a value beyond 100, so a last jump from 95 to 105 would be caught only
    // here.
    EXPECT_EQ(reached.back(), 100);
    // The loop's body does not run for 100 itself, so the last step is asked directly whether it
    // still covers a player who has finished.
    EXPECT_TRUE(tutorial.Tutos.back().IsLastData);
    EXPECT_TRUE(tutorial.Tutos.back().ProgressRange.IsInRange(100));
}

// The list of rewards shows one good for each win of the day: the first that it brings.
TEST_F(LeagueTables, ShowWhatEachWinOfTheDailyStageBrings) {
    const DailyStageInfo& info = InfoManager::DailyStageInfo();
    // One list serves all divisions and schools: entry i belongs to win i + 1, whichever school
    // the player has.
    const Array<GoodType>& shown = info.BasicRule.ShowRewardTypes;
    for (const auto& division : info.Divisions) EXPECT_EQ(std::ssize(division.StageDatas), shown.Count());
    for (const auto& [id, school] : info.Schools) {
        for (const auto& [index, rewards] : school.DivisionRewards) {
            // ASSERT is needed because the loop below uses the length of the shown list to index
            // WinRewards; a shorter list would be read past its end.
            ASSERT_EQ(std::ssize(rewards.WinRewards), shown.Count());
            for (int32_t i = 0; i < shown.Count(); i++) {
                const auto& win = rewards.WinRewards[static_cast<size_t>(i)];
                EXPECT_EQ(win.WinStep, i + 1);
                // Only the first good of a win is compared. Further goods may differ from school
                // to school without failing the test.
                EXPECT_EQ(win.Rewards.at(0).Type, shown[i]) << "school " << id << ", step " << i + 1;
            }
        }
    }
}

// A row without a text shows a message in its place.
void ExpectTexts(const auto& rows, std::initializer_list<LanguageType> types) {
    // With an empty table the loops below would pass without testing anything. A failing ASSERT
    // leaves only this helper, so the caller still goes on to its next table.
    ASSERT_GT(rows.size(), 0U);
    for (LanguageType type : types) {
        // The key of a row is also the id of its texts, so the row itself is not needed.
        for (const auto& [id, row] : rows)
            EXPECT_NE(LanguageManager::GetTypeTextEmpty(type, id), "") << EnumName(type) << " " << id;
    }
}

// Runs its tests once for each language. The inherited SetUpTestSuite has loaded the tables before
// the first object is made, while the texts are loaded anew for each test, as gtest builds a fresh
// fixture every time.
class LeagueTexts : public LeagueTables, public testing::WithParamInterface<LanguageCode> {
  protected:
    LeagueTexts() {
        // Texts of the previous language must go first, or one of them could stand in for a text
        // that this language lacks.
        LanguageManager::Clear();
        LanguageManager::Init(GetParam());
        LanguageManager::UpdateExternalLanguage();
    }
};

TEST_P(LeagueTexts, AreThereForEveryRow) {
    using enum LanguageType;
    // Each call names a table and the kinds of text that all its rows must have. A table or kind
    // that is not listed here is not tested, so a new one needs its own entry.
    ExpectTexts(InfoManager::UnitInfos(), {UnitName});
    ExpectTexts(InfoManager::CoachInfos(), {CoachName});
    ExpectTexts(InfoManager::SchoolInfos(), {SchoolName, SchoolBattleName});
    ExpectTexts(InfoManager::SkillInfos(), {SkillName, SkillText});
    ExpectTexts(InfoManager::SkillGoodTargetInfos(), {SkillGoodTargetDesc, SkillGoodTargetDesc2});
    ExpectTexts(InfoManager::BuffInfos(), {BuffName, BuffSimpleText, BuffDetailText});
    ExpectTexts(InfoManager::EquipmentInfos(), {EquipmentName});
    ExpectTexts(InfoManager::StackItemInfos(), {StackItemName, StackItemText});
    ExpectTexts(InfoManager::CharmInfos(), {CharmName});
    ExpectTexts(InfoManager::ActInfos(), {ActName});
    ExpectTexts(InfoManager::StageInfos(), {StageName, StageHint});
    ExpectTexts(InfoManager::DayDungeonInfos(), {DayDungeonName});
    ExpectTexts(InfoManager::ActEventInfo(), {ActEventName});
    ExpectTexts(InfoManager::EventStageInfos(), {EventStageName, EventStageSimpleName, EventStageInfoText});
    ExpectTexts(InfoManager::TournamentInfos(), {TournamentName, TournamentText});
    ExpectTexts(InfoManager::GachaInfos(),
                {GachaName, GachaMainTitle, GachaText, GachaText1, GachaText2, CouponInfoText});
    ExpectTexts(InfoManager::ChoiceGoodInfos(), {ChoiceGoodName, ChoiceGoodText});
    ExpectTexts(InfoManager::PackageInfos(), {PackageName, PackageText, PackageConfirmText});
    ExpectTexts(InfoManager::StepPackageInfos(),
                {StepPackageName, StepPackageStoreName, StepPackageText, StepPackageSimpleText});
    ExpectTexts(InfoManager::BundlePackageInfos(), {BundlePackageName, BundlePackageSubtitle});
    ExpectTexts(InfoManager::GoodMakeInfos(), {GoodMakeName, GoodMakeText});
    ExpectTexts(InfoManager::TimeBoxInfos(), {TimeBoxName});
    ExpectTexts(InfoManager::AttendanceRewardInfos(), {AttendanceRewardName});
    ExpectTexts(InfoManager::CoolTimeRewardInfos(), {CoolTimeRewardName});
    ExpectTexts(InfoManager::EmoticonInfos(), {EmoticonName});
    ExpectTexts(InfoManager::MyRoomObjectInfos(), {MyRoomObjectName, MyRoomObjectText});
    ExpectTexts(InfoManager::PlayerTitleItemInfos(), {PlayerTitleItemName});
}

TEST_P(LeagueTexts, AreThereForTheTutorial) {
    // Chat lines hang in two places, in the chat actions of scenes and in the actions of battles.
    // Their ids are gathered first and looked up together at the end.
    std::vector<int32_t> lines;
    auto add = [&](const TutorialInfo::TutoChatData& chat) {
        lines.insert(lines.end(), chat.ChatIds.begin(), chat.ChatIds.end());
    };
    for (const TutorialInfo::Tuto& step : InfoManager::TutorialInfo().Tutos) {
        if (const auto* scene = step.Data->To<TutorialInfo::TutoDataScene>()) {
            for (const auto& action : scene->Actions) {
                if (const auto* chat = action->To<TutorialInfo::SceneActionChat>()) add(*chat->Chat);
            }
        } else if (const auto* battle = step.Data->To<TutorialInfo::TutoDataBattle>()) {
            // Every action of a battle is expected to carry chat data, whereas the actions of a
            // scene are of several kinds and are asked for theirs.
            for (const auto& detail : battle->BattleDatas) {
                for (const auto& action : detail->BattleActions) add(*action.ChatData);
            }
        }
    }
    // Without this the test would pass if the walk above found no chat at all.
    EXPECT_FALSE(lines.empty());
    // A line must exist and must also hold something; the first half of the condition guards the
    // second.
    for (int32_t line : lines)
        EXPECT_TRUE(LanguageManager::GetTutoText(line) && !LanguageManager::GetTutoText(line)->empty())
            << line;
}

// Texts of skills hold formulas of their level.
TEST_P(LeagueTexts, GrowWithLevels) {
    // Forget what loading has logged, so that the check at the end sees only complaints from
    // working out the formulas.
    Log::Clear();
    for (const auto& [id, skill] : InfoManager::SkillInfos()) {
        // Both values handed to the formulas are 5, which leaves a number where a formula stood.
        std::string text =
            LanguageManager::GetTypeTextWithLevel(LanguageType::SkillText, id, std::array{5.0F, 5.0F});
        EXPECT_FALSE(text.empty()) << id;
        // A remaining "Lv" shows a formula that was not replaced by its result.
        EXPECT_EQ(text.find("Lv"), std::string::npos) << text;
    }
    EXPECT_EQ(Complaints(), "");
}

// Three languages times three tests make nine. The last argument names each run after its
// language, so a failure tells which texts to look at; gtest wants these names to be unique and
// made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Languages, LeagueTexts,
                         testing::Values(LanguageCode::Kor, LanguageCode::Eng, LanguageCode::Jpn),
                         [](const auto& info) { return EnumName(info.param); });

}  // namespace
}  // namespace vyr
