// Whom the player does not want to hear in the chat, and how to hear them again.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonLeaderIcon;
class PlayerSimpleInstance;
class RowList;

class PopupChatLockManager : public PopupBase {
  public:
    void InitDetail() override;
    // Opening asks for a fresh scroll position; ReleaseLock keeps the old one.
    void ShowDetail() override { ShowList(true); }
    // The answer comes through end, possibly after several requests.
    void CheckSteps(std::function<void(bool isReady)> end) override;

  private:
    void ShowList(bool refreshPosition);
    void ReleaseLock(uint32_t id);

    Child<RowList> NAMED(playerList);
    Click NAMED(closeButton, &PopupChatLockManager::Close);
};

// One row of the list. Init prepares it with its icon and action, and Set then gives it a player.
class PopupChatLockManagerObj : public Component {
  public:
    void Init(std::function<void(uint32_t id)> releaseAction);
    void Set(const PlayerSimpleInstance& player);

  private:
    void ClickReleaseBtn();

    // Of the player last given to Set; 0 before that.
    uint32_t _id = 0;
    // Called without a test, so Init has to supply it.
    std::function<void(uint32_t id)> _releaseAction;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(levelLabel);
    Click NAMED(releaseButton, &PopupChatLockManagerObj::ClickReleaseBtn);
};

}  // namespace vyr
