// Tells all about one piece of furniture.
#pragma once
#include "ui/popup/PopupBase.h"

namespace vyr {

class MyRoomObjectFacts;

class PopupMyRoomObjectInfo : public PopupBase {
  public:
    struct Values {
        int32_t objectClassId = 0;
    };
    void SetDetail(const Values& values);

  private:
    Click NAMED(closeButton, &PopupMyRoomObjectInfo::Close);
    Child<MyRoomObjectFacts> NAMED(facts);
};

}  // namespace vyr
