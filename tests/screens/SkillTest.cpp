// The skills of a player's unit, by touches, against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/SkillRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/character/skill/LobbySkillIcon.h"
#include "lobby/character/skill/PopupCharmList.h"
#include "lobby/character/skill/PopupCustomSkill.h"
#include "lobby/character/skill/SkillGainText.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Both prefixes end with a slash, so the name of an object can be added directly.
const std::string Screen = "LobbySkillManager/rootObj/stageObj/";
const std::string Select = Screen + "scrollView/iconSelect/bodyObj/";

// Works on one unit, whose id the test sets before Open. The helpers touch the cards on the screen
// and compare them with the unit that the server keeps, so a test fails when the client shows
// something that was never stored.
class SkillScreens : public GameTest {
  protected:
    SkillScreens() : GameTest(EngineOptions()) { GoToLobby(); }

    // Asks GameManager each time and keeps no reference, so it also fits after StartProgram within
    // a test.
    static ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
    std::shared_ptr<PlayerAccount> Account() {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    }
    // Needs id to be set: with 0 there is no unit to find.
    std::shared_ptr<UnitInstance> OnServer() { return Account()->Units.At(id); }

    // With something to learn, to raise and to buy.
    void ChooseUnit() {
        using enum UnitSkillInfo::UnitSkillType;
        // Doesn't stop at the first match, so the last fitting unit is taken. It must be born,
        // have something in its automatic plan, and have a skill to open among both the normal and
        // the wild ones.
        for (const auto& [unitId, unit] : Player().UnitList) {
            if (!unit->IsBorned() || Player().GetSkillLevelUpAutoDict(unitId).Count() == 0) continue;
            auto canOpen = [&](UnitSkillInfo::UnitSkillType type) {
                return std::ranges::any_of(SkillRules::GetUnitSkillList(*unit->Info, type), [&](auto* skill) {
                    // Only a skill that is its own origin counts, not one that stems from another.
                    return skill->OriginSkillClassId == skill->SkillClassId &&
                           SkillRules::IsCanSkillOpen(*unit, skill->SkillClassId);
                });
            };
            if (canOpen(Normal) && canOpen(Wild)) id = unitId;
        }
        // 0 means that no unit fits. The ASSERT leaves only this method, so the test itself runs
        // on, already marked as failed.
        ASSERT_NE(id, 0u);
    }
    void Open() {
        // The scene wants the class of the unit, while the rest of the fixture works with the
        // unit's own id.
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySkill,
                                                   SceneLobbySkillArg{Player().GetUnit(id)->ClassId()});
        Until([] { return IsCurrent(SceneType::LobbySkill); });
        Frames(300);
        // The help may or may not come up by itself. If it does, it has to be closed before the
        // cards are touched.
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(300);
    }
    // Nothing waits for the server or for a show.
    void Settle() {
        // Gives the touch some frames to lock the screen. Without them the wait below could find
        // it still unlocked and end before anything has begun.
        Frames(10);
        Until([] { return !FrontUiManager::IsScreenLocked(); }, QuietFrame);
        Frames(200);
    }
    template <class F>
    LobbySkillIcon& Find(const std::string& place, F fits) {
        // Cards without a skill are passed over, so fits may use UnitSkill() freely. The first
        // match wins, and having none throws, so the returned reference is always to a real card.
        for (LobbySkillIcon* icon : Scenes::FindObject(place)->GetComponentsInChildren<LobbySkillIcon>()) {
            if (icon->UnitSkill() && fits(*icon)) return *icon;
        }
        throw KeyError("no such skill");
    }
    void Touch(const LobbySkillIcon& icon) {
        // A card may lie outside the visible part of the list. It is brought into view and given
        // time to come to rest before the tap.
        ScrollTo(*icon.Icon()->collider);
        Frames(100);
        Tap(*icon.Icon()->collider);
        Settle();
    }
    // Every card on the screen tells the level that the server keeps.
    void ExpectSameAsServer() {
        auto unit = OnServer();
        EXPECT_EQ(Player().Gold(), Account()->Player->Property->GetProperty(PropertyType::Gold));
        EXPECT_EQ(Player().GetUnit(id)->WildSkill, unit->WildSkill);
        for (LobbySkillIcon* icon :
             Scenes::FindObject(Screen + "scrollView")->GetComponentsInChildren<LobbySkillIcon>()) {
            if (!icon->UnitSkill()) continue;
            int32_t skill = icon->UnitSkill()->SkillClassId, level = unit->GetSkillLevel(skill);
            // An unlearned skill has level 0 and shows no level at all, so its text isn't
            // compared.
            EXPECT_EQ(icon->Icon()->levelNumObj->IsActive(), level > 0) << skill;
            if (level == 0) continue;
            // A skill at level 3 that can still rise reads "Lv.3", while one that can't reads
            // "MAX" whatever its number is.
            bool canRise = unit->CanSkillUp(skill);
            EXPECT_EQ(icon->Icon()->levelNumLabel->GetText(), canRise ? "Lv." + std::to_string(level) : "MAX")
                << skill;
        }
    }

    uint64_t id = 0;
};

