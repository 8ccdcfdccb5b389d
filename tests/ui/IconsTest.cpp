/*
 * Puts table rows and hand-made records into icons, stat rows, gauges and labels, then reads their
 * parts back to see what a player would see. Units mostly come from MakeUnit, which takes the
 * first row of the unit table, and the widgets hang below the shared object place. Frame(0) lets a
 * widget settle without time passing, while frames with a length move bars, counters and running
 * texts along. Tests that depend on the player's own team first build a ClientPlayerInstance and
 * hand it to SetMyPlayer.
 */
#include <gmock/gmock.h>

#include <set>

#include "LeagueTables.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "data/records/DeckInstance.h"
#include "data/records/PlayerInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Looks.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/figure/Portraits.h"
#include "ui/figure/TeamColors.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/number/ImgNum.h"
#include "ui/stat/CommonStatObj2.h"
#include "ui/stat/CommonUnitStatUp.h"
#include "ui/stat/OverallGauge.h"
#include "ui/stat/ScrollUiLabel.h"

namespace vyr {

class Icons : public LeagueTables {
  protected:
    Object* place = Object::Create("place");

    // Set comes before InitInfo, which takes no argument and so has to work from the class stored
    // by Set. The tests rely on the fixed values: id 7 tells the unit apart in the touch test, no
    // experience gives level 1, and 4 pieces give a label that starts with "4/".
    static std::shared_ptr<UnitInstance> MakeUnit(uint8_t rank = 3) {
        auto unit = std::make_shared<UnitInstance>();
        unit->Set(7, InfoManager::UnitInfos().begin()->first);
        unit->InitInfo();
        unit->SetBorned(true);
        unit->SetTier(2);
        unit->SetRank(rank);
        unit->SetTotalExp(0);
        unit->Piece = 4;
        return unit;
    }
    // Touches whatever lies on top at a point, where Tap names its object. Press and release each
    // get a frame of their own, so that both are seen.
    void TapAt(glm::vec2 point) {
        Engine::Get<Input>().Press(0, point);
        engine.Frame(0.05f);
        Engine::Get<Input>().Release(0);
        engine.Frame(0.05f);
    }
    int Shown(const auto& sprites) {
        int count = 0;
        for (const auto& sprite : sprites) count += sprite.IsActive();
        return count;
    }
};

TEST_F(Icons, AUnitIconFollowsItsUnit) {
    auto* icon = MakeIcon<CommonUnitIcon>(place, 30, 0.7f, false);
    std::shared_ptr<UnitInstance> unit = MakeUnit();
    icon->Set(unit);
    engine.Frame(0);
    EXPECT_EQ(icon->levelLabel->GetText(), "1");
    EXPECT_EQ(Shown(icon->rankSprites), 3);
    // Only the beginning is compared, because the number after the slash depends on the rank
    // table.
    EXPECT_THAT(icon->pieceCountLabel->GetText(), testing::StartsWith("4/"));
    EXPECT_FALSE(icon->emptySprite->IsActive());

    icon->SetHealth(20);
    EXPECT_TRUE(icon->healthProgressObj->IsActive());
    EXPECT_FALSE(icon->pieceProgressObj->IsActive()) << "there is room for one bar";
    // A unit the player does not have turns grey and loses its stars, though its rank is still 3.
    icon->SetHave(false);
    EXPECT_TRUE(icon->unitTexture->IsFinallyGrey());
    EXPECT_EQ(Shown(icon->rankSprites), 0);
    icon->SetHave(true);

    // Emptying an icon must also take away the health bar set above, and a later Set must bring
    // the picture back.
    icon->Set(nullptr);
    EXPECT_TRUE(icon->emptySprite->IsActive());
    EXPECT_FALSE(icon->unitTexture->IsActive() || icon->healthProgressObj->IsActive());
    EXPECT_EQ(icon->nameLabel->GetText(), "");
    icon->Set(unit);
    EXPECT_TRUE(icon->unitTexture->IsActive());

    // The unit has as many stars as the icon has sprites for them. With no next rank to collect
    // for, its 4 pieces are not measured against anything and the bar is simply full.
    icon->Set(MakeUnit(uint8_t(icon->rankSprites.Count())));
    EXPECT_EQ(icon->pieceProgressBar->Value(), 1) << "no rank is above the highest";
}

TEST_F(Icons, TouchesGoToTheActionOrToWhatLiesBehind) {
    Object* row = Object::Create("row", place);
    // The row is larger than the icon and lies behind it, so a touch in its middle lands on both.
    row->AddComponent<Widget>()->SetSize(800, 200);
    int rowTaps = 0, iconTaps = 0;
    row->AddComponent<TouchBox>()->Clicked.Add([&](TouchBox&) { ++rowTaps; });
    auto* icon = MakeIcon<CommonUnitIcon>(row, 30, 0.7f, false);
    icon->Set(MakeUnit());
    engine.Frame(0);
    glm::vec2 middle = PointOn(*row->GetComponent<TouchBox>());
    TapAt(middle);
    // The comparison adds 1 only if the action is handed the icon that bears unit 7. Until an
    // action is set, the icon lets touches through to the row.
    icon->SetClickAction([&](CommonUnitIcon& which) { iconTaps += which.Unit->Id() == 7; });
    TapAt(middle);
    // One each: the first touch went to the row, and the second went to the icon without reaching
    // the row as well.
    EXPECT_EQ(rowTaps, 1);
    EXPECT_EQ(iconTaps, 1);
}

TEST_F(Icons, GoodsOfAllKindsHaveAPicture) {
    auto* icon = MakeIcon<CommonItemIcon>(place, 10, 0.5f, nullptr, false);
    auto firstOf = [](const auto& infos) { return infos.begin()->first; };
    int32_t unit = firstOf(InfoManager::UnitInfos()), coach = firstOf(InfoManager::CoachInfos()),
            gear = firstOf(InfoManager::EquipmentInfos()), skill = firstOf(InfoManager::SkillInfos());
    // Pieces use the id of the thing they belong to, so a unit and its pieces share one id. Each
    // id is the first of its table and therefore exists.
    const std::map<GoodType, int32_t> ids{
        {GoodType::Unit, unit},        {GoodType::UnitPiece, unit},
        {GoodType::Coach, coach},      {GoodType::CoachPiece, coach},
        {GoodType::Equipment, gear},   {GoodType::EquipmentPiece, gear},
        {GoodType::SkillPiece, skill}, {GoodType::StackItem, firstOf(InfoManager::StackItemInfos())}};
    // Runs over the enum and not over the map, so a newly added kind is tested too. A kind that is
    // missing from ids is tried with id 1.
    for (GoodType type : EnumMembers<GoodType>()) {
        if (type == GoodType::None) continue;
        auto id = ids.find(type);
        icon->Set(type, id != ids.end() ? id->second : 1, 0, 3);
        engine.Frame(0);
        // A kind shown as a sprite must have a look of its own and not a guessed one. The others
        // need a texture or the clan object, apart from the three kinds named below, for which
        // nothing is checked.
        if (icon->itemSprite->IsActive()) {
            EXPECT_FALSE(Engine::Get<Looks>().Of(icon->itemSprite->Name()).IsGuess)
                << EnumName(type) << ": " << icon->itemSprite->Name();
        } else if (type != GoodType::Charm && type != GoodType::MyRoomObject &&
                   type != GoodType::PlayerTitleItem) {
            EXPECT_TRUE(icon->itemTexture->GetTexture() || icon->clanPropertyObj->IsActive())
                << EnumName(type);
        }
    }
    icon->Set(RewardGoodFixed{GoodType::Property, 1, 0, 12000});
    EXPECT_EQ(icon->countLabel->GetText(), "x12,000");
    EXPECT_FALSE(icon->pieceSprite->IsActive());
}

TEST_F(Icons, TheCountOfAPlayersPiecesLeavesTheShirtsNumberFree) {
    constexpr float EndOfNumber = 32;
    auto* icon = MakeIcon<CommonItemIcon>(place, 10, 0.4f, nullptr, false);
    const Label& count = *icon->countLabel;
    // The text ends at the label's position, so taking off the printed width gives its left end.
    // At position 50 with a width of 15 it would begin at 35, to the right of the number's end at
    // 32.
    auto begin = [&] { return count.GetObject()->LocalPosition().x - count.PrintedSize().x; };
    int32_t unit = InfoManager::UnitInfos().begin()->first;
    icon->Set(GoodType::UnitPiece, unit, 0, 80);
    EXPECT_GT(begin(), EndOfNumber);
    // A count this long may reach into the number, but it must not be cut off.
    icon->Set(GoodType::UnitPiece, unit, 0, 12000);
    EXPECT_FALSE(count.IsCut());
    icon->Set(RewardGoodFixed{GoodType::Property, 1, 0, 80});
    EXPECT_LT(begin(), EndOfNumber) << "goods without a number keep the large letters";
}

TEST_F(Icons, ASkillTellsWhatOpensIt) {
    std::shared_ptr<UnitInstance> unit = MakeUnit(1);
    auto* icon = MakeIcon<CommonSkillIcon>(place, 10, 1.0f, nullptr, false);
    const UnitSkillInfo::SkillList& all = InfoManager::UnitSkillInfo().GetAllSkills(unit->ClassId());
    // Level 0 means that the unit has not learned the skill, which is when the icon shows what it
    // still needs.
    auto isUnknown = [&](const auto* each) { return unit->GetSkillLevel(each->SkillClassId) == 0; };
    auto found = std::ranges::find_if(all, isUnknown);
    ASSERT_NE(found, all.end());
    // A copy, so that changing the needed rank and level below leaves the shared table as it is.
    UnitSkillInfo::SkillData skill = **found;
    skill.NeedRank = 3;
    icon->Set(unit, &skill);
    engine.Frame(0);
    EXPECT_TRUE(icon->needRankObj->IsActive());
    // The sprites count from 0, so for a needed rank of 3 the sprites 0 to 2 are lit and sprite 3
    // is the first dark one.
    EXPECT_EQ(icon->needRankSprites[2].Name(), "cha_rank_star_on");
    EXPECT_EQ(icon->needRankSprites[3].Name(), "cha_rank_star_off");
    EXPECT_FALSE(icon->levelNumObj->IsActive());

    // The unit has rank 1, so the rank is now met and only the level is missing, as a unit without
    // experience stands at 1 and not at 10.
    skill.NeedRank = 1;
    skill.NeedLevel = 10;
    icon->Set(unit, &skill);
    EXPECT_TRUE(icon->needLevelObj->IsActive());
    EXPECT_FALSE(icon->needRankObj->IsActive());

    // A learned skill shows its own level, even though the unit is still below the needed level
    // 10.
    unit->SetSkillLevel(skill.SkillClassId, 2);
    icon->Set(unit, &skill);
    EXPECT_FALSE(icon->needLevelObj->IsActive());
    EXPECT_EQ(icon->levelNumLabel->GetText(), "Lv.2");

    icon->SetEmpty();
    EXPECT_TRUE(icon->emptySprite->IsActive());
    EXPECT_EQ(icon->Info, nullptr);
}

TEST_F(Icons, InAMatchAUnitShowsTheFormOfThatMatch) {
    ClientHost host;
    ClientPlayerInstance player{PlayerInstance()};
    SetMyPlayer(&player);
    std::shared_ptr<UnitInstance> unit = MakeUnit();
    unit->HealthDaily = 50;
    player.AddUnitList(unit);
    auto* icon = MakeIcon<CommonUnitIcon>(place, 30, 0.7f, false);
    icon->Set(unit, 0, BattleType::DailyStage, nullptr, 0, 0);
    EXPECT_TRUE(icon->healthProgressObj->IsActive());
    // Serves as the measure for the next match type. The daily health of 50 must not show here but
    // must lower the bar there, so the battle type decides which health is read.
    float full = icon->healthProgressBar->Value();
    icon->Set(unit, 0, BattleType::DailyMatch, nullptr, 0, 0);
    EXPECT_LT(icon->healthProgressBar->Value(), full * 0.6f);
}

TEST_F(Icons, WhoPlaysForThePlayerWearsThePlayersSchool) {
    ClientHost host;
    ClientPlayerInstance player{PlayerInstance()};
    SetMyPlayer(&player);
    // The stranger starts as a full copy and gets another id below, 8 instead of 7, so the id
    // alone tells the two apart while class and looks stay equal.
    std::shared_ptr<UnitInstance> own = MakeUnit(), stranger = std::make_shared<UnitInstance>(*own);
    player.AddUnitList(own);
    auto deck = std::make_shared<DeckInstance>();
    deck->DeckType = DeckType::Normal_1;
    // The shirt comes from the school of this deck and not from the unit, which is why the deck
    // has to be in the player's list before the first question.
    deck->School = 3;
    player.DeckList.Set(DeckType::Normal_1, deck);
    EXPECT_EQ(TeamColors::ShirtOf(*own), Uniform{3});
    stranger->Set(own->Id() + 1, own->ClassId());
    EXPECT_EQ(TeamColors::ShirtOf(*stranger), Uniform{}) << "the same player in another's team";
    EXPECT_EQ(TeamColors::ShirtOfLeader(MyPlayer()->Id), Uniform{3});
    EXPECT_EQ(TeamColors::ShirtOfLeader(MyPlayer()->Id + 1), Uniform{}) << "the leader of somebody else";
    EXPECT_NE(Portraits::OfUnit(*own->Info, {3}), Portraits::OfUnit(*own->Info, {4}));
}

TEST_F(Icons, AFaceTellsItsGradeAndNotItsSchool) {
    auto* picture = place->AddComponent<Picture>();
    auto groundOf = [&](const UnitInfo& unit, int32_t school) {
        ResourceManager::SetUnitIconTexture(*picture, unit, {school});
        const Texture& face = *picture->GetTexture();
        // Pixels lie row after row, so this is the one an eighth in from the side and an eighth
        // along the height. In a face of 256 by 256 that is 32 * 256 + 32 = 8224, near a corner,
        // where the ground is looked for.
        return face.Pixels()[face.Width() * (face.Height() / 8) + face.Width() / 8];
    };
    std::set<Texture::Pixel> grounds;
    const UnitInfo& first = *InfoManager::UnitInfos().begin()->second;
    for (UnitType grade : EnumMembers<UnitType>()) {
        auto ofGrade = [&](const auto& row) { return row.second->Type == grade; };
        auto unit = std::ranges::find_if(InfoManager::UnitInfos(), ofGrade);
        // A grade without any unit in the table has no face to compare.
        if (unit == InfoManager::UnitInfos().end()) continue;
        EXPECT_EQ(groundOf(*unit->second, 3), groundOf(*unit->second, 4)) << EnumName(grade);
        // insert reports false for a colour that is already in the set, so two grades with the
        // same ground fail here.
        EXPECT_TRUE(grounds.insert(groundOf(*unit->second, 3)).second) << EnumName(grade);
    }
    // With fewer than two grades the comparisons above would have proved nothing.
    EXPECT_GT(grounds.size(), 1u);
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        // Only units with the same picture but another grade than the first are compared, so a
        // difference cannot come from the person drawn.
        if (unit->ImgId != first.ImgId || unit->Type == first.Type) continue;
        EXPECT_NE(groundOf(*unit, 3), groundOf(first, 3)) << "another kind of the same person: " << id;
    }
}

