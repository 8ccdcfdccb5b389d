// A mail in the player's box, with a good that may be attached.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"
#include "data/enums/MailType.h"

namespace vyr {

ENUM(MailState, int32_t, None, Read)

class MailInstance : public SerializeData {
  public:
    uint64_t Id = 0;
    As<uint8_t, MailType> Type{};
    int32_t TypeValue1 = 0;
    int32_t TypeValue2 = 0;
    vyr::Text Text;  // of a Custom mail
    As<int32_t, GoodType> RewardType{};
    int32_t RewardValue = 0;
    int32_t RewardValue2 = 0;
    int32_t Count = 0;
    As<uint8_t, MailState> State{};
    DateTime ReceiveDate;
    DateTime ForbiddenDate;      // held back until then
    uint8_t ForbiddenLevel = 0;  // and below this player level
    DateTime ExpireDate;
    DateTime RewardDate;  // when the good was taken; only logs tell it

    static bool IsGoodTypeForTakeAll(GoodType goodType, int32_t typeValue);
    bool IsEternalMail() const { return ExpireDate > DateTime(2040, 1, 1); }
    bool IsForbiddenDate(DateTime now) const { return now < ForbiddenDate; }
    bool IsForbiddenLevel(int32_t playerLevel) const { return playerLevel < ForbiddenLevel; }
    FIELDS(Id, Type, TypeValue1, TypeValue2, Text, RewardType, RewardValue, RewardValue2, Count, State,
           ReceiveDate, ForbiddenDate, ForbiddenLevel, ExpireDate)

    // ---- nobody uses these so far ----

    static MailType GetMailType(int32_t mailClassId) {
        return mailClassId < 1000 ? static_cast<MailType>(mailClassId) : MailType::Custom;
    }
    int32_t GetSerializeLength() const;  // an estimate for cutting pages, below the real size
};

struct LoggedMail : MailInstance {
    NAMED_FIELDS_AFTER(MailInstance, RewardDate)
};

}  // namespace vyr
