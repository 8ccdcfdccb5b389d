// A coach that a player owns, or holds pieces of.
#pragma once
#include "data/records/IUnit.h"
#include "data/tables/RewardInstance.h"

namespace vyr {

// One object answers both as a reward and as a unit. The level is private and has no setter of its
// own, because it must follow from the experience.
class CoachInstance : public RewardInstance, public IUnit {
  public:
    // Written directly, it leaves the level behind; SetTotalExp changes both together.
    int32_t TotalExp = 0;
    int32_t Piece = 0;
    bool IsFavorite = false;

    void SetNewCoach(int32_t classId, bool isBorned);
    void SetTotalExp(int32_t totalExp);
    // Takes the caller's highest level in place of the constant one that the other overload
    // passes.
    void SetTotalExp(int32_t totalExp, int32_t customMaxLevel);
    void SetId(uint64_t id) { _id = id; }
    void SetBorned() { _isBorned = true; }
    static int32_t GetOverall(int32_t coachClassId, int32_t coachLevel, int32_t coachRank);

    bool IsKnown() const override;
    RewardInstanceType Type() const override { return RewardInstanceType::Coach; }
    uint64_t Id() const override { return _id; }
    int32_t ClassId() const override { return _classId; }
    vyr::UnitType UnitType() const override;
    int32_t Level() const override { return _level; }
    uint8_t Rank() const override { return _rank; }
    // Coaches have a single tier, so none is stored.
    uint8_t Tier() const override { return 1; }
    int32_t School() const override;
    int32_t PieceBuyCount() const override { return _pieceBuyCount; }
    uint8_t MyRoomHealth() const override { return _myRoomHealth; }
    bool IsBorned() const override { return _isBorned; }
    void SetRank(uint8_t rank) override { _rank = rank; }
    void SetPieceBuyCount(int32_t count) override { _pieceBuyCount = count; }
    void SetMyRoomHealth(uint8_t health) override { _myRoomHealth = health; }
    void ResetMyRoomHealth() override { _myRoomHealth = 100; }

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    void VisitFields(FieldVisitor& visitor);

  private:
    // Ends both ways of reading, since the level is not among the fields that are read.
    void InitReadInfo();

    uint64_t _id = 0;
    int32_t _classId = 0;
    uint8_t _rank = 0;
    int32_t _pieceBuyCount = 0;
    bool _isBorned = false;
    // Derived from TotalExp, and 0 until SetNewCoach, SetTotalExp or a read has run.
    int32_t _level = 0;
    uint8_t _myRoomHealth = 0;
};

}  // namespace vyr
