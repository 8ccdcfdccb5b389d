// The list of players and a player's own screen, by touches, against the local server.
#include <set>

#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzDragPanel.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "lobby/character/inven/FilterValues.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/figure/Portraits.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

const std::string Inven = "LobbyCharacterInvenManager/rootObj/listObj/";
const std::string Viewer = "LobbyCharacterManager/rootObj/stageObj/characterViewer/";
// The upgrades by level, the tab that OpenUnit asks for. The rank has its own under
// characterUpgrades2.
const std::string Level = "LobbyCharacterManager/rootObj/stageObj/characterUpgrades1/";

// A test here touches the screen and then compares up to three things: the label, the game's copy
// from Player() and the server's record from OnServer(). After a request it calls Settle before it
// compares, since until then the copies may differ and the gauges still move.
class CharacterScreens : public GameTest {
  protected:
    CharacterScreens() : GameTest(EngineOptions()) { GoToLobby(); }

    static ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
    // The screen is laid over the current one. The help is closed if it came, and Close then waits
    // until it is gone, so that it does not catch the next touch.
    void Open(SceneType scene, ISceneArg arg = {}) {
        LobbyManager::GetInstance()->AddLobbyScene(scene, std::move(arg));
        Until([scene] { return IsCurrent(scene); });
        Frames(300);
        if (IsShown("PopupHelp/closeButton")) Close("PopupHelp");
    }
    // Needs a popup that is shown and has a closeButton directly under its root.
    void Close(const std::string& popup) {
        Tap(popup + "/closeButton");
        Until([&] { return !IsShown(popup); });
        Frames(100);
    }
    void OpenUnit(uint64_t unitId) {
        Open(SceneType::LobbyCharacter, SceneLobbyCharacterArg{unitId, {}, CharacterUpgradeType::Level});
    }
    // Nothing waits for the server any more.
    void Settle() {
        // The lock may come a few frames after the touch. Without these ten the wait could pass
        // before the request has even begun; the 600 after it are for the gauges and entries that
        // still move.
        Frames(10);
        Until([] { return !FrontUiManager::IsScreenLocked(); });
        Frames(600);
    }
    // The pointer leads to the server's own record, not to a snapshot: a later read through a new
    // call sees changes, and a test can also write through it.
    std::shared_ptr<UnitInstance> OnServer(uint64_t unitId) {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now())->Units.At(unitId);
    }
    // The smallest key or whatever the list puts first; the list must not be empty.
    static uint64_t FirstUnit() { return Player().UnitList.begin()->first; }
};

TEST_F(CharacterScreens, APlayerIsFoundByNameAndByFilters) {
    Open(SceneType::LobbyCharacterInven);
    // The label reads "shown/total", and a filter narrows both numbers: three matches give "3/3",
    // not three of all.
    std::string all = TextOf(Inven + "unitCountLabel");
    auto* search = Scenes::FindObject(Inven + "invenUnit/nameSearch/nameInput")->GetComponent<TextInput>();
    // The case is turned round on purpose; the search must not mind it.
    search->SetValue("aJUN");
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), "3/3");
    search->SetValue("nobody");
    EXPECT_TRUE(IsShown(Inven + "invenUnit/list/emptyLabel"));
    Tap(Inven + "invenUnit/nameSearch/searchResetButton");
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), all);

    Tap(Inven + "invenUnit/filterButton");
    Frames(300);
    Tap("PopupCharacterFilter/groupRow/groupPattern1/scrollView/filterGrid/filterPattern4");
    // A choice in the popup does nothing to the list until okButton applies it.
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), all);
    Tap("PopupCharacterFilter/okButton");
    Frames(300);
    // Counted by hand from the player's own units, so the expected number does not come from the
    // filter that is tested.
    size_t liberos = 0;
    for (const auto& [id, unit] : Player().UnitList)
        liberos += unit->IsBorned() && unit->Info->Position == Position::Li;
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), std::to_string(liberos) + "/" + std::to_string(liberos));
    // The chip takes its filter away without the popup, and the full count is back.
    Tap(Inven + "invenUnit/chipView/chipRow/chipPattern1");
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), all);
    EXPECT_FALSE(IsShown(Inven + "invenUnit/chipView/chipRow/chipPattern0"));

    // What is chosen but not applied is forgotten.
    Tap(Inven + "invenUnit/filterButton");
    Frames(300);
    Tap("PopupCharacterFilter/groupRow/groupPattern1/scrollView/filterGrid/filterPattern4");
    Close("PopupCharacterFilter");
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), all);
    // Another order builds the list again, which would bring out a choice that the closed popup
    // had left behind.
    Tap(Inven + "order/orderDescendingButton");
    EXPECT_EQ(TextOf(Inven + "unitCountLabel"), all);
    EXPECT_FALSE(IsShown(Inven + "invenUnit/chipView/chipRow/chipPattern0"));
}