TEST_F(Icons, StatsAreMeasuredByTheBestThatExists) {
    // The limits have to be worked out before they are read below and before the rows measure by
    // them.
    StatLimits::InitStatLimits();
    auto* row = MakeInstance(GetTemplate<CommonStatObj2>(), place);
    row->Init(10, 0.2f);
    row->SetStatType(StatType::Serve);
    int32_t most = StatLimits::GetStatMaxValue(StatType::Serve);
    // Halving an odd limit drops half a point. With more than 100 points that shifts the bar by
    // less than 0.005, for example 50 of 101 gives 0.495, which stays within the tolerance of
    // 0.01.
    ASSERT_GT(most, 100);
    row->SetValue(most / 2, 12, false);
    EXPECT_NEAR(row->progressBar->Value(), 0.5f, 0.01f);
    EXPECT_THAT(row->valueLabel->GetText(), testing::EndsWith(" (+12)"));
    // With true the bar runs to its value: after 0.1 seconds it is still on its way, and half a
    // second later it has arrived.
    row->SetValue(most, 0, true);
    engine.Frame(0.1f);
    EXPECT_LT(row->progressBar->Value(), 0.95f);
    engine.Frames(5, 0.1f);
    EXPECT_NEAR(row->progressBar->Value(), 1, 0.001f);

    auto* sprite = Object::Create("gauge", place)->AddComponent<Sprite>();
    auto* label = Object::Create("number", place)->AddComponent<Label>();
    OverallGauge gauge;
    gauge.Init(row, sprite, label);
    gauge.Set(0, 1000, OverallGauge::Type::Unit);
    // The number counts up from 0, so a quarter of a second in it must not have reached its end.
    engine.Frame(0.25f);
    EXPECT_NE(label->GetText(), "1,000");
    engine.Frames(5, 0.1f);
    EXPECT_EQ(label->GetText(), "1,000");
    EXPECT_NEAR(sprite->FillAmount(), 1000.0f / float(StatLimits::Unit::MaxStatOverall()), 0.001f);
}

