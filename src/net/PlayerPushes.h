// What the server sends unasked about the player, and what it does to the player's state:
//
//   PlayerPushes<ClientPlayerInstance> pushes(net, once, host, [] { return GameManager::MyPlayer(); });
//
// The state belongs to a layer above this one, so it comes as a type. Without a player a push is dropped.
#pragma once
#include <type_traits>

#include "data/load/InfoManager.h"
#include "data/load/OverrideInfoManager.h"
#include "data/records/OverrideConstInstance.h"
#include "data/records/QuestInstance.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/QuestInfo.h"
#include "net/NetworkManager.h"
#include "net/OnceRequestManager.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/BundlePackagePackets.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/DropEventPackets.h"
#include "net/packets/GuideQuestPackets.h"
#include "net/packets/InfoOverridePackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/PackagePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/StepPackagePackets.h"
#include "net/packets/StorePackets.h"
#include "net/packets/VyrPassPackets.h"

namespace vyr {

// Puts one handler per kind of push into the NetworkManager when it is constructed, grouped by
// subject, and has no further calls of its own. Each handler goes through On, which fetches the
// player anew for every push and hands both to a small function. That function copies the news
// into the player's state and, for some pushes, then tells the NetHost to show or refresh
// something. The handlers keep a pointer to this object and nothing here takes them back, so it
// must outlive the pushes of the NetworkManager.
template <class Player>
class PlayerPushes {
  public:
    PlayerPushes(NetworkManager& net, OnceRequestManager& once, NetHost& host,
                 std::function<Player*()> player)
        : _net(net), _once(once), _host(host), _player(std::move(player)) {
        TakeProgress();
        TakeQuests();
        TakeClan();
        TakeStore();
        TakeEvents();
        TakeRoom();
    }
    PlayerPushes(const PlayerPushes&) = delete;  // its handlers know where it is

  private:
    static constexpr uint8_t TutorialEnd = 100;

    template <class Push, class F>
    void On(F apply) {
        // The player is asked for at each push, not once at the start, so handlers can be added
        // before there is one and follow a change of player. The apply functions may therefore
        // rely on a player that is not null.
        _net.AddPushHandler([this, apply](const Push& push) {
            if (Player* player = _player()) apply(push, *player);
        });
    }

    void TakeProgress() {
        // The count goes to Set as it came, without adding what the player had: the push carries
        // the new amount, not a gain.
        On<ResponsePlayerGetSkillPiece>([](const auto& push, Player& player) {
            for (const auto& [skill, count] : push.SkillPieces) player.SkillPieceList.Set(skill, count);
        });
        On<ResponsePlayerSetTutorial>([this](const auto& push, Player& player) {
            // The host hears of the end each time this value comes, even when the player's own
            // step already stands there.
            if (push.Tutorial == TutorialEnd) _host.NoteTutorialEnd();
            // Progress does not go back: with the player at 40, a push of 30 changes nothing and
            // one of 50 sets 50.
            if (push.Tutorial >= player.Tutorial) player.Tutorial = push.Tutorial;
        });
        On<ResponsePlayerGetCharm>([this](const auto& push, Player& player) {
            for (const auto& charm : push.CharmList) player.AddCharm(charm);
            // Charms come in pages. PlayerGetCharm is entered in _once with the last page, when
            // all charms of the series have been added.
            if (push.IsEndPage) _once.ForceAddRequest(PacketType::PlayerGetCharm);
        });
        On<ResponseInfoOverrideConst>([](const auto& push, Player& player) {
            for (const auto& change : push.OverrideConsts) player.RefreshOverrideConst(change);
        });
        On<ResponseInfoOverrideInfoUnits>([](const auto& push, Player& player) {
            // The overrides lie outside the player. They are put in place first, so that the
            // refresh after them works with the new values.
            OverrideInfoManager::SetOverrideInfos(push.OverrideInfos);
            player.RefreshSchoolCollectionStat();
        });
        On<ResponseRewardArray>([](const auto& push, Player& player) {
            for (const auto& rewards : push.RewardsList) player.AddRewardArrayList(rewards);
        });
        On<ResponseMailNewGet>([](const auto& push, Player& player) {
            if (!push.Mail) return;
            player.AddMail(push.Mail);
            // A reward mail is entered twice: among the mails and among the mail rewards.
            if (push.IsRewardMail) player.AddMailReward(push.Mail);
        });
        On<ResponsePvpStackCoinInfo>([](const auto& push, Player& player) {
            player.SetPvpCoinStack(push.PvpCoinStack, push.PvpCoinCoolTimeDate);
        });
        On<ResponseVyrPassChangePoint>([](const auto& push, Player& player) {
            if (!player.VyrPass) return;
            // The push tells a total, so the gain is the difference to the old Point, which must
            // be read before the next line overwrites it. With 5 points added so far, a Point of
            // 100 and a total of 130, the added points become 35. The same push again adds 0.
            player.SetAddedPassPoint(player.AddedPassPoint + push.TotalPoint - player.VyrPass->Point);
            player.VyrPass->Point = push.TotalPoint;
        });
    }

