/*
 * Checks the texts shown for goods, skills, stages, quests and rooms, and how overrides hide
 * units. The fixture loads the tables and then the English texts. Many expectations are put
 * together from the same language entries, so a changed wording need not break them, while a few
 * compare fixed English sentences. The player source and the overrides are global state, which the
 * tests that set them undo again.
 */
#include "data/records/GameTexts.h"

#include <gtest/gtest.h>

#include "data/enums/LanguageKey.h"
#include "data/load/OverrideInfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "tables/LoadTables.h"

using namespace vyr;

namespace {

class GameTextsTest : public ::testing::Test {
  protected:
    void SetUp() override {
        // The environment is copied and put back, so its other settings survive. Both paths are
        // relative, so the tests depend on the working directory.
        InfoEnvironment environment = InfoManager::Environment();
        environment.BuiltInPath = "assets/BuiltIn";
        environment.StreamingAssetsPath = "assets";
        InfoManager::SetEnvironment(environment);
        InfoManager::SetSource(UseResourceType::Client);
        LanguageManager::Init(LanguageCode::Eng);
        LanguageManager::UpdateExternalLanguage();
    }
    void TearDown() override { LanguageManager::Clear(); }

    static std::string Text(LanguageKey key) { return LanguageManager::GetText(key); }

    // As a member this is built before SetUp and destroyed after TearDown, so the tables are there
    // while the language is set up and cleared.
    LoadTables _tables{"constant",  "stage",       "act",         "skill",        "unit",
                       "unitskill", "school",      "rewardgroup", "gacha",        "playertitleitem",
                       "levelstat", "statbalance", "randomskill", "skilllevelup", "skillgoodtarget",
                       "equipment", "myroomobject"};
};

}  // namespace

TEST_F(GameTextsTest, GoodsHaveTheirNames) {
    EXPECT_EQ(GameTexts::GetGoodTypeName(GoodType::UnitPiece),
              Text(LanguageKey::Unit) + " " + Text(LanguageKey::Piece));
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::Property, static_cast<int32_t>(PropertyType::RubyPaid), 0),
              Text(LanguageKey::Ruby));
    EXPECT_EQ(GameTexts::GetGoodText(GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0),
              Text(LanguageKey::GoldText));
    // The id 100 gets a fixed text of its own, whereas 3 below adds the name of a unit type in
    // brackets.
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::PieceGoldUnit, 100, 0), Text(LanguageKey::PieceGoldAllName));
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::Charm, 1, 0), "Flame Charm");
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::PieceGoldUnit, 3, 0),
              Text(LanguageKey::PieceGold) + " (" + GameTexts::GetUnitTypeName(UnitType::Iconic) + ")");
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::StepPackage, 1, 0),
              LanguageManager::GetTypeText(LanguageType::StepPackageName, 1));
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::UnitOrPiece, 101, 0),
              GameTexts::GetGoodName(GoodType::Unit, 101, 0));
    EXPECT_EQ(GameTexts::GetGoodName(GoodType::EquipmentPiece, 3, 0),  // all of a tier
              Text(LanguageKey::UnifiedEquipmentPieceText));
    EXPECT_EQ(GameTexts::GetStatName(StatType::None), "");
    EXPECT_EQ(GameTexts::GetSkillTypeName(SkillInfo::SkillType::Assist),
              GameTexts::GetSkillTypeName(SkillInfo::SkillType::Special));
    // Goods that the tables lack have a text all the same.
    for (GoodType type : EnumMembers<GoodType>()) {
        // The results are not compared: this loop fails only if a call throws.
        GameTexts::GetGoodName(type, 98765, 98765);
        GameTexts::GetGoodText(type, 98765, 98765);
    }
}

