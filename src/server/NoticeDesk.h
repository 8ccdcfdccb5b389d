// The notices of the local server, out of assets/Server/Notices, in the language of whoever asks.
#pragma once
#include "core/common/DateTime.h"
#include "core/common/XElement.h"
#include "data/records/NoticeInstance.h"
#include "data/tables/LanguageManager.h"

namespace vyr {
using namespace engine;

class LocalServer;

class NoticeDesk {
  public:
    explicit NoticeDesk(LocalServer& server);
    void OfferPictures() const;

    Array<std::shared_ptr<NoticeInstance>> List(DateTime now, LanguageManager::LanguageCode language) const;
    // Empty without one.
    std::string FindText(uint32_t id, DateTime now, LanguageManager::LanguageCode language) const;

  private:
    std::string AddressOf(const XElement& notice, LanguageManager::LanguageCode language) const;

    LocalServer& _server;
    XDocument _notices;
};

}  // namespace vyr
