// All that the game knows of the signed-in player. Screens read it; the server's answers change it.
//
//   ClientPlayerInstance* player = MyPlayer();
//   if (player->IsOpenedContent(OpenContentType::Tournament)) …
//
// Each subject has a base of its own in client/player/. Records are replaced when they change, so a pointer
// to one shows what was before. Maps are walked in the order in which their records came. Include the headers
// of the records that you read.
#pragma once
#include "client/player/Attendances.h"
#include "client/player/ClanState.h"
#include "client/player/ContentUnlocks.h"
#include "client/player/DailyReset.h"
#include "client/player/EventSchedules.h"
#include "client/player/FriendLists.h"
#include "client/player/GachaState.h"
#include "client/units/GrowthChecks.h"
#include "client/player/Inventory.h"
#include "client/player/Mailbox.h"
#include "client/units/OwnedUnits.h"
#include "client/player/PlayerTitles.h"
#include "client/player/QuestLists.h"
#include "client/player/RankedContents.h"
#include "client/player/RewardTaking.h"
#include "client/player/RoomState.h"
#include "client/units/SavedSquads.h"
#include "client/units/SchoolCollections.h"
#include "client/player/StageClears.h"
#include "client/player/StoreState.h"
#include "data/records/PlayerInstance.h"

namespace vyr {

class ClientPlayerInstance : public PlayerInstance,
                             public OwnedUnits,
                             public SchoolCollections,
                             public SavedSquads,
                             public GrowthChecks,
                             public Inventory,
                             public RewardTaking,
                             public DailyReset,
                             public Attendances,
                             public QuestLists,
                             public StageClears,
                             public EventSchedules,
                             public RankedContents,
                             public ContentUnlocks,
                             public StoreState,
                             public GachaState,
                             public Mailbox,
                             public FriendLists,
                             public ClanState,
                             public RoomState,
                             public PlayerTitles {
  public:
    explicit ClientPlayerInstance(const PlayerInstance& record = {});
    ~ClientPlayerInstance() override;
    ClientPlayerInstance(const ClientPlayerInstance&) = delete;
    void LoginCompleteInit();                     // all lists of the login have come
    void KeepFrom(ClientPlayerInstance& before);  // what no login tells: see client/player/Kept.h

    std::shared_ptr<vyr::SocialLink> SocialLink;  // the platforms to which the account is tied
    std::shared_ptr<VyrPassInstance> VyrPass;
    int32_t AddedPassPoint = 0;    // gained, and not shown yet
    bool IsLoginGetExtra = false;  // the schedules of the login have come
    Dict<OverrideConstType, std::shared_ptr<OverrideConstInstance>> OverrideConstList{Present};

    int32_t Gold() const;
    int32_t Ruby() const;     // free and paid ones, as below

    void SetSocialLink(std::shared_ptr<vyr::SocialLink> link) { SocialLink = std::move(link); }
    void SetVyrPass(std::shared_ptr<VyrPassInstance> pass) { VyrPass = std::move(pass); }
    void SetAddedPassPoint(int32_t point) { AddedPassPoint = point; }
    void SetDailyProperty(std::shared_ptr<PlayerDailyInstance> daily) { DailyProperty = std::move(daily); }
    void SetLoginGetExtra(bool isThere) { IsLoginGetExtra = isThere; }
    void SetPvpCoinStack(int32_t count, DateTime coolTimeDate);
    void RefreshOverrideConst(std::shared_ptr<OverrideConstInstance> overrideConst);

    bool IsEndTutorial() const override;
    const RoomObjects* GetInstalledMyRoomObjects() const override;  // those in open rooms
    int32_t GetMyRoomObjectLevel(int32_t objectClassId) const override;

  private:
    mutable RoomObjects _installedMyRoomObjects;
};

// For the functions of a base: the player that it is a part of.
template <class Part>
auto& PlayerOf(Part* part) {
    using Player =
        std::conditional_t<std::is_const_v<Part>, const ClientPlayerInstance, ClientPlayerInstance>;
    return static_cast<Player&>(*part);
}

}  // namespace vyr