// Two entries may share a name or a picture, but not both, or the player could not tell them
// apart. The pair is the key of the set, and emplace reports false for one that is already there.
TEST_F(CharacterScreens, NoTwoFiltersLookAlike) {
    for (CharacterFilterType type : EnumMembers<CharacterFilterType>()) {
        std::set<std::pair<std::string, std::string>> seen;
        for (const FilterValues::Entry& entry : FilterValues::Of(type))
            EXPECT_TRUE(seen.emplace(entry.Name, entry.Picture).second) << EnumName(type) << entry.Name;
    }
}

TEST_F(CharacterScreens, TheBarMovesTheList) {
    Open(SceneType::LobbyCharacterInven);
    auto* cards = Scenes::FindObject(Inven + "invenUnit/list/dragPanel")->GetComponent<QzDragPanel>();
    Tap(Inven + "invenUnit/scrollBarCollider");
    Frames(10);
    // A touch lands in the middle of the bar, so the list should stand about halfway; the
    // tolerance is for cards that do not divide evenly.
    EXPECT_NEAR(cards->ScrollProgress(), 0.5f, 0.05f);
    // Far more than the bar is long, so this also checks that the list stops at its end. The last
    // card must then be among the objects: of 40 cards, the one with index 39.
    Drag(Inven + "invenUnit/scrollBarCollider", {0, -2000});
    Frames(10);
    EXPECT_TRUE(std::ranges::count(cards->AllObjects(), cards->TotalCount() - 1,
                                   &QzDragPanel::QzDragPanelObject::ObjectIndex));

    // A list that is seen as a whole has none.
    Scenes::FindObject(Inven + "invenUnit/nameSearch/nameInput")->GetComponent<TextInput>()->SetValue("ajun");
    Frames(10);
    // A size of 1 means that the whole list is in view. The drag after it must leave the list
    // where it is.
    EXPECT_EQ(cards->ScrollView()->FindSeenPart().Size, 1);
    Drag(Inven + "invenUnit/scrollBarCollider", {0, -2000});
    EXPECT_EQ(cards->ScrollProgress(), 0);
}

TEST_F(CharacterScreens, TheAlbumHasThoseThatThePlayerLacks) {
    // Generic, because units and coaches are different types in maps of the same shape.
    auto owned = [](const auto& list) {
        return std::ranges::count_if(list, [](const auto& entry) { return entry.second->IsBorned(); });
    };
    Player().UnitList.begin()->second->IsLocked = false;
    // Makes sure that at least one unit is lacking; otherwise both halves of the label could be
    // equal and the comparison below would fail. The counts are taken after this.
    Player().UnitList.begin()->second->SetBorned(false);
    auto units = owned(Player().UnitList), coaches = owned(Player().CoachList);
    Open(SceneType::LobbyCharacterInven,
         SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Book});
    std::string count = TextOf(Inven + "unitCountLabel");
    // In the album the left number is what the player owns and the right one is all there are, as
    // in "57/58".
    EXPECT_EQ(count.substr(0, count.find('/')), std::to_string(units));
    EXPECT_GT(std::stoi(count.substr(count.find('/') + 1)), units);

    Tap("LobbyCharacterInvenManager/rootObj/tabs/tabPattern1");
    Frames(300);
    count = TextOf(Inven + "unitCountLabel");
    EXPECT_EQ(count.substr(0, count.find('/')), std::to_string(coaches));
    Tap(Inven + "invenCoach/list/dragPanel/LobbyCharacterInvenCoachObj0");
    Until([] { return IsCurrent(SceneType::LobbyCharacterBook); });
}

