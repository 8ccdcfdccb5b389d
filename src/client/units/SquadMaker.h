// Makes up a squad for the player: strong units, fresh ones first, and those that a stage's stars ask for.
//
//   SquadMaker maker(player, purpose, school, exceptions);
//   maker.Fix(units, true);
//   maker.Fill(false);
//   deck->UnitIds = maker.Result();
#pragma once
#include <array>

#include "client/units/StarPriorities.h"

namespace vyr {

class SquadMaker {
  public:
    using Squad = StarPriorities::Squad;

    SquadMaker(const ClientPlayerInstance& player, const SquadPurpose& purpose, int32_t schoolClassId,
               const std::vector<uint64_t>& exceptionUnitIds);

    // These keep their slots. With a group check the player's best unit of the same group takes the place.
    void Fix(const Squad& units, bool isGroupCheck);
    void FixLastStorySquad();  // in the slots that are left
    void Fill(bool isCheckLastUseDeck);
    Array<uint64_t> Result();

  private:
    struct Candidate {
        std::shared_ptr<UnitInstance> Unit;
        const UnitInfo* Info;
        int32_t Atk, Def, TypePoints;
        bool IsMaxLevel, IsTired;
        int32_t Score = 0;  // for the stars, as of the last sorting

        bool IsLibero() const;
    };
    using Candidates = std::vector<const Candidate*>;
    using Conditions = StarPriorities::Conditions;

    bool MayPlay(const UnitInfo& unit) const;
    bool IsTired(const UnitInstance& unit, int32_t schoolClassId) const;
    void SortAtFirst();
    template <class Key>
    static void Sort(Candidates& candidates, Key keyOf);
    static auto Strength(const Candidate& candidate, int32_t power);
    int32_t WantedPowerOf(const Candidate& candidate) const;

    bool IsFree(uint8_t slot) const { return _isUsed[slot] && !_squad.Contains(slot); }
    bool IsDuplicate(const UnitInfo& unit) const;
    bool HasLibero() const;
    bool IsSmallTeam() const { return _slotCount == 2 || _slotCount == 3; }
    std::optional<uint8_t> FindSlot(const Candidate& candidate) const;
    const Candidate* FirstNew(const Candidates& candidates) const;
    void Put(uint8_t slot, const Candidate& candidate);
    void PutFixed(uint8_t slot, const UnitInfo* unit);

    void FillFreely();
    void FillForStars(bool isCheckLastUseDeck);
    void PutKeyUnits();
    bool PutKeyUnit();
    void SortForStars(const Conditions& open);
    void PreferHelpers(const Conditions& open, const Conditions& stars);
    bool PutLibero(bool isAnySlot);
    bool PutNext();
    void MoveLibero();
    bool IsLentBetter(uint8_t slot, const UnitInstance& own) const;
    void Spread(Array<uint64_t>& unitIds);

    const ClientPlayerInstance& _player;
    SquadPurpose _purpose;
    StarPriorities _stars;
    std::vector<Candidate> _units;
    Candidates _candidates;  // the best first
    Candidates _liberos;     // the same with liberos in front

    std::array<bool, 12> _isUsed{};
    int32_t _slotCount = 12;
    Squad _squad{Present};
    Squad _fixed{Present};  // stay in their slots
    Candidates _spread;     // the others share theirs by strength
};

}  // namespace vyr
