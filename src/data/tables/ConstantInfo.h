// The tuning values of the game, out of the document "constant". All are 0 until it is loaded.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "data/load/ConstantGroup.h"

namespace vyr {

class ConstantInfo {
  public:
    struct PlayerData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(StaminaRegenSec);  // until one point comes back
        int32_t CONSTANT(MaxStaminaLimit);  // free and paid together
        int32_t CONSTANT(ExpTableId);
        int32_t CONSTANT(PlayerMaxLevel);
        int32_t CONSTANT(NameChangeFreeCount);
        int32_t CONSTANT(NameChangePriceRuby);
        int32_t CONSTANT(StaminaStoreClassId);
        int32_t CONSTANT(ConditionGuaranteeLevel);
        float CONSTANT(RubyPriceForTimeBoxOneMinute);
        Array<int32_t> CONSTANT(VyrPassClassIds);
        uint8_t CONSTANT(MiniGameMaxTryCount);
    };
    struct UnitData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(ExpTableId);
        int32_t CONSTANT(MaxLevel);
        int32_t CONSTANT(MaxRank);
        Array<int32_t> CONSTANT(RankTiers);  // the highest tier of rank 1, 2, …
        int32_t CONSTANT(UnitAnimatorHealthEffectId);
        int32_t CONSTANT(MaxPieceRecycle);  // pieces at once
    };
    struct CoachData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(ExpTableId);
        int32_t CONSTANT(MaxLevel);
        int32_t CONSTANT(MaxRank);
    };
    struct GachaData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(AddBonusPointForOnce);
        int32_t CONSTANT(AddBonusPointForPaid);
    };
    struct BattleData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(DefaultUseHealth);    // what giving up a story match costs
        int32_t CONSTANT(MaxChangeUnitCount);  // without the changes of the libero
        int32_t CONSTANT(MaxChangeLiberoUnitCount);
        Array<int32_t> CONSTANT(TournamentConditionHpPer);  // by condition
    };
    struct PvpData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(MaxPvpTryCount);
        int32_t CONSTANT(MaxDailyDefRewardCount);
        int32_t CONSTANT(DefRewardGold);
        int32_t CONSTANT(WinPoint);
        int32_t CONSTANT(LosePoint);
        int32_t CONSTANT(TopPoint);
        int32_t CONSTANT(TopWinPoint);
        int32_t CONSTANT(TopLosePoint);
        int32_t CONSTANT(MaxCheckStreakWin);
        int32_t CONSTANT(MaxCheckStreakLose);
        int32_t CONSTANT(RealPvpDisconnectLoseTime);  // seconds until a player who is gone gives up
        int32_t CONSTANT(ChangeTargetRuby);           // the price of another opponent
        float CONSTANT(PvpPointFactor);
        float CONSTANT(PvpPointFactor2);
        float CONSTANT(StreakWinStatFactor);
        float CONSTANT(StreakLoseStatFactor);
    };
    struct StageData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(ManualPlayGoldPercent);
        int32_t CONSTANT(FinalSeasonId);  // the last open one
    };
    struct DeckData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(BaseMaxDeckType);  // the highest DeckType that every player has
    };
    struct ShopData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(VyrTvLevelPricePercent);  // more for each level of a broadcast unit
        int32_t CONSTANT(VyrTvLevelSellPricePercent);
        int32_t CONSTANT(MaxRankPieceBuyCount);  // beyond what the highest rank needs
        Array<int32_t> CONSTANT(ResetPrices);    // by the resets made so far; the last one goes on
    };
    struct ClanData : ConstantGroup {
        using ConstantGroup::ConstantGroup;
        int32_t CONSTANT(CreateGoldPrice);
        int32_t CONSTANT(MaxJoinRequestCount);
        int32_t CONSTANT(MaxInviteRequestCount);
        int32_t CONSTANT(ClanNeedPlayerLevel);
        int32_t CONSTANT(BuffFinishRubyForMinute);  // for each minute begun
        int32_t CONSTANT(JoinRequestExpireDay);
    };

    static PlayerData Player;
    static UnitData Unit;
    static CoachData Coach;
    static GachaData Gacha;
    static BattleData Battle;
    static PvpData Pvp;
    static StageData Stage;
    static DeckData Deck;
    static ShopData Shop;
    static ClanData Clan;

    static void Init(const XElement& category);

    // The server may replace some of them for a time. The source answers whether it does, and by what.
    using FuncGetOverrideConstValue = std::function<bool(OverrideConstType type, int32_t& value)>;
    static void SetGetOverrideConstValue(FuncGetOverrideConstValue getOverrideConstValueFunc);
    static int32_t GetOverrideConstValue(OverrideConstType type);  // for the player at the screen
    static int32_t GetConstValue(OverrideConstType type);          // the table's own
};

}  // namespace vyr
