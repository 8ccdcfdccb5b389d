// What comes of a player's matches against others: ended seasons, attacks on the squad at home, boxes.
#pragma once
#include "data/records/GachaInstances.h"
#include "data/records/RankInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct EndedSeason : SerializeData {
    uint32_t SeasonId = 0;
    int32_t Point = 0;
    int32_t Ranking = 0;  // 0: none
    uint8_t TierIndex = 0;
    int32_t DivisionIndex = 0;
    bool IsRewarded = false;
    KEPT_FIELDS(6, SeasonId, Point, Ranking, TierIndex, DivisionIndex, IsRewarded)
};

struct Contests : SerializeData {
    Dict<uint8_t, std::shared_ptr<EndedSeason>> EndedSeasons{Present};  // the last ones, by content
    List<std::shared_ptr<PvpRecordInstance>> Attacks{Present};          // that the player has not seen
    DateTime AttackDate;                                                // of the last one
    int32_t PaidDefences = 0;                                           // today
    int32_t OpponentSeed = 0;                                           // who is offered, until the date
    DateTime OpponentDate;
    int32_t Streak = 0;  // of wins; below 0: of defeats
    Dict<uint8_t, std::shared_ptr<TimeBoxSlotInstance>> Boxes{Present};

    void NoteAttack(std::shared_ptr<PvpRecordInstance> record) {  // the last ones fit into an answer
        constexpr size_t most = 20;
        Attacks.push_back(std::move(record));
        while (Attacks.size() > most) Attacks.erase(Attacks.begin());
    }

    KEPT_FIELDS(8, EndedSeasons, Attacks, AttackDate, PaidDefences, OpponentSeed, OpponentDate, Streak, Boxes)
};

}  // namespace vyr
