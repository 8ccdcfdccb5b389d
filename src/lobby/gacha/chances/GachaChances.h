// How likely each good of a draw is, as players read it: what the tables leave open is told good by good,
// gear of one tier and school or pieces of one player's skills stand in one line, and the best come first.
//
//   GachaChances chances(gacha, pickUpIndex);
//   for (const GachaChances::Line& line : chances.Lines) …        // together 100 %
#pragma once
#include <vector>

#include "client/rules/GachaRules.h"
#include "core/common/Collections.h"
#include "data/tables/GachaInfo.h"

namespace vyr {

class GachaChances {
  public:
    struct Line {
        RewardType Good;  // a joined one: its kind, the tier or rarity, and the school or group of units
        bool IsPickUp = false;
        bool IsUnified = false;  // joined
        double Percent = 0;
    };
    struct Grade {
        int32_t Value = 0;
        double Percent = 0;
    };

    GachaChances(const GachaInfo& gacha, int32_t pickUpIndex);

    GoodType Kind{};  // None: goods of several kinds, which have no grades
    std::vector<Line> Lines;
    std::vector<Grade> Grades;  // the highest first

    static int32_t GradeOf(const Line& line);
    // Joins what belongs together: gear only where all six pieces of a tier are there.
    static std::vector<Line> Unify(const std::vector<Line>& goods, GoodType kind);

  private:
    using Chances = Dict<RewardType, GachaRules::GachaChance>;
    Chances Expand(const GachaInfo& gacha, int32_t pickUpIndex) const;
    void Sort();
};

}  // namespace vyr
