// What the game's achievements and leaderboards are called on the platforms' game services.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

// Turns one category element into two lookup tables when it is constructed: Achievement children
// are filed by AchievementType and Leaderboard children by LeaderboardType. Each entry pairs the
// AOSId and IOSId strings under which the same thing is known, so game code can ask by enum value
// and pick the id afterwards. Nothing is read again after construction.
ENUM(AchievementType, int32_t, SquadA, SquadB, SquadC, SquadD, SquadE, SquadF, SquadG, SquadH, StoryStar,
     PvPWin, LoginCount, GetIconic, UnitLevelUp, UnitRankUp, UnitTierUp)
ENUM(LeaderboardType, int32_t, Stamina, PvP)

class AchievementInfo {
  public:
    struct AchievementData {
        std::string AOSId;
        std::string IOSId;
        // Leaderboards have no counterpart to this count, which is why the two kinds of entry are
        // separate structs.
        int32_t StepCount = 0;
    };
    struct LeaderboardData {
        std::string AOSId;
        std::string IOSId;
    };

    explicit AchievementInfo(const XElement& category) {
        for (const XElement& e : category.Elements("Achievement")) {
            AchievementDatas.Add(GetEnum<AchievementType>(e, "Type"),
                                 {GetString(e, "AOSId"), GetString(e, "IOSId"), GetInt(e, "StepCount")});
        }
        for (const XElement& e : category.Elements("Leaderboard")) {
            LeaderboardDatas.Add(GetEnum<LeaderboardType>(e, "Type"),
                                 {GetString(e, "AOSId"), GetString(e, "IOSId")});
        }
    }

    Dict<AchievementType, AchievementData> AchievementDatas;
    Dict<LeaderboardType, LeaderboardData> LeaderboardDatas;
};

}  // namespace vyr