TEST_F(CharacterScreens, TheListLeadsToItsPlayersInItsOrder) {
    Open(SceneType::LobbyCharacterInven);
    Tap(Inven + "order/orderTypeButton");
    Frames(10);
    Tap(Inven + "order/orderType/menuObj/btnPattern4");  // by name
    const std::string card = Inven + "invenUnit/list/dragPanel/LobbyCharacterInvenUnitObj";
    // Read while the list is still shown, since the next screen replaces it. By name, card 2 must
    // be the one that two swipes from card 0 arrive at.
    std::string third = Scenes::FindObject(card + "2")->Find("nameLabel")->GetComponent<Label>()->GetText();
    Tap(card + "0");
    Until([] { return IsCurrent(SceneType::LobbyCharacter); });
    Frames(300);
    if (IsShown("PopupHelp/closeButton")) Close("PopupHelp");
    std::string first = TextOf(Viewer + "infoObj/nameLabel");
    for (int i = 0; i < 2; i++) Drag("LobbyCharacterManager/rootObj/stageObj/swipeArea", {-300, 0});
    EXPECT_LT(first, third);
    EXPECT_EQ(TextOf(Viewer + "infoObj/nameLabel"), third);
    Drag("LobbyCharacterManager/rootObj/stageObj/swipeArea", {-100, 0});  // too short
    EXPECT_EQ(TextOf(Viewer + "infoObj/nameLabel"), third);
    // From index 2 the steps go to 1, to 0 and then round to the end of the list, whose name sorts
    // after the third.
    for (int i = 0; i < 3; i++) Tap("LobbyCharacterManager/rootObj/stageObj/previousButton");
    EXPECT_GT(TextOf(Viewer + "infoObj/nameLabel"), third);  // the last one
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyCharacterInven); });
}

TEST_F(CharacterScreens, ARankIsPaidWithPiecesAndGoldAndGivesAStar) {
    const UnitInstance* unit = nullptr;
    // The last unit that fits is taken. The account has to contain one that is owned and can rise,
    // or the test stops at the assertion.
    for (const auto& [id, own] : Player().UnitList) {
        if (own->IsBorned() && Player().IsCanRankUpCheck(*own)) unit = own.get();
    }
    ASSERT_NE(unit, nullptr);
    uint64_t id = unit->Id();
    // Written into both copies, so the game's promise and the server's result start from the same
    // fan levels.
    for (const auto& own : {Player().GetUnit(id), OnServer(id)}) own->SetFanStatLevel(1, 20);
    int32_t rank = unit->Rank(), pieces = unit->Piece, attack = UnitStats::GetAtk(*unit);
    OpenUnit(id);
    Tap("LobbyCharacterManager/rootObj/stageObj/tabs/tabPattern2");
    Frames(100);
    Tap("LobbyCharacterManager/rootObj/stageObj/characterUpgrades2/rankUpButton");
    Until([] { return IsShown("PopupCharacterRankUp") && CanTap("PopupCharacterRankUp/rankUpButton"); });
    // The promised numbers are read before the touch, because the popup closes with the rise. They
    // are compared below with the stats computed from the unit as it then is, title bonuses
    // included.
    std::vector<std::string> promised;
    for (size_t i = 0; i < UnitInfo::StatTypes.size(); i++)
        promised.push_back(TextOf("PopupCharacterRankUp/stats" + std::to_string(i) + "/updateValueLabel"));
    Tap("PopupCharacterRankUp/rankUpButton");
    Until([&] { return Player().GetUnit(id)->Rank() == rank + 1; });
    Until([] { return !IsShown("PopupCharacterRankUp") && !FrontUiManager::IsScreenLocked(); });
    for (size_t i = 0; i < promised.size(); i++) {
        int32_t stat = UnitStats::GetUnitStat(*Player().GetUnit(id), UnitInfo::StatTypes[i],
                                              Player().TitleStatAdds);
        EXPECT_EQ(FormatText("{0:n0}", stat), promised[i]) << EnumName(UnitInfo::StatTypes[i]);
    }
    EXPECT_LT(Player().GetUnit(id)->Piece, pieces);
    EXPECT_GT(UnitStats::GetAtk(*Player().GetUnit(id)), attack);
}

