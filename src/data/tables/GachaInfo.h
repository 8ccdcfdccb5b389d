// The draws: what they cost, what can come out how often, and the goods that are favoured for some time.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/InfoDict.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class GachaInfo : public CommonInfo {
  public:
    static constexpr uint8_t OnceTicketCount = 1;
    static constexpr uint8_t TenthTicketCount = 10;

    struct DefaultShow {
        GoodType RewardType;
        int32_t RewardValue;

        explicit DefaultShow(const XElement& e);
    };

    struct GroupData {
        int32_t Probability;
        std::vector<RewardGoodFixed> Goods;
        // By pick-up: the weight that its goods take from this group
        Dict<int32_t, int32_t> PickUpProbability;

        explicit GroupData(const XElement& e);
        int32_t GetProbability(int32_t pickUpIndex) const;
    };

    struct PickUpGood {
        int32_t Probability;
        RewardGoodFixed Good;

        explicit PickUpGood(const XElement& e);
    };

    struct PickUpGroup {
        std::vector<PickUpGood> PickUpGoods;
        int32_t TotalProbability = 0;

        explicit PickUpGroup(const XElement& e);
        bool IsPickUpGood(const RewardType& rewardType) const;  // whether it may turn out as one of them
    };

    struct PickUpData {
        int32_t PickUpMinutes;    // one after another for so long; 0: the first one stays
        int32_t ChangePriceRuby;  // for choosing one by hand; 0: not possible
        std::vector<PickUpGroup> PickUpDatas;

        explicit PickUpData(const XElement& e);
    };

    struct MileageStep {
        uint8_t Step;
        RewardGoodFixed Reward;

        explicit MileageStep(const XElement& e);
    };

    struct MileageCycle {
        uint8_t Cycle;
        std::vector<MileageStep> MileageSteps;

        explicit MileageCycle(const XElement& e);
    };

    int32_t LobbyBannerId = 0;
    int32_t BannerImgId = 0;
    Array<int32_t> ShowBookIds;  // units that the book shows while this draw runs
    int32_t IconId = 0;
    int32_t LobbyIconId = 0;  // 0: none
    bool IsShowMileageStore = false;
    bool UseTranslation = false;
    std::vector<DefaultShow> DefaultShows;
    vyr::GachaType GachaType{};
    PropertyType PriceType{};
    int32_t OncePrice = 0;
    int32_t TenthPrice = 0;
    int32_t OnceMileage = 0;
    int32_t TenthMileage = 0;
    std::vector<GroupData> GroupDatas;  // the likely ones first, here and below
    std::vector<GroupData> BonusDatas;
    Dict<uint8_t, MileageCycle> MileageCycles{Present};
    std::optional<PickUpData> PickUp;

    // Once all pools of goods are loaded: what is favoured takes its weight from the group that could give
    // it.
    static void ChargePickUps(const InfoDict<GachaInfo>& gachaInfos);
    void ChargePickUps();

    int32_t GetPrice(GachaBuyType buyType) const;
    int32_t GetMileage(GachaBuyType buyType) const;
    // Of the cycle after the given one; after the last one that of cycle 0. None without cycles.
    const std::vector<MileageStep>* GetMileageSteps(uint8_t currentPlayerGachaRewardCycle) const;

    int32_t GetPickUpIndex(DateTime scheduleStartDate, DateTime now) const;  // -1 or less: none
    DateTime GetNextPickUpChangeTime(DateTime scheduleStartDate, DateTime now) const;

    // One draw. The list, if given, holds the goods of this purchase: they are avoided, and the new one is
    // added.
    const RewardGoodFixed& MakeGachaResult(bool useBonusGroup, int32_t pickUpIndex,
                                           HashSet<RewardType>* sameList) const;

  protected:
    void SetData(const XElement& e) override;

  private:
    void SetGroupDataPickUpProbability(int32_t pickUpIndex, const PickUpGood& pickUpGood);
    const RewardGoodFixed* DrawPickUpGood(const PickUpGroup& group, int32_t drawn,
                                          HashSet<RewardType>* sameList) const;
    const RewardGoodFixed& DrawFromGroup(const GroupData& group, const PickUpGroup* pickUp,
                                         HashSet<RewardType>* sameList) const;

    int32_t _groupDataTotalProbability = 0;  // also of the part that favoured goods take
    int32_t _bonusDataTotalProbability = 0;
};

}  // namespace vyr
