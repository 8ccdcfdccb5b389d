// The servers that this build talks to. The entrance service replaces them by those that it names.
#pragma once
#include <string>

#include "core/common/Enum.h"
#include "core/common/XElement.h"

namespace vyr {
using namespace engine;

class ServerInfo {
  public:
    CLASS_ENUM(ServerType, int32_t, Test, QA, Release, Local, Qrn, Wvt)

    struct GameServerInfo {
        std::string HostName;
        int32_t TcpPort = 0;
        int32_t UdpPort = 0;
        explicit GameServerInfo(const XElement& e);
        void SetHostName(std::string hostName) { HostName = std::move(hostName); }
        void SetTcpPort(int32_t port) { TcpPort = port; }
        void SetUdpPort(int32_t port) { UdpPort = port; }
    };

    struct WebServerInfo {
        std::string HttpAddress;  // with its port, without a slash at the end
        explicit WebServerInfo(const XElement& e);
        void SetAddress(std::string address) { HttpAddress = std::move(address); }
        void SetAddress(const std::string& address, int32_t port) {
            HttpAddress = address + ":" + std::to_string(port);
        }
    };

    // The first server of that type in the document; without one a DataError.
    ServerInfo(const XElement& category, ServerType type);

    ServerType Type;
    GameServerInfo GameServer;
    WebServerInfo WebServer;
    WebServerInfo CdnServer;
    WebServerInfo EntranceServer;
    bool HideTransferAccount = false;
    void SetHideTransferAccount(bool hide) { HideTransferAccount = hide; }

  private:
    explicit ServerInfo(const XElement& server);
};

}  // namespace vyr
