/*
 * Turns a coach into the text of his buff: his class id finds the CoachInfo, which names the
 * BuffInfo whose effect powers fill the language text. If either record is missing the text is
 * empty.
 */
#include "lobby/squad/CoachBuffText.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

std::string CoachBuffText(const CoachInstance& coach) {
    const CoachInfo* info = InfoManager::CoachInfos().Find(coach.ClassId());
    return info ? CoachBuffText(*info, coach.Level(), coach.Rank()) : "";
}

std::string CoachBuffText(const CoachInfo& info, int32_t coachLevel, int32_t rank) {
    const BuffInfo* buff = InfoManager::BuffInfos().Find(info.BuffClassId);
    if (!buff) return {};
    // Level and rank together give one buff level, at which all effects are read.
    int32_t level = info.GetBuffLevel(coachLevel, rank);
    std::vector<float> powers;
    for (const BuffInfo::EffectData& effect : buff->EffectDatas)
        powers.push_back(effect.Power.GetValue(level));
    return LanguageManager::GetTypeTextWithLevel(LanguageManager::LanguageType::BuffDetailText, buff->ClassId,
                                                 powers);
}

std::string CoachBuffLines(const CoachInfo& info, int32_t coachLevel, int32_t rank) {
    std::string text = CoachBuffText(info, coachLevel, rank);
    // Both strings are two characters long, so the step of 2 lands just behind the new line break:
    // "A, B, C" becomes three lines.
    for (size_t at = 0; (at = text.find(", ", at)) != std::string::npos; at += 2) text.replace(at, 2, ",\n");
    return text;
}

}  // namespace vyr
