/*
 * Compares a Rewards packet with what the player already holds and checks the lines shown for the
 * difference. The packet states new totals, not increments: GetRewardList subtracts the held
 * amounts, and SetReward then writes the totals into the player. So the list has to be taken
 * before SetReward, because afterwards the difference is gone. Gains that came by mail or from the
 * clan wait in the player and join the next list that is made from a packet. The fixture holds a
 * packet to fill and turns the lines into short strings, which keeps the expectations readable.
 */
#include "PlayerFixture.h"
#include "client/rules/InterfaceMarks.h"
#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/Rewards.h"
#include "net/packets/ClanPackets.h"

namespace vyr {
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class RewardTakingTest : public PlayerFixture {
  protected:
    RewardTakingTest()
        : PlayerFixture(
              {{"playertitleitem",
                "<PlayerTitleItem ClassId='5' Type='Outline' Expire='Permanent'/>"
                "<PlayerTitleItem ClassId='6' Type='ChatBox' Expire='RealTimeSeason'/>"},
               {"coach", "<Coach ClassId='1' Type='Normal' GroupId='1' School='1' IsUsable='True'/>"},
               {"playerexpreward",
                "<PlayerExpReward><StepReward/><StepStamina Level='1' MaxStamina='50'/>"
                "<StepStamina Level='2' MaxStamina='60'/></PlayerExpReward>"}}) {
        // The packet starts with the player's own experience, so no PlayerValue line gets into a
        // list unless a test changes the experience or adds some for the clan.
        rewards.SetPlayer(player->TotalExp, Now);
        player->Property->StaminaDate = Now;
    }

    // "Property 1 0 x50", with a "+" when it came by mail.
    static std::vector<std::string> Show(const std::vector<RewardGoodShowData>& lines) {
        std::vector<std::string> out;
        for (const auto& [good, isMail] : lines) {
            out.push_back(EnumName(good.Type) + " " + std::to_string(good.TypeValue) + " " +
                          std::to_string(good.TypeValue2) + " x" + std::to_string(good.Count) +
                          (isMail ? " +" : ""));
        }
        return out;
    }
    // Making the list adds no goods to the player; that takes SetReward. Inside the fixture this
    // name hides the type vyr::Gains, which therefore needs its namespace when a test uses it.
    std::vector<std::string> Gains() { return Show(player->GetRewardList(&rewards)); }
    void SetProperty(PropertyType type, int32_t count) { rewards.SetProperty(type, count); }

    Rewards rewards;
};

}  // namespace

// Covers the kinds of goods in one packet. Some amounts equal what is held, some exceed it, and
// two stand at the most that can be held.
TEST_F(RewardTakingTest, ListsWhatIsMoreThanBefore) {
    PropertyInstance& purse = *player->Property;
    purse.SetProperty(PropertyType::Gold, 100);
    purse.SetProperty(PropertyType::SkipTicket, PropertyInstance::GetMaxProperty(PropertyType::SkipTicket));
    player->UpdateUnit(MakeUnit(1, 101, 2));
    player->UpdateMaterSkillPiece(1, 4);

    // Free and paid rubies are shown as one line, 100 + 50 = 150. Gold states 100 while 100 are
    // held, so it gets no line.
    SetProperty(PropertyType::RubyFree, 100);
    SetProperty(PropertyType::RubyPaid, 50);
    SetProperty(PropertyType::Gold, 100);
    SetProperty(PropertyType::SkipTicket, PropertyInstance::GetMaxProperty(PropertyType::SkipTicket));
    SetProperty(PropertyType::GachaTicket, 3);
    rewards.SetPieceGold(GoodType::PieceGoldUnit, UnitType::Normal, 7);
    // Unit 1 is held with 2 pieces, so a total of 5 is a gain of 3. Unit 2 is new and gives two
    // lines, one for the unit and one for its 5 pieces.
    rewards.AddGood(MakeUnit(1, 101, 5));
    rewards.AddGood(MakeUnit(2, 102, 5));
    rewards.AddGood(Make<StackItemInstance>([](auto& item) { item.Set(101, 999); }));
    rewards.AddGood(Make<EquipmentInstance>([](auto& equipment) { equipment.SetNew(10, 1, 1, 2); }));
    // The player has 4 of these pieces, so the total of 5 is shown as x1.
    rewards.SetMasterSkillPiece(1, 5);
    rewards.SetSkillPiece(11, 101, 2);

    auto ticket = std::to_string(static_cast<int32_t>(PropertyType::SkipTicket));
    auto gacha = std::to_string(static_cast<int32_t>(PropertyType::GachaTicket));
    // ElementsAre also fixes the order, which isn't the order of filling: the rubies were set
    // first but come after both tickets.
    EXPECT_THAT(Gains(),
                ElementsAre("Property " + ticket + " 0 x0",  // at the most that can be held
                            "Property " + gacha + " 0 x3", "Property 4 0 x150", "PieceGoldUnit 11 0 x7",
                            "UnitPiece 101 0 x3", "Unit 102 0 x1", "UnitPiece 102 0 x5",
                            "StackItem 101 0 x999", "Equipment 10 1 x1", "EquipmentPiece 10 1 x2",
                            "MasterSkillPiece 1 0 x1", "SkillPiece 11 101 x2"));
    EXPECT_EQ(player->UnitList.Count(), 1);  // nothing is applied yet

    player->SetReward(&rewards);
    // The same packet now equals the player, so the differences are zero and their lines vanish.
    // Only the goods at their limit stay, with x0: the skip tickets and the stack of 999.
    EXPECT_THAT(Gains(), ElementsAre("Property " + ticket + " 0 x0", "StackItem 101 0 x0"));
    EXPECT_EQ(player->Ruby(), 150);
    EXPECT_EQ(player->GetGoodCount(GoodType::SkillPiece, 11, 101), 2);
    EXPECT_EQ(player->GetUnit(1)->Piece, 5);
    // A null packet has to be accepted. There is nothing to compare here; the call just has to
    // return.
    player->SetReward(nullptr);
}