    void TakeQuests() {
        On<ResponseQuestProgress>([this](const auto& push, Player& player) {
            // The host gets the whole list before the player's quests are changed; the quest
            // screen is refreshed once after the loop, when all of them are in place.
            _host.ShowQuestProgress(push.Quests);
            for (const auto& quest : push.Quests) {
                player.SetQuest(quest);
                const QuestInfo* info = InfoManager::QuestInfos().Find(quest->ClassId);
                // A quest whose class is not in the tables counts as not normal. It is still
                // stored, but does not set the flag.
                bool isNormal = info && info->Category == QuestInfo::QuestCategory::Normal;
                // This only ever turns the flag on. A push without a finished normal quest leaves
                // it as it was.
                if (isNormal && quest->CanTakeReward()) player.SetAbleNormalQuestStart(true);
            }
            _host.RefreshQuestScreen();
        });
        On<ResponseGuideQuestGetMyInfo>([](const auto& push, Player& player) {
            player.SetGuideQuest(push.GuideQuest);
            for (const auto& quest : push.AddGuideQuestList) player.AddQuestList(quest);
        });
    }

    void TakeClan() {
        On<ResponseClanChangeExp>([](const auto& push, Player& player) { player.SetClanChangeExp(push); });
        // A series of several pages begins with an empty list.
        On<ResponseClanGetQuestList>([this](const auto& push, Player& player) {
            // A missing list is no page and leaves the series where it stands; a list that is
            // there but empty does count as one.
            if (push.QuestList.IsNull()) return;
            // Of three pages, the first clears the list and lowers the flag, the second only adds,
            // and the third adds and raises the flag for the next series. A series of one page is
            // its own end page, so it clears nothing and adds to what is there.
            if (push.IsEndPage) {
                _isClanGetQuestFirst = true;
            } else if (std::exchange(_isClanGetQuestFirst, false)) {
                player.ClanQuestList.Clear();
            }
            for (const auto& quest : push.QuestList) player.AddQuestList(quest);
        });
        On<ResponseClanChangeProperty>([](const auto& push, Player& player) {
            // The change is entered before the clan; a push without a clan leaves the player's
            // clan as it is.
            player.AddClanChangeProperty(push);
            if (push.Clan) player.SetPlayerClan(push.Clan);
        });
    }

