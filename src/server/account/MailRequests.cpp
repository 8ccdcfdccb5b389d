// The mail box: goods wait in it until they are taken or too old.
#include "data/tables/ChoiceGoodInfo.h"
#include "net/packets/MailPackets.h"
#include "net/packets/RewardPackets.h"
#include "server/LocalServer.h"
#include "server/account/TutorialRequests.h"

namespace vyr {

namespace {

// Hands out the goods of mails, one chosen mail at a time or as many as possible at once. Both
// ways drop old mails first, then check date, level and room, give through a Grant and put the
// mail away. A single mail that fails a check is refused with a code, while taking all passes over
// it and leaves it in the box. Coupons and choices taken singly are also shown and logged as
// draws.
bool IsHeldBack(const MailInstance& mail, const PlayerAccount& account, DateTime now) {
    return mail.IsForbiddenDate(now) || mail.IsForbiddenLevel(account.Player->Level());
}

bool HasRoomFor(const MailInstance& mail, const Grant& grant) {
    return grant.HasRoomFor({mail.RewardType, mail.RewardValue, mail.RewardValue2, mail.Count});
}

void TakeMail(Peer& peer, const RequestMailGetReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    account.DropOldMails(now);
    const auto* found = account.Mails.Find(order.MailId);
    if (!found) throw Refusal{ResultCode::NotFoundMail};
    // The shared pointer is copied because the mail is still read after PutAway has taken it from
    // the box.
    std::shared_ptr<MailInstance> mail = *found;
    if (IsHeldBack(*mail, account, now)) throw Refusal{ResultCode::MailForbiddenTime};
    Grant grant(account, now);
    if (!HasRoomFor(*mail, grant)) throw Refusal{ResultCode::StateError};
    if (mail->RewardType == GoodType::ChoiceGood) {
        const auto& choices = InfoManager::ChoiceGoodInfos().At(mail->RewardValue)->Goods;
        // The cast turns a negative index into a huge number, so this one comparison refuses both
        // ends.
        if (static_cast<size_t>(order.SelectIndex) >= choices.size())
            throw Refusal{ResultCode::NotFoundGoods};
        grant.GiveDrawn(choices[static_cast<size_t>(order.SelectIndex)]);
    } else {
        const RewardGoodFixed good{mail->RewardType, mail->RewardValue, mail->RewardValue2, mail->Count};
        good.Type == GoodType::GachaCoupon ? grant.DrawWith(good) : grant.Give(good);
    }
    // The game shows them like a draw.
    if (mail->RewardType == GoodType::GachaCoupon || mail->RewardType == GoodType::ChoiceGood) {
        // TakeGiven empties only the step list of the grant; Result still holds the goods for the
        // answer.
        std::vector<RewardGoodFixed> given = grant.TakeGiven();
        ResponseRewardArray drawn;
        drawn.RewardsList.emplace_back(given.begin(), given.end());
        peer.Push(drawn);
        bool isCoupon = mail->RewardType == GoodType::GachaCoupon;
        account.Bought->AddDrawnLog(isCoupon ? GachaBuyType::GachaCoupon : GachaBuyType::ChoiceGood,
                                    mail->RewardValue, now, grant.TakeDrawn());
    }
    // The mail goes only after the giving, so a refusal on the way leaves it in the box.
    account.PutAway(mail->Id, now);
    if (mail->RewardType == GoodType::GachaCoupon)
        TutorialProgress::NoteButton(peer, TutorialInfo::TutoButtonType::MailGachaConfirm, now);
    ResponseMailGetReward answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TakeAllMails(Peer& peer, const RequestMailGetRewardAll&, DateTime now) {
    PlayerAccount& account = peer.Account();
    account.DropOldMails(now);
    Grant grant(account, now);
    ResponseMailGetRewardAll answer;
    answer.RemoveMailList.Make();
    // The result is shared, so goods given later show up in the answer and count when its size is
    // checked.
    answer.Rewards = grant.Result();
    for (const auto& mail : account.Mails.Values()) {
        // What no longer fits stays in the box for another request.
        if (Peer::IsNearlyFull(answer)) break;
        bool isPossible = MailInstance::IsGoodTypeForTakeAll(mail->RewardType, mail->RewardValue) &&
                          !IsHeldBack(*mail, account, now) && HasRoomFor(*mail, grant);
        if (!isPossible) continue;
        grant.Give({mail->RewardType, mail->RewardValue, mail->RewardValue2, mail->Count});
        account.PutAway(mail->Id, now);
        answer.RemoveMailList.push_back(mail->Id);
    }
    peer.Answer(answer);
}

}  // namespace

void AddMailRequests(LocalServer& server) {
    server.On(TakeMail);
    server.On(TakeAllMails);
}

}  // namespace vyr
