// The stages of a day dungeon, and how often they can be played today.
#pragma once
#include "lobby/stage/StageSetScreen.h"

namespace vyr {

// The variant of the stage screen for a day dungeon. The base class asks for entrance, stages,
// names and end date through the overrides, and this class adds only the label and the button for
// the tries. It keeps no state of its own: the dungeon is read from the scene argument, so that
// argument must be set while the screen is open.
class LobbyGameDayDungeonManager : public StageSetScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyGameDayDungeon; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "SPECIAL TRAINING"; }
    HelpType GetHelpType() const override { return HelpType::DayDungeon; }
    void BackDetail() override;

  protected:
    StageEntrance Entrance(const StageInfo* stage) const override;
    std::vector<Acts> Difficulties() const override;
    std::string SetName() const override;
    DateTime EndDate() const override;
    LanguageKey InfoText() const override;
    std::string Place() const override { return "training"; }
    int32_t TakeOpened() override;
    void ShowBuyTryCount() override;
    void RefreshDetail() override;

  private:
    static int32_t DungeonId();

    Child<Label> NAMED(tryCountLabel, Inside(rootObj));
    Click NAMED(addTryCountButton, &LobbyGameDayDungeonManager::ShowBuyTryCount, Inside(rootObj));
};

}  // namespace vyr
