// Who the player is that was drawn: position, strength, signature skills and stats.
#pragma once
#include "lobby/gacha/show/GachaShowCharacterResult.h"

namespace vyr {

class CommonSkillIcon;
class CommonUnitIcon;
class LobbyCharacterStatGraph;

// Overrides only what is special to a player. InitDetail calls that of the base class before it
// adds its own icons.
class GachaShowUnitResult : public GachaShowCharacterResult {
  public:
    Child<Object> NAMED(iconObj, Inside(resultObj));
    Child<Label> NAMED(positionLabel, Inside(resultObj));
    Child<Label> NAMED(overallLabel, Inside(resultObj));
    Children<Object> NAMED(originalSkillIconObjs, 2, Inside(resultObj));
    Child<LobbyCharacterStatGraph> NAMED(graph, Inside(resultObj));
    // As many as GraphStatTextNames has entries: InitDetail reads a name for each label, so a
    // seventh would run past that array.
    Children<Label> NAMED(graphStatLabels, 6, Inside(resultObj));

  protected:
    void InitDetail() override;
    CharacterCard& ShowCard(const GachaCharacter& who) override;
    std::vector<CardPart> CardParts() override;
    void ShowInfo(const GachaCharacter& who) override;
    std::string LineOf(const GachaCharacter& who) override;
    void PlayLine(const GachaCharacter& who) override;

  private:
    void ShowSkills(const UnitInstance& unit);
    void ShowGraph(const UnitInstance& unit);

    // The first sits in changeIconObj and is the card that ShowCard hands out; the second sits in
    // iconObj.
    Ref<CommonUnitIcon> _changeUnitIcon, _unitIcon;
    // One for each of originalSkillIconObjs, in the same order.
    std::vector<Ref<CommonSkillIcon>> _originalSkillIcons;
};

}  // namespace vyr
