/*
 * Follows the scripted steps of a tutorial battle. The first battle entry whose range holds the
 * player's progress gives the object, a counter walks through its steps, and the end of the match
 * moves the player's tutorial progress on. The object keeps references into the loaded tables, so
 * those must outlive it.
 */
#include "story/TutoBattleManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"

namespace vyr {

using DetailType = TutorialInfo::TutoBattleDetailType;

std::unique_ptr<TutoBattleManager> TutoBattleManager::GetTutoBattle(uint8_t tutorialProgress) {
    for (const TutorialInfo::Tuto& tuto : InfoManager::TutorialInfo().Tutos) {
        bool isBattle = tuto.Data && tuto.Data->To<TutorialInfo::TutoDataBattle>();
        if (isBattle && tuto.ProgressRange.IsInRange(tutorialProgress))
            return std::make_unique<TutoBattleManager>(tuto);
    }
    return nullptr;
}

TutoBattleManager::TutoBattleManager(const TutorialInfo::Tuto& tuto)
    : _tuto(tuto), _data(*tuto.Data->To<TutorialInfo::TutoDataBattle>()) {}

const TutorialInfo::TutoBattleDetail* TutoBattleManager::GetCurrentDetail(DetailType type) const {
    // NextProgress counts on without a limit, so past the last step no kind matches any more.
    if (_progress >= _data.BattleDatas.size()) return nullptr;
    const TutorialInfo::TutoBattleDetail* detail = _data.BattleDatas[_progress].get();
    return detail && detail->Type == type ? detail : nullptr;
}

void TutoBattleManager::Finish() const {
    InterfaceMarks::NoteFirstHelp(HelpType::Battle, 0);  // he has played all that it tells
    // With 0 the entry names no successor, and the player's progress stays as it is.
    if (_tuto.NextProgress != 0) MyPlayer()->Tutorial = _tuto.NextProgress;
}

DetailType TutoBattleManager::SkillTypeToTutoBattleType(SkillInfo::SkillType skillType) {
    for (const auto& [detail, skill] : TutorialInfo::TutoDetailToSkillTypes) {
        if (skill == skillType) return detail;
    }
    return DetailType::None;
}

}  // namespace vyr
