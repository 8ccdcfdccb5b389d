// All that the server keeps of one clan.
#pragma once
#include "data/records/ClanInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct ClanApplication : SerializeData {
    uint32_t Seq = 0;
    uint32_t PlayerId = 0;
    vyr::Text Text;
    DateTime Date;
    KEPT_FIELDS(4, Seq, PlayerId, Text, Date)
};

struct ClanMemo : SerializeData {
    uint32_t Id = 0;
    uint32_t PlayerId = 0;
    As<int32_t, ClanMemoInstance::MemoType> Type{};
    std::string PlayerName;
    std::string Text;
    DateTime Date;
    KEPT_FIELDS(6, Id, PlayerId, Type, PlayerName, Text, Date)
};

struct ClanRecord : SerializeData {
    std::shared_ptr<ClanInstance> Info = std::make_shared<ClanInstance>();
    Dict<int64_t, std::shared_ptr<ClanMemberInstance>> Members{Present};
    Dict<int32_t, std::shared_ptr<ClanBuffInstance>> Buffs{Present};
    Dict<uint8_t, std::shared_ptr<ClanBuffSlotInstance>> Slots{Present};
    List<ClanApplication> Applications{Present};
    List<ClanMemo> Memos{Present};                                   // the last ones, oldest first
    List<std::shared_ptr<ClanDonationInstance>> Donations{Present};  // of the day below
    DateTime Day;
    int32_t DonationVersion = 1;
    Dict<int64_t, DateTime> Parted{Present};  // when somebody has left, declined, or was sent away or refused
    KEPT_FIELDS(9, Info, Members, Buffs, Slots, Applications, Memos, Donations, Day, DonationVersion, Parted)
};

struct ClanHelpGiven : SerializeData {
    uint32_t GiverId = 0;
    uint32_t TargetId = 0;  // a player, or the clan
    int32_t BuffClassId = 0;
    uint8_t BuffLevel = 0;
    DateTime Date;
    KEPT_FIELDS(5, GiverId, TargetId, BuffClassId, BuffLevel, Date)
};

// Who asks for help with a study, and who has given it.
struct ClanHelpBoard : SerializeData {
    std::shared_ptr<ClanHelpInstance> Clan;  // none before the first request
    Dict<int64_t, std::shared_ptr<ClanMemberHelpInstance>> Members{Present};
    List<ClanHelpGiven> Given{Present};  // of the last day
    int32_t Version = 1;
    KEPT_FIELDS(4, Clan, Members, Given, Version)
};

// What a player has of it.
struct ClanLife : SerializeData {
    uint32_t ClanId = 0;
    Dict<int32_t, std::shared_ptr<ClanBuffInstance>> Buffs{Present};
    Dict<uint8_t, std::shared_ptr<ClanBuffSlotInstance>> Slots{Present};
    List<ClanApplication> Invitations{Present};  // PlayerId: the clan's id
    KEPT_FIELDS(4, ClanId, Buffs, Slots, Invitations)
};

}  // namespace vyr
