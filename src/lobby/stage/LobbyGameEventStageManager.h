// The stages of an event that runs for some time.
#pragma once
#include "lobby/stage/StageSetScreen.h"

namespace vyr {

// Adds no fields of its own: the event is looked up in the scene's argument each time it is
// needed, so there is no copy here to keep in step.
class LobbyGameEventStageManager : public StageSetScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyGameEventStage; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "EVENT"; }
    HelpType GetHelpType() const override { return HelpType::EventStage; }
    int32_t GetHelpId() const override;
    void BackDetail() override;

  protected:
    StageEntrance Entrance(const StageInfo* stage) const override;
    std::vector<Acts> Difficulties() const override;
    std::string SetName() const override;
    DateTime EndDate() const override;
    LanguageKey InfoText() const override;
    std::string Place() const override { return "all_star"; }
    int32_t TakeOpened() override;
    int32_t TakeChosen() override;
    // Runs end at once when there is no event, otherwise after the clears have been refreshed.
    void FetchClears(std::function<void()> end) override;
};

}  // namespace vyr
