// A clan bonus in the list: its level, the study of the next one, and whether it works now.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "lobby/clan/research/ClanBuffKind.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class ClanBuffFacts;
class CommonEffect;
class Countdown;

class LobbyClanWithClanShowTypeBuffObj : public Component {
  public:
    using Action = std::function<void(int32_t classId)>;
    void Init(Action study, Action buy);
    void Set(ClanBuffKind kind, int32_t classId);
    int32_t ClassId() const { return _classId; }
    void PlayFinishEffect();

  private:
    void Refresh();
    void ShowStudy();
    void ShowActivation();
    void SetFinishBtnEffect(bool isShown);
    void ClickStudyBtn() { _study(_classId); }
    void ClickBuyBtn() { _buy(_classId); }

    ClanBuffKind _kind;
    int32_t _classId = 0;
    Action _study, _buy;
    Ref<CommonEffect> _studyFinishEffect, _studyFinishBtnEffect;  // made at their first use

    Child<ClanBuffFacts> NAMED(facts);
    Child<Object> NAMED(studyRemainTimeObj);
    Child<Countdown> NAMED(studyRemainTime, Inside(studyRemainTimeObj));
    Click NAMED(studyButton, &LobbyClanWithClanShowTypeBuffObj::ClickStudyBtn);
    Child<Label> NAMED(studyBtnLabel, Inside(studyButton));
    Click NAMED(buyButton, &LobbyClanWithClanShowTypeBuffObj::ClickBuyBtn);
    Child<Label> NAMED(buyBtnLabel, Inside(buyButton));
};

}  // namespace vyr