TEST_F(Icons, WhatAUnitGainsRisesBesideItAndGoes) {
    ClientPlayerInstance player{PlayerInstance()};
    SetMyPlayer(&player);
    CommonUnitStatUp* statUp = CommonUnitStatUp::Make(place, {0, 170, 0});
    auto shown = [&] {
        return std::ranges::count_if(statUp->GetObject()->Children(),
                                     [](Object* child) { return child->IsActive(); });
    };
    // The gain from 1 to 20 is visible after one second and has gone after five.
    statUp->Set(*MakeUnit(), 1, 20);
    engine.Frames(10, 0.1f);
    EXPECT_GT(shown(), 1);
    engine.Frames(40, 0.1f);
    EXPECT_EQ(shown(), 0);
    // From 20 to 20 nothing is gained, so nothing may appear at all.
    statUp->Set(*MakeUnit(), 20, 20);
    engine.Frames(10, 0.1f);
    EXPECT_EQ(shown(), 0);
}

TEST_F(Icons, ANumberStandsOnItsPivot) {
    auto* number = MakeInstance(GetTemplate<ImgNum>(), place);
    number->Init("common", 10, ImgNum::NumPivot::Right, "Normal_");
    number->SetScale(2);
    number->SetNum(1234);
    float width = number->Width;
    const std::vector<Object*>& digits = number->numObj->Children();
    // The right pivot puts the end of the number at 0. Four digits of equal width take a quarter
    // each, so the middle of the last one lies an eighth to the left: at width 80 a digit is 20
    // wide and stands at -10.
    EXPECT_NEAR(digits[3]->Position().x, -width / 8, 0.1f);
    number->SetNum(7);
    EXPECT_NEAR(number->Width, width / 4, 0.1f);
    // The digit objects of the longer number are kept and switched off, so active ones are counted
    // and not children.
    EXPECT_EQ(std::ranges::count_if(digits, [](Object* digit) { return digit->IsActive(); }), 1);
}

