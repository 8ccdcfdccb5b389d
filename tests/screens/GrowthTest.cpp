// A player and a coach grow from their first rank to the highest, by touches, against the local server: what
// is shown before is what they have afterwards, and what the server has stored.
#include "Game.h"
#include "PlayerState.h"
#include "app/Account.h"
#include "app/PlayerPrefs.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "lobby/character/gear/EquipPlan.h"
#include "lobby/character/gear/PopupEquipmentSimple.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "server/account/Grant.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

const std::string Stage = "LobbyCharacterManager/rootObj/stageObj/";
// These are built from Stage, which therefore has to be defined before them: strings like these
// are made in the order in which they stand in the file.
const std::string Gear = Stage + "characterUpgrades0/", Rank = Stage + "characterUpgrades2/",
                  Fans = Stage + "characterUpgrades3/";

class GrowthTest : public GameTest {
  protected:
    // With the default options instead of the small screen. The sign-in comes this early because
    // the tests change the account on the server before they go to the lobby, and OnServer finds
    // it by the stored id.
    GrowthTest() : GameTest(EngineOptions()) { SignInTester(*server); }

    // Looked up at each call: StartProgram makes another server, and a reference from before it
    // would point into the old one.
    PlayerAccount& OnServer() { return *server->Accounts().Get(Account::Stored().Id, InfoManager::Now()); }
    static std::shared_ptr<UnitInstance> Unit(uint64_t id) { return MyPlayer()->GetUnit(id); }

    // Somebody who begins, with so many of the pieces of all his gear.
    UnitInstance& MakeBeginner(int32_t gearPieces) {
        // This is the server's own unit, not a copy. The tests change it before GoToLobby, so that
        // the client receives the changed state when it signs in.
        UnitInstance& unit = *OnServer().Units.begin()->second;
        unit.SetRank(1);
        unit.SetTier(1);
        unit.ClearEquip();
        unit.Piece = 5000;
        unit.FanCoin = 50000;
        unit.FanStatLevels.Clear();
        // No finished gear is left, so whatever is put on has to be made from pieces. The count is
        // stored in 16 bits: gearPieces may be 32767 at most.
        for (auto& [key, gear] : OnServer().Equipments) {
            gear->Count = 0;
            gear->Piece = static_cast<int16_t>(gearPieces);
        }
        Grant(OnServer(), InfoManager::Now())
            .Give({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, 10'000'000});
        return unit;
    }
    void Open(ISceneArg arg, SceneType scene) {
        LobbyManager::GetInstance()->AddLobbyScene(scene, std::move(arg));
        Until([scene] { return IsCurrent(scene); });
        // 300 frames of 0.005 are one and a half seconds in which the help may still open. It is
        // looked for once, after them.
        Frames(300);
        if (IsShown("PopupHelp/closeButton")) {
            Tap("PopupHelp/closeButton");
            Until([] { return !IsShown("PopupHelp"); });
            Frames(100);
        }
    }
    void OpenUnit(uint64_t id) { Open(SceneLobbyCharacterArg{id}, SceneType::LobbyCharacter); }
    // Waits until the screen is unlocked and the target can be reached, so touches can follow one
    // another without waiting for the answer to the one before.
    void Touch(const std::string& path) {
        Until([&] { return !FrontUiManager::IsScreenLocked() && CanTap(path); });
        Frames(2);
        Tap(path);
    }
    void WaitForPopups() {
        Until([] { return !PopupManager::IsShowPopup() && !FrontUiManager::IsScreenLocked(); });
    }
    // The differences come as text, so a failure prints what differs; an empty text means that
    // there are none.
    void ExpectSameAsServer() { EXPECT_EQ(FindDifferences(*MyPlayer(), OnServer()), ""); }
    // Builds the whole text of the power label, colour marks and grouped digits included, since
    // the tests compare it letter by letter. Given the unit of a plan, it tells what the screen
    // has to show once the plan is carried out.
    static std::string Powers(const UnitInstance& unit) {
        const auto& titles = MyPlayer()->TitleStatAdds;
        return FormatText("[FF84B8]{0} {1:n0}[-]  [7DB6FF]{2} {3:n0}[-]",
                          LanguageManager::GetText(LanguageKey::StatAttack), UnitStats::GetAtk(unit, titles),
                          LanguageManager::GetText(LanguageKey::StatDefence),
                          UnitStats::GetDef(unit, titles));
    }
};

