// The quests that lead a new player through the game, day by day.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class GuideQuestInfo {
  public:
    struct QuestData {
        int32_t QuestClassId;
        Array<int32_t> ImgIds;  // of the quest's help; none without help

        explicit QuestData(const XElement& e)
            : QuestClassId(GetInt(e, "QuestClassId")), ImgIds(GetIntArray(e, "ImgIds")) {}
    };

    struct DayData {
        std::vector<QuestData> QuestDatas;

        explicit DayData(const XElement& e) : QuestDatas(ReadChildren<QuestData>(e, "QuestData")) {}
    };

    explicit GuideQuestInfo(const XElement& category);

    std::vector<RewardGoodFixed> SelectRewards;  // one of them at the end
    std::vector<DayData> DayDatas;
};

}  // namespace vyr
