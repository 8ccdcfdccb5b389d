// A room from its first day on, by touch alone: what stands in it, who lives there, and what they earn. After
// each step the server, the game and the screen agree.
#include "PlayerState.h"
#include "RoomGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/RoomPlaces.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "program/GameProgram.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// The steps build on one another, so their order matters: Furnish() leaves the vending machine
// that Inhabit() staffs and TakeAll() empties, and a plant that later moves to the second room.
class RoomLifeTest : public RoomGame {
  protected:
    using View = LobbyMyRoomUi::ShowType;
    // Class ids of furniture, followed by room ids. Rooms count from 1 but their marks and tabs on
    // the screen from 0, hence the roomId - 1 in the paths.
    static constexpr int32_t Floor = 131, Plant = 301, Table = 302, Sofa = 341, Vending = 411;
    static constexpr uint8_t Second = 2, Rented = 4;

    const std::string Store = "PopupMyRoomObjectBuy", Storage = "PopupMyRoomObjectInventory";
    const std::string Deploy = "PopupMyRoomDeploy/", Marks = "hudPanel1/LobbyMyRoomUiHudRoomObj";
    const std::string Free = Deploy + "operatorList/list/dragPanel/PopupMyRoomDeployOperatorListObj0";

    // Waits until the button can be tapped and then until the screen has settled, so steps can
    // follow each other without waits of their own.
    void TapSoon(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
        Explorer::Settle();
    }
    void CloseReward() { TapSoon("PopupReward/okButton"); }
    // The clock jumps at once, but the screen notices only when frames run, so both are needed
    // before anything is checked.
    void Pass(TimeSpan time) {
        Clock::SetUtcNow(Clock::UtcNow() + time);
        engine->Frames(30, LongFrame);  // the screen looks once a second
        Explorer::Settle();
    }
    // Starts the program anew at the given time, so what is seen afterwards can't be left over
    // from the old screens. If the lobby isn't reached, the room isn't tried.
    void ComeBack(DateTime utcNow) {
        StartProgram();
        Clock::SetUtcNow(utcNow);
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));  // past all that greets the player there
        OpenRoom();
    }
    static int32_t Coins() { return MyPlayer()->Property->GetProperty(PropertyType::MyRoomCoin); }

    // Compares in two steps: first the client's records with the server's account, then the
    // server's furniture with the pieces standing in the room, by place and direction.
    void ExpectAgreement(const char* step) const {
        SCOPED_TRACE(step);
        PlayerAccount& account = *server->Accounts().Get(MyPlayer()->Id, InfoManager::Now());
        EXPECT_EQ(FindDifferences(*MyPlayer(), account) + FindRoomDifferences(*MyPlayer(), account), "");
        size_t pieces = 0;
        for (const auto& [seq, record] : Kept().Objects) {
            // Surfaces such as the floor have no piece of their own in the room. With a floor, a
            // sofa and a table on record, two pieces are expected.
            if (RoomPlaces::IsSurface(InfoManager::MyRoomObjectInfos().At(record->ClassId)->Type)) continue;
            pieces++;
            const RoomObjectNormal* piece = Room().GetObject(record->Seq);
            ASSERT_TRUE(piece) << record->ClassId;
            EXPECT_EQ(piece->Pos(), Vec2(record->PosX, record->PosY)) << record->ClassId;
            EXPECT_EQ(piece->IsFlip(), record->IsFlip) << record->ClassId;
        }
        // The loop finds records without a piece; the count finds pieces without a record.
        EXPECT_EQ(Room().ObjectList().size(), pieces);
    }
    // What is to be seen, whoever made the records.
    static std::string House() {
        // One line for each piece, such as "341 turned at 9,5 with 0", then one for each room with
        // its people. Goods and levels are left out, as goods may grow between two looks. The
        // order of the lists counts too, since the whole text is compared.
        std::string all;
        for (const Ref<RoomObjectNormal>& piece : Room().ObjectList()) {
            all += std::to_string(piece->Info().ClassId) + (piece->IsFlip() ? " turned" : "") + " at " +
                   std::to_string(int(piece->Pos().x)) + "," + std::to_string(int(piece->Pos().y)) +
                   " with " + std::to_string(piece->Obj()->OperatorId) + "\n";
        }
        for (const auto& [roomId, room] : MyPlayer()->MyRoomList) {
            all +=
                "room " + std::to_string(roomId) + (MyPlayer()->IsOpenMyRoom(roomId) ? " open" : " closed");
            for (uint64_t id : room->SetOperatorIds) all += " " + std::to_string(id);
            all += "\n";
        }
        return all;
    }

    // ---- popups of furniture ----

    void ChooseTab(int index) { TapSoon(Store + "/tabObj/tabs/tabPattern" + std::to_string(index)); }
    void GoBackInStore() { TapSoon(Store + "/tabObj/backButton"); }
    // Finds the card by the start of its label and returns its path. Inactive cards are passed
    // over, even if their name would fit.
    static std::string CardOf(const std::string& popup, int32_t classId) {
        const std::string list = popup + "/goodsList/dragPanel",
                          name = RoomObjectTexts::NameOf(*InfoManager::MyRoomObjectInfos().At(classId));
        std::string shown;
        for (const Object* card : Scenes::FindObject(list)->Children()) {
            std::string path = list + "/" + card->Name();
            if (!card->IsActive()) continue;
            if (TextOf(path + "/nameLabel").starts_with(name)) return path;  // with a level, perhaps
            shown += TextOf(path + "/nameLabel") + ", ";
        }
        ADD_FAILURE() << name << " is not in " << popup << " among " << shown;
        // An assertion that ends the function can't be used where a value is returned, so the
        // failure is noted and the path of the list is handed back.
        return list;
    }
    void BuyForStorage(int32_t classId) {
        TapSoon(CardOf(Store, classId) + "/buyObj/buyStoreButton");
        TapSoon("PopupMyRoomObjectBuyConfirm/buyButton");
        CloseReward();
    }
    // Returns only when the game is in the install view, because DragGhost() and TapAction() need
    // the piece to be there.
    void TakeFromStorage(int group, int32_t classId) {
        TapSoon("deco/inventoryBtns" + std::to_string(group));
        TapSoon(CardOf(Storage, classId) + "/btnObj/installButton");
        Until([] { return Ui().CurrentShowType() == View::Install; });
    }

    // ---- in the room ----

    void DragGhost(float x, float y) {
        // The piece gets time to come in before its point on the screen is taken. Press, move and
        // release then fall into separate frames, so that the room sees a drag and not just its
        // end.
        Frames(60);
        Input& input = Engine::Get<Input>();
        input.Press(0, PointOn(Ghost()));
        Frames(1);
        input.Move(0, PointOn(x, y));
        Frames(2);
        input.Release(0);
        Frames(2);
        // Three cells off is still near enough: asked for 9, anything from 6 to 12 will do. Exact
        // places are compared in ExpectAgreement().
        EXPECT_NEAR(Ghost().Pos().x, x, 3);
        EXPECT_NEAR(Ghost().Pos().y, y, 3);
    }
    // Touches the first piece of this kind, which must be standing in the room, as Find() is
    // followed unchecked.
    void TapPiece(int32_t classId) {
        Frames(60);
        Touch(PointOn(*Find(classId)), 0.1f);
        Explorer::Settle();
        ASSERT_EQ(Ui().CurrentShowType(), View::Install) << classId;
    }
    void Furnish();
    void Inhabit();
    void TakeAll();
    void OpenMoreRooms();
};

