// The notices of the local server, out of assets/Server/Notices, in the language of the game.
#pragma once
#include "core/common/DateTime.h"
#include "core/common/XElement.h"
#include "data/records/NoticeInstance.h"

namespace vyr {
using namespace engine;

class LocalServer;

class NoticeDesk {
  public:
    explicit NoticeDesk(LocalServer& server);
    void OfferPictures() const;

    Array<std::shared_ptr<NoticeInstance>> List(DateTime now) const;
    std::string FindText(uint32_t id) const;  // empty without one

  private:
    std::string AddressOf(const XElement& notice) const;

    LocalServer& _server;
    XDocument _notices;
};

}  // namespace vyr
