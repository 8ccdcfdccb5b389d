/*
 * Edits the timed face keys of one model and animation without touching the loaded tables. Choose
 * sets which keys are meant; edits go through Own into _changed, a set of copied rows that Find
 * prefers to the known ones. Save writes those copies out, and Reload throws them away.
 */
#include "tools/unitviewer/UnitFaceKeys.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "engine/world/FigureShape.h"
#include "tools/ClientTables.h"
#include "ui/figure/FigureLooks.h"

namespace vyr {

void UnitFaceKeys::Choose(int32_t modelId, UnitAniType type) {
    _modelId = modelId;
    _type = type;
}

const UnitFaceKeys::EyeWrapData* UnitFaceKeys::Find(UnitAniType type) const {
    auto changed = _changed.find(_modelId);
    return (changed == _changed.end() ? FigureLooks::FindModel(_modelId) : changed->second).GetEyeData(type);
}

std::vector<EyeData> UnitFaceKeys::List() const {
    const EyeWrapData* keys = Find(_type);
    return keys ? keys->EyeDatas : std::vector<EyeData>();
}

// Copies on the first edit: the model's row, then the keys GetEyeData gives for this animation if
// the row has none of its own. A model without a row starts from an empty one.
UnitFaceKeys::EyeWrapData& UnitFaceKeys::Own() {
    auto [row, isNew] = _changed.try_emplace(_modelId);
    UnitModelInfo& model = row->second;
    if (isNew) {
        if (const UnitModelInfo* known = InfoManager::UnitModelInfos().Find(_modelId)) model = *known;
        model.ClassId = _modelId;
    }
    if (EyeWrapData* own = model.GetTotalFaceDatas().Find(_type)) return *own;
    const EyeWrapData* shared = model.GetEyeData(_type);
    EyeWrapData own = shared ? *shared : EyeWrapData();
    own.AniType = _type;
    return model.GetTotalFaceDatas().Add(_type, std::move(own));
}

void UnitFaceKeys::Add() { Own().EyeDatas.emplace_back(); }

bool UnitFaceKeys::Change(int index, float time, int32_t faceId) {
    if (faceId < 0 || faceId >= static_cast<int32_t>(Mood::Count)) return false;
    // Nothing was entered, so no copy is made.
    if (faceId == 0 && time == 0) return true;
    EyeData& key = Own().EyeDatas.at(static_cast<size_t>(index));
    // Face 0 means unchanged: only the time is replaced.
    key = {time, faceId == 0 ? key.EyeId : faceId};
    return true;
}

void UnitFaceKeys::Delete(int index) {
    std::vector<EyeData>& keys = Own().EyeDatas;
    // A negative index becomes a huge one and is ignored too.
    if (static_cast<size_t>(index) < keys.size()) keys.erase(keys.begin() + index);
}

void UnitFaceKeys::Sort() {
    auto changed = _changed.find(_modelId);
    // Looks without Own, since sorting alone should not create a changed row.
    EyeWrapData* own = changed == _changed.end() ? nullptr : changed->second.GetTotalFaceDatas().Find(_type);
    if (!own) return;
    std::erase_if(own->EyeDatas, [](const EyeData& key) { return key.Time == 0 && key.EyeId == 0; });
    // Stable, so keys with the same time keep their order.
    std::ranges::stable_sort(own->EyeDatas, {}, &EyeData::Time);
}

void UnitFaceKeys::Save() {
    SaveClientTable("UnitModelInfos", InfoManager::UnitModelInfos(), _changed);
    _changed.clear();
}

void UnitFaceKeys::Reload() {
    _changed.clear();
    InfoManager::ReLoadUnitModelInfos();
}

}  // namespace vyr
