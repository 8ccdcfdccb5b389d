// The player: what a login loads, the daily reset, name, tutorial and charms.
#pragma once
#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/records/ItemInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Declarations are enough here, because the header just names these types in pointers and in the
// type list. Code that builds a page from one of them, or walks it with ForEach, must include the
// record's own header.
class CoachInstance;
class DeckInstance;
class EmoticonInstance;
class EquipmentInstance;
class PlayerGachaBillingInstance;
class PlayerGachaInstance;
class PlayerTitleItemInstance;
class StackItemInstance;
class StageClearInstance;
class UnitInstance;
struct AttendanceEventInstance;
struct CoolTimeRewardInstance;
struct PackagePopupInstance;
struct QuestInstance;
struct StepPackageInstance;

struct RequestPlayerLoadInstanceList : Request<PacketType::PlayerLoadInstanceList> {
    FIELDS()
};
// Records of one kind, for a login and for the fetches that answer in this form.
struct ResponsePlayerLoadInstanceList : Response<PacketType::PlayerLoadInstanceList> {
    // A kind's code on the wire is its place here.
    template <class... T>
    struct TypeList {
        // Counts through the list until One matches: UnitInstance gives 1 and StageClearInstance
        // 4. A new kind belongs at the end, since one put in the middle would shift the codes of
        // those after it. No kind gets 0.
        template <class One>
        static constexpr uint8_t CodeOf() {
            uint8_t code = 0;
            (void)((code++, std::is_same_v<One, T>) || ...);
            // Without this check a type that isn't listed would run through the whole list and get
            // 15, the code of the last kind.
            static_assert((std::is_same_v<One, T> || ...));
            return code;
        }
    };
    using Types = TypeList<UnitInstance, EquipmentInstance, DeckInstance, StageClearInstance,
                           StackItemInstance, QuestInstance, CoachInstance, CoolTimeRewardInstance,
                           PlayerGachaInstance, StepPackageInstance, PackagePopupInstance, EmoticonInstance,
                           PlayerGachaBillingInstance, AttendanceEventInstance, PlayerTitleItemInstance>;

    // Stays 0 in a default-made answer, and Serialize throws until it is set.
    uint8_t LoadType = 0;
    // The records must all be of the kind LoadType names, because ForEach and VisitFields cast
    // them without a check. Whoever fills the list by hand has to keep the two in step.
    std::vector<std::shared_ptr<ISerializeData>> InstanceList;

    // Has to be asked for, since the constructor template below takes away the implicit one.
    ResponsePlayerLoadInstanceList() = default;
    // The code comes from T and not from the records, so even an empty page says which kind it is.
    // The records are shared with the page, not copied.
    template <class T>
    explicit ResponsePlayerLoadInstanceList(const std::vector<std::shared_ptr<T>>& page)
        : LoadType(Types::CodeOf<T>()), InstanceList(page.begin(), page.end()) {}

    // A T that isn't in Types fails to compile instead of returning false.
    template <class T>
    bool Has() const {
        return LoadType == Types::CodeOf<T>();
    }
    // T can't be deduced and must be named, as in ForEach<UnitInstance>(take). The callback gets a
    // shared_ptr and may keep the record beyond the life of the packet.
    template <class T, class F>
    void ForEach(F take) const {  // nothing when the records are of another kind
        if (!Has<T>()) return;
        for (const auto& instance : InstanceList) {
            // The static cast relies on the check of the kind above.
            if (instance) take(std::static_pointer_cast<T>(instance));
        }
    }

    // Written by hand because the records' type depends on LoadType, which a fixed list of fields
    // can't express.
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    void VisitFields(FieldVisitor& visitor) override;  // only for logs
};

