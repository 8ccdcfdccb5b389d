// Who the player is: the card, and the titles that are on show.
#pragma once
#include "lobby/profile/PopupPlayerProfile.h"

namespace vyr {

class PopupPlayerProfileMainPlayerTitle;
class PopupPlayerProfileMainProfile;

class PopupPlayerProfileMain : public PopupPlayerProfileTabBase {
  public:
    void InitDetail() override;
    void SetDetail() override;

  private:
    Child<PopupPlayerProfileMainProfile> NAMED(profile);
    Child<PopupPlayerProfileMainPlayerTitle> NAMED(playerTitle);
};

}  // namespace vyr
