// A unit that a player owns, or holds pieces of.
#pragma once
#include "data/records/IUnit.h"
#include "data/tables/RewardInstance.h"

namespace vyr {

class UnitInfo;

// The short form: who it is and how far it has come.
class UnitSimpleInstance : public RewardInstance {
  public:
    int32_t TotalExp = 0;
    uint8_t Equips = 0;  // a bit for each slot that is equipped

    RewardInstanceType Type() const override { return RewardInstanceType::Unit; }
    virtual uint64_t Id() const { return _id; }
    virtual int32_t ClassId() const { return _classId; }
    virtual uint8_t Rank() const { return _rank; }
    virtual uint8_t Tier() const { return _tier; }
    virtual int32_t GetPacketSize() const { return 19; }
    void SetId(uint64_t id) { _id = id; }
    void SetTier(uint8_t tier) { _tier = tier; }

    void Serialize(Bytes buffer, int32_t& index) const override {
        WriteFields(buffer, index, _id, _classId, TotalExp, _rank, _tier, Equips);
        SerializeDetail(buffer, index);
    }
    void Deserialize(ConstBytes buffer, int32_t& index) override {
        ReadFields(buffer, index, _id, _classId, TotalExp, _rank, _tier, Equips);
        DeserializeDetail(buffer, index);
    }
    void VisitFields(FieldVisitor& visitor) {
        VisitNamed(visitor, "Id, ClassId, TotalExp, Rank, Tier, Equips", _id, _classId, TotalExp, _rank,
                   _tier, Equips);
    }

  protected:
    virtual void SerializeDetail(Bytes, int32_t&) const {}
    virtual void DeserializeDetail(ConstBytes, int32_t&) {}

    uint64_t _id = 0;
    int32_t _classId = 0;
    uint8_t _rank = 0;
    uint8_t _tier = 0;
};

class UnitInstance : public UnitSimpleInstance, public IUnit {
  public:
    const UnitInfo* Info = nullptr;                  // none when the tables don't know the unit
    uint8_t BestRank = 0;                            // while it was owned
    Dict<int32_t, uint8_t> SkillRankOpens{Present};  // origin skill -> rank step at which it was opened
    Dict<int32_t, uint8_t> SkillLevels{Present};     // by origin skill
    Dict<int32_t, uint8_t> CharmLevels{Present};
    Dict<uint8_t, uint16_t> FanStatLevels{Present};
    uint8_t HealthDaily = 0;  // condition, here and below 0 to 100
    uint8_t HealthTournament = 0;
    int32_t Piece = 0;
    int32_t WildSkill = 0;  // the special skill
    int32_t Charm = 0;      // the one it wears
    int32_t FanCoin = 0;    // spent on it
    uint64_t FanTotal = 0;
    bool IsLocked = false;  // cannot be given up
    bool IsFavorite = false;
    int32_t ModelId = 0;  // chosen costume

    void Set(uint64_t id, int32_t classId);
    void InitInfo();  // a class that the tables lack is a KeyError

    bool IsKnown() const override { return Info != nullptr; }
    RewardInstanceType Type() const override { return UnitSimpleInstance::Type(); }
    uint64_t Id() const override { return _id; }
    int32_t ClassId() const override { return _classId; }
    vyr::UnitType UnitType() const override;
    int32_t Level() const override { return _level; }
    uint8_t Rank() const override { return _rank; }
    uint8_t Tier() const override { return _tier; }
    int32_t School() const override;
    int32_t PieceBuyCount() const override { return _pieceBuyCount; }
    uint8_t MyRoomHealth() const override { return _myRoomHealth; }
    bool IsBorned() const override { return _isBorned; }
    void SetRank(uint8_t rank) override;
    void SetPieceBuyCount(int32_t count) override { _pieceBuyCount = count; }
    void SetMyRoomHealth(uint8_t health) override { _myRoomHealth = health; }
    void ResetMyRoomHealth() override { _myRoomHealth = 100; }

