#include "ui/figure/FigureLooks.h"

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitModelInfo.h"

namespace vyr::FigureLooks {

const UnitModelInfo& FindModel(int32_t modelId) {
    static const UnitModelInfo plain;
    if (const UnitModelInfo* model = InfoManager::UnitModelInfos().Find(modelId)) return *model;
    Log::Once(LogLevel::Warning, "There is no unit model " + std::to_string(modelId));
    return plain;
}

const UnitModelInfo& FindModel(const UnitInfo& unit, int32_t costumeModelId) {
    if (costumeModelId > 0) return FindModel(costumeModelId);
    return FindModel(unit.ModelIds.empty() ? 0 : unit.ModelIds[0]);
}

Color ShirtOf(int32_t schoolId, bool isAway) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    if (!school) return Color::FromName("school " + std::to_string(schoolId));
    const Vec4& rgba = isAway ? school->AwayBgRgba : school->HomeBgRgba;
    return {rgba.x, rgba.y, rgba.z, rgba.w};
}

FigureLook OfModel(const UnitModelInfo& model, int32_t schoolId, bool isAway, bool isLibero) {
    FigureLook look;
    look.Shirt = ShirtOf(schoolId, isAway);
    if (isLibero) std::swap(look.Shirt, look.Trousers);
    if (model.HairTex != 0) look.Hair = Color::FromName("hair " + std::to_string(model.HairTex));
    if (model.BackNumber > 0) look.Number = std::to_string(model.BackNumber);
    return look;
}

FigureLook OfUnit(const UnitInfo& unit, const UnitModelInfo& model, int32_t schoolId, bool isAway) {
    FigureLook look =
        OfModel(model, schoolId != 0 ? schoolId : unit.School, isAway, unit.Position == Position::Li);
    if (look.Number.empty()) look.Number = std::to_string(unit.ClassId % 100);
    look.Label = EnumName(unit.Position);
    return look;
}

// In a dark jacket over the trousers of the school.
FigureLook OfCoach(const CoachInfo& coach, int32_t schoolId) {
    FigureLook look = OfModel(FindModel(coach.ModelId), schoolId != 0 ? schoolId : coach.School, false, true);
    look.Number.clear();
    return look;
}

void Dress(FigureLook& look, int32_t clothId) {
    static const Color trousers = FigureLook().Trousers;
    for (const auto& [id, school] : InfoManager::SchoolInfos()) {
        bool isHome = clothId == school->UniformId || clothId == school->LiUniformId;
        bool isLibero = clothId == school->LiUniformId || clothId == school->AwayLiUniformId;
        if (!isHome && !isLibero && clothId != school->AwayUniformId) continue;
        look.Shirt = ShirtOf(id, !isHome);
        look.Trousers = trousers;
        if (isLibero) std::swap(look.Shirt, look.Trousers);
        return;
    }
    look.Shirt = Color::FromName("cloth " + std::to_string(clothId));
    look.Trousers = trousers;
}

}  // namespace vyr::FigureLooks
