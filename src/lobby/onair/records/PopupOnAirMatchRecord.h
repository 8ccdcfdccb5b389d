// Compares the schools of the day's main match: against each other, and over the season.
//
//   PopupManager::Show<PopupOnAirMatchRecord>({.closed = …});
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class PopupOnAirMatchRecordRelative;
class PopupOnAirMatchRecordTotal;
class TabRow;

class PopupOnAirMatchRecord : public PopupBase {
  public:
    struct Values {
        std::function<void()> closed;  // the player comes back from here
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void UpdateTabType(int tab);

    Values _values;
    glm::vec3 _teamPlace{0.0f};

    Child<Label> NAMED(titleLabel);
    Child<TabRow> NAMED(tabs);
    Child<Object> NAMED(teamRow);
    Children<Picture> NAMED(schoolTextures, 2, Inside(teamRow));
    Children<Label> NAMED(schoolNameLabels, 2, Inside(teamRow));
    Children<Label> NAMED(winRateLabels, 2, Inside(teamRow));
    Child<PopupOnAirMatchRecordRelative> NAMED(relative, StartsOff);
    Child<PopupOnAirMatchRecordTotal> NAMED(total, StartsOff);
    Click NAMED(closeButton, &PopupOnAirMatchRecord::Close);
};

}  // namespace vyr
