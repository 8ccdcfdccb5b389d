// Constants that only the client needs.
#pragma once
#include "data/load/ConstantGroup.h"

namespace vyr {

class ClientConstantInfo {
  public:
    struct GameData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(GameSleepSecond);  // until the screen sleeps; before the load -1: never
        float CONSTANT(OnAirRecordSetFactor);
    };
    struct DeckData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(DefaultDeckSchoolId);  // of a deck without a school
        int32_t CONSTANT(SquadHealthStackItemClassId);
        int32_t CONSTANT(HealthPotionStoreClassId);
    };
    struct BattleData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        float CONSTANT(ReceiveBlockSpeedFactor);  // of a blocked ball that is played on
        float CONSTANT(SuccessBlockSpeedFactor);
        float CONSTANT(TestBattleFastSpeed);
        int32_t CONSTANT(EnableAutoStageClassId);  // clearing it unlocks automatic play
        int32_t CONSTANT(DefaultBlockEffectId);
        int32_t CONSTANT(DefaultJumpEffectId);
        int32_t CONSTANT(HeadHitEffectId);
        int32_t CONSTANT(HeadBangBangEffectId);  // follows the head that was hit
        int32_t CONSTANT(DefaultGroundHitEffectId);
        int32_t CONSTANT(DefaultRunEffectId);
        int32_t CONSTANT(NetSoundId);
        int32_t CONSTANT(HealthHealEffectId);
        int32_t CONSTANT(BattleEndWatcherResultSchoolId);  // whose colours a watcher sees at the end
    };
    struct PvPData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(PvPEndLockMinutes);     // before the next season no match begins
        int32_t CONSTANT(PvPDefRecordCheckMin);  // minutes between two requests for the records
    };
    struct ShopData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(ShowPackageBannerMaxCount);
    };
    struct OnAirData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(OnAirBettingMinutes);      // before the game: betting opens
        int32_t CONSTANT(OnAirBettingLockMinutes);  // and closes
    };
    struct GachaData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(FanGachaClassId);
    };
    struct MyRoomData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        float CONSTANT(CameraInitSize);
        float CONSTANT(CameraMinSize);
        float CONSTANT(CameraMaxSize);
    };

    static GameData Game;
    static DeckData Deck;
    static BattleData Battle;
    static PvPData PvP;
    static ShopData Shop;
    static OnAirData OnAir;
    static GachaData Gacha;
    static MyRoomData MyRoom;

    static void Init(const XElement& category);  // without one, all is as before the load
};

}  // namespace vyr
