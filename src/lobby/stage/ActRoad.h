// The place that an act leads through: what is far stands still, the road moves with the stages along it.
//
//   Child<ActRoad> NAMED(actRoad, Inside(rootObj));
//   actRoad->Show("act_2", *stageRow->GetScrollView());
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ActRoad : public Component {
  public:
    // The places are pictures: "act_1", "act_2", "act_3", "event", "training", "all_star".
    static std::string PlaceOfAct(int32_t actClassId);

    void Show(const std::string& place, ScrollView& stages);
    void OnWake() override;
    void OnLateStep() override;

  private:
    Ref<ScrollView> _stages;
    float _height = 0;  // the entry of a screen moves the road, too

    Child<Sprite> NAMED(farSprite);
    Children<Sprite> NAMED(roadSprites, 2);  // one after the other
};

}  // namespace vyr
