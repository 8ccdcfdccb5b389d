/*
 * Finds the unit or coach behind a drawn good and answers for either of them through one type. Of
 * sets just one of the two info pointers, and IsCoach steers name, look and piece kind by it. The
 * two record methods don't branch: each needs the pointer of its own kind. They return what the
 * player has, or else build a new record.
 */
#include "lobby/gacha/show/GachaCharacter.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/UnitInfo.h"
#include "ui/figure/FigureLooks.h"

namespace vyr {

std::optional<GachaCharacter> GachaCharacter::Of(const RewardGoodFixed& good) {
    GachaCharacter who;
    // Whole characters, pieces and the either-or kinds all carry the class in TypeValue. A class
    // that the table lacks gives none, so a returned value has its one info pointer set.
    switch (good.Type) {
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece:
            who._unit = InfoManager::UnitInfos().Find(good.TypeValue);
            if (!who._unit) return std::nullopt;
            who._type = who._unit->Type, who._school = who._unit->School;
            return who;
        case GoodType::Coach:
        case GoodType::CoachPiece:
        case GoodType::CoachOrPiece:
            who._coach = InfoManager::CoachInfos().Find(good.TypeValue);
            if (!who._coach) return std::nullopt;
            who._type = who._coach->Type, who._school = who._coach->School;
            return who;
        default: return std::nullopt;
    }
}

std::string GachaCharacter::Name() const {
    return IsCoach() ? LanguageManager::GetTypeText(LanguageType::CoachName, _coach->ClassId)
                     : LanguageManager::GetTypeText(LanguageType::UnitName, _unit->ClassId);
}

FigureLook GachaCharacter::Look() const {
    return IsCoach() ? FigureLooks::OfCoach(*_coach, 0)
                     : FigureLooks::OfUnit(*_unit, FigureLooks::FindModel(*_unit, 0), 0);
}

std::optional<RewardGoodFixed> GachaCharacter::PieceGold() const {
    RewardInstanceType kind = IsCoach() ? RewardInstanceType::Coach : RewardInstanceType::Unit;
    int32_t count = InfoManager::PieceGoldInfo().GetPriceData(kind, _type).AddPieceGoldByGacha;
    if (count < 1) return std::nullopt;
    // TypeValue holds the character's type and not his class, as these pieces are common to all of
    // that type. The third value stays 0.
    return RewardGoodFixed(IsCoach() ? GoodType::PieceGoldCoach : GoodType::PieceGoldUnit,
                           static_cast<int32_t>(_type), 0, count);
}

// Only for a unit, since _unit is null for a coach. A record that the player holds but that isn't
// born counts as none, and without a player a new one is made as well.
std::shared_ptr<const UnitInstance> GachaCharacter::UnitRecord() const {
    auto own = MyPlayer() ? MyPlayer()->GetUnitByClassId(_unit->ClassId) : nullptr;
    if (own && own->IsBorned()) return own;
    // Marked as born so that it passes for a whole unit. It goes to the caller and isn't added to
    // the player's units.
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(0, _unit->ClassId);
    unit->InitInfo();
    unit->SetBorned(true);
    return unit;
}

// The same rule for coaches, and only for them: the player's own if it is born, else a new one
// made as born.
std::shared_ptr<const CoachInstance> GachaCharacter::CoachRecord() const {
    auto own = MyPlayer() ? MyPlayer()->GetCoachByClassId(_coach->ClassId) : nullptr;
    if (own && own->IsBorned()) return own;
    auto coach = std::make_shared<CoachInstance>();
    coach->SetNewCoach(_coach->ClassId, true);
    return coach;
}

}  // namespace vyr
