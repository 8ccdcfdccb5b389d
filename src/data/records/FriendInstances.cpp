/*
 * Fills the seats of a battle room, turns seats and online states into text, and moves seats to
 * and from bytes. Serialize and Deserialize mirror each other field by field, so a change to one
 * needs the same change in the other.
 */
#include "data/records/FriendInstances.h"

#include "core/common/CommonExtension.h"

namespace vyr {

std::string OnlineStateInstance::ToString() const {
    return "ServerId:" + std::to_string(ServerId) + ", Id:" + std::to_string(PlayerId) +
           ", State:" + EnumName(State.Get()) + ", LatestLogout:" + LatestLogout.ToString();
}

void RoomPlayerInstance::Set(std::shared_ptr<PlayerSimpleInstance> player, bool isReady, uint8_t tierIndex,
                             int32_t point, int32_t deckAtk, int32_t deckDef, uint32_t deckVer) {
    Player = std::move(player);
    IsReady = isReady;
    SetRealPvpPoint(tierIndex, point);
    SetDeckPower(deckAtk, deckDef);
    DeckVer = deckVer;
    // Seating a player also opens the slot, whatever its state was before.
    IsOpenedSlot = true;
}

void RoomPlayerInstance::SetRealPvpPoint(uint8_t tierIndex, int32_t point) {
    RealPvpTierIndex = tierIndex;
    RealPvpPoint = point;
}

void RoomPlayerInstance::SetDeckPower(int32_t deckAtk, int32_t deckDef) {
    DeckAtk = deckAtk;
    DeckDef = deckDef;
}

std::string RoomPlayerInstance::ToString() const {
    return "[Player]" + (Player ? Player->ToString() : "") +
           "[/Player] IsReady:" + CommonExtension::TextOf(IsReady) +
           ", IsOpenedSlot:" + CommonExtension::TextOf(IsOpenedSlot) +
           ", RealPvpTierIndex:" + std::to_string(RealPvpTierIndex) +
           ", RealPvpPoint:" + std::to_string(RealPvpPoint) + ", DeckAtk:" + std::to_string(DeckAtk) +
           ", DeckDef:" + std::to_string(DeckDef);
}

void RoomPlayerInstance::Serialize(Bytes buffer, int32_t& index) const {
    // This flag tells the reader whether the player block follows. An empty seat is just the flag,
    // IsReady and IsOpenedSlot.
    WriteFields(buffer, index, Player != nullptr);
    if (Player) {
        // The qualified name bypasses virtual dispatch: an object of a derived class writes just
        // the PlayerSimpleInstance part, which is what Deserialize creates and reads back.
        Player->PlayerSimpleInstance::Serialize(buffer, index);
        WriteFields(buffer, index, RealPvpTierIndex, RealPvpPoint, DeckAtk, DeckDef);
    }
    WriteFields(buffer, index, IsReady, IsOpenedSlot);
}

void RoomPlayerInstance::Deserialize(ConstBytes buffer, int32_t& index) {
    bool isThere;
    ReadFields(buffer, index, isThere);
    // A new object is made on each read instead of refilling the old one, so others who share the
    // earlier Player don't see it change.
    Player = isThere ? std::make_shared<PlayerSimpleInstance>() : nullptr;
    if (Player) {
        Player->Deserialize(buffer, index);
        // An empty seat keeps the old ones
        ReadFields(buffer, index, RealPvpTierIndex, RealPvpPoint, DeckAtk, DeckDef);
    }
    // Read for empty seats too, because a seat without a player can still be open or closed.
    ReadFields(buffer, index, IsReady, IsOpenedSlot);
}

}  // namespace vyr
