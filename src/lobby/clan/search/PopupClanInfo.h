// Tells about a clan: what it says of itself, and who belongs to it. An invitation is answered here.
//
//   PopupManager::ShowAddPopup<PopupClanInfo>({.clan = clan, .members = members, .inviteSeq = invite->Seq});
#pragma once
#include <memory>
#include <vector>

#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class ClanMark;
class RowList;
enum class LanguageKey : int32_t;

class PopupClanInfo : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<ClanInstance> clan;
        std::vector<std::shared_ptr<ClanMemberInstance>> members;
        uint32_t inviteSeq = 0;  // 0: the clan has not invited the player
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickDeclineBtn();
    void ClickAcceptBtn();
    void AskFirst(LanguageKey question, void (PopupClanInfo::*answer)());
    void Accept();
    void ResultAccept();
    void Decline();
    void ErrorAction(ResultCode code);

    Values _values;

    Child<ClanMark> NAMED(clanMark);
    Child<Object> NAMED(nameObj);
    Child<Label> NAMED(levelLabel, Inside(nameObj));
    Child<Label> NAMED(nameLabel, Inside(nameObj));
    Child<Label> NAMED(descriptionLabel);
    Child<Label> NAMED(memberCountLabel);
    Child<Label> NAMED(totalPointLabel);
    Child<Label> NAMED(weeklyPointLabel);
    Child<RowList> NAMED(memberList);
    Click NAMED(okButton, &PopupClanInfo::Close);
    Click NAMED(declineButton, &PopupClanInfo::ClickDeclineBtn);
    Click NAMED(acceptButton, &PopupClanInfo::ClickAcceptBtn);
    Click NAMED(closeButton, &PopupClanInfo::Close);
};

}  // namespace vyr