void RoomLifeTest::Furnish() {
    // Bought, turned and placed in one go
    TapSoon("normal/objectShopBtn");
    // Three choices lead down only two rows, as the sizes share a row with their group. That is
    // why two steps back are enough below.
    for (int tab : {3, 2, 3}) ChooseTab(tab);  // furniture, on the floor, large
    TapSoon(CardOf(Store, Sofa) + "/buyObj/buyInstallButton");
    Until([] { return Ui().CurrentShowType() == View::Install; });
    // What a button does depends on the piece. Here 1 turns it and 3 asks to buy it; for one from
    // storage 2 places it; for one that stands 1 picks it up, and 3 puts a plant away but offers
    // the vending machine its next level.
    TapAction(1);
    DragGhost(9, 5);
    TapAction(3);
    TapSoon("PopupMyRoomObjectBuyConfirm/buyButton");
    Until([] { return Find(Sofa); });
    EXPECT_TRUE(Find(Sofa)->IsFlip());
    ExpectAgreement("a sofa is bought");
    TapAction(0);  // the store offers the next one

    GoBackInStore(), GoBackInStore();
    ChooseTab(4);
    BuyForStorage(Vending);
    GoBackInStore();
    ChooseTab(2);
    BuyForStorage(Floor);
    TapSoon(Store + "/closeButton");
    ExpectAgreement("more lies in storage");

    TapSoon("normal/decoBtn");
    TakeFromStorage(1, Floor);
    // A floor has no cell to be dragged to, so one tap lays it and leads back to the deco view.
    TapAction(1);
    EXPECT_EQ(Ui().CurrentShowType(), View::Deco);
    ExpectAgreement("a new floor");
    TakeFromStorage(3, Vending);
    DragGhost(5, 14);
    TapAction(2);
    TakeFromStorage(2, Table);
    DragGhost(14, 13);
    TapAction(2);
    TakeFromStorage(2, Plant);
    DragGhost(15, 4);
    TapAction(2);
    DragGhost(17, 17);  // there is another one
    TapAction(2);
    EXPECT_EQ(Ui().CurrentShowType(), View::Deco);
    ExpectAgreement("all is placed");

    // Moved, put away, sold
    Vec2 before = Find(Table)->Pos();
    TapPiece(Table);
    TapAction(1);
    DragGhost(14, 9);
    TapAction(2);
    EXPECT_NE(Find(Table)->Pos(), before);
    ExpectAgreement("a table is moved");
    // One of the two plants goes to storage and is sold; the other stays and is needed for the
    // second room.
    TapPiece(Plant);
    TapAction(3);
    ExpectAgreement("a plant is put away");
    int32_t coins = Coins();
    TapSoon("deco/inventoryBtns2");
    TapSoon(CardOf(Storage, Plant) + "/btnObj/sellButton");
    TapSoon("PopupMyRoomObjectSellConfirm/sellButton");
    CloseReward();
    EXPECT_EQ(Coins(), coins + InfoManager::MyRoomObjectInfos().At(Plant)->SellPropertyCount);
    TapSoon(Storage + "/closeButton");
    ExpectAgreement("a plant is sold");

    TapPiece(Vending);
    TapAction(3);
    TapSoon("PopupMyRoomObjectLevelUp/okButton");
    ExpectAgreement("a level-up has begun");
    TapSoon("deco/closeBtn");
    // The time must pass before the mark above the machine is tapped, for that tap brings the new
    // level.
    Pass(TimeSpan::FromMinutes(31));
    TapSoon("hudPanel1/LobbyMyRoomUiHudObjectObj0/button");
    EXPECT_EQ(MyPlayer()->GetMyRoomObjectLevel(Vending), 2);
    ExpectAgreement("it has the next level");
}

