// The account itself, its mail and titles, and the lists that come at the login.
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/answers/Answers.h"
#include "data/load/InfoManager.h"
#include "data/load/OverrideInfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/GachaInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/OverrideConstInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrPassInstance.h"
#include "net/OnceRequestManager.h"
#include "net/packets/InfoOverridePackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PlayerTitlePackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/VyrPassPackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;

// Applies to the player what the server says about the account, titles, goods, the pass and the
// mail, and fills the lists at the login. AddPlayerAnswers registers three groups of handlers and
// then AddLoginLists, which hands each record on by its type. Some answers only confirm, and there
// the new value is taken from the request. Overridden constants and unit infos arrive here too,
// and what depends on the infos is refreshed right after.
constexpr uint8_t TutorialEnd = 100;

// Registers the changes of single values of the account. Name, reward level and title come from
// the answer, while the leader unit and the refusal of invitations come from the request, as their
// answers are not read.
void AddAccount(Answers& all) {
    all.Push([](const ResponsePlayerSetTutorial& push, Player& player) {
        // Told to the host whenever the final step comes, and before the player's own value is
        // raised.
        if (push.Tutorial == TutorialEnd) ClientHost::Get().NoteTutorialEnd();
        // The progress can only grow: with 100 held, a push of 40 leaves 100.
        player.Tutorial = std::max(player.Tutorial, push.Tutorial);
    });
    all.On([](const ResponsePlayerNameChange& answer, Player& player) {
        player.Name = answer.ChangeName;
        player.SetNameChangeCount(answer.ChangeNameCount);
    });
    all.On([](const ResponsePlayerTakeLevelReward& answer, Player& player) {
        player.RewardLevel = answer.RewardLevel;
    });
    all.On([](const RequestPlayerSetLeaderUnit& order, const ResponsePlayerSetLeaderUnit&, Player& player) {
        // Written only once the answer is there, so a request still on its way does not change the
        // leader.
        player.LeaderUnitClassId = order.LeaderUnitClassId;
        PlayerNews::Note(PlayerPart::Titles);
    });
    all.On([](const RequestPlayerDenyInviteChange& order, const ResponsePlayerDenyInviteChange&,
              Player& player) { player.DenyInvite = order.DenyInvite; });
    all.On([](const ResponsePlayerTitleChange& answer, Player& player) {
        // An answer without a title keeps the worn one.
        if (answer.PlayerTitle) player.PlayerTitle = answer.PlayerTitle;
    });
    all.On([](const ResponsePlayerTitleItemChange& answer, Player& player) {
        if (answer.PlayerTitle) player.PlayerTitle = answer.PlayerTitle;
    });

    all.Push([](const ResponseSystemContentOpen& push, Player& player) {
        if (push.ContentsOpen) player.SetContentOpen(push.ContentsOpen);
    });
    all.Push([](const ResponseInfoOverrideConst& push, Player& player) {
        for (const auto& change : push.OverrideConsts) player.RefreshOverrideConst(change);
    });
    all.Push([](const ResponseInfoOverrideInfoUnits& push, Player& player) {
        OverrideInfoManager::SetOverrideInfos(push.OverrideInfos);
        // Has to follow the line above, as a refresh before it could only work with the former
        // infos.
        player.RefreshSchoolCollectionStat();
    });
}

// Registers pieces, charms, rewards and the pass. Their pushes carry the state to be held, not the
// change, so a handler that wants the gain has to work it out itself.
void AddGoods(Answers& all) {
    all.Push([](const ResponsePlayerGetSkillPiece& push, Player& player) {
        // The count is stored as the new amount and not added to the old one: 3 sent where 5 were
        // held leaves 3. Skills that the push does not name keep theirs.
        for (const auto& [skill, count] : push.SkillPieces) player.SkillPieceList.Set(skill, count);
    });
    all.Push([](const ResponsePlayerGetMasterSkillPiece& push, Player& player) {
        for (const auto& [rarity, count] : push.MasterSkillPieces)
            player.UpdateMaterSkillPiece(rarity, count);
    });
    all.Push([](const ResponsePlayerGetCharm& push, Player& player) {
        for (const auto& charm : push.CharmList) player.AddCharm(charm);
        // The charms come in pages, and the request is reported only with the last one, after its
        // charms have been added.
        if (push.IsEndPage) OnceRequestManager::GetInstance()->ForceAddRequest(PacketType::PlayerGetCharm);
    });
    all.Push([](const ResponseRewardArray& push, Player& player) {
        for (const auto& rewards : push.RewardsList) player.AddRewardArrayList(rewards);
    });

    all.On([](const ResponseVyrPassGetMyInfo& answer, Player& player) { player.SetVyrPass(answer.VyrPass); });
    all.Push([](const ResponseVyrPassChangePoint& push, Player& player) {
        // The gain below is measured against the held pass, so without one there is nothing to
        // count from.
        if (!player.VyrPass) return;
        // The push has the total, so the gain is its distance from the points held so far, added
        // to what was gathered before. With 10 gathered, 250 held and 300 sent, 60 are gathered.
        // This has to run before SetPoint, after which the distance would be 0.
        player.SetAddedPassPoint(player.AddedPassPoint + push.TotalPoint - player.VyrPass->Point);
        player.VyrPass->SetPoint(push.TotalPoint);
    });
    all.Push([](const ResponseVyrPassStartNewSeason& push, Player& player) {
        // A new season is taken only when there is no pass or the held one is over by the game's
        // clock. Otherwise the push is dropped whole, and the season quests are not reset either.
        if (player.VyrPass && !player.VyrPass->IsEndSeason(InfoManager::Now())) return;
        player.SetVyrPass(push.NewVyrPass);
        // The quests of the former season stay in the list and start again from nothing for the
        // new pass.
        for (const auto& [classId, quest] : player.PassSeasonQuestList) quest->Reset();
    });
    all.On([](const ResponseVyrPassTakeReward& answer, Player& player) {
        if (answer.VyrPass) player.SetVyrPass(answer.VyrPass);
    });
    all.On([](const ResponseVyrPassTakeExSeasonGold& answer, Player& player) {
        if (answer.NewVyrPass) player.SetVyrPass(answer.NewVyrPass);
    });
}

