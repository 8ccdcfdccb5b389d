/*
 * Fills the facts for one piece of furniture and fits the popup's height to them.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectInfo.h"

#include "data/load/InfoManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/objects/MyRoomObjectFacts.h"

COMPONENT(vyr::PopupMyRoomObjectInfo)

namespace vyr {

void PopupMyRoomObjectInfo::SetDetail(const Values& values) {
    constexpr float Frame = 160;  // above and below the facts
    facts->Set(*InfoManager::MyRoomObjectInfos().At(values.objectClassId));
    // The facts must be set first, as their height depends on the piece: 300 high gives 160 + 300
    // = 460.
    GetComponent<Sprite>()->SetHeight(Frame + facts->Height());
    LayOutAgain(*GetObject());
}

}  // namespace vyr
