// How the player looks to others: who leads the team, the frame around that face, and the chat bubble. All
// of it changes when it is confirmed.
#pragma once
#include "core/common/DateTime.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonLeaderIcon;
class LeaderUnitList;
class PlayerTitleItemInstance;
class PopupPlayerProfileChangePlayerTitleItem;
class TabRow;
class UnitInfo;

class PopupPlayerProfileChange : public PopupBase {
  public:
    struct Values {
        std::function<void(int32_t unitClassId, std::shared_ptr<PlayerTitleItemInstance> outline)> changed;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void AfterCloseDetail() override;

  private:
    using ItemType = PlayerTitleItemInfo::ItemType;
    // None, or one that has expired, stands for the usual look.
    int32_t& Chosen(ItemType type) { return type == ItemType::Outline ? _selectOutline : _selectChatBox; }
    void UpdateTabType(int tab);
    void RefreshTabAlarm();
    void RefreshLeaderIcon();
    void RefreshNameLabel();
    void RefreshCharacter(const UnitInfo* unit);
    void RefreshItem(int32_t classId);
    Routine CoRemainTimeCheck();
    void RemainTimeCheck();

    void ClickOkBtn();
    void ChangeLeader(std::function<void()> next);
    void ChangeItem(ItemType type, std::function<void()> next);
    void EndChange();

    Values _values;
    const UnitInfo* _selectUnit = nullptr;
    int32_t _selectOutline = 0, _selectChatBox = 0;  // classes; 0: the usual one
    RoutineHandle _remainTime;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<TabRow> NAMED(tabs);
    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(characterNameLabel);
    Child<Label> NAMED(nameLabel);  // of the frame or bubble, and how long it can be used
    Child<LeaderUnitList> NAMED(changeCharacter);
    Child<PopupPlayerProfileChangePlayerTitleItem> NAMED(changeItem);
    Click NAMED(cancelButton, &PopupPlayerProfileChange::Close);
    Click NAMED(okButton, &PopupPlayerProfileChange::ClickOkBtn);
    Click NAMED(closeButton, &PopupPlayerProfileChange::Close);
};

}  // namespace vyr
