/*
 * Tells the upper limit for one good, from the tables, the constants or the fixed maximum of
 * equipment. HasRoomFor compares the held number plus the new one against it.
 */
#include "data/records/MostHeld.h"

#include "data/load/InfoManager.h"
#include "data/records/ItemInstances.h"
#include "data/records/PropertyInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/StackItemInfo.h"

namespace vyr {

int32_t GetMostHeld(GoodType type, int32_t typeValue) {
    switch (type) {
        case GoodType::Property: {
            PropertyType property = static_cast<PropertyType>(typeValue);
            bool isStamina = property == PropertyType::StaminaFree || property == PropertyType::StaminaPaid;
            // Free and paid stamina get the same limit, so the held number passed to HasRoomFor
            // should be the sum of both.
            return isStamina ? ConstantInfo::Player.MaxStaminaLimit
                             : PropertyInstance::GetMaxProperty(property);
        }
        case GoodType::StackItem: {
            const StackItemInfo* item = InfoManager::StackItemInfos().Find(typeValue);
            // An unknown item has a limit of 0, so no positive number of it finds room.
            return item ? item->MaxStack : 0;
        }
        case GoodType::MyRoomObject: {
            const MyRoomObjectInfo* object = InfoManager::MyRoomObjectInfos().Find(typeValue);
            if (!object) return 0;
            return object->UseStack ? MyRoomObjectInfo::MaxStackCount : 1;
        }
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: return EquipmentInstance::MostOfOne;
        default: return INT32_MAX;
    }
}

}  // namespace vyr
