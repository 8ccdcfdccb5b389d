// The player: the short form that others see, and the whole record that belongs to the player alone.
#pragma once
#include "data/records/ItemInstances.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/PropertyInstance.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/PlayerBuffKey.h"
#include "data/tables/StatMap.h"

namespace vyr {

class CoachInstance;
class ExpTableInfo;
class UnitInstance;
class VyrBattleSchoolStat;
struct ClanBuffInstance;
struct ClanBuffSlotInstance;
class MyRoomObjectInstance;
struct MyRoomProperty;
struct QuestInstance;

class PlayerSimpleInstance : public ISerializeData {
  public:
    uint32_t Id = 0;
    Text Name;
    int32_t TotalExp = 0;
    int32_t LeaderUnitClassId = 0;  // the portrait
    bool IsBot = false;             // played by the computer; known here only

    std::string ToString() const;
    FIELDS(Id, Name, TotalExp, LeaderUnitClassId)
};

class PlayerInstance : public PlayerSimpleInstance {
  public:
    static const ExpTableInfo& ExpTable();  // of players

    Text IdKey;               // of the account
    uint8_t RewardLevel = 0;  // the highest level whose reward was taken
    uint8_t Tutorial = 0;     // above 99: done
    std::shared_ptr<PropertyInstance> Property;
    std::shared_ptr<PlayerTitleInstance> PlayerTitle;
    std::shared_ptr<SquadInstance> Squad;
    std::shared_ptr<PlayerDailyInstance> DailyProperty;
    DateTime ResetDate;
    int8_t NameChangeCount = 0;
    bool DenyInvite = false;
    StatMap<float> TitleStatAdds;  // from finished title quests

    void Set(uint32_t id, Text name, Text idKey);
    void SetTotalExp(int32_t totalExp);  // stops at the highest level
    void SetNameChangeCount(int32_t cnt) { NameChangeCount = static_cast<int8_t>(std::min(99, cnt)); }
    int32_t Level() const { return _level; }
    static int32_t GetLevelFromTotalExp(int32_t totalExp);
    virtual bool IsEndTutorial() const { return Tutorial > 99; }

    int32_t GetMaxDeckType() const { return GetMaxDeckType(_level); }
    static int32_t GetMaxDeckType(int32_t playerLevel);
    int32_t GetNameChangePriceRuby() const;
    int32_t GetMaxStamina() const;
    void UpdateStamina(DateTime now);
    int32_t GetStamina(DateTime now);
    int32_t Stamina() const;  // as of its last update
    bool CanTakeMoreStamina(DateTime now, int32_t addStamina) const;
    int32_t GetLeftPvpTryCountForToday() const;
    static int32_t GetBonusFreeStaminaForLevelUp(int32_t beforePlayerLevel, int32_t afterPlayerLevel);

    // Whether one condition for opening a room holds.
    using IsClearedStageFunc =
        std::function<bool(int32_t stageClassId, uint32_t actEventId, uint32_t eventStageId)>;
    using Units = std::vector<std::shared_ptr<UnitInstance>>;
    using Coaches = std::vector<std::shared_ptr<CoachInstance>>;
    using RoomObjects = std::vector<std::shared_ptr<MyRoomObjectInstance>>;
    static bool IsGoodCondition(const MyRoomInfo::RoomOpenCondition& condition, int32_t playerTotalExp,
                                const Units& myUnits, const IsClearedStageFunc& isClearedStageFunc,
                                const RoomObjects& installedObjects, const MyRoomProperty& roomProperty);

    // What running clan buffs add, by kind. Answers when the first of them ends.
    using ClanBuffs = Dict<int32_t, std::shared_ptr<ClanBuffInstance>>;
    using ClanBuffSlots = List<std::shared_ptr<ClanBuffSlotInstance>>;
    DateTime RefreshPlayerBuffs(const ClanBuffs& clanBuffs, const ClanBuffs& memberBuffs,
                                const ClanBuffSlots& clanBuffSlots, const ClanBuffSlots& memberBuffSlots,
                                DateTime now);
    void AddPlayerBuff(const ClanBuffInstance& buff);
    const Dict<PlayerBuffKey, float>& GetPlayerBuffs() const { return _playerBuffPowers; }
    int32_t GetPlayerBuffPower(PlayerBuffType type, int32_t typeValue) const;

    void RefreshTitleStats(const std::vector<std::shared_ptr<QuestInstance>>& titleQuests);
    void AddTitleStat(StatType statType, float addVal);

    // The bonuses that the player's collections give to the units of one school in a match.
    virtual void SetBattleSchoolStat(VyrBattleSchoolStat& schoolStat, const Units& units,
                                     const Coaches& coaches) const;
    virtual const RoomObjects* GetInstalledMyRoomObjects() const { return nullptr; }
    virtual int32_t GetMyRoomObjectLevel(int32_t objectClassId) const { return 1; }

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    NAMED_FIELDS_AFTER(PlayerSimpleInstance, IdKey, RewardLevel, Tutorial, Property, PlayerTitle, Squad,
                       DailyProperty, ResetDate, NameChangeCount, DenyInvite)

  private:
    int32_t _level = 0;
    Dict<PlayerBuffKey, float> _playerBuffPowers{Present};
};

}  // namespace vyr