// Reaching level 2 brings stamina of its own. The packet's total includes that bonus, and it must
// not be shown as a separate gain.
TEST_F(RewardTakingTest, LeavesOutTheStaminaOfANewLevel) {
    int32_t bonus = PlayerInstance::GetBonusFreeStaminaForLevelUp(1, 2);
    for (int32_t more : {0, 10}) {
        // A fresh packet for each round drops the values of the round before, and the experience
        // has to be set again with it.
        rewards = Rewards();
        rewards.SetPlayer(150, Now);
        // The total is what the player has, plus the bonus, plus the rest. Only the rest counts: 0
        // gives no Property line at all, and 10 gives x10.
        SetProperty(PropertyType::StaminaFree, player->Stamina() + bonus + more);
        std::vector<std::string> lines = {"PlayerValue 1 0 x150"};
        if (more) lines.push_back("Property 11 0 x" + std::to_string(more));
        EXPECT_EQ(Gains(), lines) << more;
    }
}

// Gains that arrive outside a packet are kept until a list is made from a packet, and amounts of
// the same good are added together.
TEST_F(RewardTakingTest, MergesWhatCameByMailOrFromTheClan) {
    player->PlayerClan = Make<ClanInstance>([](auto& clan) { clan.ClanId = 3; });
    player->PlayerClanMemberMine = Make<ClanMemberInstance>([](auto& member) { member.WeekExp = 10; });
    // The clan id matches the player's clan. The member's week goes from 10 to 15, which becomes
    // the line with x5; the 500 is the week of the whole clan and gets no line.
    ResponseClanChangeExp exp;
    exp.ClanId = 3;
    exp.WeekExp = 15;
    exp.ClanWeekExp = 500;
    player->SetClanChangeExp(exp);
    ResponseClanChangeProperty gold;
    gold.ClanPropertyType = ClanPropertyType::ClanGold;
    gold.AddCount = 20;
    player->AddClanChangeProperty(gold);
    // Two changes of 20 add up to one line of 40; the second doesn't replace the first.
    player->AddClanChangeProperty(gold);  // before the first was shown
    player->AddMailReward(Make<MailInstance>([](auto& mail) {
        mail.RewardType = GoodType::Property;
        mail.RewardValue = static_cast<int32_t>(PropertyType::Gold);
        mail.Count = 100;
    }));
    EXPECT_THAT(player->GetRewardList(nullptr), IsEmpty());  // and keeps all of it

    // The packet's 50 gold and the 100 from the mail make one line of 150. It bears the mail sign
    // although only a part came by mail.
    SetProperty(PropertyType::Gold, 50);
    EXPECT_THAT(Gains(), ElementsAre("PlayerValue 21 0 x5", "ClanProperty 1 0 x40", "Property 1 0 x150 +"));
    player->SetReward(&rewards);
    EXPECT_EQ(player->PlayerClan->WeekExp, 500);
    EXPECT_EQ(player->PlayerClanMemberMine->WeekExp, 15);
    // The waiting gains are used up by now, so they aren't shown a second time.
    EXPECT_THAT(Gains(), IsEmpty());
}

