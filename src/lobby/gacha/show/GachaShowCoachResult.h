// Who the coach is that was drawn, and what he does for his squad.
#pragma once
#include "lobby/gacha/show/GachaShowCharacterResult.h"

namespace vyr {

class CommonCoachIcon;

class GachaShowCoachResult : public GachaShowCharacterResult {
  public:
    Child<Object> NAMED(iconObj, Inside(resultObj));
    Child<Label> NAMED(buffLabel, Inside(resultObj));

  protected:
    void InitDetail() override;
    CharacterCard& ShowCard(const GachaCharacter& who) override;
    std::vector<CardPart> CardParts() override;
    void ShowInfo(const GachaCharacter& who) override;

  private:
    Ref<CommonCoachIcon> _changeCoachIcon, _icon;
};

}  // namespace vyr
