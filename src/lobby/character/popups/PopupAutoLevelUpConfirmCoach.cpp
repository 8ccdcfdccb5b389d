/*
 * Previews a coach at the level a plan leads to. The level pair and the two buff texts come from
 * the same coach and rank, with only the level differing, and nothing is changed on the coach
 * itself.
 */
#include "lobby/character/popups/PopupAutoLevelUpConfirmCoach.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/stat/CommonStatObj3.h"

COMPONENT(vyr::PopupAutoLevelUpConfirmCoach)

namespace vyr {

void PopupAutoLevelUpConfirmCoach::Show(const std::shared_ptr<const CoachInstance>& coach,
                                        int32_t finalLevel) {
    constexpr int Width = 576;
    // Show runs again with each new plan, so the icon is made only the first time.
    if (!_icon) {
        _icon = MakeIcon<CommonCoachIcon>(iconObj, 10, 0.7f, false, nullptr);
        _icon->nameLabel->Off();
    }
    _icon->Set(coach, false);
    _icon->SetShowPieceProgressObj(false);
    levelObj->Init(0, Width, false);
    levelObj->Set(CommonStatObj3::ShowStat::Level, coach->Level(), finalLevel);
    const CoachInfo& info = *InfoManager::CoachInfos().At(coach->ClassId());
    std::string before = CoachBuffLines(info, coach->Level(), coach->Rank()),
                after = CoachBuffLines(info, finalLevel, coach->Rank());
    beforeBuffLabel->SetText(before);
    afterBuffLabel->SetText(after);
    gainObj->SetActive(after != before);  // it rises only now and then
    // Comes last, because the texts and the hidden gain change how much room the row needs.
    LayOutAgain(*buffRow);
}

}  // namespace vyr
