/*
 * Reads the level prices of each rarity and answers from them what the next level costs and what
 * all levels so far have cost. The second answer comes from running sums, which InitStatic builds
 * from a loaded table and puts into a shared index. SumPriceData and GetResetRewardPrice read that
 * index, so InitStatic has to run before them.
 */
#include "data/tables/SkillLevelUpInfo.h"

#include "data/load/TableIndex.h"

namespace vyr {

namespace {
struct SkillLevelIndex {
    Dict<uint8_t, Array<SkillLevelUpInfo::PriceData>> Sums;
};
}  // namespace

SkillLevelUpInfo::LevelUpData::LevelUpData(const XElement& e)
    : Rarity(GetByte(e, "Rarity")), MaxLevel(GetInt(e, "MaxLevel")), PriceDatas(Present) {
    for (XElement price : e.Elements("PriceData")) PriceDatas.emplace_back(price);
}

SkillLevelUpInfo::SkillLevelUpInfo(const XElement& category) {
    _levelUps = ReadChildren<LevelUpData>(category, "SkillLevelUp", &LevelUpData::Rarity);
}

void SkillLevelUpInfo::InitStatic(const SkillLevelUpInfo& info) {
    SkillLevelIndex index;
    for (const auto& [rarity, data] : info._levelUps) {
        // A rarity without prices gets no entry, and GetResetRewardPrice then finds no list and
        // returns null.
        if (data.PriceDatas.empty()) continue;
        Array<PriceData> list(Present);
        PriceData sum;
        for (const PriceData& price : data.PriceDatas) {
            // Prices of 10, 20 and 30 pieces are stored as 10, 30 and 60, so a refund is one
            // lookup.
            sum = PriceData(sum.NeedPiece + price.NeedPiece, sum.NeedGold + price.NeedGold);
            list.push_back(sum);
        }
        index.Sums.Add(rarity, std::move(list));
    }
    ReplaceIndex(std::move(index));
}

const Dict<uint8_t, Array<SkillLevelUpInfo::PriceData>>& SkillLevelUpInfo::SumPriceData() {
    return IndexOf<SkillLevelIndex>().Sums;
}

const SkillLevelUpInfo::PriceData* SkillLevelUpInfo::GetLevelUpPrice(uint8_t skillRarity,
                                                                     int32_t currentSkillLevel) const {
    const LevelUpData& data = _levelUps.At(skillRarity);
    if (currentSkillLevel >= data.MaxLevel) return nullptr;
    // Levels count from 1: level 1 reads entry 0, the price of reaching level 2. The caller must
    // pass at least 1.
    return &data.PriceDatas[currentSkillLevel - 1];
}

const SkillLevelUpInfo::PriceData* SkillLevelUpInfo::GetResetRewardPrice(uint8_t skillRarity,
                                                                         int32_t currentSkillLevel) {
    const Array<PriceData>* sums = SumPriceData().Find(skillRarity);
    // Level 4 reads entry 2, the sum of the three steps taken from level 1. A level beyond the
    // listed prices gives null.
    if (!sums || currentSkillLevel < 2 || currentSkillLevel - 2 >= sums->Count()) return nullptr;
    return &(*sums)[currentSkillLevel - 2];
}

}  // namespace vyr
