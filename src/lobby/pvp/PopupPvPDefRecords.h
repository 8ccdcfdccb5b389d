// How the squad at home has done against others while its player was away. Coins are told here; what else it
// has earned shows afterwards.
#pragma once
#include <vector>

#include "client/Gains.h"
#include "data/records/RankInstances.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class RowList;

class PopupPvPDefRecords : public PopupBase {
  public:
    struct Values {
        std::vector<std::shared_ptr<PvpRecordInstance>> records;
        Gains gains;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values) { _values = values; }
    void ShowDetail() override;
    void CloseDetail() override;
    bool IsShowBlind() const override { return false; }

  private:
    int32_t TakeCoins();  // out of the gains

    Values _values;

    Child<Label> NAMED(resultLabel);
    Child<Label> NAMED(pvpCoinLabel);
    Child<RowList> NAMED(recordList);
    Click NAMED(nextButton, &PopupPvPDefRecords::Close);
};

class PopupPvPDefRecordsObj : public Component {
  public:
    void Set(const PvpRecordInstance& record);

  private:
    Beside<Sprite> NAMED(_ground);
    Child<Sprite> NAMED(resultSprite);
    Child<Picture> NAMED(mySchoolTexture);
    Child<Label> NAMED(myTeamName);
    Child<Label> NAMED(myScoreLabel);
    Child<Label> NAMED(giveUpLabel);
    Child<Label> NAMED(enemyScoreLabel);
    Child<Label> NAMED(enemyTeamName);
    Child<Picture> NAMED(enemySchoolTexture);
};

}  // namespace vyr
