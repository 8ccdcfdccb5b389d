// Making goods out of others, from the tap on the button to what the player has: always what the server has
// stored.
#include "ShopGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzDragPanel.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/PieceRecycleInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/store/TeamLeave.h"
#include "lobby/store/goodsmake/recycle/PopupRecycleMaterialSelect.h"
#include "lobby/store/goodsmake/recycle/RecyclePieces.h"
#include "tools/Explorer.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

const std::string Root = "LobbyGoodMakeManager/rootObj/";

class GoodsMakeTest : public ShopGame {
  protected:
    GoodsMakeTest() { GoToLobby(); }

    // The scene wants the id of a schedule, not of a recipe, so the player's schedules are
    // searched for it.
    void Open(int32_t recipe) {  // 0: the list
        SceneLobbyGoodsMakeArg arg;
        for (const auto& schedule : MyPlayer()->GoodMakeScheduleList) {
            if (schedule->GoodsMakeClassId == recipe) arg.InitScheduleId = schedule->Id;
        }
        // A recipe without a schedule would leave the id at 0 and open the list instead. It fails
        // here.
        ASSERT_EQ(arg.InitScheduleId == 0, recipe == 0);
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGoodMake, arg);
        Until([] { return IsCurrent(SceneType::LobbyGoodMake); });
        Explorer::Settle();
        if (IsShown("PopupHelp/closeButton")) TapAndWait("PopupHelp/closeButton");
    }
    // In the order of their list
    static std::vector<std::shared_ptr<UnitInstance>> UnitsToGiveUp() {
        std::vector<std::shared_ptr<UnitInstance>> units;
        for (const auto& [id, unit] : MyPlayer()->UnitList) {
            if (unit->IsBorned() && unit->Info->Type == UnitType::Normal) units.push_back(unit);
        }
        // The strongest first, and equals in the order of UnitList, so that an index into this
        // vector is also the row that TapUnit touches.
        std::ranges::stable_sort(units, std::greater(), [](const auto& unit) { return unit->GetOverall(); });
        return units;
    }
    // The row is first scrolled into view, and its object is then found by the index it shows at
    // that moment, not by its place among the objects. The index has to be one of an existing row,
    // as the result is used unchecked.
    void TapUnit(size_t index) {
        const std::string path = Root + "detail/makeOverall/materialUnitList/dragPanel";
        auto& list = *Scenes::FindObject(path)->GetComponent<QzDragPanel>();
        list.MoveToRefresh(static_cast<int>(index));
        Explorer::Settle();
        auto view = std::ranges::find(list.AllObjects(), static_cast<int>(index),
                                      &QzDragPanel::QzDragPanelObject::ObjectIndex);
        TapAndWait(path + "/" + view->Obj->GetObject()->Name() + "/iconObj/CommonUnitIcon0");
    }
};

TEST_F(GoodsMakeTest, MaterialsBecomeAGoodAsOftenAsTheRecipeAllows) {
    constexpr int32_t skillResearch = 3;  // five golden master pieces and 5,000 gold
    Open(skillResearch);
    const GoodsMakeInfo& recipe = *InfoManager::GoodMakeInfos().At(skillResearch);
    // Both counts are taken before the tap. The comparisons below rely on the order of the
    // recipe's materials: the pieces first, then the gold.
    int32_t pieces = MyPlayer()->GetGoodCount(recipe.Materials[0]), gold = MyPlayer()->Gold();
    TapAndWait(Root + "detail/makeMaterial/makeButton");
    TapAndWait("PopupGoodMakeRecipeConfirm/makeButton");
    EXPECT_TRUE(IsShown("PopupReward"));
    TapAndWait("PopupReward/okButton");
    EXPECT_EQ(MyPlayer()->GetGoodCount(recipe.Materials[0]), pieces - recipe.Materials[0].Count);
    EXPECT_EQ(MyPlayer()->Gold(), gold - recipe.Materials[1].Count);
    ExpectSamePlayer();

    // Changed on the client alone, and therefore after the comparison with the server. With five
    // already made, the same button no longer leads to the confirmation.
    MyPlayer()->PlayerGoodMakeList.Values()[0]->MakeCount = 5;
    TapAndWait(Root + "detail/makeMaterial/makeButton");
    EXPECT_FALSE(IsShown("PopupGoodMakeRecipeConfirm"));
}

