/*
 * Lays a room object's picture flat under a camera that looks down on it, with its cells, its
 * collider area and a marker point on top. OkBtn looks the submitted id up and fills the picture,
 * the cells, the label and the inputs. From then on the collider follows what is typed, and the
 * marker follows the mouse while the mode is CenterPointMove. Mode None empties the view. The
 * table, the inputs and the label count in pixels, the scene in units.
 */
#include "tools/art/MyRoomObjectEditorManager.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "lobby/myroom/LobbyMyRoomCellBase.h"
#include "lobby/myroom/RoomGeometry.h"
#include "lobby/myroom/RoomPicture.h"
#include "lobby/myroom/RoomPictures.h"
#include "tools/ToolInterface.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::MyRoomObjectEditorManager)

namespace vyr {

namespace {

// Units in one pixel: multiply by it on the way into the scene, divide by it on the way back to
// the label.
constexpr float Pixel = 1 / RoomPicture::PixelsPerUnit;

bool AreNumbers(std::initializer_list<const TextInput*> inputs) {
    return std::ranges::all_of(
        inputs, [](const TextInput* input) { return TryParseFloat<float>(input->Value()).has_value(); });
}

}  // namespace

void MyRoomObjectEditorManager::OnReady() {
    constexpr float above = 100, besideTheMenu = 0.23f;
    ShowOverWorld(*uiCamera, *rootObj);
    camera->IsOrthographic = true;
    camera->Layers = LayerBit(CameraLayer::Default);
    camera->Shift = {besideTheMenu, 0};
    camera->Size = 2;
    camera->GetObject()->SetLocalPosition({0, above, 0});
    // The pictures are turned like the camera, so they lie on the x-z plane and face it. That is
    // why places on the ground below are written as {x, 0, z}.
    for (Component* flat : std::initializer_list<Component*>{camera, spriteRenderer, colliderRenderer, pointRenderer})
        flat->GetObject()->SetLocalAngles({90, 0, 0});

    // One pixel is enough, as SetCollider stretches it through Size.
    colliderRenderer->SetPicture(std::make_shared<Texture>(1, 1, Color{}));
    colliderRenderer->Tint = Color::Hex(0xFF5468, 0.45f);
    colliderRenderer->Depth = 1;
    pointRenderer->SetPicture(MakeDiscPicture());
    pointRenderer->Size = glm::vec2(0.12f);
    pointRenderer->Tint = Color::Hex(0xFFD45C);
    pointRenderer->Depth = 2;
    // The five inputs share one handler, which reads all of them again whichever has changed.
    for (TextInput* input : {colliderPosXInput.Get(), colliderPosYInput.Get(), colliderSizeXInput.Get(),
                             colliderSizeYInput.Get(), colliderAngleInput.Get()})
        input->Changed.Add(this, &MyRoomObjectEditorManager::ChangeCollider);
    classIdInput->Submitted.Add(this, &MyRoomObjectEditorManager::OkBtn);
    hideCellToggle->Changed.Add(this, &MyRoomObjectEditorManager::HideCell);
    // This has to come before the first id is filled in, because None empties classIdInput.
    SetMode(ModeType::None);
    const auto& things = InfoManager::MyRoomObjectInfos();
    // Surfaces are passed over. If the table holds nothing else, the input stays empty.
    auto first = std::ranges::find_if(things, [](const auto& row) { return !RoomPlaces::IsSurface(row.second->Type); });
    if (first != things.end()) classIdInput->SetValue(std::to_string(first->first));
}

void MyRoomObjectEditorManager::OnStep() {
    constexpr float zoom = 0.1f, nearest = 1, farthest = 5;
    if (Input::WasPressed(Key::Escape)) SetMode(ModeType::None);
    // A switches between following the mouse and staying. It does nothing before an object is
    // loaded, nor while somebody types in an input.
    if (Input::WasPressed(Key::A) && _modeType != ModeType::None && !IsTyping(*rootObj))
        SetMode(_modeType == ModeType::CenterPointFix ? ModeType::CenterPointMove : ModeType::CenterPointFix);
    // Size is how much is seen, so a positive wheel step comes nearer: 2 becomes 1.9. It stops at
    // 1 and at 5.
    camera->Size = std::clamp(camera->Size - zoom * Input::Wheel(), nearest, farthest);
    if (_modeType != ModeType::CenterPointMove) return;
    // The marker is a child of spriteObj, so the mouse has to be brought into that object's space.
    // The height is dropped to keep the marker on the plane.
    glm::vec3 place = spriteObj->ToLocal(camera->FromScreen({Input::MousePosition(), 0}));
    SetFocusPos({place.x, 0, place.z});
}

void MyRoomObjectEditorManager::SetMode(ModeType mode) {
    _modeType = mode;
    modeLabel->SetText(EnumName(mode));
    // A marker that follows the mouse has to be seen, so hiding is switched off first. HideCell is
    // then called in any case, to bring the cells in line with the toggle.
    if (mode == ModeType::CenterPointMove) hideCellToggle->SetValue(false);
    HideCell();
    if (mode != ModeType::None) return;
    spriteRenderer->SetPicture(nullptr);
    for (TextInput* input :
         {classIdInput.Get(), colliderSizeXInput.Get(), colliderSizeYInput.Get(), colliderAngleInput.Get()})
        input->SetValue("");
    // ChangeCollider ignores texts that aren't numbers, so the rectangle is shrunk to nothing here
    // and not through the emptied inputs.
    SetCollider({0, 0}, {0, 0}, 0);
    SetFocusPos({0, 0, 0});
}

// The cells and the point are both children of cellPoint, so one switch hides them together.
void MyRoomObjectEditorManager::HideCell() { cellPoint->SetActive(!hideCellToggle->Value()); }

void MyRoomObjectEditorManager::SetFocusPos(glm::vec3 point) {
    cellPoint->SetLocalPosition(point);
    // Rounded, since a place that came from whole pixels may be a little off after the way through
    // units and back.
    focusPosLabel->SetText(FormatText("({0}, {1})", RoundToInt(point.x / Pixel), RoundToInt(point.z / Pixel)));
}

void MyRoomObjectEditorManager::OkBtn() {
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(IntIn(*classIdInput));
    // An unknown id changes nothing: the object loaded before stays, with its mode.
    if (!info) return;
    std::string name = std::to_string(info->ImgId);
    spriteRenderer->SetPicture(RoomPlaces::IsWallObject(info->Type) ? RoomPictures::GetWallSprite(name)
                                                                    : RoomPictures::GetObjectSprite(name));
    CreateCell(*info);
    SetFocusPos({info->FocusPos.x * Pixel, 0, info->FocusPos.y * Pixel});
    // The inputs get whole pixels, cut towards zero: 12.7 is shown as 12, -12.7 as -12. The angle
    // below keeps its fraction.
    colliderPosXInput->SetValue(std::to_string(Truncate(info->ColliderPos.x)));
    colliderPosYInput->SetValue(std::to_string(Truncate(info->ColliderPos.y)));
    colliderSizeXInput->SetValue(std::to_string(Truncate(info->ColliderSize.x)));
    colliderSizeYInput->SetValue(std::to_string(Truncate(info->ColliderSize.y)));
    colliderAngleInput->SetValue(ToText(info->ColliderAngle));
    // Draws the rectangle from the inputs and not from the row, so it agrees with the cut numbers.
    // It comes after all five are filled, so that no old value is mixed in.
    ChangeCollider();
    SetMode(ModeType::CenterPointFix);
}

// ---- What a finger finds it by ----

void MyRoomObjectEditorManager::ChangeCollider() {
    // While one text is no number, as halfway through typing, the last rectangle stays.
    if (!AreNumbers({colliderPosXInput, colliderPosYInput, colliderSizeXInput, colliderSizeYInput, colliderAngleInput}))
        return;
    SetCollider({FloatIn(*colliderPosXInput), FloatIn(*colliderPosYInput)},
                {FloatIn(*colliderSizeXInput), FloatIn(*colliderSizeYInput)}, FloatIn(*colliderAngleInput));
}

void MyRoomObjectEditorManager::SetCollider(glm::vec2 place, glm::vec2 size, float angle) {
    colliderRenderer->GetObject()->SetLocalPosition({place.x * Pixel, 0, place.y * Pixel});
    // The 90 keeps the rectangle flat, and the angle turns it about the upright axis.
    colliderRenderer->GetObject()->SetLocalAngles({90, angle, 0});
    colliderRenderer->Size = size * Pixel;
}

// ---- Cells ----

std::vector<glm::vec3> MyRoomObjectEditorManager::GetCellPlaces(const MyRoomObjectInfo& info) {
    std::vector<glm::vec3> places;
    if (RoomPlaces::IsWallObject(info.Type)) {
        // A wall object covers Length columns, from the farthest to the marker's own. With Length
        // 2 the factors of MoveVectorY are -1 and then 0, and each column gets LineHeightCount
        // cells above one another.
        for (int32_t l = info.Length; l >= 1; l--) {
            for (int32_t i = 0; i < RoomPlaces::LineHeightCount; i++) {
                float up = RoomGeometry::OneHeight * float(i) - RoomGeometry::OneFloorCellHalfHeight / 2;
                places.push_back(RoomGeometry::MoveVectorY * float(1 - l) + glm::vec3(0, 0, up));
            }
        }
        return places;
    }
    // Runs from the farthest cell to the marker's own, which comes last. Width 2 and Length 2 give
    // the factors (-1, -1), (-1, 0), (0, -1), (0, 0) of MoveVectorX and MoveVectorY. A Width or
    // Length of 0 gives no cells.
    for (int32_t c = info.Width; c >= 1; c--) {
        for (int32_t r = 1 - info.Length; r <= 0; r++)
            places.push_back(RoomGeometry::MoveVectorX * float(1 - c) + RoomGeometry::MoveVectorY * float(r));
    }
    return places;
}

void MyRoomObjectEditorManager::CreateCell(const MyRoomObjectInfo& info) {
    // The cells of the object before go first, or they would stay under the marker among the new
    // ones.
    for (const Ref<Object>& cell : _cells) cell->Destroy();
    _cells.clear();
    bool isOnWall = RoomPlaces::IsWallObject(info.Type);
    auto findSprite = isOnWall ? RoomPictures::GetWallSprite : RoomPictures::GetObjectSprite;
    const LobbyMyRoomCellBase* pattern = isOnWall
                                             ? static_cast<LobbyMyRoomCellBase*>(GetTemplate<LobbyMyRoomCellWall>())
                                             : GetTemplate<LobbyMyRoomCellFloor>();
    for (glm::vec3 place : GetCellPlaces(info)) {
        // As children of cellPoint the cells move with the marker, and their places count from it.
        LobbyMyRoomCellBase* cell = MakeInstance(pattern, cellPoint);
        cell->Init(findSprite("cell"), findSprite("cell_cover"));
        cell->Show(LobbyMyRoomCellBase::CoverType::Empty);
        cell->GetObject()->SetLocalPosition(place);
        _cells.emplace_back(cell->GetObject());
    }
}

}  // namespace vyr
