/*
 * Builds the player from its record, unregisters it when it dies, and holds the functions that
 * need several of its parts at once. KeepFrom carries over from the former player what a login
 * does not bring. Changes to the purse, the titles and the constants are noted in PlayerNews,
 * which tells the screens in the next frame.
 */
#include "client/ClientPlayerInstance.h"

#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/OverrideConstInstance.h"
#include "data/records/PlayerTitleInstance.h"

namespace vyr {

ClientPlayerInstance::ClientPlayerInstance(const PlayerInstance& record) : PlayerInstance(record) {
    // Gold(), Ruby() and SetPvpCoinStack() use Property unchecked, so a record that came without
    // one gets an empty one.
    if (!Property) Property = std::make_shared<PropertyInstance>();
    if (!DailyProperty) DailyProperty = std::make_shared<PlayerDailyInstance>();
    // Asks the base by name, because the override reads this very flag. A tutorial unfinished here
    // stays unfinished until the flag is set, whatever the record says later.
    RealFinishTutorial = PlayerInstance::IsEndTutorial();
}

// MyPlayer() hands out a bare pointer, which must not outlive the player.
ClientPlayerInstance::~ClientPlayerInstance() { ForgetPlayer(this); }

// Naming Part converts each player to that one base, so Kept() is the one of that part.
template <class Part>
static void KeepPart(Part& part, Part& before) {
    TakeOver(part.Kept(), before.Kept());
}
template <class... Parts>
static void KeepParts(ClientPlayerInstance& player, ClientPlayerInstance& before) {
    (KeepPart<Parts>(player, before), ...);
}

void ClientPlayerInstance::KeepFrom(ClientPlayerInstance& before) {
    KeepParts<OwnedUnits, QuestLists, StageClears, EventSchedules, RankedContents, ContentUnlocks, StoreState,
              GachaState, Mailbox, FriendLists, ClanState>(*this, before);
    KeepSeasons(before);
    // Added, not replaced: 30 points not shown yet and 20 from this login make 50.
    AddedPassPoint += before.AddedPassPoint;
}

void ClientPlayerInstance::LoginCompleteInit() {
    BuildSchoolCollections();
    PlayerNews::NoteAll();
}

int32_t ClientPlayerInstance::Gold() const { return Property->GetProperty(PropertyType::Gold); }

int32_t ClientPlayerInstance::Ruby() const {
    return Property->GetProperty(PropertyType::RubyFree) + Property->GetProperty(PropertyType::RubyPaid);
}

void ClientPlayerInstance::SetPvpCoinStack(int32_t count, DateTime coolTimeDate) {
    Property->PvpCoinStackCount = count;
    Property->PvpCoinCoolTimeDate = coolTimeDate;
    PlayerNews::Note(PlayerPart::Purse);
}

void ClientPlayerInstance::RefreshOverrideConst(std::shared_ptr<OverrideConstInstance> overrideConst) {
    OverrideConstList.Set(overrideConst->OverrideType, overrideConst);
    PlayerNews::NoteAll();
}

bool ClientPlayerInstance::IsEndTutorial() const {
    return RealFinishTutorial && PlayerInstance::IsEndTutorial();
}

const PlayerInstance::RoomObjects* ClientPlayerInstance::GetInstalledMyRoomObjects() const {
    for (const auto& [roomId, room] : MyRoomList) room->RefreshOpenState(InfoManager::Now());
    // The result points to this member, so the next call refills the list that an earlier caller
    // still holds.
    _installedMyRoomObjects.clear();
    for (const auto& [seq, object] : MyRoomObjectList) {
        if (IsActivatedObject(seq)) _installedMyRoomObjects.push_back(object);
    }
    return &_installedMyRoomObjects;
}

int32_t ClientPlayerInstance::GetMyRoomObjectLevel(int32_t objectClassId) const {
    const auto* item = MyRoomInventoryList.Find(objectClassId);
    // An object that is not in the inventory counts as level 1.
    return item ? (*item)->Level : 1;
}

void PlayerTitles::UpdatePlayerTitleItem(std::shared_ptr<PlayerTitleItemInstance> item) {
    PlayerTitleItemList.Set(item->ClassId, item);
    // The worn title is a record of its own, so it must be renewed beside the list.
    if (const auto& worn = PlayerOf(this).PlayerTitle) worn->Renew(item);
    PlayerNews::Note(PlayerPart::Titles);
}

}  // namespace vyr