struct RequestPlayerResetDaily : Request<PacketType::PlayerResetDaily> {
    // The sender's own time, which may differ from the ResetDate that comes back.
    DateTime Now;
    FIELDS(Now)
};
struct ResponsePlayerResetDaily : Response<PacketType::PlayerResetDaily> {
    // Tells a weekly reset apart from a plain daily one, so the receiver needn't work it out from
    // the date.
    bool IsWeekly = false;
    DateTime ResetDate;
    std::shared_ptr<AttendanceInstance> Attendance;
    List<std::shared_ptr<AttendanceEventInstance>> AttendanceEventList;
    std::shared_ptr<ClanMemberInstance> ClanMember;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(IsWeekly, ResetDate, Attendance, AttendanceEventList, ClanMember, Rewards)
};

struct ResponsePlayerGetSkillPiece : Response<PacketType::PlayerGetSkillPiece> {
    // The key is a pair of numbers, where the master pieces below have a single one, so the two
    // maps can't share code that takes a plain key.
    Dict<std::pair<int32_t, int32_t>, int32_t> SkillPieces{Present};
    FIELDS(SkillPieces)
};

struct ResponsePlayerGetMasterSkillPiece : Response<PacketType::PlayerGetMasterSkillPiece> {
    Dict<int32_t, int32_t> MasterSkillPieces;
    FIELDS(MasterSkillPieces)
};

struct RequestPlayerNameChange : Request<PacketType::PlayerNameChange> {
    // A signed byte, so the count can't go beyond 127. The answer brings its counterpart,
    // ChangeNameCount, for the next request.
    int8_t CurrentChangeCount = 0;
    Text ChangeName;
    FIELDS(CurrentChangeCount, ChangeName)
};
struct ResponsePlayerNameChange : Response<PacketType::PlayerNameChange> {
    int8_t ChangeNameCount = 0;
    // The name is repeated in the answer, so the receiver can take it from here and needn't
    // remember what it asked for.
    Text ChangeName;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(ChangeNameCount, ChangeName, Rewards)
};

struct RequestPlayerTakeLevelReward : Request<PacketType::PlayerTakeLevelReward> {
    // The level whose reward is wanted; the answer returns RewardLevel as the state to store.
    uint8_t NextRewardLevel = 0;
    FIELDS(NextRewardLevel)
};
struct ResponsePlayerTakeLevelReward : Response<PacketType::PlayerTakeLevelReward> {
    uint8_t RewardLevel = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(RewardLevel, Rewards)
};

// Has no request of its own kind; RequestPlayerSkipTutorial is a different packet type.
struct ResponsePlayerSetTutorial : Response<PacketType::PlayerSetTutorial> {
    uint8_t Tutorial = 0;
    FIELDS(Tutorial)
};

struct RequestPlayerSetLeaderUnit : Request<PacketType::PlayerSetLeaderUnit> {
    int32_t LeaderUnitClassId = 0;
    FIELDS(LeaderUnitClassId)
};
// Empty, so the sender keeps the class id it sent.
struct ResponsePlayerSetLeaderUnit : Response<PacketType::PlayerSetLeaderUnit> {
    FIELDS()
};

struct RequestPlayerGetCharm : Request<PacketType::PlayerGetCharm> {
    FIELDS()
};
struct ResponsePlayerGetCharm : Response<PacketType::PlayerGetCharm> {
    // Charms come in pages and aren't among the kinds of the login list, so they need this fetch
    // of their own.
    bool IsEndPage = false;
    Array<std::shared_ptr<CharmInstance>> CharmList{Present};
    FIELDS(IsEndPage, CharmList)
};

struct RequestPlayerSkipTutorial : Request<PacketType::PlayerSkipTutorial> {
    FIELDS()
};

struct RequestPlayerDenyInviteChange : Request<PacketType::PlayerDenyInviteChange> {
    // The wanted state, not a toggle: sending true twice still asks for true.
    bool DenyInvite = false;
    FIELDS(DenyInvite)
};
struct ResponsePlayerDenyInviteChange : Response<PacketType::PlayerDenyInviteChange> {
    FIELDS()
};

}  // namespace vyr