// The three numbers stand side by side on the screen.
TEST_F(CharacterScreens, AttackAndDefenceAreTheOverallAtEveryLevel) {
    // Keeps collections out of the stats for as long as it lives, so it has to stay in scope for
    // the whole loop.
    UnitStats::WithoutCollections bare;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        int32_t before = 0;
        for (int32_t level = 1; level <= ConstantInfo::Unit.MaxLevel; level++) {
            int32_t overall = UnitInstance::GetOverall(classId, level, 1, 1, 1);
            UnitGrowth growth{.Level = level, .TvLevel = 1};
            // The sum must be exact at each level. An overall of 101 may split into 51 and 50;
            // rounding both halves down to 50 would show three numbers that do not add up.
            ASSERT_EQ(UnitStats::GetAtk(*unit, growth) + UnitStats::GetDef(*unit, growth), overall)
                << classId << " at " << level;
            // exchange hands over the previous level's overall and stores the present one in the
            // same step. Since before starts at 0, level 1 must already be above zero, and no
            // level may equal the one below it.
            ASSERT_GT(overall, std::exchange(before, overall)) << classId << " at " << level;
        }
    }
}

TEST_F(CharacterScreens, MarksAreKeptByTheServer) {
    uint64_t id = FirstUnit();
    OpenUnit(id);
    // Whether the unit begins locked does not matter; the test asks for the opposite of what it
    // was, in both copies.
    bool wasLocked = Player().GetUnit(id)->IsLocked;
    Tap(Viewer + "lockButton");
    // The first mark must be settled before the second is touched, as the screen is locked while
    // the server is asked.
    Settle();
    Tap(Viewer + "favoriteButton");
    Settle();
    EXPECT_EQ(Player().GetUnit(id)->IsLocked, !wasLocked);
    EXPECT_EQ(OnServer(id)->IsLocked, !wasLocked);
    EXPECT_EQ(OnServer(id)->IsFavorite, Player().GetUnit(id)->IsFavorite);
}

TEST_F(CharacterScreens, ADrinkThatIsHeldIsUsedSeveralTimes) {
    uint64_t id = FirstUnit();
    OpenUnit(id);
    int32_t drinks = Player().GetStackItemCount(102), exp = Player().GetUnit(id)->TotalExp;
    // Three uses at 100 each make the 300 below. The hold ends at 1.7 s, after the use at 1.5 s
    // and before another could follow.
    Hold(Level + "potionObjs1", 1.7f);  // at once, after 1 s, and after half a second more
    Settle();
    EXPECT_EQ(Player().GetStackItemCount(102), drinks - 3);
    EXPECT_EQ(Player().GetUnit(id)->TotalExp, exp + 300);
    EXPECT_EQ(OnServer(id)->TotalExp, exp + 300);
    EXPECT_EQ(TextOf(Viewer + "stat/levelLabel"), std::to_string(OnServer(id)->Level()));
    EXPECT_EQ(TextOf(Level + "potionObjs1/countLabel"), std::to_string(drinks - 3));

    // Again before the gauge has arrived.
    for (int i = 0; i < 3; i++) {
        // Too short to repeat, so each hold uses one drink of 10: three of them lead from 300 to
        // 330. Only the lock and 20 frames are waited for, not Settle, so that the next drink
        // meets a gauge still in motion.
        Hold(Level + "potionObjs0", 0.05f);
        Until([] { return !FrontUiManager::IsScreenLocked(); });
        Frames(20);
    }
    Settle();
    EXPECT_EQ(OnServer(id)->TotalExp, exp + 330);
    EXPECT_EQ(TextOf(Viewer + "stat/levelLabel"), std::to_string(OnServer(id)->Level()));
}

