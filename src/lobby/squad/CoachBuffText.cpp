#include "lobby/squad/CoachBuffText.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

std::string CoachBuffText(const CoachInstance& coach) {
    const CoachInfo* info = InfoManager::CoachInfos().Find(coach.ClassId());
    const BuffInfo* buff = info ? InfoManager::BuffInfos().Find(info->BuffClassId) : nullptr;
    if (!buff) return {};
    int32_t level = info->GetBuffLevel(coach.Level(), coach.Rank());
    std::vector<float> powers;
    for (const BuffInfo::EffectData& effect : buff->EffectDatas)
        powers.push_back(effect.Power.GetValue(level));
    return LanguageManager::GetTypeTextWithLevel(LanguageManager::LanguageType::BuffDetailText, buff->ClassId,
                                                 powers);
}

}  // namespace vyr
