// The room behind the home screen: its furniture, the court in its middle, and the units that live there.
#pragma once
#include <vector>

#include "engine/Component.h"
#include "lobby/home/room/MyHomeMap.h"

namespace engine {
class MeshRenderer;
}

namespace vyr {

class HomeHall;
class HomeMates;
class MyHomeCamera;
class MyHomeFurniture;
class MyHomeUnit;

class MyHomeManager : public Component {
  public:
    void Init();
    void Set(int myHomeId);  // a row of the table
    MyHomeUnit* AddUnit(int unitClassId);

    void OnStep() override;

    Child<Object> NAMED(objTran);  // all that stands in the room
    Child<MyHomeCamera> NAMED(homeCamera);

  private:
    Child<HomeHall> NAMED(_hall, Inside(homeCamera));
    Child<HomeMates> NAMED(_mates, Inside(homeCamera));
    Child<MeshRenderer> NAMED(_oneFurniture, Inside(objTran));  // all pieces in one
    MyHomeMap _map;
    std::vector<Ref<MyHomeUnit>> _unitList;
};

}  // namespace vyr
