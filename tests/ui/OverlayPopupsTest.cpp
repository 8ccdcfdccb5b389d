// The popups of the overlay that tell about the player: rewards, details, help, a new level.
#include <gmock/gmock.h>

#include "Interface.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "core/common/Log.h"
#include "data/records/QuestInstance.h"
#include "data/records/Records.h"
#include "data/records/ScheduleInstances.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "tables/LoadTables.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/ports/LobbyPort.h"

using namespace vyr;
using testing::ElementsAre;

namespace {

// Stands in for the lobby and writes each request of the overlay down as text, in order, so a test
// can compare the whole sequence at once. The port is opened on construction, so a test that wants
// no lobby simply does not make one.
struct Lobby : LobbyPort {
    std::vector<std::string> Calls;
    Lobby() { Open(); }
    bool IsPropertyShown() const override { return true; }
    void UpdatePlayerProperty() override { Calls.push_back("update"); }
    void ShowGetProperty(int32_t gold, int32_t ruby, int32_t exp) override {
        Calls.push_back(std::to_string(gold) + " " + std::to_string(ruby) + " " + std::to_string(exp));
    }
    void SupplyProperty(PropertyType type) override { Calls.push_back("supply " + EnumName(type)); }
};

struct OverlayPopupsTest : InterfaceTest {
    // The level table opens Pvp at level 1, which gives the level popup something to show. The
    // quests cover two daily missions, a weekly one, a title and an event mission, because the
    // progress notice does not treat these categories alike.
    LoadTables tables{{"constant", "exptable", "stackitem", "equipment", "help"},
                      {{"playerexpreward", R"(<PlayerExpReward>
                          <StepReward><Content Level="1" OpenType="Pvp"/></StepReward>
                          <StepStamina Level="1" MaxStamina="50"/>
                      </PlayerExpReward>)"},
                       {"quest", R"(<Quest ClassId="1" Category="Daily" Type="StageClear" Count="3"/>
                                    <Quest ClassId="2" Category="Daily" Type="TryPvp" Count="1"/>
                                    <Quest ClassId="3" Category="Weekly" Type="TryPvp" Count="5"/>
                                    <Quest ClassId="4" Category="TitleQuest" Type="TryPvp" Count="1"/>
                                    <Quest ClassId="5" Category="EventQuest" Type="TryPvp" Count="1"/>)"}}};
    ClientHost host;
    std::unique_ptr<ClientPlayerInstance> player;
    std::vector<std::string> happened;

    // The records and tables have to be ready before a player is built on them. SetMyPlayer is
    // given a bare pointer, so the fixture keeps the player alive in a member for the whole test.
    OverlayPopupsTest() {
        InitRecords();
        PlayerInstance record;
        record.Id = 7;
        player = std::make_unique<ClientPlayerInstance>(record);
        player->SetTotalExp(0);
        SetMyPlayer(player.get());
    }
    static RewardGoodShowData Good(GoodType type, int32_t value, int32_t count) {
        return {RewardGoodFixed(type, value, 0, count)};
    }
    // The text is moved into the closure, so the callback may run long after this call. It also
    // holds the fixture itself and must not run once the test is over.
    std::function<void()> Note(std::string what) {
        return [this, what = std::move(what)] { happened.push_back(what); };
    }
    // A popup that has not been created yet counts as off, so this may be asked before the first
    // show.
    static bool IsOn(const char* path) {
        const Object* object = Scenes::FindObject(path);
        return object && object->IsActive();
    }
    // Needs an object at the path that carries a Label, as neither is checked. Ask only while the
    // popup exists.
    static std::string TextOf(const char* path) {
        return Scenes::FindObject(path)->GetComponent<Label>()->GetText();
    }
    // The frames before the tap let a popup finish coming in, since it takes no touch until then.
    // Those after it let the popup close and a waiting one take its place.
    void Click(const char* path) {
        engine.Frames(30);
        Tap(path);
        engine.Frames(30);
    }
};

TEST_F(OverlayPopupsTest, RewardsFollowOneAnother) {
    // With no goods there is nothing to confirm, so the callback runs inside the call and no popup
    // is made. A caller that waits for it is not left hanging.
    FrontUiManager::ShowCommonReward({}, Note("nothing"));
    EXPECT_THAT(happened, ElementsAre("nothing"));
    EXPECT_FALSE(IsOn("PopupReward"));

    Lobby lobby;
    Gains gains{.Goods = {Good(GoodType::Property, int32_t(PropertyType::Gold), 300),
                          Good(GoodType::Property, int32_t(PropertyType::RubyPaid), 20),
                          Good(GoodType::PlayerValue, int32_t(PlayerValueType::AddExp), 5)}};
    FrontUiManager::ShowCommonReward(gains, Note("first"));
    // This comes while the first reward is still up and has to wait for it. The first tap on the
    // button therefore runs only "first" and leaves the popup on with the second reward.
    FrontUiManager::ShowCommonReward({.Goods = {Good(GoodType::StackItem, 1, 2)}}, Note("second"));
    Click("PopupReward/okButton");
    EXPECT_THAT(happened, ElementsAre("nothing", "first"));
    EXPECT_TRUE(IsOn("PopupReward"));
    Click("PopupReward/okButton");
    EXPECT_THAT(happened, ElementsAre("nothing", "first", "second"));
    EXPECT_FALSE(IsOn("PopupReward"));
    // The gold, ruby and experience of the first reward reach the lobby in one call, with paid
    // rubies passed as the ruby amount. A single update follows it.
    EXPECT_THAT(lobby.Calls, ElementsAre("300 20 5", "update"));
}

TEST_F(OverlayPopupsTest, TheDetailsOfAGoodCloseByThemselves) {
    // The result tells whether there was a popup to close: false here, true below once one is up.
    EXPECT_FALSE(FrontUiManager::CloseItemDetailPopup());
    FrontUiManager::ShowItemDetailPopup(GoodType::Property, int32_t(PropertyType::Gold), 0);
    engine.Frames(30);
    EXPECT_THAT(TextOf("PopupItemDetail/haveLabel"), testing::HasSubstr("0")) << "how many the player has";
    EXPECT_TRUE(FrontUiManager::CloseItemDetailPopup());
    engine.Frames(30);
    EXPECT_FALSE(IsOn("PopupItemDetail"));
}

TEST_F(OverlayPopupsTest, TheHelpTurnsItsPagesAndSaysWhenItIsGone) {
    // A help type without a page still runs the callback at once, just as the empty reward does.
    FrontUiManager::ShowHelpPopup(HelpType::None, 0, Note("no such page"));
    EXPECT_THAT(happened, ElementsAre("no such page"));
    FrontUiManager::ShowGuideHelpPopup({3}, Note("replaced"));
    // The second guide takes the place of the first, and the callback of the first runs although
    // nobody closed it. Each caller thus hears exactly once that its help is gone.
    FrontUiManager::ShowGuideHelpPopup({1, 2}, Note("hidden"));
    Click("PopupHelp/nextButton");
    EXPECT_EQ(TextOf("PopupHelp/pageLabel"), "2/2");
    EXPECT_THAT(happened, ElementsAre("no such page", "replaced"));
    // On page 2 of 2 the same button has no page left to turn to, so it closes the help and runs
    // "hidden".
    Click("PopupHelp/nextButton");
    EXPECT_THAT(happened, ElementsAre("no such page", "replaced", "hidden"));
}

TEST_F(OverlayPopupsTest, ANewLevelShowsEachOpenContentOnce) {
    FrontUiManager::ShowPlayerLevelUp(Note("closed"));
    EXPECT_TRUE(IsOn("PopupPlayerLevelUp/content"));
    Click("PopupPlayerLevelUp/okButton");
    EXPECT_THAT(happened, ElementsAre("closed"));
    // Nothing has raised the level since the first show, so Pvp has already been announced and the
    // content part stays off.
    FrontUiManager::ShowPlayerLevelUp();
    EXPECT_FALSE(IsOn("PopupPlayerLevelUp/content"));
}

TEST_F(OverlayPopupsTest, FulfilledMissionsAreToldOnceAndTogether) {
    // The overlay is told before the player gets the quests, so during AddQuestProgress the player
    // still holds the earlier states. Swapping the two calls would hide which missions are newly
    // finished.
    auto tell = [&](std::initializer_list<std::pair<int, QuestState>> states) {
        std::vector<std::shared_ptr<QuestInstance>> list;
        for (auto [id, state] : states) {
            auto quest = std::make_shared<QuestInstance>();
            quest->ClassId = id;
            quest->State = state;
            list.push_back(quest);
        }
        FrontUiManager::AddQuestProgress(list);
        for (const auto& quest : list) player->SetQuest(quest);
    };
    const char* notice = "FrontUiManager/questProgress/line/ground";
    // An event whose part the player lacks: the mission is of the one before.
    auto event = std::make_shared<QuestMissionEventScheduleInstance>();
    event->LimitDate = DateTime(2099, 1, 1);
    player->UpdateQuestMissionEventSchedule(event);
    // None of these may raise the notice: 1 is still being played, 4 is a title, and 5 belongs to
    // an event that is no longer the player's.
    tell({{1, QuestState::Playing}, {4, QuestState::Finish}, {5, QuestState::Finish}});
    engine.Frames(10);
    EXPECT_FALSE(IsOn(notice));
    // While the lock is on, finished missions are gathered without being shown. They appear
    // together once it is lifted.
    FrontUiManager::GetInstance()->questProgress->SetShowLock(true);
    tell({{1, QuestState::Finish}});
    // Mission 1 is reported as finished a second time and must not count again, and 3 is not
    // finished. That leaves 1 and 2, and the label reads "+1" because it counts those beyond the
    // first.
    tell({{1, QuestState::Finish}, {2, QuestState::Finish}, {3, QuestState::Playing}});
    engine.Frames(10);
    EXPECT_FALSE(IsOn(notice));
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    engine.Frames(10);
    EXPECT_TRUE(IsOn(notice));
    EXPECT_EQ(TextOf("FrontUiManager/questProgress/line/ground/countLabel"), "+1");
    engine.Frames(200);
    EXPECT_FALSE(IsOn(notice));
}

TEST_F(OverlayPopupsTest, WhoLacksGoldIsLedToTheStore) {
    Lobby lobby;
    // An amount of 0 is met even by a player who owns nothing. An amount of 100 is not, and that
    // call also opens the message whose button asks the lobby for gold.
    EXPECT_TRUE(Supply::HasProperty(PropertyType::Gold, 0));
    EXPECT_FALSE(Supply::HasProperty(PropertyType::Gold, 100));
    Click("PopupMessage/okButton");
    EXPECT_THAT(lobby.Calls, ElementsAre("supply Gold"));
    EXPECT_FALSE(Supply::HasProperty(PropertyType::PvpCoin, 100));  // sold nowhere
    // Gives a message for the coins time to appear, so that its absence means something.
    engine.Frames(30);
    EXPECT_FALSE(IsOn("PopupMessage"));
}

}  // namespace
