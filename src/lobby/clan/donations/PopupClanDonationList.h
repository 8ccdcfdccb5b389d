// Who has donated today. A tap on a face opens the profile.
#pragma once
#include "lobby/clan/donations/ClanDonors.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class ClanTag;
class CommonLeaderIcon;
class RowList;

class PopupClanDonationList : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;

  private:
    // Rows read this by index, so its size has to match the count last given to donorList.
    std::vector<ClanDonor> _donors;

    Child<RowList> NAMED(donorList);
    // Both buttons only close: the list is for reading and sends nothing.
    Click NAMED(okButton, &PopupClanDonationList::Close);
    Click NAMED(closeButton, &PopupClanDonationList::Close);
};

class PopupClanDonationListObj : public Component {
  public:
    void Init();
    void Set(const ClanDonor& donor);

  private:
    // 0 until the first Set; the face's click action reads it at the moment of the tap.
    uint32_t _playerId = 0;
    // Made in Init and used by Set, so Init has to come first.
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(nameLabel);
    Child<ClanTag> NAMED(memberTypeTag);
    Child<Label> NAMED(goldDonationCountLabel);
    Child<Label> NAMED(rubyDonationCountLabel);
};

}  // namespace vyr
