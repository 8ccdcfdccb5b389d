// The furniture that the player has, to be placed in one room or sold. The floor, wall and background that
// are there from the start are always in it.
//
//   PopupManager::Show<PopupMyRoomObjectInventory>({.tab = MyRoomObjectTabType::ObjectAll,
//                                                   .roomId = room->CameraFocusRoomId(),
//                                                   .sell = …, .install = …});
//   PopupManager::GetPopup<PopupMyRoomObjectInventory>()->RefreshAll();  // after a sale
#pragma once
#include <functional>
#include <vector>

#include "core/common/DateTime.h"
#include "lobby/myroom/objects/PopupMyRoomObjectList.h"

namespace vyr {

class PopupMyRoomObjectInventory : public PopupMyRoomObjectList {
  public:
    struct Values {
        MyRoomObjectTabType tab = MyRoomObjectTabType::All;
        uint8_t roomId = 0;
        bool isClearFilter = true;
        std::function<void(int32_t objectClassId)> sell;
        std::function<void(int32_t objectClassId)> install;  // when the popup has closed
    };
    struct InvenData {
        const MyRoomObjectInfo* Info = nullptr;
        int32_t Level = 1;
        int32_t StackCount = 0;  // in storage
        int32_t TotalCount = 0;
        DateTime LatestBuyDate;  // of what is there from the start, the oldest there is
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  protected:
    void ShowGoods(bool isResetPos) override;
    std::vector<Tab> TabsFor(Tab tab) const override;
    Tab BackTab() const override;
    std::string NameOf(Tab tab) const override;

  private:
    std::vector<InvenData> BaseObjects() const;
    std::vector<InvenData> OwnedObjects() const;
    int32_t LimitOf(Tab tab) const;  // 0: of several kinds, or not told
    int32_t CountInRoom(Tab tab) const;
    void ShowLimit();
    void SellAction(int32_t objectClassId);
    void InstallAction(int32_t objectClassId);

    Values _values;
    int32_t _installedClassId = 0;  // chosen to be placed; 0: none
    std::vector<InvenData> _showInvenDataList;

    Child<Object> NAMED(limitCountObj);
    Child<Label> NAMED(limitCountLabel, Inside(limitCountObj));
};

}  // namespace vyr