TEST_F(GameTextsTest, SkillsTellHowOftenTheySucceed) {
    for (const auto& [id, skill] : InfoManager::SkillInfos()) {
        if (skill->Type != SkillInfo::SkillType::Special) continue;
        for (const auto& effect : skill->GetData<SkillInfo::DataSpecial>()->Datas) {
            const auto* adds = effect->To<SkillInfo::SpecialAddBuff>();
            const auto* removes = effect->To<SkillInfo::SpecialRemoveBuff>();
            if (!adds && !removes) continue;
            // The cast cuts off the fraction, so 45.7 would be looked for as 45%. The 3 has to
            // match the one given to GetSkillText, and from 100 on the text need not name a
            // chance.
            int32_t chance =
                static_cast<int32_t>((adds ? adds->Probability : removes->Probability).GetValue(3));
            std::string text = GameTexts::GetSkillText(nullptr, *skill, 3);
            EXPECT_TRUE(chance >= 100 || text.find(std::to_string(chance) + "%") != std::string::npos)
                << text;
        }
    }
}

TEST_F(GameTextsTest, StagesAndQuestsSpeakOfPlaces) {
    std::string second = GameTexts::GetActStageText(110102);
    EXPECT_NE(second.find('1'), std::string::npos) << second;
    EXPECT_EQ(GameTexts::GetActStageText(5), "");

    QuestInfo quest;
    // The parsed document is a temporary that ends with this statement, so the quest has to be
    // filled within the call.
    quest.Set(XDocument::Parse("<Quest Type='StageClear' TypeValue='110102' Count='1'/>").Root());
    EXPECT_NE(GameTexts::GetQuestText(quest, false).find(second), std::string::npos)
        << GameTexts::GetQuestText(quest, false);
    QuestInfo fans;
    fans.Set(XDocument::Parse("<Quest Type='TotalFanState' Count='10000'/>").Root());
    EXPECT_EQ(GameTexts::GetQuestText(fans, false), "Win 10,000 fans");

    StageClearStarInfo star;
    star.Set(XDocument::Parse("<S Type='OverServiceAce' TypeValue='3'/>").Root());
    // The 2 passed here and the TypeValue of 3 make up the (2/3).
    std::string text = GameTexts::GetStageClearStarText(star, *InfoManager::StageInfos().At(110101), true, 2);
    EXPECT_NE(text.find(" (2/3)"), std::string::npos) << text;
}

TEST_F(GameTextsTest, RoomsTellHowFarThePlayerIs) {
    XDocument document = XDocument::Parse("<C Type='OverUnitLevel' TypeValue2='5' TypeValue3='2'/>");
    MyRoomInfo::RoomOpenCondition condition(document.Root());
    // A default player has nothing that counts towards the condition, hence 0 of the 2 in
    // TypeValue3.
    GameTexts::SetPlayer([] { return GameTexts::Player(); });
    EXPECT_EQ(GameTexts::GetMyRoomOpenConditionText(condition, true),
              LanguageManager::GetText(LanguageKey::MyRoomOpenConditionTextOverUnitLevelWithoutType, 5, 2) +
                  " (0/2)");
    // The source is global and would otherwise still be set in later tests.
    GameTexts::SetPlayer(nullptr);
}

TEST_F(GameTextsTest, TheServerHidesAndShowsUnits) {
    const UnitInfo* unit = InfoManager::UnitInfos().At(101);
    auto hide = std::make_shared<OverrideInfoUnit>(), unknown = std::make_shared<OverrideInfoUnit>();
    hide->ClassId = 101;
    unknown->ClassId = 987654;
    InfoManager::SetNow(DateTime(2026, 1, 2));
    hide->StartDate = DateTime(2026, 1, 3);
    // The override for a unit that does not exist comes first, to show that it does not keep the
    // next one from working.
    OverrideInfoManager::SetOverrideInfos({unknown, hide});
    EXPECT_TRUE(unit->IsShowBook());
    // The start is inclusive: at exactly 3 January the unit is hidden, without another call to
    // SetOverrideInfos.
    InfoManager::SetNow(DateTime(2026, 1, 3));
    EXPECT_FALSE(unit->IsShowBook());
    OverrideInfoManager::InitForLogin();
    EXPECT_TRUE(unit->IsShowBook());
}
