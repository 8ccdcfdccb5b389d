// What the special furniture in the open rooms does for the player.
#pragma once
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class RowList;

class PopupMyRoomObjectEffect : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;

  private:
    std::vector<std::shared_ptr<MyRoomObjectInstance>> _objects;

    Click NAMED(closeButton, &PopupMyRoomObjectEffect::Close);
    Child<RowList> NAMED(objectList);
};

}  // namespace vyr
