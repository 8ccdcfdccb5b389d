// Where a match stands in the script of a tutorial.
#pragma once
#include <memory>

#include "data/tables/TutorialInfo.h"

namespace vyr {

class TutoBattleManager {
  public:
    // The script for a player who has come so far; none when there is none.
    static std::unique_ptr<TutoBattleManager> GetTutoBattle(uint8_t tutorialProgress);

    explicit TutoBattleManager(const TutorialInfo::Tuto& tuto);

    // What the player must do before the match goes on.
    TutorialInfo::BattleActionType TutoAction{};

    // The current step if it is of this kind. The match moves on with NextProgress.
    const TutorialInfo::TutoBattleDetail* GetCurrentDetail(TutorialInfo::TutoBattleDetailType type) const;
    void NextProgress() { _progress++; }
    void Finish() const;  // the match is over: the player has come further

    // None for specials
    static TutorialInfo::TutoBattleDetailType SkillTypeToTutoBattleType(SkillInfo::SkillType skillType);

  private:
    const TutorialInfo::Tuto& _tuto;
    const TutorialInfo::TutoDataBattle& _data;
    size_t _progress = 0;
};

}  // namespace vyr
