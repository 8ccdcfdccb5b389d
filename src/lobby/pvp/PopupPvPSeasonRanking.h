// The ranking of a season: of matches against stored squads, or in real time.
//
//   PopupManager::Show<PopupPvPSeasonRanking>(BattleType::Pvp);
#pragma once
#include "data/enums/GameEnums.h"
#include "lobby/pvp/RankedPlayerObj.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class ClientRankContentBase;
class RowList;
class ListScrollBar;

class PopupPvPSeasonRankingObj : public RankedPlayerObj {};

class PopupPvPSeasonRanking : public PopupBase {
  public:
    using Values = BattleType;
    void InitDetail() override;
    // Has to come before ShowDetail, which uses the type to find the content.
    void SetDetail(const Values& battleType) { _battleType = battleType; }
    void ShowDetail() override;

  private:
    std::string Title() const;
    void ShowMine();
    void SetRow(int index, PopupPvPSeasonRankingObj& row);
    // Takes the number of rows from what is loaded so far: true when the popup opens, false when a
    // further part has come in.
    void ShowCount(bool isFirst);

    BattleType _battleType{};
    // Set anew by each ShowDetail; Title, ShowMine, ShowCount and SetRow rely on it being there.
    std::shared_ptr<ClientRankContentBase> _content;

    Child<Label> NAMED(titleLabel);
    Child<PopupPvPSeasonRankingObj> NAMED(myRankingObj);
    Child<RowList> NAMED(rankingList);
    Child<ListScrollBar> NAMED(scrollHandle);
    Click NAMED(closeButton, &PopupPvPSeasonRanking::Close);
};

}  // namespace vyr