void RoomLifeTest::Inhabit() {
    TapSoon("normal/setUnitBtn");
    // The pattern's number is the index of the seat, so the server is asked for index 1 of room 1
    // below.
    TapSoon(Deploy + "roomList/dragPanel/PopupMyRoomDeployRoomObj0/setUnitGrid/seatPattern1");
    TapSoon(Free);
    EXPECT_NE(Kept().Spaces.At(1)->SetOperatorIds[1], 0U);
    TapSoon(Deploy + "tabs/tabPattern1");
    TapSoon(Deploy + "objectList/dragPanel/PopupMyRoomDeploySpecialObjectObj0/operatorObj");
    TapSoon(Free);
    ExpectAgreement("by hand");
    TapSoon(Deploy + "tabs/tabPattern0");
    // Fills the seats still empty in the first room. With the one at the vending machine, that
    // makes the four people counted at the end: three in the room and one at work.
    TapSoon(Deploy + "btnObj/autoDeployButton");
    EXPECT_EQ(LobbyMyRoom::GetRoomSetOperatorCount(*Kept().Spaces.At(1)), 3);
    ExpectAgreement("automatically");
    TapSoon(Deploy + "closeButton");
    EXPECT_EQ(Room().OperatorList().size(), 4U);
}

// What waits there, as the screen has told before.
void RoomLifeTest::TakeAll() {
    // Read before the tap, which sets it back. The label starts with the amount and a slash, and
    // stoi stops there: "120/500" gives 120.
    std::string told = TextOf("normal/timeRewardLabel");
    int32_t coins = Coins();
    TapSoon("normal/timeRewardGetBtn");
    CloseReward();
    EXPECT_EQ(Coins(), coins + std::stoi(told)) << told;
    // Without this, a label of 0 and an unchanged purse would pass as well.
    EXPECT_GT(Coins(), coins);
    EXPECT_TRUE(TextOf("normal/timeRewardLabel").starts_with("0/"));
    // The goods may show up later than the coins, so the test waits for the first of them before
    // it takes them.
    Until([] { return Find(Vending)->Obj()->SaveCount > 0; });
    TapSoon("normal/getRewardBtn");
    CloseReward();
    EXPECT_EQ(Find(Vending)->Obj()->SaveCount, 0);
    ExpectAgreement("coins and goods are taken");
}

