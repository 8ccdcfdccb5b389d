// The clan's missions of the week, and the rewards for what its members have earned together.
#pragma once
#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"
#include "lobby/quest/QuestRow.h"

namespace vyr {

class Countdown;
class LobbyClanWithClanShowTypeMissionWeek;
class RowList;

class LobbyClanWithClanShowTypeMission : public LobbyClanWithClanShowTypeBase {
  public:
    ClanTabType TabType() const override { return ClanTabType::Mission; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void Refresh() { ShowAll(false); }
    void ShowAll(bool isResetPos);
    void PlayResetTime();
    void GetQuestReward(const QuestRow::Quest& quest);
    void ClickAllGetRewardBtn();

    std::vector<QuestRow::Quest> _quests;

    Child<LobbyClanWithClanShowTypeMissionWeek> NAMED(missionWeek);
    Child<RowList> NAMED(missionList);
    Child<Countdown> NAMED(resetTime);
    Click NAMED(getAllButton, &LobbyClanWithClanShowTypeMission::ClickAllGetRewardBtn);
};

// A mission, with what it brings the player and what the clan gets.
class LobbyClanWithClanShowTypeMissionObj : public QuestRow {
  protected:
    void ShowRewards(const std::vector<RewardGoodFixed>& rewards) override;

  private:
    Ref<CommonItemIcon> _clanIcon;

    Child<Label> NAMED(rewardMineLabel);
    Child<Label> NAMED(rewardClanLabel);
    Child<Object> NAMED(clanIconObj);  // of its gold: there is nothing else that clans get
};

}  // namespace vyr
