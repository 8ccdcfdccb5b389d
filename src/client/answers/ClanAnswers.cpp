// The clan, its members, buffs and quests.
#include "client/ClientPlayerInstance.h"
#include "client/answers/Answers.h"
#include "data/records/ClanInstances.h"
#include "data/records/QuestInstance.h"
#include "net/packets/ClanPackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;
using BuffType = ClanBuffInfo::ClanBuffType;

// For answers in which a missing clan means no news: the player keeps the one he has. SetMember
// does the same for his membership.
void SetClan(Player& player, const std::shared_ptr<ClanInstance>& clan) {
    if (clan) player.SetPlayerClan(clan);
}
void SetMember(Player& player, const std::shared_ptr<ClanMemberInstance>& member) {
    if (member) player.SetPlayerClanMemberMine(member);
}
// The kind comes from the order, as the caller passes it on; whatever is not ClanBuff goes to the
// member's own buffs. SetSlot chooses in the same way.
void SetBuff(Player& player, BuffType type, const std::shared_ptr<ClanBuffInstance>& buff) {
    if (!buff) return;
    type == BuffType::ClanBuff ? player.UpdateClanBuff(buff) : player.UpdateClanMemberBuff(buff);
}
void SetSlot(Player& player, BuffType type, const std::shared_ptr<ClanBuffSlotInstance>& slot) {
    if (!slot) return;
    type == BuffType::ClanBuff ? player.UpdateClanBuffSlot(slot) : player.UpdateClanMemberBuffSlot(slot);
}

void AddMembership(Answers& all) {
    all.On([](const ResponseClanCreate& answer, Player& player) {
        SetClan(player, answer.Clan);
        SetMember(player, answer.ClanMember);
    });
    all.On([](const ResponseClanJoin& answer, Player& player) {
        SetClan(player, answer.Clan);
        SetMember(player, answer.ClanMember);
    });
    // Without a clan the player has none any more.
    all.On([](const ResponseClanGetMine& answer, Player& player) {
        // Set directly, since SetClan would skip a null and leave the former clan standing.
        player.SetPlayerClan(answer.Clan);
        player.SetPlayerClanMemberMine(answer.ClanMember);
    });
    all.On([](const ResponseClanLeft&, Player& player) {
        player.SetPlayerClan(nullptr);
        player.SetPlayerClanMemberMine(nullptr);
    });
    // The answer is not read: only the order tells who was kicked, so without an order the list
    // stays as it is.
    all.On([](const RequestClanKick& order, const ResponseClanKick&, Player& player) {
        player.ClanMemberList.Remove(order.TargetPlayerId);
    });
    all.On([](const RequestClanAcceptInviteRequest& order, const ResponseClanAcceptInviteRequest& answer,
              Player& player) {
        // The invitation goes in any case, even when the answer brings no clan. Denying it removes
        // it in the same way, by the InviteSeq of the order.
        player.RemoveClanInviteInstance(order.InviteSeq);
        SetClan(player, answer.Clan);
    });
    all.On([](const RequestClanDenyInviteRequest& order, const ResponseClanDenyInviteRequest&,
              Player& player) { player.RemoveClanInviteInstance(order.InviteSeq); });
    all.On([](const ResponseClanLevelUp& answer, Player& player) { SetClan(player, answer.Clan); });
    all.On([](const ResponseClanTakeWeekReward& answer, Player& player) {
        SetMember(player, answer.ClanMember);
    });
    all.Push([](const ResponseClanChangeExp& push, Player& player) { player.SetClanChangeExp(push); });
    all.Push([](const ResponseClanChangeProperty& push, Player& player) {
        // The change is recorded even if the push has no clan with it; the clan is replaced only
        // when one came.
        player.AddClanChangeProperty(push);
        SetClan(player, push.Clan);
    });
}

void AddBuffs(Answers& all) {
    all.On([](const RequestClanBuffGetMine& order, const ResponseClanBuffGetMine& answer, Player& player) {
        // Either help may be missing, and then the one known before stays.
        if (answer.MyHelp) player.UpdateMyHelp(answer.MyHelp);
        if (answer.ClanHelp) player.UpdateClanHelp(answer.ClanHelp);
        // Only slots of the asked kind are cleared, so the other kind keeps its own. If slots 1
        // and 2 were known and the answer has only 2, slot 1 is gone. Buffs are not cleared here:
        // one that the answer leaves out is not touched.
        order.ClanBuffType == BuffType::ClanBuff ? player.ClearClanBuffSlotList()
                                                 : player.ClearClanMemberBuffSlotList();
        for (const auto& buff : answer.BuffList) SetBuff(player, order.ClanBuffType, buff);
        for (const auto& slot : answer.BuffSlots) SetSlot(player, order.ClanBuffType, slot);
        // Runs once, after all buffs and slots are in, and not for each record.
        player.RefreshClanBuffs();
    });
    all.On([](const RequestClanBuffLevelUpStart& order, const ResponseClanBuffLevelUpStart& answer,
              Player& player) {
        SetBuff(player, order.ClanBuffType, answer.ClanBuff);
        // The clan is set before the refresh, so that the refresh runs with both new records in
        // place.
        SetClan(player, answer.Clan);
        player.RefreshClanBuffs();
    });
    all.On([](const RequestClanBuffLevelUpFinish& order, const ResponseClanBuffLevelUpFinish& answer,
              Player& player) {
        SetBuff(player, order.ClanBuffType, answer.ClanBuff);
        player.RefreshClanBuffs();
    });
    all.On(
        [](const RequestClanBuffBuyOneDay& order, const ResponseClanBuffBuyOneDay& answer, Player& player) {
            // A bought day changes the slot, not the buff, so there is no SetBuff here.
            SetSlot(player, order.ClanBuffType, answer.Slot);
            SetClan(player, answer.Clan);
            player.RefreshClanBuffs();
        });
    all.On([](const ResponseClanBuffManageLevelUp& answer, Player& player) { SetClan(player, answer.Clan); });
    all.On([](const ResponseClanMemberBuffManageLevelUp& answer, Player& player) {
        SetMember(player, answer.ClanMember);
    });
    all.On([](const ResponseClanRequestHelp& answer, Player& player) {
        player.UpdateMyHelp(answer.Help);
        player.UpdateClanHelp(answer.ClanHelp);
    });
    // The other one's request for help is the screen's matter.
    all.On([](const ResponseClanHelpBuff& answer, Player& player) {
        // Helping another changes the helper's own membership, which may be missing in the answer
        // and is then kept.
        SetMember(player, answer.MyMember);
        player.UpdateClanHelp(answer.ClanHelp);
    });
}

}  // namespace

// Runs once, when Answers builds its table. The two groups above hold the lines for membership and
// for buffs; the quests of the clan come unasked and are added here.
void AddClanAnswers(Answers& all) {
    AddMembership(all);
    AddBuffs(all);
    all.Push([](const ResponseClanGetQuestList& push, Player& player) {
        // The quests come in pages, so the end mark is passed on with each. A null list is skipped
        // whole, together with its mark.
        if (!push.QuestList.IsNull()) player.TakeClanQuests(push.QuestList, push.IsEndPage);
    });
}

}  // namespace vyr
