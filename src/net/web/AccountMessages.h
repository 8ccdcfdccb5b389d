// Accounts, the game's servers, support, and logs of mails and draws.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"
#include "data/records/GachaInstances.h"
#include "data/records/MailInstance.h"
#include "net/WebPacketType.h"

namespace vyr {

struct WebRequestServerGetAddress {
    static constexpr WebPacketType DataType = WebPacketType::ServerGetAddress;
    int32_t Id = 0;  // of a game server
    NAMED_FIELDS(Id)
};
struct WebResponseServerGetAddress {
    Text Address;
    NAMED_FIELDS(Address)
};

struct WebRequestAccountCreate {
    static constexpr WebPacketType DataType = WebPacketType::AccountCreate;
    Text Name;
    LoginPlatformType Platform{};  // None: a guest
    Text SocialId;                 // at that platform
    vyr::StoreType StoreType{};
    Text Adid;  // of the device
    NAMED_FIELDS(Name, Platform, SocialId, StoreType, Adid)
};
struct WebResponseAccountCreate {
    uint32_t Id = 0;
    Text IdKey;  // logs the account in
    NAMED_FIELDS(Id, IdKey)
};

struct WebRequestAccountCustomerQuestion {
    static constexpr WebPacketType DataType = WebPacketType::AccountCustomerQuestion;
    Text Content;
    Text EmailAddress;
    NAMED_FIELDS(Content, EmailAddress)
};
struct WebResponseAccountCustomerQuestion {
    NAMED_FIELDS()
};

struct WebRequestMailGetLogs {
    static constexpr WebPacketType DataType = WebPacketType::MailGetLogs;
    uint32_t LastId = 0;  // 0: from the newest one on
    NAMED_FIELDS(LastId)
};
struct WebResponseMailGetLogs {
    List<std::shared_ptr<LoggedMail>> MailList;
    NAMED_FIELDS(MailList)
};

struct WebRequestCustomerAsk {
    static constexpr WebPacketType DataType = WebPacketType::CustomerAsk;
    engine::Text Text;
    engine::Text EMail;  // for the answer
    NAMED_FIELDS(Text, EMail)
};
struct WebResponseCustomerAsk {
    NAMED_FIELDS()
};

struct WebRequestLogGachaGet {
    static constexpr WebPacketType DataType = WebPacketType::LogGachaGet;
    NAMED_FIELDS()
};
struct WebResponseLogGachaGet {
    List<std::shared_ptr<LogGachaRewardInstance>> LogGachaList;
    NAMED_FIELDS(LogGachaList)
};

}  // namespace vyr
