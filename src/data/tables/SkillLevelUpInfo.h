// For each rarity of skills: the highest level, and what each level costs.
#pragma once
#include "core/common/Collections.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class SkillLevelUpInfo {
  public:
    struct PriceData {
        int32_t NeedPiece = 0;
        int32_t NeedGold = 0;

        PriceData() = default;
        PriceData(int32_t needPiece, int32_t needGold) : NeedPiece(needPiece), NeedGold(needGold) {}
        explicit PriceData(const XElement& e)
            : NeedPiece(GetInt(e, "NeedPiece")), NeedGold(GetInt(e, "NeedGold")) {}
    };

    struct LevelUpData {
        uint8_t Rarity = 0;
        int32_t MaxLevel = 0;
        Array<PriceData> PriceDatas;  // entry k leads from level k + 1 to k + 2

        explicit LevelUpData(const XElement& e);
    };

    explicit SkillLevelUpInfo(const XElement& category);
    static void InitStatic(const SkillLevelUpInfo& info);

    // A rarity that the table lacks is a KeyError.
    int32_t GetSkillMaxLevel(uint8_t skillRarity) const { return _levelUps.At(skillRarity).MaxLevel; }
    // None at the highest level.
    const PriceData* GetLevelUpPrice(uint8_t skillRarity, int32_t currentSkillLevel) const;
    // All that was paid to come from level 1 to this one; none at level 1.
    static const PriceData* GetResetRewardPrice(uint8_t skillRarity, int32_t currentSkillLevel);
    // By rarity: entry k is the sum of the prices 0 to k.
    static const Dict<uint8_t, Array<PriceData>>& SumPriceData();

  private:
    Dict<uint8_t, LevelUpData> _levelUps;
};

}  // namespace vyr
