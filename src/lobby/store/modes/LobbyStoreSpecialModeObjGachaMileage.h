// The picture of the mileage store: one of those whom it sells, grown up. It is another one each time.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyPackageGachaUnitDataObj;

class LobbyStoreSpecialModeObjGachaMileage : public Component {
  public:
    void Show();  // nothing without anybody for sale
    void Hide() { Off(); }

  private:
    void RefreshUnit(int32_t unitClassId);

    Child<LobbyPackageGachaUnitDataObj> NAMED(unitObj);
    Child<Object> NAMED(schoolObj);
    Child<Picture> NAMED(schoolTexture, Inside(schoolObj));
    Child<Label> NAMED(schoolLabel, Inside(schoolObj));
    Child<Object> NAMED(voiceActorObj);
    Child<Label> NAMED(voiceActorLabel, Inside(voiceActorObj));
};

}  // namespace vyr