// Each step builds on the one before: what is learned, raised and bought here is still there after
// the restart, and the reset at the end takes it back. So the order of the parts matters.
TEST_F(SkillScreens, AUnitLearnsRaisesAndForgetsWhatTheServerSays) {
    ChooseUnit();
    Open();
    ExpectSameAsServer();

    // The card offers the very skill that it shows, so a single touch on it learns that skill,
    // without a question.
    LobbySkillIcon& learnable = Find(Screen + "scrollView", [](const LobbySkillIcon& icon) {
        return icon.Learnable() == icon.UnitSkill();
    });
    int32_t learned = learnable.UnitSkill()->SkillClassId;
    EXPECT_EQ(OnServer()->GetSkillLevel(learned), 0);
    Touch(learnable);
    EXPECT_EQ(OnServer()->GetSkillLevel(learned), 1);
    ExpectSameAsServer();

    // By hand, with a show that a touch skips.
    const UnitInstance& unit = *Player().GetUnit(id);
    // Needs a card that has nothing to learn but whose skill can be raised, as touching a
    // learnable one would learn it instead.
    LobbySkillIcon& rising = Find(Screen + "scrollView", [&](const LobbySkillIcon& icon) {
        const auto& skill = *icon.UnitSkill();
        return !icon.Learnable() &&
               SkillRules::IsCanSkillLevelUp(unit, skill.SkillClassId, skill.OriginSkillClassId, false);
    });
    // The level is copied before the touch, because unit refers to the client's live unit and
    // changes with the raise.
    int32_t raised = rising.UnitSkill()->SkillClassId, level = unit.GetSkillLevel(raised);
    Touch(rising);
    Tap(Select + "levelUpBtn");
    Frames(300);
    Tap("PopupSkillLevelUp/levelUpButton");
    // Waits for both the stored level and the show, since the taps that follow need the show to be
    // open.
    Until(
        [&] { return OnServer()->GetSkillLevel(raised) == level + 1 && IsShown("PopupSkillLevelUpEffect"); });
    Frames(10);
    // The taps are the lock, then closeArea, then the lock again. Settle waits in between until
    // the screen is unlocked, so closeArea isn't covered by the lock.
    for (int i = 0; i < 2; i++) {  // it leads to the end, and then closes it
        Tap("FrontUiManager/screenLock");
        Settle();
        if (i == 0) Tap("PopupSkillLevelUpEffect/closeArea");
    }
    Until([] { return !IsShown("PopupSkillLevelUpEffect"); }, QuietFrame);
    Tap("PopupSkillLevelUp/closeButton");
    Frames(300);
    ExpectSameAsServer();

    // Taken before the tap, because afterwards the same call would plan from the raised levels. It
    // maps each skill to the level that it should reach.
    auto plan = Player().GetSkillLevelUpAutoDict(id);
    Tap(Screen + "levelUpAutoButton");
    Frames(300);
    Tap("PopupUnitSkillLevelUpAutoConfirm/levelUpButton");
    // The first entry only signals that the answer has come. All entries are compared after that.
    Until([&] { return OnServer()->GetSkillLevel(plan.begin()->first) == plan.begin()->second; });
    Settle();
    for (const auto& [skill, next] : plan) EXPECT_EQ(OnServer()->GetSkillLevel(skill), next) << skill;
    ExpectSameAsServer();

    // A free skill costs rubies: only after a question.
    int32_t rubies = Account()->Player->Property->GetProperty(PropertyType::Ruby);
    Tap(Screen + "wildSkillObj/wildSkillChangeButton");
    Frames(300);
    LobbySkillIcon& wild =
        Find("PopupWildSkillList", [](const LobbySkillIcon& icon) { return icon.Learnable(); });
    Touch(wild);
    Frames(300);
    EXPECT_EQ(OnServer()->GetSkillLevel(wild.UnitSkill()->SkillClassId), 0);
    Tap("PopupWildSkillBuyConfirm/buyButton");
    Until([&] { return OnServer()->GetSkillLevel(wild.UnitSkill()->SkillClassId) == 1; });
    Settle();
    EXPECT_EQ(Account()->Player->Property->GetProperty(PropertyType::Ruby),
              rubies - wild.UnitSkill()->PriceCount);
    // Buying brings the skill to level 1 but doesn't put it on. That is a step of its own with its
    // own question, and the server keeps it in WildSkill.
    Tap("PopupWildSkillList/scrollView/skillGrid/skillPattern0/equipButton");
    Frames(300);
    Tap("PopupWildSkillEquipConfirm/equipButton");
    Until([&] { return OnServer()->WildSkill == wild.UnitSkill()->SkillClassId; });
    Settle();
    // The reference wild belongs to a card in this popup, so the popup is closed only after its
    // last use.
    Tap("PopupWildSkillList/closeButton");
    Frames(300);
    ExpectSameAsServer();

    // After a new start the client has only what it loads from the server, so the comparison shows
    // that the changes were really kept.
    StartProgram();
    GoToLobby();
    Open();
    ExpectSameAsServer();

    int32_t gold = Player().Gold(), refund = 0;
    int32_t ticket = 202;
    // Returns the pieces that come back and writes the gold into refund. Both are worked out
    // before the reset, while the levels are still raised.
    auto pieces = Player().GetUnit(id)->GetUnitSkillResetReward(ticket, refund);
    EXPECT_GT(pieces.Count(), 0);
    Tap(Screen + "skillResetButton");
    Frames(300);
    Tap("PopupSkillReset/resetButton");
    Until([] { return IsShown("PopupReward/okButton"); });
    Frames(300);
    Tap("PopupReward/okButton");
    Settle();
    EXPECT_EQ(Player().Gold(), gold + refund);
    EXPECT_EQ(OnServer()->GetSkillCountOverLevel(2), 0);
    ExpectSameAsServer();
}

