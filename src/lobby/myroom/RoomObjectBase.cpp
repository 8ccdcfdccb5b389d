/*
 * Ties a picture to its manager and lays it flat; SetDepthPoint keeps the point for sorting and
 * the depth for drawing the same.
 */
#include "lobby/myroom/RoomObjectBase.h"

#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomPicture.h"

COMPONENT(vyr::RoomObjectBase)

namespace vyr {

void RoomObjectBase::Init(RoomManager& manager) {
    _manager = &manager;
    spriteRenderer->GetObject()->ResetPlace();
    spriteRenderer->GetObject()->SetLocalAngles({90, 0, 0});
    InitDetail();
}

void RoomObjectBase::SetDepthPoint(float depth) {
    _depthPoint = depth;
    spriteRenderer->Depth = depth;
}

}  // namespace vyr
