// The personal rooms.
#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/answers/Answers.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/UnitInstance.h"
#include "net/packets/MyRoomPackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;

// Keeps the player's rooms, their objects, the inventory and the shared room property up to date.
// Small helpers skip records that were not sent, so a handler can pass on each part of an answer
// without asking first. A refresh may bring records of several types at once, which SetChanged
// tells apart by their type. Rewards and likes are written straight into the records the player
// holds.
void SetObject(Player& player, const std::shared_ptr<MyRoomObjectInstance>& object) {
    // An object with both ids 0 stands for no object and is left out. One id is enough to be
    // taken: room 0 with class 12 is stored.
    if (object && (object->RoomId != 0 || object->ClassId != 0)) player.UpdateMyRoomObject(object);
}
void SetInventory(Player& player, const std::shared_ptr<MyRoomInvenInstance>& item) {
    if (item) player.UpdateMyRoomInventory(item);
}
void SetProperty(Player& player, const std::shared_ptr<MyRoomProperty>& property) {
    if (property) player.SetMyRoomProperty(property);
}

// Hands a changed record to the update that fits its type. The casts are not checked at run time,
// so Type() has to agree with the real class, and the record must not be null, as it is read at
// once.
void SetChanged(Player& player, const std::shared_ptr<RewardInstance>& record) {
    switch (record->Type()) {
        case RewardInstanceType::Unit:
            return player.UpdateUnit(std::static_pointer_cast<UnitInstance>(record));
        case RewardInstanceType::Coach:
            return player.UpdateCoach(std::static_pointer_cast<CoachInstance>(record));
        case RewardInstanceType::MyRoomInven:
            return player.UpdateMyRoomInventory(std::static_pointer_cast<MyRoomInvenInstance>(record));
        case RewardInstanceType::MyRoomObject:
            return player.UpdateMyRoomObject(std::static_pointer_cast<MyRoomObjectInstance>(record));
        case RewardInstanceType::MyRoom:
            return player.UpdateMyRoom(std::static_pointer_cast<MyRoomInstance>(record));
        // Other types of reward records are passed over; a new one needs a case above.
        default: return;
    }
}

}  // namespace

void AddRoomAnswers(Answers& all) {
    all.Push([](const ResponseMyRoomRefresh& push, Player& player) {
        SetProperty(player, push.MyRoomProperty);
        for (const auto& record : push.ChangeInstanceList) SetChanged(player, record);
    });
    all.On([](const ResponseMyRoomGetMyRooms& answer, Player& player) {
        SetProperty(player, answer.MyRoomProperty);
        for (const auto& room : answer.MyRooms) player.UpdateMyRoom(room);
    });
    all.On([](const ResponseMyRoomGetMyInventory& page, Player& player) {
        // Each page updates the items it names and clears nothing, so several pages add up.
        for (const auto& item : page.InventoryList) player.UpdateMyRoomInventory(item);
    });
    all.On([](const ResponseMyRoomGetMyObjects& page, Player& player) {
        for (const auto& object : page.ObjectList) SetObject(player, object);
    });
    all.On([](const ResponseMyRoomObjectInstall& answer, Player& player) {
        // Installing may touch two inventory items, the former and the present one. Each of the
        // four parts may be missing, and the present item is written second, so it holds if both
        // are the same.
        SetInventory(player, answer.ExInventory);
        SetInventory(player, answer.Inventory);
        SetObject(player, answer.NewObject);
        SetProperty(player, answer.MyRoomProperty);
    });
    all.On([](const ResponseMyRoomTakeFirstReward&, Player& player) {
        // The answer is not read: that it came is enough to mark the reward as taken.
        if (player.MyRoomProperty) player.MyRoomProperty->FirstReward = true;
    });
    // Counted up on this side by one for each answer; the daily record has to be there by then.
    all.On([](const ResponseMyRoomGiveLike&, Player& player) { player.DailyProperty->LikeTryCnt++; });
    all.On([](const ResponseMyRoomObjectMove& answer, Player& player) { SetObject(player, answer.Obj); });
    all.On([](const ResponseMyRoomTakeBeautyReward& answer, Player& player) {
        if (player.MyRoomProperty) player.MyRoomProperty->BeautyRewardStep = answer.MyRoomReward;
        // Noted even when no property is held and the step could not be stored.
        PlayerNews::Note(PlayerPart::Room);
    });
    all.On([](const ResponseMyRoomInvenLevelUpFinish& answer, Player& player) {
        SetInventory(player, answer.Inven);
    });
}

}  // namespace vyr
