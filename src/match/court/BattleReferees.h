// The referees of a court, one of each type at most.
#pragma once
#include "core/common/Collections.h"
#include "match/court/BattleReferee.h"

namespace vyr {

class BattleMapInfo;

class BattleReferees : public Component {
  public:
    using RefereeType = BattleReferee::RefereeType;

    void Make(const BattleMapInfo& map);  // where the map has them; in place of those before
    void ShowReferee();
    void HideReferee();
    void ShowLineJudges(bool isShown);  // also later, when all are shown again
    void Follow(Object* target);  // none: they look straight on
    // With his whistle, which is heard without him too
    void PlayReferee(RefereeType type, RefereeAniType aniType);

  private:
    Routine CoPlayReferee(Ref<BattleReferee> referee, RefereeAniType aniType);

    Dict<RefereeType, Ref<BattleReferee>> _referees{Present};
    bool _hasLineJudges = true;
};

}  // namespace vyr
