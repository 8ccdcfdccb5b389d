#include "lobby/character/popups/PopupAutoLevelUpConfirmCoach.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/stat/CommonStatObj3.h"

COMPONENT(vyr::PopupAutoLevelUpConfirmCoach)

namespace vyr {

// One line for each effect.
static std::string BuffText(const CoachInstance& coach, int32_t level) {
    const CoachInfo& info = *InfoManager::CoachInfos().At(coach.ClassId());
    int32_t buffLevel = info.GetBuffLevel(level, coach.Rank());
    std::vector<float> powers;
    for (const BuffInfo::EffectData& effect : InfoManager::BuffInfos().At(info.BuffClassId)->EffectDatas)
        powers.push_back(effect.Power.GetValue(buffLevel));
    std::string text =
        LanguageManager::GetTypeTextWithLevel(LanguageType::BuffDetailText, info.BuffClassId, powers);
    for (size_t at = 0; (at = text.find(", ", at)) != std::string::npos; at += 2) text.replace(at, 2, ",\n");
    return text;
}

void PopupAutoLevelUpConfirmCoach::Show(const std::shared_ptr<const CoachInstance>& coach,
                                        int32_t finalLevel) {
    constexpr int Width = 576;
    if (!_icon) {
        _icon = MakeIcon<CommonCoachIcon>(iconObj, 10, 0.7f, false, nullptr);
        _icon->nameLabel->Off();
    }
    _icon->Set(coach, false);
    _icon->SetShowPieceProgressObj(false);
    levelObj->Init(0, Width, false);
    levelObj->Set(CommonStatObj3::ShowStat::Level, coach->Level(), finalLevel);
    beforeBuffLabel->SetText(BuffText(*coach, coach->Level()));
    afterBuffLabel->SetText(BuffText(*coach, finalLevel));
}

}  // namespace vyr
