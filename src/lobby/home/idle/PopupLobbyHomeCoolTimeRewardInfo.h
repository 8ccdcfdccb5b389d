// What somebody in the home's room earns, how fast, and how much of it can wait.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;
class CoolTimeRewardInfo;

class PopupLobbyHomeCoolTimeRewardInfo : public PopupBase {
  public:
    struct Values {
        const CoolTimeRewardInfo* info = nullptr;
    };
    void SetDetail(const Values& values);
    void InitDetail() override;

  private:
    Ref<CommonItemIcon> _itemIcon;

    Child<Label> NAMED(titleLabel);
    Child<Object> NAMED(itemIconObj);
    Child<Label> NAMED(rewardNameLabel);
    Child<Label> NAMED(rewardInfoLabel);
    Child<Label> NAMED(rewardEfficiencyLabel);
    Child<Label> NAMED(rewardMaxCountLabel);
    Click NAMED(okButton, &PopupLobbyHomeCoolTimeRewardInfo::Close);
    Click NAMED(closeButton, &PopupLobbyHomeCoolTimeRewardInfo::Close);
};

}  // namespace vyr
