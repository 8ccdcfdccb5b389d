// What the player has reached: this season and the last one, and of the player's own also the story and the
// schools.
#pragma once
#include <vector>

#include "lobby/profile/PopupPlayerProfile.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class RowList;
enum class LanguageKey : int32_t;
class TabRow;

// One season of one kind of match. Where nothing was played it says so.
class PopupPlayerProfileRecordSeasonObj : public Component {
  public:
    void Init(LanguageKey caption);
    void Set(const QzRankPlayer* place);                          // against saved squads
    void Set(int32_t tierIndex, int32_t point, int32_t ranking);  // in real time

  private:
    void Show(const std::string& point, const std::string& ranking);

    Child<Object> NAMED(captionsObj);
    Child<Object> NAMED(tierObj, StartsOff);
    Child<Sprite> NAMED(tierSprite, Inside(tierObj));
    Child<Label> NAMED(tierLabel, Inside(tierObj));
    Child<Label> NAMED(captionLabel);
    Child<Label> NAMED(pointLabel);
    Child<Label> NAMED(rankingLabel);
};

// How many of the stars of a season or school the player has.
class PopupPlayerProfileRecordPlayerObj : public Component {
  public:
    void Set(const std::string& name, int32_t current, int32_t most);

  private:
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(progressLabel);
    Child<ProgressBar> NAMED(progressBar);
};

class PopupPlayerProfileRecord : public PopupPlayerProfileTabBase {
  public:
    void InitDetail() override;
    void SetDetail() override;

  private:
    struct Progress {
        std::string Name;
        int32_t Stars = 0, MostStars = 0;
    };
    void UpdateTabType(int tab);
    void ShowSeasons();
    void ShowPlayer();
    static std::vector<Progress> StoryProgress();
    static std::vector<Progress> CollectionProgress();

    std::vector<Progress> _story, _collection;

    Child<TabRow> NAMED(tabs);
    Child<Object> NAMED(recordSeason);
    Children<PopupPlayerProfileRecordSeasonObj> NAMED(pvpSeasons, 2, Inside(recordSeason));  // this one first
    Children<PopupPlayerProfileRecordSeasonObj> NAMED(realPvpSeasons, 2, Inside(recordSeason));
    Child<Object> NAMED(recordPlayer);
    Child<RowList> NAMED(storyList, Inside(recordPlayer));
    Child<RowList> NAMED(collectionList, Inside(recordPlayer));
};

}  // namespace vyr
