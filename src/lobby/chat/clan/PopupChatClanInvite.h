// The clans that have invited the player, the latest at the lower edge.
#pragma once
#include <functional>

#include "core/common/Collections.h"
#include "lobby/clan/search/PopupClanInfo.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class ClanMark;
class PopupChatClan;
class PopupChatClanInviteObj;

class PopupChatClanInvite : public Component {
  public:
    // Needed before Show, which passes on the tab's ShowError.
    void Init(PopupChatClan& tab);
    void Show();
    void Hide() { Off(); }

  private:
    using Invite = std::shared_ptr<ClanInviteInstance>;

    // Draws from the player's list without asking for it, and does nothing while inactive.
    void Refresh();
    void ClickInviteInfoBtn(const Invite& invite);
    void RequestMembers(const Invite& invite, const std::shared_ptr<ClanInstance>& clan);
    void ShowClanInviteInfoPopup(const Invite& invite);
    // Static, so the error handlers keep only the invitation's number and nothing of this object.
    static void ErrorAction(uint32_t seq, int32_t error);

    Ref<PopupChatClan> _tab;
    // By clan and not by invitation, so two invitations from one clan would share an entry.
    Dict<uint32_t, PopupClanInfo::Values> _clans{Present};  // that were looked at
    Rows<PopupChatClanInviteObj> _clanInviteObjList;

    Child<Label> NAMED(emptyLabel);
    Child<ScrollView> NAMED(scrollView);
    Template<PopupChatClanInviteObj> NAMED(invitePattern, Inside(scrollView));
};

// One row of the list. It sends no request itself and only hands its invitation back.
class PopupChatClanInviteObj : public Component {
  public:
    using Invite = std::shared_ptr<ClanInviteInstance>;
    // The callback must not be empty, as the tap calls it without a check.
    void Set(const Invite& invite, std::function<void(const Invite&)> clicked);

  private:
    void ClickInviteInfoBtn();

    Invite _invite;
    std::function<void(const Invite&)> _clicked;

    Child<ClanMark> NAMED(clanMark);
    Child<Object> NAMED(nameObj);
    Child<Label> NAMED(levelLabel, Inside(nameObj));
    Child<Label> NAMED(nameLabel, Inside(nameObj));
    Click NAMED(inviteInfoButton, &PopupChatClanInviteObj::ClickInviteInfoBtn);
};

}  // namespace vyr
