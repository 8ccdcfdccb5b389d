/*
 * Answers small display questions about titles, reset tickets, tiers, quest colours, daily rewards
 * and match records. The methods are independent of each other and keep no state; they read the
 * info tables, the local player or what is passed in. Missing entries come back as 0, an empty
 * string or null instead of an error. The two title checks need a loaded player.
 */
#include "client/rules/ContentRules.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "data/tables/RealPvpInfo.h"

namespace vyr {

using DataType = VyrBattleUnitRecord::DataType;

// ---- titles, tickets, tiers, quests ----

bool ContentRules::IsExistOpenAblePlayerTitle() {
    return std::ranges::any_of(MyPlayer()->TitleQuestList,
                               [](const auto& entry) { return entry.second->CanTakeReward(); });
}

// Goes through the whole title table, not the player's quests, and asks the player for the state
// of each title of that type. The type is compared as a number.
bool ContentRules::IsExistOpenAblePlayerTitleCurrentType(int32_t type) {
    return std::ranges::any_of(InfoManager::PlayerTitleStatInfos(), [=](const auto& entry) {
        return static_cast<int32_t>(entry.second->Type) == type &&
               MyPlayer()->GetPlayerTitleStatState(entry.first) == PlayerTitleStatState::CanOpen;
    });
}

int32_t ContentRules::GetResetTicketId(StackItemInfo::StackItemType type) {
    // Only the two reset tickets are looked up. Any other type gives 0, even if the table holds
    // such an item.
    bool isTicket = type == StackItemInfo::StackItemType::LevelResetTicket ||
                    type == StackItemInfo::StackItemType::SkillResetTicket;
    if (!isTicket) return 0;
    for (const auto& [classId, item] : InfoManager::StackItemInfos()) {
        if (item->Type == type) return classId;
    }
    return 0;
}

std::string ContentRules::GetRealPvpTierIconName(int32_t tierIndex) {
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    // Only an index above the final tier gets the top icon; the final tier keeps its own. If the
    // final index is 20, then 21 gives the top icon and 20 is searched for below. An index that is
    // not listed gives an empty name.
    if (tierIndex > info.FinalTier->TierIndex) return "tier_icon_top";
    auto tier = std::ranges::find(info.Tiers, tierIndex, &RealPvpInfo::TierData::TierIndex);
    return tier != info.Tiers.end() ? "tier_icon_" + std::to_string(tier->TierIconId) : "";
}

Color ContentRules::GetQuestCategoryBgColor(QuestCategoryInfo::CategoryType category) {
    using Type = QuestCategoryInfo::CategoryType;
    if (category == Type::Gacha) return Color::FromHex("FFBB18");
    if (category == Type::UnitManagement || category == Type::EquipManagement || category == Type::MyRoom)
        return Color::FromHex("FF9000");
    // This compares enum values, so it depends on their order: a category added between StoryMode
    // and Clan takes the match colour by itself. The categories tested above keep their own
    // colours wherever they stand.
    bool isMatch = Type::StoryMode <= category && category <= Type::Clan;
    return Color::FromHex(isMatch ? "53BCF2" : "F25396");
}

// ---- the daily stage ----

const std::vector<DailyStageInfo::WinRewardData>* ContentRules::GetSchoolRewards(const DailyStageInfo& info,
                                                                                 int32_t schoolId,
                                                                                 int32_t divisionIndex) {
    // The result points into the given info, so it must not be kept longer than that.
    const DailyStageInfo::SchoolData* school = info.Schools.Find(schoolId);
    const auto* division = school ? school->DivisionRewards.Find(divisionIndex) : nullptr;
    return division ? &division->WinRewards : nullptr;
}

// ---- records of a match ----

std::vector<uint16_t> ContentRules::GetBestRecordList(
    const std::vector<const VyrBattleUnitRecord*>& records) {
    // The order here is the order of the result, and callers can tell the values apart only by
    // position.
    constexpr std::array types = {DataType::ScoreAttack, DataType::Receive, DataType::ScoreService,
                                  DataType::ScoreBlock, DataType::Fault};
    std::vector<uint16_t> best(types.size());
    for (const VyrBattleUnitRecord* record : records) {
        // Each type is compared on its own, so the values may come from different records: {5, 2,
        // 0, 1, 3} and {3, 4, 1, 0, 2} give {5, 4, 1, 1, 3}. Null records are skipped, and without
        // records all five stay 0.
        for (size_t i = 0; record && i < types.size(); i++)
            best[i] = std::max(best[i], record->GetCount(types[i]));
    }
    return best;
}

// Names the same five types that GetBestRecordList collects. A type added there needs a case here
// too, or its name stays empty.
std::string ContentRules::GetRecordTypeName(DataType type) {
    switch (type) {
        case DataType::ScoreAttack: return LanguageManager::GetText(LanguageKey::SkillPopupCategoryAttack);
        case DataType::Receive: return LanguageManager::GetText(LanguageKey::SkillPopupCategoryReceive);
        case DataType::ScoreBlock: return LanguageManager::GetText(LanguageKey::SkillPopupCategoryBlock);
        case DataType::ScoreService: return LanguageManager::GetText(LanguageKey::SkillPopupCategoryServe);
        case DataType::Fault: return LanguageManager::GetText(LanguageKey::FaultScore);
        default: return "";
    }
}

}  // namespace vyr
