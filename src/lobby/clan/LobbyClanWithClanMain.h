// The clan's main page: what it is, who belongs to it, and the ways to all that it does.
#pragma once
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class ClanMark;
class LobbyClanWithClan;
class RowList;

class LobbyClanWithClanMain : public Component {
  public:
    void Init(LobbyClanWithClan& clan);
    // Needs Init before it, and a player who has a clan.
    void Refresh();

  private:
    void ClickOptionBtn();
    void ClickMissionBtn();
    void ClickBuffBtn();
    void ClickDonationBtn();
    void ClickStoreBtn();

    // Set by Init; the tab buttons call UpdateShow through it.
    Ref<LobbyClanWithClan> _clan;
    // In the order that LobbyClanMemberInfoObj::Sort gives. The rows of memberList find their
    // member here by index, so a change of this list needs a new SetCount.
    std::vector<std::shared_ptr<ClanMemberInstance>> _clanMemberList;  // as they show

    Child<ClanMark> NAMED(clanMark);
    Child<Object> NAMED(nameObj);
    Child<Label> NAMED(clanLevelLabel, Inside(nameObj));
    Child<Label> NAMED(clanNameLabel, Inside(nameObj));
    Child<Label> NAMED(clanDescriptionLabel);
    Child<Label> NAMED(memberCountLabel);
    Child<Label> NAMED(totalPointLabel);
    Click NAMED(missionButton, &LobbyClanWithClanMain::ClickMissionBtn);
    Click NAMED(buffButton, &LobbyClanWithClanMain::ClickBuffBtn);
    Click NAMED(donationButton, &LobbyClanWithClanMain::ClickDonationBtn);
    Click NAMED(storeButton, &LobbyClanWithClanMain::ClickStoreBtn);
    // Opens the Level tab, and through it the row of tabs that manage the clan.
    Click NAMED(clanInfoButton, &LobbyClanWithClanMain::ClickOptionBtn);
    Child<RowList> NAMED(memberList);
};

}  // namespace vyr