TEST_F(GrowthTest, APlayerGoesFromTheFirstRankToTheHighest) {
    PlayerPrefs::SetLocalValue(PlayerPrefKey::StarReviewCheck, true);  // otherwise the first star asks for it
    uint64_t id = MakeBeginner(3000).Id();
    GoToLobby();
    OpenUnit(id);
    const int32_t highestTier = ConstantInfo::Unit.RankTiers.back();
    // Each round puts on the gear of one tier, raises the rank if the next tier demands it, and
    // then raises the tier.
    for (int32_t tier = 1; tier <= highestTier; tier++) {
        SCOPED_TRACE(tier);
        // The plan is made before the touch and serves as the forecast: its places, its price and
        // the unit as it will be are compared with what really happens.
        EquipPlan plan = EquipPlan::Of(*Unit(id), EquipType::None);
        ASSERT_EQ(plan.Places.size(), 6u);
        int32_t gold = MyPlayer()->Gold();
        Touch(Gear + "autoEquipButton");
        Touch("PopupEquipmentEquip/equipButton");
        Until([&] { return Unit(id)->Equips == plan.After->Equips; });
        WaitForPopups();
        EXPECT_EQ(gold - MyPlayer()->Gold(), plan.Price.Count);
        EXPECT_EQ(TextOf(Stage + "characterViewer/stat/powerLabel"), Powers(*plan.After));
        // The gear of the last tier is put on too, but no tier follows, so there is one tier-up
        // less than there are rounds.
        if (tier == highestTier) break;

        // The highest tier that this rank allows. The button then names the rank that is needed,
        // and the way leads over the rank tab and back to the gear.
        if (tier == UnitInstance::GetMaxTierByRank(Unit(id)->Rank())) {
            int32_t rank = Unit(id)->Rank();
            EXPECT_EQ(TextOf(Gear + "tierUpButton/tierUpLabel"),
                      FormatText("{0}: {1}", LanguageManager::GetText(LanguageKey::NeedRank), rank + 1));
            Touch(Stage + "tabs/tabPattern2");
            Touch(Rank + "rankUpButton");
            Touch("PopupCharacterRankUp/rankUpButton");
            Until([&] { return Unit(id)->Rank() == rank + 1; });
            WaitForPopups();
            // The sprites are counted from 0: after the step from rank 1 to rank 2 it is
            // rankSprites1 that has to show.
            EXPECT_TRUE(IsShown(Rank + "rankSprites" + std::to_string(rank)));
            Touch(Stage + "tabs/tabPattern0");
        }
        int32_t overall = Unit(id)->GetOverall();
        Touch(Gear + "tierUpButton");
        Touch("PopupTierUpConfirm/okButton");
        Touch("PopupTierUpPlay/okButton");
        WaitForPopups();
        EXPECT_EQ(Unit(id)->Tier(), tier + 1);
        // A new tier begins without gear. The overall value before was taken with the full gear
        // on, and the new one has to be higher even so.
        EXPECT_EQ(Unit(id)->Equips, 0);
        EXPECT_GT(Unit(id)->GetOverall(), overall);
    }
    // The rank was raised just where a tier demanded it, so the highest tier has to need the
    // highest rank.
    EXPECT_EQ(Unit(id)->Rank(), ConstantInfo::Unit.MaxRank);
    EXPECT_EQ(TextOf(Gear + "tierUpButton/tierUpLabel"), "MAX");

    Touch(Stage + "tabs/tabPattern4");
    EXPECT_FALSE(IsShown(Stage + "characterViewer"));
    int32_t coins = Unit(id)->FanCoin;
    const std::string row = Fans + "scrollView/statGrid/statPattern0/";
    // Each touch is one level, and the first row belongs to stat 1. The level was cleared at the
    // beginning, so two touches lead to level 2.
    for (int i = 0; i < 2; i++) Touch(row + "levelUpButton");
    Until([&] { return Unit(id)->GetFanStatLevel(1) == 2; });
    Frames(10);
    EXPECT_LT(Unit(id)->FanCoin, coins);
    EXPECT_EQ(TextOf(Fans + "fanCoinLabel"), FormatText("{0:n0}", OnServer().Units.At(id)->FanCoin));
    EXPECT_EQ(TextOf(row + "levelLabel").substr(0, 5), "Lv. 2");

    ExpectSameAsServer();
    // Kept as text, because the player of this run is gone after the restart. What the new program
    // shows comes from the folder.
    std::string powers = Powers(*Unit(id));
    StartProgram();
    GoToLobby();
    ExpectSameAsServer();
    EXPECT_EQ(Unit(id)->Tier(), highestTier);
    OpenUnit(id);
    EXPECT_EQ(TextOf(Stage + "characterViewer/stat/powerLabel"), powers);
}

