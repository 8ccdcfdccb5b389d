// What everybody may know of a player: name, level and titles, seasons, squad. Of the player's own it is the
// way to change them.
//
//   ShowProfile(playerId);                                           // asks first: ui/ShowProfile.h
//   PopupManager::ShowAddPopup(PopupType::PlayerProfile, answer);    // a WebResponseProfileGetPlayer
#pragma once
#include "net/web/RankMessages.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class PopupPlayerProfileMain;
class PopupPlayerProfileRecord;
class PopupPlayerProfileTabBase;
class PopupPlayerProfileTeam;
class TabRow;

class PopupPlayerProfile : public PopupBase {
  public:
    using Values = WebResponseProfileGetPlayer;
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

    // ---- for its tabs ----
    const ProfileInstance& Profile() const { return *_values.Profile; }
    const PlayerTitleInstance& PlayerTitle() const { return *_values.PlayerTitle; }
    void SetPlayerTitle(std::shared_ptr<PlayerTitleInstance> title);
    bool IsMyProfile() const;
    void SetCloseAction(std::function<void()> action) { _closeAction = std::move(action); }  // runs once

  private:
    void UpdateTabType(int tab);

    Values _values;
    std::function<void()> _closeAction;

    Child<TabRow> NAMED(tabs);
    Children<PopupPlayerProfileTabBase> NAMED(
        pages, Each<PopupPlayerProfileMain, PopupPlayerProfileRecord, PopupPlayerProfileTeam>());
    Click NAMED(closeButton, &PopupPlayerProfile::Close);
};

// One of its tabs.
class PopupPlayerProfileTabBase : public Component {
  public:
    void Init(PopupPlayerProfile& manager);
    virtual void InitDetail() = 0;  // once
    virtual void SetDetail() = 0;   // another profile

  protected:
    PopupPlayerProfile& Manager() const { return *_manager; }

  private:
    Ref<PopupPlayerProfile> _manager;
};

}  // namespace vyr
