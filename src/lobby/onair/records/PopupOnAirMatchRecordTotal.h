// What all players of two schools have done in this season.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class PopupOnAirMatchRecordObj;

class PopupOnAirMatchRecordTotal : public Component {
  public:
    void Show(int32_t school1, int32_t school2);

  private:
    Children<PopupOnAirMatchRecordObj> NAMED(rows, 6);
};

}  // namespace vyr
