/*
 * Fills equipment and stack items and ties a stack item to its table record. Info follows from
 * ClassId, and the cap on Count follows from Info, so they must be set in that order.
 */
#include "data/records/ItemInstances.h"

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/StackItemInfo.h"

namespace vyr {

void EquipmentInstance::SetNew(int32_t classId, uint8_t school, int16_t count, int16_t piece) {
    ClassId = classId;
    School = school;
    Count = count;
    Piece = piece;
}

void StackItemInstance::InitInfo() { Info = InfoManager::StackItemInfos().At(ClassId); }

void StackItemInstance::Set(int32_t classId, int32_t count) {
    ClassId = classId;
    InitInfo();
    SetCount(count);
}

void StackItemInstance::SetCount(int32_t count) {
    if (!Info) InitInfo();
    Count = std::min(count, Info->MaxStack);
}

void StackItemInstance::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, ClassId, Count);
    // Unlike InitInfo, an unknown class is only logged, so reading the rest of the buffer can go
    // on.
    Info = InfoManager::StackItemInfos().Find(ClassId);
    if (!Info) Log::Error("an item is of class " + std::to_string(ClassId) + ", which the tables lack");
}

}  // namespace vyr
