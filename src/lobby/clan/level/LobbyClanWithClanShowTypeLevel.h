// The clan's level: what the next one asks for, and what each of them brings.
#pragma once
#include <string>
#include <vector>

#include "data/enums/ResultCode.h"
#include "data/tables/ClanInfo.h"
#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class ClanMark;
class RowList;
struct ResponseClanLevelUp;

class LobbyClanWithClanShowTypeLevel : public LobbyClanWithClanShowTypeBase {
  public:
    ClanTabType TabType() const override { return ClanTabType::Level; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    // Redraws everything but the table of levels; used on opening and again after an order is
    // answered.
    void Refresh();
    // Null stands for the top level: the button is hidden and a closing text takes the place of
    // the demands.
    void ShowNextLevel(const ClanInfo::LevelData* next);
    void ClickLevelUpBtn();
    // Runs from the confirm popup. Role and needs were tested before it opened; here only the
    // existence of a next level is tested again.
    void SendLevelUp();
    void ResultClanLevelUp(const ResponseClanLevelUp& answer);
    void ErrorClanLevelUp(ResultCode code);

    Child<ClanMark> NAMED(clanMark);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(totalClanExpLabel);
    Child<Label> NAMED(totalClanGoldLabel);
    Child<Label> NAMED(memberCountLabel);
    Child<Label> NAMED(weekExpLabel);
    Child<Label> NAMED(levelUpMissionTextLabel);
    Child<Label> NAMED(levelUpMissionLabel);
    Click NAMED(levelUpButton, &LobbyClanWithClanShowTypeLevel::ClickLevelUpBtn);
    // Lies inside the button, so it disappears with it at the top level.
    Child<Label> NAMED(levelUpClanGoldPriceLabel, Inside(levelUpButton));
    // ShowDetail alone sets its count, since the levels listed do not depend on the clan.
    Child<RowList> NAMED(levelList);
};

// Keeps no data of its own: Set rewrites the labels for whichever level the row is given.
class LobbyClanWithClanShowTypeLevelObj : public Component {
  public:
    void Set(const ClanInfo::LevelData& data);

  private:
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(effectLabel);
    Child<Object> NAMED(missionObj);  // the first level asks for nothing
    Child<Label> NAMED(missionLabel, Inside(missionObj));
};

}  // namespace vyr
