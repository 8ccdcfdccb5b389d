#include "client/rules/PotionPlans.h"

#include <algorithm>
#include <numeric>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/StackItemInfo.h"

namespace vyr {

namespace {

using Counts = PotionPlans::PotionCounts;
constexpr size_t KindCount = Counts().size();

// The potions at hand for a wanted gain. Those without power are left out.
struct Stock {
    Counts Power{};
    Counts Most{};  // as many as there are, or as could be of use

    explicit Stock(int32_t totalExp) {
        for (size_t i = 0; i < KindCount; i++) {
            Power[i] = PotionPlans::GetPotionPowerByPotionIdx(static_cast<int32_t>(i));
            int32_t owned = MyPlayer()->GetStackItemCount(StatLimits::Unit::ExpPotionClassIds[i]);
            Most[i] = Enough(i, totalExp, owned);
        }
    }
    // So many of a kind that the gain is reached, if there are so many.
    int32_t Enough(size_t kind, int32_t exp, int32_t most) const {
        return exp < 1 || Power[kind] < 1 ? 0 : std::min(most, (exp - 1) / Power[kind] + 1);
    }
    int32_t Enough(size_t kind, int32_t exp) const { return Enough(kind, exp, Most[kind]); }

    // Below so many fewer of a kind the search would only try the same gains again: smaller potions make
    // them up.
    int32_t Depth(size_t kind, size_t smaller) const {
        constexpr int32_t some = 10;
        if (Power[smaller] < 1) return some;
        return 2 * Power[smaller] / std::gcd(Power[kind], Power[smaller]);
    }
};

// The plan that gives the least too much, with large potions where there is a choice.
class LeastWaste {
  public:
    LeastWaste(const Stock& stock, int32_t totalExp) : _stock(stock) { Try(KindCount - 1, totalExp, false); }
    Counts Plan{};

  private:
    // hasLarger: of the kinds above some could be used.
    void Try(size_t kind, int32_t exp, bool hasLarger) {
        if (kind == 0) return Judge(exp);
        int32_t most = _stock.Enough(kind, exp);
        size_t smaller = kind - 1;
        int32_t depth =
            kind == 1 ? (hasLarger ? _stock.Depth(3, 1) : _stock.Depth(1, 0)) : _stock.Depth(kind, smaller);
        for (int32_t count = most; count >= std::max(0, most - depth) && _waste != 0; count--) {
            _counts[kind] = count;
            Try(smaller, exp - count * _stock.Power[kind], kind == 2 ? most != 0 : hasLarger);
        }
    }
    void Judge(int32_t exp) {
        _counts[0] = _stock.Enough(0, exp);
        int32_t waste = _counts[0] * _stock.Power[0] - exp;
        if (waste < 0 || waste >= _waste) return;
        _waste = waste;
        Plan = _counts;
    }

    const Stock& _stock;
    Counts _counts{};
    int32_t _waste = INT32_MAX;
};

Counts SmallFirst(const Stock& stock, int32_t totalExp) {
    Counts plan{};
    for (size_t i = 0; i < KindCount && totalExp >= 1; i++) {
        plan[i] = stock.Enough(i, totalExp);
        totalExp -= plan[i] * stock.Power[i];
    }
    return plan;
}

// Large potions for as many small ones as give the same.
bool TradeDown(const Stock& stock, Counts& plan, size_t big, size_t small) {
    int32_t common = std::gcd(stock.Power[big], stock.Power[small]);
    if (stock.Power[big] < 1 || stock.Power[small] < 1) return false;
    int32_t bigs = stock.Power[small] / common, smalls = stock.Power[big] / common;
    int32_t times = std::min(plan[big] / bigs, (stock.Most[small] - plan[small]) / smalls);
    if (times <= 0) return false;
    plan[big] -= times * bigs;
    plan[small] += times * smalls;
    return true;
}

}  // namespace

int32_t PotionPlans::GetPotionPower(int32_t potionClassId) {
    int32_t power = InfoManager::StackItemInfos().At(potionClassId)->Power;
    const ClientPlayerInstance* player = MyPlayer();
    if (!player || !player->IsEndTutorial() || !player->PlayerClan) return power;
    return power * (100 + player->GetPlayerBuffPower(PlayerBuffType::UnitExpPotionPer, potionClassId)) / 100;
}

int32_t PotionPlans::GetPotionPowerByPotionIdx(int32_t potionIdx) {
    return GetPotionPower(StatLimits::Unit::ExpPotionClassIds.at(static_cast<size_t>(potionIdx)));
}

bool PotionPlans::IsCanLevelUp(const UnitInstance& unit) {
    int32_t highest = std::min(MyPlayer()->Level(), ConstantInfo::Unit.MaxLevel);
    if (unit.Level() >= highest) return false;
    const ExpTableInfo* table = InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    int32_t needed = table->GetStepNeedExp(unit.Level()) - table->GetCurrentStepExp(unit.TotalExp);
    int64_t power = 0;
    for (int32_t classId : StatLimits::Unit::ExpPotionClassIds) {
        int32_t count = MyPlayer()->GetStackItemCount(classId) - 1;  // the last one of each kind is kept
        power += int64_t{std::max(0, count)} * GetPotionPower(classId);
    }
    return power > 0 && power >= needed;
}

PotionPlans::PotionCounts PotionPlans::GetUsePotionCount(int32_t totalExp, bool useSmall) {
    Stock stock(totalExp);
    return useSmall ? SmallFirst(stock, totalExp) : LeastWaste(stock, totalExp).Plan;
}

PotionPlans::PotionCounts PotionPlans::GetUseSmallPotionCountLeastWaste(int32_t totalExp) {
    Stock stock(totalExp);
    Counts plan = LeastWaste(stock, totalExp).Plan;
    constexpr int32_t mostPasses = 500;
    bool hasTraded = true;
    for (int32_t pass = 0; pass < mostPasses && std::exchange(hasTraded, false); pass++) {
        for (size_t big = KindCount - 1; big > 0; big--) {
            for (size_t small = big; small-- > 0;) hasTraded |= TradeDown(stock, plan, big, small);
        }
    }
    return plan;
}

}  // namespace vyr
