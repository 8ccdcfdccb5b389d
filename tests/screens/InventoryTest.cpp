/*
 * Drives the lobby's inventory screen by taps and reads back what it shows, then asks InvenGoods
 * directly how it sorts and filters. The screen test is one long session, so each step starts from
 * the page, the order and the selected good that the step before left. The two list tests build
 * their own InvenGoods and need the lobby only for a player who owns something.
 */
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ItemInstances.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/Scene.h"
#include "lobby/inventory/InvenGoods.h"
#include "lobby/inventory/LobbyMyInvenListIcon.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

using BoxOrder = CharacterOrderType;

class InventoryTest : public GameTest {
  protected:
    static std::string At(const std::string& path) { return "LobbyMyInvenManager/rootObj/" + path; }
    static int CellCount() {
        return Scenes::FindObject(At("list/grid"))->GetComponent<RowList>()->dragPanel->TotalCount();
    }
    // Picks an entry of a popup by its index, as counted in the popup's objPref names. It returns
    // only when no popup is shown, so that the next tap or reading meets the inventory itself.
    void Choose(const std::string& button, const std::string& popup, int row) {
        Frames(60);
        Tap(At("list/" + button));
        Frames(60);
        Tap(popup + "/objPref" + std::to_string(row));
        Until([] { return !PopupManager::IsShowPopup(); });
    }
};

TEST_F(InventoryTest, ShowsEachKindOfGoodsAndWhatTheyAreFor) {
    GoToLobby();
    Frames(100);
    // The owned pieces are replaced by at most five skills with three pieces each, which is why
    // the info panel can be expected to say "3" further down.
    MyPlayer()->SkillPieceList.Clear();
    for (int32_t skill : InfoManager::SkillInfos().Keys()) {
        if (MyPlayer()->SkillPieceList.Count() < 5) MyPlayer()->SkillPieceList.Set({skill, 1}, 3);
    }
    Tap("LobbyManager/rootPanel/menuObj/systemButton");
    Frames(100);
    Tap("PopupLobbyMenu/myInvenButton");
    Until([] { return IsCurrent(SceneType::LobbyMyInven); });
    Frames(100);

    Tap(At("list/filterButton"));  // there is nothing to choose from
    EXPECT_TRUE(IsShown("FrontUiManager/toast/ground"));
    EXPECT_FALSE(PopupManager::IsShowPopup());

    Choose("showTypeButton", "PopupLobbyMyInvenShowTypeTab", 2);
    EXPECT_EQ(CellCount(), 21);
    EXPECT_EQ(TextOf(At("info/goodObj/normalInfo/countObj/countLabel")), "3");
    // Names begin with A; the next page has its own order again, the most first.
    Choose("orderTypeButton", "PopupLobbyMyInvenOrderTypeTab", 2);
    // The info panel describes the selected good. If its name comes after none of the owned
    // pieces' names, the first by name has been selected.
    std::string name = TextOf(At("info/goodObj/nameLabel"));
    for (const auto& [key, count] : MyPlayer()->SkillPieceList)
        EXPECT_LE(name, GameTexts::GetGoodName(GoodType::SkillPiece, key.first, key.second));
    // The label is kept to compare the two pages with each other, so the test does not depend on
    // the wording for either direction.
    std::string ascending = TextOf(At("list/descendingOrderButton/descendingOrderLabel"));
    Choose("showTypeButton", "PopupLobbyMyInvenShowTypeTab", 1);
    EXPECT_NE(TextOf(At("list/descendingOrderButton/descendingOrderLabel")), ascending);
    EXPECT_GT(CellCount(), 21);
    EXPECT_TRUE(IsShown(At("info/goodObj/equipmentInfo")));

    // The order goes the other way, and the other end is chosen.
    std::string first = TextOf(At("info/goodObj/nameLabel"));
    Tap(At("list/descendingOrderButton"));
    EXPECT_NE(TextOf(At("info/goodObj/nameLabel")), first);

    Frames(60);
    Tap(At("info/goodObj/getWayButton"));
    Until([] { return IsShown("PopupItemGet"); });
}

TEST_F(InventoryTest, GroupsAreSortedByThemselves) {
    GoToLobby();
    InvenGoods goods{.Order = BoxOrder::Count, .IsDescending = true};
    std::vector<RewardGoodFixed> items = goods.List(InvenPage::Of(InvenShowType::Item).Groups);
    // All properties must stand before the rest, which an order by count over the whole list would
    // break. Counts are then compared only between neighbours of one type: 5, 3 and then 40 pass
    // if the rise from 3 to 40 falls on a change of type.
    auto isProperty = [](const RewardGoodFixed& good) { return good.Type == GoodType::Property; };
    EXPECT_TRUE(std::ranges::is_partitioned(items, isProperty));
    for (size_t i = 1; i < items.size(); i++) {
        if (items[i].Type == items[i - 1].Type) EXPECT_LE(items[i].Count, items[i - 1].Count);
    }
    // Gold, rubies and stamina stand in the bars above.
    for (const RewardGoodFixed& good : items) {
        if (isProperty(good)) EXPECT_EQ(GameTexts::GetGoodName(good).find("Gold"), std::string::npos);
    }
}

TEST_F(InventoryTest, FiltersOfDifferentKindsMustAllPass) {
    GoToLobby();
    InvenGoods goods{.Order = BoxOrder::Rarity};
    // Values of one kind are alternatives, so tier 1 or 2 will do, but the school must be 2 as
    // well. The empty set for the equipment type restricts nothing; if it let nothing through, the
    // list would be empty and the ASSERT would end the test before front() is read.
    goods.Filters.Set(CharacterFilterType::School, {2});
    goods.Filters.Set(CharacterFilterType::EquipmentTier, {1, 2});
    goods.Filters.Set(CharacterFilterType::EquipmentType, {});
    std::vector<RewardGoodFixed> gear = goods.List({GoodType::Equipment});
    ASSERT_FALSE(gear.empty());
    for (const RewardGoodFixed& good : gear) {
        EXPECT_EQ(good.TypeValue2, 2);
        EXPECT_LE(InfoManager::EquipmentInfos().At(good.TypeValue)->Tier, 2);
    }
    // Both tiers may pass the filter, so tier 2 at the front shows that the rarer gear comes first
    // when IsDescending is left at its default.
    EXPECT_EQ(InfoManager::EquipmentInfos().At(gear.front().TypeValue)->Tier, 2);
}

}  // namespace
}  // namespace vyr
