/*
 * Reads, writes and shows the login answer, whose records share one list but have a type known
 * only from a code byte. A table built from the header's type list turns that code into functions
 * that make and show the right record. The file also enters the player packets in the packet
 * table.
 */
#include "net/packets/PlayerPackets.h"

#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/GachaInstances.h"
#include "data/records/ItemInstances.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"

namespace vyr {

namespace {

// How records of one kind are made and shown.
struct LoadKind {
    // Plain function pointers are enough, because the lambdas below capture nothing.
    std::shared_ptr<ISerializeData> (*Make)();
    void (*Visit)(FieldVisitor& visitor, ISerializeData& record);
};

// The argument is there just so that the compiler can deduce T from the type list. The braces
// expand to one entry per type, in the order of that list.
template <class... T>
std::vector<LoadKind> KindsOf(ResponsePlayerLoadInstanceList::TypeList<T...>) {
    return {
        {[]() -> std::shared_ptr<ISerializeData> { return std::make_shared<T>(); },
         [](FieldVisitor& visitor, ISerializeData& record) { Visit(visitor, static_cast<T&>(record)); }}...};
}

const LoadKind& KindOf(uint8_t code) {
    // Built on the first call and kept, so later calls just index it.
    static const std::vector<LoadKind> kinds = KindsOf(ResponsePlayerLoadInstanceList::Types());
    // Codes start at 1 and there are 15 kinds: 1 gives kinds[0], UnitInstance, 15 gives kinds[14],
    // and 0 or 16 throws.
    if (code == 0 || code > kinds.size())
        throw DataError("a login loads no records of kind " + std::to_string(code));
    return kinds[code - 1u];
}

}  // namespace

void ResponsePlayerLoadInstanceList::Serialize(Bytes buffer, int32_t& index) const {
    // Called for its check alone: an unset or unknown kind throws before a byte is written.
    KindOf(LoadType);
    WriteFields(buffer, index, LoadType, static_cast<int32_t>(InstanceList.size()));
    // Entries must not be null here, though ForEach skips null ones.
    for (const auto& instance : InstanceList) instance->Serialize(buffer, index);
}

void ResponsePlayerLoadInstanceList::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, LoadType);
    // The kind has to be known before the records, since it decides which type to make for them.
    const LoadKind& kind = KindOf(LoadType);
    int32_t count = ReadCount(buffer, index, 1);
    // Refused before the cast, because -1 as a size_t would be a huge size.
    if (count < 0) ThrowBadCount(count);
    InstanceList.resize(static_cast<size_t>(count));
    for (auto& instance : InstanceList) {
        instance = kind.Make();
        instance->Deserialize(buffer, index);
    }
    // Unknown records are dropped after the loop, as each must first be read to reach the next
    // one. Kinds that don't derive from RewardInstance give a null cast and stay.
    std::erase_if(InstanceList, [](const auto& instance) {
        auto* record = dynamic_cast<const RewardInstance*>(instance.get());
        return record && !record->IsKnown();
    });
}

void ResponsePlayerLoadInstanceList::VisitFields(FieldVisitor& visitor) {
    size_t count = InstanceList.size();
    if (visitor.Field("LoadType")) Visit(visitor, LoadType);
    // EndList is reached only if BeginList returned true, so the two stay paired.
    if (!visitor.Field("InstanceList") || !visitor.BeginList(true, count)) return;
    for (auto& instance : InstanceList) KindOf(LoadType).Visit(visitor, *instance);
    visitor.EndList();
}

void AddPlayerPackets(Packet::Table& table) {
    table.Add<RequestPlayerLoadInstanceList, ResponsePlayerLoadInstanceList, RequestPlayerResetDaily,
              ResponsePlayerResetDaily, ResponsePlayerGetSkillPiece, ResponsePlayerGetMasterSkillPiece,
              RequestPlayerNameChange, ResponsePlayerNameChange, RequestPlayerTakeLevelReward,
              ResponsePlayerTakeLevelReward, ResponsePlayerSetTutorial, RequestPlayerSetLeaderUnit,
              ResponsePlayerSetLeaderUnit, RequestPlayerGetCharm, ResponsePlayerGetCharm,
              RequestPlayerSkipTutorial, RequestPlayerDenyInviteChange, ResponsePlayerDenyInviteChange>();
}

}  // namespace vyr
