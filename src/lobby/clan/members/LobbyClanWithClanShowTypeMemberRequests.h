// Who asks to join the clan, the oldest request first.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "engine/Component.h"
#include "ui/pieces/RowPerson.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonLeaderIcon;
class LobbyClanManager;
class RowList;

// Ties the row list to the join requests that MyPlayer holds. The click methods and the result
// methods work as pairs, joined by _askedSeq.
class LobbyClanWithClanShowTypeMemberRequests : public Component {
  public:
    void Init(LobbyClanManager& manager);
    void Show();

  private:
    void Refresh();
    void ClickInviteAcceptBtn(uint32_t seq);
    void ClickInviteCancelBtn(uint32_t seq);
    void ResultAccept();
    void ResultDeny();
    // Takes the errors of both answers, except for a deny whose request had expired.
    void ErrorAction(int32_t error);
    void ErrorGetList(int32_t error);

    // Set in Init from the caller's object; errors that the page doesn't settle itself are told to
    // it.
    Ref<LobbyClanManager> _manager;
    uint32_t _clanId = 0;    // whose requests were fetched last
    uint32_t _askedSeq = 0;  // of the request that is being answered
    // Sorted copy made by Refresh; a row's index is a position in this list.
    std::vector<std::shared_ptr<ClanRequestInstance>> _requests;

    Child<Label> NAMED(countLabel);
    Child<RowList> NAMED(requestRows);
};

class LobbyClanWithClanShowTypeMemberRequestsObj : public Component {
  public:
    // Both get the request's Seq and not the row's index, since indices shift as soon as a request
    // is removed.
    struct Actions {
        std::function<void(uint32_t seq)> accept, deny;
    };
    void Init(Actions actions);
    void Set(const ClanRequestInstance& request);

  private:
    void ClickInviteAcceptBtn() { Answer(_actions.accept); }
    void ClickInviteCancelBtn() { Answer(_actions.deny); }
    void Answer(const std::function<void(uint32_t seq)>& action);

    // Both come from the last Set: _seq goes to the actions, _playerId opens the profile.
    uint32_t _seq = 0, _playerId = 0;
    RowPerson _person;
    Actions _actions;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(dateLabel);
    Child<Label> NAMED(joinTextLabel);
    Click NAMED(inviteCancelButton, &LobbyClanWithClanShowTypeMemberRequestsObj::ClickInviteCancelBtn);
    Click NAMED(inviteAcceptButton, &LobbyClanWithClanShowTypeMemberRequestsObj::ClickInviteAcceptBtn);
};

}  // namespace vyr
