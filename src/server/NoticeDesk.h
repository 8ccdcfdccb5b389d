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
    NoticeDesk();
    void OfferPictures(LocalServer& server) const;
    void CheckPictures() const;  // for who looks for faults in the document

    // `web` is the address at which the pictures are offered.
    Array<std::shared_ptr<NoticeInstance>> List(DateTime now, LanguageManager::LanguageCode language,
                                                const std::string& web) const;
    // Empty without one.
    std::string FindText(uint32_t id, DateTime now, LanguageManager::LanguageCode language,
                         const std::string& web) const;

  private:
    XDocument _notices;
};

}  // namespace vyr
