// A picture in the room that has its place in the order from back to front.
#pragma once
#include "engine/Component.h"
#include "lobby/myroom/RoomGeometry.h"

namespace vyr {

class RoomManager;
class RoomPicture;

class RoomObjectBase : public Component {
  public:
    void Init(RoomManager& manager);

    // What lies nearer has more of it. Carpets, walls and what hangs there lie below 0.
    float DepthPoint() const { return _depthPoint; }
    void SetDepthPoint(float depth);
    const QzRect& ObjectRect() const { return _objectRect; }
    void SetObjectRect(const QzRect& rect) { _objectRect = rect; }

    Child<RoomPicture> NAMED(spriteRenderer);  // lies flat, its upper edge away from the viewer

  protected:
    virtual void InitDetail() {}
    RoomManager& Manager() const { return *_manager; }

  private:
    Ref<RoomManager> _manager;
    float _depthPoint = 0;
    QzRect _objectRect;
};

}  // namespace vyr
