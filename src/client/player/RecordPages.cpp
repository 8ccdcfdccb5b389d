/*
 * Shares one collector of record pages among whoever listens at the same time, and starts afresh
 * once nobody holds it.
 */
#include "client/player/RecordPages.h"

#include "net/NetworkManager.h"

namespace vyr {

static std::weak_ptr<RecordPages> running;

std::shared_ptr<RecordPages> RecordPages::Listen() {
    std::shared_ptr<RecordPages> pages = running.lock();
    if (pages) return pages;
    running = pages = std::make_shared<RecordPages>();
    // The raw pointer adds no owner, so the last holder's release ends the object.
    pages->_listener =
        NetworkManager::GetInstance()->SetListener([pages = pages.get()](const PacketPtr& packet) {
            if (auto page = std::dynamic_pointer_cast<ResponsePlayerLoadInstanceList>(packet))
                pages->Add(*page);
        });
    return pages;
}

}  // namespace vyr
