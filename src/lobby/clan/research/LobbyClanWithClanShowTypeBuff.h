// The bonuses of the clan and the player's own: researched level by level, then activated day by day in one
// of a few slots. How far they can be researched depends on a management level.
#pragma once
#include <optional>
#include <vector>

#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"
#include "lobby/clan/research/ClanBuffKind.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonEffect;
class LobbyClanWithClanShowTypeBuffSlotObj;
class RowList;
class TabRow;
enum class LanguageKey : int32_t;
struct ResponseClanBuffLevelUpFinish;

class LobbyClanWithClanShowTypeBuff : public LobbyClanWithClanShowTypeBase {
  public:
    ClanTabType TabType() const override { return ClanTabType::Buff; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void UpdateTab(int tab);
    void ShowAll();
    void Refresh();
    void RefreshManagement();
    void RefreshManageExp();
    void RefreshSlots();
    void RefreshObjs();
    bool May(ClanPermission permission);
    bool IsHighestManagement() const;
    std::optional<LanguageKey> FindManagementLack() const;  // why its level can't rise now
    uint8_t FindSlotFor(int32_t classId) const;             // 0: all are taken

    void ClickStudy(int32_t classId);
    void ShowStudyPopup(int32_t classId);
    void ShowBuyPopup(int32_t classId);
    void ShowBuffClearPopup(uint8_t slotId);
    void ClickBuffManageLevelUpBtn();

    void SendStudyBuff(int32_t classId, uint8_t nextLevel);
    void SendLevelUpFinish(int32_t classId);
    void SendBuffSlot(uint8_t slotId, int32_t classId);  // 0: free it
    void SendManageLevelUp();
    void SendHelpRequest(int32_t classId);
    void ResultLevelUpBuff(const ResponseClanBuffLevelUpFinish& answer);
    void ResultManageLevelUp();
    void ResultHelp();
    void ErrorBuff(ResultCode code);
    void TellHelpTooEarly() const;

    ClanBuffKind _kind;
    std::vector<int32_t> _buffs;  // by class, as they are listed
    Rows<LobbyClanWithClanShowTypeBuffSlotObj> _slots;
    Ref<CommonEffect> _manageLevelUpEffect;

    Child<TabRow> NAMED(tabs);
    Child<Object> NAMED(obj, StartsOff);  // all that has to be fetched first
    Child<Label> NAMED(titleLabel, Inside(obj));
    Child<Label> NAMED(clanBuffJoinDayLabel, Inside(obj));
    Child<Object> NAMED(manageExpProgressObj, Inside(obj));
    Child<ProgressBar> NAMED(manageExpProgress, Inside(manageExpProgressObj));
    Child<Label> NAMED(manageExpProgressLabel, Inside(manageExpProgressObj));
    Click NAMED(manageLevelUpButton, &LobbyClanWithClanShowTypeBuff::ClickBuffManageLevelUpBtn, Inside(obj));
    Child<ScrollView> NAMED(slotView, Inside(obj));
    Child<Grid> NAMED(slotRow, Inside(slotView));
    Template<LobbyClanWithClanShowTypeBuffSlotObj> NAMED(slotPattern, Inside(slotRow));
    Child<RowList> NAMED(buffList, Inside(obj));
};

}  // namespace vyr
