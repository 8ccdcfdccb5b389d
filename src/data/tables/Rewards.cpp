/*
 * Gathers the results of a grant through its setters, then carries them through the binary format
 * and into log text. Serialize and Deserialize have to agree on one field order, which differs
 * from the order of the declarations. The two piece dictionaries are keyed by UnitType in memory
 * but by int32_t in the buffer, so ByNumber converts them on the way out and ReadByType on the way
 * in. An object that is reused after Recycle keeps its old StaminaDate until SetPlayer or
 * Deserialize replaces it.
 */
#include "data/tables/Rewards.h"

#include "core/common/CommonExtension.h"

namespace vyr {

namespace {

Dict<int32_t, int32_t> ByNumber(const Dict<UnitType, int32_t>& amounts) {
    Dict<int32_t, int32_t> numbers(Present);
    for (const auto& [type, amount] : amounts) numbers.Add(static_cast<int32_t>(type), amount);
    return numbers;
}

Dict<UnitType, int32_t> ReadByType(ConstBytes buffer, int32_t& index) {
    Dict<int32_t, int32_t> numbers;
    ReadFields(buffer, index, numbers);
    Dict<UnitType, int32_t> amounts(Present);
    for (const auto& [type, amount] : numbers) amounts.Add(static_cast<UnitType>(type), amount);
    return amounts;
}

}  // namespace

void Rewards::Recycle() {
    TotalPlayerExp = 0;
    ChangeProperties.Clear();
    ChangePieceGoldUnit.Clear();
    ChangePieceGoldCoach.Clear();
    GoodList.Clear();
    SkillPieces.Clear();
    MasterSkillPieces.Clear();
}

void Rewards::SetPlayer(int32_t totalExp, DateTime staminaDate) {
    TotalPlayerExp = totalExp;
    StaminaDate = staminaDate;
}

void Rewards::AddGood(std::shared_ptr<RewardInstance> good) { GoodList.Add(std::move(good)); }
void Rewards::SetProperty(PropertyType propertyType, int32_t val) {
    // The dictionary is keyed by the type's number in one byte; ToString casts it back to find the
    // name.
    ChangeProperties.Set(static_cast<uint8_t>(propertyType), val);
}
void Rewards::SetSkillPiece(int32_t skillClassId, int32_t unitGroupId, int32_t cnt) {
    SkillPieces.Set({skillClassId, unitGroupId}, cnt);
}
void Rewards::SetMasterSkillPiece(int32_t skillRarity, int32_t cnt) {
    MasterSkillPieces.Set(skillRarity, cnt);
}

// Unit and coach pieces have separate dictionaries with the same kind of key, so the good type
// picks the one to change. Any other good type throws and changes nothing.
void Rewards::SetPieceGold(GoodType pieceGoldType, UnitType unitType, int32_t cnt) {
    if (pieceGoldType == GoodType::PieceGoldUnit) {
        ChangePieceGoldUnit.Set(unitType, cnt);
    } else if (pieceGoldType == GoodType::PieceGoldCoach) {
        ChangePieceGoldCoach.Set(unitType, cnt);
    } else {
        throw ArgumentError("pieceGoldType error : " + EnumName(pieceGoldType) + " , " + EnumName(unitType));
    }
}

void Rewards::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, TotalPlayerExp, StaminaDate, ChangeProperties, SkillPieces,
                ByNumber(ChangePieceGoldUnit), ByNumber(ChangePieceGoldCoach), MasterSkillPieces, GoodList);
}

void Rewards::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, TotalPlayerExp, StaminaDate, ChangeProperties, SkillPieces);
    // These two reads sit between the skill pieces and the master skill pieces because Serialize
    // writes them there, unit pieces before coach pieces. Swapping them would raise no error,
    // since both have the same layout, but would exchange the amounts.
    ChangePieceGoldUnit = ReadByType(buffer, index);
    ChangePieceGoldCoach = ReadByType(buffer, index);
    ReadFields(buffer, index, MasterSkillPieces, GoodList);
    for (const std::shared_ptr<RewardInstance>& good : GoodList) {
        if (!good->IsKnown()) GoodList.Remove(good);
    }
}

std::string Rewards::ToString() const {
    using CommonExtension::ToDictionaryString;
    std::string text = "[Rewards]TotalPlayerExp:" + std::to_string(TotalPlayerExp) +
                       ", StaminaDate:" + StaminaDate.ToString() + "\n";
    // The entries only decide whether the line appears; its text has already been built by the
    // caller. Empty dictionaries thus leave no line in the log.
    auto addLine = [&text](const char* title, const auto& entries, const std::string& line) {
        if (!entries.empty()) text += title + line + "\n";
    };

    std::string properties, pieces;
    for (const auto& [type, amount] : ChangeProperties) {
        properties += (properties.empty() ? "" : ",") + EnumName(static_cast<PropertyType>(type)) + ":" +
                      std::to_string(amount);
    }
    for (const auto& [skill, count] : SkillPieces) {
        // Each entry reads skill-group:count in brackets, with a comma before all but the first: 3
        // pieces of skill 501 for group 12 and 1 of skill 502 give "(501-12:3),(502-12:1)".
        pieces += (pieces.empty() ? "(" : ",(") + std::to_string(skill.first) + "-" +
                  std::to_string(skill.second) + ":" + std::to_string(count) + ")";
    }
    addLine("ChangeProperties:", ChangeProperties, "(" + properties + ")");
    addLine("ChangePieceGoldUnit:", ChangePieceGoldUnit, ToDictionaryString(ChangePieceGoldUnit));
    addLine("ChangePieceGoldCoach:", ChangePieceGoldCoach, ToDictionaryString(ChangePieceGoldCoach));
    addLine("SkillPieces:", SkillPieces, pieces);
    addLine("MasterSkillPieces:", MasterSkillPieces, ToDictionaryString(MasterSkillPieces));
    for (const auto& good : GoodList) text += "[" + EnumName(good->Type()) + "] " + LogText::Of(*good) + "\n";
    return text + "[/Rewards]";
}

}  // namespace vyr
