// A signed-in player in a small world, and a host that notes what the player's state asks of it.
//
//   class MailboxTest : public PlayerFixture {};
//   TEST_F(MailboxTest, …) { player->AddMail(…); EXPECT_THAT(host.Calls, ElementsAre("toast: …")); }
#pragma once
#include <gmock/gmock.h>

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/CoachInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/Records.h"
#include "data/records/UnitInstance.h"
#include "tables/LoadTables.h"

namespace vyr {

// Keeps what it is asked to show or do in Calls, in order. Help pages and the server time end at
// once, inside the call, while a popup stays open: its Ok and Cancel are stored for the test to
// run.
class NotingHost : public ClientHost {
  public:
    void ShowToast(const std::string& text) override { Calls.push_back("toast: " + text); }
    void ShowCommonPopup(const std::string&, const std::string& text, Action ok, Action cancel,
                         int32_t) override {
        Calls.push_back("popup: " + text);
        Ok = std::move(ok);
        Cancel = std::move(cancel);
    }
    void ShowHelpPopup(HelpType type, int32_t id, Action close) override {
        Calls.push_back("help: " + EnumName(type) + " " + std::to_string(id));
        close();
    }
    void ChangeLobbyScene(SceneType scene, ISceneArg) override {
        Calls.push_back("change: " + EnumName(scene));
    }
    // Keeps the argument for the test to look at and drops the action, which therefore never runs.
    void AddLobbyScene(SceneType scene, ISceneArg arg, Action) override {
        Calls.push_back("add: " + EnumName(scene));
        SceneArg = std::move(arg);
    }
    void RefreshServerTime(Action end) override {
        Calls.push_back("server time");
        end();
    }
    void RestartGame() override { Calls.push_back("restart"); }
    // A missing setting reads as empty text, so it can't be told from one that was stored empty;
    // Settings shows the difference.
    std::string LoadSetting(PlayerPrefKey key) const override {
        const std::string* text = Settings.Find(key);
        return text ? *text : "";
    }
    void SaveSetting(PlayerPrefKey key, const std::string& text) override { Settings.Set(key, text); }
    void DeleteSetting(PlayerPrefKey key) override { Settings.Remove(key); }

    std::vector<std::string> Calls;
    Action Ok, Cancel;  // of the last popup
    ISceneArg SceneArg;
    Dict<PlayerPrefKey, std::string> Settings;
};

// Can stand without a test class, so a test may build one with its own documents, or a fixture may
// take it as a second base beside another test class.
class PlayerWorld {
  public:
    // Documents in place of the small world's own: see LoadTables.
    explicit PlayerWorld(const std::map<std::string, std::string>& documents = {})
        : tables({"constant",
                  "exptable",
                  "unit",
                  "unitskill",
                  "skill",
                  "coach",
                  "school",
                  "levelstat",
                  "stackitem",
                  "stage",
                  "act",
                  "quest",
                  "clanbuff",
                  "fancoin",
                  "myroom",
                  "equipment",
                  "playertitleitem",
                  "playerexpreward",
                  "statbalance",
                  "relation",
                  "schoolcollection",
                  "stageclearstar",
                  "skilllevelup",
                  "skillgoodtarget",
                  "recipe",
                  "unitgrowprice",
                  "piecegold",
                  "vyrtvunit"},
                 documents) {
        InitRecords();
        InfoManager::SetNow(Now);
        PlayerInstance record;
        record.Id = 7;
        // The day counts as already reset, so no test starts with one due.
        record.ResetDate = Now;
        player = std::make_unique<ClientPlayerInstance>(record);
        player->SetTotalExp(0);
        // The rules that take no player, such as PotionPlans, work on this one. It is a plain
        // pointer: the world keeps owning the player, and a world made later puts its own in
        // place.
        SetMyPlayer(player.get());
    }

    // The unit is not the player's yet: a test that needs it in the list hands it to UpdateUnit.
    std::shared_ptr<UnitInstance> MakeUnit(uint64_t id, int32_t classId, int32_t piece = 0) const {
        auto unit = std::make_shared<UnitInstance>();
        unit->Set(id, classId);
        unit->SetBorned(true);
        unit->Piece = piece;
        return unit;
    }
    template <class T, class F>
    static std::shared_ptr<T> Make(F fill) {
        auto record = std::make_shared<T>();
        fill(*record);
        return record;
    }

    // Stays the same when a test moves the clock with SetNow, so times in a test are counted from
    // the start.
    const DateTime Now{2024, 3, 5, 12};
    LoadTables tables;
    NotingHost host;
    // Declared last, so destroyed first, while the host and the tables still exist.
    std::unique_ptr<ClientPlayerInstance> player;
};

class PlayerFixture : public ::testing::Test, public PlayerWorld {
  protected:
    using PlayerWorld::PlayerWorld;
};

}  // namespace vyr
