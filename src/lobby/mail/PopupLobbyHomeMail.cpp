/*
 * Runs one popup that switches a single row list between the mail box and its log. ShowList
 * rebuilds _mails from the player's data according to _isLog, and the rows then read _mails by
 * index. Taking goes from a row or the button for all through a request whose mails wait in
 * _taken; the answer moves them to the log and then shows the gains or a draw. While the popup
 * runs, a routine updates the remaining times each second and drops expired mails.
 */
#include "lobby/mail/PopupLobbyHomeMail.h"

#include <algorithm>

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/InterfaceMarks.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MailInstance.h"
#include "data/tables/ChoiceGoodInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/mail/PopupMailRewardChoice.h"
#include "net/packets/MailPackets.h"
#include "net/web/AccountMessages.h"
#include "story/tutorial/TutoButton.h"
#include "story/tutorial/TutoChat.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::PopupLobbyHomeMail)

namespace vyr {

namespace {

// IsTutoMail compares this with the RewardValue of a coupon mail, which is otherwise looked up as
// a key in GachaInfos.
constexpr int32_t TutorialCoupon = 99999;

bool IsTutoMail(const MailInstance& mail) {
    return mail.RewardType == GoodType::GachaCoupon && mail.RewardValue == TutorialCoupon;
}

// A default RewardDate means the mail was never taken, so it is sorted by the date it expired.
DateTime LogDateOf(const MailInstance& mail) {
    return mail.RewardDate == DateTime() ? mail.ExpireDate : mail.RewardDate;
}

// Why the player cannot hold the good; none when that is possible.
std::optional<LanguageKey> LackOfRoom(const MailInstance& mail) {
    // No value means there is room; callers test the result as "something is in the way".
    if (MyPlayer()->HasRoomFor({mail.RewardType, mail.RewardValue, mail.RewardValue2, mail.Count}))
        return std::nullopt;
    // Only properties have texts of their own: a full FanCoin gives MailGetFanCoinOver, while
    // equipment without room gives the general MailGetStackItemOver.
    if (mail.RewardType != GoodType::Property) return LanguageKey::MailGetStackItemOver;
    switch (static_cast<PropertyType>(mail.RewardValue)) {
        case PropertyType::StaminaFree:
        case PropertyType::StaminaPaid: return LanguageKey::MailGetStaminaOver;
        case PropertyType::FanCoin: return LanguageKey::MailGetFanCoinOver;
        default: return LanguageKey::MailGetStackItemOver;
    }
}

// Leaves out room on purpose of its callers: CanTakeAll and WhyNoneIsTaken combine it with
// LackOfRoom, so a mail that may be taken but does not fit can name its own reason.
bool IsForAll(const MailInstance& mail) {
    return GameManager::IsValidMail(mail) && !mail.IsForbiddenDate(InfoManager::Now()) &&
           !mail.IsForbiddenLevel(MyPlayer()->Level()) &&
           MailInstance::IsGoodTypeForTakeAll(mail.RewardType, mail.RewardValue);
}

// Also of those that are held back: they come with the others.
bool CanTakeAll() {
    return std::ranges::any_of(MyPlayer()->MailList.Values(),
                               [](const auto& mail) { return IsForAll(*mail) && !LackOfRoom(*mail); });
}

// Meant for when CanTakeAll is false. A mail that passes IsForAll then lacks room, so the first
// such mail gives the reason; if there is none, the rest are locked, invalid or of a kind that
// must be taken singly.
LanguageKey WhyNoneIsTaken() {
    if (MyPlayer()->MailList.empty()) return LanguageKey::NoMailText;
    for (const auto& [id, mail] : MyPlayer()->MailList) {
        std::optional<LanguageKey> reason = IsForAll(*mail) ? LackOfRoom(*mail) : std::nullopt;
        if (reason) return *reason;
    }
    return LanguageKey::MailNotTakeAllText;
}

}  // namespace

void PopupLobbyHomeMail::InitDetail() {
    // The first callback wires a row to Take, the second fills it for an index into _mails. That
    // index is only good for the list of the last ShowList, so _mails and the count must change
    // together.
    mailList->dragPanel->Init<PopupLobbyHomeMailObj>(
        [this](int, PopupLobbyHomeMailObj& row) { row.Init(Bound(this, &PopupLobbyHomeMail::Take)); },
        [this](int index, PopupLobbyHomeMailObj& row) {
            const Mail& mail = _mails[static_cast<size_t>(index)];
            row.Set(mail, _isLog);
            // Set for each row with true or false, so that a row which showed the tutorial mail
            // before does not keep its mark.
            TutoButton::InitTutoButton(row.takeButton->GetObject(), TutoButton::Type::MailGacha,
                                       !_isLog && IsTutoMail(*mail));
        });
    mailList->SetCount(0, true);
    TutoButton::InitTutoButton(cancelButton->GetObject(), TutoButton::Type::LobbyMailClose);
    PlayerNews::Listen(this, {PlayerPart::Mail}, &PopupLobbyHomeMail::Refresh);
}

// Old mails are dropped and the hidden ones worked out before ShowList, because it filters by the
// latter and does not test expiry itself.
void PopupLobbyHomeMail::ShowDetail() {
    _isLog = false;
    DropOldMails();
    MyPlayer()->RefreshHiddenMail();
    ShowList(true);
    StartRoutine(CoShowTimes());
}

void PopupLobbyHomeMail::ShowCompleteDetail() {
    if (MyPlayer()->IsEndTutorial()) InterfaceMarks::ShowFirstHelpCheck(HelpType::Mail, 0, nullptr);
}

// Keeps the scroll position. A closed popup can skip the news, since ShowDetail builds the list
// anew.
void PopupLobbyHomeMail::Refresh() {
    if (IsShow()) ShowList(false);
}

void PopupLobbyHomeMail::ShowList(bool refreshPosition) {
    const ClientPlayerInstance& player = *MyPlayer();
    _mails.clear();
    if (_isLog) {
        _mails = player.MailLogList;
    } else {
        for (const auto& [id, mail] : player.MailList) {
            // Hidden mails are left out of the rows and of the count, yet CanTakeAll still looks
            // at them.
            if (GameManager::IsValidMail(*mail) && !player.IsHiddenMail(*mail)) _mails.push_back(mail);
        }
        // Pairs compare their first part first and false sorts before true, so the tutorial mail
        // leads whatever its date; the others follow with the earliest expiry on top.
        std::ranges::stable_sort(
            _mails, {}, [](const Mail& mail) { return std::pair(!IsTutoMail(*mail), mail->ExpireDate); });
    }
    titleLabel->SetText(LanguageManager::GetText(_isLog ? LanguageKey::GetMailLog : LanguageKey::Mail));
    countLabel->SetText(std::to_string(_mails.size()) + "/" + std::to_string(Mailbox::MaxMailCount));
    mailList->emptyLabel->SetText(
        LanguageManager::GetText(_isLog ? LanguageKey::NoMailLogText : LanguageKey::NoMailText));
    // Comes after _mails is filled, as the rows are set from it.
    mailList->SetCount(static_cast<int>(_mails.size()), refreshPosition);
    logButton->SetActive(!_isLog);
    mailButton->SetActive(_isLog);
    infoLabel->SetActive(!_isLog);
    takeAllButton->SetActive(!_isLog);
    // Grey is only a look: the button still takes clicks, and ClickTakeAll then answers with the
    // reason as a toast.
    bool canTakeAll = CanTakeAll();
    takeAllButton->GetComponent<Sprite>()->SetColor(canTakeAll ? Color() : Color{0.6f, 0.6f, 0.6f});
    RewardBtnGlow::Show(*takeAllButton, canTakeAll);
}

// What has become too old leaves the box, also while that is closed.
void PopupLobbyHomeMail::DropOldMails() {
    for (const Mail& mail : MyPlayer()->MailList.Values()) {
        // A mail whose ExpireDate equals the present moment counts as old, which agrees with
        // ShowTime, where the button needs now to be before it.
        if (mail->ExpireDate > InfoManager::Now()) continue;
        // Passing false leaves RewardDate at its default, and by that the log later tells an
        // expired mail from a taken one.
        AddMailLog(mail, false);
        MyPlayer()->RemoveMail(mail->Id);
    }
}

// Waits before its first update because ShowList has just set the times. While the log shows, it
// neither touches the rows, whose dates are fixed, nor drops old mails; that resumes on the first
// tick back in the box.
Routine PopupLobbyHomeMail::CoShowTimes() {
    while (true) {
        co_await RealSeconds(1);
        if (_isLog || !MyPlayer()) continue;
        DateTime now = InfoManager::Now();
        for (auto* row : mailList->dragPanel->GetAll<PopupLobbyHomeMailObj>()) {
            if (row->IsActive()) row->ShowTime(now);
        }
        DropOldMails();
    }
}

// ---- the log ----

// Before it was fetched there is none: the server has these mails in it by then.
void PopupLobbyHomeMail::AddMailLog(const Mail& mail, bool isTaken) {
    ClientPlayerInstance& player = *MyPlayer();
    if (player.AbleGetMailLog) return;
    // Written to the shared mail itself, before it enters the log, since the log rows and
    // LogDateOf read it from there.
    if (isTaken) mail->RewardDate = InfoManager::Now();
    // Works on a copy and hands the whole list back. The new entry goes to the front to keep the
    // latest first, and as one is added at a time, removing one from the end is enough to hold the
    // limit.
    std::vector<Mail> log = player.MailLogList;
    log.insert(log.begin(), mail);
    if (log.size() > Mailbox::MaxMailCount) log.pop_back();
    player.SetMailLogList(std::move(log));
}

// Serves both the log and the mail button. The first visit to the log asks the server and switches
// only when the answer comes; later ones just flip _isLog, since AddMailLog keeps the fetched list
// up to date.
void PopupLobbyHomeMail::ClickLog() {
    if (!_isLog && MyPlayer()->AbleGetMailLog)
        return Ask(this, WebRequestMailGetLogs(), &PopupLobbyHomeMail::ResultMailGetLogs);
    _isLog = !_isLog;
    ShowList(true);
}

void PopupLobbyHomeMail::ResultMailGetLogs(const WebResponseMailGetLogs& answer) {
    std::vector<Mail> log(answer.MailList.begin(), answer.MailList.end());
    // Latest first, the order AddMailLog relies on when it inserts at the front and cuts at the
    // end.
    std::ranges::stable_sort(log, std::greater(), [](const Mail& mail) { return LogDateOf(*mail); });
    MyPlayer()->SetMailLogList(std::move(log));
    // From here on AddMailLog adds entries locally and ClickLog no longer asks.
    MyPlayer()->SetAbleGetMailLog(false);
    _isLog = true;
    ShowList(true);
}

// ---- taking ----

void PopupLobbyHomeMail::ClickTakeAll() {
    if (!CanTakeAll()) return FrontUiManager::ShowToast(WhyNoneIsTaken());
    // Remembers the box as it was before the request; ResultTakeAll finds what was taken by
    // looking for mails that are gone from the box.
    _taken = MyPlayer()->MailList.Values();
    Ask(this, RequestMailGetRewardAll(), &PopupLobbyHomeMail::ResultTakeAll);
}

void PopupLobbyHomeMail::ResultTakeAll(const Gains& gains) {
    for (const Mail& mail : std::exchange(_taken, {})) {
        if (!MyPlayer()->MailList.Contains(mail->Id)) AddMailLog(mail, true);
    }
    ShowGains(gains);
}

// Room is tested first, before any question is asked. Then a choice good opens its own popup, a
// coupon asks for confirmation, and everything else is requested at once with choice 0.
void PopupLobbyHomeMail::Take(const Mail& mail) {
    if (std::optional<LanguageKey> reason = LackOfRoom(*mail))
        return FrontUiManager::ShowToast(LanguageManager::GetText(*reason));
    if (mail->RewardType == GoodType::ChoiceGood)
        return PopupManager::Show<PopupMailRewardChoice>(
            {.mail = mail, .take = Bound(this, &PopupLobbyHomeMail::RequestTake)});
    if (mail->RewardType != GoodType::GachaCoupon) return RequestTake(mail, 0);
    std::string name = GameTexts::GetGoodName(mail->RewardType, mail->RewardValue, mail->RewardValue2);
    std::string question = LanguageManager::GetText(LanguageKey::ConfirmUseItem, name, mail->Count);
    // The question may outlive this popup, so the callback tests life before it uses it.
    auto take = [life = Ref<PopupLobbyHomeMail>(this), mail] {
        if (life) life->RequestTake(mail, 0);
    };
    if (IsTutoMail(*mail)) return TutoChat::ShowCommonPopup(question, take);
    FrontUiManager::ShowCommonPopup("", question, take, nullptr);
}

void PopupLobbyHomeMail::RequestTake(const Mail& mail, int32_t choice) {
    _taken = {mail};
    // Must come before the request: ShowDraw takes whatever is in these arrays as the draws of
    // this mail.
    MyPlayer()->ClearRewardArrayList();
    RequestMailGetReward order;
    order.MailId = mail->Id;
    order.SelectIndex = choice;
    Ask(this, order, &PopupLobbyHomeMail::ResultTake);
}

// How what came out of a mail is shown: None for everything but draws.
static GachaType GachaTypeOf(const MailInstance& mail) {
    // For a choice good the type hangs on the table entry of the whole choice, not on the good
    // that was picked.
    if (mail.RewardType == GoodType::ChoiceGood) {
        const ChoiceGoodInfo* choice = InfoManager::ChoiceGoodInfos().Find(mail.RewardValue);
        return choice ? choice->GachaType : GachaType::None;
    }
    const GachaInfo* gacha =
        mail.RewardType == GoodType::GachaCoupon ? InfoManager::GachaInfos().Find(mail.RewardValue) : nullptr;
    return gacha ? gacha->GachaType : GachaType::None;
}

// The answer is held until Take. Its gains are read before that, and a draw needs the player's
// state from before it as well.
void PopupLobbyHomeMail::ResultTake(Held<ResponseMailGetReward> answer) {
    std::vector<Mail> taken = std::exchange(_taken, {});
    for (const Mail& mail : taken) AddMailLog(mail, true);
    if (taken.size() == 1 && GachaTypeOf(*taken[0]) != GachaType::None) return ShowDraw(*taken[0], answer);
    Gains gains = answer.Gains();
    answer.Take();
    MyPlayer()->ClearRewardArrayList();
    ShowGains(gains);
}

// Who was drawn and is there already must be known before the player gets them all.
void PopupLobbyHomeMail::ShowDraw(const MailInstance& mail, Held<ResponseMailGetReward> answer) {
    ClientPlayerInstance& player = *MyPlayer();
    std::vector<RewardGoodFixed> drawn;
    for (int32_t i = 0; i < player.GetRewardArrayCount(); i++)
        std::ranges::copy(player.GetRewardArray(i), std::back_inserter(drawn));
    // Gives indexes into drawn, so drawn must keep its order until Play.
    std::vector<int32_t> duplicates = player.GetGachaChangeRewardIndex(drawn);
    Gains gains = answer.Gains();
    answer.Take();
    player.ClearRewardArrayList();
    // Without draws there is nothing to play, and the plain reward popup shows the gains.
    if (drawn.empty()) return ShowGains(gains);
    bool isCoupon = mail.RewardType == GoodType::GachaCoupon;
    GachaShowManager* show = GachaShowManager::GetInstance(LobbyPort::Get().RootPanel());
    show->Play(GachaTypeOf(mail), isCoupon ? mail.RewardValue : 0, drawn, duplicates, gains.Goods);
    // This path does not go through ShowGains, so the screen behind is refreshed when the show
    // ends.
    show->SetEndAction([] { LobbyPort::Get().CurrentRefresh(); });
}

// The screen behind the box shows what the player owns now, too.
void PopupLobbyHomeMail::ShowGains(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->CurrentRefresh();
}

void PopupLobbyHomeMail::ClickHelp() { FrontUiManager::ShowHelpPopup(HelpType::Mail); }

}  // namespace vyr