    void TakeStore() {
        On<ResponseStoreBuyLimit>([](const auto& push, Player& player) {
            if (push.BuyLimit) player.UpdateStoreBuyLimit(push.BuyLimit);
        });
        On<ResponseStoreGetEventSchedule>([](const auto& push, Player& player) {
            for (const auto& schedule : push.StoreEventSchedules) player.RefreshStoreEventSchedule(schedule);
        });
        On<ResponsePackageChangeMine>([](const auto& push, Player& player) {
            // Packages are kept by PackageId, while the step packages below are kept by ClassId.
            if (push.Package) player.PackageList.Set(push.Package->PackageId, push.Package);
        });
        On<ResponsePackagePopupOpen>([this](const auto& push, Player& player) {
            if (!push.PackagePopup) return;
            player.UpdatePackagePopup(push.PackagePopup);
            int32_t classId = push.PackagePopup->PackageClassId;
            const PackageInfo* info = InfoManager::PackageInfos().Find(classId);
            // The group decides how the popup reaches the player: 1 announces it in the store, 0
            // queues it to show by itself. With another group, or a class that the tables don't
            // know, only the player's record is updated.
            if (info && info->GroupId == 1) _host.AddNewPackagePopupOpenStore(classId);
            if (info && info->GroupId == 0) _host.AddAutoShowPackagePopup(classId);
        });
        On<ResponseStepPackageNotice>([](const auto& push, Player& player) {
            if (push.StepPackage) player.StepPackageList.Set(push.StepPackage->ClassId, push.StepPackage);
        });
        On<ResponseBundlePackageChange>([this](const auto& push, Player& player) {
            if (!push.BundlePackage) return;
            player.UpdateBundlePackage(push.BundlePackage);
            // Comes after the update, so that an open popup is redrawn from the new package.
            _host.RefreshBundlePackagePopup();
        });
    }

    void TakeEvents() {
        On<ResponseAttendanceTimeRewardSchedule>([](const auto& push, Player& player) {
            for (const auto& schedule : push.Schedules) player.UpdateAttendanceTimeRewardSchedule(schedule);
        });
        On<ResponseRealPvpUpdateTimeBoxSlot>([](const auto& push, Player& player) {
            if (!push.TimeBoxSlot) return;
            player.UpdateTimeBoxSlot(push.TimeBoxSlot);
            // The slot is stored and also remembered as the new one.
            player.SetNewTimeBoxSlot(push.TimeBoxSlot);
        });
        On<ResponseDropEventInfo>([](const auto& push, Player& player) {
            // This push replaces the whole list, so an empty one leaves no drop events. The
            // attendance and mini gacha schedules are instead updated entry by entry, and those
            // that a push doesn't name stay.
            player.DropEventScheduleList.Clear();
            for (const auto& schedule : push.DropEventSchedules) player.UpdateDropEventSchedule(schedule);
        });
        On<ResponseMiniGachaGameAddPoint>(
            [](const auto& push, Player& player) { player.SetMiniGachaPoint(push.MiniGachaPoint); });
        On<ResponseMiniGachaGameGetSchedule>([](const auto& push, Player& player) {
            for (const auto& schedule : push.Schedules) player.UpdateMiniGachaGameSchedule(schedule);
        });
    }

    void TakeRoom() {
        On<ResponseMyRoomRefresh>([](const auto& push, Player& player) {
            // The property is optional, and the changed records below are taken over with or
            // without it.
            if (push.MyRoomProperty) player.SetMyRoomProperty(push.MyRoomProperty);
            for (const auto& record : push.ChangeInstanceList) {
                // The tag argument carries the target type, because a template lambda can't be
                // given its type in angle brackets in a plain call. The cast checks nothing at run
                // time: each case must name the class that belongs to its Type, or the record is
                // read as something it is not.
                auto as = [&]<class T>(std::type_identity<T>) { return std::static_pointer_cast<T>(record); };
                switch (record->Type()) {
                    case RewardInstanceType::Unit:
                        player.UpdateUnit(as(std::type_identity<UnitInstance>()));
                        break;
                    case RewardInstanceType::Coach:
                        player.UpdateCoach(as(std::type_identity<CoachInstance>()));
                        break;
                    case RewardInstanceType::MyRoomInven:
                        player.UpdateMyRoomInventory(as(std::type_identity<MyRoomInvenInstance>()));
                        break;
                    case RewardInstanceType::MyRoomObject:
                        player.UpdateMyRoomObject(as(std::type_identity<MyRoomObjectInstance>()));
                        break;
                    case RewardInstanceType::MyRoom:
                        player.UpdateMyRoom(as(std::type_identity<MyRoomInstance>()));
                        break;
                    // Records of other kinds are skipped without a word.
                    default: break;
                }
            }
        });
    }

    NetworkManager& _net;
    OnceRequestManager& _once;
    NetHost& _host;
    // Called for each push; null means that there is no player at the moment.
    std::function<Player*()> _player;
    bool _isClanGetQuestFirst = true;  // the next page of clan quests begins a new series
};

}  // namespace vyr
