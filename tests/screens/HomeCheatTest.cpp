// What developers may do from the home screen.
#include "Game.h"
#include "app/GameTables.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BuildInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/TextInput.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeBattle.h"
#include "match/play/BattleManager.h"
#include "net/packets/CheatPackets.h"
#include "tools/virtualbattle/VirtualBattleManager.h"

namespace vyr {
namespace {

// Objects are found by slash-separated paths. The button that opens the panel lies directly under
// Panel, whereas the inputs and buttons that At() names lie one level deeper, in cheatGroup.
class HomeCheatTest : public GameTest {
  protected:
    static constexpr std::string_view Panel = "LobbyHomeManager/rootObj/cheat";
    static std::string At(const char* part) { return std::string(Panel) + "/cheatGroup/" + part; }
    // Sets the value straight on the widget, without touches. The input must exist by now, because
    // neither the object nor its TextInput is checked for null.
    static void Type(const char* input, std::string_view text) {
        Scenes::FindObject(At(input))->GetComponent<TextInput>()->SetValue(text);
    }
};

TEST_F(HomeCheatTest, ThePanelGetsWhatItAsksFor) {
    // Set before the lobby is entered. The next test leaves the server type alone and expects the
    // panel to be hidden.
    InfoManager::BuildInfo().SetServerType(ServerInfo::ServerType::Test);
    GoToLobby();
    Frames(200);
    Tap(std::string(Panel) + "/cheatShowBtn");
    Frames(5);
    int32_t gold = MyPlayer()->Gold();
    Tap(At("goldBtn"));
    Until([&] { return MyPlayer()->Gold() == gold + 1'000'000; });

    Type("goodTypeValue1Input", "1");
    Type("goodCountInput", "x");
    Tap(At("goodBtn"));  // no number: nothing happens
    Type("goodCountInput", "7");
    Tap(At("goodBtn"));
    Until([] { return IsShown("PopupReward"); });
    Until([] {
        CloseGreeting();
        return !IsShown("PopupReward");
    });
    // 1,000,000 from goldBtn and 7 from the second order. Had the order with "x" added anything,
    // the sum would differ.
    EXPECT_EQ(MyPlayer()->Gold(), gold + 1'000'007);

    LobbyHomeBattle& court = *Engine::Get<HomeCourt>().CurrentLobbyHomeBattle;
    // The court starts unpaused, so the first tap must pause its match and the second must let it
    // go on.
    for (bool isPause : {true, false}) {
        Tap(At("onAirBtn"));
        EXPECT_EQ(court.IsPause, isPause);
    }

    size_t mails = MyPlayer()->MailList.size();
    Tap(At("newMailBtn"));
    Until([&] { return MyPlayer()->MailList.size() == mails + 1; });

    MyPlayer()->UnitList.begin()->second->SetHealthDaily(10);
    Tap(At("fullHealthBtn"));
    Until([] { return MyPlayer()->UnitList.begin()->second->HealthDaily == 100; });

    auto isPlaying = [](const auto& quest) { return quest.second->State == QuestState::Playing; };
    const auto& quests = MyPlayer()->WeeklyQuestList;
    auto quest = std::ranges::find_if(quests, isPlaying);
    // Without a quest in play there would be nothing to dereference below.
    ASSERT_NE(quest, quests.end());
    int32_t id = quest->second->ClassId;
    Type("questIdInput", std::to_string(id));
    Tap(At("questClearBtn"));
    Until([&] { return (*quests.Find(id))->State == QuestState::Finish; });
}

TEST_F(HomeCheatTest, PlayersNeitherSeeThePanelNorGetAnything) {
    GoToLobby();
    EXPECT_FALSE(IsShown(Panel));
    RequestCheatGoods order;
    order.GoodType = GoodType::Property;
    order.TypeValue = 1;
    order.AddCnt = 5;
    int32_t gold = MyPlayer()->Gold();
    // The zero value stands for "no answer yet". The callback for success does nothing, so a
    // granted order would leave the code at zero and the wait below would not be met.
    ResultCode code{};
    Ask(
        order, [] {}, [&](ResultCode refused) { code = refused; });
    Until([&] { return code != ResultCode{}; });
    EXPECT_EQ(MyPlayer()->Gold(), gold);
}

// Nobody is signed in: the tool has a player of its own.
TEST_F(HomeCheatTest, AVirtualBattleIsShownOnTheCourt) {
    LoadGameTables();
    Scenes::Define<VirtualBattleManager>("virtual battle");
    Scenes::Load("virtual battle");
    Frames(2);
    Tap("rootObj/startBtn");
    Frames(2);
    Tap("rootObj/replayBtn");
    // The instance is tested before its Match is read, since there may be no manager yet in the
    // first frames.
    Until([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; },
          LongFrame);
    ASSERT_TRUE(BattleManager::GetInstance());
    EXPECT_FALSE(IsShown("VirtualBattleManager/uiRoot"));
    engine->Frames(100, LongFrame);
    // Ends the match early, so the test needn't play it to its last point before the tool's own
    // screen returns.
    BattleManager::GetInstance()->GiveUpGame();
    Until([] { return IsShown("VirtualBattleManager/uiRoot"); }, LongFrame);
}

}  // namespace
}  // namespace vyr
