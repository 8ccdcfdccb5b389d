/*
 * Gives a piece of furniture its box and its effect from its row of the table, and joins the boxes
 * of many pieces into one mesh.
 */
#include "lobby/home/room/MyHomeFurniture.h"

#include "data/load/InfoManager.h"
#include "data/tables/FurnitureInfo.h"
#include "engine/world/ParticleEffect.h"
#include "lobby/home/room/MyHomeShapes.h"
#include "ui/effect/VyrEffectManager.h"

COMPONENT(vyr::MyHomeFurniture)

namespace vyr {

void MyHomeFurniture::SetMesh(int32_t furnitureId) {
    const FurnitureInfo& info = *InfoManager::FurnitureInfos().At(furnitureId);
    Mesh = MyHomeShapes::MakeFurniture(info.FileName, info.Width, info.Length);
    // The old effect has an object of its own, which has to go before the reference to it is
    // replaced.
    if (_effect) _effect->GetObject()->Destroy();
    _effect = info.EffectId == 0 ? nullptr : VyrEffectManager::MakeEffect(info.EffectId, false);
    if (!_effect) return;
    _effect->GetObject()->SetParentAtOrigin(GetObject());
    _effect->Play();
}

std::shared_ptr<Mesh> MyHomeFurniture::Combine(std::span<const Ref<MyHomeFurniture>> furnitures) {
    std::vector<engine::Mesh::Entry> entries;
    // The world matrix bakes place and turn into the joined mesh, so the pieces must stand where
    // they belong before this.
    for (const Ref<MyHomeFurniture>& piece : furnitures)
        entries.push_back({piece->Mesh.get(), piece->GetObject()->WorldMatrix()});
    return std::make_shared<engine::Mesh>(engine::Mesh::Combine(entries));
}

}  // namespace vyr
