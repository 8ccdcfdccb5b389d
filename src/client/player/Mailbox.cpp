/*
 * Keeps the player's mail and limits how many show at once. A held-back mail stays in MailList,
 * and only its id goes into _hiddenMails, so the visible number is the difference of the two
 * sizes.
 */
#include "client/player/Mailbox.h"

#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "data/records/MailInstance.h"

namespace vyr {

void Mailbox::AddMail(const std::shared_ptr<MailInstance>& mail) {
    if (!mail) return;
    MailList.TryAdd(mail->Id, mail);
    HideMailOverCount();
    PlayerNews::Note(PlayerPart::Mail);
}

void Mailbox::RemoveMail(uint64_t mailId) {
    // The id must leave both lists, or VisibleCount would subtract a mail that is gone.
    std::erase(_hiddenMails, mailId);
    if (MailList.Remove(mailId)) PlayerNews::Note(PlayerPart::Mail);
}

bool Mailbox::IsHiddenMail(const MailInstance& mail) const {
    return std::ranges::find(_hiddenMails, mail.Id) != _hiddenMails.end();
}

int32_t Mailbox::VisibleCount() const {
    return static_cast<int32_t>(MailList.size()) - static_cast<int32_t>(_hiddenMails.size());
}

// Of those that end at all: first what once had no room, then the one that lasts longest.
void Mailbox::HideMailOverCount() {
    if (VisibleCount() <= MaxMailCount) return;
    auto order = [](const MailInstance& mail) {
        // Pairs compare their first part first: a MailReward mail that ends tomorrow is held back
        // before another that ends in a month.
        return std::pair(mail.TypeValue1 == static_cast<int32_t>(LogActionType::MailReward), mail.ExpireDate);
    };
    const MailInstance* latest = nullptr;
    for (const auto& [id, mail] : MailList) {
        bool isCandidate =
            !mail->IsEternalMail() && !IsHiddenMail(*mail) && mail->ExpireDate > InfoManager::Now();
        if (isCandidate && (!latest || order(*mail) > order(*latest))) latest = mail.get();
    }
    // One is enough, since mails are added singly: 101 visible become 100. If none can be held
    // back, all stay visible.
    if (latest) _hiddenMails.push_back(latest->Id);
}

// With 98 visible and 3 held back, two come out and one stays hidden.
void Mailbox::RefreshHiddenMail() {
    while (!_hiddenMails.empty() && VisibleCount() < MaxMailCount) _hiddenMails.pop_back();
    PlayerNews::Note(PlayerPart::Mail);
}

}  // namespace vyr