// Registers how mails come and go. They are added by pushes, in lists or singly, and removed only
// after the server has confirmed that their reward was taken.
void AddMails(Answers& all) {
    all.Push([](const ResponseMailGetList& push, Player& player) {
        for (const auto& mail : push.MailList) player.AddMail(mail);
    });
    all.Push([](const ResponseMailNewGet& push, Player& player) {
        if (!push.Mail) return;
        player.AddMail(push.Mail);
        // A mail with a reward is entered twice, in the mailbox like every other and among the
        // mail rewards.
        if (push.IsRewardMail) player.AddMailReward(push.Mail);
    });
    all.On([](const RequestMailGetReward& order, const ResponseMailGetReward&, Player& player) {
        // The answer is not read, so the id comes from the request.
        player.RemoveMail(order.MailId);
    });
    all.On([](const ResponseMailGetRewardAll& answer, Player& player) {
        // Only the mails named by the server go; others stay, even though all were asked for.
        for (uint64_t mailId : answer.RemoveMailList) player.RemoveMail(mailId);
    });
}

// Each packet has records of one kind.
void AddLoginLists(const ResponsePlayerLoadInstanceList& page, Player& player) {
    // Every type is tried on every page, and those that the page lacks add nothing. A new type of
    // record needs a line of its own here, or it is passed over without notice.
    page.ForEach<UnitInstance>([&](const auto& unit) { player.AddUnitList(unit); });
    page.ForEach<EquipmentInstance>([&](const auto& equipment) { player.AddEquipmentList(equipment); });
    page.ForEach<DeckInstance>([&](const auto& deck) { player.AddDeckList(deck); });
    // These are the ordinary clears, in the same list that later grows with each stage won.
    page.ForEach<StageClearInstance>([&](const auto& clear) { player.AddStageClearList(clear); });
    page.ForEach<StackItemInstance>([&](const auto& item) { player.AddStackItemList(item); });
    page.ForEach<QuestInstance>([&](const auto& quest) { player.AddQuestList(quest); });
    page.ForEach<CoachInstance>([&](const auto& coach) { player.AddCoachList(coach); });
    page.ForEach<CoolTimeRewardInstance>([&](const auto& reward) { player.AddCoolTimeRewardList(reward); });
    page.ForEach<PlayerGachaInstance>([&](const auto& gacha) { player.AddPlayerGachaList(gacha); });
    page.ForEach<StepPackageInstance>([&](const auto& package) { player.AddStepPackage(package); });
    page.ForEach<PackagePopupInstance>([&](const auto& popup) { player.UpdatePackagePopup(popup); });
    page.ForEach<EmoticonInstance>([&](const auto& emoticon) { player.UpdateEmoticon(emoticon); });
    page.ForEach<PlayerGachaBillingInstance>(
        [&](const auto& billing) { player.UpdatePlayerGachaBilling(billing); });
    // Events of attendance go the same way as after a reward is taken, so both end up in one
    // place.
    page.ForEach<AttendanceEventInstance>([&](const auto& event) { player.UpdateAttendanceEvent(event); });
    page.ForEach<PlayerTitleItemInstance>([&](const auto& item) { player.UpdatePlayerTitleItem(item); });
}

}  // namespace

// Entry point for the account. AddLoginLists is a plain function with the same parameters as the
// lambdas, so it can be registered as it is.
void AddPlayerAnswers(Answers& all) {
    AddAccount(all);
    AddGoods(all);
    AddMails(all);
    all.On(AddLoginLists);
}

}  // namespace vyr
