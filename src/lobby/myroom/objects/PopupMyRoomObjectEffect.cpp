/*
 * Lists the player's activated special and buff furniture. Each time it is shown, it collects the
 * matching objects anew and lets the rows read them by index.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectEffect.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/input/TouchBox.h"
#include "lobby/myroom/objects/PopupMyRoomObjectEffectObj.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupMyRoomObjectEffect)

namespace vyr {

static bool HasEffect(const MyRoomObjectInstance& object) {
    using enum MyRoomObjectInfo::ObjectType;
    // An object whose class is not in the table is left out, which lets the row's Set look up the
    // class without a check.
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object.ClassId);
    return info && (info->Type == SpecialFurniture || info->Type == BuffFurniture) &&
           MyPlayer()->IsActivatedObject(object.Seq);
}

void PopupMyRoomObjectEffect::InitDetail() {
    objectList->dragPanel->Init<PopupMyRoomObjectEffectObj>(
        nullptr, [this](int index, PopupMyRoomObjectEffectObj& row) { row.Set(*_objects[size_t(index)]); });
}

void PopupMyRoomObjectEffect::ShowDetail() {
    _objects.clear();
    // Comes before the loop, so that the room states are refreshed when HasEffect asks which
    // objects are activated.
    MyPlayer()->RefreshMyRoomOpenState();
    for (const auto& [seq, object] : MyPlayer()->MyRoomObjectList) {
        // Copies the shared pointer, so a listed object stays alive even if the player's list
        // drops it while the popup is open.
        if (HasEffect(*object)) _objects.push_back(object);
    }
    objectList->SetCount(int(_objects.size()), true);
}

}  // namespace vyr
