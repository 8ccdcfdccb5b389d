#include "data/tables/PieceRecycleInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void PieceRecycleInfo::SetData(const XElement& e) {
    Reward = RewardGoodFixed(e);
    RecycleType = GetEnum<GoodType>(e, "RecycleType");
    NeedPoint = GetInt16(e, "NeedPoint");
    switch (RecycleType) {
        case GoodType::UnitPiece:
        case GoodType::EquipmentPiece:
        case GoodType::SkillPiece:
        case GoodType::CoachPiece: Priority = GetInt(e, "Priority"); break;
        default:
            throw DataError("PieceRecycleInfo RecycleType error, classId:" + std::to_string(ClassId) +
                            ", recycleType:" + EnumName(RecycleType));
    }
}

}  // namespace vyr