TEST_F(CharacterScreens, ARefusedDrinkIsStillThere) {
    uint64_t id = FirstUnit();
    OpenUnit(id);
    // Kept as the texts on the screen, because the screen is what must be as before once the
    // refusal has been confirmed.
    std::string drinks = TextOf(Level + "potionObjs1/countLabel"), exp = TextOf(Level + "stepLabel");
    server->RefuseNext(PacketType::UnitUseExpPotion, ResultCode::StateError);
    Hold(Level + "potionObjs1", 0.1f);
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(600);
    Tap("PopupMessage/okButton");
    Settle();
    EXPECT_EQ(TextOf(Level + "potionObjs1/countLabel"), drinks);
    EXPECT_EQ(TextOf(Level + "stepLabel"), exp);
    EXPECT_EQ(TextOf(Viewer + "stat/levelLabel"), std::to_string(OnServer(id)->Level()));
}

TEST_F(CharacterScreens, NobodyRisesAboveTheTeamsLevel) {
    uint64_t id = FirstUnit();
    OpenUnit(id);
    int32_t teamExp = Player().TotalExp, exp = Player().GetUnit(id)->TotalExp;
    // Changes the team only in the game and tells the open screen to draw itself again. The server
    // keeps the real level and would still accept a drink.
    auto setTeam = [&](int32_t totalExp) {
        Player().SetTotalExp(totalExp);
        PlayerNews::Note(PlayerPart::Level);
        Frames(10);
    };
    setTeam(0);
    EXPECT_EQ(TextOf(Level + "stepLabel"), LanguageManager::GetText(LanguageKey::NeedPlayerLevelUp));
    Hold(Level + "potionObjs1", 0.1f);
    Settle();
    // With the team at 0 the drink must not be used. The same hold gives 100 as soon as the old
    // value is back, so the team's level was what stopped it.
    EXPECT_EQ(OnServer(id)->TotalExp, exp);
    setTeam(teamExp);
    Hold(Level + "potionObjs1", 0.1f);
    Settle();
    EXPECT_EQ(OnServer(id)->TotalExp, exp + 100);
}

TEST_F(CharacterScreens, AStatIsExplainedOverItsSheet) {
    OpenUnit(FirstUnit());
    Tap(Viewer + "statDetailButton");
    Frames(300);
    Tap("PopupCharacterStatDetail/statGrid/statPattern3");
    Frames(300);
    EXPECT_TRUE(IsShown("PopupStatDetail/bubbleObj"));
    Tap("PopupStatDetail/closeArea");
    Frames(300);
    EXPECT_FALSE(IsShown("PopupStatDetail/bubbleObj"));
    // Closing the explanation must not take the sheet under it away.
    EXPECT_TRUE(IsShown("PopupCharacterStatDetail"));
}

TEST_F(CharacterScreens, AnItemsRouteLeadsToItsStage) {
    OpenUnit(FirstUnit());
    PopupManager::Show<PopupItemGet>({.good = {GoodType::StackItem, 101, 0, 0}});
    Until([] { return IsShown("PopupItemGet/routeList/dragPanel/PopupItemGetObj0/goButton"); });
    Frames(300);
    EXPECT_EQ(TextOf("PopupItemGet/routeList/dragPanel/PopupItemGetObj0/titleSprite/titleLabel"), "STORY");
    Tap("PopupItemGet/routeList/dragPanel/PopupItemGetObj0/goButton");
    Until([] { return IsShown("PopupStageReady"); });
    // The route has to close its own popup, or it would lie over the stage it leads to.
    EXPECT_FALSE(IsShown("PopupItemGet"));
}

