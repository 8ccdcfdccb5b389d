// The button of a game mode: it opens the mode, or says what the player needs for it. A mode that has opened
// since the last visit stays grey until LobbyGameManager shows it.
#pragma once
#include <optional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Grid;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class Countdown;
struct HubEvent;

class LobbyGameContentBtn : public Component {
  public:
    CLASS_ENUM(ContentType, int32_t, SpecialEvent, DailyStage, Tournament, PvP, Story, DayDungeon, RealPvP,
               EventStage)
    ContentType contentType = Authored("contentType", ContentType::Story);

    void Init();
    bool IsLock() const;
    OpenContentType OpenType() const;  // None: it is open from the start
    bool IsUnlockToShow() const;       // it has opened, and the player has not seen that yet
    void PlayUnlockEffect();
    void ShowUnlocked();

  private:
    bool IsEvent() const {
        return contentType == ContentType::SpecialEvent || contentType == ContentType::EventStage;
    }
    void ShowTime(const std::optional<HubEvent>& event);
    void SetBtnColor(bool isNormal);
    std::string UnlockCondition() const;
    void TellLock() const;
    void ClickSelf();
    void Open() const;

    Child<Sprite> NAMED(bgSprite);
    Child<Picture> NAMED(bgTexture, StartsOff);  // of an event, over that of its mode
    Child<Label> NAMED(nameLabel);
    Child<Countdown> NAMED(remainTimeLabel, StartsOff);
    Child<Sprite> NAMED(clockSprite, Inside(remainTimeLabel));
    Child<Sprite> NAMED(lockSprite);
    Child<Label> NAMED(unlockConditionLabel);
    Click NAMED(button, &LobbyGameContentBtn::ClickSelf);
    Child<Grid> NAMED(dropEventIconGrid);
};

}  // namespace vyr