// Whoever plays in a squad is asked for first; the chosen ones leave the team.
TEST_F(GoodsMakeTest, PlayersAreGivenUpForAnotherOne) {
    constexpr int32_t legend = 123;  // all of them are in the team
    // Client and server hold units of their own, so the player is taken away on both sides;
    // otherwise the two would already differ before the first tap. He has to be in both lists,
    // since the search result is used unchecked.
    for (auto units : {MyPlayer()->UnitList.Values(),
                       server->Accounts().Get(MyPlayer()->Id, InfoManager::Now())->Units.Values()}) {
        std::ranges::find(units, legend, [](const auto& unit) { return unit->ClassId(); })
            ->get()
            ->SetBorned(false);
    }
    Open(4);
    std::vector<std::shared_ptr<UnitInstance>> units = UnitsToGiveUp();
    int chosen = 0;
    // From the strongest down, until five are chosen. A free player is chosen without a question.
    // One who is not free brings up the message, which is cancelled here, so he does not count.
    // One who is not free and also locked brings up no message and does not count either.
    for (size_t i = 0; i < units.size() && chosen < 5; i++) {
        bool isFree = TeamLeave::IsFree(*units[i]);
        TapUnit(i);
        EXPECT_EQ(IsShown("PopupMessage"), !isFree && !units[i]->IsLocked) << i;
        if (IsShown("PopupMessage/cancelButton")) TapAndWait("PopupMessage/cancelButton");
        chosen += isFree;
    }
    TapAndWait(Root + "detail/makeOverall/makeButton");
    TapAndWait("PopupOverallMakeWarning/makeButton");
    // At 1/30 of a second the frames are longer than QuietFrame, so they keep this length whether
    // or not an answer is awaited. The default would go down to 0.005 during each wait for the
    // server.
    Until([] { return IsShown("PopupReward"); }, 1 / 30.0f);
    // Looked up again by id, because what counts is the player's present state. Who is given up
    // stays in the list and is merely no longer born, so GetUnit still has to find him.
    auto left = std::ranges::count_if(
        units, [](const auto& unit) { return !MyPlayer()->GetUnit(unit->Id())->IsBorned(); });
    EXPECT_GT(left, 0);
    EXPECT_LE(left, 5);
    ExpectSamePlayer();
}

// His squads are made up anew: with nobody who has been chosen before.
TEST_F(GoodsMakeTest, WhoIsChosenTakesNoPlaceOfTheNextOne) {
    for (const auto& [id, unit] : MyPlayer()->UnitList) {  // those who can be given up are the only reserve
        if (unit->Info->Type != UnitType::Normal && TeamLeave::IsFree(*unit)) unit->SetBorned(false);
    }
    Open(4);
    std::vector<std::shared_ptr<UnitInstance>> units = UnitsToGiveUp();
    const DeckInstance& squad = *MyPlayer()->DeckList.At(DeckType::Normal_1);
    // The first of the squad who is tied to no room, neither as its operator nor by an object set
    // there. What keeps him from being free is then his place in the squad.
    uint64_t leaving = *std::ranges::find_if(squad.UnitIds, [](uint64_t id) {
        return !MyPlayer()->GetMyRoomIdFromOperator(id, RewardInstanceType::Unit) &&
               !MyPlayer()->GetSetUnitMyRoomObjectSeq(id, RewardInstanceType::Unit);
    });
    // The squad as it would be made up without him. Whoever is in it and still free now is the one
    // who would take the empty place, and he is the one to be chosen first.
    auto without = MyPlayer()->GetDefaultDeck({.DeckType = squad.DeckType}, false, {leaving});
    // Gives units.size() when nobody fits. The assertion below checks the larger of both indexes,
    // so neither tap goes past the end.
    auto indexOf = [&](auto isHe) {
        return static_cast<size_t>(std::ranges::find_if(units, isHe) - units.begin());
    };
    size_t next = indexOf([=](const auto& unit) { return unit->Id() == leaving; });
    size_t chosen = indexOf(
        [&](const auto& unit) { return without->UnitIds.Contains(unit->Id()) && TeamLeave::IsFree(*unit); });
    ASSERT_LT(std::max(next, chosen), units.size());
    // The order is the point of the test: the substitute is already chosen when the other one
    // leaves. If the new squad took him in, he would no longer be free at the end.
    TapUnit(chosen);
    TapUnit(next);
    TapAndWait("PopupMessage/okButton");
    Until([&] { return TeamLeave::IsFree(*units[next]); });
    EXPECT_TRUE(TeamLeave::IsFree(*units[chosen]));
}