void RoomLifeTest::OpenMoreRooms() {
    TapSoon("normal/beautyPointBtn");
    TapSoon("PopupMyRoomBeautyPointReward/takeButton");
    CloseReward();
    EXPECT_EQ(Kept().Property->BeautyRewardStep, 1);
    TapSoon("PopupMyRoomBeautyPointReward/closeButton");
    // Both rooms are on record after the tap, but only the rented one is open at once. The second
    // stays closed until its mark is tapped the next day.
    for (uint8_t roomId : {Second, Rented}) {
        TapSoon(Marks + std::to_string(roomId - 1) + "/stateIconObj");
        Frames(100);
        TapSoon("hudPanel3/roomOpen/openBtn");
        ASSERT_TRUE(Kept().Spaces.Contains(roomId));
    }
    EXPECT_TRUE(MyPlayer()->IsOpenMyRoom(Rented));
    EXPECT_FALSE(MyPlayer()->IsOpenMyRoom(Second));
    ExpectAgreement("more rooms");
}

TEST_F(RoomLifeTest, AnEmptyRoomBecomesAHouse) {
    SignInTester(*server);
    // Done before the game enters the room, so that client and server both begin with the same
    // empty home.
    Kept() = Rooms();
    GoToRoom();
    EXPECT_TRUE(Room().ObjectList().empty());
    ExpectAgreement("empty");
    Furnish();
    Inhabit();
    Pass(TimeSpan::FromMinutes(61));
    TakeAll();
    OpenMoreRooms();
    // Taken after the last change of the day, with the second room still closed, and expected
    // unchanged after the new start.
    std::string house = House();
    DateTime nextDay = Clock::UtcNow().AddDays(1);

    ComeBack(nextDay);
    EXPECT_EQ(House(), house);
    ExpectAgreement("the next day");
    TakeAll();
    TapSoon(Marks + std::to_string(Second - 1) + "/prepareStateObj");
    ASSERT_TRUE(MyPlayer()->IsOpenMyRoom(Second));
    TapSoon("normal/decoBtn");
    TapPiece(Plant);
    TapAction(1);
    // While the plant is held, the tab picks the room it goes to; placing it then writes the new
    // room into its record.
    TapSoon("install/roomTabs/tabPattern" + std::to_string(Second - 1));
    TapAction(2);
    EXPECT_EQ(Find(Plant)->Obj()->RoomId, Second);
    ExpectAgreement("the second room");
    house = House();

    // Shows that the move into the second room outlasts a new start too.
    ComeBack(nextDay.AddMinutes(5));
    EXPECT_EQ(House(), house);
    ExpectAgreement("once more");
}

}  // namespace
}  // namespace vyr
