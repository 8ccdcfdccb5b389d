// A tool that shows a thing of the personal room over the cells that it covers, with the area that a finger finds it
// by: ./play --scene "room object". It tells the numbers that its row of the table needs, and saves nothing.
#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "core/common/Enum.h"
#include "engine/Component.h"

namespace engine {
class Camera;
class Label;
class TextInput;
class Toggle;
}  // namespace engine

namespace vyr {
using namespace engine;

class InterfaceCamera;
class MyRoomObjectInfo;
class RoomPicture;

class MyRoomObjectEditorManager : public Component {
  public:
    // The marker of the thing's cell follows the mouse, or stays.
    CLASS_ENUM(ModeType, int32_t, None, CenterPointMove, CenterPointFix)

    // Where the cells of a thing lie from that marker.
    static std::vector<glm::vec3> GetCellPlaces(const MyRoomObjectInfo& info);

    void OnReady() override;
    void OnStep() override;

  private:
    void OkBtn();
    void ChangeCollider();
    void HideCell();

    void SetMode(ModeType mode);
    void CreateCell(const MyRoomObjectInfo& info);
    void SetCollider(glm::vec2 place, glm::vec2 size, float angle);
    void SetFocusPos(glm::vec3 point);

    Child<Camera> NAMED(camera);
    Child<Object> NAMED(spriteObj);
    Child<RoomPicture> NAMED(spriteRenderer, Inside(spriteObj));
    Child<RoomPicture> NAMED(colliderRenderer, Inside(spriteObj));
    Child<Object> NAMED(cellPoint, Inside(spriteObj));
    Child<RoomPicture> NAMED(pointRenderer, Inside(cellPoint));
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<TextInput> NAMED(classIdInput, Inside(rootObj));
    Click NAMED(okButton, &MyRoomObjectEditorManager::OkBtn, Inside(rootObj));
    Child<TextInput> NAMED(colliderPosXInput, Inside(rootObj));
    Child<TextInput> NAMED(colliderPosYInput, Inside(rootObj));
    Child<TextInput> NAMED(colliderSizeXInput, Inside(rootObj));
    Child<TextInput> NAMED(colliderSizeYInput, Inside(rootObj));
    Child<TextInput> NAMED(colliderAngleInput, Inside(rootObj));
    Child<Toggle> NAMED(hideCellToggle, Inside(rootObj));
    Child<Label> NAMED(focusPosLabel, Inside(rootObj));
    Child<Label> NAMED(modeLabel, Inside(rootObj));

    ModeType _modeType{};
    std::vector<Ref<Object>> _cells;
};

}  // namespace vyr