    void SetFanCoin(int32_t fanCoin);
    void SetHealthDaily(int32_t health);
    void SetHealthTournament(int32_t health);
    void SetTotalExp(int32_t totalExp);
    void SetTotalExp(int32_t totalExp, int32_t customMaxLevel);
    void SetBorned(bool isBorned);  // giving up a locked unit is an error
    int32_t GetModelId() const;

    static bool IsEquipped(uint8_t equips, EquipType type) {
        return equips >> static_cast<int32_t>(type) & 1;
    }
    bool IsEquipped(EquipType type) const { return IsEquipped(Equips, type); }
    void Equip(EquipType type) { Equips = static_cast<uint8_t>(Equips | 1 << static_cast<int32_t>(type)); }
    void ClearEquip() { Equips = 0; }
    static uint8_t GetMaxTierByRank(uint8_t rank);
    bool CanEquip() const { return GetMaxTierByRank(_rank) >= _tier; }
    bool CanTierUp() const;
    bool CanRankUp() const;

    uint8_t GetSkillLevel(int32_t skillClassId) const;  // 0: not learnt
    bool CanSkillUp(int32_t skillClassId) const;
    void SetSkillLevel(int32_t skillClassId, uint8_t skillLevel) {
        SkillLevels.Set(skillClassId, skillLevel);
    }
    int32_t GetSkillCountOverLevel(int32_t checkLevel) const;
    void SetSkillRankOpen(int32_t skillClassId, uint8_t rankOpen);
    uint8_t GetSkillRankOpen(int32_t skillClassId) const;
    void SetCharmLevel(int32_t charmClassId, uint8_t charmLevel) {
        CharmLevels.Set(charmClassId, charmLevel);
    }
    uint8_t GetCharmLevel(int32_t charmClassId) const;
    void SetFanStatLevel(uint8_t statId, uint16_t statLevel) { FanStatLevels.Set(statId, statLevel); }
    uint16_t GetFanStatLevel(uint8_t statId) const;

    static int32_t GetOverall(int32_t unitClassId, int32_t unitLevel, int32_t unitRank, int32_t unitTier,
                              int32_t tvLevel);
    int32_t GetOverall() const;

    static int32_t GetUnitPieceForRankUp(RewardInstanceType dataType, vyr::UnitType unitType,
                                         uint8_t currentRank);
    static int32_t GetGoldPriceForTierUp(vyr::UnitType unitType, uint8_t currentTier);
    // The key of an EquipmentInstance.
    std::pair<int32_t, int32_t> GetEquipTierClassKey(EquipType equipType) const;

    // What a reset ticket gives back; none when the unit or the ticket does not allow it.
    Dict<int32_t, int32_t> GetUnitLevelResetReward(int32_t classId) const;  // item -> count
    // Skill -> pieces, and the gold beside them.
    Dict<int32_t, int32_t> GetUnitSkillResetReward(int32_t classId, int32_t& getGold) const;

    int32_t GetPacketSize() const override;
    void VisitFields(FieldVisitor& visitor);

    // The shorter form that the personal room sends.
    void SerializeMyRoom(Bytes buffer, int32_t& index) const;
    void DeserializeMyRoom(ConstBytes buffer, int32_t& index);
    // None without bytes, and when they cannot be read.
    static List<std::shared_ptr<UnitInstance>> GetMyRoomUnitList(ConstBytes buffer);

    // ---- nobody uses these so far ----

    static int32_t GetEquipTierClassId(int32_t schoolId, Position position, EquipType equipType,
                                       uint8_t tier);

  protected:
    void SerializeDetail(Bytes buffer, int32_t& index) const override;
    void DeserializeDetail(ConstBytes buffer, int32_t& index) override;

  private:
    void InitReadInfo();          // a unit that the tables lack keeps no row
    const UnitInfo& Row() const;  // then a KeyError

    int32_t _level = 0;
    int32_t _pieceBuyCount = 0;
    uint8_t _myRoomHealth = 0;
    bool _isBorned = false;
};

}  // namespace vyr
