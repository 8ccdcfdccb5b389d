/*
 * Decides which attached goods may be collected together, and estimates the length of a mail from
 * its text. Types that the switch doesn't list are refused, so a new type stays out until it is
 * added.
 */
#include "data/records/MailInstance.h"

#include "core/common/Utf8.h"

namespace vyr {

bool MailInstance::IsGoodTypeForTakeAll(GoodType goodType, int32_t typeValue) {
    switch (goodType) {
        case GoodType::Property: {
            PropertyType property = static_cast<PropertyType>(typeValue);
            // Only for properties does the value matter: both kinds of stamina and fan coins are
            // left out.
            return property != PropertyType::StaminaFree && property != PropertyType::StaminaPaid &&
                   property != PropertyType::FanCoin;
        }
        case GoodType::PlayerValue:
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece:
        case GoodType::Equipment:
        case GoodType::EquipmentPiece:
        case GoodType::StackItem:
        case GoodType::MasterSkillPiece:
        case GoodType::SkillPiece:
        case GoodType::Charm:
        case GoodType::Coach:
        case GoodType::CoachPiece:
        case GoodType::CoachOrPiece:
        case GoodType::MyRoomObject: return true;
        default: return false;
    }
}

int32_t MailInstance::GetSerializeLength() const {
    return 60 + 8 * static_cast<int32_t>(ToUtf16(Text.OrEmpty()).size());
}

}  // namespace vyr
