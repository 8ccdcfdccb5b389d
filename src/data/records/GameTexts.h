// What the player reads about goods, skills, stages, quests and rooms, put together from the language's
// texts. Where a text is missing, its key shows. Those of goods stand in GoodTexts.cpp, those of skills,
// stages, quests and rooms in ConditionTexts.cpp.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "data/enums/ListOrderTypes.h"
#include "data/records/ClanInstances.h"
#include "data/records/PlayerInstance.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "data/tables/QuestCategoryInfo.h"
#include "data/tables/SchoolCollectionInfo.h"
#include "data/tables/SkillInfo.h"

namespace vyr {

class QuestInfo;
class StageClearStarInfo;
class StageInfo;

class GameTexts {
  public:
    // What the texts ask of the player's model. Without it progress is not shown.
    struct Player {
        int32_t Level = 0;
        int32_t BestBeautyPoint = 0;
        PlayerInstance::Units Units;
        PlayerInstance::RoomObjects RoomObjects;
    };
    static void SetPlayer(std::function<Player()> getPlayer);
    // The unit that stands for a group of units.
    static void SetDelegateUnitClassId(std::function<int32_t(int32_t unitGroupId)> getDelegateUnitClassId);
    static constexpr int32_t PieceGoldAllId = 100;  // piece gold of all kinds of units

    // ---- names of values ----

    static std::string GetUnitTypeName(UnitType type) { return Named("UnitType", type); }
    static std::string GetStatName(StatType type) {
        return type == StatType::None ? "" : Named("Stat", type);
    }
    static std::string GetStatDetailText(StatType type) {
        return type == StatType::None ? "" : Named("StatDetail", type);
    }
    static std::string GetSkillTypeName(SkillInfo::SkillType type);
    static std::string GetEquipTypeName(EquipType type) { return Named("EquipType", type); }
    static std::string GetEquipTypeText(EquipType type) { return Named("EquipType", type, "Text"); }
    static std::string GetAttributeName(BattleAttribute type) { return Named("Attribute", type); }
    static std::string GetPositionName(Position type) { return Named("Position", type); }
    static std::string GetClanMemberTypeName(ClanMember type) { return Named("ClanMemberType", type); }
    static std::string GetDeckName(DeckType type) { return Named("DeckType", type); }
    static std::string GetRecommendSquadTypeName(RecommendSquadType type) {
        return Named("RecommendSquadType", type);
    }
    static std::string GetDifficultyText(Difficulty type) { return Named("StageDifficulty", type); }
    static std::string GetQuestCategoryName(QuestCategoryInfo::CategoryType type) {
        return Named("QuestCategory", type);
    }
    static std::string GetSchoolCollectionTypeName(SchoolCollectionInfo::CollectType type);
    static std::string GetMyRoomObjectTypeName(MyRoomObjectInfo::ObjectType type) {
        return Named("MyRoomObjectType", type);
    }
    static std::string GetMyRoomObjectOrderTypeName(MyRoomObjectOrderType type) {
        return Named("MyRoomObjectOrderType", type);
    }
    static std::string GetMyHomeObjectBuyTabName(MyRoomObjectTabType type) {
        return Named("MyRoomObjectTabType", type);
    }
    static std::string GetStoreSpecialModeBackBtnName(ModeStoreType type) {
        return Named("ModeStoreBackName", type);
    }
    static std::string GetStoreSpecialModeTitle(ModeStoreType type) { return Named("ModeStoreTitle", type); }
    static std::string GetStoreSpecialModeText(ModeStoreType type) { return Named("ModeStoreText", type); }
    static std::string GetStoreSpecialTabTypeName(StoreTabType type) { return Named("StoreTabName", type); }
    static std::string GetStoreSpecialTabTypeText(StoreTabType type) { return Named("StoreTabText", type); }
    static std::string GetMiniGachaGameMissionTypeName(MiniGachaGameInfo::MissionType type) {
        return Named("MiniGachaGame", type);
    }
    static std::string GetClanLevelUpConditionText(const ClanInfo::ConditionData& condition);
    static std::string GetCharacterOrderTypeName(CharacterOrderType type);
    static std::string GetSkillPieceRarityName(int32_t rarity);
    static std::string GetMasterSkillPieceName(int32_t rarity);

    // ---- goods ----

    static std::string GetGoodTypeName(GoodType type);
    static std::string GetStoreGoodTypeName(GoodType type);
    static std::string GetGoodName(GoodType type, int32_t typeValue1, int32_t typeValue2);
    static std::string GetGoodName(const RewardGoodFixed& good) {
        return GetGoodName(good.Type, good.TypeValue, good.TypeValue2);
    }
    // As messages name it: "Not enough Rubies.", and "Use 1 Draw Ticket" by its count.
    static std::string GetManyName(const RewardGoodFixed& good);
    static std::string GetCountedName(const RewardGoodFixed& good) {
        return good.Count == 1 ? GetGoodName(good) : GetManyName(good);
    }
    static std::string GetStorePackageGoodName(GoodType type, int32_t typeValue1, int32_t typeValue2);
    static std::string GetGoodText(GoodType type, int32_t typeValue1, int32_t typeValue2);
    static std::string GetGoodText(const RewardGoodFixed& good) {
        return GetGoodText(good.Type, good.TypeValue, good.TypeValue2);
    }

    // ---- skills, stages, quests, rooms ----

    static std::string GetSkillName(const SkillInfo& skill);
    static std::string GetSkillText(const UnitInfo* unit, const SkillInfo& skill, int32_t skillLevel);
    static std::string GetActStageText(int32_t stageClassId);  // "Normal 3-5"; empty for a stage of no act
    static std::string GetStageClearStarText(const StageClearStarInfo& star, const StageInfo& stage,
                                             bool isShowProgress, int32_t progress);
    static std::string GetQuestText(const QuestInfo& quest, bool isSimple);
    static std::string GetMyRoomOpenConditionText(const MyRoomInfo::RoomOpenCondition& condition,
                                                  bool isShowProgress);

    // The text whose key is the value's name between two others.
    template <NamedEnum E>
    static std::string Named(const char* before, E value, const char* after = "") {
        return ByKey(before + EnumName(value) + after);
    }

    // ---- nobody uses these so far ----

    static std::string GetSoulName(PropertyType type) { return Named("", type); }
    static std::string GetSoulText(PropertyType type) { return Named("", type, "Text"); }
    static std::string GetClanMemoTypeText(ClanMemoInstance::MemoType type,
                                           const std::vector<std::string>& arguments);

  private:
    static std::string ByKey(const std::string& key);
};

}  // namespace vyr
