// Puts all furniture of the chosen kinds in one room back into storage. What is in use stays.
#pragma once
#include <functional>
#include <vector>

#include "data/tables/MyRoomObjectInfo.h"
#include "ui/Rows.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

// A kind of furniture to choose, or all of them.
class PopupMyRoomObjectStoreAllTypeBtn : public PickButton {
  public:
    void SetOn(bool isOn);

  private:
    Child<Sprite> NAMED(checkSprite);
};

class PopupMyRoomObjectStoreAll : public PopupBase {
  public:
    struct Values {
        uint8_t roomId = 0;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    using ObjectType = MyRoomObjectInfo::ObjectType;
    using TypeBtn = PopupMyRoomObjectStoreAllTypeBtn;
    // Its first button stands for all others.
    struct Group {
        std::vector<ObjectType> Types;
        Rows<TypeBtn> Btns;
    };
    void ShowTypes(Group& group, const TypeBtn& pattern);
    std::string TextOf(const Group& group, int index) const;
    void SelectType(Group& group, int index);
    bool IsSelected(ObjectType type) const;
    std::vector<uint64_t> RemovableObjects() const;
    void ClickStoreAllBtn();
    void StoreAll();

    Values _values;
    Group _walls, _floors;

    Click NAMED(closeButton, &PopupMyRoomObjectStoreAll::Close);
    Child<Grid> NAMED(wallTypeBtnGrid);
    Template<PopupMyRoomObjectStoreAllTypeBtn> NAMED(wallTypeBtnPattern, Inside(wallTypeBtnGrid));
    Child<Grid> NAMED(floorTypeBtnGrid);
    Template<PopupMyRoomObjectStoreAllTypeBtn> NAMED(floorTypeBtnPattern, Inside(floorTypeBtnGrid));
    Click NAMED(storeAllButton, &PopupMyRoomObjectStoreAll::ClickStoreAllBtn);
};

}  // namespace vyr
