// The titles and decorations that a player wears, and the small records of an account.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardInstance.h"

namespace vyr {

class PlayerTitleItemInstance : public RewardInstance {
  public:
    int32_t ClassId = 0;
    DateTime ExpireDate;

    RewardInstanceType Type() const override { return RewardInstanceType::PlayerTitleItem; }
    FIELDS(ClassId, ExpireDate)

    // ---- nobody uses these so far ----

    bool IsPermanent() const { return ExpireDate > DateTime(2050, 1, 1); }  // such dates mean never
};

struct PlayerTitleInstance : SerializeData {
    uint32_t PlayerId = 0;
    // Around the portrait. None stands for the default, here and below.
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    std::shared_ptr<PlayerTitleItemInstance> ChatBox;
    int32_t Title1 = 0;  // 0 for an empty slot
    int32_t Title2 = 0;
    int32_t Title3 = 0;
    int32_t Title4 = 0;
    int32_t Title5 = 0;

    // What is worn lasts as long as the item that was bought again.
    void Renew(const std::shared_ptr<PlayerTitleItemInstance>& item) {
        for (auto* worn : {&Outline, &ChatBox}) {
            if (*worn && (*worn)->ClassId == item->ClassId) *worn = item;
        }
    }
    FIELDS(PlayerId, Outline, ChatBox, Title1, Title2, Title3, Title4, Title5)
};

// Which content the server has opened.
struct ContentsOpenInstance : SerializeData {
    Dict<uint8_t, bool> ContentsOpens;  // by SystemContent

    bool IsOpenContent(SystemContent contentType) const {
        const bool* isOpen = ContentsOpens.Find(static_cast<uint8_t>(contentType));
        return isOpen && *isOpen;
    }
    static const std::vector<SystemContent>& SystemContentTypes() { return EnumMembers<SystemContent>(); }
    FIELDS(ContentsOpens)
};

class EmoticonInstance : public RewardInstance {
  public:
    int32_t EmoticonClassId = 0;

    RewardInstanceType Type() const override { return RewardInstanceType::Emoticon; }
    FIELDS(EmoticonClassId)
};

// An account's ids at outside sign-in services; none where it is not linked.
class SocialLink : public CommonInstance {
  public:
    uint32_t PlayerId = 0;
    Text IdKey;
    Text GoogleId;
    Text FacebookId;
    Text AppleId;

    void SetSocialId(LoginPlatformType type, const Text& id) {
        if (Text* field = FieldOf(type)) *field = id;
    }
    Text GetSocialId(LoginPlatformType type) const {
        const Text* field = const_cast<SocialLink*>(this)->FieldOf(type);
        return field ? *field : Text();
    }
    DETAIL_FIELDS(PlayerId, IdKey, GoogleId, FacebookId, AppleId)

  private:
    Text* FieldOf(LoginPlatformType type) {
        switch (type) {
            case LoginPlatformType::Google: return &GoogleId;
            case LoginPlatformType::Facebook: return &FacebookId;
            case LoginPlatformType::Apple: return &AppleId;
            default: return nullptr;
        }
    }
};

}  // namespace vyr
