// All titles: those that can be opened, those to put on show, and the places for them. A tap chooses a place,
// a second one empties it.
#pragma once
#include <vector>

#include "data/tables/PlayerTitleStatInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class PlayerTitleRibbon;
class PlayerTitleSlot;
class RowList;
class TabRow;
struct ResponseQuestReward;

class PopupPlayerProfileTitleChangeListObj : public Component {
  public:
    void Set(int32_t classId, std::function<void(int32_t)> clickAction);
    int32_t ClassId() const { return _classId; }
    float PlayOpenEffect();  // for so many seconds

    void OnWake() override;

  private:
    int32_t _classId = 0;
    std::function<void(int32_t)> _clickAction;
    Ref<CommonEffect> _openEffect;

    Beside<TouchBox> NAMED(_touches);
    Beside<Sprite> NAMED(_ground);
    Child<PlayerTitleRibbon> NAMED(ribbon);
    Child<Object> NAMED(canOpenObj, StartsOff);
};

class PopupPlayerProfileTitleChange : public PopupBase {
  public:
    struct Values {
        uint8_t slotId = 1;              // chosen at first
        std::function<void()> equipped;  // another title is on show, or one less
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void UpdateTabType(int tab);
    void RefreshObjList(bool isResetPos);
    void RefreshEquipTitle();
    void ClickEquipObj(int index);
    void SelectSlot(int index);
    void ClickListObj(int32_t classId);
    void ClickAllOpenBtn();
    void ClickTotalStatBtn();
    void RequestTitleChange(uint8_t slotId, int32_t classId);
    void ResultPlayerTitleChange();
    void RequestOpen(std::vector<uint64_t> questIds);
    void ResultTitleQuestReward(const ResponseQuestReward& answer);
    float PlayOpened(int32_t classId);
    Routine CoDelayRefresh(float delay);

    Values _values;
    int _selectSlot = -1;
    PlayerTitleStatType _currentType{};
    std::vector<const PlayerTitleStatInfo*> _infoList;
    Rows<PlayerTitleSlot> _slots;

    Child<Grid> NAMED(slotGrid);
    Template<PlayerTitleSlot> NAMED(slotPattern, Inside(slotGrid));
    Child<TabRow> NAMED(tabs);
    Child<RowList> NAMED(titleList);
    Click NAMED(totalStatButton, &PopupPlayerProfileTitleChange::ClickTotalStatBtn);
    Click NAMED(allOpenButton, &PopupPlayerProfileTitleChange::ClickAllOpenBtn);
    Click NAMED(closeButton, &PopupPlayerProfileTitleChange::Close);
};

}  // namespace vyr
