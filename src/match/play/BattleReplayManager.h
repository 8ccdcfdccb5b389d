// Matches that were played before. Those of the player are kept on this device: an index, and a file for
// each. Those of the broadcast league come from the server (see OnAirData).
//
//   auto notices = BattleReplayManager::Now().GetLocalReplayNoticeList(id);
//   if (!notices.empty()) BattleEntry::Now().StartReplay(now, data->BattleType, data->StageClassId, notices);
#pragma once
#include <filesystem>

#include "match/play/OnAirData.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

class BattleReplayManager : public engine::Service, public BattleReplayPort, public OnAirData {
  public:
    struct ReplayData {
        uint32_t Id = 0;
        int32_t ClientVersion = 0;  // of the form in which the notices are stored
        vyr::BattleType BattleType{};
        int32_t StageClassId = 0;
    };

    BattleReplayManager() { Open(); }
    static BattleReplayManager& Now() { return engine::Engine::Get<BattleReplayManager>(); }

    void Init(const std::string& folder, const std::string& playerId) override;
    void DestroySelf() override;  // forgets whose replays they are, and the league
    void CurrentOnAirCheck(End end) override { OnAirData::CurrentOnAirCheck(std::move(end)); }
    void CheckOnAir(std::function<void(OnAirState)> end) override { CheckOnAir(0, std::move(end)); }

    void SaveReplay(BattleType battleType, int32_t stageClassId, const BattleEntry::Notices& notices);
    const ReplayData* GetLocalReplayData(uint32_t id) const;           // or none
    BattleEntry::Notices GetLocalReplayNoticeList(uint32_t id) const;  // empty when it can't be played

  private:
    void CheckOnAir(int step, std::function<void(OnAirState)> end);
    void ReadIndex();
    void WriteIndex() const;
    std::filesystem::path FileOf(uint32_t id) const { return _folder / ("data_" + std::to_string(id)); }

    std::filesystem::path _folder;  // empty before the login
    std::vector<ReplayData> _replays;
};

}  // namespace vyr