TEST_F(CharacterScreens, APlanRaisesLevelsAndATicketTakesThemBack) {
    uint64_t id = FirstUnit();
    OpenUnit(id);
    int32_t level = Player().GetUnit(id)->Level();
    Tap(Level + "autoLevelUpButton");
    Frames(300);
    Tap("PopupAutoLevelUpConfirm/plusTenButton");
    Tap("PopupAutoLevelUpConfirm/okButton");
    // The popup starts at one level up, and plusTenButton adds ten: from level 5 it leads to 16.
    Until([&] { return TextOf(Viewer + "stat/levelLabel") == std::to_string(level + 11); });
    // The icon has a level label of its own, apart from the sheet's, so it is checked separately.
    auto* icon = Scenes::FindObject(Viewer + "infoObj/iconObj")->GetComponentInChildren<CommonUnitIcon>();
    EXPECT_EQ(icon->levelLabel->GetText(), std::to_string(level + 11));
    Settle();
    EXPECT_EQ(OnServer(id)->Level(), level + 11);
    // Equal levels could still hide different experience, so the totals are compared too.
    EXPECT_EQ(Player().GetUnit(id)->TotalExp, OnServer(id)->TotalExp);

    Tap(Level + "levelResetButton");
    Frames(300);
    Tap("PopupLevelReset/resetButton");
    Until([] { return IsShown("PopupReward/okButton"); });
    Frames(300);
    Tap("PopupReward/okButton");
    Settle();
    EXPECT_EQ(OnServer(id)->Level(), 1);
    EXPECT_EQ(TextOf(Viewer + "stat/levelLabel"), "1");
}

TEST_F(CharacterScreens, ARefusedPlanLeavesItsButtonUsable) {
    uint64_t id = FirstUnit();
    OpenUnit(id);
    server->RefuseNext(PacketType::UnitUseExpPotion, ResultCode::StateError);
    for (int i = 0; i < 2; i++) {
        Tap(Level + "autoLevelUpButton");
        Frames(300);
        Tap("PopupAutoLevelUpConfirm/okButton");
        // The first round is refused and has a message to close; the second goes through, so there
        // is none to wait for.
        if (i > 0) break;
        Until([] { return IsShown("PopupMessage/okButton"); });
        Frames(300);
        Tap("PopupMessage/okButton");
        Settle();
    }
    Settle();
    // The unit starts at 1 and the popup's own choice is one level. So 2 means that only the
    // second plan counted.
    EXPECT_EQ(OnServer(id)->Level(), 2);
}

TEST_F(CharacterScreens, AChosenLookIsSeenInEveryPicture) {
    std::shared_ptr<UnitInstance> unit;
    for (const auto& [id, own] : Player().UnitList) {
        // Only a unit with a second model has a look to choose.
        if (own->Info->ModelIds.size() > 1) unit = own;
    }
    ASSERT_TRUE(unit);
    // Makes the unit the leader, so that ShirtOfLeader below speaks of the same unit as the other
    // two ways to find its shirt.
    Player().LeaderUnitClassId = unit->ClassId();
    // Run once for each look. The three ways to the shirt must agree before the four pictures are
    // made with it.
    auto draw = [&] {
        Uniform shirt = TeamColors::ShirtOf(*unit);
        EXPECT_EQ(TeamColors::MyShirt(unit->ClassId()), shirt);
        EXPECT_EQ(TeamColors::ShirtOfLeader(Player().Id), shirt);
        const SkillInfo& skill = *InfoManager::UnitSkillInfo().UnitSkills.At(unit->ClassId()).Skills[0]->Info;
        return std::array{Portraits::OfUnit(*unit->Info, shirt), Portraits::WholeUnit(*unit->Info, shirt),
                          Portraits::SadUnit(*unit->Info, shirt), Portraits::OfSkill(skill, unit->Info, shirt)};
    };
    // Zero stands for no choice, which gives the usual look to compare with.
    unit->ModelId = 0;
    auto usual = draw();
    unit->ModelId = unit->Info->ModelIds[1];
    auto chosen = draw();
    for (size_t i = 0; i < usual.size(); i++) {
        size_t size = size_t(usual[i]->Width()) * size_t(usual[i]->Height());
        // Both pictures are read over the length of the first, so a changed look must keep the
        // picture's size. One different pixel is enough.
        EXPECT_FALSE(std::equal(usual[i]->Pixels(), usual[i]->Pixels() + size, chosen[i]->Pixels())) << i;
    }
}

}  // namespace
}  // namespace vyr
