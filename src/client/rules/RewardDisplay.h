// How goods are shown: their picture, their order, and long lists of them cut short. What depends on the
// player and on events stands in DropEvents.cpp.
#pragma once
#include <string>
#include <vector>

#include "core/common/DateTime.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/RewardGood.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class RewardDisplay {
  public:
    static constexpr int32_t PieceGoldAllId = 100;  // piece gold of every kind of unit
    static inline const RewardGoodFixed NoneRewardGood{};

    // All equipment of a tier becomes one entry, and so does piece gold of all kinds. These are taken out of
    // the given list.
    static std::vector<RewardGoodFixed> GetShowRewardList(std::vector<RewardGood>& rewards);
    static std::vector<RewardGoodFixed> GetShowRewardList(std::vector<RewardGoodFixed>& rewards);
    // What may be won: a good, or all that its reward group may bring. Nothing is listed twice.
    static void AddToPreview(std::vector<RewardGoodFixed>& preview, const RewardGoodFixed& reward);
    // Cut short, and in the order in which it is shown.
    static std::vector<RewardGoodFixed> FinishPreview(std::vector<RewardGoodFixed> preview);
    // Low ones first
    static int32_t GetRewardOrderValue(GoodType type, int32_t typeValue1, int32_t typeValue2);
    static bool IsPlayerExp(const RewardGoodFixed& good);
    static bool IsExistReward(const std::vector<RewardGood>& rewards, GoodType type, int32_t typeValue1,
                              int32_t typeValue2);
    static bool IsExistReward(const std::vector<RewardGoodFixed>& rewards, GoodType type, int32_t typeValue1,
                              int32_t typeValue2);
    static int32_t GetRewardValue(const std::vector<RewardGoodFixed>& rewards, GoodType type,
                                  int32_t typeValue);

    static std::string GetGoodImgName(GoodType type, int32_t typeValue1, int32_t typeValue2);
    // What the player will really get for a unit or coach that may turn into pieces.
    static RewardGoodFixed GetFinalUnitOrPiece(GoodType type, int32_t typeValue1, int32_t typeValue2,
                                               int32_t count);
    static RewardGoodFixed GetFinalUnitOrPiece(const RewardGoodFixed& good);  // others stay as they are
    static bool IsSchoolItem(GoodType type) {
        return type == GoodType::Equipment || type == GoodType::EquipmentPiece;
    }

    // More drops of a good in one mode, now: in percent; 0: none.
    static int32_t GetDropEventPercent(const RewardGoodFixed& good, DropEventScheduleInstance::ModeType mode,
                                       DateTime now);
    static bool IsOpenSchedule(const DropEventScheduleInstance& schedule);  // its mode is open to the player

    // ---- nobody uses these so far ----

    static void SetDropEventRewardIcon(GoodType type, int32_t typeValue, int32_t bonusPercent, Sprite& sprite,
                                       Picture& picture, Label& percentLabel);
};

}  // namespace vyr
