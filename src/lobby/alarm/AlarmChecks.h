// What the player has looked at: some marks go out with that alone. Draws are remembered for good on this
// device, the rest until the program ends.
#pragma once
#include <memory>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "ui/ports/AlarmPort.h"

namespace vyr {
using namespace engine;

class AlarmChecks : public AlarmPort {
  public:
    // ---- draws ----

    // The draws that run, the most important first: a tab is told by its index. Those with a page of draws
    // have it rebuilt when they build their tabs.
    const std::vector<std::shared_ptr<GachaScheduleInstance>>& GachaScheduleList() const {
        return _gachaScheduleList;
    }
    void RefreshGachaScheduleList();
    void ClearGachaSchedule() override { _gachaScheduleList.clear(); }
    void AddNewGachaCheck(uint32_t gachaScheduleId);
    bool IsNewGacha(const GachaScheduleInstance& schedule) const;  // one without a free draw, not seen yet

    // Those that were looked at today.
    void AddDailyCheckGacha(uint32_t gachaScheduleId) { _dailyCheckGachaList.Add(gachaScheduleId); }
    bool IsDailyCheckGacha(uint32_t gachaScheduleId) const override {
        return _dailyCheckGachaList.Contains(gachaScheduleId);
    }
    void ClearGachaCheckList() override { _dailyCheckGachaList.Clear(); }

    // ---- screens that were opened ----

    void SetFriendCheckTrue();
    void SetBettingCheck(bool isChecked);
    void SetEnterSpecialEventCheckTrue();
    bool IsFriendChecked() const { return _newFriendCheck; }
    bool IsBettingChecked() const;
    bool IsSpecialEventEntered() const { return _enterSpecialEventCheck; }

  private:
    std::vector<std::shared_ptr<GachaScheduleInstance>> _gachaScheduleList;
    HashSet<uint32_t> _dailyCheckGachaList{Present};
    bool _newFriendCheck = false, _enterSpecialEventCheck = false;
    DateTime _bettingCheckDay;
};

}  // namespace vyr
