// What pieces of units and coaches cost, and how many a rank needs.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class PieceGoldInfo {
  public:
    struct PriceStep {
        int32_t Price;
        int32_t MaxBuyCount;
        int32_t TotalMaxBuyCount;  // with all steps before it
    };

    class PriceData {
      public:
        vyr::UnitType UnitType;
        int32_t AddPieceGoldByGacha;
        Array<int32_t> NeedPieceForRankUp;  // entry r - 1 leads from rank r to the next
        std::vector<PriceStep> PriceSteps;
        int32_t LastPrice = 0;  // beyond the steps
        int32_t LastMaxBuyCount = 0;
        int32_t TotalNeedPieceForRankUp = 0;

        explicit PriceData(const XElement& e);
        // Of the next piece, when so many were bought.
        int32_t GetCurrentPiecePrice(int32_t totalBuyCount) const;
        // As many can be bought at that price; 0 or less: no more at all.
        int32_t GetCurrentPossibleBuyPieceCount(int32_t totalBuyCount) const;
        // Of the next ones together: each costs more, the more were bought.
        int32_t GetPrice(int32_t totalBuyCount, int32_t count) const;
        bool IsForSale(int32_t totalBuyCount, int32_t count) const;  // so many more

      private:
        const PriceStep* FindStep(int32_t totalBuyCount) const;
    };

    struct BasicData {
        RewardInstanceType Type;
        Dict<UnitType, PriceData> PriceDatas;

        explicit BasicData(const XElement& e);
    };

    explicit PieceGoldInfo(const XElement& category);

    // The prices of units or of coaches.
    const PriceData& GetPriceData(RewardInstanceType dataType, UnitType unitType) const {
        return _datas.At(dataType).PriceDatas.At(unitType);
    }

  private:
    Dict<RewardInstanceType, BasicData> _datas;
};

}  // namespace vyr
