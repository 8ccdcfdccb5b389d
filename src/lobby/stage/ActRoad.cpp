/*
 * Lets two road pictures follow the scrolling of the stages in an endless loop, while the far
 * picture stands still.
 */
#include "lobby/stage/ActRoad.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::ActRoad)

namespace vyr {

std::string ActRoad::PlaceOfAct(int32_t actClassId) {
    constexpr int32_t Places = 3;
    // The last two digits of the class choose one of three pictures in turn: 205 gives 5 and so
    // "act_2"; 200 gives 0, which is raised to 1, and so "act_1".
    return "act_" + std::to_string((std::max(actClassId % 100, 1) - 1) % Places + 1);
}

void ActRoad::OnWake() { _height = roadSprites[0].GetObject()->LocalPosition().y; }

void ActRoad::Show(const std::string& place, ScrollView& stages) {
    _stages = &stages;
    farSprite->SetName("main/" + place + "_ground");
    for (Sprite& road : roadSprites) road.SetName("main/" + place + "_road");
    // Places the road at once instead of at the next step.
    OnLateStep();
}

void ActRoad::OnLateStep() {
    if (!_stages) return;
    float length = roadSprites[0].Width();
    float way = std::fmod(_stages->GetPanel()->ClipOffset().x, length);
    // fmod keeps the sign. With a length of 1000, an offset of -300 becomes 700, and the pictures
    // stand at -700 and 300.
    if (way < 0) way += length;
    for (int i = 0; i < roadSprites.Count(); i++)
        roadSprites[i].GetObject()->SetLocalPosition({length * float(i) - way, _height, 0});
}

}  // namespace vyr
