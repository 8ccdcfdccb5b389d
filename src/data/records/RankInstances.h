// Rankings, opponents of matches against stored squads, and the log of attacks on one's own.
#pragma once
#include "data/records/PlayerTitleInstance.h"

namespace vyr {

class UnitSimpleInstance;

struct QzRankPlayer {
    uint32_t PlayerId = 0;
    int32_t Point = 0;
    int32_t Ranking = 0;
    int32_t DivisionIndex = 0;
    uint32_t Ver = 0;

    // Below 0: this one stands higher. Of equal points the lower version does.
    int32_t CompareTo(const QzRankPlayer* other) const;
    NAMED_FIELDS(PlayerId, Point, Ranking, DivisionIndex, Ver)
};

class PlayerPvpTargetInstance : public SerializeData, public QzRankPlayer {
  public:
    int32_t TotalExp = 0;
    Text Name;
    int32_t AtkPower = 0;
    int32_t DefPower = 0;
    int32_t LeaderUnitClassId = 0;
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    bool IsBot = false;

    void SetUnit(const UnitSimpleInstance* unit);  // stands for the player who has no portrait
    void Serialize(Bytes buffer, int32_t& index) const override {
        WriteFields(buffer, index, PlayerId, TotalExp, Name, Ranking, Point, AtkPower, DefPower,
                    LeaderUnitClassId, Outline, IsBot);
    }
    void Deserialize(ConstBytes buffer, int32_t& index) override {
        ReadFields(buffer, index, PlayerId, TotalExp, Name, Ranking, Point, AtkPower, DefPower,
                   LeaderUnitClassId, Outline, IsBot);
    }
    NAMED_FIELDS_AFTER(QzRankPlayer, TotalExp, Name, AtkPower, DefPower, LeaderUnitClassId, Outline, IsBot)
};

struct PvpRecordInstance : SerializeData {
    Text AttackerName;
    uint8_t AttackerSchool = 0;
    uint8_t PlayerScore = 0;
    uint8_t AttackerScore = 0;
    uint8_t WinTeam = 0;
    FIELDS(AttackerName, AttackerSchool, PlayerScore, AttackerScore, WinTeam)
};

}  // namespace vyr
