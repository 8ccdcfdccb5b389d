// What the game asks before it knows any other server: whether it may come in, where to go, and what is new.
#pragma once
#include "core/common/SerializeData.h"
#include "data/records/NoticeInstance.h"
#include "data/tables/LanguageManager.h"

namespace vyr::EntranceServer {

ENUM(WebPacketType, int32_t, ServerOpenCheck = 1, GetNotice, GetNoticeXmlText)
ENUM(WebPacketResult, int32_t, Success, NetworkError, GametypeError, StoreTypeError, VersionError,
     RequestUpdate, DbError = 101, NoticeNotFound = 201)
ENUM(GameType, uint8_t, None, Drenk, Osklet)
ENUM(EntranceType, int32_t, None, Develop, QA, Stage, Release)

// The addresses of one installation of the services.
struct ServerListInstance {
    struct Server {
        int32_t RegionId = 0;
        Text Address;  // of a game server
        NAMED_FIELDS(RegionId, Address)
    };

    Text GameServer;
    int32_t GameServerTcpPort = 0;
    int32_t GameServerUdpPort = 0;
    Text AccountServer;  // the web service: scheme and host
    int32_t AccountPort = 0;
    Text RankingServer;
    int32_t RankingPort = 0;
    Text CdnAddress;
    bool IsHide = false;  // the transfer of accounts
    int32_t MinVersion = 0;
    int32_t LatestVersion = 0;
    bool IsMaintenance = false;
    bool IsChatHide = false;
    Array<Server> Servers;
    NAMED_FIELDS(GameServer, GameServerTcpPort, GameServerUdpPort, AccountServer, AccountPort, RankingServer,
                 RankingPort, CdnAddress, IsHide, MinVersion, LatestVersion, IsMaintenance, IsChatHide,
                 Servers)
};

struct WebRequestServerOpenCheck {
    static constexpr WebPacketType DataType = WebPacketType::ServerOpenCheck;
    uint8_t StoreType = 0;
    uint8_t Type = 0;  // the ServerInfo::ServerType of the build
    int32_t Version = 0;
    int32_t Check = 0;
    Text Adid;  // of the device
    NAMED_FIELDS(StoreType, Type, Version, Check, Adid)
};
struct WebResponseServerOpenCheck {
    bool ServerOpen = false;
    DateTime StartTime;  // of the time in which it is closed
    DateTime EndTime;
    EntranceType Type{};
    std::shared_ptr<ServerListInstance> ServerList;  // none: the game is too old
    bool IsPreDown = false;
    NAMED_FIELDS(ServerOpen, StartTime, EndTime, Type, ServerList, IsPreDown)
};

struct WebRequestGetNotice {
    static constexpr WebPacketType DataType = WebPacketType::GetNotice;
    LanguageCode Language = LanguageManager::Code();
    NAMED_FIELDS(Language)
};
struct WebResponseGetNotice {
    Array<std::shared_ptr<NoticeInstance>> NoticeList;
    NAMED_FIELDS(NoticeList)
};

struct WebRequestGetNoticeXmlText {
    static constexpr WebPacketType DataType = WebPacketType::GetNoticeXmlText;
    uint32_t NoticeId = 0;
    LanguageCode Language = LanguageManager::Code();
    NAMED_FIELDS(NoticeId, Language)
};
struct WebResponseGetNoticeXmlText {
    Text XmlText;
    NAMED_FIELDS(XmlText)
};

}  // namespace vyr::EntranceServer
