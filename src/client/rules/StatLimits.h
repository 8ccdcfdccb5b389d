// The highest values that units, coaches and skills can reach, and the colours by which values are judged.
#pragma once
#include <array>

#include "data/enums/GameEnums.h"
#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

class StatLimits {
  public:
    static void InitStatLimits();  // when the tables are loaded

    struct Unit {
        // The smallest first
        static constexpr std::array<int32_t, 4> ExpPotionClassIds = {101, 102, 103, 104};
        static constexpr Color AtkPowerColor = {241 / 255.f, 83 / 255.f, 149 / 255.f, 1};
        static constexpr Color DefPowerColor = {71 / 255.f, 156 / 255.f, 1, 1};
        static constexpr const char* AtkPowerHexaColor = "F15395";
        static constexpr const char* DefPowerHexaColor = "479CFF";
        static constexpr uint8_t AllEquip = 63;  // a bit for each slot
        static int32_t MaxStatOverall();
    };
    struct Coach {
        static int32_t MaxOverall();
    };
    struct Game {
        static constexpr uint32_t EndClanBattlePreSeason = 202009;
        static constexpr int32_t StoryGameSelectStageUnitId = 101;
        static constexpr int32_t MaxChatMessageCount = 20;
        static constexpr int32_t MaxClanChatMemoCount = 50;
        static constexpr int32_t MaxFriendCount = 30;
        static constexpr int32_t PvPRankingGetCount = 50;
        static constexpr int32_t PvPRankingGetMaxCount = 100;
        static constexpr int32_t MaxNameLength = 12;
        static constexpr int32_t NormalAttendanceClassId = 1;
        static constexpr float MaxScreenWidthRate = 20 / 9.f;
        static constexpr float MaxScreenHeightRate = 9 / 16.f;
        static int32_t MaxSkillRarity();
        static int32_t MaxEquipmentTier();

        // ---- nobody uses these so far ----

        static int32_t MaxEquipmentRarity();
    };
    struct Battle {
        static constexpr int32_t ScoreSound = 90029;
    };

    static int32_t GetStatMaxValue(StatType type);
    static float GetSkillStatMaxValue(StatType type);  // None: the power of skills
    static Color GetStatColor(StatType type, int32_t value);
    static Color GetSkillStatColor(StatType type, int32_t value);
    static Color GetOverallColor(int32_t nowValue, int32_t maxValue);
    // The same for numbers: full red can hardly be read on blue.
    static constexpr Color ForLetters(Color judged) { return Lerp(judged, {1, 1, 1}, 0.35f); }
};

}  // namespace vyr
