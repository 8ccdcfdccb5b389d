// The player's mail. Only so many show at once: those that last longest are held back, and before them
// goods that once had no room.
#pragma once
#include <vector>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class Mailbox {
  public:
    static constexpr int32_t MaxMailCount = 100;

    Dict<uint64_t, std::shared_ptr<MailInstance>> MailList{Present};
    std::vector<std::shared_ptr<MailInstance>> MailLogList;
    bool AbleGetMailLog = true;  // it was not fetched yet

    void AddMail(const std::shared_ptr<MailInstance>& mail);  // one that is there already stays
    void RemoveMail(uint64_t mailId);
    bool IsHiddenMail(const MailInstance& mail) const;
    void RefreshHiddenMail();  // shows held-back mails while there is room
    void SetMailLogList(std::vector<std::shared_ptr<MailInstance>> mails) { MailLogList = std::move(mails); }
    void SetAbleGetMailLog(bool isAble) { AbleGetMailLog = isAble; }

    KEPT(MailLogList, AbleGetMailLog)

  private:
    void HideMailOverCount();
    int32_t VisibleCount() const;

    std::vector<uint64_t> _hiddenMails;  // the last one shows first
};

}  // namespace vyr
