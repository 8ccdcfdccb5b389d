// Mail with its rewards.
#pragma once
#include "data/records/MailInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseMailGetList : Response<PacketType::MailGetList> {
    Array<std::shared_ptr<MailInstance>> MailList{Present};
    FIELDS(MailList)
};

struct RequestMailGetReward : Request<PacketType::MailGetReward> {
    uint64_t MailId = 0;
    // Sent for a single mail; taking everything at once has no such choice.
    int32_t SelectIndex = 0;
    FIELDS(MailId, SelectIndex)
};
struct ResponseMailGetReward : Response<PacketType::MailGetReward> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

// Names no mails, so the receiver learns which were used up from the response's RemoveMailList.
struct RequestMailGetRewardAll : Request<PacketType::MailGetRewardAll> {
    FIELDS()
};
struct ResponseMailGetRewardAll : Response<PacketType::MailGetRewardAll> {
    std::shared_ptr<vyr::Rewards> Rewards;
    // Holds the ids to remove; mails not listed here stay, so the box mustn't simply be cleared.
    List<uint64_t> RemoveMailList;
    FIELDS(Rewards, RemoveMailList)
};

// Carries one mail to add to the list already held, not a fresh list.
struct ResponseMailNewGet : Response<PacketType::MailNewGet> {
    bool IsRewardMail = false;
    std::shared_ptr<MailInstance> Mail;
    FIELDS(IsRewardMail, Mail)
};

}  // namespace vyr