TEST_F(GoodsMakeTest, SparePiecesFillTheGaugeOfAReward) {
    Open(0);
    Object* way = Scenes::FindObject(Root + "schedule/scrollPanel/objGrid/recyclePattern0/makeButton");
    way->GetComponent<TouchBox>()->Clicked.Run(*way->GetComponent<TouchBox>());  // below the others
    Explorer::Settle();
    const std::string point = Root + "recycle/recyclePoint/";
    // The automatic selection asks for its filter first, and the filter is accepted as it opens.
    // The gauge is then filled with what was selected, after one more question.
    TapAndWait(point + "autoSelectButton");
    TapAndWait("PopupCharacterFilter/okButton");
    TapAndWait(point + "fillButton");
    TapAndWait("PopupMessage/okButton");
    Until([] { return IsShown("PopupReward"); }, 1 / 30.0f);
    // The reward has been paid out of the gauge, which stands at the beginning again.
    EXPECT_EQ(MyPlayer()->PieceRecycleList.At(1)->Point, 0);
    ExpectSamePlayer();
}

TEST_F(GoodsMakeTest, NoMorePiecesAreRecycledThanTheRewardNeeds) {
    RewardGoodFixed piece = RecyclePieces::Find(GoodType::UnitPiece).at(0);
    int32_t worth = RecyclePieces::PointsOf(piece);
    // So many are on hand. The worth above is that of a single piece, whatever the count.
    piece.Count = 10;
    struct Case {
        int32_t Missing, Most;
    };
    // The need is rounded up to whole pieces and limited by what is there. Two pieces fall one
    // point short of worth * 2 + 1, so it takes 3; a single point still takes 1; worth * 50 would
    // take 50, but there are 10.
    for (const Case& one : {Case{worth * 2 + 1, 3}, {1, 1}, {worth * 50, 10}}) {
        // Filled by the popup through a reference, so the popup has to be done with it before this
        // round of the loop ends.
        RewardGoodFixed added;
        PopupManager::Show<PopupRecycleMaterialSelect>(
            {.material = piece, .missingPoints = one.Missing, .add = [&](const RewardGoodFixed& chosen) {
                 added = chosen;
             }});
        Explorer::Settle();
        Tap("PopupRecycleMaterialSelect/countChooser/countButtons3");
        TapAndWait("PopupRecycleMaterialSelect/addButton");
        EXPECT_EQ(added.Count, one.Most) << one.Missing;
    }
}

// From the common pieces on, and not one more than is needed.
TEST_F(GoodsMakeTest, TheAutomaticSelectionEndsWhereTheNeedIsMet) {
    RecyclePieces::Goods pieces = RecyclePieces::Find(GoodType::UnitPiece);
    auto filters = RecyclePieces::FiltersFor(GoodType::UnitPiece);
    RecyclePieces::Goods chosen = RecyclePieces::Choose(pieces, *filters, 101);
    // Without at least one piece, back() below would have nothing to return.
    ASSERT_FALSE(chosen.empty());
    int32_t points = 0;
    for (size_t i = 0; i < chosen.size(); i++) {
        // The selection has to be the beginning of the list, in the same order and with no kind
        // left out.
        EXPECT_TRUE(RecyclePieces::IsSame(chosen[i], pieces[i]));
        points += chosen[i].Count * RecyclePieces::PointsOf(chosen[i]);
    }
    EXPECT_GE(points, 101);
    // One single piece less, not the whole last entry, must be too little. If each were worth 10,
    // eleven would make 110 and pass, as ten make 100; twelve would make 120 and fail, as 110
    // would already do.
    EXPECT_LT(points - RecyclePieces::PointsOf(chosen.back()), 101);

    // The same need again, now with a filter that admits one type of player. The type is found
    // through the class id that a piece carries as its TypeValue.
    filters->Set(CharacterFilterType::CharacterType, {int32_t(UnitType::Legend)});
    for (const RewardGoodFixed& piece : RecyclePieces::Choose(pieces, *filters, 101))
        EXPECT_EQ(InfoManager::UnitInfos().At(piece.TypeValue)->Type, UnitType::Legend);
}

}  // namespace
}  // namespace vyr
