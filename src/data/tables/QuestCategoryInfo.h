// The types of quests in groups, which colour and order them.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/QuestInfo.h"

namespace vyr {

// Reads groups of quest types from the table and answers which category a type belongs to. The
// constructor fills the dictionary once, and GetCategoryType searches the lists in it one after
// the other, so a lookup costs more the more types are listed.
class QuestCategoryInfo {
  public:
    CLASS_ENUM(CategoryType, int32_t, None, Gacha, Friend, TeamLevel, Common, UnitManagement, EquipManagement,
               StoryMode, VyrLeague, Tournament, DailyStage, DayDungeon, ActEvent, Clan, MyRoom)

    explicit QuestCategoryInfo(const XElement& category) {
        for (const XElement& e : category.Elements("QuestCategory")) {
            // The list is filled through this reference, and a category without QuestType children
            // stays empty and matches nothing.
            auto& types = questCategoryDictionary.Add(GetEnum<CategoryType>(e, "Type"), {});
            for (const XElement& type : e.Elements("QuestType"))
                types.push_back(GetEnum<QuestInfo::QuestType>(type, "Type"));
        }
    }

    // The first category that has it.
    CategoryType GetCategoryType(QuestInfo::QuestType type) const {
        for (const auto& [category, types] : questCategoryDictionary) {
            if (std::find(types.begin(), types.end(), type) != types.end()) return category;
        }
        return CategoryType::None;
    }

  private:
    Dict<CategoryType, std::vector<QuestInfo::QuestType>> questCategoryDictionary;
};

}  // namespace vyr
