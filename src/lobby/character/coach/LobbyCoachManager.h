// One of the player's coaches: who it is, what the squad gets from it, and how it grows.
#pragma once
#include "lobby/character/detail/CharacterScreen.h"

namespace vyr {

class LobbyCharacterUpgradeLevel;
class LobbyCharacterUpgradeRank;
class LobbyCoachBase;

// Supplies what differs for coaches; the stepping, the tabs and the timelines are driven by
// CharacterScreen, which calls the protected overrides.
class LobbyCoachManager : public CharacterScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyCoach; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "COACH"; }
    HelpType GetHelpType() const override { return HelpType::CoachDetail; }
    void InitDetail() override;
    void BackDetail() override;

    std::shared_ptr<CoachInstance> SelectCoach() const;  // as the player has it now
    // Unit stays null, which is how Grower knows that it holds a coach. Each call looks the record
    // up again, so a Grower kept from before a change can be compared with a new one.
    Grower Select() const override { return {.Coach = SelectCoach()}; }
    // The flag makes no difference for a coach: the viewer is refreshed the same way for both
    // values.
    void Refresh(bool isUseTween) override;
    void ShowExp(int32_t exp, int32_t prevOverall) override;
    void SetOverallDelay(float seconds) override;
    void HoldFigure(bool isHeld) override;
    Object* EffectObj() const override;

  protected:
    const Children<LobbyCharacterUpgrade>& Upgrades() const override { return coachUpgrades; }
    Object* ViewerObj() const override;
    void ShowCharacter() override;
    int32_t TimelineOf(UpgradeType type) const override;

  private:
    // Static, as it needs only the scene argument and the player's list; it runs before Begin has
    // set any ids.
    static std::vector<uint64_t> ListCoaches();

    Child<LobbyCoachBase> NAMED(coachViewer, Inside(stageObj));
    Children<LobbyCharacterUpgrade> NAMED(coachUpgrades,
                                          Each<LobbyCharacterUpgradeLevel, LobbyCharacterUpgradeRank>(),
                                          Inside(stageObj));
};

}  // namespace vyr
