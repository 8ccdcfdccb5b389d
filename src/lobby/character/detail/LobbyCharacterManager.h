// One of the player's units: its figure and stats, and a tab for each way in which it grows.
#pragma once
#include "lobby/character/detail/CharacterScreen.h"

namespace vyr {

class CommonUnitStatUp;
class LobbyCharacterBase;
class LobbyCharacterUpgradeEquipment;
class LobbyCharacterUpgradeFan;
class LobbyCharacterUpgradeLevel;
class LobbyCharacterUpgradeRank;

class LobbyCharacterManager : public CharacterScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyCharacter; }
    int32_t GetTimelineId() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "PLAYER"; }
    HelpType GetHelpType() const override { return HelpType::UnitDetail; }
    void InitDetail() override;
    void BackDetail() override;

    std::shared_ptr<UnitInstance> SelectUnit() const;  // as the player has it now
    // Fills in the Unit alone. The level tab takes a Grower without a Unit as one that cannot be
    // reset, so the reset button stays on this screen as long as the unit is found.
    Grower Select() const override { return {.Unit = SelectUnit()}; }
    void Refresh(bool isUseTween) override;
    void ShowExp(int32_t exp, int32_t prevOverall) override;
    void ShowStatUp(const Grower& before) override;
    bool IsStatUpPlaying() const override;
    void SetOverallDelay(float seconds) override;
    void HoldFigure(bool isHeld) override;
    Object* EffectObj() const override;

  protected:
    const Children<LobbyCharacterUpgrade>& Upgrades() const override { return characterUpgrades; }
    Object* ViewerObj() const override;
    void ShowCharacter() override;
    void OpenElsewhere(UpgradeType type) override;

  private:

    // Null until ShowStatUp first needs it.
    Ref<CommonUnitStatUp> _statUp;

    Child<LobbyCharacterBase> NAMED(characterViewer, Inside(stageObj));
    // Skill is among the tabs of InitDetail but has no component here, because OpenElsewhere adds
    // a scene of its own for it. A new way to grow therefore needs an entry in Tabs and either a
    // type in this list or a scene in OpenElsewhere.
    Children<LobbyCharacterUpgrade> NAMED(characterUpgrades,
                                          Each<LobbyCharacterUpgradeEquipment, LobbyCharacterUpgradeLevel,
                                               LobbyCharacterUpgradeRank, LobbyCharacterUpgradeFan>(),
                                          Inside(stageObj));
};

}  // namespace vyr