TEST_F(Icons, LongTextsRunThroughTheirLabelAndBeginAgain) {
    auto* label = place->AddComponent<Label>();
    label->SetSize(120, 40);
    const std::string text = "a text that is far too long for its label";
    ScrollUiLabel::GetInstance()->PlayLabel(*label, text);
    EXPECT_EQ(label->GetText(), text);
    engine.Frames(30, 0.1f);
    // After three seconds the front of the text has run out of the label, so what is left is
    // shorter than the whole.
    EXPECT_LT(label->GetText().size(), text.size());
    bool hasBegunAgain = false;
    // Waits for at most 30 seconds, and stops as soon as the whole text stands there again.
    for (int i = 0; i < 300 && !hasBegunAgain; ++i) {
        engine.Frame(0.1f);
        hasBegunAgain = label->GetText() == text;
    }
    EXPECT_TRUE(hasBegunAgain);
    // The new text takes over a label that is still running. As it fits, it has to stand still and
    // whole.
    ScrollUiLabel::GetInstance()->PlayLabel(*label, "short");
    engine.Frames(50, 0.1f);
    EXPECT_EQ(label->GetText(), "short");

    // One that gets its room after its text, as in a row that is laid out then.
    label->SetSize(20, 60);
    ScrollUiLabel::GetInstance()->PlayLabel(*label, "this takes two lines");
    // Whether the text must run is judged by the size the label has later. At 120 by 60 it fits in
    // two lines and so stays complete.
    label->SetSize(120, 60);
    engine.Frames(30, 0.1f);
    EXPECT_EQ(label->ShownText(), "this takes\ntwo lines");
}

}  // namespace vyr
