/*
 * Holds the tuning values as static groups, which Init fills from the document, and answers
 * requests for the few values that can be replaced while the game runs. Such a request asks the
 * installed source first and falls back to the table, so Init has to run before the fallback gives
 * real values.
 */
#include "data/tables/ConstantInfo.h"

namespace vyr {

namespace {
// Empty until a source is installed; until then the table's values count alone.
ConstantInfo::FuncGetOverrideConstValue getOverride;
}

ConstantInfo::PlayerData ConstantInfo::Player;
ConstantInfo::UnitData ConstantInfo::Unit;
ConstantInfo::CoachData ConstantInfo::Coach;
ConstantInfo::GachaData ConstantInfo::Gacha;
ConstantInfo::BattleData ConstantInfo::Battle;
ConstantInfo::PvpData ConstantInfo::Pvp;
ConstantInfo::StageData ConstantInfo::Stage;
ConstantInfo::DeckData ConstantInfo::Deck;
ConstantInfo::ShopData ConstantInfo::Shop;
ConstantInfo::ClanData ConstantInfo::Clan;

void ConstantInfo::Init(const XElement& category) {
    Player = PlayerData(category, "Player");
    Unit = UnitData(category, "Unit");
    Coach = CoachData(category, "Coach");
    Gacha = GachaData(category, "Gacha");
    Battle = BattleData(category, "Battle");
    Pvp = PvpData(category, "Pvp");
    Stage = StageData(category, "Stage");
    Deck = DeckData(category, "Deck");
    Shop = ShopData(category, "Shop");
    Clan = ClanData(category, "Clan");
}

void ConstantInfo::SetGetOverrideConstValue(FuncGetOverrideConstValue getOverrideConstValueFunc) {
    getOverride = std::move(getOverrideConstValueFunc);
}

int32_t ConstantInfo::GetOverrideConstValue(OverrideConstType type) {
    int32_t value = 0;
    // What the source wrote counts only if it returned true. With 5 in the table, a source that
    // answers true with 8 gives 8, and one that answers false gives 5.
    return getOverride && getOverride(type, value) ? value : GetConstValue(type);
}

int32_t ConstantInfo::GetConstValue(OverrideConstType type) {
    switch (type) {
        case OverrideConstType::None: return 0;
        case OverrideConstType::MaxPvpTryCount: return Pvp.MaxPvpTryCount;
        case OverrideConstType::FinalSeasonId: return Stage.FinalSeasonId;
    }
    // Reached only by a value that is none of the cases above.
    throw ArgumentError("type: there is no constant " + EnumName(type));
}

}  // namespace vyr
