/*
 * Picks one server entry from an XML category by its type and reads the addresses of its game,
 * web, CDN and entrance servers. The public constructor finds the entry and delegates to the
 * private one, which reads it.
 */
#include "data/tables/ServerInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

XElement FindServer(const XElement& category, ServerInfo::ServerType type) {
    for (const XElement& server : category.Elements("Server")) {
        if (GetEnum<ServerInfo::ServerType>(server, "Type") == type) return server;
    }
    throw DataError("there is no server of type " + EnumName(type));
}

}  // namespace

ServerInfo::GameServerInfo::GameServerInfo(const XElement& e)
    : HostName(GetString(e, "HostName")), TcpPort(GetInt(e, "TcpPort")), UdpPort(GetInt(e, "UdpPort")) {}

ServerInfo::WebServerInfo::WebServerInfo(const XElement& e) : HttpAddress(GetString(e, "HttpAddress")) {}

// The search runs before any member is set, so a missing type throws without a half-read object.
ServerInfo::ServerInfo(const XElement& category, ServerType type) : ServerInfo(FindServer(category, type)) {}

ServerInfo::ServerInfo(const XElement& server)
    : Type(GetEnum<ServerType>(server, "Type")),
      GameServer(server.Element("GameServer")),
      WebServer(server.Element("WebServer")),
      CdnServer(server.Element("CdnServer")),
      EntranceServer(server.Element("EntranceServer")) {}

}  // namespace vyr
