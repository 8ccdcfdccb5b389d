/*
 * Turns table rows into the look of a figure. Units and coaches go through OfModel, which takes
 * hair, face and number from the model and leaves the clothes to Wear. OfExtra derives a person
 * from a name instead, and Dress changes the clothes of a look that exists already. Where a model
 * or school is missing, a plain model or a colour made from the number takes its place.
 */
#include "ui/figure/FigureLooks.h"

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitModelInfo.h"

namespace vyr::FigureLooks {

const UnitModelInfo& FindModel(int32_t modelId) {
    // Static, because a reference to it is returned.
    static const UnitModelInfo plain;
    if (const UnitModelInfo* model = InfoManager::UnitModelInfos().Find(modelId)) return *model;
    Log::Once(LogLevel::Warning, "There is no unit model " + std::to_string(modelId));
    return plain;
}

const UnitModelInfo& FindModel(const UnitInfo& unit, int32_t costumeModelId) {
    // A costume counts only if the unit's row lists it. Otherwise the first listed model is taken,
    // and a unit with an empty list asks for model 0.
    if (unit.ModelIds.Contains(costumeModelId)) return FindModel(costumeModelId);
    return FindModel(unit.ModelIds.empty() ? 0 : unit.ModelIds[0]);
}

Color ShirtOf(int32_t schoolId, bool isAway) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    if (!school) return Color::FromName("school " + std::to_string(schoolId));
    const Vec4& rgba = isAway ? school->AwayBgRgba : school->HomeBgRgba;
    return {rgba.x, rgba.y, rgba.z, rgba.w};
}

namespace {

// Green weighs most, as the eye sees it brightest. The weights add up to 1, so white gives 1 and
// black 0.
float Brightness(Color color) { return color.r * 0.3f + color.g * 0.59f + color.b * 0.11f; }

// The libero wears pink, that of the visitors yellow, as nobody of a school. What is written on the shirt
// stands out from it.
void Wear(FigureLook& look, Color shirt, bool isLibero, bool isAway = false) {
    static const Color trousers = FigureLook().Trousers, yellow = Color::Hex(0xFFD45C),
                       pink = Color::Hex(0xF77FB0);
    look.Shirt = !isLibero ? shirt : isAway ? yellow : pink;
    // The libero's trousers take the colour of the team's shirt, which otherwise would not appear
    // on him.
    look.Trousers = isLibero ? shirt : trousers;
    // Measured on the shirt that is worn, not on the one passed in. The libero's yellow comes to
    // about 0.83 and the pink to about 0.66, so both get the trousers' colour as trim.
    look.Trim = Brightness(look.Shirt) > 0.62f ? trousers : Color{};
}

}  // namespace

FigureLook OfModel(const UnitModelInfo& model, int32_t schoolId, bool isAway, bool isLibero) {
    FigureLook look;
    Wear(look, ShirtOf(schoolId, isAway), isLibero, isAway);
    look.HairCut = model.HairModel;
    look.Hair = FigureLook::HairColor(model.HairTex);
    look.Skin = FigureLook::SkinColor(model.BodyTex);
    look.Brows = model.FaceTex;
    look.Eyes = model.DefaultEyeTex;
    // Without a back number the text stays empty, which tells OfUnit to choose one.
    if (model.BackNumber > 0) look.Number = std::to_string(model.BackNumber);
    return look;
}

FigureLook OfExtra(const std::string& name, Color shirt) {
    uint32_t number = 0;
    // The same letters always give the same number: "ab" gives 97 * 31 + 98 = 3105, and 3105 % 997
    // = 114. Unsigned arithmetic may wrap on long names without harm, and the cast keeps letters
    // beyond ASCII equal on platforms where char is signed.
    for (char letter : name) number = number * 31 + static_cast<unsigned char>(letter);
    FigureLook look = FigureLook::Somebody(static_cast<int>(number % 997));
    Wear(look, shirt, false);
    look.Clothes = FigureLook::LongTrousers;
    return look;
}

FigureLook OfUnit(const UnitInfo& unit, const UnitModelInfo& model, int32_t schoolId, bool isAway) {
    FigureLook look =
        OfModel(model, schoolId != 0 ? schoolId : unit.School, isAway, unit.Position == Position::Li);
    // The last two digits of the id, without a leading zero: 1234 gives 34 and 1205 gives 5.
    if (look.Number.empty()) look.Number = std::to_string(unit.ClassId % 100);
    return look;
}

FigureLook OfCoach(const CoachInfo& coach, int32_t schoolId) {
    FigureLook look =
        OfModel(FindModel(coach.ModelId), schoolId != 0 ? schoolId : coach.School, false, false);
    look.Clothes = FigureLook::Jacket;
    // The model may have brought a back number, which a coach does not wear.
    look.Number.clear();
    return look;
}

void Dress(FigureLook& look, int32_t clothId) {
    for (const auto& [id, school] : InfoManager::SchoolInfos()) {
        // Each school has four uniforms, and these two flags tell them apart. The away libero's
        // number leaves isHome false and isLibero true, so the shirt turns yellow and the trousers
        // take the away colour. The first school that matches ends the search.
        bool isHome = clothId == school->UniformId || clothId == school->LiUniformId;
        bool isLibero = clothId == school->LiUniformId || clothId == school->AwayLiUniformId;
        if (isHome || isLibero || clothId == school->AwayUniformId)
            return Wear(look, ShirtOf(id, !isHome), isLibero, !isHome);
    }
    // No school has this number, so it is a costume, with a colour derived from the number.
    Wear(look, Color::FromName("cloth " + std::to_string(clothId)), false);
}

}  // namespace vyr::FigureLooks
