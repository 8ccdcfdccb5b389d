// The mail box, and the log of what was taken out of it or became too old.
#pragma once
#include <vector>

#include "client/AskHandlers.h"
#include "data/enums/ResultCode.h"
#include "lobby/mail/PopupLobbyHomeMailObj.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class RowList;
struct Gains;
struct ResponseMailGetReward;
struct ResponseMailGetRewardAll;
struct WebResponseMailGetLogs;

class PopupLobbyHomeMail : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;
    void ShowCompleteDetail() override;

  private:
    using Mail = PopupLobbyHomeMailObj::Mail;

    void Refresh();
    void ShowList(bool refreshPosition);
    void DropOldMails();
    Routine CoShowTimes();
    void AddMailLog(const Mail& mail, bool isTaken);

    void ClickLog();
    void ResultMailGetLogs(const WebResponseMailGetLogs& answer);
    void ClickTakeAll();
    void ResultTakeAll(const Gains& gains);
    void Take(const Mail& mail);
    void RequestTake(const Mail& mail, int32_t choice);
    void ResultTake(Held<ResponseMailGetReward> answer);
    void ShowDraw(const MailInstance& mail, Held<ResponseMailGetReward> answer);
    void ShowGains(const Gains& gains);
    void ClickHelp();

    std::vector<Mail> _mails;  // that show, in the box or in the log
    std::vector<Mail> _taken;  // with the request that runs
    bool _isLog = false;

    Child<Label> NAMED(titleLabel);
    Click NAMED(helpButton, &PopupLobbyHomeMail::ClickHelp);
    Child<Label> NAMED(countLabel);
    Child<RowList> NAMED(mailList);
    Click NAMED(logButton, &PopupLobbyHomeMail::ClickLog);
    Click NAMED(mailButton, &PopupLobbyHomeMail::ClickLog, StartsOff);  // back from there
    Child<Label> NAMED(infoLabel);
    Click NAMED(closeButton, &PopupLobbyHomeMail::Close);
    Click NAMED(cancelButton, &PopupLobbyHomeMail::Close);
    Click NAMED(takeAllButton, &PopupLobbyHomeMail::ClickTakeAll);
};

}  // namespace vyr
