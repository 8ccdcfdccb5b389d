/*
 * Fills the home's room from a row of the table and moves the units in it at every step. Init puts
 * the objects in place first. Set then frees the whole floor, locks the cells below the furniture
 * and joins the pieces into one mesh. It belongs before AddUnit: a new unit takes a free cell at
 * once, and a later Set would forget which cells the units hold.
 */
#include "lobby/home/room/MyHomeManager.h"

#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/FurnitureInfo.h"
#include "data/tables/MyHomeInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/world/Renderer.h"
#include "lobby/home/room/HomeHall.h"
#include "lobby/home/room/HomeMates.h"
#include "lobby/home/room/MyHomeCamera.h"
#include "lobby/home/room/MyHomeFurniture.h"
#include "lobby/home/room/MyHomeUnit.h"

COMPONENT(vyr::MyHomeManager)

namespace vyr {

void MyHomeManager::Init() {
    for (Object* object : {GetObject(), objTran.Get()}) object->ResetPlace();
    // The joined mesh holds world places, so a shift of the object that draws it would count
    // twice.
    _oneFurniture->GetObject()->ResetPlace();
    _oneFurniture->GetObject()->SetLayer(int(CameraLayer::BattleMap));
    homeCamera->Init();
    _hall->Init();
    _mates->Init(*objTran);
}

void MyHomeManager::Set(int myHomeId) {
    const MyHomeInfo& home = *InfoManager::MyHomeInfos().At(myHomeId);
    _map.Init(home.Width, home.Length);

    std::vector<Ref<MyHomeFurniture>> pieces;
    for (const MyHomeInfo::Furniture& piece : home.Furnitures) {
        const FurnitureInfo& info = *InfoManager::FurnitureInfos().At(piece.FurnitureId);
        int32_t width = info.Width, length = info.Length;
        if (piece.Rotate < 0 || piece.Rotate > 3) continue;
        // An odd quarter turn lays a piece of 3 by 1 over 1 by 3 cells.
        if (piece.Rotate % 2 == 1) std::swap(width, length);
        _map.SetObject(piece.X, piece.Y, width, length);

        // It turns about its corner: so far it then has to be put back onto its cells.
        float x = float(piece.X) + (piece.Rotate >= 2 ? float(width) : 0);
        // That piece at (2, 5) with Rotate 1 has its corner put at (2, 8); the turn then brings it
        // back over the rows 5 to 7.
        float y = float(piece.Y) + (piece.Rotate == 1 || piece.Rotate == 2 ? float(length) : 0);
        MyHomeFurniture* furniture = MakeInstance(GetTemplate<MyHomeFurniture>(), objTran);
        furniture->SetMesh(piece.FurnitureId);
        furniture->GetObject()->SetLocalPosition({x, 0, y});
        furniture->GetObject()->SetLocalAngles({0, 90.0f * float(piece.Rotate), 0});
        // The joined mesh draws it; left on, it would be drawn twice.
        furniture->SetEnabled(false);
        pieces.push_back(furniture);
    }
    _oneFurniture->Mesh = MyHomeFurniture::Combine(pieces);
}

MyHomeUnit* MyHomeManager::AddUnit(int unitClassId) {
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(_unitList.size() + 1, unitClassId);
    unit->InitInfo();
    MyHomeUnit* walker = MakeInstance(GetTemplate<MyHomeUnit>(), objTran);
    walker->Init(_map, std::move(unit));
    _unitList.push_back(walker);
    return walker;
}

void MyHomeManager::OnStep() {
    for (const Ref<MyHomeUnit>& unit : _unitList) unit->UpdateMove(Clock::Delta());
}

}  // namespace vyr