TEST_F(SkillScreens, AHeldButtonStepsThroughTheLevels) {
    ChooseUnit();
    Open();
    const UnitInfo* unit = Player().GetUnit(id)->Info;
    const auto* skill =
        InfoManager::UnitSkillInfo().GetSkills(unit->ClassId, SkillInfo::SkillType::Receive)[0];
    PopupManager::Show<PopupCustomSkill>({.unit = unit, .skill = skill});
    Frames(300);
    const std::string level = "PopupCustomSkill/levelUpBtnObj/levelChooser/";
    EXPECT_EQ(TextOf(level + "countLabel"), "1 / 10");
    // The three steps lead from 1 over 2 and 3 to 4.
    Hold(level + "countButtons2", 1.6f);  // at once, after 1 s, and after half a second more
    Frames(100);
    EXPECT_EQ(TextOf(level + "countLabel"), "4 / 10");
    // The buttons differ in their step: 1 goes down by one, 2 up by one, and 3 straight to the
    // highest level.
    Tap(level + "countButtons1");
    EXPECT_EQ(TextOf(level + "countLabel"), "3 / 10");
    Tap(level + "countButtons3");
    EXPECT_EQ(TextOf(level + "countLabel"), "10 / 10");
}

TEST_F(SkillScreens, ACharmOfItsGroupIsWornAndRaised) {
    // Unlike ChooseUnit this takes the first unit, since nothing about its skills matters here.
    id = Player().UnitList.begin()->first;
    Open();
    PopupManager::Show<PopupCharmList>({.unitId = id});
    Frames(300);
    const std::string list = "PopupCharmList/scrollView/";
    Tap(list + "charmGrid/charmPattern1/equipButton");
    // Charm is 0 as long as the unit wears none, so any other value means that the server has
    // stored the choice.
    Until([&] { return OnServer()->Charm > 0; });
    Settle();
    EXPECT_TRUE(IsShown(list + "charmGrid/charmPattern1/nowEquipObj"));
    // Kept because the level is asked for by the charm's number, while the worn one is reset to 0
    // further down.
    int32_t charm = OnServer()->Charm;
    Tap(list + "charmGrid/charmPattern1/iconObj/CommonCharmIcon0");
    Frames(100);
    Tap(list + "charmSelect/bodyObj/levelUpButton");
    Until([&] { return OnServer()->GetCharmLevel(charm) == 2; });
    Settle();
    Tap("PopupCharmList/unEquipButton");
    Until([&] { return OnServer()->Charm == 0; });
    Settle();
    // With no charm on there is nothing to take off, so the button itself must go.
    EXPECT_FALSE(IsShown("PopupCharmList/unEquipButton"));
}

// Numbers are paired by their place in both texts, and only a percentage that rises is marked,
// with the difference: 14% to 16% gives +2.0%, and 3.5% to 4.25% gives +0.75%. An equal or falling
// percentage and a plain number like +12 stay as they are. After a full-width percent sign the
// brackets are full-width too.
TEST(SkillGainText, MarksThePercentagesThatGrow) {
    const struct {
        const char *Now, *Next, *Marked;
    } cases[] = {
        {"Spikes hard.", "Spikes hard.", "Spikes hard."},
        {"14% chance", "16% chance", "14%[7CFFB6](+2.0%)[-] chance"},
        {"10% of 2: 3.5%.", "10% of 2: 4.25%.", "10% of 2: 3.5%[7CFFB6](+0.75%)[-]."},  // each its own
        {"+12 health", "+15 health", "+12 health"},
        {"9％の確率", "10％の確率", "9％[7CFFB6]（+1.0％）[-]の確率"},  // it gets longer
        {"down by 20%", "down by 15%", "down by 20%"},
        {"", "", ""}};
    for (const auto& one : cases) EXPECT_EQ(MarkGains(one.Now, one.Next), one.Marked);
}

}  // namespace
}  // namespace vyr