// GetRewardListWithSet applies each packet before it compares the next. The first gives the unit
// and 3 pieces; the second, with a total of 5, gives only 5 - 3 = 2 pieces and no new unit.
TEST_F(RewardTakingTest, ShowsEachOfSeveralRewardsAgainstTheOneBefore) {
    List<std::shared_ptr<Rewards>> all;
    for (int32_t piece : {3, 5}) {
        auto one = std::make_shared<Rewards>();
        one->SetPlayer(0, Now);
        one->AddGood(MakeUnit(1, 101, piece));
        all.push_back(one);
    }
    EXPECT_THAT(Show(player->GetRewardListWithSet(all)),
                ElementsAre("Unit 101 0 x1", "UnitPiece 101 0 x3", "UnitPiece 101 0 x2"));
}

// GetGains tells the growth by unit id: 140 - 100 = 40 experience for unit 1. Unit 2, which the
// player didn't have, gets no entry for experience.
TEST_F(RewardTakingTest, TellsTheGainsOfEachUnit) {
    auto before = MakeUnit(1, 101), after = MakeUnit(1, 101);
    before->TotalExp = 100;
    after->TotalExp = 140;
    after->FanTotal = 9;
    player->UpdateUnit(before);
    rewards.AddGood(after);
    rewards.AddGood(MakeUnit(2, 102));
    vyr::Gains gains = player->GetGains(&rewards);
    EXPECT_THAT(gains.UnitExp.Keys(), ElementsAre(1));
    EXPECT_EQ(gains.UnitExp.At(1u), 40);
    EXPECT_EQ(gains.UnitFanTotal.At(1u), 9u);
    EXPECT_TRUE(gains.CoachExp.empty());
}

// A title item counts as new if it isn't held or if the held one has expired. Applying it also
// puts its class id into a stored list of new items, one list for each type.
TEST_F(RewardTakingTest, TitleItemsAreNewOnceAndAgainWhenTheyHaveExpired) {
    auto item = [](int32_t classId, DateTime end) {
        return Make<PlayerTitleItemInstance>([&](auto& one) {
            one.ClassId = classId;
            one.ExpireDate = end;
        });
    };
    rewards.AddGood(item(5, DateTime(2100, 1, 1)));
    rewards.AddGood(item(6, Now.AddDays(1)));
    EXPECT_THAT(Gains(), ElementsAre("PlayerTitleItem 5 0 x1", "PlayerTitleItem 6 0 x1"));
    player->SetReward(&rewards);
    EXPECT_EQ(host.Settings.At(PlayerPrefKey::PlayerTitleItemOutline), "[5]");
    EXPECT_EQ(host.Settings.At(PlayerPrefKey::PlayerTitleItemChatBox), "[6]");
    EXPECT_THAT(Gains(), IsEmpty());

    player->PlayerTitle = std::make_shared<PlayerTitleInstance>();
    // The player wears the very item from the list, so the test can see whether a renewal reaches
    // what is worn.
    player->PlayerTitle->ChatBox = player->PlayerTitleItemList.At(6);
    // Two days on, item 6 is past its end of one day, while item 5 lasts until 2100.
    InfoManager::SetNow(Now.AddDays(2));
    EXPECT_FALSE(player->IsUseAbleTitleChatBox());
    rewards.GoodList.Clear();
    rewards.AddGood(item(5, DateTime(2100, 1, 1)));
    rewards.AddGood(item(6, Now.AddDays(9)));
    EXPECT_THAT(Gains(), ElementsAre("PlayerTitleItem 6 0 x1"));
    // Takes away the mark of item 5. It is in the next packet as well, but as it is still valid it
    // must not be marked again, so its list stays empty.
    InterfaceMarks::RemoveNewTitleItemOutline(5);
    player->SetReward(&rewards);
    EXPECT_TRUE(player->IsUseAbleTitleChatBox());  // it is worn on
    EXPECT_EQ(host.Settings.At(PlayerPrefKey::PlayerTitleItemOutline), "[]");
    // Item 6 was marked by both packets and still stands in the list once.
    EXPECT_EQ(host.Settings.At(PlayerPrefKey::PlayerTitleItemChatBox), "[6]");
}

// Event 1 is known with 5 gold, so a total of 8 gives x3. The player doesn't have event 2, so its
// gold is neither listed nor applied.
TEST_F(RewardTakingTest, GoldOfAnEventNeedsTheEvent) {
    auto gold = [](uint32_t schedule, int32_t count) {
        return Make<ActEventInstance>([&](auto& event) {
            event.ActEventScheduleId = schedule;
            event.ActEventGold = count;
        });
    };
    player->AddActEventList(gold(1, 5));
    rewards.AddGood(gold(1, 8));
    rewards.AddGood(gold(2, 8));
    EXPECT_THAT(Gains(), ElementsAre("ActEventGold 1 0 x3"));
    player->SetReward(&rewards);
    EXPECT_EQ(player->GetGoodCount(GoodType::ActEventGold, 1, 0), 8);
    EXPECT_EQ(player->GetGoodCount(GoodType::ActEventGold, 2, 0), 0);
}

}  // namespace vyr
