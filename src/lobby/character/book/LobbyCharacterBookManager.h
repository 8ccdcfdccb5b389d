// The album's page of one unit or coach, owned or not: who it is, what it can do, and how good it would be at
// any level, rank and gear.
//
//   lobby->AddLobbyScene(SceneType::LobbyCharacterBook,
//                        SceneLobbyCharacterBookArg{unit.ClassId, CharacterBookType::Unit});
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Picture;
}

namespace vyr {

class CoachInfo;
class CommonUnitAnimatorIcon;
class LobbyCharacterBookCoach;
class LobbyCharacterBookUnit;
class UnitInfo;

class LobbyCharacterBookManager : public LobbyScene {
  public:
    using CharacterBookType = vyr::CharacterBookType;

    SceneType Type() const override { return SceneType::LobbyCharacterBook; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "ALBUM"; }
    HelpType GetHelpType() const override { return HelpType::Book; }
    void InitDetail() override;

  private:
    void ShowUnit(const UnitInfo& unit);
    void ShowCoach(const CoachInfo& coach);

    bool _hasLiveFigure = Authored("liveFigure", true);  // beside the portrait

    Child<Object> NAMED(portraitObj, Inside(rootObj));
    Child<Picture> NAMED(unitTexture, Inside(portraitObj));
    Child<CommonUnitAnimatorIcon> NAMED(unitAnimator, Inside(rootObj), StartsOff);
    Child<LobbyCharacterBookUnit> NAMED(characterBookUnit, Inside(rootObj), StartsOff);
    Child<LobbyCharacterBookCoach> NAMED(characterBookCoach, Inside(rootObj), StartsOff);
};

}  // namespace vyr