TEST_F(GrowthTest, PiecesThatTwoKindsOfGearNeedAreCountedOnce) {
    UnitInstance& unit = MakeBeginner(0);
    uint64_t id = unit.Id();
    int32_t school = unit.School();
    unit.SetTier(2);  // each needs 7 of its own and 3 of one of the tier below
    auto give = [&](int32_t tier, EquipType type, int32_t count) {
        int32_t classId = EquipmentInfo::GetInfoByTypeTier(type, tier)->ClassId;
        Grant(OnServer(), InfoManager::Now()).Give({GoodType::EquipmentPiece, classId, school, count});
    };
    // Wrist and chest have their own 7 pieces each, but the 3 of the lower tier are there once.
    // Either could be made alone; together they would need 6. The plan may therefore contain one
    // of them, and it is the wrist.
    for (EquipType type : {EquipType::Wrist, EquipType::Chest}) give(2, type, 7);
    give(1, EquipType::Chest, 3);
    GoToLobby();
    EquipPlan plan = EquipPlan::Of(*Unit(id), EquipType::None);
    EXPECT_EQ(plan.Places, std::vector{EquipType::Wrist});

    OpenUnit(id);
    // Making and putting on are separate requests, and the second is refused once. The finished
    // gear has to stay with the player, so that the next touch can put it on without making
    // another.
    server->RefuseNext(PacketType::EquipmentEquip, ResultCode::StateError);
    Touch(Gear + "equipmentIcons0");
    EXPECT_FALSE(IsShown("PopupEquipmentGet/routeList/emptyLabel"));  // there are ways to more
    Touch("PopupEquipmentGet/equipButton");
    Touch("PopupEquipmentEquip/equipButton");
    Touch("PopupMessage/okButton");  // it is made, and not put on
    Until([] { return !IsShown("PopupMessage"); });
    EXPECT_EQ(MyPlayer()->GetGoodCount(GoodType::Equipment, plan.Makes[0].TypeValue, school), 1);
    Touch("PopupEquipmentEquip/equipButton");
    WaitForPopups();
    EXPECT_TRUE(Unit(id)->IsEquipped(EquipType::Wrist));
    EXPECT_FALSE(Unit(id)->IsEquipped(EquipType::Chest));
    // The shared pieces are used up and the chest cannot be made, so the button has nothing to
    // offer and opens no popup.
    Touch(Gear + "autoEquipButton");
    EXPECT_FALSE(PopupManager::IsShowPopup());
    ExpectSameAsServer();
}

// Others open it by its type.
TEST_F(GrowthTest, ACardWithGearLeadsToItsPlace) {
    uint64_t id = MakeBeginner(3000).Id();
    GoToLobby();
    OpenUnit(id);
    PopupManager::Show(PopupType::EquipmentSimple,
                       PopupEquipmentSimple::Values{.unit = Unit(id), .equipType = EquipType::Foot});
    Touch("PopupEquipmentSimple/equipButton");
    Touch("PopupEquipmentEquip/equipButton");
    Until([&] { return Unit(id)->IsEquipped(EquipType::Foot); });
    WaitForPopups();
    // Equips has one bit for each place. Comparing the whole value also shows that nothing else
    // was put on along the way.
    EXPECT_EQ(Unit(id)->Equips, 1 << static_cast<int>(EquipType::Foot));
}

TEST_F(GrowthTest, ACoachGoesFromTheFirstRankToTheHighest) {
    const std::string stage = "LobbyCoachManager/rootObj/stageObj/";
    CoachInstance& first = *OnServer().Coaches.begin()->second;
    // The id is copied, because the coach above belongs to the first server, which the restart
    // below destroys.
    uint64_t id = first.Id();
    first.SetRank(1);
    first.SetTotalExp(0);
    first.Piece = 5000;
    GoToLobby();
    // Asked anew each time, so it also finds the coach of the player who is loaded after the
    // restart.
    auto coach = [&] { return MyPlayer()->GetCoach(id); };
    Open(SceneLobbyCoachArg{id}, SceneType::LobbyCoach);
    std::string buff = TextOf(stage + "coachViewer/buffTextLabel");

    Touch(stage + "coachUpgrades0/autoLevelUpButton");
    Touch("PopupAutoLevelUpConfirm/plusTenButton");
    Tap("PopupAutoLevelUpConfirm/okButton");
    Until([&] { return coach()->Level() == 12; });
    WaitForPopups();

    Touch(stage + "tabs/tabPattern1");
    for (int32_t rank = 1; rank < ConstantInfo::Coach.MaxRank; rank++) {
        SCOPED_TRACE(rank);
        Touch(stage + "coachUpgrades1/rankUpButton");
        // The promise has to be read while the popup is open, so the wait and the tap are separate
        // here. After the rank-up, the coach's own label must say the same.
        Until([] { return CanTap("PopupCoachRankUp/rankUpButton"); });
        std::string promised = TextOf("PopupCoachRankUp/nextBuffTextLabel");
        Tap("PopupCoachRankUp/rankUpButton");
        Until([&] { return coach()->Rank() == rank + 1; });
        WaitForPopups();
        EXPECT_EQ(TextOf(stage + "coachViewer/buffTextLabel"), promised);
    }
    EXPECT_NE(TextOf(stage + "coachViewer/buffTextLabel"), buff);
    // At the highest rank the button must not open anything.
    Touch(stage + "coachUpgrades1/rankUpButton");
    EXPECT_FALSE(PopupManager::IsShowPopup());
    ExpectSameAsServer();
    StartProgram();
    GoToLobby();
    ExpectSameAsServer();
    EXPECT_EQ(coach()->Rank(), ConstantInfo::Coach.MaxRank);
}

}  // namespace
}  // namespace vyr
